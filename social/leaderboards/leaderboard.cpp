#include "social/leaderboards/leaderboard.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"
#include "core/tasks/wait_for_request_type.h"
#include "data/framework/running_game.h"
#include "net/runtime/preferences.h"
#include "net/services/leaderboard_scores.h"
#include "session/time/network_timer.h"
#include "social/alliance/guild_provider.h"
#include "social/leaderboards/leaderboard_provider.h"

namespace Zal {

namespace {

constexpr int64_t PAUSE_AFTER_FAILURE = 10'000;
constexpr const char* KEY = "MapInfo";

// The kinds of requests of which one runs at a time.
struct TopRequest;
struct FocusRequest;

OrvexNet::Preferences FileOf(int64_t id, int64_t account) {
  return {Engine::New<OrvexNet::DirectoryManager>(),
          Orvex::Format("{0}/{1}/{2}.json", Leaderboard::FOLDER, account, id), nullptr};
}

template <class Ranked>
std::vector<std::pair<int64_t, LeaderboardEntry>> EntriesOf(const std::vector<Ranked>& answer) {
  std::vector<std::pair<int64_t, LeaderboardEntry>> entries;
  for (const OrvexNet::RankedEntity& ranked : answer)
    entries.push_back({ranked.Id, {.Score = ranked.Score, .Rank = static_cast<int32_t>(ranked.Rank)}});
  return entries;
}

}  // namespace

void LeaderboardEntry::Describe(Fields& fields) {
  fields("Score", Score);
  fields("Rank", Rank);
  fields("Differential", Differential);
}

void LeaderboardScores::Describe(Fields& fields) {
  fields("Type", Type);
  fields("LastTopRefreshTime", LastTopRefreshTime);
  fields("TopScores", TopScores);
  fields("LastFocusRefreshTime", LastFocusRefreshTime);
  fields("FocusScores", FocusScores);
}

// --- What is known

Leaderboard::Leaderboard(int64_t id, LeaderboardType type, int64_t account) : Id(id), _account(account) {
  auto file = FileOf(Id, _account);
  if (file.LoadFromDisk()) _scores = file.TryGet<LeaderboardScores>(KEY).value_or(LeaderboardScores());
  _scores.Type = type;
}

void Leaderboard::Save() const {
  auto file = FileOf(Id, _account);
  file.SetStructure(KEY, _scores);
  file.SaveToDisk(Engine::Flush::Later);
}

LeaderboardEntry Leaderboard::GetEntry(int64_t entity) const {
  for (const LeaderboardEntries* entries : {&_scores.FocusScores, &_scores.TopScores}) {
    if (const LeaderboardEntry* const found = entries->Find(entity)) return *found;
  }
  return {};
}

int64_t Leaderboard::GetFocusEntity() const {
  return _scores.Type == LeaderboardType::Guild ? GuildProvider::Instance().GuildId() : _account;
}

LeaderboardEntries Leaderboard::Compare(std::vector<std::pair<int64_t, LeaderboardEntry>> now,
                                        const LeaderboardEntries& before) {
  std::ranges::stable_sort(now, {}, [](const auto& each) { return each.second.Rank; });
  LeaderboardEntries entries;
  for (auto& [entity, entry] : now) {
    if (const LeaderboardEntry* const old = before.Find(entity))
      entry.Differential = old->Rank == entry.Rank ? old->Differential : old->Rank - entry.Rank;
    entries[entity] = entry;
  }
  return entries;
}

// --- Asking

int64_t Leaderboard::GetNextRefreshTime() const {
  const int64_t oldest = GetFocusEntity() > 0
                             ? std::min(_scores.LastTopRefreshTime, _scores.LastFocusRefreshTime)
                             : _scores.LastTopRefreshTime;
  return std::max({oldest + EXPIRATION_TIME, _top.MayBeAskedFrom, _focus.MayBeAskedFrom});
}

void Leaderboard::Refresh(bool isForced) {
  const int64_t now = NetworkTimer::GetServerTime();
  // What was told while the clock was ahead is old.
  for (int64_t* const last : {&_scores.LastTopRefreshTime, &_scores.LastFocusRefreshTime})
    if (*last > now) *last = 0;
  const auto refresh = [&](Part& part, int64_t lastTime) {
    if (part.IsAsked) return void(part.MustBeAskedAgain |= isForced);
    if (!isForced && (now <= lastTime + EXPIRATION_TIME || now < part.MayBeAskedFrom))
      return Refreshed.Raise();
    Ask(part);
  };
  refresh(_top, _scores.LastTopRefreshTime);
  // Who is in no alliance has no place among them.
  if (GetFocusEntity() > 0) refresh(_focus, _scores.LastFocusRefreshTime);
}

void Leaderboard::Ask(Part& part) {
  part.IsAsked = true;
  // One after the other, however many leaderboards a screen shows.
  Engine::Routine fetching = part.Fetch(Ptr<Leaderboard>(shared_from_this()));
  LeaderboardProvider::Instance().Start(
      &part == &_top ? WaitForRequestType<TopRequest>::GatedRequest(std::move(fetching))
                     : WaitForRequestType<FocusRequest>::GatedRequest(std::move(fetching)));
}

void Leaderboard::End(Part& part, bool hasAnswered) {
  part.IsAsked = false;
  part.MayBeAskedFrom = hasAnswered ? 0 : NetworkTimer::GetServerTime() + PAUSE_AFTER_FAILURE;
  if (hasAnswered) Save();
  if (std::exchange(part.MustBeAskedAgain, false)) Ask(part);
  Refreshed.Raise();
}

Engine::Routine Leaderboard::FetchTop(Ptr<Leaderboard> self) {
  using namespace OrvexNet;
  return self->_scores.Type == LeaderboardType::Guild ? FetchTopOf<GetTopGuildsLeaderboardRequest>(self)
                                                      : FetchTopOf<GetTopAccountsLeaderboardRequest>(self);
}

template <class Request>
Engine::Routine Leaderboard::FetchTopOf(Ptr<Leaderboard> self) {
  const auto request = Engine::New<Request>();
  request->Body->LeaderboardId = self->Id;
  co_await request->Send(OrvexNet::WithoutLine::Waits);
  const auto answer = request->HasPayloadData() ? request->Response() : nullptr;
  if (answer) {
    self->_scores.TopScores = Compare(EntriesOf(answer->Scores), self->_scores.TopScores);
    self->_scores.LastTopRefreshTime = NetworkTimer::GetServerTime();
  }
  self->End(self->_top, bool(answer));
}

Engine::Routine Leaderboard::FetchFocus(Ptr<Leaderboard> self) {
  const auto request = Engine::New<OrvexNet::GetLeaderboardRankAndScoreRange>();
  request->Body->LeaderboardId = self->Id;
  request->Body->EntityId = self->GetFocusEntity();
  request->Body->RangeSize = FOCUS_RANGE;
  co_await request->Send(OrvexNet::WithoutLine::Waits);
  const auto answer = request->HasPayloadData() ? request->Response() : nullptr;
  if (answer) {
    self->_scores.FocusScores = Compare(EntriesOf(answer->Scores), self->_scores.FocusScores);
    self->_scores.LastFocusRefreshTime = NetworkTimer::GetServerTime();
  }
  self->End(self->_focus, bool(answer));
}

}  // namespace Zal
