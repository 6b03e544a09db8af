#include "features/raids/lobby/lobby_manager.h"

#include <unordered_map>

#include "base/values/text.h"
#include "commands/framework/ask.h"
#include "commands/raids/lobby_lines.h"
#include "commands/session/loop_in_progress.h"
#include "commands/social/notification_provider.h"
#include "commands/social/raid_messages.h"
#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "events/battle_tab_events.h"
#include "events/game_state_events.h"
#include "events/line_events.h"
#include "events/shell_events.h"
#include "features/raids/lobby/lobby_message_controller.h"
#include "features/raids/lobby/popup_cannot_access_lobby.h"
#include "features/raids/lobby/popup_lobby.h"
#include "features/raids/lobby/popup_lobby_select_dino_to_add.h"
#include "features/raids/matchmaking/enter_lobby.h"
#include "features/raids/matchmaking/loop_congregate_controller.h"
#include "features/raids/matchmaking/raid_reports.h"
#include "features/returning/welcome_back.h"
#include "map/world/spawns/radar_dino_controller.h"
#include "net/protocol/sfc_serializer.h"
#include "session/states/current_state.h"
#include "session/states/game_state_controller.h"
#include "social/gamer_id_provider.h"
#include "ui/popups/generic/notices.h"
#include "ui/popups/generic/popup_info.h"
#include "ui/popups/generic/popup_raid_warning.h"
#include "ui/popups/generic/popup_yes_no.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using EventDelegate::LoopCongregateResult;
using Keys = LobbyInputCommandParameters;

namespace {

template <class Request>
Request RequestFor(const std::string& lobby) {
  Request request;
  request.LobbyLoopUuid = lobby;
  return request;
}

bool IsOnMainMenu() { return GameStateController::IsValid() && IsAt(GameState::MainMenu); }

// Once, although a game that was away may ask several times when it is back.
void ShowCannotAccess(const char* title, const char* body) {
  if (PopupManager::Instance().IsPopupOpen(PopupCannotAccessLobby::POPUP_ID)) return;
  const auto parameters = New<Parameters>();
  parameters->addParam(PopupCannotAccessLobby::TITLE_KEY, title);
  parameters->addParam(PopupCannotAccessLobby::BODY_KEY, body);
  PopupManager::Instance().Show(PopupCannotAccessLobby::POPUP_ID, parameters);
}

void ShowMoveFailed() { ToasterNotificationCenter::Instance().Post("IDS_LOBBY_MOVE_FAILED"); }

Engine::Routine CloseTransferPopup() {
  co_await Engine::Seconds(0.5);
  PopupManager::Instance().Close(PopupLobbyTransfer::POPUP_ID);
}

}  // namespace

void LobbyManager::OnCreated() {
  _listeners.Add(EventDelegate::LoopCongregateEvent, this, &LobbyManager::OnCongregated);
  _listeners.Add(EventDelegate::LobbyInProgress, this, &LobbyManager::OnLobbyInProgress);
  _listeners.Add(EventDelegate::LineReturned, [] {
    if (IsOnMainMenu()) AskWhereHeIs();
  });
  _listeners.Add(EventDelegate::SceneSelected,
                 [this](MainMenuScene scene, bool, const std::string&) { OnSceneSelected(scene); });
  _listeners.Add(NotificationProvider::Instance().Received<RaidInviteRejected>(), this,
                 &LobbyManager::OnInvitationRejected);
}

// Whoever was away may have missed that he is in another lobby, or in none.
void LobbyManager::AskWhereHeIs() { Ask(HaveLoopInProgress_Request()).Forget(); }

// Those in the lobby read it in its messages.
void LobbyManager::OnInvitationRejected(const Ptr<RaidInviteRejected>& rejected) {
  const bool isLocked = rejected->RejectReason == RejectInviteReason::LobbyLocked;
  AddMessage(rejected->LoopUUID, {.LocId = isLocked ? "IDS_LOBBY_MSG2_PLAYER_RAID_LOCKED"
                                                    : "IDS_LOBBY_MSG2_INVITE_REFUSED_BY_PLAYER",
                                  .SenderId = rejected->RejectAccountId,
                                  .Sender = {rejected->RejectGamerName, rejected->RejectGamerIcon}});
}

// --- Into a lobby, and out of it

