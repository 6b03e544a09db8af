#include "features/isles/isle_map.h"

#include <algorithm>

#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/tween/animate.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/map/isle_data.h"
#include "engine/core/contains.h"
#include "engine/scene/world.h"
#include "events/campaign_events.h"
#include "events/game_state_events.h"
#include "events/start_up_events.h"
#include "features/isles/isle_dialogs.h"
#include "features/isles/isle_hud.h"
#include "features/isles/isle_reports.h"
#include "features/isles/isle_tickets.h"
#include "features/isles/isle_water_creature.h"
#include "features/isles/popup_isle_celebration.h"
#include "features/node_map/campaign_sfx_controller.h"
#include "features/node_map/node_map_land.h"
#include "features/node_map/widget_reward.h"
#include "features/rewards/reward_collect_controller.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/input_block.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

namespace {

constexpr float WAY_SECONDS = 0.6f, FLIGHT_SECONDS = 3.5f;
constexpr float NEAR = 42, FAR = 75;  // metres

bool IsBusy() {
  const bool isCollecting =
      RewardCollectController::IsValid() && RewardCollectController::Instance().IsCollecting();
  return isCollecting || PopupManager::Instance().IsPopupOpen();
}

Ptr<IsleNodeData> DataOf(const std::string& node) { return DataLink<IsleNodeData>(node).GetNoWarning(); }

// None on an isle without a hunt.
Ptr<CreatureStaticData> FindHunted(const std::vector<std::string>& nodes) {
  for (const std::string& node : nodes)
    if (const auto hunt = DataOf(node).As<DroneIsleNodeData>()) return hunt->CreatureData.GetNoWarning();
  return nullptr;
}

// What waits there, for the player to see at a glance.
std::string SymbolOf(const IsleNodeData& node) {
  if (dynamic_cast<const DroneIsleNodeData*>(&node)) return "<sprite=dart>";
  if (dynamic_cast<const ReviveIsleNodeData*>(&node)) return "<sprite=heart>";
  return "<sprite=attack>";
}

// A pool waits until the player needs it.
MapNode::Look LookOf(NodeStatus status, const std::string& node) {
  if (status == NodeStatus::Complete) return MapNode::Look::Done;
  if (status != NodeStatus::InProgress) return MapNode::Look::Closed;
  return DataOf(node).As<ReviveIsleNodeData>() ? MapNode::Look::Open : MapNode::Look::Next;
}

}  // namespace

void IsleMap::Describe(Engine::Fields& fields) {
  fields("_cameraController", _cameraController);
  fields("_path", _path);
  fields("_landRoot", _landRoot);
  fields("_nodeRoot", _nodeRoot);
}

void IsleMap::OnEnabled() {
  _settingsBefore = GetWorld().Get<Engine::RenderSettings>();
  Build();
  _listeners.Add(EventDelegate::IsleOfTrialsSceneLoadedEvent,
                 [] { LoadingScreenManager::Instance().CloseLoadingScreen(); });
  _listeners.Add(EventDelegate::IOTSaveRetrieved, [this](const auto&) {
    if (!_isArriving) Refresh({});
  });
  _listeners.Add(EventDelegate::DawnOfANewDay, [this](bool) {
    _newDay.Stop();
    _newDay = Start(TellOfNewDay());
  });
}

void IsleMap::OnDisabled() {
  _arrival.Stop();
  _newDay.Stop();
  GetWorld().Get<Engine::RenderSettings>() = _settingsBefore;
}

bool IsleMap::IsInteractive() const {
  return !_isArriving && !IsBusy() && !UIManager::IsPointerOverUiObject();
}

Engine::Ref<MapNode> IsleMap::FindNode(const std::string& node) const {
  const auto found = std::ranges::find(_ids, node);
  return found == _ids.end() ? Engine::Ref<MapNode>() : _nodes[static_cast<size_t>(found - _ids.begin())];
}

