#include "backend/player/challenges.h"

#include <algorithm>

#include "backend/framework/live_events.h"
#include "backend/framework/refused.h"
#include "backend/framework/world.h"
#include "backend/player/map_objects.h"
#include "base/values/units_of_time.h"
#include "commands/framework/command_results.h"
#include "data/framework/assets_manager.h"
#include "data/records/map/map_object_config.h"
#include "session/time/time_util.h"

namespace Backend {

using namespace Zal;
using Engine::Ptr;

namespace {

const auto LONGEST_BATTLE = Orvex::TimeSpan::FromHours(1);

// Of a tower that stands on the map without any event; none for others.
Ptr<IPveChallengeData> OrdinaryChallenge(const std::string& id) {
  const auto objects = GetConfiguration<MapObjectConfigManager>();
  for (const auto& link : objects ? objects->DefaultConfigs : std::vector<DataLink<MapObjectConfig>>()) {
    const Ptr<MapObjectConfig> config = link.Get();
    for (const auto& feature : config ? config->GetFeatureList() : std::vector<Ptr<IMapObjectFeature>>()) {
      const auto challenge = feature.As<IPveChallengeFeature>();
      if (challenge && challenge->GetPveChallengeDataGuid() == id) return challenge->GetPvEChallengeData();
    }
  }
  return nullptr;
}

bool IsPaid(const IPveChallengeData& challenge, const PVEChallengeProgression& progress) {
  return !challenge.MustPayToEnter() || progress.Status == PVEChallengeProgression::EntryStatus::Paid;
}

bool IsOver(const IPveChallengeData& challenge, const PVEChallengeProgression& progress) {
  return progress.LossCounter >= challenge.GetNumberOfLosses() ||
         progress.WinCounter >= std::ssize(challenge.GetSteps());
}

// In seconds since 1970; 0 for never.
int64_t BeginsAnewAt(const std::string& id, const PVEChallengeProgression& progress) {
  const Ptr<IPveChallengeData> challenge = OrdinaryChallenge(id);
  if (!challenge || progress.MapObjectTimers.empty()) return 0;
  const bool hasPaid = challenge->MustPayToEnter() || progress.ContinueCounter > 0;
  if (hasPaid && !IsOver(*challenge, progress)) return 0;
  return TimeUtil::GetNextEndOfDay(progress.MapObjectTimers.front()->LastInteractionTime * 1000) / 1000;
}

}  // namespace

PVEChallengeProgression& Challenges::Of(const std::string& id) {
  PVEChallengeProgression& progress = Progress[id];
  progress.TrackingEventId = id;
  if (progress.ChallengeDataGuid.empty()) progress.ChallengeDataGuid = id;
  return progress;
}

Ptr<IPveChallengeData> FindChallenge(World& world, const std::string& id) {
  for (const auto& feature : RunningMapFeatures(world, id, LONGEST_BATTLE)) {
    if (const auto challenge = feature.As<IPveChallengeFeature>()) return challenge->GetPvEChallengeData();
  }
  return OrdinaryChallenge(id);
}

Ptr<IPveChallengeData> ChallengeOf(World& world, const std::string& id) {
  if (Ptr<IPveChallengeData> offered = FindChallenge(world, id)) return offered;
  throw Refused(CommandResults::EVENT_NOT_ACTIVE);
}

PVEChallengeProgression& ProgressOf(Account& player, const std::string& id) {
  Challenges& challenges = player.Get<Challenges>();
  const int64_t end = BeginsAnewAt(id, challenges.Of(id)), now = player.World.Clock.Time() / 1000;
  // Later than in a day: the clock was wrong.
  if (end > 0 && (now >= end || end > now + Orvex::SECONDS_PER_DAY)) challenges.Progress[id] = {};
  PVEChallengeProgression& progress = challenges.Of(id);
  for (const auto& feature : RunningMapFeatures(player.World, id, LONGEST_BATTLE)) {
    if (const auto challenge = feature.As<IPveChallengeFeature>())
      progress.ChallengeDataGuid = challenge->GetPveChallengeDataGuid();
  }
  for (const auto& timer : progress.MapObjectTimers) timer->NextInteractionTime = end;
  return progress;
}

Ptr<IPveBattleData> NextBattleOf(Account& player, const std::string& id) {
  const Ptr<IPveChallengeData> challenge = ChallengeOf(player.World, id);
  const PVEChallengeProgression& progress = ProgressOf(player, id);
  if (!IsPaid(*challenge, progress) || IsOver(*challenge, progress))
    throw Refused(CommandResults::INPUT_INVALID);
  return challenge->GetBattleAfter(progress.WinCounter);
}

std::vector<Ptr<RewardData>> EndBattleOf(Account& player, const std::string& id, int64_t timerId,
                                         bool isWon) {
  PVEChallengeProgression& progress = player.Get<Challenges>().Of(id);
  MapObjectTimeSave& timer = player.Get<MapObjects>().TimerOf(timerId);
  timer.LastInteractionTime = player.World.Clock.Time() / 1000;
  progress.MapObjectTimers = {Engine::New<MapObjectTimeSave>(timer)};
  const auto step = static_cast<size_t>(progress.WinCounter);
  (isWon ? progress.WinCounter : progress.LossCounter)++;
  if (!isWon) return {};
  const auto steps = ChallengeOf(player.World, id)->GetSteps();
  return step < steps.size() ? steps[step]->GetStepRewards() : std::vector<Ptr<RewardData>>();
}

}  // namespace Backend
