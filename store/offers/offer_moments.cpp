#include "store/offers/offer_moments.h"

#include "base/values/units_of_time.h"
#include "core/prefs/local_data_manager.h"
#include "data/framework/running_game.h"
#include "engine/device/device.h"
#include "features/rewards/reward_collect_controller.h"
#include "session/player/player_save.h"
#include "session/states/current_state.h"
#include "session/states/game_state_controller.h"
#include "session/time/network_timer.h"
#include "ui/main_menu/main_menu_sequencer.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

namespace {

std::string EntryName() { return std::to_string(RunningGame::Current().AccountId()) + "_LastOffer"; }

bool IsFreeIn(GameState state) {
  return RunningGame::Current().IsTutorialComplete() && GameStateController::IsValid() && IsAt(state) &&
         !PopupManager::Instance().IsPopupOpen() && !RewardCollectController::Instance().IsUnderWay();
}

}  // namespace

bool OfferMoments::MayOffer() {
  if (!Engine::World::Current().Get<Engine::Device>().IsPlayerThere() ||
      !RunningGame::Current().IsTutorialComplete() || !NetworkTimer::IsServerTimeAvailable())
    return false;
  const int64_t now = NetworkTimer::GetServerTime();
  return now - PlayerSave::Instance().PlayerStatus->FirstLoginDate >= Orvex::MS_PER_DAY &&
         now - LocalDataManager::Instance().LoadLongEntry(EntryName(), 0) >= Orvex::MS_PER_HOUR;
}

void OfferMoments::Remember() {
  LocalDataManager::Instance().SaveSingleEntry(EntryName(), NetworkTimer::GetServerTime());
}

// When the main menu opens, its own steps come first.
bool OfferMoments::IsPlayerFree() {
  return !MainMenuSequencer::IsUnderWay() && IsFreeIn(GameState::MainMenu);
}

// He may be doing something already.
bool OfferMoments::IsPlayerFreeIn(GameState state) {
  return IsFreeIn(state) && !LoadingScreenManager::Instance().IsLoadingScreenActive() &&
         !UIManager::Instance().IsInputsAllBlocked();
}

void OfferMoments::Wait(std::function<void()> offer, bool isForSheet) {
  _offer = std::move(offer);
  _isForSheet = isForSheet;
  _freeSince = GetWorld().Clock.UnscaledTime();
}

// He has a moment to see where he is.
void OfferMoments::OnFrame() {
  constexpr double SECONDS = 1;
  if (!_offer) return;
  const double now = GetWorld().Clock.UnscaledTime();
  if (!IsPlayerFree() && !(_isForSheet && IsPlayerFreeIn(GameState::CharacterSheet))) _freeSince = now;
  if (now - _freeSince < SECONDS) return;
  const auto offer = std::exchange(_offer, nullptr);
  if (!MayOffer()) return;
  offer();
  // Nothing opens where he can't have it any more.
  if (PopupManager::Instance().IsPopupOpen()) Remember();
}

}  // namespace Zal
