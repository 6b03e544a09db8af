#include "session/login/popup_internet_disconnected.h"

#include "events/session_events.h"
#include "session/login/error_code.h"
#include "session/login/login_manager.h"

namespace Zal {

namespace {

void SetShown(bool isShown) {
  if (LoginManager::IsValid()) LoginManager::Instance().IsInternetDisconnectedPopupCurrentlyShown = isShown;
}

}  // namespace

void PopupInternetDisconnected::OnEnabled() {
  SetShown(true);
  ReconnectionPopup::OnEnabled();
  _listeners.Add(EventDelegate::CloseInternetDisconnectedPopup, [this] { OnIsBack(); });
}

void PopupInternetDisconnected::OnDisabled() {
  SetShown(false);
  ReconnectionPopup::OnDisabled();
}

void PopupInternetDisconnected::ShowTexts() {
  const auto text = ErrorMessageFormatter::GetPlainText(NetworkErrorPopupType::UnstableConnection, "");
  SetTexts(text.Title, text.Body, text.Button);
}

}  // namespace Zal
