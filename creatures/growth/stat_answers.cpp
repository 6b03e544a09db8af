/*
 * Handles the server's answers to the three requests about stat tokens: raising stats, resetting
 * them, and switching automatic assignment. A success is written into the owned creature; for the
 * first two the currencies are set as well and a report goes to analytics. Whether it succeeded or
 * failed, an event is raised last, so that listeners find the new state already in place.
 */
#include "analytics/hub/analytics_utilities.h"
#include "analytics/hub/creature_properties.h"
#include "analytics/service/creature_items.h"
#include "commands/framework/define_command.h"
#include "commands/roster/stat_points.h"
#include "core/setup/setup.h"
#include "creatures/stats/creature_stat_distribution_helper.h"
#include "events/creature_sheet_events.h"
#include "events/shell_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"

namespace Zal {

namespace {

// Takes an answer over, and gives what analytics is to be told: how the creature was before, and how many tokens each of
// its stats has taken since: less than none for those that came back.
template <class TakeOver>
Properties Change(const std::string& creatureId, const TakeOver& takeOver) {
  using Tokens = CreatureStatDistributionHelper;
  // The properties are read before takeOver runs, since it overwrites what they are made from. If
  // the player doesn't own the creature, takeOver is never called and both lists stay empty.
  Properties report = PropertiesOfCreature(creatureId), stats, spent;
  if (const auto creature = PlayerSave::Instance().GetOwnedCreature(creatureId)) {
    for (const auto& [name, value] : StatsOf(*creature, creature->Level, creature->CreaturePrestigeLevel))
      stats[name] = value;
    // Holds one count for each entry of ORDERED_STATS, in that order, so the index finds the same
    // stat again below.
    std::vector<int32_t> before;
    for (const Tokens::Stat& stat : Tokens::ORDERED_STATS)
      before.push_back(Tokens::GetTokenSpentOnAttribute(*creature, stat.Type));
    takeOver(*creature);
    for (size_t i = 0; i < before.size(); i++) {
      const Tokens::Stat& stat = Tokens::ORDERED_STATS[i];
      // After minus before: a stat that goes from 1 token to 3 gives 2, and one that goes from 4
      // to 0 by a reset gives -4.
      spent[std::string(stat.Name)] = Tokens::GetTokenSpentOnAttribute(*creature, stat.Type) - before[i];
    }
  }
  report["omega_initial_stats"] = stats;
  report["omega_delta_stat_tokens"] = spent;
  return report;
}

void TellOfFailure() { EventDelegate::TellFailure(); }

// The answer may be null when the request failed, so the closing event takes the creature's id
// from the request.
void EndRaising(const SetCreatureStatsLevel_Request& request,
                const Ptr<SetCreatureStatsLevel_Response>& answer) {
  if (HasSucceeded(answer)) {
    Properties report = Change(answer->CreatureUniqueId, [&answer](Creature& creature) {
      // The answer holds totals, not differences: both values replace what the creature had.
      creature.UnassignedPoints = answer->UnassignedPoints;
      creature.Attributes = answer->Attributes;
    });
    report["is_auto_assign"] = request.IsSpread;
    // Set before the event below, so that a listener which reads the balance sees the new one.
    ResourceManager::Instance().SetCurrencies(answer->ModifiedResources);
    AnalyticsUtilities::LogEvent(&TrackingConfiguration::OmegaStatsChange, report);
  } else {
    TellOfFailure();
  }
  EventDelegate::FireCreatureAttributeStatLevelChanged(request.CreatureUniqueID);
}

// Works as EndRaising does, but the answer carries no attributes: a reset leaves none, so they are
// cleared here.
void EndReset(const ResetCreatureStatsLevels_Request& request,
              const Ptr<ResetCreatureStatsLevels_Response>& answer) {
  if (HasSucceeded(answer)) {
    Properties report = Change(answer->CreatureUniqueId, [&answer](Creature& creature) {
      creature.UnassignedPoints = answer->UnassignedPoints;
      creature.AutoAssignEnabled = answer->AutoAssignEnabled;
      creature.Attributes.Clear();
    });
    // True when the reset was made to spread the tokens anew, false when the player only wanted
    // them back.
    report["used_unlock"] = request.IsForSpreading;
    ResourceManager::Instance().SetCurrencies(answer->ModifiedResources);
    AnalyticsUtilities::LogEvent(&TrackingConfiguration::OmegaResetStats, report);
  } else {
    TellOfFailure();
  }
  EventDelegate::FireCreatureAttributeResetAll(request.CreatureUniqueID);
}

// On failure the creature keeps its old flag. The event is raised all the same, so that a listener
// can go back to the stored value.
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
  DefineCommand<SetCreatureStatsLevel_Request>(world, &EndRaising,
                                               {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  DefineCommand<ResetCreatureStatsLevels_Request>(world, &EndReset,
                                                  {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  DefineCommand<SetCreatureAutoAssign_Request>(world, &EndAutoAssign, {.WaitsForAnswer = true});
});

}  // namespace Zal
