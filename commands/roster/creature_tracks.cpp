#include "commands/roster/creature_tracks.h"

#include "analytics/hub/analytics_utilities.h"
#include "analytics/hub/creature_properties.h"
#include "commands/framework/define_command.h"
#include "core/setup/setup.h"
#include "events/creature_sheet_events.h"
#include "events/player_events.h"
#include "events/shell_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"

namespace Zal {

namespace {

const SfcCommand<PurchaseCreatureMilestone_Request> BUY_MILESTONE(CommandIds::PURCHASE_CREATURE_MILESTONE);
const SfcCommand<PurchasePrestigeLevel_Request> BUY_PRESTIGE(CommandIds::PURCHASE_PRESTIGE_LEVEL);
const SfcCommand<PrestigeAbilitySwap_Request> SWAP_ABILITY(CommandIds::PRESTIGE_ABILITY_SWAP);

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
  OperationRequest::Describe(fields);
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

// --- What the answers change

namespace {

void TakeOverTotals(const std::vector<TypeAmount>& totals) {
  if (totals.empty()) return;
  ResourceManager::Instance().SetCurrencies(totals);
  EventDelegate::OnResourceTransformationDone();
}

void EndMilestone(const Ptr<PurchaseCreatureMilestone_Response>& answer) {
  if (HasSucceeded(answer)) {
    if (const auto creature = PlayerSave::Instance().GetOwnedCreature(answer->CreatureUID)) {
      creature->MilestoneLevel = answer->CurrentMilestoneLevel;
    }
    TakeOverTotals(answer->NewResourcesValues);
    EventDelegate::FireMilestoneLevelPurchased(answer->CreatureUID, answer->CurrentMilestoneLevel);
  } else {
    EventDelegate::FireShowErrorToaster("IDS_GENERIC_FAIL_ERROR");
  }
  EventDelegate::FireCloseIapLoading();
}

void TakeOver(const PurchasePrestigeLevel_Response& answer) {
  const auto creature = PlayerSave::Instance().GetOwnedCreature(answer.CreatureUniqueId);
  Properties report = PropertiesOfCreature(answer.CreatureUniqueId);
  report["dna_before_level_up"] = creature ? creature->Dna : int64_t(0);
  if (creature) creature->CreaturePrestigeLevel = answer.TargetPrestigeLevel;
  TakeOverTotals(answer.ModifiedResources);
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::PrestigeLevelUp, report);
  EventDelegate::FirePrestigeLevelPurchased(answer.CreatureUniqueId, answer.TargetPrestigeLevel);
}

void TakeOver(const PrestigeAbilitySwap_Response& answer) {
  const auto creature = PlayerSave::Instance().GetOwnedCreature(answer.CreatureUniqueId);
  if (creature && answer.ReplacementIndex != 0) creature->PrestigeAbilitySwapIndex = answer.ReplacementIndex;
  EventDelegate::FirePrestigeAbilitySwapped(answer.CreatureUniqueId, answer.ReplacementIndex);
}

}  // namespace

const Setup TRACKS([](Engine::World& world) {
  DefineCommand<PurchaseCreatureMilestone_Request>(world, &EndMilestone);
  DefineCommand<PurchasePrestigeLevel_Request>(world, &TakeOver, {.WaitsForAnswer = true});
  DefineCommand<PrestigeAbilitySwap_Request>(world, &TakeOver);
});

}  // namespace Zal
