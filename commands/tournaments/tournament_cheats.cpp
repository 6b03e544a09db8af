/*
 * Describes the command with which developers edit their progress in one tournament, and its
 * answer. The edit is nested under a key of its own, and its members are std::optional, so that a
 * value to be left alone differs from one to be set to 0 or false.
 */
#include "commands/tournaments/tournament_cheats.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<Cheat_EditTournamentProgression_Request> EDIT(CommandIds::EDIT_TOURNAMENT_PROGRESSION,
                                                               {.Critical = CriticalLevel::Low});

}  // namespace

void TournamentEdit::Describe(Fields& fields) {
  fields("ptn", IsParticipating, Optional{});
  fields("score", Score, Optional{});
  fields("hscr", HighScore, Optional{});
  fields("nms", MatchmakingScore, Optional{});
  fields("nbc", BattleCount, Optional{});
  fields("clct", IsRewardCollected, Optional{});
  fields("t", Takedowns, Optional{});
  fields("apb", IsAllianceBonusGiven, Optional{});
}

void Cheat_EditTournamentProgression_Response::Describe(Fields& fields) {
  // Check Save before use, since it may be empty. The trophies have no such state: their 0 may
  // also mean that nothing was said.
  fields("tpar", Save, Optional{});
  fields("trop", PlayerSaveTrophies, Optional{});
  Command_Response_Results::Describe(fields);
}

void Cheat_EditTournamentProgression_Request::Describe(Fields& fields) {
  fields("id", EventId);
  fields("modif", Modifications);
  CriticalRequest::Describe(fields);
}

}  // namespace Zal
