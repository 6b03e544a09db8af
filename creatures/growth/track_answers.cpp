#include "analytics/hub/analytics_utilities.h"
#include "analytics/hub/creature_properties.h"
#include "commands/framework/define_command.h"
#include "commands/roster/creature_tracks.h"
#include "core/setup/setup.h"
#include "events/creature_sheet_events.h"
#include "events/shell_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"

namespace Zal {

namespace {

void EndMilestone(const Ptr<PurchaseCreatureMilestone_Response>& answer) {
  if (HasSucceeded(answer)) {
    if (const auto creature = PlayerSave::Instance().GetOwnedCreature(answer->CreatureUID)) {
      creature->MilestoneLevel = answer->CurrentMilestoneLevel;
    }
    ResourceManager::Instance().TakeOverPayment(answer->NewResourcesValues);
    EventDelegate::FireMilestoneLevelPurchased(answer->CreatureUID, answer->CurrentMilestoneLevel);
  } else {
    EventDelegate::TellFailure();
  }
}

void TakeOver(const PurchasePrestigeLevel_Response& answer) {
  const auto creature = PlayerSave::Instance().GetOwnedCreature(answer.CreatureUniqueId);
  Properties report = PropertiesOfCreature(answer.CreatureUniqueId);
  report["dna_before_level_up"] = creature ? creature->Dna : int64_t(0);
  if (creature) creature->CreaturePrestigeLevel = answer.TargetPrestigeLevel;
  ResourceManager::Instance().TakeOverPayment(answer.ModifiedResources);
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::PrestigeLevelUp, report);
  EventDelegate::FirePrestigeLevelPurchased(answer.CreatureUniqueId, answer.TargetPrestigeLevel);
}

void TakeOver(const PrestigeAbilitySwap_Response& answer) {
  const auto creature = PlayerSave::Instance().GetOwnedCreature(answer.CreatureUniqueId);
  if (creature && answer.ReplacementIndex != 0) creature->PrestigeAbilitySwapIndex = answer.ReplacementIndex;
  EventDelegate::FirePrestigeAbilitySwapped(answer.CreatureUniqueId, answer.ReplacementIndex);
}

}  // namespace

const Setup TRACK_ANSWERS([](Engine::World& world) {
  DefineCommand<PurchaseCreatureMilestone_Request>(world, &EndMilestone, {.Refused = Refusal::Explained});
  DefineCommand<PurchasePrestigeLevel_Request>(world, &TakeOver,
                                               {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  DefineCommand<PrestigeAbilitySwap_Request>(world, &TakeOver, {.Refused = Refusal::Shown});
});

}  // namespace Zal
