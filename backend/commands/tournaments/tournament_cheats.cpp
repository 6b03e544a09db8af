// Developers change what they have reached in a tournament.
#include "commands/tournaments/tournament_cheats.h"

#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/framework/developers.h"
#include "backend/player/scores.h"
#include "backend/player/status.h"
#include "backend/tournaments/tournaments.h"

namespace Backend {

using namespace Zal;

namespace {

template <class Number>
void Take(Number& present, const std::optional<int64_t>& wanted) {
  if (!wanted) return;
  if (!std::in_range<Number>(*wanted) || *wanted < 0) throw Refused(CommandResults::INVALID);
  present = static_cast<Number>(*wanted);
}

void Leave(Account& player, const ITournamentEvent& tournament) {
  player.Get<Tournaments>().Progressions.Remove(tournament.TrackingId);
  RankingOf(player.World, tournament.CurrentLeaderboardId).Remove(player.Id);
}

void Change(Account& player, const ITournamentEvent& tournament, const TournamentEdit& edit) {
  TournamentProgression* const own = player.Get<Tournaments>().Find(tournament.TrackingId);
  if (!own) throw Refused(CommandResults::INVALID);
  // A season's score is the trophies.
  if (edit.Score && tournament.GetType() == TournamentType::Seasonal) {
    Take(player.Get<Status>().Trophies, edit.Score);
    player.Did(TrophiesChanged{player.Get<Status>().Trophies});
  }
  Take(own->Score, edit.Score);
  Take(own->HighScore, edit.HighScore);
  Take(own->MatchmakingScore, edit.MatchmakingScore);
  Take(own->BattleCount, edit.BattleCount);
  Take(own->NumberOfTakedowns, edit.Takedowns);
  own->RewardCollected = edit.IsRewardCollected.value_or(own->RewardCollected);
  own->IsParticipationAlliancePointsGiven =
      edit.IsAllianceBonusGiven.value_or(own->IsParticipationAlliancePointsGiven);
  if (edit.Score || edit.HighScore) Place(player, tournament, *own);
}

void Edit(Session& session, const Cheat_EditTournamentProgression_Request& request,
          Cheat_EditTournamentProgression_Response& answer) {
  RequireDeveloper(session);
  Account& player = *session.Player;
  const auto tournament = FindTournament(*session.World, request.EventId);
  if (!tournament) throw Refused(CommandResults::INVALID);
  if (request.Modifications.IsParticipating == false) {
    Leave(player, *tournament);
  } else {
    Change(player, *tournament, request.Modifications);
  }
  answer.Save = StandingOf(player);
  answer.PlayerSaveTrophies = player.Get<Status>().Trophies;
}

}  // namespace

const Area TOURNAMENT_CHEATS([](CommandTable& commands) {
  commands.Add<Cheat_EditTournamentProgression_Request>(&Edit);
});

}  // namespace Backend
