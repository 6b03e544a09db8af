#include "social/leaderboards/leaderboard_provider.h"

#include <algorithm>

#include "base/values/numbers.h"
#include "core/util/batches.h"
#include "data/framework/running_game.h"
#include "engine/core/contains.h"
#include "net/runtime/directory_manager.h"
#include "net/services/leaderboard_scores.h"

namespace Zal {

Ptr<Leaderboard> LeaderboardProvider::Get(int64_t id, LeaderboardType type) {
  Ptr<Leaderboard>& leaderboard = _leaderboards[id];
  if (!leaderboard) leaderboard = Engine::New<Leaderboard>(id, type, RunningGame::Current().AccountId());
  return leaderboard;
}

LeaderboardEntry LeaderboardProvider::GetEntry(int64_t leaderboard, int64_t entity) const {
  const auto known = _leaderboards.find(leaderboard);
  return known == _leaderboards.end() ? LeaderboardEntry() : known->second->GetEntry(entity);
}

LeaderboardEntry LeaderboardProvider::GetPlayerEntry(int64_t leaderboard) const {
  return GetEntry(leaderboard, RunningGame::Current().AccountId());
}

LeaderboardEntry LeaderboardProvider::GetSeasonalEntry(int64_t entity) {
  const int64_t season = Engine::World::Current().Get<SeasonalLeaderboard>().GetId();
  return IsValid() ? Instance().GetEntry(season, entity) : LeaderboardEntry();
}

void LeaderboardProvider::KeepOnly(const std::set<int64_t>& active) {
  const OrvexNet::DirectoryManager directories;
  const auto folder = directories.Persistent->Open(Leaderboard::FOLDER)
                          ->Open(std::to_string(RunningGame::Current().AccountId()));
  for (const std::string& file : folder->Scan(OrvexNet::FileType::File)) {
    const auto id = Orvex::ParseInteger(file.substr(0, file.find('.')));
    if (id && !active.contains(*id)) folder->Remove(file);
  }
}

namespace {

using Scores = std::map<int64_t, int64_t>;

Engine::Task<Scores> Fetch(std::vector<int64_t> accounts, int64_t wanted) {
  Scores scores;
  for (const auto& some : InBatches(accounts, OrvexNet::LeaderboardScoresByAccountIdsBody::MOST_ACCOUNTS)) {
    if (wanted < 1) break;
    const auto request = Engine::New<OrvexNet::GetLeaderboardScoresByAccountIdsRequest>();
    request->Body->AccountIds = some;
    request->Body->LeaderboardIds = {wanted};
    co_await request->Send(OrvexNet::WithoutLine::Waits);
    if (!request->HasPayloadData()) continue;
    for (const auto& account : request->Response()->Accounts)
      if (!account.Scores.empty()) scores[account.AccountId] = account.Scores[0]->Score;
  }
  co_return scores;
}

}  // namespace

Engine::Task<std::map<int64_t, int64_t>> LeaderboardProvider::GetScores(std::vector<int64_t> accounts,
                                                                        std::optional<int64_t> leaderboard) {
  const int64_t season = Engine::World::Current().Get<SeasonalLeaderboard>().GetId();
  const int64_t wanted = leaderboard.value_or(season);
  Scores scores = co_await Fetch(accounts, wanted);
  // What he has just won counts at once.
  const RunningGame& game = RunningGame::Current();
  if (!Engine::Contains(accounts, game.AccountId())) co_return scores;
  const LeaderboardEntry own = IsValid() ? Instance().GetPlayerEntry(wanted) : LeaderboardEntry();
  if (wanted == season)
    scores[game.AccountId()] = game.CurrentTrophies();
  else if (own.IsRanked())
    scores[game.AccountId()] = own.Score;
  co_return scores;
}

}  // namespace Zal
