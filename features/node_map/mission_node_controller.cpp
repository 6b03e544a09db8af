#include "features/node_map/mission_node_controller.h"

#include "engine/scene/template.h"
#include "features/node_map/campaign_sfx_controller.h"
#include "features/node_map/node_map_scene_controller.h"
#include "features/node_map/state_mark.h"

namespace Zal {

using State = CampaignEntityState;

namespace {

MapNode::Look LookOf(State state, bool isNext) {
  switch (state) {
    case State::Cleared:
    case State::Completed:
      return MapNode::Look::Done;
    case State::Unlocked:
      return isNext ? MapNode::Look::Next : MapNode::Look::Open;
    default:
      return MapNode::Look::Closed;
  }
}

}  // namespace

MissionNodeController& MissionNodeController::PlaceOn(NodeMapSceneController& map, Engine::Vector3 place) {
  auto& node = Engine::Instantiate(Engine::Template<MissionNodeController>(), &map.NodeRoot());
  node.Owner().LocalPosition = place;
  node._map = map;
  return node;
}

void MissionNodeController::Initialize(Engine::Ptr<MissionNodeStrategy> mission, int32_t index,
                                       State forcedState) {
  _mission = std::move(mission);
  _node->SetTitle(std::to_string(index + 1));
  if (forcedState == State::Inexistant) return SetLastState();
  ShowState(forcedState, forcedState == State::Unlocked);
  _node->SetReward(_mission->GetWidgetReward());
  ShowDifficulties({});
}

void MissionNodeController::SetLastState() {
  RefreshVisual();
  _node->SetReward(_mission->GetWidgetReward());
  ShowDifficulties(_mission->GetDifficultyStates());
}

void MissionNodeController::ShowState(State state, bool isNext) {
  _state = state;
  _node->Show(LookOf(state, isNext));
}

void MissionNodeController::ShowDifficulties(std::vector<State> states) {
  std::string stars;
  for (const State state : states) stars += MarkOf(state);
  // One alone is only told apart from those that have goals left.
  const bool isWon = states.size() == 1 && (states[0] == State::Cleared || states[0] == State::Completed);
  _node->SetMarks(states.size() > 1 ? stars
                  : isWon ? MarkOf(states[0] == State::Completed ? State::Completed : State::Unlocked)
                          : "");
}

Engine::Routine MissionNodeController::PlayClearAnim() {
  _state = State::Cleared;
  return _node->ChangeTo(MapNode::Look::Done);
}

Engine::Routine MissionNodeController::PlayUnlockAnim() {
  _state = State::Unlocked;
  return _node->ChangeTo(MapNode::Look::Next);
}

void MissionNodeController::OnTapped() {
  if (!_mission || !_map || !_map->IsInteractive()) return;
  OnClick.Raise();
  CampaignSfxController::PlaySfx(&CampaignSfxData::MissionSelectSfx);
  _mission->StartMissionFlow();
}

}  // namespace Zal
