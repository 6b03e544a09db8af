#include "battle/commands/match_commands.h"

#include "battle/match/match_controller.h"
#include "battle/model/battle_input_parameters.h"
#include "battle/model/match_ended.h"
#include "commands/framework/command_ids.h"
#include "commands/player/player_status.h"
#include "core/logging/log_wrapper.h"
#include "events/battle_tab_events.h"
#include "events/command_events.h"
#include "events/execute_command_async.h"
#include "events/match_events.h"
#include "events/shell_events.h"
#include "session/login/end_session.h"
#include "session/player/player_save.h"
#include "session/states/current_state.h"
#include "session/states/game_state_controller.h"
#include "social/alliance/guild_provider.h"
#include "social/gamer_id_provider.h"
#include "ui/shell/ui_manager.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using namespace BattleInputCommandParameters;
using FailedState = GameModeSettings::PreviousFailedState;

namespace {

// What the server needs to know of the battle, by its mode.
std::vector<ParameterKey> OptionsOf(GameMode mode) {
  switch (mode) {
    case GameMode::PvEChallenge:
      return {PVE_EVENT_ID, PVE_TIMER_ID, PVE_DINO_PLAYER};
    case GameMode::Tournament:
    case GameMode::Seasonal:
      return {TOURNAMENT_EVENT_ID};
    case GameMode::Battle_Tuto:
    case GameMode::Campaign:
      return {PVE_DINO_PLAYER, CAMPAIGN_MISSION_ID};
    case GameMode::Raid:
      return {RAID_DATA_ID};
    case GameMode::Tour:
    case GameMode::TourRaid:
      return {TOUR_EVENT_ID, TOUR_NODE_INDEX, PVE_DINO_PLAYER};
    case GameMode::Brawl:
      return {BRAWL_EVENT_ID};
    case GameMode::IOT_BATTLE:
    case GameMode::IOT_BOSS_BATTLE:
      return {IOT_EVENT_ID, IOT_NODE_GUID, IOT_ISLE_GUID, PVE_DINO_PLAYER};
    default:
      return {};
  }
}

void Copy(const Parameters& from, const ParameterKey& key, GameServerMap& to) {
  if (from.isParamType<std::string>(key)) {
    to[key.Name] = from.getParam(Key<std::string>(key));
  } else if (from.isParamType<std::vector<std::string>>(key)) {
    const auto texts = from.getParam(Key<std::vector<std::string>>(key));
    to[key.Name] = std::vector<OrvexNet::SessionValue>(texts.begin(), texts.end());
  } else if (from.hasParam(key)) {
    to[key.Name] = from.getParam(Key<int64_t>(key));
  }
}

Engine::Routine SendLater(std::string command) {
  co_await Engine::Seconds(JoinMatch_Dispatcher::SECONDS_BETWEEN_ATTEMPTS);
  EventDelegate::OnExecuteDefaultCommand(command);
}

// The main menu tells it to whoever was searching for a battle, or on his way into one.
bool ComesToMainMenu() {
  const GameStateController& states = GameStateController::Instance();
  return states.IsInCurrentState(GameState::MatchMaking) || states.IsInCurrentState(GameState::Battle) ||
         states.IsInCurrentState(GameState::Bootstrap);
}

// Who stays where he is, such as in the selection of his team, reads at once that there is no battle.
void CancelMatchmaking(FailedState reason) {
  GameModeSettings& settings = MatchController::Instance().Settings;
  settings.PreviousMatchFailed = reason;
  if (reason != FailedState::None && !ComesToMainMenu()) {
    settings.PreviousMatchFailed = FailedState::None;
    EventDelegate::TellFailure();
  }
  settings.IsUsingCheatDeck = false;  // the next one is an ordinary one
  EventDelegate::FireForceExitMatchmaking();
}

// The player has one already that he has lost from sight.
Engine::Routine JoinRunningMatch() {
  const auto answer = co_await EventDelegate::OnExecuteCommandAsync<MatchInProgress_Response>(
      CommandIds::MATCH_IN_PROGRESS, New<Parameters>());
  const bool isThere = HasSucceeded(answer) && !answer->MatchLoopUUID.empty();
  if (isThere) {
    EventDelegate::OnExecuteDefaultCommand(CommandIds::JOIN_MATCH);
  } else {
    CancelMatchmaking(FailedState::MatchCreationFail);
  }
}

}  // namespace

std::string LoopOf(const Parameters& arguments) { return arguments.getParam(LOOP_UUID); }

// --- Making a match

void CreateMatch_Dispatcher::Fill(CreateMatch_Request& request) {
  const GameModeSettings& settings = MatchController::Instance().Settings;
  request.GameMode = GameModeToString(settings.GameMode);
  if (settings.IsUsingCheatDeck) request.IsUsingCheatDeck = true;
  if (Arguments().getParam(PLAYER_CHOOSE_FIGHT_AI)) request.IsAgainstComputer = true;
  request.PlayerIds = Arguments().getParam(PLAYER_IDS);
  request.LoopAccessToken = Arguments().getParam(LOOP_ACCESS_TOKEN);
  request.OnlineOptionVersion = Services().GetDataVersion();
  const std::vector<ParameterKey> options = OptionsOf(settings.GameMode);
  if (options.empty()) return;
  request.Options = New<GameServerMap>();
  for (const ParameterKey& key : options) Copy(Arguments(), key, *request.Options);
}

