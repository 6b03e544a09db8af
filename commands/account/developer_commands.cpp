#include "commands/account/developer_commands.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<SetPlayerLevel_Request> SET_PLAYER_LEVEL(CommandIds::SET_PLAYER_LEVEL,
                                                          {.Critical = CriticalLevel::Low});
const SfcCommand<SetTrophies_Request> SET_TROPHIES(CommandIds::SET_TROPHIES);
const SfcCommand<SetMatchmakingScore_Request> SET_MATCHMAKING(CommandIds::SET_MATCHMAKING);
const SfcCommand<ResetProfile_Request> RESET_PROFILE(CommandIds::RESET_PROFILE);
const SfcCommand<ToggleUnlockPvp_Request> TOGGLE_UNLOCK_PVP(CommandIds::TOGGLE_UNLOCK_PVP);

}  // namespace

void ChangedStatus_Response::Describe(Fields& fields) {
  fields("playst", PlayerStatus, Optional{});
  Command_Response_Results::Describe(fields);
}

// --- Level

void SetPlayerLevel_Request::Describe(Fields& fields) {
  fields("c", Bypass_Checks);
  fields("level", Level);
  CriticalRequest::Describe(fields);
}

// --- Battles

void SetTrophies_Request::Describe(Fields& fields) {
  fields("trop", Trophies);
  fields("htrop", HighestTrophies);
  DeveloperRequest::Describe(fields);
}

void SetMatchmakingScore_Request::Describe(Fields& fields) {
  fields("ms", MatchmakingScore);
  DeveloperRequest::Describe(fields);
}

// --- The whole profile

void ResetProfile_Request::Describe(Fields& fields) {
  fields("rsps", Reset_Player_Status);
  fields("rspr", Reset_Player_Resources);
  fields("rscs", Reset_Creature_Save);
  fields("rsbi", Reset_Battle_Incubators);
  fields("rsms", Reset_Mail_Save);
  fields("rsds", Reset_Drone_Save);
  fields("rsgs", Reset_Geo_Save);
  fields("rstks", Reset_Tracking_Save);
  fields("rstts", Reset_Tutorial_Save);
  fields("rscd", Reset_Cheat_Decks);
  fields("rspmr", Reset_Previous_Match_Result);
  DeveloperRequest::Describe(fields);
}

// --- Battles against others

void ToggleUnlockPvp_Response::Describe(Fields& fields) {
  fields("unlock", UnlockPvp, Optional{});
  Command_Response_Results::Describe(fields);
}

void ToggleUnlockPvp_Request::Describe(Fields& fields) {
  fields("ipvpu", UnlockPvp);
  DeveloperRequest::Describe(fields);
}

}  // namespace Zal
