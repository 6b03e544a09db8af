#include "features/node_map/node_map_scene_controller.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"
#include "core/tween/animate.h"
#include "engine/interface/canvas_group.h"
#include "engine/scene/world.h"
#include "events/campaign_events.h"
#include "events/game_state_events.h"
#include "features/node_map/campaign_sfx_controller.h"
#include "features/node_map/loading_gate.h"
#include "features/node_map/node_map_land.h"
#include "features/rewards/reward_collect_controller.h"
#include "fx/interface/confetti.h"
#include "session/states/game_state_controller.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

using Move = DraggableCameraController::Move;

namespace {

constexpr double PAUSE_AFTER_REWARDS = 0.75;  // seconds
constexpr float WAY_SECONDS = 0.5f, CELEBRATION_SECONDS = 5;

// The mascot may speak beside the map.
bool IsCovered() {
  const auto popup =
      PopupManager::Instance().IsPopupOpen() ? PopupManager::Instance().GetLastPopupOpened() : nullptr;
  const auto group = popup ? popup->Get<Engine::CanvasGroup>() : nullptr;
  return popup && (!group || group->BlocksRaycasts);
}

bool IsCollectingRewards() {
  return RewardCollectController::IsValid() && RewardCollectController::Instance().IsCollecting();
}

}  // namespace

void NodeMapSceneController::Describe(Engine::Fields& fields) {
  fields("_cameraController", _cameraController);
  fields("_path", _path);
  fields("_landRoot", _landRoot);
  fields("_nodeRoot", _nodeRoot);
}

void NodeMapSceneController::OnEnabled() {
  _settingsBefore = GetWorld().Get<Engine::RenderSettings>();
  _listeners.Add(EventDelegate::NodeMapLoadingEndedEvent, this, &NodeMapSceneController::InitializeScene);
}

void NodeMapSceneController::OnDisabled() {
  _flow.Stop();
  GetWorld().Get<Engine::RenderSettings>() = _settingsBefore;
}

bool NodeMapSceneController::IsInteractive() const {
  return !_isInMissionUnlockFlow && GameStateController::Instance().IsInNodeMapState() && !IsCovered() &&
         !IsCollectingRewards() && !UIManager::IsPointerOverUiObject();
}

// --- Building it

void NodeMapSceneController::Clear() {
  _flow.Stop();
  _isInMissionUnlockFlow = false;
  _missionNodes.clear();
  for (const auto& root : {_landRoot, _nodeRoot}) {
    for (Engine::SceneObject* const thing : root->Children()) GetWorld().DestroyNow(*thing);
  }
}

void NodeMapSceneController::InitializeScene() {
  Clear();
  const auto& maps = GetWorld().Get<NodeMaps>().ByState;
  const auto make = maps.find(GameStateController::Instance().GetState());
  if (make == maps.end()) return LogWrapper::LogError("NodeMapSceneController: Invalid state");
  _strategy = make->second();
  _unlock = _strategy->GetUnlock();
  const bool isValid = _strategy->DataIsValid() && _strategy->GetNodeCount() > 0;
  const std::string scene = _strategy->GetSceneName();
  const auto plan =
      NodeMapPlan::MakeTrail(isValid ? static_cast<size_t>(_strategy->GetNodeCount()) : 0, scene);
  NodeMapLand::AddTo(*_landRoot, plan, scene);
  _path->Lay(plan);
  _cameraController->Init(plan, [this] { return IsInteractive(); });
  if (isValid) {
    _path->SetTrailFill(FillAtFirst());
    AddNodes(plan);
    ScrollToNode(_strategy->GetInitialScrollIndex(), Move::Jump);
  }
  _strategy->PostInitializeScene();
  _flow = Start(ShowWhatWasWon());
}

