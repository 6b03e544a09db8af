#include "features/tournaments/tournament_event_manager.h"

#include <algorithm>

#include "commands/framework/ask.h"
#include "commands/tournaments/tournament_messages.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/battle_configuration.h"
#include "engine/core/contains.h"
#include "events/battle_tab_events.h"
#include "events/game_state_events.h"
#include "events/start_up_events.h"
#include "session/player/player_save.h"
#include "social/leaderboards/leaderboard_provider.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

namespace {

using Tournament = TournamentEventManager::Tournament;
using Tournaments = TournamentEventManager::Tournaments;

template <class Condition>
Tournament FindFirst(const Tournaments& list, Condition condition) {
  const auto found = std::ranges::find_if(list, condition);
  return found == list.end() ? nullptr : *found;
}

template <class Condition>
Tournaments Select(const Tournaments& list, Condition condition) {
  Tournaments selected;
  std::ranges::copy_if(list, std::back_inserter(selected), condition);
  return selected;
}

template <class Time>
Tournament Earliest(const Tournaments& list, Time time) {
  const auto earliest = std::ranges::min_element(list, {}, time);
  return earliest == list.end() ? nullptr : *earliest;
}

Tournaments ByClose(Tournaments list) {
  std::ranges::stable_sort(list, {}, [](const auto& each) { return each->GetTournamentEndDate(); });
  return list;
}

bool CanBeCollected(const Tournament& tournament) {
  return tournament->IsOver() && tournament->IsSubscribed() && !tournament->HasCollectedReward();
}

}  // namespace

// --- The events

void TournamentEventManager::OnCreated() {
  LiveEvents<ITournamentEvent>::Follow(_listeners, [this] { Refresh(); });
  LiveEvents<ITournamentEvent>::FollowStartAndEnd(_listeners, &EventDelegate::FireTournamentEventStarted);
  _listeners.Add(EventDelegate::TournamentSubscribed, [this](const auto&...) { EndWait(); });
  _listeners.Add(EventDelegate::CurrentPvPSeasonalRankUpdatedEvent, [this] {
    const int64_t season = GetSeasonalLeaderboardId();
    if (season > 0 && LeaderboardProvider::IsValid())
      LeaderboardProvider::Instance().Get(season)->Refresh(true);
  });
  // A battle may have changed where the player stands.
  _listeners.Add(EventDelegate::MainMenuEntered, [] {
    if (!PlayerSave::Instance().Get<TournamentSave>().Progressions.empty())
      Ask(GetTournament_Request()).Forget();
  });
  Start(KeepBadges());
}

// Rewards come with time, whatever the player looks at.
Engine::Routine TournamentEventManager::KeepBadges() {
  while (true) {
    co_await Engine::UnscaledSeconds(30);
    RefreshTournamentCallToAction(TournamentType::SpecialEvent);
  }
}

void TournamentEventManager::Refresh() {
  const auto before = std::exchange(_tournamentEvents, {});
  for (const Tournament& tournament : LiveEvents<ITournamentEvent>::Running()) {
    if (tournament->IsValid() && tournament->GetType() != TournamentType::Invalid)
      _tournamentEvents[tournament->GetType()].push_back(tournament);
  }
  for (auto& [_, list] : _tournamentEvents)
    std::ranges::stable_sort(list, {}, [](const auto& each) { return each->GetTournamentStartDate(); });
  for (const auto& [type, list] : _tournamentEvents) {
    const auto known = before.find(type);
    for (const Tournament& each : list)
      if (known == before.end() || !Engine::Contains(known->second, each)) FetchLeaderboards(*each);
  }
  // A prize can't be collected for ever.
  for (const auto& [_, list] : before) {
    for (const Tournament& each : list)
      if (!GetTournament(each->TrackingId)) CallToActionHelper::RemoveLiveopsTournament(each->TrackingId);
  }
  EventDelegate::FireTournamentsChanged();
}

void TournamentEventManager::RefreshLeaderboard(const std::string& trackingId) {
  const auto tournament = IsValid() ? Instance().GetTournament(trackingId) : nullptr;
  if (tournament && LeaderboardProvider::IsValid())
    LeaderboardProvider::Instance().Get(tournament->CurrentLeaderboardId)->Refresh(true);
}

void TournamentEventManager::FetchLeaderboards(const ITournamentEvent& tournament) const {
  if (!LeaderboardProvider::IsValid()) return;
  std::vector<int64_t> ids = {tournament.CurrentLeaderboardId, tournament.PreviousLeaderboardId};
  if (tournament.GetType() == TournamentType::Seasonal && IsSubscribedToEliteArena())
    ids.push_back(tournament.EliteArenaWinLossLeaderboardId);
  for (const int64_t id : ids)
    if (id > 0) LeaderboardProvider::Instance().Get(id)->Refresh();
}

// --- Questions

const Tournaments& TournamentEventManager::GetTournaments(TournamentType type) const {
  static const Tournaments NONE;
  const auto list = _tournamentEvents.find(type);
  return list == _tournamentEvents.end() ? NONE : list->second;
}

Tournament TournamentEventManager::GetTournament(const std::string& trackingId) const {
  for (const auto& [_, list] : _tournamentEvents) {
    if (auto found = FindFirst(list, [&](const auto& each) { return each->TrackingId == trackingId; }))
      return found;
  }
  return nullptr;
}

Tournament TournamentEventManager::GetEarliestTournamentSubscribed(TournamentType type) const {
  return FindFirst(GetTournaments(type),
                   [](const auto& each) { return each->IsRunning() && each->IsSubscribed(); });
}

