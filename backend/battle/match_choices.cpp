// What players may choose in a match, and when all have chosen.
#include <algorithm>

#include "backend/battle/match.h"
#include "battle/model/game_mode_settings.h"

namespace Backend {

using namespace Zal;

namespace {

// In milliseconds, while clients send frames: Check divides it by FRAME_LENGTH, so 1000 / 100
// leaves a client 10 frames of tolerance.
constexpr int64_t CLOCK_DIFFERENCE = 1000;  // of a client, at most

}  // namespace

// Its number comes first: what was accepted is so for good, also when it comes again in a later phase. A broken line
// may hold a choice back until then, too, and it isn't meant for that one.
std::string Match::Check(const Player& player, int64_t sequenceId, int64_t frame, MatchPhase phase) const {
  // With NextSequenceId at 3, a 2 was already taken and a 4 means that 3 is missing. Check itself
  // doesn't advance the number. Its callers do so once they accept, so a refused message leaves
  // its number free for another try.
  if (sequenceId < player.NextSequenceId) return CommandResults::SEQUENCE_ID_ALREADY_RECEIVED;
  if (sequenceId > player.NextSequenceId) return CommandResults::SEQUENCE_ID_OUT_OF_SYNC;
  // A frame of 0 or below skips this test. If the phase began in frame 250, frame 240 still counts
  // (240 + 10 is not below 250), but 239 is late.
  const bool isLate = frame > 0 && frame + CLOCK_DIFFERENCE / FRAME_LENGTH < _phaseFrame;
  return _phase != phase || isLate ? CommandResults::INVALID : CommandResults::OK;
}

// Nothing is changed until Check and Read have both agreed, so a refusal costs neither a sequence
// number nor a swap. The account must be one of the match's people, as at() throws for others.
std::string Match::Choose(int64_t account, const ActionChoiceData& choice) {
  if (_started == 0) return CommandResults::MATCH_NOT_STARTED;
  if (IsOver()) return CommandResults::MATCH_ENDED;
  Player& player = _choices.at(account);
  const std::string result = Check(player, choice.Sequence_Id, choice.FrameNumber, MatchPhase::ActionChoice);
  if (result != CommandResults::OK) return result;
  const auto action = Read(account, choice);
  if (!action) return CommandResults::INVALID;
  ++player.NextSequenceId;
  if (action->What == Choice::Kind::Swap) ++player.Swaps;
  ++_chosen[Setup.Seats[choice.PlayerSeatId].Side];
  // Replaces what the seat had chosen before. It must be stored before TellPlans and
  // EndChoiceIfMade, which both look it up in _actions.
  _actions[choice.PlayerSeatId] = *action;
  if (_field.HasTeams()) TellPlans({choice.PlayerSeatId}, Setup.Seats[choice.PlayerSeatId].Side);
  EndChoiceIfMade();
  return CommandResults::OK;
}

bool Match::HasOnBoard(int64_t account, int32_t unitId) const {
  const Fighter* const fighter = _field.Find(unitId);
  return fighter && fighter->Account == account && fighter->IsOnBoard();
}

// None for what the player can't do.
std::optional<Choice> Match::Read(int64_t account, const ActionChoiceData& choice) const {
  // The creature now on the seat decides, not what the client believes: an empty seat or somebody
  // else's creature is refused.
  const Fighter* fighter = _field.OnSeat(choice.PlayerSeatId);
  if (!fighter || fighter->Account != account) return std::nullopt;
  Choice action{.Unit = fighter->Id};
  if (choice.Action == ActionChoiceCommandParameters::ACTION_ABILITY) {
    action.What = Choice::Kind::Ability;
    action.Ability = static_cast<int32_t>(choice.Ability_Id);
    // The client names the creature too, so an ability meant for another one than that on the seat
    // is refused.
    if (choice.Ability_Unit_Id != fighter->Id || !fighter->CanUse(action.Ability)) return std::nullopt;
    return action;
  }
  if (choice.Action == ActionChoiceCommandParameters::ACTION_END_TURN) return action;
  // What remains needs a second creature, and the first must be able to leave. An unknown action
  // gets this far as well and is refused by the last return.
  const Fighter* other = _field.Find(choice.Swap_To);
  if (!other || choice.Swap_From != fighter->Id || !fighter->CanLeave()) return std::nullopt;
  action.Other = other->Id;
  if (choice.Action == ActionChoiceCommandParameters::ACTION_SWAP) {
    action.What = Choice::Kind::Swap;
    const int32_t swaps = _choices.at(account).Swaps;
    // With SwapsAllowed at 2, players with 0 or 1 swaps behind them may swap and one with 2 may
    // not. A limit of 0 forbids swaps, while one below 0 lifts the limit.
    const bool mayLeave = Setup.SwapsAllowed < 0 || swaps < Setup.SwapsAllowed;
    if (!mayLeave || other->Seat != fighter->Seat || !other->IsInHand() || other->IsDead())
      return std::nullopt;
    return action;
  }
  action.What = Choice::Kind::Switch;
  // Only the side is compared, not the account, so the creature may belong to another player of
  // the same side.
  const bool isTeammate = other->Side == fighter->Side && other->IsOnBoard() && !other->IsDead();
  return choice.Action == ActionChoiceCommandParameters::ACTION_SWITCH && isTeammate ? std::optional(action)
                                                                                     : std::nullopt;
}

bool Match::IsPlayedFor(int64_t account) const {
  const auto player = _choices.find(account);
  if (player == _choices.end() || _isPlayedOut) return true;
  // Of two people, one who is away is played for while the other is there. If both are away, this
  // is false for both, and their choices stay open until _isPlayedOut is set.
  return player->second.IsAway &&
         std::ranges::any_of(_choices, [](const auto& other) { return !other.second.IsAway; });
}

bool Match::HaveAllChosen() const {
  // In such modes a choice alone doesn't end the phase: each person has to confirm. In the others
  // it is enough that each creature on the board has an action.
  if (GameModeSettings::IsTurnConfirmed(Setup.Mode)) {
    return std::ranges::all_of(_choices, [&](const auto& player) {
      return player.second.HasConfirmed || IsPlayedFor(player.first);
    });
  }
  return std::ranges::all_of(_field.OnBoard(), [&](const Fighter* fighter) {
    return IsPlayedFor(fighter->Account) || _actions.contains(fighter->Seat);
  });
}

bool Match::HaveAllReplaced() const {
  // True at once when no seat lacks a creature.
  return std::ranges::all_of(SeatsWithoutCreature(), [&](int64_t seat) {
    return IsPlayedFor(Setup.Seats[seat].Account) || _replacements.contains(seat);
  });
}

// Called after whatever can complete a phase: a choice, a confirmation, a replacement, or a player
// who goes or returns. In other phases it does nothing.
void Match::EndChoiceIfMade() {
  if (_phase == MatchPhase::ActionChoice && HaveAllChosen()) After(0, &Match::Resolve);
  if (_phase == MatchPhase::ReplacementChoice && HaveAllReplaced()) After(0, &Match::StartTurn);
}

// Needs no test of its own for the start or the end, as Check refuses in every phase but
// ActionChoice.
std::string Match::Confirm(int64_t account, int64_t sequenceId, int64_t frame) {
  Player& player = _choices.at(account);
  const std::string result = Check(player, sequenceId, frame, MatchPhase::ActionChoice);
  if (result != CommandResults::OK) return result;
  ++player.NextSequenceId;
  player.HasConfirmed = true;
  EndChoiceIfMade();
  return result;
}

std::string Match::Replace(int64_t account, int64_t sequenceId, int64_t frame, int64_t unitId) {
  Player& player = _choices.at(account);
  const std::string result = Check(player, sequenceId, frame, MatchPhase::ReplacementChoice);
  if (result != CommandResults::OK) return result;
  const Fighter* fighter = _field.Find(unitId);
  // The message names no seat: it follows from the creature, and that seat must be empty.
  const bool canCome = fighter && fighter->Account == account && fighter->IsInHand() && !fighter->IsDead() &&
                       !_field.OnSeat(fighter->Seat);
  if (!canCome) return CommandResults::INVALID;
  ++player.NextSequenceId;
  _replacements[fighter->Seat] = fighter->Id;
  EndChoiceIfMade();
  return result;
}

}  // namespace Backend
