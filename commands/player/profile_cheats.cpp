#include "commands/player/profile_cheats.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<CheatAddPlayerExperience_Request> ADD_EXPERIENCE(CommandIds::CHEAT_ADD_PLAYER_EXPERIENCE);
const SfcCommand<CheatSetBrawlTrophies_Request> SET_BRAWL_TROPHIES(CommandIds::CHEAT_SET_BRAWL_TROPHIES);
const SfcCommand<CheatSetWinLossDrawRecord_Request> SET_RECORD(CommandIds::CHEAT_SET_WIN_LOSS_DRAW_RECORD);
const SfcCommand<CheatResetLastPlayedTimestamps_Request> RESET_LAST_PLAYED(
    CommandIds::CHEAT_RESET_LAST_PLAYED_TIMESTAMPS);

}  // namespace

void CheatAddPlayerExperience_Response::Describe(Fields& fields) {
  fields("playst", PlayerStatus, Optional{});
  Command_Response_Results::Describe(fields);
}
void CheatAddPlayerExperience_Request::Describe(Fields& fields) {
  fields("a", Amount);
  SfcRequestFor::Describe(fields);
}

void CheatSetBrawlTrophies_Response::Describe(Fields& fields) {
  fields("btrop", BrawlTrophies);
  Command_Response_Results::Describe(fields);
}
void CheatSetBrawlTrophies_Request::Describe(Fields& fields) {
  fields("btrop", BrawlTrophies);
  SfcRequestFor::Describe(fields);
}

void WinLossDrawRecord::Describe(Fields& fields) {
  fields("mtwc", MatchWinCount);
  fields("mtlc", MatchLoseCount);
  fields("mtdc", MatchDrawCount);
  fields("bmtwc", BrawlMatchWinCount);
  fields("bmtlc", BrawlMatchLoseCount);
  fields("bmtdc", BrawlMatchDrawCount);
}
void CheatSetWinLossDrawRecord_Response::Describe(Fields& fields) {
  Record.Describe(fields);
  Command_Response_Results::Describe(fields);
}
void CheatSetWinLossDrawRecord_Request::Describe(Fields& fields) {
  Record.Describe(fields);
  SfcRequestFor::Describe(fields);
}

void CheatResetLastPlayedTimestamps_Response::Describe(Fields& fields) {
  fields("lpt", LastPlayedGameModeTimestamp);
  Command_Response_Results::Describe(fields);
}

}  // namespace Zal