void LobbyManager::CreateLobby(const NewLobby& lobby) {
  LobbyCreateOrJoin_Request request;
  request.Action = Keys::LOBBY_ACTION_CREATE;
  request.RaidDataId = lobby.RaidDataId;
  request.Lat = Orvex::ToText(lobby.Place.Lat);
  request.Lng = Orvex::ToText(lobby.Place.Lng);
  request.IsBypassCheck = !IsRaidDayValidationOn;
  request.IsMatchmaking = lobby.IsMatchmaking;
  if (lobby.IsMatchmaking) RaidReports::BeginSearch(RaidReports::Search::WithTheLobby);
  EnterLobby(std::move(request));
}

void LobbyManager::JoinLobbyWithUUID(const LobbyData& lobby) {
  auto request = RequestFor<LobbyCreateOrJoin_Request>(lobby.LobbyLoopUUID);
  request.Action = Keys::LOBBY_ACTION_JOIN_WITH_UUID;
  request.RaidDataId = lobby.LobbyRaidDataId;
  request.Lat = lobby.LobbyLat;
  request.Lng = lobby.LobbyLng;
  request.LobbyCreatureID = std::exchange(_lobbyTransferCreatureId, "");
  EnterLobby(std::move(request));
}

void LobbyManager::QuitOrKickFromLobby(const std::string& lobby, int64_t accountId, Callback callback) {
  auto request = RequestFor<LobbyLoopQuitOrKick_Request>(lobby);
  request.AccountToQuitOrToKick = accountId;
  if (accountId == RunningGame::Current().AccountId()) _lobbyLeft = lobby;
  const auto asked = Ask(std::move(request));
  asked.WhenDone([asked, callback] {
    if (callback) callback(HasSucceeded(asked.Result()));
  });
}

void LobbyManager::TakeCreatureAlong(const LobbyData& lobby) {
  const auto me = lobby.GetPlayer(RunningGame::Current().AccountId());
  _lobbyTransferCreatureId = me && me->HasSelectedCreature() ? me->Creature()->CreatureDataId : "";
}

bool LobbyManager::TransferPlayers(const LobbyData& currentLobby, const Ptr<LobbyData>& lobbyToJoin) {
  if (currentLobby.LobbyLoopUUID == lobbyToJoin->LobbyLoopUUID) return false;
  TakeCreatureAlong(currentLobby);
  auto request = RequestFor<LobbyLoopTransferPlayers_Request>(currentLobby.LobbyLoopUUID);
  request.LobbyData = lobbyToJoin;
  const auto asked = Ask(std::move(request));
  asked.WhenDone([asked] {
    const auto answer = asked.Result();
    if (answer && !HasSucceeded(answer))
      Instance().ProcessLoopMessage(nullptr, LobbyActionResult::InputInvalid);
  });
  ShowTransferLobbyPopup();
  return true;
}

// --- Within a lobby

void LobbyManager::UpdateStorage(const std::string& lobby, UpdateCallback callback) const {
  const auto asked = Ask(RequestFor<LobbyLoopUpdate_Request>(lobby));
  asked.WhenDone([asked, callback] {
    const auto answer = asked.Result();
    callback(answer ? answer->LobbyData : nullptr, answer && answer->Ok);
  });
}

void LobbyManager::AddCreature(const std::string& lobby, const std::string& creatureId,
                               bool isInRightDay) const {
  auto request = RequestFor<LobbyAddCreature_Request>(lobby);
  request.LobbyCreatureID = creatureId;
  request.IsInRightDayForRaidData = isInRightDay;
  const auto asked = Ask(std::move(request));
  asked.WhenDone([asked] {
    const auto answer = asked.Result();
    // The raid may begin at this moment, of which he hears anyway.
    const bool isOver = answer && (answer->Result == LobbyActionResult::LobbyNotExists ||
                                   answer->Result == LobbyActionResult::FailedToAddCreatureRaidStarting);
    if (answer && !HasSucceeded(answer) && !isOver) EventDelegate::TellFailure();
  });
}

void LobbyManager::AddMessage(const std::string& lobby, const NewMessage& message) const {
  auto request = RequestFor<LobbyAddMessage_Request>(lobby);
  request.LobbyMessageLocId = message.LocId;
  request.LobbyMessageDestination = message.Destination;
  request.SenderId = message.SenderId;
  request.SenderGamerId = message.Sender.GamerId;
  request.SenderIconId = message.Sender.IconId;
  request.TaggedPlayerId = message.TaggedPlayerId;
  request.TaggedPlayerGamerId = message.TaggedPlayerGamerId;
  const bool isOwn =
      message.Destination == LobbyData::MessageDestination::Chat;  // the others come by themselves
  const auto asked = Ask(std::move(request));
  asked.WhenDone([asked, isOwn] {
    if (isOwn && !HasSucceeded(asked.Result())) EventDelegate::TellFailure();
  });
}