void IsleMap::Build() {
  const Isle isle = IsleOfTrialManager::Instance().Current();
  if (!isle.IsThere()) return;
  const auto& nodes = isle.Progress().NodeProgressionList;
  for (const auto& node : nodes) _ids.push_back(node.IOTNodeGuid);
  std::vector<std::vector<size_t>> next(_ids.size());
  for (size_t i = 0; i < _ids.size(); i++) {
    const auto data = DataOf(_ids[i]);
    if (!data) continue;
    for (const auto& child : data->Children) {
      const auto found = std::ranges::find(_ids, child.Guid);
      if (found != _ids.end()) next[i].push_back(static_cast<size_t>(found - _ids.begin()));
    }
  }
  const std::string& scene = isle.Data().SceneName;
  _plan = NodeMapPlan::MakeBranches(next, scene);
  NodeMapLand::AddTo(*_landRoot, _plan, scene);
  _path->Lay(_plan);
  for (size_t i = 0; i < _ids.size(); i++) AddNode(nodes[i], _plan.Places[i]);

  const auto outcome = IsleOfTrialManager::Instance().TakeOutcome();
  Refresh(outcome ? outcome->Opened : std::vector<std::string>());
  const auto open = std::ranges::find(nodes, NodeStatus::InProgress, &IOTNodeProgression::Status);
  _cameraController->Init([this] { return IsInteractive(); }, _plan.Bounds(), {});
  const auto tell = [this](IsleHud::View view) {
    return [this, view] {
      if (const auto hud = GetWorld().Find<IsleHud>()) hud->ShowView(view);
    };
  };
  _cameraController->SetZoomLevels({{NEAR, tell(IsleHud::View::Near)}, {FAR, tell(IsleHud::View::Far)}});
  LookAt(outcome ? outcome->Node : open != nodes.end() ? open->IOTNodeGuid : "", Move::Jump);
  // What he has just won is seen to change.
  if (const auto won = outcome && outcome->IsWon ? FindNode(outcome->Node) : nullptr)
    won->Show(LookOf(NodeStatus::InProgress, outcome->Node));
  if (const auto species = FindHunted(_ids)) IsleWaterCreature::PlaceBeside(*_landRoot, _plan, *species);
  _isArriving = true;
  _arrival = Start(Arrive(outcome));
}

// The first place for one that isn't there.
void IsleMap::LookAt(const std::string& node, Move how) {
  const auto found = std::ranges::find(_ids, node);
  const size_t place = found == _ids.end() ? 0 : static_cast<size_t>(found - _ids.begin());
  if (place >= _plan.Places.size()) return;
  if (how == Move::Jump) {
    _cameraController->MoveCameraToPosition(_plan.Places[place]);
  } else {
    _cameraController->GlideToPosition(_plan.Places[place]);
  }
}

void IsleMap::LookAtLastPlace() {
  const Isle isle = IsleOfTrialManager::Instance().Current();
  if (isle.IsThere()) LookAt(isle.Progress().LastCompletedNodeId, Move::Glide);
}

void IsleMap::AddNode(const IOTNodeProgression& progress, Engine::Vector3 place) {
  MapNode& node = MapNode::PlaceOn(*_nodeRoot, place);
  _nodes.emplace_back(node);
  const auto data = DataOf(progress.IOTNodeGuid);
  if (!data) return;
  node.SetTitle(SymbolOf(*data));
  node.SetMarks(data->Id);
  node.SetBoss(bool(data.As<BossIsleNodeData>()));
  if (progress.Status != NodeStatus::Complete) node.SetReward(FindWidgetReward(data->GetRewards()));
  _listeners.Add(node.Clicked, [this, id = progress.IOTNodeGuid] { OpenNode(id); });
}

void IsleMap::OpenNode(const std::string& node) {
  if (!IsInteractive()) return;
  CampaignSfxController::PlaySfx(&CampaignSfxData::MissionSelectSfx);
  LookAt(node, Move::Glide);
  IsleOfTrialManager::Instance().OpenNode(node);
}

void IsleMap::Refresh(const std::vector<std::string>& closed) {
  const Isle isle = IsleOfTrialManager::Instance().Current();
  if (!isle.IsThere()) return;
  const auto statusOf = [&](const std::string& node) {
    return Engine::Contains(closed, node) ? NodeStatus::Locked : isle.StatusOf(node);
  };
  for (size_t i = 0; i < _ids.size(); i++) {
    const NodeStatus status = statusOf(_ids[i]);
    _nodes[i]->Owner().SetActive(status != NodeStatus::Hidden);
    _nodes[i]->Show(LookOf(status, _ids[i]));
    _path->SetHidden(i, status == NodeStatus::Hidden);
  }
  for (size_t way = 0; way < _plan.Ways.size(); way++)
    _path->SetFill(way, statusOf(_ids[_plan.Ways[way].To]) == NodeStatus::Locked ? 0.0f : 1.0f);
}

