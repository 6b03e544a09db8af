#include "session/login/popup_internet_disconnected.h"

#include "core/util/localize.h"
#include "engine/scene/world.h"
#include "events/session_events.h"
#include "session/login/error_code.h"
#include "session/login/login_manager.h"
#include "session/login/support_ways.h"

namespace Zal {

namespace {

void SetShown(bool isShown) {
  if (LoginManager::IsValid()) LoginManager::Instance().IsInternetDisconnectedPopupCurrentlyShown = isShown;
}

}  // namespace

void PopupInternetDisconnected::Describe(Fields& fields) {
  ReconnectionPopup::Describe(fields);
  fields("_questionsButton", _questionsButton);
}

void PopupInternetDisconnected::ArrangeTemplate() {
  ReconnectionPopup::ArrangeTemplate();
  _questionsButton->Clicked.Wire(
      *this, [](PopupInternetDisconnected& self) { self.GetWorld().Get<SupportWays>().ShowQuestions(); });
}

void PopupInternetDisconnected::OnEnabled() {
  SetShown(true);
  ReconnectionPopup::OnEnabled();
  _listeners.Add(EventDelegate::CloseInternetDisconnectedPopup, [this] { OnIsBack(); });
}

void PopupInternetDisconnected::OnDisabled() { SetShown(false); }

void PopupInternetDisconnected::ShowTexts() {
  const auto text = ErrorMessageFormatter::GetPlainText(NetworkErrorPopupType::UnstableConnection, "");
  SetTexts(text.Title, text.Body, text.Button);
  SetLabel(*_questionsButton, Localize("IDS_SUPPORT_FAQ"));
  _questionsButton->Owner().SetActive(GetWorld().Get<SupportWays>().AreOpen());
}

}  // namespace Zal