void LobbyManager::StartRaid(const std::string& lobby, Callback callback) const {
  const auto asked = Ask(RequestFor<LobbyStartRaid_Request>(lobby));
  asked.WhenDone([asked, callback] {
    const auto answer = asked.Result();
    const bool hasBegun = answer && answer->Ok && answer->Result == LobbyActionResult::ValidAction;
    // Somebody chooses anew at this moment: the lobby shows it.
    const bool isSeen = answer && answer->Result == LobbyActionResult::FailedLaunchRaidPlayersNotReady;
    if (!hasBegun && !isSeen) EventDelegate::TellFailure();
    if (callback) callback(hasBegun);
  });
}

// --- What the player sees

void LobbyManager::OpenLobbyPopup(const Ptr<LobbyData>& lobby) {
  _currentLoopUUID = lobby->LobbyLoopUUID;
  PopupManager& popups = PopupManager::Instance();
  popups.Close(RadarDinoController::RAID_POPUP);
  popups.CloseAllPopup(PopupTag::MapDino);
  const auto parameters = New<Parameters>();
  parameters->addParam(PopupLobby::LOBBY_STORAGE_KEY, lobby);
  popups.Show(PopupLobby::POPUP_ID, parameters);
}

void LobbyManager::CloseLobbyPopup() {
  _currentLoopUUID.clear();
  PopupManager& popups = PopupManager::Instance();
  popups.CloseAllPopup(PopupTag::Lobby);
  popups.ClosePopups({std::string(PopupYesNo::POPUP_ID), std::string(PopupRaidWarning::POPUP_ID)});
  EventDelegate::FireLobbyPopupClosedEvent();
}

bool LobbyManager::IsMoving() const {
  return PopupManager::Instance().IsPopupOpen(PopupLobbyTransfer::POPUP_ID);
}

void LobbyManager::ShowTransferLobbyPopup() {
  if (IsMoving()) return;
  const auto parameters = New<Parameters>();
  parameters->addParam(PopupLobbyTransfer::PARAM_TXT_MSG, Localize("IDS_RAID_MATCHMAKE_LOBBY_TRANSFER"));
  PopupManager::Instance().Show(PopupLobbyTransfer::POPUP_ID, parameters);
  _transfer.Stop();
  _transfer = Start(EndTransfer());
}

// Nobody stays on the way for ever: whoever doesn't arrive is where he was before.
Engine::Routine LobbyManager::EndTransfer() {
  co_await Engine::UnscaledSeconds(LONGEST_TRANSFER);
  if (!IsMoving()) co_return;
  PopupManager::Instance().Close(PopupLobbyTransfer::POPUP_ID);
  ShowMoveFailed();
  if (!HasAnActiveLobby()) AskWhereHeIs();
}

// --- What the server tells

void LobbyManager::ProcessLoopMessage(const Ptr<LobbyData>& lobby, const std::string& result) {
  using Result = LobbyActionResult;
  static const std::unordered_map<std::string, MessageHandler> HANDLERS{
      {Result::PlayerAddedToLoop, &LobbyManager::OnAdded},
      {Result::LobbyPlayerKicked, &LobbyManager::OnKicked},
      {Result::LobbyRaidStarted, &LobbyManager::OnRaidStarted},
      {Result::LobbyISFull, &LobbyManager::OnFull},
      {Result::LobbyIsMatchmaking, &LobbyManager::OnFull},
      {Result::LobbyNotExists, &LobbyManager::OnDeleted},
      {Result::FailedQuitOrQuick, &LobbyManager::OnQuitFailed},
      {Result::FailedToAddCreatureRaidStarting, &LobbyManager::OnCreatureTooLate},
      {Result::LobbyCreationPerformGtss, &LobbyManager::OnOtherServer},
      {Result::PlayerLoopRecover, &LobbyManager::OnStillThere},
      {Result::LobbyMatchmakingStateChanged, &LobbyManager::OnMatchmakingChanged},
  };
  if (const auto handler = HANDLERS.find(result); handler != HANDLERS.end()) {
    (this->*handler->second)(lobby);
  } else if (!Result::ResultToLocId(result).empty() && result != Result::WrongDayForRaid) {
    OnError(result);
  }
}

