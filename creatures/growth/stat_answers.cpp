#include "analytics/hub/analytics_utilities.h"
#include "analytics/hub/creature_properties.h"
#include "commands/framework/define_command.h"
#include "commands/roster/stat_points.h"
#include "core/setup/setup.h"
#include "events/creature_sheet_events.h"
#include "events/shell_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"

namespace Zal {

namespace {

// Before the change, of which analytics is told.
Properties ReportOf(const std::string& creatureId) {
  const auto creature = PlayerSave::Instance().GetOwnedCreature(creatureId);
  Properties report = PropertiesOfCreature(creatureId);
  report["omega_initial_stats"] = creature ? ToProperties(creature->Attributes) : Properties();
  report["initial_stat_tokens"] = creature ? creature->UnassignedPoints : 0;
  return report;
}

void TellOfFailure() { EventDelegate::FireShowErrorToaster("IDS_GENERIC_FAIL_ERROR"); }

void EndRaising(const SetCreatureStatsLevel_Request& request,
                const Ptr<SetCreatureStatsLevel_Response>& answer) {
  if (HasSucceeded(answer)) {
    Properties report = ReportOf(answer->CreatureUniqueId);
    report["is_auto_assign"] = request.IsSpread;
    if (const auto creature = PlayerSave::Instance().GetOwnedCreature(answer->CreatureUniqueId)) {
      creature->UnassignedPoints = answer->UnassignedPoints;
      creature->Attributes = answer->Attributes;
    }
    ResourceManager::Instance().SetCurrencies(answer->ModifiedResources);
    AnalyticsUtilities::LogEvent(&TrackingConfiguration::OmegaStatsChange, report);
  } else {
    TellOfFailure();
  }
  EventDelegate::FireCreatureAttributeStatLevelChanged(request.CreatureUniqueID);
}

void EndReset(const ResetCreatureStatsLevels_Request& request,
              const Ptr<ResetCreatureStatsLevels_Response>& answer) {
  if (HasSucceeded(answer)) {
    Properties report = ReportOf(answer->CreatureUniqueId);
    report["used_unlock"] = request.IsForSpreading;
    if (const auto creature = PlayerSave::Instance().GetOwnedCreature(answer->CreatureUniqueId)) {
      creature->UnassignedPoints = answer->UnassignedPoints;
      creature->AutoAssignEnabled = answer->AutoAssignEnabled;
      creature->Attributes.Clear();
    }
    ResourceManager::Instance().SetCurrencies(answer->ModifiedResources);
    AnalyticsUtilities::LogEvent(&TrackingConfiguration::OmegaResetStats, report);
  } else {
    TellOfFailure();
  }
  EventDelegate::FireCreatureAttributeResetAll(request.CreatureUniqueID);
}

void EndAutoAssign(const Ptr<SetCreatureAutoAssign_Response>& answer) {
  if (!HasSucceeded(answer)) {
    EventDelegate::FireShowErrorToaster("IDS_AD_FAILED_BODY_EXPIRED");
  } else if (const auto creature = PlayerSave::Instance().GetOwnedCreature(answer->CreatureUniqueId)) {
    creature->AutoAssignEnabled = answer->AutoAssignEnabled;
  }
  EventDelegate::FireCreatureAutoAssignUpdatedEvent();
}

}  // namespace

const Setup STAT_ANSWERS([](Engine::World& world) {
  DefineCommand<SetCreatureStatsLevel_Request>(world, &EndRaising, {.WaitsForAnswer = true});
  DefineCommand<ResetCreatureStatsLevels_Request>(world, &EndReset, {.WaitsForAnswer = true});
  DefineCommand<SetCreatureAutoAssign_Request>(world, &EndAutoAssign, {.WaitsForAnswer = true});
});

}  // namespace Zal
