#include "commands/roster/creature_tracks.h"

#include "analytics/hub/analytics_utilities.h"
#include "analytics/hub/creature_properties.h"
#include "core/logging/log_wrapper.h"
#include "events/creature_sheet_events.h"
#include "events/player_events.h"
#include "events/shell_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/time/operation_uid_generator.h"

namespace Zal {

using Keys = PrestigeAbilityCommandParameters;

namespace {

const SfcCommand<PurchaseCreatureMilestone_Request> BUY_MILESTONE(CommandIds::PURCHASE_CREATURE_MILESTONE);
const SfcCommand<PurchasePrestigeLevel_Request> BUY_PRESTIGE(CommandIds::PURCHASE_PRESTIGE_LEVEL);
const SfcCommand<PrestigeAbilitySwap_Request> SWAP_ABILITY(CommandIds::PRESTIGE_ABILITY_SWAP);

void TakeOver(const std::vector<TypeAmount>& totals) {
  if (totals.empty()) return;
  ResourceManager::Instance().SetCurrencies(totals);
  EventDelegate::OnResourceTransformationDone();
}

}  // namespace

// --- Milestones

void PurchaseCreatureMilestone_Response::Describe(Fields& fields) {
  fields("cid", CreatureUID, Optional{});
  fields("milvl", CurrentMilestoneLevel, Optional{});
  fields("res", NewResourcesValues, Optional{});
  Command_Response_Results::Describe(fields);
}

void PurchaseCreatureMilestone_Request::Describe(Fields& fields) {
  fields("cid", CreatureGuid);
  fields("mi", MilestoneIndex);
  SfcRequestFor::Describe(fields);
}

void PurchaseCreatureMilestone_Dispatcher::Fill(PurchaseCreatureMilestone_Request& request) {
  request.CreatureGuid = Arguments().getParam<std::string>(LabInputCommandParameters::CREATURE_UID);
  request.MilestoneIndex = Arguments().getParam<int64_t>(MILESTONE_INDEX);
}

// The popup opens first: the answer may come at once.
bool PurchaseCreatureMilestone_Dispatcher::ExecuteCommand(const Ptr<OrvexNet::SfcRequest>& request) {
  EventDelegate::FireOpenIapLoading();
  return NetworkCommand::ExecuteCommand(request);
}

void PurchaseCreatureMilestone_Dispatcher::CommandCallBack(
    const Ptr<PurchaseCreatureMilestone_Response>& response) {
  if (HasSucceeded(response)) {
    if (const auto creature = PlayerSave::Instance().GetOwnedCreature(response->CreatureUID)) {
      creature->MilestoneLevel = response->CurrentMilestoneLevel;
    }
    TakeOver(response->NewResourcesValues);
    EventDelegate::FireMilestoneLevelPurchased(response->CreatureUID, response->CurrentMilestoneLevel);
  } else {
    EventDelegate::FireShowErrorToaster("IDS_GENERIC_FAIL_ERROR");
  }
  EventDelegate::FireCloseIapLoading();
}

// --- Prestige

void PurchasePrestigeLevel_Response::Describe(Fields& fields) {
  fields("cuid", CreatureUniqueId);
  fields("tpl", TargetPrestigeLevel);
  fields("res", ModifiedResources, Optional{});
  Command_Response_Results::Describe(fields);
}

void PurchasePrestigeLevel_Request::Describe(Fields& fields) {
  fields("cuid", CreatureUniqueID);
  fields("tpl", TargetPrestigeLevel);
  fields("o", OperationUID);
  SfcRequestFor::Describe(fields);
}

void PurchasePrestigeLevel_Dispatcher::Fill(PurchasePrestigeLevel_Request& request) {
  request.CreatureUniqueID = Arguments().getParam<std::string>(Keys::CREATURE_UNIQUE_ID);
  request.TargetPrestigeLevel = Arguments().getParam<int64_t>(Keys::TARGET_PRESTIGE_LEVEL);
  request.OperationUID = OperationUidGenerator::GetOperationUID();
}

void PurchasePrestigeLevel_Dispatcher::CommandCallBack(const Ptr<PurchasePrestigeLevel_Response>& response) {
  if (!HasSucceeded(response)) {
    LogWrapper::LogWarning("The prestige level wasn't bought: " + AnswerOrFailure(response)->Result);
    EventDelegate::FireShowErrorToaster("IDS_GENERIC_FAIL_ERROR");
    return EventDelegate::FirePurchaseLevelFailed();
  }
  const auto creature = PlayerSave::Instance().GetOwnedCreature(response->CreatureUniqueId);
  Properties report = PropertiesOfCreature(response->CreatureUniqueId);
  report["dna_before_level_up"] = creature ? creature->Dna : int64_t(0);
  if (creature) creature->CreaturePrestigeLevel = response->TargetPrestigeLevel;
  TakeOver(response->ModifiedResources);
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::PrestigeLevelUp, report);
  EventDelegate::FirePrestigeLevelPurchased(response->CreatureUniqueId, response->TargetPrestigeLevel);
}

void PrestigeAbilitySwap_Response::Describe(Fields& fields) {
  fields("cuid", CreatureUniqueId);
  fields("ri", ReplacementIndex);
  Command_Response_Results::Describe(fields);
}

void PrestigeAbilitySwap_Request::Describe(Fields& fields) {
  fields("cuid", CreatureUniqueID);
  fields("ri", ReplacementIndex);
  SfcRequestFor::Describe(fields);
}

void PrestigeAbilitySwap_Dispatcher::Fill(PrestigeAbilitySwap_Request& request) {
  request.CreatureUniqueID = Arguments().getParam<std::string>(Keys::CREATURE_UNIQUE_ID);
  request.ReplacementIndex = Arguments().getParam<int32_t>(Keys::REPLACEMENT_INDEX);
}

void PrestigeAbilitySwap_Dispatcher::CommandCallBack(const Ptr<PrestigeAbilitySwap_Response>& response) {
  if (!HasSucceeded(response)) return;
  const auto creature = PlayerSave::Instance().GetOwnedCreature(response->CreatureUniqueId);
  if (creature && response->ReplacementIndex != 0) {
    creature->PrestigeAbilitySwapIndex = response->ReplacementIndex;
  }
  EventDelegate::FirePrestigeAbilitySwapped(response->CreatureUniqueId, response->ReplacementIndex);
}

}  // namespace Zal
