// Developers change a running battle, or fight with any creatures.
#include "backend/battle/matches.h"
#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/framework/developers.h"
#include "backend/player/cheat_decks.h"
#include "commands/battle/cheat_messages.h"

namespace Backend {

using namespace Zal;

namespace {

// The gate for all cheats that name a battle: the developer check comes first, then the player
// must have a part in the match. An unknown match and somebody else's are refused alike. The
// returned reference relies on the world's matches keeping the match while the request is handled.
Match& MatchOf(const Session& session, const std::string& loopId) {
  RequireDeveloper(session);
  const auto match = MatchesOf(*session.World).Find(loopId);
  if (!match || !match->HasPlayer(session.Player->Id)) throw Refused(CommandResults::INVALID_MATCH);
  return *match;
}

void End(Session& session, const Cheat_EndMatch_Request& request, Cheat_EndMatch_Response&) {
  Match& match = MatchOf(session, request.LoopUUID);
  int32_t own = 0;
  for (const MatchSetup::Seat& seat : match.Setup.Seats) {
    if (seat.Account == session.Player->Id) own = seat.Side;
  }
  // Without a wanted outcome the battle stops as it stands, and the side in the lead wins.
  if (!request.EndMatchCondition) return match.Decide(match.LeadingSide());
  const auto wanted = CheatEndMatchCondition(*request.EndMatchCondition);
  // Sides are 0 and 1, so 1 - own is the opponent's: for a player on side 1, a loss is decided for
  // side 0. A condition other than win or loss ends in a draw.
  match.Decide(wanted == CheatEndMatchCondition::Win    ? own
               : wanted == CheatEndMatchCondition::Loss ? 1 - own
                                                        : MatchUpdate_MatchEnded::DRAW);
}

void Strengthen(Session& session, const Cheat_CombatMultiplier_Request& request,
                Cheat_CombatMultiplier_Response&) {
  Battlefield& field = MatchOf(session, request.LoopUUID).Field();
  // The request counts in thousandths, so 2500 becomes a factor of 2.5, and negative values become
  // 0. The factor is replaced, not multiplied, so sending it twice doesn't add up. Units that
  // aren't on the field are passed over.
  for (const auto& [unit, thousandths] : request.IdMultiplierList) {
    if (Fighter* fighter = field.Find(unit))
      fighter->AttackFactor = static_cast<float>(std::max(thousandths, 0)) / 1000;
  }
}

void Force(Session& session, const Cheat_SetAbilities_Request& request, Cheat_SetAbilities_Response& answer) {
  Match& match = MatchOf(session, request.LoopUUID);
  if (!match.IsChoosing()) throw Refused(CommandResults::MATCH_IN_WRONG_PHASE);
  const auto isClear = [](const ActionChoiceData& choice) {
    return choice.Ability_Id == Cheat_SetAbilities_Request::CLEAR_ABILITY;
  };
  // All choices are checked before the first is applied, so one bad seat leaves the whole battle
  // unchanged. Clearing needs no valid ability, but it does need a fighter on the seat.
  for (const auto& choice : request.CheatPlayersActionChoice) {
    const Fighter* fighter = match.Field().OnSeat(choice->PlayerSeatId);
    if (!fighter || (!isClear(*choice) && !fighter->GetAbility(static_cast<int32_t>(choice->Ability_Id))))
      answer.InvalidAbilityPlayers.push_back(choice->PlayerSeatId);
  }
  if (!answer.InvalidAbilityPlayers.empty()) {
    // The result is set on the answer and not thrown, so it goes out together with the list of bad
    // seats.
    answer.Result = CommandResults::INVALID;
    return;
  }
  for (const auto& choice : request.CheatPlayersActionChoice) {
    if (isClear(*choice)) {
      match.TakeBack(choice->PlayerSeatId);
    } else {
      match.ForceAbility(choice->PlayerSeatId, static_cast<int32_t>(choice->Ability_Id));
    }
  }
  // Also set when the request lists no choices at all.
  match.TimeToChoose = request.CheatOverrideLengthActionChoice;
}

}  // namespace

const Area BATTLE_CHEATS([](CommandTable& commands) {
  commands.Add<Cheat_EndMatch_Request>(&End);
  commands.Add<Cheat_CombatMultiplier_Request>(&Strengthen);
  commands.Add<Cheat_SetAbilities_Request>(&Force);
  commands.Add<Cheat_SpeedTie_Request>(
      [](Session& session, const Cheat_SpeedTie_Request& request, Cheat_SpeedTie_Response&) {
        // The request counts from 1 and sides count from 0: mode 1 prefers side 0, mode 2 side 1,
        // and mode 0 gives -1, which is neither side.
        MatchOf(session, request.LoopUUID).Field().FirstSideOfTies = request.IdSpeedTieMode - 1;
      });
  commands.Add<Cheat_GetDeck_Request>(
      [](Session& session, const Cheat_GetDeck_Request&, Cheat_GetDeck_Response& answer) {
        // No battle is named here, so MatchOf can't do the check, and it has to be made directly.
        RequireDeveloper(session);
        answer.CheatDecks = session.Player->Get<CheatDecks>().Teams;
      });
  commands.Add<Cheat_SetDeck_Request>(
      [](Session& session, const Cheat_SetDeck_Request& request, Cheat_SetDeck_Response&) {
        RequireDeveloper(session);
        session.Player->Get<CheatDecks>().Teams = request.CheatDecks;
      });
});

}  // namespace Backend
