#include "backend/player/challenges.h"

#include <algorithm>

#include "backend/live_events.h"
#include "backend/player/map_objects.h"
#include "backend/refused.h"
#include "backend/world.h"
#include "commands/framework/command_results.h"
#include "data/framework/assets_manager.h"
#include "data/records/map/map_object_config.h"

namespace Backend {

using namespace Zal;
using Engine::Ptr;

namespace {

const auto LONGEST_BATTLE = Orvex::TimeSpan::FromHours(1);

}  // namespace

PVEChallengeProgression& Challenges::Of(const std::string& id) {
  PVEChallengeProgression& progress = Progress[id];
  progress.TrackingEventId = progress.ChallengeDataGuid = id;
  return progress;
}

Ptr<IPveChallengeData> ChallengeOf(World& world, const std::string& id) {
  for (const auto& feature : RunningMapFeatures(world, id, LONGEST_BATTLE)) {
    if (const auto challenge = feature.As<IPveChallengeFeature>()) return challenge->GetPvEChallengeData();
  }
  const auto objects = GetConfiguration<MapObjectConfigManager>();
  for (const auto& link : objects ? objects->DefaultConfigs : std::vector<DataLink<MapObjectConfig>>()) {
    const Ptr<MapObjectConfig> config = link.Get();
    for (const auto& feature : config ? config->GetFeatureList() : std::vector<Ptr<IMapObjectFeature>>()) {
      const auto challenge = feature.As<IPveChallengeFeature>();
      if (challenge && challenge->GetPveChallengeDataGuid() == id) return challenge->GetPvEChallengeData();
    }
  }
  throw Refused(CommandResults::EVENT_NOT_ACTIVE);
}

Ptr<IPveBattleData> NextBattleOf(Account& player, const std::string& id) {
  const Ptr<IPveChallengeData> challenge = ChallengeOf(player.World, id);
  const PVEChallengeProgression& progress = player.Get<Challenges>().Of(id);
  const bool isPaid =
      !challenge->MustPayToEnter() || progress.Status == PVEChallengeProgression::EntryStatus::Paid;
  const bool isOver = progress.LossCounter >= challenge->GetNumberOfLosses() ||
                      progress.WinCounter >= std::ssize(challenge->GetSteps());
  if (!isPaid || isOver) throw Refused(CommandResults::INPUT_INVALID);
  return challenge->GetBattleAfter(progress.WinCounter);
}

std::vector<Ptr<RewardData>> EndBattleOf(Account& player, const std::string& id, int64_t timerId,
                                         bool isWon) {
  PVEChallengeProgression& progress = player.Get<Challenges>().Of(id);
  MapObjectTimeSave& timer = player.Get<MapObjects>().TimerOf(timerId);
  timer.LastInteractionTime = player.World.Clock.Time() / 1000;
  progress.MapObjectTimers = {Engine::New<MapObjectTimeSave>(timer)};
  if (!isWon) {
    progress.LossCounter++;
    return {};
  }
  const auto steps = ChallengeOf(player.World, id)->GetSteps();
  const auto step = static_cast<size_t>(progress.WinCounter++);
  return step < steps.size() ? steps[step]->GetStepRewards() : std::vector<Ptr<RewardData>>();
}

}  // namespace Backend
