#include "map/drone/drone_session.h"

#include "commands/framework/ask.h"
#include "commands/map/drone_messages.h"
#include "commands/map/drone_scores.h"
#include "engine/scene/world.h"
#include "events/reward_events.h"
#include "events/session_events.h"
#include "events/shell_events.h"
#include "features/rewards/reward_collect_controller.h"
#include "map/drone/interrupted_hunt.h"
#include "session/player/player_save.h"
#include "session/states/current_state.h"
#include "session/states/game_state_controller.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {

using Engine::Ptr;
using Engine::Task;

namespace {

constexpr const char* FOCUS_POPUP = "PopupRadarDinoFocus";

bool IsAboveLimit(const DroneLaunch& launch) {
  const auto& played = PlayerSave::Instance().DroneSessionLimitPerEvent;
  const auto count = played.find(launch.EventTrackingId);
  return launch.EventLimit > 0 && count != played.end() && count->second >= launch.EventLimit;
}

void OpenScene(const Ptr<DroneLaunch>& launch) {
  LoadingScreenManager::Instance().ShowLoadingScreen(GameState::Drone);
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(DroneLaunch::PARAMETER, launch);
  parameters->addParam<Engine::Ptr<CreatureStaticData>>("radarDinoStaticData", launch->Species);
  parameters->addParam(GameStateController::USE_INTERSECTION_SCENE, true);
  GameStateController::Instance().ChangeState(GameState::Drone, parameters);
}

// The server may know more of it than the map.
Task<> LookWhetherPlaceIsEmpty(Ptr<DroneLaunch> launch) {
  co_await Ask(DroneGetSpawnLocationLockTime_Request());
  if (launch->WhenCollected) launch->WhenCollected();
}

// Only the world holds the source: when it ends, so does whoever waits.
Task<> WhenRewardsAreSeen() {
  struct Return {
    Engine::Listeners Listeners;
  };
  const Engine::TaskSource<> seen;
  auto& waiting = Engine::World::Current().Get<Return>().Listeners;
  waiting.Clear();
  waiting.Add(EventDelegate::RewardCollectFinished, [seen] { seen.SetResult(); });
  if (!RewardCollectController::Instance().HasRewardToCollect()) seen.SetResult();
  return seen.GetTask();
}

// The main menu shows what was won as soon as it is there.
Task<> ReturnToMap() {
  const Task<> seen = WhenRewardsAreSeen();
  co_await GameStateController::GoToRadar(true);
  co_await seen;
}

}  // namespace

Task<> PlayDrone(Ptr<DroneLaunch> launch) {
  // The server knows one hunt at a time: it would forget one of which it hasn't heard yet.
  const bool hasBrought = co_await InterruptedHunt::TellAgain();
  const auto started = co_await Ask(DroneStart_Request::For(*launch->Spawn));
  // Its buttons have waited for this.
  if (PopupManager::Instance().IsPopupOpen(FOCUS_POPUP)) PopupManager::Instance().Close(FOCUS_POPUP);
  if (!HasSucceeded(started)) {
    LogWrapper::LogError("The drone can't start.");
    // It was after this creature before: nothing has gone wrong, its DNA is there at last.
    if (!hasBrought) {
      EventDelegate::TellFailure();
    } else if (auto& rewards = RewardCollectController::Instance(); rewards.HasRewardToCollect()) {
      rewards.CollectAllRewards();
    }
    co_await LookWhetherPlaceIsEmpty(launch);
    co_return;
  }
  if (IsAboveLimit(*launch)) {
    LogWrapper::LogError("Player above limit for this event hunt");
    co_return;
  }
  EventDelegate::FireShouldShowNetworkPopup(false);
  OpenScene(launch);
  const Task<> played = launch->Played.GetTask();
  launch = nullptr;  // the game has it now: who never ends can't keep this waiting for ever
  try {
    co_await played;
  } catch (const std::exception& failure) {
    LogWrapper::LogError(std::string("The drone's report failed: ") + failure.what());
    EventDelegate::TellFailure();
  }
  // It may have been loaded anew since, and report only now.
  if (!IsAt(GameState::Drone)) co_return;
  co_await ReturnToMap();
}

}  // namespace Zal
