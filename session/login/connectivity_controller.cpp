#include "session/login/connectivity_controller.h"

#include <algorithm>

#include "engine/scene/world.h"
#include "events/session_events.h"
#include "session/login/login_manager.h"
#include "session/states/game_state_controller.h"

namespace Zal {

namespace {
constexpr double PATIENCE = 2;  // seconds
}

void ConnectivityController::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_wheel", _wheel);
}

void ConnectivityController::ArrangeTemplate() {
  _canvas->Canvas().SetSortingLayer("MenuOverlay");
  _wheel->IsRaycastTarget = false;
  // Below the middle, where screens have their texts.
  Engine::RectOf(*this).Stretch();
  Engine::RectOf(*_wheel).SetAnchors({0.5f, 0.25f}, {0.5f, 0.25f});
  Engine::RectOf(*_wheel).SetSizeDelta({120, 120});
  Hide();
}

void ConnectivityController::OnCreated() {
  using namespace EventDelegate;
  _listeners.Add(GameServerMessageSentEvent, this, &ConnectivityController::OnMessageSent);
  _listeners.Add(UserTryingToReconnect, this, &ConnectivityController::OnTryingToReconnect);
  _listeners.Add(OpenInternetDisconnectedPopup, this, &ConnectivityController::Hide);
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
    Hide();
  }
  if (!isConnected && IsComingBack()) {
    WaitToBeConnected();
    OnMessageSent();
  }
  if (_messageSent && GetWorld().Clock.UnscaledTime() - *_messageSent >= PATIENCE) Show();
}

// A session that breaks off while the player plays. Of one that is lost for good he is told.
bool ConnectivityController::IsComingBack() {
  return LoginManager::IsValid() && !LoginManager::Instance().LastExceptionReceived &&
         !GameStateController::Instance().IsInCurrentState(GameState::Bootstrap);
}

void ConnectivityController::Show() {
  const auto isLoaded = [this](const std::string& scene) { return GetWorld().Scenes.Find(scene) != nullptr; };
  if (std::ranges::any_of(DisabledScenes, isLoaded)) return;
  const bool isTold =
      LoginManager::IsValid() && (LoginManager::Instance().IsInternetDisconnectedPopupCurrentlyShown ||
                                  LoginManager::Instance().IsNetworkErrorPopupCurrentlyShown);
  _wheel->Owner().SetActive(!isTold);
}

}  // namespace Zal