Tournament TournamentEventManager::GetEarliestTournamentNotSubscribed(TournamentType type) const {
  return FindFirst(GetTournaments(type),
                   [](const auto& each) { return !each->IsOver() && !each->IsSubscribed(); });
}

Tournament TournamentEventManager::GetEarliestTournamentNotCollected(TournamentType type) const {
  return FindFirst(GetTournaments(type), CanBeCollected);
}

Tournament TournamentEventManager::GetLatestTournament(TournamentType type) const {
  const Tournaments& list = GetTournaments(type);
  return list.empty() ? nullptr : list.back();
}

Tournament TournamentEventManager::GetLastPlayedTournament(TournamentType type) const {
  Tournaments list = GetTournaments(type);
  std::ranges::stable_sort(list, std::greater(), [](const auto& each) { return each->Actual.UtcBeginAt; });
  return FindFirst(list, [](const auto& each) { return each->IsOver() && each->IsSubscribed(); });
}

Tournament TournamentEventManager::GetCurrentSeasonalTournament() const {
  if (auto running = GetEarliestTournamentSubscribed(TournamentType::Seasonal)) return running;
  if (auto ended = GetEarliestTournamentNotCollected(TournamentType::Seasonal)) return ended;
  return GetEarliestTournamentNotSubscribed(TournamentType::Seasonal);
}

int64_t TournamentEventManager::GetSeasonalLeaderboardId() const {
  constexpr auto SEASON = TournamentType::Seasonal;
  for (const Tournament& season :
       {GetEarliestTournamentSubscribed(SEASON), GetEarliestTournamentNotSubscribed(SEASON),
        GetLastPlayedTournament(SEASON), GetLatestTournament(SEASON)}) {
    if (season && season->CurrentLeaderboardId > 0) return season->CurrentLeaderboardId;
  }
  return 0;
}

Tournaments TournamentEventManager::GetAllActiveTournaments(TournamentType type) const {
  return ByClose(Select(GetTournaments(type),
                        [](const auto& each) { return each->IsRunning() && !each->HasCollectedReward(); }));
}

Tournaments TournamentEventManager::GetAllUpcomingTournaments(TournamentType type) const {
  return Select(GetTournaments(type), [](const auto& each) {
    return !each->IsRunning() && !each->IsOver() && !each->HasCollectedReward();
  });
}

Tournaments TournamentEventManager::GetAllEndedTournaments(TournamentType type) const {
  return ByClose(
      Select(GetTournaments(type), [](const auto& each) { return each->IsOver() && !CanBeCollected(each); }));
}

Tournaments TournamentEventManager::GetAllTournamentsNotCollected(TournamentType type) const {
  return ByClose(Select(GetTournaments(type), CanBeCollected));
}

bool TournamentEventManager::HasVisibleTournament(TournamentType type) const {
  return !GetAllActiveTournaments(type).empty() || !GetAllUpcomingTournaments(type).empty() ||
         !GetAllEndedTournaments(type).empty();
}

Tournament TournamentEventManager::GetEarliestGlimraStart(const Tournaments& list) {
  return Earliest(list, [](const auto& each) { return each->Actual.UtcBeginAt; });
}
Tournament TournamentEventManager::GetEarliestTournamentStart(const Tournaments& list) {
  return Earliest(list, [](const auto& each) { return each->GetTournamentStartDate(); });
}
Tournament TournamentEventManager::GetEarliestTournamentEnd(const Tournaments& list) {
  return Earliest(list, [](const auto& each) { return each->GetTournamentEndDate(); });
}
Tournament TournamentEventManager::GetEarliestGlimraEnd(const Tournaments& list) {
  return Earliest(list, [](const auto& each) { return each->Actual.UtcEndAt; });
}

void TournamentEventManager::RefreshTournamentCallToAction(TournamentType type) const {
  const int64_t now = NetworkTimer::GetServerTime();
  for (const auto& each : GetTournaments(type)) {
    if (!each->IsOver() || !each->IsSubscribed()) continue;
    if (each->HasCollectedReward() || !each->IsRankCalculationDone(now)) {
      CallToActionHelper::RemoveLiveopsTournament(each->TrackingId);
    } else {
      CallToActionHelper::DispatchLiveopsTournament(each->TrackingId);
    }
  }
}

// --- The player

void TournamentEventManager::Wait(const char* what) {
  _wait = InputBlock(what);
  _push.Begin([this] { EndWait(); });
}

void TournamentEventManager::TryToSubscribeToTournament(const ITournamentEvent& tournament) {
  if (tournament.IsSubscribed()) return;
  SubscribeToTournament_Request request;
  request.TournamentEventId = tournament.TrackingId;
  Wait("Tournament being entered");
  Ask(std::move(request)).Forget();
}

void TournamentEventManager::TryToCollectTournamentRewards(const ITournamentEvent& tournament) {
  if (tournament.HasCollectedReward()) return;
  EndTournament_Request request;
  request.TournamentId = tournament.TrackingId;
  Wait("Rewards of a tournament");
  Ask(std::move(request)).Forget();
}

// --- The elite arena

Ptr<ArenaStaticData> TournamentEventManager::GetEliteArena() const {
  const auto battles = GetConfiguration<BattleConfiguration>();
  return battles ? battles->EliteArena.GetNoWarning() : nullptr;
}

bool TournamentEventManager::IsSubscribedToEliteArena() const {
  const auto season = GetCurrentSeasonalTournament();
  return IsEliteArenaEnabled() && season && season->IsSubscribed();
}

}  // namespace Zal