void NodeMapSceneController::AddNodes(const NodeMapPlan& plan) {
  using State = CampaignEntityState;
  for (int32_t i = 0; i < std::ssize(plan.Places); i++) {
    auto& node = MissionNodeController::PlaceOn(*this, plan.Places[static_cast<size_t>(i)]);
    // What has just been won is seen to change.
    const State forced = i == _unlock.Start ? State::Unlocked
                         : i == _unlock.End ? State::Locked
                                            : State::Inexistant;
    node.Initialize(_strategy->MakeNode(i), i, forced);
    node.Sibling<MapNode>().SetBoss(_strategy->IsBossNode(i));
    _missionNodes.emplace_back(node);
  }
}

// Up to the last node that the player has reached.
float NodeMapSceneController::FillAtFirst() const {
  if (_unlock.Start != _unlock.End) return float(_unlock.Start);
  const int32_t locked = _strategy->GetFirstLockedNodeIndex();
  return float((locked < 0 ? _strategy->GetNodeCount() : locked) - 1);
}

void NodeMapSceneController::ScrollToNode(int32_t index, Move how) {
  _cameraController->MoveCameraToPosition(float(index), how);
}

void NodeMapSceneController::DisableMissionNodes(int32_t nodeIndexException) {
  for (int32_t i = 0; i < std::ssize(_missionNodes); i++) {
    MissionNodeController& node = *_missionNodes[static_cast<size_t>(i)];
    node.SetEnabledForPresses(i == nodeIndexException);
    node.HideCTA(i != nodeIndexException);
  }
}

// --- What the player has won

Engine::Routine NodeMapSceneController::ShowWhatWasWon() {
  const Engine::Ref<LoadingGate> gate = GetWorld().Find<LoadingGate>();
  while (gate && gate->IsShut()) co_await Engine::NextFrame();
  if (IsCollectingRewards()) {
    while (IsCollectingRewards()) co_await Engine::NextFrame();
    co_await Engine::Seconds(PAUSE_AFTER_REWARDS);
  }
  if (_unlock.Start >= 0 && _unlock.Start < std::ssize(_missionNodes)) co_await UnlockNextNode();
  _strategy->OnUnlockShown();
}

Engine::Routine NodeMapSceneController::UnlockNextNode() {
  _isInMissionUnlockFlow = true;
  MissionNodeController& won = *_missionNodes[static_cast<size_t>(_unlock.Start)];
  CampaignSfxController::PlaySfx(&CampaignSfxData::MissionUnlockSfx);
  co_await won.PlayClearAnim();
  EventDelegate::FireCampaignNodeAnimationExitedEvent();
  won.SetLastState();
  if (_unlock.End >= std::ssize(_missionNodes)) {
    Celebrate();
  } else if (_unlock.End != _unlock.Start) {
    co_await GoToNode(_unlock.Start, _unlock.End);
  }
  _isInMissionUnlockFlow = false;
}

Engine::Routine NodeMapSceneController::GoToNode(int32_t start, int32_t end) {
  ScrollToNode(end);
  const std::function<void(float)> fill = [this, start, end](float share) {
    _path->SetTrailFill(Engine::Lerp(float(start), float(end), share));
  };
  co_await Animate(WAY_SECONDS, Easing::QuartEaseOut, fill);
  MissionNodeController& opened = *_missionNodes[static_cast<size_t>(end)];
  co_await opened.PlayUnlockAnim();
  EventDelegate::FireCampaignNodeAnimationExitedEvent();
  opened.SetLastState();
}

void NodeMapSceneController::Celebrate() {
  CampaignSfxController::PlaySfx(&CampaignSfxData::CampaignEndCelebrationSfx);
  Engine::SceneObject& party = Owner().AddChild("Celebration");
  party.Add<Engine::Canvas>().SetSortingLayer("Error");  // over the list of chapters, which opens meanwhile
  Engine::SceneObject& paper = party.AddChild("Confetti");
  Engine::RectOf(paper).Stretch();
  paper.Add<Confetti>().Fall();
  GetWorld().Destroy(party, CELEBRATION_SECONDS);
}

}  // namespace Zal
