#include "social/championship/alliance_championship_manager.h"

#include <algorithm>

#include "base/json/json_mapper.h"
#include "commands/framework/ask.h"
#include "core/logging/log_wrapper.h"
#include "core/prefs/local_data_manager.h"
#include "core/prefs/own_key.h"
#include "events/battle_tab_events.h"
#include "events/championship_events.h"
#include "events/game_state_events.h"
#include "events/main_menu_scene.h"
#include "features/live_events/live_events.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"
#include "social/alliance/guild_provider.h"
#include "social/championship/popup_alliance_championship.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

namespace {

using Championship = AllianceChampionshipManager::Championship;

// Each is checked once, since the check logs what is wrong.
struct CheckedChampionships {
  std::vector<std::pair<Championship, bool>> All;
};

std::vector<Championship> ValidOnes() {
  auto& checked = Engine::World::Current().Get<CheckedChampionships>().All;
  std::vector<Championship> running = LiveEvents<IAllianceChampionshipEvent>::Running();
  std::erase_if(running, [&checked](const Championship& event) {
    const auto known = std::ranges::find(checked, event, &std::pair<Championship, bool>::first);
    return !(known == checked.end() ? checked.emplace_back(event, event->IsValid()) : *known).second;
  });
  return running;
}

Championship FindAny(bool isOver) {
  const int64_t now = NetworkTimer::GetServerTime();
  const auto& save = PlayerSave::Instance().Get<AllianceSave>();
  for (const auto& event : ValidOnes()) {
    if (event->IsChampionshipOver(now) != isOver) continue;
    if (!isOver || !save.HasCollected(event->CurrentLeaderboardId)) return event;
  }
  return nullptr;
}

// The latest standing, which is there at once when the game starts again.
struct KeptStanding {
  void Describe(Engine::Fields& fields) {
    fields("alliance", GuildId);
    fields("championship", ScoreId);
    fields("since", KnownSince);
    fields("points", Points);
  }
  int64_t GuildId = 0, ScoreId = 0, KnownSince = 0;
  AlliancePointsChanged Points;
};

std::string KeyOfStanding() { return OwnKey("AllianceChampionship"); }

std::optional<KeptStanding> LoadStanding(int64_t guildId) {
  const std::string text = LocalDataManager::Instance().LoadStringEntry(KeyOfStanding(), "");
  if (text.empty()) return std::nullopt;
  try {
    const auto kept = Orvex::JsonMapper::To<KeptStanding>(Orvex::JsonValue::Parse(text));
    return kept.GuildId == guildId ? std::optional(kept) : std::nullopt;
  } catch (const Engine::Error& error) {
    LogWrapper::LogWarning(std::string("The championship's standing can't be read: ") + error.what());
    return std::nullopt;
  }
}

}  // namespace

AllianceChampionshipManager::Championship AllianceChampionshipManager::Find(const std::string& trackingId) {
  const auto events = ValidOnes();
  const auto found = std::ranges::find(events, trackingId, &IAllianceChampionshipEvent::TrackingId);
  return found == events.end() ? nullptr : *found;
}

AllianceChampionshipManager::Championship AllianceChampionshipManager::GetActiveChampionship() {
  return FindAny(false);
}

AllianceChampionshipManager::Championship AllianceChampionshipManager::GetChampionshipNotCollected() {
  return FindAny(true);
}

AllianceChampionshipManager::Championship AllianceChampionshipManager::Current() {
  const Championship over = GetChampionshipNotCollected(), active = GetActiveChampionship();
  return over && (CanCollect(*over) || !active) ? over : active;
}

bool AllianceChampionshipManager::CanCollect(const IAllianceChampionshipEvent& championship) {
  const Standing* const standing = Instance().FindStanding(championship.CurrentLeaderboardId);
  return standing && standing->Points.ExpectedTierLevel >= 0 &&
         championship.IsChampionshipOver(NetworkTimer::GetServerTime()) &&
         !PlayerSave::Instance().Get<AllianceSave>().HasCollected(championship.CurrentLeaderboardId);
}

void AllianceChampionshipManager::OnEnabled() {
  LiveEvents<IAllianceChampionshipEvent>::Follow(_listeners, [this] {
    _guildId = 0;  // look again
    FollowGuild();
  });
  LiveEvents<IAllianceChampionshipEvent>::FollowStartAndEnd(
      _listeners, &EventDelegate::FireAllianceChampionshipEventStarted,
      &EventDelegate::FireAllianceChampionshipEventEnded);
  _listeners.Add(EventDelegate::GuildInformationChanged, this, &AllianceChampionshipManager::FollowGuild);
  // Who enters a tournament may bring his alliance points at once.
  _listeners.Add(EventDelegate::TournamentSubscribed, [this](const auto&, int64_t, int64_t alliancePoints) {
    const auto championship = alliancePoints > 0 ? GetActiveChampionship() : nullptr;
    if (championship) RefreshStanding(championship->CurrentLeaderboardId, true);
  });
  _listeners.Add(EventDelegate::SceneSelected, [](MainMenuScene scene, bool, const std::string& entryPoint) {
    if (scene == MainMenuScene::Guild && entryPoint == "ChampionshipStart") PopupAllianceChampionship::Open();
  });
  Start(FollowEnd());
}