bool CreateMatch_Dispatcher::ExecuteCommand(const Ptr<OrvexNet::SfcRequest>& request) {
  _wait = InputBlock("Match being made");
  EventDelegate::FireMatchFound();
  return NetworkCommand::ExecuteCommand(request);
}

void CreateMatch_Dispatcher::CommandCallBack(const Ptr<CreateMatch_Response>& response) {
  if (!UIManager::IsValid()) return;  // the game ends, and its open requests with it
  _wait = {};
  if (!response || !response->Ok) return CancelMatchmaking(FailedState::MatchCreationFail);
  const std::string& result = response->Result;
  if (result == CommandResults::OK) {
    MatchController& match = MatchController::Instance();
    match.Settings.PreviousMatchFailed = FailedState::None;
    match.PlayerChooseFightAI = response->IsAgainstComputer;
    match.Trophies = response->Trophies;
    if (!response->MatchLoopUUID.empty()) EventDelegate::FireNewMatchLoopUUID(response->MatchLoopUUID);
    return;
  }
  LogResult(CommandId, result);
  if (result == CommandResults::OTHER_MATCH_IN_PROGRESS) {
    MatchController& match = MatchController::Instance();
    // Who has tapped twice is on his way into his battle.
    if (!match.PlayerHasSentJoinRequest) match.Start(JoinRunningMatch());
    return;
  }
  if (result == CommandResults::INVALID_OO_VERSION) {
    CancelMatchmaking(FailedState::None);
    return EndSessionAndReload(ReloadReason::OUTDATED_OO_AT_CREATEMATCH);
  }
  if (result == CommandResults::EVENT_NOT_ACTIVE || result == CommandResults::NO_IOT_EVENT) {
    ToasterNotificationCenter::Instance().Post("IDS_BATTLE_EVENT_OVER");
    return CancelMatchmaking(FailedState::None);
  }
  if (result == CommandResults::INVALID_PVE_CREATURES &&
      MatchController::Instance().Settings.GameMode == GameMode::Raid) {
    // Players begin raids in a lobby: a developer has set this one up.
    ToasterNotificationCenter::Instance().PostLocalizedText(
        "The raid's rules don't allow one of these creatures.", ToasterLevel::Error);
    return CancelMatchmaking(FailedState::None);
  }
  if (result == CommandResults::INVALID_PVE_CREATURES) {
    LoginManager::Instance().ReloadGame(LoginManager::ReloadPopup::Shown,
                                        ReloadReason::INVALID_PVE_CREATURES);
    return CancelMatchmaking(FailedState::None);
  }
  CancelMatchmaking(result == CommandResults::INVALID_CREATURE_DUPLICATED ? FailedState::PveMatchCreationFail
                                                                          : FailedState::MatchCreationFail);
}

void MatchCreationCanceled_Dispatcher::CommandCallBack(const Ptr<MatchCreationCanceled_Response>& event) {
  // After a broken connection, an earlier match may be meant.
  const bool isPresent = MatchController::Instance().MatchLoopUUID() == event->MatchId;
  EventDelegate::OnMatchCreationCanceled(event->MatchId);
  if (isPresent && IsAt(GameState::Battle)) MatchController::Instance().CallOff();
}

// --- Joining it

void JoinMatchRequest_Dispatcher::CommandCallBack(const Ptr<JoinMatchRequest_Response>& event) {
  MatchController& match = MatchController::Instance();
  match.IsJoiningMessageReceived = true;
  // One that he has left doesn't keep him from the next.
  const bool isInBattle = IsAt(GameState::Battle);
  if (isInBattle && !match.MatchLoopUUID().empty() && match.MatchLoopUUID() != event->MatchLoopUUID)
    return LogWrapper::LogError(LogGroup::Battle,
                                "The server asks to join another match than the present one.");
  EventDelegate::FireNewMatchLoopUUID(event->MatchLoopUUID);
  match.PlayerHasSentJoinRequest = true;
  EventDelegate::OnExecuteDefaultCommand(CommandIds::JOIN_MATCH);
}

// How the others see the player, and his alliance.
void JoinMatch_Dispatcher::Fill(JoinMatch_Request& request) {
  request.LoopUUID = LoopOf(Arguments());
  for (const auto& [account, me] : GamerIdProvider::Instance().GetMyGamerInfo()) {
    request.PlayerProfileName = me.GamerId;
    request.PlayerGamerIcon = me.IconId;
  }
  request.PlayerTitle = PlayerSave::Instance().PlayerStatus->Title;
  const GuildProvider& guild = GuildProvider::Instance();
  request.PlayerGuildId = guild.GuildId();
  if (guild.HasGuild()) {
    request.PlayerGuildAlias = guild.Alias();
    request.PlayerGuildIconId = guild.IconId();
  }
  request.OnlineOptionVersion = Services().GetDataVersion();
}

