// The map of the campaign and of tours: missions along a trail through a land. It is built anew whenever the game state's
// scene has loaded, and whenever somebody raises EventDelegate::NodeMapLoadingEndedEvent because there is something else to
// show. What it shows is said by the strategy of the present game state (node_map_scene_strategy.h).
#pragma once
#include "engine/rendering/render_settings.h"
#include "features/node_map/draggable_camera_controller.h"
#include "features/node_map/mission_node_controller.h"
#include "features/node_map/node_path.h"

namespace Zal {

class NodeMapSceneController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

  void InitializeScene();
  // It may lie beyond the ends.
  void ScrollToNode(int32_t index,
                    DraggableCameraController::Move how = DraggableCameraController::Move::Glide);

  // In their order along the trail.
  const std::vector<Engine::Ref<MissionNodeController>>& MissionNodes() const { return _missionNodes; }
  // Leaves one node to tap, for tutorials. None of them for -1.
  void DisableMissionNodes(int32_t nodeIndexException);

  // The player sees what he has won, and how the next node opens if one does. The map can't be used meanwhile.
  bool IsInMissionUnlockFlow() const { return _isInMissionUnlockFlow; }
  // Nothing lies over the map, and nothing moves by itself.
  bool IsInteractive() const;

  Engine::SceneObject& NodeRoot() const { return *_nodeRoot; }

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void Clear();
  void AddNodes(const NodeMapPlan& plan);
  float FillAtFirst() const;
  Engine::Routine ShowWhatWasWon();
  Engine::Routine UnlockNextNode();
  Engine::Routine GoToNode(int32_t start, int32_t end);
  void Celebrate();

  Engine::Ref<DraggableCameraController> _cameraController;
  Engine::Ref<NodePath> _path;
  Engine::Ref<Engine::SceneObject> _landRoot, _nodeRoot;
  std::vector<Engine::Ref<MissionNodeController>> _missionNodes;
  Engine::Ptr<NodeMapSceneStrategy> _strategy;
  NodeMapSceneStrategy::Unlock _unlock;
  bool _isInMissionUnlockFlow = false;
  Engine::RoutineHandle _flow;
  Engine::RenderSettings _settingsBefore;
};

}  // namespace Zal
