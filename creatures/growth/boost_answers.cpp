#include "analytics/hub/properties.h"
#include "commands/framework/define_command.h"
#include "commands/roster/boosts.h"
#include "core/setup/setup.h"
#include "data/framework/assets_manager.h"
#include "data/records/battles/aep_tier.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "events/collection_events.h"
#include "events/creature_sheet_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"

namespace Zal {

using Attribute = AepTierData::AttributeType;
using EventDelegate::Properties;

namespace {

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
  Properties report = {{"creature_name", creature.Data->DevName},
                       {"creature_id", creature.CreatureDataId},
                       {"creature_level", creature.Level},
                       {"creature_rarity", creature.Data->Rarity()->DevName}};
  if (reached) {
    report["ae_tiers_type"] = std::string(stat.Name);
    report["ae_tiers_reached"] = reached->Level;
    report["delta_ae"] = points;
    report["delta_aep_token"] = tokens;
  } else {
    for (const char* const unknown : {"ae_tiers_type", "ae_tiers_reached", "delta_ae"})
      report[unknown] = NOT_AVAILABLE;
  }
  return report;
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

void TakeOver(const SpendAEPOnCreature_Response& answer) {
  const Ptr<Creature> creature = CreatureOf(answer, answer.ResourceAmount);
  if (!creature) return;
  const int32_t type = answer.AEPResourceTypeId;
  ResourceManager::Instance().SetCurrencies({Changed(type, -answer.ResourceAmount)});
  creature->AddToAEP(type, answer.ResourceAmount);
  EventDelegate::FireSpendAEPOnCreatureDone(creature);
  EventDelegate::FireTrackAEPUsed(Describe(*creature, type, answer.ResourceAmount, 0));
  EventDelegate::FireReloadRosterEvent();
}

void TakeOver(const RefundAEPFromCreature_Response& answer) {
  const Ptr<Creature> creature = CreatureOf(answer, answer.RefundAmount);
  if (!creature) return;
  const int32_t type = answer.AEPResourceTypeId;
  std::vector<TypeAmount> totals = {Changed(type, answer.RefundAmount)};
  if (answer.SpentResetTokenId != 0 && answer.SpentResetTokenAmount != 0)
    totals.push_back(Changed(answer.SpentResetTokenId, -answer.SpentResetTokenAmount));
  ResourceManager::Instance().SetCurrencies(totals);
  creature->AddToAEP(type, -answer.CreatureAEPDiffAmount);
  EventDelegate::FireRefundAEPFromCreatureDone(creature);
  EventDelegate::FireTrackAEPRefunded(
      Describe(*creature, type, -answer.CreatureAEPDiffAmount, -answer.SpentResetTokenAmount));
  EventDelegate::FireReloadRosterEvent();
}

}  // namespace

const Setup BOOST_ANSWERS([](Engine::World& world) {
  DefineCommand<SpendAEPOnCreature_Request>(world, &TakeOver,
                                            {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  DefineCommand<RefundAEPFromCreature_Request>(world, &TakeOver,
                                               {.WaitsForAnswer = true, .Refused = Refusal::Explained});
});

}  // namespace Zal
