// The map of a trial isle: its places, the ways between them, and how far the player has come. It shows by itself what his last
// battle or hunt has opened.
#pragma once
#include <vector>

#include "engine/rendering/render_settings.h"
#include "features/isles/isle_of_trial_manager.h"
#include "features/node_map/draggable_camera_controller_2d.h"
#include "features/node_map/map_node.h"
#include "features/node_map/node_path.h"

namespace Zal {

class IsleMap : public Engine::Component {
 public:
  // Each isle's record names one. One of a later game has the first.
  static constexpr const char* SCENES[] = {"Isle_TidalShelf", "Isle_StormReef"};

  void Describe(Engine::Fields& fields) override;

  // None for a place that isn't on the isle.
  Engine::Ref<MapNode> FindNode(const std::string& node) const;
  bool IsInteractive() const;
  // He is still being shown what is new.
  bool IsArriving() const { return _isArriving; }
  // To the place that the player has passed last, or to the first one.
  void LookAtLastPlace();

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void Build();
  void AddNode(const IOTNodeProgression& progress, Engine::Vector3 place);
  // The places that have just opened are shown closed at first.
  void Refresh(const std::vector<std::string>& closed);
  enum class Move { Jump, Glide };
  void LookAt(const std::string& node, Move how);
  void OpenNode(const std::string& node);

  Engine::Routine Arrive(std::optional<IsleOfTrialManager::Outcome> outcome);
  // The camera flies over the isle, from its end to where the player begins.
  Engine::Routine ShowIsle();
  Engine::Routine ShowVictory(IsleOfTrialManager::Outcome outcome);
  Engine::Routine ShowWay(std::vector<std::string> opened);
  Engine::Routine ShowDefeat(IsleOfTrialManager::Outcome outcome);
  // Once the player has nothing else before him.
  Engine::Routine TellOfNewDay();

  Engine::Ref<DraggableCameraController2d> _cameraController;
  Engine::Ref<NodePath> _path;
  Engine::Ref<Engine::SceneObject> _landRoot, _nodeRoot;
  NodeMapPlan _plan;
  std::vector<std::string> _ids;
  std::vector<Engine::Ref<MapNode>> _nodes;
  bool _isArriving = false;
  Engine::RoutineHandle _arrival, _newDay;
  Engine::RenderSettings _settingsBefore;
};

}  // namespace Zal
