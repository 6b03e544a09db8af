#include "session/login/popup_network_error.h"

#include "core/logging/log_handler.h"
#include "core/util/localize.h"
#include "events/session_events.h"
#include "session/login/change_player.h"
#include "session/login/error_code.h"

namespace Zal {

namespace {

const LogLayer& Logger = LogHandler::GetLogger("ZAL.PopupNetworkError");

void SetShown(bool isShown) {
  if (LoginManager::IsValid()) LoginManager::Instance().IsNetworkErrorPopupCurrentlyShown = isShown;
}

}  // namespace

void PopupNetworkError::Describe(Fields& fields) {
  ReconnectionPopup::Describe(fields);
  fields("_otherPlayerButton", _otherPlayerButton);
}

void PopupNetworkError::ArrangeTemplate() {
  ReconnectionPopup::ArrangeTemplate();
  _otherPlayerButton->Clicked.Wire(*this, &PopupNetworkError::LetOthersPlay);
}

void PopupNetworkError::OnEnabled() {
  SetShown(true);
  ReconnectionPopup::OnEnabled();
  _listeners.Add(EventDelegate::CloseNetworkErrorPopup, [this] { OnIsBack(); });
}

void PopupNetworkError::OnDisabled() {
  SetShown(false);
  _cover.reset();
}

void PopupNetworkError::SetPopupParameters(const Parameters& parameters) {
  _popupType = parameters.getParam(ERROR_KEY, _popupType);
  _errorCode = parameters.getParam(ERROR_CODE_KEY);
  _specificErrorMessage = parameters.getParam(ERROR_MESSAGE_KEY);
  _thirdPartyLoginError = parameters.getParam(LOGIN_ERROR_KEY);
  _reloadGame = parameters.getParam(RELOAD_GAME_KEY);
  ReadReason(parameters, "ReloadPopup is shown. ReloadReason:");
  if (_popupType == NetworkErrorPopupType::LoggedInAnotherDevice && LoadingScreenManager::IsValid())
    _cover.emplace(GameState::None);
  ShowTexts();
}

namespace {

std::string NameOf(ReloadReason reason) {
  switch (reason) {
    case ReloadReason::UNKNOWN:
      return "UNKNOWN";
    case ReloadReason::OUTDATED_OO_AT_COLDSTART:
      return "OUTDATED_OO_AT_COLDSTART";
    case ReloadReason::OUTDATED_OO_AT_CREATEMATCH:
      return "OUTDATED_OO_AT_CREATEMATCH";
    case ReloadReason::OUTDATED_OO_AT_JOINMATCH:
      return "OUTDATED_OO_AT_JOINMATCH";
    case ReloadReason::OUTDATED_OO_AT_STORE:
      return "OUTDATED_OO_AT_STORE";
    case ReloadReason::COLDSTART:
      return "COLDSTART";
    case ReloadReason::INVALID_PVE_CREATURES:
      return "INVALID_PVE_CREATURES";
    case ReloadReason::UNSYNCHRONIZED_COST:
      return "UNSYNCHRONIZED_COST";
    case ReloadReason::UNSYNCHRONIZED_PROGRESS:
      return "UNSYNCHRONIZED_PROGRESS";
    case ReloadReason::NOT_SET:
      return "NOT_SET";
  }
  return std::to_string(static_cast<uint32_t>(reason));
}

}  // namespace

void PopupNetworkError::ReadReason(const Parameters& parameters, std::string_view message) {
  if (!parameters.hasParam(RELOAD_REASON_KEY)) return;
  const auto reason = parameters.getParam(RELOAD_REASON_KEY);
  Logger.LogError(std::string(message) + NameOf(reason));
}

void PopupNetworkError::ShowTexts() {
  auto text = ErrorMessageFormatter::GetPlainText(_popupType, _specificErrorMessage);
  if (ErrorMessageFormatter::HasErrorCode(_popupType)) {
    ErrorMessageFormatter::AddErrorCode(text.Body, _errorCode, _thirdPartyLoginError);
  }
  SetTexts(text.Title, text.Body, text.Button);
  // To reconnect throws out whoever plays there.
  _otherPlayerButton->Owner().SetActive(_popupType == NetworkErrorPopupType::LoggedInAnotherDevice);
  SetLabel(*_otherPlayerButton, Localize("IDS_ACCOUNT_OTHER_PLAYER"));
}

void PopupNetworkError::LetOthersPlay() {
  if (LoginManager::Instance().IsLoginInProgress) return;
  ClosePopup();
  ChangePlayer();
}

void PopupNetworkError::OnReload(const Parameters& parameters) {
  _popupType = parameters.getParam(ERROR_KEY, _popupType);
  ReadReason(parameters, "NetworkError became ReloadPopup. ReloadReason:");
  ReconnectionPopup::OnReload(parameters);
}

}  // namespace Zal
