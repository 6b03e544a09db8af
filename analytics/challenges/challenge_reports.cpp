#include "analytics/challenges/challenge_reports.h"

#include <algorithm>

#include "analytics/hub/analytics_utilities.h"
#include "analytics/hub/price_names.h"
#include "analytics/live_events/live_event_facts.h"
#include "core/prefs/local_data_manager.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "events/challenge_events.h"
#include "map/world/objects/map_object_location.h"
#include "map/world/objects/pve_map_object_controller.h"

namespace Zal {

namespace {

bool IsNew(const PVEChallengeProgression& progress) {
  return progress.WinCounter == 0 && progress.LossCounter == 0 && progress.ContinueCounter == 0;
}

std::string KeyOf(const PVEChallengeProgression& progress) {
  return "challenge_attempt_" + progress.TrackingEventId;
}

std::string NameOf(ChallengeType type) { return std::string(NamesOf(type)[size_t(type)].Name); }

// What the attempt, or its latest continuation, has cost; none for one that was free.
Ptr<IResourceCost> CostOf(const IPveChallengeData& challenge, const PVEChallengeProgression& progress) {
  if (IsNew(progress)) return challenge.GetEntryCost();
  const bool isContinued =
      progress.ContinueCounter > 0 && challenge.GetNumberOfLosses() == progress.LossCounter + 1;
  return isContinued ? challenge.GetContinueCost(int32_t(progress.ContinueCounter) - 1) : nullptr;
}

}  // namespace

std::string ChallengeReports::AttemptId(const PVEChallengeProgression& progress) {
  auto& kept = LocalDataManager::Instance();
  int64_t began = kept.LoadLongEntry(KeyOf(progress), 0);
  if (began == 0) {
    began = Orvex::DateTime::UtcNow().ToUnixSeconds();
    kept.SaveSingleEntry(KeyOf(progress), began);
  }
  return progress.TrackingEventId + "_" + std::to_string(RunningGame::Current().AccountId()) + "_" +
         std::to_string(began);
}

std::string ChallengeReports::TypeOf(const PVEChallengeProgression& progress) {
  const auto challenge = DataManager::Instance().GetPVEChallenge(progress.ChallengeDataGuid);
  return challenge ? NameOf(challenge->GetChallengeType()) : NOT_AVAILABLE;
}

bool ChallengeReports::IsOver(const PVEChallengeProgression& progress) {
  const auto challenge = DataManager::Instance().GetPVEChallenge(progress.ChallengeDataGuid);
  return challenge && !challenge->GetSteps().empty() &&
         (std::ssize(challenge->GetSteps()) == progress.WinCounter ||
          challenge->GetNumberOfLosses() == progress.LossCounter);
}

void ChallengeReports::TellBegin(const PvEMapObjectController& tower, const MapObjectLocation& place) {
  if (!tower.Data()) return;
  const PVEChallengeProgression& progress = tower.ProgressDataSave();
  if (IsNew(progress)) LocalDataManager::Instance().DeleteStoredEntry(KeyOf(progress));
  const auto cost = CostOf(*tower.Data(), progress);
  const LiveEventTime time = TimeOfLiveEvent(place.EventId);
  Properties report = {{"pve_challenge_attempt_id", AttemptId(progress)},
                       {"pve_challenge_type", NameOf(tower.Data()->GetChallengeType())},
                       {"start_step", progress.WinCounter + 1},
                       {"number_continues", progress.ContinueCounter},
                       {"resource_name_outflow", NameOfResource(cost)},
                       {"delta_resource_outflow", cost ? -cost->GetValue(0) : 0},
                       {"location_id", place.LocationId()},
                       {"proeminence_score", place.LocationEntry ? place.LocationEntry->Prominence() : 0},
                       {"pve_challenge_theoric_duration", time.Whole},
                       {"time_left_before_end", time.Left},
                       {"distance_state", Distance::GetStringValueFromEnum(tower.GetDistanceState())}};
  AddLiveEvent(report, progress.TrackingEventId);
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::PVEChallengeBegin, std::move(report));
}

void ChallengeReports::TellEnd(const PVEChallengeProgression& progress) {
  const auto challenge = DataManager::Instance().GetPVEChallenge(progress.ChallengeDataGuid);
  if (!challenge || challenge->GetSteps().empty()) return;
  const int64_t steps = std::ssize(challenge->GetSteps());
  const LiveEventTime time = TimeOfLiveEvent(progress.TrackingEventId);
  const auto place = IsValid() ? Instance().Location() : nullptr;
  Properties report = {{"pve_challenge_attempt_id", AttemptId(progress)},
                       {"pve_challenge_type", NameOf(challenge->GetChallengeType())},
                       {"final_reached_step", std::min(progress.WinCounter + 1, steps)},
                       {"final_result", progress.WinCounter == steps ? "Win" : "Loss"},
                       {"number_continues", progress.ContinueCounter},
                       {"final_objective_step", int32_t(steps)},
                       {"pve_challenge_theoric_duration", time.Whole},
                       {"time_left_before_end", time.Left},
                       {"number_life_left", challenge->GetNumberOfLosses() - int32_t(progress.LossCounter)},
                       {"location_id", place ? place->Id() : NOT_AVAILABLE}};
  AddLiveEvent(report, progress.TrackingEventId);
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::PVEChallengeEnd, std::move(report));
}

void ChallengeReports::OnEnabled() {
  using Tower = Engine::Ref<PvEMapObjectController>;
  using Place = Engine::Ref<MapObjectLocation>;
  _listeners.Add(EventDelegate::ChallengeBeginTrackedEvent,
                 [](const Tower& tower, const Place& place) { TellBegin(*tower, *place); });
  _listeners.Add(EventDelegate::PVEChallengeBattleStartedEvent,
                 [this](const Tower& tower, const Place& place) {
                   // One that was paid for has begun with that.
                   const bool isPaid = tower->Data() && tower->Data()->MustPayToEnter();
                   if (IsNew(tower->ProgressDataSave()) && !isPaid) TellBegin(*tower, *place);
                   _location = place->LocationEntry;
                 });
  _listeners.Add(EventDelegate::EndPveChallenges, [](const std::vector<Ptr<PVEChallengeProgression>>& ended) {
    for (const auto& progress : ended) TellEnd(*progress);
  });
}

}  // namespace Zal
