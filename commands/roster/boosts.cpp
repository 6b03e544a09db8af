#include "commands/roster/boosts.h"

#include "base/values/text.h"
#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/records/battles/aep_tier.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "events/collection_events.h"
#include "events/creature_sheet_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/time/operation_uid_generator.h"

namespace Zal {

using Attribute = AepTierData::AttributeType;
using EventDelegate::Properties;

namespace {

const SfcCommand<SpendAEPOnCreature_Request> SPEND_AEPS(CommandIds::SPEND_AEP_ON_CREATURE,
                                                        {.Critical = CriticalLevel::Low});
const SfcCommand<RefundAEPFromCreature_Request> REFUND_AEPS(CommandIds::REFUND_AEP_FROM_CREATURE,
                                                            {.Critical = CriticalLevel::Low});

using Texts = std::vector<std::pair<std::string_view, const char*>>;

void LogRefusal(const char* action, const std::string& result, const Texts& texts) {
  const auto text = std::ranges::find(texts, result, &Texts::value_type::first);
  const std::string reason = Localize(text == texts.end() ? "IDS_PLACEHOLDER" : text->second);
  LogWrapper::LogError(
      Orvex::Format("Response from {0} AEPs: Failure with reason: {1} --> {2}", action, result, reason));
}

struct BoostedStat {
  Attribute Type;
  const char* Name;
};
BoostedStat StatOf(int32_t resourceType) {
  switch (SorvelResourceType(resourceType)) {
    case SorvelResourceType::AEP_Attack:
      return {Attribute::Attack, "attack"};
    case SorvelResourceType::AEP_Health:
      return {Attribute::Health, "health"};
    case SorvelResourceType::AEP_Speed:
      return {Attribute::Speed, "speed"};
    default:
      return {Attribute::Invalid, "na"};
  }
}

// What analytics is told after a change of a creature's boosts.
Properties Describe(const Creature& creature, int32_t resourceType, int64_t points, int64_t tokens) {
  const BoostedStat stat = StatOf(resourceType);
  const auto config = GetConfiguration<AepConfigurationData>();
  const auto tier = config ? config->GetTier(stat.Type) : nullptr;
  const auto reached =
      tier ? tier->GetTierLevelInformation(creature.GetAepAmount(resourceType)) : std::nullopt;
  return {{"ae_tiers_type", std::string(stat.Name)},
          {"ae_tiers_reached", reached ? reached->Level : 0},
          {"delta_ae", points},
          {"delta_aep_token", tokens},
          {"creature_name", creature.Data->DevName},
          {"creature_id", creature.CreatureDataId},
          {"creature_level", creature.Level},
          {"creature_rarity", creature.Data->Rarity()->DevName}};
}

TypeAmount Changed(int32_t resourceType, int64_t difference) {
  TypeAmount total;
  total.ResourceType = resourceType;
  total.ResourceAmount = ResourceManager::Instance().GetCurrencyAmount(resourceType) + difference;
  return total;
}

// The creature, if the answer names one and changes anything.
template <class Response>
Ptr<Creature> CreatureOf(const Response& response, int32_t amount) {
  if (response.AEPResourceTypeId < 1 || amount < 1) return nullptr;
  return PlayerSave::Instance().GetCreature(response.CreatureId);
}

}  // namespace

// --- Spending

void SpendAEPOnCreature_Response::Describe(Fields& fields) {
  fields("cid", CreatureId, Optional{});
  fields("saepid", AEPResourceTypeId, Optional{});
  fields("ra", ResourceAmount, Optional{});
  Command_Response_Results::Describe(fields);
}

void SpendAEPOnCreature_Request::Describe(Fields& fields) {
  fields("cid", CreatureId);
  fields("saepid", AEPGuid);
  fields("ra", Amount);
  fields("o", OperationUID);
  CriticalRequest::Describe(fields);
}

void SpendAEPs_Dispatcher::Fill(SpendAEPOnCreature_Request& request) {
  request.CreatureId = Arguments().getParam<std::string>(CREATURE_ID);
  request.AEPGuid = Arguments().getParam<std::string>(AEP_ID);
  request.Amount = Arguments().getParam<int64_t>(AMOUNT);
  request.OperationUID = OperationUidGenerator::GetOperationUID();
}

void SpendAEPs_Dispatcher::CommandCallBack(const Ptr<SpendAEPOnCreature_Response>& response) {
  const auto creature = HasSucceeded(response) ? CreatureOf(*response, response->ResourceAmount) : nullptr;
  if (!creature) {
    LogRefusal("Spending", AnswerOrFailure(response)->Result,
               {{CommandResults::INPUT_INVALID, "IDS_ERROR_NETWORK_FAIL"},
                {CommandResults::NOT_ENOUGH_RESOURCES, "IDS_NOT_ENOUGH_LEVEL"},
                {CommandResults::OPERATION_ALREADY_PROCESSED, "IDS_WRITE_ERROR"},
                {CommandResults::FAIL_TO_SPEND_AEP, "IDS_ERROR_INSUFFICIENT_RESOURCE"},
                {CommandResults::NOT_ENOUGH_LEVEL, "IDS_NOT_ENOUGH_LEVEL"},
                {CommandResults::CREATURE_NOT_ENOUGH_LEVEL, "IDS_NOT_ENOUGH_LEVEL"}});
    return EventDelegate::FireUpdateAepTierTextEvent();
  }
  const int32_t type = response->AEPResourceTypeId;
  ResourceManager::Instance().SetCurrencies({Changed(type, -response->ResourceAmount)});
  creature->AddToAEP(type, response->ResourceAmount);
  EventDelegate::FireSpendAEPOnCreatureDone(creature);
  EventDelegate::FireTrackAEPUsed(Describe(*creature, type, response->ResourceAmount, 0));
  EventDelegate::FireReloadRosterEvent();
}

// --- Taking back

void RefundAEPFromCreature_Response::Describe(Fields& fields) {
  fields("cid", CreatureId, Optional{});
  fields("saepid", AEPResourceTypeId, Optional{});
  fields("ra", RefundAmount, Optional{});
  fields("caepda", CreatureAEPDiffAmount, Optional{});
  fields("rtid", SpentResetTokenId, Optional{});
  fields("rtsa", SpentResetTokenAmount, Optional{});
  Command_Response_Results::Describe(fields);
}

void RefundAEPFromCreature_Request::Describe(Fields& fields) {
  fields("cid", CreatureId);
  fields("saepid", AEPGuid);
  fields("nl", NumberOfLevel);
  fields("o", OperationUID);
  fields("cc", ClientRefundAmount);
  fields("isRefundingUsingToken", IsRefundingUsingToken);
  CriticalRequest::Describe(fields);
}

void RefundAEPs_Dispatcher::Fill(RefundAEPFromCreature_Request& request) {
  request.CreatureId = Arguments().getParam<std::string>(SpendAEPs_Dispatcher::CREATURE_ID);
  request.AEPGuid = Arguments().getParam<std::string>(SpendAEPs_Dispatcher::AEP_ID);
  request.NumberOfLevel = Arguments().getParam<int64_t>(NUMBER_OF_LEVEL);
  request.ClientRefundAmount = Arguments().getParam<int64_t>(CLIENT_COST);
  request.IsRefundingUsingToken = Arguments().getParam<bool>(IS_REFUNDING_USING_TOKEN);
  request.OperationUID = OperationUidGenerator::GetOperationUID();
}

void RefundAEPs_Dispatcher::CommandCallBack(const Ptr<RefundAEPFromCreature_Response>& response) {
  const auto creature = HasSucceeded(response) ? CreatureOf(*response, response->RefundAmount) : nullptr;
  if (!creature) {
    const std::string result = AnswerOrFailure(response)->Result;
    // This client's prices are old.
    if (result == CommandResults::UNSYNCHRONIZED_COST) Services().ReloadGame();
    LogRefusal("Refunding", result,
               {{CommandResults::INPUT_INVALID, "IDS_ERROR_NETWORK_FAIL"},
                {CommandResults::OPERATION_ALREADY_PROCESSED, "IDS_WRITE_ERROR"},
                {CommandResults::FAIL_TO_REFUND_AEP, "IDS_WRITE_ERROR"},
                {CommandResults::NOT_ENOUGH_LEVEL, "IDS_NOT_ENOUGH_LEVEL"},
                {CommandResults::NOT_ENOUGH_RESET_TOKEN, "IDS_NOT_ENOUGH_RESET_TOKEN"},
                {CommandResults::UNSYNCHRONIZED_COST, "IDS_ONLINE_OPTION_ERROR_DESC"}});
    return EventDelegate::FireUpdateRefundAepTierTextEvent();
  }
  const int32_t type = response->AEPResourceTypeId;
  std::vector<TypeAmount> totals = {Changed(type, response->RefundAmount)};
  if (response->SpentResetTokenId != 0 && response->SpentResetTokenAmount != 0) {
    totals.push_back(Changed(response->SpentResetTokenId, -response->SpentResetTokenAmount));
  }
  ResourceManager::Instance().SetCurrencies(totals);
  creature->AddToAEP(type, -response->CreatureAEPDiffAmount);
  EventDelegate::FireRefundAEPFromCreatureDone(creature);
  EventDelegate::FireTrackAEPRefunded(
      Describe(*creature, type, -response->CreatureAEPDiffAmount, -response->SpentResetTokenAmount));
  EventDelegate::FireReloadRosterEvent();
}

}  // namespace Zal
