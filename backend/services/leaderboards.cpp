// The rankings, as clients ask for them: the best ones, those around somebody, and how certain players stand.
#include <algorithm>

#include "backend/alliances/alliance.h"
#include "backend/companions/companions.h"
#include "backend/framework/area.h"
#include "backend/framework/live_events.h"
#include "backend/framework/service_table.h"
#include "backend/player/scores.h"
#include "backend/player/status.h"
#include "backend/tournaments/scores_of_companions.h"
#include "commands/alliance/championship_event.h"
#include "commands/tournaments/tournament_event.h"
#include "net/services/leaderboard_scores.h"

namespace Backend {

using namespace OrvexNet;

namespace {

// As often as clients should ask.
constexpr int64_t REFRESH_RATE = 180;

template <class Entity>
void AddPlace(std::vector<Entity>& scores, const Ranking::Place& place) {
  Entity& entity = scores.emplace_back();
  entity.Id = place.Entity;
  entity.Score = place.Score;
  entity.Rank = place.Rank;
}

template <class Entity>
void TellTop(World& world, const TopLeaderboardBody& body, TopLeaderboardResponse<Entity>& answer) {
  answer.RefreshRateInSeconds = REFRESH_RATE;
  for (const Ranking::Place& place : RankingOf(world, body.LeaderboardId).Places()) {
    if (place.Rank < body.MinRank || answer.Scores.size() >= size_t(TopLeaderboardBody::LOWEST_RANK))
      continue;
    if (place.Rank > body.MaxRank) break;
    AddPlace(answer.Scores, place);
  }
}

void TellThoseAround(Account& player, const LeaderboardRankAndScoreBody& body,
                     LeaderboardRankAndScoreResponse& answer) {
  const auto places = RankingOf(player.World, body.LeaderboardId).Places();
  const auto own = std::ranges::find(places, body.EntityId, &Ranking::Place::Entity);
  if (own == places.end()) {
    answer.Failure = LeaderboardRankAndScoreResponse::FailureReason::EntityNotPresent;
    return;
  }
  const int64_t reach = std::clamp<int64_t>(body.RangeSize, 0, TopLeaderboardBody::LOWEST_RANK) / 2;
  const int64_t index = own - places.begin();
  for (int64_t i = std::max<int64_t>(index - reach, 0); i <= std::min(index + reach, std::ssize(places) - 1);
       i++)
    AddPlace(answer.Scores, places[size_t(i)]);
}

bool IsOfSeason(World& world, int64_t leaderboard) {
  return std::ranges::any_of(EventsNow<Zal::ITournamentEvent>(world), [leaderboard](const auto& event) {
    return event->GetType() == Zal::TournamentType::Seasonal && event->CurrentLeaderboardId == leaderboard;
  });
}

// Friends see one another's trophies also when somebody hasn't fought in the season yet.
Score ScoreIn(Account& player, int64_t leaderboard) {
  const Ranking& ranking = RankingOf(player.World, leaderboard);
  if (ranking.Has(player.Id) || !IsOfSeason(player.World, leaderboard)) return ranking.ScoreOf(player.Id);
  const Status& status = player.Get<Status>();
  return {status.Trophies, status.HighestTrophies};
}

void TellScores(Account& player, const LeaderboardScoresByAccountIdsBody& body,
                LeaderboardScoresByAccountIdsResponse& answer) {
  using Body = LeaderboardScoresByAccountIdsBody;
  if (body.AccountIds.size() > Body::MOST_ACCOUNTS || body.LeaderboardIds.size() > Body::MOST_LEADERBOARDS)
    throw Engine::FormatError("Too many scores are asked for.");
  for (const int64_t id : body.AccountIds) {
    const auto other = FindPerson(player.World, id);
    if (!other) continue;
    auto& account = answer.Accounts.emplace_back();
    account.AccountId = id;
    for (const int64_t leaderboard : body.LeaderboardIds) {
      const auto [present, highest] = ScoreIn(*other, leaderboard);
      const auto score = Engine::New<LeaderboardScore>();
      score->LeaderboardId = leaderboard;
      score->Score = present;
      score->MaxScore = highest;
      account.Scores.push_back(score);
    }
  }
}

void TellAlliances(World& world, const GuildShortProfileBatchBody& body,
                   GuildShortProfileBatchResponse& answer) {
  if (body.GuildIds.size() > GuildShortProfileBatchBody::MOST)
    throw Engine::FormatError("Too many alliances are asked for.");
  for (const int64_t id : body.GuildIds) {
    if (const Alliance* const alliance = FindAlliance(world, id))
      answer.Guilds.push_back({id, alliance->Name.Text, alliance->Icon, int32_t(alliance->Members.size())});
  }
}

// Those of the events that run.
void TellActive(World& world, ActiveLeaderboardListResponse& answer) {
  const auto add = [&answer](std::initializer_list<int64_t> ids) {
    std::ranges::copy_if(ids, std::back_inserter(answer.LeaderboardIds), [](int64_t id) { return id != 0; });
  };
  for (const auto& cup : EventsNow<Zal::ITournamentEvent>(world))
    add({cup->CurrentLeaderboardId, cup->PreviousLeaderboardId, cup->EliteArenaWinLossLeaderboardId});
  for (const auto& championship : EventsNow<Zal::IAllianceChampionshipEvent>(world))
    add({championship->CurrentLeaderboardId, championship->PreviousLeaderboardId});
}

}  // namespace

const Area LEADERBOARDS([](ServiceTable& services) {
  services.Add<GetActiveLeaderboardListRequest>(
      [](Account& player, const NoBody&, ActiveLeaderboardListResponse& answer) {
        TellActive(player.World, answer);
      });
  services.Add<GetTopAccountsLeaderboardRequest>(
      [](Account& player, const TopAccountsLeaderboardBody& body, TopAccountsLeaderboardResponse& answer) {
        LetCompanionsFight(player.World, body.LeaderboardId);
        TellTop(player.World, body, answer);
      });
  services.Add<GetTopGuildsLeaderboardRequest>(
      [](Account& player, const TopLeaderboardBody& body, TopGuildsLeaderboardResponse& answer) {
        TellTop(player.World, body, answer);
      });
  services.Add<GetGuildShortProfileBatch>(
      [](Account& player, const GuildShortProfileBatchBody& body, GuildShortProfileBatchResponse& answer) {
        TellAlliances(player.World, body, answer);
      });
  services.Add<GetLeaderboardRankAndScoreRange>(&TellThoseAround);
  services.Add<GetLeaderboardScoresByAccountIdsRequest>(&TellScores);
});

}  // namespace Backend
