#include "session/login/connectivity_controller.h"

#include <algorithm>

#include "core/util/localize.h"
#include "engine/scene/world.h"
#include "events/session_events.h"
#include "session/login/login_manager.h"
#include "session/states/current_state.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/server_wait.h"
#include "ui/widgets/images/moving_images.h"

namespace Zal {

namespace {
constexpr double PATIENCE = 2, TIME_TO_EXPLAIN = 4;  // seconds

// He is asked something, such as how he wants to log in.
bool IsPlayersTurn() {
  if (PopupManager::IsValid() && PopupManager::Instance().IsPlayerAsked()) return true;
  return LoginManager::IsValid() && LoginManager::Instance().IsFallbackScreenShown;
}

// It says so itself, and may be asking the player something. What was sent before is never answered.
bool IsStartUpLoggingIn() {
  return IsAt(GameState::Bootstrap) && LoginManager::IsValid() && LoginManager::Instance().IsLoginInProgress;
}

}  // namespace

void ConnectivityController::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_plate", _plate);
  fields("_wheel", _wheel);
  fields("_message", _message);
}

void ConnectivityController::ArrangeTemplate() {
  constexpr float TURN = -240;                 // degrees per second
  _canvas->Canvas().SetSortingLayer("Error");  // over popups, too
  _wheel->Owner().Add<RotateImageUI>().Speed = TURN;
  _wheel->IsRaycastTarget = _plate->IsRaycastTarget = _message->IsRaycastTarget = false;
  Engine::RectOf(*this).Stretch();
  Engine::RectOf(*_wheel).SetSizeDelta({96, 96});
  for (Engine::Component* const part : std::initializer_list<Engine::Component*>{&*_plate, &*_message}) {
    Engine::RectOf(*part).SetSizeDelta({640, 100});
    Engine::RectOf(*part).SetAnchoredPosition({0, -130});
  }
  _plate->Colour = Engine::Hex(0x0C1826, 0.88f);
  _message->FontSize = 38;
  _message->Alignment = Engine::TextAlignment::Centre;
  Hide();
}

void ConnectivityController::OnCreated() {
  using namespace EventDelegate;
  _listeners.Add(GameServerMessageSentEvent, this, &ConnectivityController::OnMessageSent);
  _listeners.Add(UserTryingToReconnect, this, &ConnectivityController::OnTryingToReconnect);
  _listeners.Add(OpenInternetDisconnectedPopup, this, &ConnectivityController::Hide);
  _listeners.Add(ShouldShowNetworkPopup, [this](bool isAwaited) { _isAwaited = isAwaited; });
  _listeners.Add(UserLoggedIn, [this](bool success) {
    if (success) WaitToBeConnected();
  });
  for (auto* event : {&GameServerResponseReceivedEvent, &UserConnected, &UserReconnected, &UserDisconnected})
    _listeners.Add(*event, this, &ConnectivityController::WaitToBeConnected);
}

void ConnectivityController::OnMessageSent() {
  if (!_messageSent) _messageSent = GetWorld().Clock.UnscaledTime();
}

void ConnectivityController::OnTryingToReconnect(bool silentRelogin, NetworkErrorPopupType) {
  if (!silentRelogin) return;
  WaitToBeConnected();
  Show();
}

void ConnectivityController::OnFrame() {
  const bool isConnected = LoginManager::IsValid() && LoginManager::Instance().IsConnected();
  if (isConnected && _waitsToBeConnected) {
    _waitsToBeConnected = false;
    _messageSent.reset();
  }
  if (!isConnected && IsComingBack()) {
    WaitToBeConnected();
    OnMessageSent();
  }
  if (!isConnected && IsStartUpLoggingIn()) {
    _waitsToBeConnected = false;
    _messageSent.reset();
  }
  Explain();
  if (IsDue(_messageSent) || IsDue(ServerWait::Since())) {
    Show();
  } else if (!_waitsToBeConnected || IsPlayersTurn()) {
    Hide();
  }
}

bool ConnectivityController::IsDue(const std::optional<double>& since) const {
  return since && GetWorld().Clock.UnscaledTime() - *since >= PATIENCE;
}

// A session that breaks off while the player plays. Of one that is lost for good he is told.
bool ConnectivityController::IsComingBack() {
  return LoginManager::IsValid() && !LoginManager::Instance().LastExceptionReceived &&
         !IsAt(GameState::Bootstrap);
}

void ConnectivityController::Show() {
  const auto isLoaded = [this](const std::string& scene) { return GetWorld().Scenes.Find(scene) != nullptr; };
  if (std::ranges::any_of(DisabledScenes, isLoaded)) return;
  if (!_isAwaited || IsPlayersTurn()) return Hide();
  if (_wheel->Owner().IsActive()) return;
  _shownSince = GetWorld().Clock.UnscaledTime();
  FindPlace();
  _wheel->Owner().SetActive(true);
}

// Below the middle, where screens have their texts; in a battle, over what the player chooses from.
void ConnectivityController::FindPlace() {
  const float height = IsAt(GameState::Battle) ? 0.4f : 0.25f;
  for (Engine::Component* const part :
       std::initializer_list<Engine::Component*>{&*_wheel, &*_plate, &*_message})
    Engine::RectOf(*part).SetAnchors({0.5f, height}, {0.5f, height});
}

void ConnectivityController::Hide() {
  for (Engine::Component* const part :
       std::initializer_list<Engine::Component*>{&*_wheel, &*_plate, &*_message})
    part->Owner().SetActive(false);
}

void ConnectivityController::Explain() {
  const bool isDue =
      _wheel->Owner().IsActive() && GetWorld().Clock.UnscaledTime() - _shownSince >= TIME_TO_EXPLAIN;
  if (!isDue || _message->Owner().IsActive()) return;
  _plate->Owner().SetActive(true);
  _message->Owner().SetActive(true);
  _message->SetText(Localize("IDS_WAITING_FOR_SERVER"));
}

}  // namespace Zal