void LobbyManager::OnAdded(const Ptr<LobbyData>& lobby) {
  if (!lobby || IsLookingAt(*lobby)) return;
  _lobbyLeft.clear();
  // Those who gather again after a battle may still be looking at its result.
  if (GameStateController::IsValid() && !IsOnMainMenu()) return void(_recoverLobbyData = lobby);
  if (HasAnActiveLobby()) CloseLobbyPopup();
  Start(CloseTransferPopup());
  OpenLobbyPopup(lobby);
}

// Or he comes back to a lobby that has removed him.
void LobbyManager::OnKicked(const Ptr<LobbyData>& lobby) {
  const bool wasThere = HasAnActiveLobby();
  if (GiveUp(LobbyActionResult::LobbyPlayerKicked)) return ShowMoveFailed();
  if (wasThere) RaidReports::EndLobby(lobby, "raid_Kick");
  PopupInfo::Tell(Localize("IDS_LOBBY_YOU_HAVE_BEEN_KICKED_TITLE"),
                  Localize("IDS_LOBBY_YOU_HAVE_BEEN_KICKED_DESC"));
}

// Who had gone by then stands in the last lines.
void LobbyManager::OnRaidStarted(const Ptr<LobbyData>& lobby) {
  if (lobby && !lobby->ContainsPlayer(RunningGame::Current().AccountId())) return OnRaidMissed();
  const LobbyData::Messages lines = lobby ? lobby->LobbyMessages : LobbyData::Messages();
  for (auto line = lines.rbegin(); line != lines.rend() && (*line)->LocId == LobbyLines::DISCONNECTED; ++line)
    ToasterNotificationCenter::Instance().PostLocalizedText(LobbyMessageController::TextOf(**line));
  _recoverLobbyData = nullptr;
  EventDelegate::FireRaidStarted();
  CloseLobbyPopup();
}

void LobbyManager::OnRaidMissed() {
  _recoverLobbyData = nullptr;
  if (GiveUp(LobbyActionResult::LobbyNotExists)) return ShowMoveFailed();
  ShowCannotAccess("IDS_LOBBY_MISSED_TITLE", "IDS_LOBBY_MISSED_BODY");
}

void LobbyManager::OnFull(const Ptr<LobbyData>&) {
  if (GiveUp(LobbyActionResult::LobbyISFull)) return ShowMoveFailed();
  ShowCannotAccess("IDS_LOBBY_FULL_TITLE", "IDS_LOBBY_FULL_INVITATION_BODY");
}

void LobbyManager::OnDeleted(const Ptr<LobbyData>&) {
  if (GiveUp(LobbyActionResult::LobbyNotExists)) return ShowMoveFailed();
  ShowCannotAccess("IDS_LOBBY_DELETED_TITLE", "IDS_LOBBY_DELETED_INVITATION_BODY");
}

void LobbyManager::OnQuitFailed(const Ptr<LobbyData>&) {
  _lobbyTransferCreatureId.clear();
  ToasterNotificationCenter::Instance().Post("IDS_LOBBY_ERROR_GENERAL");
}

void LobbyManager::OnCreatureTooLate(const Ptr<LobbyData>&) {
  PopupManager::Instance().Close(PopupLobbySelectDinoToAdd::POPUP_ID);
  ToasterNotificationCenter::Instance().Post("IDS_LOBBY_ERROR_FAILED_TO_ADD_CREATURE_RAID_STARTING");
}

void LobbyManager::OnMatchmakingChanged(const Ptr<LobbyData>&) {
  EventDelegate::FireMatchmakingStateChangeDone();
}

void LobbyManager::OnError(const std::string& result) {
  GiveUp(result);
  PopupManager::Instance().Close(RadarDinoController::RAID_POPUP);
  LogWrapper::LogError("lobby error action : " + result);
  ToasterNotificationCenter::Instance().Post(LobbyActionResult::ResultToLocId(result));
}

// The player is on his way to no lobby now. Who wanted to move to another one still is in his own, which opens again; so may
// be who has accepted an invitation from there.
bool LobbyManager::GiveUp(const std::string& reason) {
  RaidReports::FailSearch(reason);
  _recoverLobbyData = nullptr;
  _lobbyTransferCreatureId.clear();
  const bool wasMoving = IsMoving(), wasThere = HasAnActiveLobby();
  PopupManager::Instance().Close(PopupLobbyTransfer::POPUP_ID);
  CloseLobbyPopup();
  if (wasMoving) {
    AskWhereHeIs();
  } else if (wasThere) {
    Start(AskOnceHeHasRead());
  }
  return wasMoving;
}