void AllianceChampionshipManager::OnDisabled() { StopRoutines(); }

// The points with which it has ended bring the reward.
Engine::Routine AllianceChampionshipManager::FollowEnd() {
  while (true) {
    co_await Engine::UnscaledSeconds(30);
    const Championship over = GetChampionshipNotCollected();
    if (!over) continue;
    const Standing* const standing = FindStanding(over->CurrentLeaderboardId);
    if (!standing || standing->KnownSince < over->GetTournamentEndDate().ToUnixMilliseconds())
      RefreshStanding(over->CurrentLeaderboardId);
  }
}

void AllianceChampionshipManager::FollowGuild() {
  const int64_t guildId = GuildProvider::IsValid() ? GuildProvider::Instance().GuildId() : 0;
  const auto accounts = guildId != 0 ? GuildProvider::Instance().AccountIds() : std::vector<int64_t>();
  const std::set<int64_t> members(accounts.begin(), accounts.end());
  const bool areOthers = std::exchange(_members, members) != members;
  if (std::exchange(_guildId, guildId) == guildId) {
    // Whoever goes takes his points along.
    if (areOthers) RefreshStandings();
    return;
  }
  _standings.clear(), _refused.clear();
  if (const auto kept = guildId != 0 ? LoadStanding(guildId) : std::nullopt)
    _standings[kept->ScoreId] = {kept->Points, kept->KnownSince};
  RefreshStandings();
  RefreshRewardCallToAction();
  Changed.Raise();
}

// What is on its way is older.
void AllianceChampionshipManager::RefreshStandings() {
  if (const auto over = GetChampionshipNotCollected()) RefreshStanding(over->CurrentLeaderboardId, true);
  if (const auto active = GetActiveChampionship()) RefreshStanding(active->CurrentLeaderboardId, true);
}

const AllianceChampionshipManager::Standing* AllianceChampionshipManager::FindStanding(
    int64_t scoreId) const {
  const auto known = _standings.find(scoreId);
  return known == _standings.end() ? nullptr : &known->second;
}

void AllianceChampionshipManager::RefreshStanding(int64_t scoreId, bool isForced) {
  const int64_t now = NetworkTimer::GetServerTime();
  const Standing* const known = FindStanding(scoreId);
  if (_guildId == 0 || scoreId == 0 || (!isForced && known && now < known->KnownSince + CACHE_EXPIRE_TIME))
    return;
  // Whoever shows it asks again with each answer, also with a refusal.
  const auto refused = _refused.find(scoreId);
  if (!isForced && refused != _refused.end() && now < refused->second + PAUSE_AFTER_REFUSAL) return;
  // What is on its way may be too old for who must have the latest.
  if (std::ranges::count(_asked, scoreId) > (isForced ? 1 : 0)) return;
  _asked.push_back(scoreId);
  if (_asked.size() == 1) AskNext();
}

void AllianceChampionshipManager::AskNext() {
  if (!_asked.empty()) Start(AskFor(_asked.front()));
}

// The points come by themselves, sooner or later. Of a question that the server hasn't heard, they don't.
Engine::Routine AllianceChampionshipManager::AskFor(int64_t scoreId) {
  const int32_t question = ++_questions;
  RequestAllianceInfo_Request request;
  request.ScoreId = scoreId;
  const auto answer = co_await Ask(request);
  if (question != _questions || _asked.empty()) co_return;
  if (HasSucceeded(answer)) {
    _points.Begin([this] { AskNext(); });
    co_return;
  }
  _refused[scoreId] = NetworkTimer::GetServerTime();
  EndAsking();
}

void AllianceChampionshipManager::EndAsking() {
  _points.End();
  _asked.pop_front();
  AskNext();
  RefreshRewardCallToAction();
  Changed.Raise();
}

void AllianceChampionshipManager::TakeOver(const AlliancePointsChanged& points) {
  if (_asked.empty()) return;
  const int64_t scoreId = _asked.front();
  const int64_t now = NetworkTimer::GetServerTime();
  if (points.Result == CommandResults::OK) {
    _standings[scoreId] = {points, now};
    LocalDataManager::Instance().SaveSingleEntry(
        KeyOfStanding(), Orvex::JsonMapper::From(KeptStanding{_guildId, scoreId, now, points}).ToJson());
    EventDelegate::FireUpdateAlliancePoints(points);
  } else {
    _refused[scoreId] = now;
    EventDelegate::FireUpdateAlliancePointsFailed(points.Result);
  }
  EndAsking();
}

void AllianceChampionshipManager::OnCollected(const CollectAllianceReward_Request& request, int64_t tier) {
  PlayerSave::Instance().Get<AllianceSave>().SetCollected(request.ScoreId, request.AllianceId, tier);
  RefreshRewardCallToAction();
  Changed.Raise();
}

void AllianceChampionshipManager::RefreshRewardCallToAction() {
  const std::set<std::string> former = std::exchange(_toCollect, {});
  for (const auto& event : ValidOnes())
    if (CanCollect(*event)) _toCollect.insert(event->TrackingId);
  for (const std::string& id : former)
    if (!_toCollect.contains(id)) CallToActionHelper::ClearMessage(id);  // it may be over
  for (const std::string& id : _toCollect) CallToActionHelper::DispatchAllianceChampionshipReward(id);
}

}  // namespace Zal
