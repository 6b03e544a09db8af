#include "features/raids/lobby/lobby_matchmaking.h"

#include <algorithm>

#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/raid_data.h"
#include "events/battle_tab_events.h"
#include "features/raids/lobby/lobby_manager.h"
#include "features/raids/matchmaking/raid_matchmaking_manager.h"
#include "features/raids/matchmaking/raid_reports.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {

bool HasSomebodyJoined(const LobbyData& former, const LobbyData& lobby) {
  return std::ranges::any_of(lobby.LobbyPlayers, [&former](const Ptr<LobbyPlayer>& player) {
    return !former.ContainsPlayer(player->AccountId);
  });
}

}  // namespace

void LobbyMatchmaking::Describe(Engine::Fields& fields) {
  fields("_autoFillEnabledButton", _autoFillEnabledButton);
  fields("_autoFillCancelButton", _autoFillCancelButton);
  fields("_status", _status);
}

void LobbyMatchmaking::ArrangeTemplate() {
  PlacePart(*_autoFillEnabledButton, {226, 0, 540, HEIGHT});
  PlacePart(*_autoFillCancelButton, {0, 0, 360, HEIGHT});
  PlaceStatus();
}

void LobbyMatchmaking::OnEnabled() {
  _listeners.Add(_autoFillEnabledButton->Clicked, this, &LobbyMatchmaking::OnStartPressed);
  _listeners.Add(_autoFillCancelButton->Clicked, this, &LobbyMatchmaking::OnCancelPressed);
  SetLabel(*_autoFillEnabledButton, Localize("IDS_RAID_MATCHMAKE_LOBBY"));
  RaidMatchmakingManager::Instance().OpenQueue();
  Refresh();
}

void LobbyMatchmaking::OnDestroyed() {
  if (RaidMatchmakingManager::IsValid()) RaidMatchmakingManager::Instance().Reset();
}

// Beside the button, which only the owner has.
void LobbyMatchmaking::PlaceStatus() {
  const float left = _isMine ? 376 : 0;
  PlacePart(*_status, {left, 0, 992 - left, HEIGHT});
}

bool LobbyMatchmaking::IsOn() const {
  return _lobby && (_lobby->IsMatchmaking || (_isMine && RaidMatchmakingManager::Instance().IsOn()));
}

void LobbyMatchmaking::SetLobby(const Ptr<LobbyData>& former, const Ptr<LobbyData>& lobby) {
  RaidMatchmakingManager& manager = RaidMatchmakingManager::Instance();
  _lobby = lobby;
  _isMine = lobby->IsLobbyOwner(RunningGame::Current().AccountId());
  PlaceStatus();
  RaidReports::FollowLobby(former, lobby);
  if (former && former->LobbyPlayers.size() != lobby->LobbyPlayers.size())
    manager.StopMatchmaking(RaidMatchmakingManager::Server::KnowsAlready);
  if (former && former->LobbyPlayers.size() > 1 && HasSomebodyJoined(*former, *lobby)) {
    _wait.Stop();
    _wait = Start(WaitForPlayer());
  }
  // Who didn't get to the other lobby goes on looking.
  if (_isMoving && !LobbyManager::Instance().IsMoving()) _isMoving = _isStopping = false;
  if (!manager.IsServerChangeStatePending() && lobby->IsMatchmaking) TryToStart();
  Refresh();
  // Who doesn't lead only hears that they look for others.
  if (!_isMine && (!former || former->IsMatchmaking != lobby->IsMatchmaking))
    EventDelegate::FireSetRaidMatchmakingStatusText(lobby->IsMatchmaking ? "IDS_LOBBY_SEARCH_WAITS" : "",
                                                    false);
}

Engine::Routine LobbyMatchmaking::WaitForPlayer() {
  _isWaitingForPlayer = true;
  co_await Engine::Seconds(
      double(DataManager::Instance().Data.RaidMatchmakingConfigData->PlayerJoinWaitTime) / 1000);
  _isWaitingForPlayer = false;
}

void LobbyMatchmaking::Refresh() {
  const bool isOn = IsOn();
  _autoFillEnabledButton->Owner().SetActive(_isMine && !isOn);
  _autoFillEnabledButton->SetInteractable(_lobby && !_lobby->IsLobbyFull());
  _autoFillCancelButton->Owner().SetActive(_isMine && isOn);
  _status->Owner().SetActive(isOn);
  _autoFillCancelButton->SetInteractable(!_isStopping);
  SetLabel(*_autoFillCancelButton,
           Localize(_isStopping ? "IDS_LOBBY_SEARCH_ENDING" : "IDS_LOBBY_SEARCH_CANCEL"));
}

// --- Beginning

void LobbyMatchmaking::OnStartPressed() {
  const auto start = [this] {
    RaidReports::BeginSearch(RaidReports::Search::FromTheLobby);
    TryToStart();
  };
  PopupConfirmation::Ask({.Title = "loc:IDS_RAID_MATCHMAKE_LOBBY",
                          .Message = "loc:IDS_RAID_MATCHMAKE_LOBBY_INFO",
                          .Confirm = {this, start},
                          .ConfirmText = "loc:IDS_ACTIVATE",
                          .Buttons = PopupConfirmation::Mode::Confirm,
                          .Tag = PopupTag::Lobby,
                          .DontAskAgainKey = "ConfirmRaidMatchmakingStart"});
}

void LobbyMatchmaking::TryToStart() {
  if (!_lobby || _lobby->IsLobbyFull() || !_isMine || _isStopping || _isWaitingForPlayer) return;
  RaidMatchmakingManager::Instance().StartMatchmaking(
      _lobby, [self = Engine::Ref(*this)](const Ptr<LobbyData>& found) {
        if (self) self->OnLobbyFound(found);
      });
  Refresh();
  Changed.Raise();
}

void LobbyMatchmaking::OnLobbyFound(const Ptr<LobbyData>& found) {
  _isStopping = _isMoving = _lobby && LobbyManager::Instance().TransferPlayers(*_lobby, found);
  Refresh();
}

// --- Ending

void LobbyMatchmaking::OnCancelPressed() {
  PopupConfirmation::Ask({.Title = "loc:IDS_RAID_MATCHMAKE_LOBBY_CANCEL_CONFIRMATION_TITLE",
                          .Message = "loc:IDS_RAID_MATCHMAKE_LOBBY_CANCEL_CONFIRMATION",
                          .Confirm = {this, [this] { Stop(); }},
                          .Tag = PopupTag::Lobby,
                          .DontAskAgainKey = "ConfirmRaidMatchmakingCancel"});
}

void LobbyMatchmaking::Stop() {
  _isStopping = true;
  Refresh();
  RaidMatchmakingManager::Instance().StopMatchmaking(RaidMatchmakingManager::Server::IsTold,
                                                     [self = Engine::Ref(*this)] {
                                                       if (!self) return;
                                                       self->_isStopping = false;
                                                       if (self->_lobby) self->_lobby->IsMatchmaking = false;
                                                       self->Refresh();
                                                       self->Changed.Raise();
                                                     });
}

}  // namespace Zal
