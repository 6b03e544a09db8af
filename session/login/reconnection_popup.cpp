#include "session/login/reconnection_popup.h"

#include "core/logging/log_wrapper.h"
#include "creatures/figure/mascot.h"
#include "engine/fields/enumeration_names.h"
#include "engine/scene/world.h"
#include "events/session_events.h"
#include "events/shell_events.h"
#include "session/login/login_manager.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

namespace {

// An attempt that fails at once would look as if nothing had happened.
constexpr double SHORTEST_ATTEMPT = 1.5;  // seconds

}  // namespace

void ReconnectionPopup::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_body", _body);
  fields("_button", _button);
  fields("_spinningWheel", _spinningWheel);
}

void ReconnectionPopup::ArrangeTemplate() {
  _button->Clicked.Wire(*this, &ReconnectionPopup::Reconnect);
  _spinningWheel->Owner().SetActive(false);
}

void ReconnectionPopup::OnEnabled() {
  Popup::OnEnabled();
  using namespace EventDelegate;
  _listeners.Add(FontChange, [this] { ShowTexts(); });
  _listeners.Add(UserLoggedIn, [this](bool success) {
    if (success) OnIsBack();
  });
  for (auto* event : {&UserConnected, &UserReconnected}) _listeners.Add(*event, [this] { OnIsBack(); });
  _listeners.Add(UserFailedReconnect, this, &ReconnectionPopup::OnFailed);
  _listeners.Add(ReloadNetworkErrorPopup, [this](const Engine::Ptr<Parameters>& parameters) {
    if (parameters) OnReload(*parameters);
  });
  // There is no way round it.
  RequireAnswer();
  Mascot::SitOn(*this, "Stun");
  ShowTexts();
}

void ReconnectionPopup::SetTexts(const std::string& title, const std::string& body,
                                 const std::string& button) {
  _title->SetText(title);
  _body->SetText(body);
  SetLabel(*_button, button);
}

void ReconnectionPopup::OnReload(const Parameters& parameters) {
  _reloadGame = parameters.getParam(RELOAD_GAME_KEY);
  SetBusy(false);
  ShowTexts();
}

void ReconnectionPopup::Reconnect() {
  if (LoginManager::IsValid() && LoginManager::Instance().IsLoginInProgress) return;
  LogWrapper::Log(Owner().Name() + " Reconnection, popupType: " + Engine::NameOf(_popupType));
  _busyUntil = GetWorld().Clock.UnscaledTime() + SHORTEST_ATTEMPT;
  SetBusy(true);
  if (_reloadGame) {
    EventDelegate::FireReloadingGame();
  } else {
    EventDelegate::FireUserTryingToReconnect(false, _popupType);
  }
}

void ReconnectionPopup::SetBusy(bool isBusy) {
  _hasFailed = false;
  _button->SetInteractable(!isBusy);
  _spinningWheel->Owner().SetActive(isBusy);
}

void ReconnectionPopup::OnFrame() {
  if (_hasFailed && GetWorld().Clock.UnscaledTime() >= _busyUntil) SetBusy(false);
  if (UIManager::IsValid() && UIManager::Instance().HasBlocks())
    UIManager::Instance().ClearAllBlockedInputs();
}

}  // namespace Zal
