// The search for an opponent, as players ask the game's own server for it.
#include "backend/battle/searches.h"
#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/opponents/opponents.h"
#include "backend/player/status.h"
#include "backend/tournaments/tournaments.h"
#include "commands/battle/matchmaking_messages.h"

namespace Backend {

using namespace Zal;

namespace {

// Modes without a score are refused before anything is written. The others get the player's
// trophies, except for a tournament, which has a score of its own.
void TellScore(Session& session, const GetMatchmakingScore_Request& request,
               GetMatchmakingScore_Response& answer) {
  const GameMode mode = ModeOf(request.GameMode);
  if (mode == GameMode::Undefined) throw Refused(CommandResults::INVALID);
  if (mode == GameMode::Pvp_Legacy) throw Refused(CommandResults::NO_MATCHMAKING);
  // Written for each remaining mode; a tournament replaces it below, or refuses if the player has
  // no entry for that event.
  answer.MatchmakingScore = session.Player->Get<Status>().Trophies;
  if (mode != GameMode::Tournament) return;
  const auto* const own = session.Player->Get<Tournaments>().Find(request.TournamentEventId);
  if (!own) throw Refused(CommandResults::INVALID);
  answer.MatchmakingScore = own->MatchmakingScore;
}

}  // namespace

// Both search requests are answered without an opponent: BeginSearch and EndSearch do the work in
// the world. Cancelling goes by the player's account, so nothing in that request is read.
const Area MATCHMAKING([](CommandTable& commands) {
  commands.Add<GetMatchmakingScore_Request>(&TellScore);
  commands.Add<MatchmakingMakeRequest>(
      [](Session& session, const MatchmakingMakeRequest& request, OrvexNet::MatchmakingMakeResponse&) {
        BeginSearch(*session.World, *session.Player, request);
      });
  commands.Add<MatchmakingCancelRequest>(
      [](Session& session, const MatchmakingCancelRequest&, OrvexNet::MatchmakingCancelResponse&) {
        EndSearch(*session.World, session.Player->Id);
      });
});

}  // namespace Backend
