// The search for an opponent: two players meet when each is within the scores that the other one looks for.
#include <algorithm>

#include "backend/battle/searches.h"
#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/messages/reliable_messages.h"
#include "backend/opponents/opponents.h"
#include "backend/player/status.h"
#include "backend/tournaments/tournaments.h"
#include "commands/battle/matchmaking_messages.h"
#include "commands/framework/command_ids.h"

namespace Backend {

using namespace Zal;

namespace {

struct Search {
  MatchmakingMakeRequest Wanted;
  int64_t Number = 0;  // of the search, over all players
};
struct Searches {
  std::map<int64_t, Search> ByAccount;
  int64_t Count = 0;
};

bool Accepts(const MatchmakingMakeRequest& one, const MatchmakingMakeRequest& other) {
  return one.PoolId == other.PoolId && other.MatchPointsSelf >= one.MatchPointsLow &&
         other.MatchPointsSelf <= one.MatchPointsHigh;
}

void Tell(const Account& player, const MatchmakingMakeRequest& own, int64_t opponent, int64_t points) {
  MatchmakingAnswerReceived found;
  found.MatchPointsSelf = own.MatchPointsSelf;
  found.AccountIdOther = opponent;
  found.MatchPointsOther = points;
  found.PoolId = own.PoolId;
  PushReliably(player, CommandIds::MATCHMAKING_ANSWER, found);
}

// So that one person can play a brawl, the computer comes when nobody else does. In other modes players ask for it.
void SendComputerLater(World& world, int64_t account, int64_t number) {
  world.Clock.After(Orvex::TimeSpan::FromSeconds(4), [&world, account, number] {
    const auto& searches = world.Live<Searches>().ByAccount;
    const auto own = searches.find(account);
    if (own != searches.end() && own->second.Number == number) AnswerSearch(world, account, COMPUTER_BRAWLER);
  });
}

// A search comes again with wider limits.
void Look(Session& session, const MatchmakingMakeRequest& request, MatchmakingMakeResponse&) {
  World& world = *session.World;
  const Account& player = *session.Player;
  auto& [searches, count] = world.Live<Searches>();
  const auto opponent = std::ranges::find_if(searches, [&](const auto& entry) {
    return entry.first != player.Id && world.FindSession(entry.first) &&
           Accepts(request, entry.second.Wanted) && Accepts(entry.second.Wanted, request);
  });
  if (opponent != searches.end()) {
    const auto [id, other] = *opponent;
    searches.erase(opponent);
    searches.erase(player.Id);
    Tell(player, request, id, other.Wanted.MatchPointsSelf);
    return Tell(*world.FindAccount(id), other.Wanted, player.Id, request.MatchPointsSelf);
  }
  const auto [own, isNew] = searches.try_emplace(player.Id);
  own->second.Wanted = request;
  if (!isNew) return;
  own->second.Number = ++count;
  if (request.PoolId.starts_with("brawl")) SendComputerLater(world, player.Id, count);
}

void TellScore(Session& session, const GetMatchmakingScore_Request& request,
               GetMatchmakingScore_Response& answer) {
  const GameMode mode = ModeOf(request.GameMode);
  if (mode == GameMode::Undefined) throw Refused(CommandResults::INVALID);
  if (mode == GameMode::Pvp_Legacy) throw Refused(CommandResults::NO_MATCHMAKING);
  answer.MatchmakingScore = session.Player->Get<Status>().Trophies;
  if (mode != GameMode::Tournament) return;
  const auto* const own = session.Player->Get<Tournaments>().Find(request.TournamentEventId);
  if (!own) throw Refused(CommandResults::INVALID);
  answer.MatchmakingScore = own->MatchmakingScore;
}

}  // namespace

void AnswerSearch(World& world, int64_t account, int64_t opponent) {
  auto& searches = world.Live<Searches>().ByAccount;
  const auto own = searches.find(account);
  const auto player = world.FindAccount(account);
  if (own == searches.end() || !player) return;
  const MatchmakingMakeRequest wanted = own->second.Wanted;
  searches.erase(own);
  Tell(*player, wanted, opponent, wanted.MatchPointsSelf);
}

const Area MATCHMAKING([](CommandTable& commands) {
  commands.Add<GetMatchmakingScore_Request>(&TellScore);
  commands.Add<MatchmakingMakeRequest>(&Look);
  commands.Add<MatchmakingCancelRequest>(
      [](Session& session, const MatchmakingCancelRequest&, MatchmakingCancelResponse&) {
        session.World->Live<Searches>().ByAccount.erase(session.Player->Id);
      });
});

}  // namespace Backend
