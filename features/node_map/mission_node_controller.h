// A mission on a map: shows how far the player is with it, and starts it when he taps it.
#pragma once
#include "features/node_map/map_node.h"
#include "features/node_map/node_map_scene_strategy.h"

namespace Zal {

class NodeMapSceneController;

class MissionNodeController : public Engine::Component {
 public:
  static MissionNodeController& PlaceOn(NodeMapSceneController& map, Engine::Vector3 place);
  void Describe(Engine::Fields& fields) override { fields("_node", _node, Engine::OnSameObject{}); }

  // Inexistant shows the state that the mission really has. Another one stays until the node's animation has played.
  void Initialize(Engine::Ptr<MissionNodeStrategy> mission, int32_t index,
                  CampaignEntityState forcedState = CampaignEntityState::Inexistant);
  CampaignEntityState GetNodeState() const { return _state; }
  void RefreshVisual() { ShowState(_mission->GetState(), _mission->IsNext()); }

  // --- After a victory
  Engine::Routine PlayClearAnim();
  Engine::Routine PlayUnlockAnim();
  // As the mission really is, with its difficulties.
  void SetLastState();

  // --- For tutorials
  void SetEnabledForPresses(bool isEnabled) { _node->IsEnable = isEnabled; }
  void HideCTA(bool isHidden) { _node->SetPointerHidden(isHidden); }
  // The player has tapped it while the map could be used, before the mission begins.
  Engine::Event<> OnClick;

 private:
  void OnEnabled() override { _listeners.Add(_node->Clicked, this, &MissionNodeController::OnTapped); }
  void OnTapped();
  void ShowState(CampaignEntityState state, bool isNext);
  void ShowDifficulties(std::vector<CampaignEntityState> states);

  Engine::Ref<MapNode> _node;
  Engine::Ref<NodeMapSceneController> _map;
  Engine::Ptr<MissionNodeStrategy> _mission;
  CampaignEntityState _state = CampaignEntityState::Inexistant;
};

}  // namespace Zal
