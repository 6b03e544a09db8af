#include "features/tutorials/steps/return_to_lab.h"

#include "core/util/localize.h"
#include "creatures/cards/roster_global_state.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/tutorials/return_to_lab.h"
#include "engine/device/device.h"
#include "engine/files/preferences.h"
#include "engine/scene/world.h"
#include "events/drone_events.h"
#include "features/navigation/navigation_steps.h"
#include "features/rewards/reward_collect_controller.h"
#include "session/player/player_save.h"
#include "session/states/current_state.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {

namespace {

bool IsFreeOnMap() {
  return IsAt(GameState::MainMenu) && !LoadingScreenManager::Instance().IsLoadingScreenActive() &&
         !RewardCollectController::Instance().IsUnderWay() && !PopupManager::Instance().IsPopupOpen();
}

// Who goes elsewhere instead has something else in mind.
Engine::Routine WaitOnMap() {
  constexpr double PATIENCE = 30;  // seconds
  const Engine::Clock& clock = Engine::World::Current().Clock;
  const double end = clock.UnscaledTime() + PATIENCE;
  while (!IsFreeOnMap() && clock.UnscaledTime() < end) co_await Engine::NextFrame();
  if (IsFreeOnMap()) CallToActionReturnLab::ShowPopup();
}

}  // namespace

void CallToActionReturnLab::ShowPopup() {
  Engine::World& world = Engine::World::Current();
  const auto rules = GetConfiguration<CallToActionReturnLabConfiguration>();
  if (!rules || !world.Get<Engine::Device>().IsPlayerThere()) return;
  const std::string key = std::to_string(RunningGame::Current().AccountId()) + "_CtAReturnLabCount";
  Engine::Preferences& preferences = world.Get<Engine::Preferences>();
  const int64_t shown = preferences.GetInteger(key);
  const auto owned = std::ssize(PlayerSave::Instance().OwnedCreatures());
  const auto ready = std::ssize(PlayerSave::Instance().GetReadyToCreateCreatureList());
  if (shown >= rules->ShowPopupCount || owned >= rules->TotalCreature || owned + ready < rules->TotalCreature)
    return;
  preferences.SetInteger(key, shown + 1);
  PopupManager::Instance().Show(PopupCallToActionReturnLab::POPUP_ID);
}

void CallToActionReturnLab::OnEnabled() {
  _listeners.Add(EventDelegate::BackFromDrone, [this] { Start(WaitOnMap()); });
}

void PopupCallToActionReturnLab::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_collectionButton", _collectionButton);
  fields("_closeButton", _closeButton);
}

void PopupCallToActionReturnLab::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_RETURN_TO_LAB"));
  _message->SetText(Localize("IDS_RETURN_TO_LAB_DESC"));
  SetLabel(*_collectionButton, Localize("IDS_RETURN_TO_LAB_GO"));
  CloseOnClick(_collectionButton,
               [] { RosterNavigationOpenToSection::Perform(RosterSection::Create).Forget(); });
  CloseOnClick(_closeButton);
}

}  // namespace Zal
