#include "store/offers/offer_moments.h"

#include "core/prefs/local_data_manager.h"
#include "data/framework/running_game.h"
#include "engine/device/device.h"
#include "features/rewards/reward_collect_controller.h"
#include "session/player/player_save.h"
#include "session/states/game_state_controller.h"
#include "session/time/network_timer.h"
#include "ui/main_menu/main_menu_sequencer.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

namespace {

constexpr int64_t HOUR = 3'600'000, DAY = 24 * HOUR;

std::string Key() { return std::to_string(RunningGame::Current().AccountId()) + "_LastOffer"; }

bool IsFreeIn(GameState state) {
  return RunningGame::Current().IsTutorialComplete() && GameStateController::IsValid() &&
         GameStateController::Instance().IsInCurrentState(state) && !PopupManager::Instance().IsPopupOpen() &&
         !RewardCollectController::Instance().IsUnderWay();
}

// He may be raising the creature already.
bool IsFreeInSheet() {
  return IsFreeIn(GameState::CharacterSheet) && !LoadingScreenManager::Instance().IsLoadingScreenActive() &&
         !UIManager::Instance().IsInputsAllBlocked();
}

}  // namespace

bool OfferMoments::MayOffer() {
  const bool isPlayerThere = !Engine::World::Current().Get<Engine::Device>().TestLab.IsRunning();
  if (!isPlayerThere || !RunningGame::Current().IsTutorialComplete() ||
      !NetworkTimer::IsServerTimeAvailable())
    return false;
  const int64_t now = NetworkTimer::GetServerTime();
  return now - PlayerSave::Instance().PlayerStatus->FirstLoginDate >= DAY &&
         now - LocalDataManager::Instance().LoadLongEntry(Key(), 0) >= HOUR;
}

void OfferMoments::Remember() {
  LocalDataManager::Instance().SaveSingleEntry(Key(), NetworkTimer::GetServerTime());
}

// When the main menu opens, its own steps come first.
bool OfferMoments::IsPlayerFree() {
  return !MainMenuSequencer::IsUnderWay() && IsFreeIn(GameState::MainMenu);
}

void OfferMoments::Wait(std::function<void()> offer, bool isForSheet) {
  _offer = std::move(offer);
  _isForSheet = isForSheet;
  if (isForSheet) _freeSince = GetWorld().Clock.UnscaledTime();
}

// He has a moment to see where he is.
void OfferMoments::OnFrame() {
  constexpr double SECONDS = 1;
  if (!_offer) return;
  const double now = GetWorld().Clock.UnscaledTime();
  if (!IsPlayerFree() && !(_isForSheet && IsFreeInSheet())) _freeSince = now;
  if (now - _freeSince < SECONDS) return;
  const auto offer = std::exchange(_offer, nullptr);
  if (!MayOffer()) return;
  Remember();
  offer();
}

}  // namespace Zal