// --- The player comes

Engine::Routine IsleMap::Arrive(std::optional<IsleOfTrialManager::Outcome> outcome) {
  const Isle isle = IsleOfTrialManager::Instance().Current();
  co_await Engine::Until([] { return !LoadingScreenManager::Instance().IsLoadingScreenActive(); });
  IsleReports::Open(isle);
  if (IsleDialogs::IsNew(isle)) co_await ShowIsle();
  co_await IsleDialogs::Tell(isle.Data().RootNode.Guid, IsleNodeTrigger::OnBecomeAvailable);
  if (outcome) {
    Engine::Routine showing = outcome->IsWon ? ShowVictory(*outcome) : ShowDefeat(*outcome);
    co_await std::move(showing);
  }
  _isArriving = false;
  Refresh({});
  if (outcome && outcome->IsRetrying) {
    IsleOfTrialManager::Instance().TryAgain(outcome->Node);
  } else if (!IsBusy()) {
    IsleTickets::TellOfFreeOnes();
  }
}

Engine::Routine IsleMap::ShowIsle() {
  const InputBlock wait("Isle being shown");
  AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Sfx_Isle_Opening"));
  const auto hud = GetWorld().Find<IsleHud>();
  if (hud) hud->SetAlpha(0);
  const Engine::Vector3 end = _plan.Places.back(), begin = _plan.Places.front();
  co_await Animate(FLIGHT_SECONDS, Easing::SineEaseInOut, [=, this](float share) {
    _cameraController->MoveCameraToPosition(Engine::Lerp(end, begin, share));
    if (hud) hud->SetAlpha(std::max(0.0f, 4 * share - 3));
  });
}

// What it has brought waits until he is here.
Engine::Routine IsleMap::ShowVictory(IsleOfTrialManager::Outcome outcome) {
  co_await IsleDialogs::Tell(outcome.Node, IsleNodeTrigger::OnCompletionWin);
  if (RewardCollectController::IsValid() && RewardCollectController::Instance().HasRewardToCollect())
    RewardCollectController::Instance().CollectAllRewards();
  co_await Engine::Until([] { return !IsBusy(); });
  if (const auto passed = FindNode(outcome.Node)) {
    CampaignSfxController::PlaySfx(&CampaignSfxData::MissionUnlockSfx);
    passed->SetReward(nullptr);
    co_await passed->ChangeTo(MapNode::Look::Done);
  }
  PopupIsleCelebration::Celebrate(IsleOfTrialManager::Instance().Current(), outcome.Node);
  co_await Engine::Until([] { return !IsBusy(); });
  co_await ShowWay(outcome.Opened);
}

Engine::Routine IsleMap::ShowWay(std::vector<std::string> opened) {
  const std::function<void(float)> fill = [this, &opened](float share) {
    for (size_t way = 0; way < _plan.Ways.size(); way++)
      if (Engine::Contains(opened, _ids[_plan.Ways[way].To])) _path->SetFill(way, share);
  };
  if (!opened.empty()) AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Sfx_Isle_Way_Gauge"));
  co_await Animate(WAY_SECONDS, Easing::QuartEaseOut, fill);
  for (const std::string& node : opened) {
    const auto place = FindNode(node);
    if (!place) continue;
    LookAt(node, Move::Glide);
    co_await place->ChangeTo(LookOf(NodeStatus::InProgress, node));
    co_await IsleDialogs::Tell(node, IsleNodeTrigger::OnBecomeAvailable);
  }
}

Engine::Routine IsleMap::ShowDefeat(IsleOfTrialManager::Outcome outcome) {
  co_await IsleDialogs::Tell(outcome.Node, IsleNodeTrigger::OnCompletionLoss);
}

Engine::Routine IsleMap::TellOfNewDay() {
  const std::function<bool()> isFree = [this] { return !_isArriving && !IsBusy(); };
  co_await Engine::Until(isFree);
  IsleTickets::TellOfFreeOnes();
}

}  // namespace Zal
