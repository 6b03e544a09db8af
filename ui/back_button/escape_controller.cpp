#include "ui/back_button/escape_controller.h"

#include <algorithm>

#include "engine/device/device.h"
#include "engine/interface/interface_input.h"
#include "events/game_state_events.h"
#include "session/states/game_state_controller.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {

namespace {

// Their systems show an ended game's last picture for a while.
bool EndsBadlyFromFullScene(std::string model) {
  std::ranges::transform(model, model.begin(),
                         [](unsigned char letter) { return char(std::tolower(letter)); });
  return model.find("motorola") != model.npos || model.find("xiaomi") != model.npos;
}

}  // namespace

void EscapeController::OnCreated() {
  if (PopupManager::IsValid()) PopupManager::Instance().AnswersBackButton = false;
  SetDefaultEscapeBehaviors();
  _listeners.Add(Engine::InterfaceInput::Of(GetWorld()).BackPressed, this, &EscapeController::OnBackPressed);
  _listeners.Add(EventDelegate::ExitGameDirectly, this, &EscapeController::ExitGame);
}

void EscapeController::OnBackPressed() {
  if (GameStateController::IsValid() && GameStateController::Instance().IsInCurrentState(GameState::None))
    return;
  const auto behavior = std::ranges::find_if(
      _escapeBehaviors, [](const EscapeBehavior& candidate) { return candidate.IsAvailable(); });
  if (behavior == _escapeBehaviors.end()) return;
  // It may replace the list.
  const std::function<void()> execute = behavior->Execute;
  execute();
}

void EscapeController::ExitGame() {
  if (EndsBadlyFromFullScene(GetWorld().Get<Engine::Device>().Identity.Model)) {
    Start(QuitFromEmptyScene());
  } else {
    Quit();
  }
}

Engine::Routine EscapeController::QuitFromEmptyScene() {
  if (LoadingScreenManager::IsValid()) LoadingScreenManager::Instance().ShowLoadingScreen(GameState::None);
  GetWorld().Scenes.Load(QUITTING_SCENE, Engine::LoadMode::Single).Forget();
  co_await Engine::NextFrame();
  Quit();
}

void EscapeController::Quit() {
  EventDelegate::FireLastChanceBeforeExitGame();
  GetWorld().Quit();
}

}  // namespace Zal
