#include "commands/account/developer_commands.h"

#include "events/player_events.h"
#include "events/session_events.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

const SfcCommand<SetPlayerLevel_Request> SET_PLAYER_LEVEL(CommandIds::SET_PLAYER_LEVEL,
                                                          {.Critical = CriticalLevel::Low});
const SfcCommand<SetTrophies_Request> SET_TROPHIES(CommandIds::SET_TROPHIES);
const SfcCommand<SetMatchmakingScore_Request> SET_MATCHMAKING(CommandIds::SET_MATCHMAKING);
const SfcCommand<ResetProfile_Request> RESET_PROFILE(CommandIds::RESET_PROFILE);
const SfcCommand<ToggleUnlockPvp_Request> TOGGLE_UNLOCK_PVP(CommandIds::TOGGLE_UNLOCK_PVP);

using Keys = DeveloperParameters;

bool BypassesChecks(const Parameters& arguments) { return arguments.getParam<bool>(Keys::BYPASS_CHECKS); }

bool HasStatus(const Ptr<ChangedStatus_Response>& response) {
  return response && response->Ok && response->PlayerStatus;
}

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

void SetPlayerLevel_Dispatcher::Fill(SetPlayerLevel_Request& request) {
  request.Bypass_Checks = BypassesChecks(Arguments());
  request.Level = Arguments().getParam<int64_t>(Keys::PLAYER_LEVEL);
}

void SetPlayerLevel_Dispatcher::CommandCallBack(const Ptr<SetPlayerLevel_Response>& response) {
  if (!HasStatus(response)) return;
  PlayerSave::Instance().PlayerStatus = response->PlayerStatus;
  EventDelegate::FirePlayerLevelChangedEvent();
  EventDelegate::OnSetPlayerLevel(response);
}

// --- Battles

void SetTrophies_Request::Describe(Fields& fields) {
  fields("trop", Trophies);
  fields("htrop", HighestTrophies);
  DeveloperRequest::Describe(fields);
}

void SetTrophies_Dispatcher::Fill(SetTrophies_Request& request) {
  request.Bypass_Checks = BypassesChecks(Arguments());
  request.Trophies = Arguments().getParam<int64_t>(Keys::TROPHIES);
  request.HighestTrophies = Arguments().getParam<int64_t>(Keys::HIGHEST_TROPHIES);
}

void SetTrophies_Dispatcher::CommandCallBack(const Ptr<SetTrophies_Response>& response) {
  if (!HasStatus(response)) return;
  PlayerStatus& status = *PlayerSave::Instance().PlayerStatus;
  const int32_t before = std::exchange(status.Trophies, response->PlayerStatus->Trophies);
  status.HighestTrophies = response->PlayerStatus->HighestTrophies;
  EventDelegate::OnSetTrophies(response);
  EventDelegate::FirePlayerTrophiesChangedEvent();
  EventDelegate::FirePlayerHighestTrophiesChangedEvent(before, status.HighestTrophies);
}

void SetMatchmakingScore_Request::Describe(Fields& fields) {
  fields("ms", MatchmakingScore);
  DeveloperRequest::Describe(fields);
}

void SetMatchmakingScore_Dispatcher::Fill(SetMatchmakingScore_Request& request) {
  request.Bypass_Checks = BypassesChecks(Arguments());
  request.MatchmakingScore = Arguments().getParam<int64_t>(Keys::MATCHMAKING_SCORE);
}

void SetMatchmakingScore_Dispatcher::CommandCallBack(const Ptr<SetMatchmakingScore_Response>& response) {
  if (!HasStatus(response)) return;
  PlayerSave::Instance().PlayerStatus->MatchmakingScore = response->PlayerStatus->MatchmakingScore;
  EventDelegate::FireSetMatchmakingScore(response);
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

void ResetProfile_Dispatcher::Fill(ResetProfile_Request& request) {
  request.Bypass_Checks = BypassesChecks(Arguments());
}

void ResetProfile_Dispatcher::CommandCallBack(const Ptr<ResetProfile_Response>& response) {
  if (!response || !response->Ok) return;
  EventDelegate::FireProfileReset(response);
  EventDelegate::FireReloadingGame();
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

void ToggleUnlockPvp_Dispatcher::Fill(ToggleUnlockPvp_Request& request) {
  request.Bypass_Checks = BypassesChecks(Arguments());
  request.UnlockPvp = Arguments().getParam<bool>(Keys::UNLOCK_PVP);
}

// What has been opened stays open until the game is loaded anew.
void ToggleUnlockPvp_Dispatcher::CommandCallBack(const Ptr<ToggleUnlockPvp_Response>& response) {
  if (!response || !response->Ok) return;
  if (response->UnlockPvp) PlayerSave::Instance().AddUnlockFeature("Pvp", 1);
  EventDelegate::OnToggleUnlockPvp(response);
}

}  // namespace Zal
