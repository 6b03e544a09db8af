#include "backend/tours/tours.h"

#include <algorithm>

#include "backend/battle/matches.h"
#include "backend/battle/wounds.h"
#include "backend/framework/live_events.h"
#include "backend/framework/refused.h"
#include "backend/player/creatures.h"
#include "base/values/units_of_time.h"
#include "data/manager/data_manager.h"
#include "data/records/features/unlockable_data.h"

namespace Backend {

using namespace Zal;

namespace {

constexpr int64_t LONGEST_BATTLE = Orvex::MS_PER_HOUR;

bool IsInTour(Account& player) {
  const auto match = MatchesOf(player.World).Find(player);
  return match && (match->Setup.Mode == GameMode::Tour || match->Setup.Mode == GameMode::TourRaid);
}

// The tour of before gives way, and one that he knows comes back. Answers whether he knows it.
bool FollowEvent(Tours& tours, const std::string& event) {
  constexpr size_t MOST_FORMER = 4;
  if (!tours.Save.EventId.empty()) tours.Former.push_back(std::exchange(tours.Save, {}));
  const auto known = std::ranges::find(tours.Former, event, &TourSave::EventId);
  const bool isKnown = known != tours.Former.end();
  if (isKnown) {
    tours.Save = *known;
    tours.Former.erase(known);
  }
  if (tours.Former.size() > MOST_FORMER) tours.Former.erase(tours.Former.begin());
  return isKnown;
}

}  // namespace

Ptr<TourBattleEvent> RunningTour(World& world) {
  const auto running = EventsNow<TourBattleEvent>(world);
  const auto last = std::ranges::max_element(
      running, {}, [](const auto& tour) { return tour->Actual.UtcEndAt.ToUnixMilliseconds(); });
  if (last == running.end()) return nullptr;
  (*last)->Initialize();
  return *last;
}

Ptr<TourBattleEvent> FindTour(World& world, const std::string& id) {
  const int64_t now = world.Clock.Time();
  for (const auto& tour : EventsDuring<TourBattleEvent>(world, now - LONGEST_BATTLE, now + 1)) {
    if (tour->TrackingId != id) continue;
    tour->Initialize();
    return tour;
  }
  return nullptr;
}

TourSave& TourOf(Account& player) {
  Tours& tours = player.Get<Tours>();
  if (IsInTour(player)) return tours.Save;
  const auto running = RunningTour(player.World);
  const bool isNew = running && running->TrackingId != tours.Save.EventId;
  if (isNew && DataManager::Instance().CanUnlock(Unlockable::Tour)) {
    if (!tours.IsEndTold) tours.MissedEnd = tours.Save.EventId;
    tours.IsEndTold = false;
    if (!FollowEvent(tours, running->TrackingId)) BeginTour(player, *running);
  }
  tours.Save.Expired = !tours.Save.EventId.empty() && (!running || running->TrackingId != tours.Save.EventId);
  return tours.Save;
}

void BeginTour(Account& player, const TourBattleEvent& tour) {
  TourSave& save = player.Get<Tours>().Save;
  save.EventId = tour.TrackingId;
  save.ScalingLevel = ScalingLevelOf(PoolOf(player, tour), tour.NbOfCreaturesUsedInScalingCalculation);
  save.MyCreatureHps.clear();
  save.BattleNodeProgressList.resize(tour.BattleNodeList.size());
  for (TourBattleNodeProgress& node : save.BattleNodeProgressList) {
    node.Status = NodeStatus::Locked;
    node.OpponentCreaturesMap.clear();
  }
  if (!save.BattleNodeProgressList.empty())
    save.BattleNodeProgressList.front().Status = NodeStatus::InProgress;
}

std::vector<Ptr<Creature>> PoolOf(Account& player, const TourBattleEvent& tour) {
  std::vector<Ptr<Creature>> pool;
  for (const std::string& species :
       tour.PlayerCreaturePool ? tour.PlayerCreaturePool->GetGuidList() : std::vector<std::string>()) {
    if (const auto owned = player.Get<Creatures>().Find(species)) pool.push_back(owned);
  }
  return pool;
}

Ptr<TourBattleNodeObject> NextTourNodeOf(Account& player, const std::string& id, int32_t index) {
  const auto running = RunningTour(player.World);
  const TourSave& save = TourOf(player);
  if (!running || running->TrackingId != id || save.EventId != id)
    throw Refused(CommandResults::EVENT_NOT_ACTIVE);
  const auto node = TourBattles::NodeOf(*running, index);
  if (!node || save.GetNodeStatus(index) != NodeStatus::InProgress)
    throw Refused(CommandResults::INPUT_INVALID);
  return node;
}

}  // namespace Backend