// His lobby would cover why he isn't in the other one.
Engine::Routine LobbyManager::AskOnceHeHasRead() {
  co_await Engine::NextFrame();
  co_await Engine::Until([] { return !PopupManager::Instance().IsPopupOpen(); });
  if (IsOnMainMenu()) AskWhereHeIs();
}

// --- The lobby is on another server

void LobbyManager::OnOtherServer(const Ptr<LobbyData>& lobby) {
  if (!lobby) return;
  EventDelegate::FireSetRaidMatchmakingStatusText("IDS_RAID_MATCHMAKE_LOBBY_TRANSFER", false);
  const bool wasInLobby = HasAnActiveLobby();
  const auto present = GetWorld().Find<LobbyController>();
  if (present && present->Lobby()) TakeCreatureAlong(*present->Lobby());
  CloseLobbyPopup();
  if (wasInLobby) ShowTransferLobbyPopup();
  LoopCongregateController::Instance().GoToServer(lobby);
}

void LobbyManager::OnCongregated(const Ptr<LobbyData>& lobby, LoopCongregateResult result) {
  static const std::unordered_map<LoopCongregateResult, const char*> TEXTS{
      {LoopCongregateResult::AlreadyInProgress, "IDS_LOBBY_MOVE_IN_PROGRESS"},
      {LoopCongregateResult::NoLoginServicesFound, "IDS_LOBBY_MOVE_NO_LOGIN"},
      {LoopCongregateResult::Failure, "IDS_LOBBY_MOVE_FAILED"}};
  if (result == LoopCongregateResult::Success) return JoinLobbyWithUUID(*lobby);
  if (result != LoopCongregateResult::AlreadyInProgress) GiveUp(LobbyActionResult::Unknown);
  ToasterNotificationCenter::Instance().Post(TEXTS.at(result));
}

// --- The player comes back

void LobbyManager::OnLobbyInProgress(const OrvexNet::GameServerMap& lobby) {
  if (!lobby.empty()) {
    const auto found = New<LobbyData>();
    OrvexNet::SfcSerializer::InitializeObject(*found, lobby);
    ProcessLoopMessage(found, LobbyActionResult::PlayerLoopRecover);
  } else {
    // A lobby that is open asks by itself, and says why it is over.
    _recoverLobbyData = nullptr;
  }
}

bool LobbyManager::IsLookingAt(const LobbyData& lobby) const {
  return PopupManager::Instance().IsPopupOpen(PopupLobby::POPUP_ID) &&
         _currentLoopUUID == lobby.LobbyLoopUUID;
}

void LobbyManager::OnStillThere(const Ptr<LobbyData>& lobby) {
  // He may be in it all the time, and only have looked at another window. Or he has just left it, and the server
  // doesn't know yet.
  if (!lobby || IsLookingAt(*lobby) || lobby->LobbyLoopUUID == _lobbyLeft) return;
  if (HasAnActiveLobby()) CloseLobbyPopup();
  _recoverLobbyData = lobby;
  TryToRecover();
}

void LobbyManager::OnSceneSelected(MainMenuScene scene) {
  _isRadarScene = scene == MainMenuScene::Radar;
  // Whatever has closed his lobby: the others in it may wait for him.
  const bool isLost = HasAnActiveLobby() && !PopupManager::Instance().IsPopupOpen(PopupLobby::POPUP_ID);
  if (_isRadarScene && isLost) {
    _currentLoopUUID.clear();
    AskWhereHeIs();
  }
  TryToRecover();
}

void LobbyManager::TryToRecover() {
  if (!_recoverLobbyData || !_isRadarScene || PopupManager::Instance().IsPopupOpen(PopupLobby::POPUP_ID))
    return;
  _recovery.Stop();
  if (WelcomeBackManager::IsGiftAhead()) {
    _recovery = Start(RecoverAfterGift());
  } else {
    OpenLobbyPopup(std::exchange(_recoverLobbyData, nullptr));
  }
}

Engine::Routine LobbyManager::RecoverAfterGift() {
  co_await Engine::Until([] { return !WelcomeBackManager::IsGiftAhead(); });
  TryToRecover();
}

}  // namespace Zal