void JoinMatch_Dispatcher::CommandCallBack(const Ptr<JoinMatch_Response>& response) {
  const std::string& match = MatchController::Instance().MatchLoopUUID();
  if (match != dynamic_cast<const JoinMatch_Request&>(AnsweredRequest()).LoopUUID) {
    // It was called off while the answer was on its way. Another one has a request of its own.
    return match.empty() ? GiveUp() : void();
  }
  if (!response || !response->Ok) return TryAgain();
  const std::string& result = response->Result;
  if (result == CommandResults::OK && response->Match) return Join(*response);
  LogResult(CommandId, result);
  if (result == CommandResults::FAILED) {
    TryAgain();
  } else if (result == CommandResults::INVALID_OO_VERSION) {
    EndSessionAndReload(ReloadReason::OUTDATED_OO_AT_JOINMATCH);
  } else if (result == CommandResults::OTHER_MATCH_IN_PROGRESS) {
    EventDelegate::OnExecuteDefaultCommand(CommandIds::MATCH_IN_PROGRESS);
  } else {
    GiveUp();
  }
}

void JoinMatch_Dispatcher::Join(const JoinMatch_Response& response) {
  _failures = 0;
  MatchController::Instance().Join(response.Match);
  EventDelegate::OnSyncSequenceId(response.SequenceIds);
}

void JoinMatch_Dispatcher::TryAgain() {
  if (++_failures >= MAXIMUM_ATTEMPTS) return GiveUp();
  LogWrapper::Log(LogGroup::Battle, "Match sync failed, we'll try again!");
  MatchController::Instance().Start(SendLater(CommandIds::JOIN_MATCH));
}

// Who was searching goes back to where he came from. Who wanted back into his battle finds the main menu.
void JoinMatch_Dispatcher::GiveUp() {
  _failures = 0;
  MatchController::Instance().PlayerHasSentJoinRequest = false;
  CancelMatchmaking(FailedState::MatchCreationFail);
  const GameStateController& states = GameStateController::Instance();
  if (!states.IsInCurrentState(GameState::Bootstrap) && !states.IsInCurrentState(GameState::Battle)) return;
  MatchController::Instance().ResetMatchValues();
  std::ignore = GameStateController::GoToRadar(false);
}

void PlayerReady_Dispatcher::Fill(PlayerReady_Request& request) { request.LoopUUID = LoopOf(Arguments()); }

void PlayerReady_Dispatcher::CommandCallBack(const Ptr<PlayerReady_Response>& response) {
  const bool isTooEarly = response && response->Ok && response->Result == CommandResults::FAILED;
  if (isTooEarly && ++_failures < JoinMatch_Dispatcher::MAXIMUM_ATTEMPTS)
    return MatchController::Instance().Start(SendLater(CommandIds::PLAYER_READY)), void();
  _failures = 0;
  if (!HasSucceeded(response)) return;
  MatchController::Instance().PlayerIsReady = MatchController::PlayerStatus::Ready;
  EventDelegate::OnEnableMatchUpdateExeptions();
  if (!response->SequenceIds.empty()) EventDelegate::OnSyncSequenceId(response->SequenceIds);
  if (!response->PlayerProfiles.empty()) EventDelegate::OnSyncMatchPlayerProfile(response->PlayerProfiles);
}

void KeepMatchAlive_Dispatcher::Fill(KeepMatchAlive_Request& request) {
  request.LoopUUID = LoopOf(Arguments());
}

void MatchUpdate_Dispatcher::CommandCallBack(const Ptr<MatchUpdate_Response>& event) {
  EventDelegate::FireAddMatchUpdate(event->Updates);
}

// --- Finding it again

void MatchInProgress_Dispatcher::Fill(MatchInProgress_Request& request) {
  if (MatchController::Instance().Settings.IsGameModeBattleTuto() && IsAt(GameState::Battle))
    request.IsInFtue = true;
}

void MatchInProgress_Dispatcher::CommandCallBack(const Ptr<MatchInProgress_Response>& response) {
  if (!response || !response->Ok) return EventDelegate::FireResumeMatch(false, nullptr, false);
  const bool isInProgress = response->Result == CommandResults::OK && !response->MatchLoopUUID.empty();
  if (isInProgress) EventDelegate::FireNewMatchLoopUUID(response->MatchLoopUUID);
  const auto end =
      response->MatchEndInfo
          ? MatchUpdateFactory::ParseServerMap(response->MatchEndInfo).As<MatchUpdate_MatchEnded>()
          : nullptr;
  EventDelegate::FireResumeMatch(isInProgress, end, response->RecoveryMatchEnd);
}

void ReadMatchEnd_Dispatcher::CommandCallBack(const Ptr<ReadMatchEnd_Response>& response) {
  if (response && response->Ok) LogResult(CommandId, response->Result);
}

}  // namespace Zal
