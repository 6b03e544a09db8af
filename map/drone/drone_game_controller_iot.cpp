#include "map/drone/drone_game_controller_iot.h"

#include "base/json/indented_json.h"
#include "base/json/json_mapper.h"
#include "base/values/text.h"
#include "core/params/parameters.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/map/isle_config.h"
#include "data/records/map/isle_data.h"
#include "data/records/map/isle_objective.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "engine/scene/world.h"
#include "events/debug_menu_events.h"
#include "events/drone_events.h"
#include "events/game_state_events.h"
#include "events/session_events.h"
#include "map/drone/drone_records.h"
#include "map/drone/isle_drone_ui_controller.h"
#include "session/states/game_state_controller.h"
#include "ui/shell/loading_screen_drone.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/widgets/previews/isle_sign.h"

namespace Zal {

using Outcome = std::optional<IsleDroneResult>;

namespace {

// For the loading screen, each with its picture.
std::string DescribeGoals(const DroneIsleNodeData& node) {
  std::vector<std::string> lines;
  const auto tier = node.GetFirstTier();
  for (const auto& goal : tier ? tier->DroneRequirements : std::vector<Ptr<IOTSpecialObjectiveData>>()) {
    const IsleSign::Meaning meaning = IsleSign::Of(goal);
    const std::string picture = meaning.Picture ? meaning.Picture->NameWithinBundle() : "mission";
    lines.push_back("<sprite=" + picture.substr(0, picture.rfind('.')) + "> " + meaning.Text);
  }
  return Orvex::Join(lines, "\n");
}

void GoHunting(const Engine::Ptr<IsleDroneLaunch>& launch) {
  Engine::World::Current().Get<HuntGoals>().Text = DescribeGoals(*launch->Node);
  LoadingScreenManager::Instance().ShowLoadingScreen(GameState::IotDrone);
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(IsleDroneLaunch::PARAMETER, launch);
  parameters->addParam<Engine::Ptr<CreatureStaticData>>("radarDinoStaticData", launch->Species);
  parameters->addParam<std::string>("eventTrackingId", launch->EventTrackingId);
  parameters->addParam(GameStateController::USE_INTERSECTION_SCENE, true);
  GameStateController::Instance().ChangeState(GameState::IotDrone, parameters);
}

}  // namespace

Engine::Task<Outcome> PlayIsleDrone(Engine::Ptr<IsleDroneLaunch> launch) {
  EventDelegate::FireShouldShowNetworkPopup(false);
  GoHunting(launch);
  const Engine::Task<Outcome> played = launch->Played.GetTask();
  launch = nullptr;  // the game has it now: who never ends can't keep this waiting for ever
  const Outcome result = co_await played;
  EventDelegate::FireShouldShowNetworkPopup(true);
  co_return result;
}

void DroneGameControllerIot::OnEnabled() {
  DroneGameControllerBase::OnEnabled();
  _listeners.Add(EventDelegate::IotDroneWinCheat, this, &DroneGameControllerIot::Win);
  _listeners.Add(EventDelegate::IotDroneDoneLoading, [this](const Engine::Ptr<Parameters>& parameters) {
    Init(parameters->getParam(IsleDroneLaunch::PARAMETER));
  });
}

void DroneGameControllerIot::Init(const Engine::Ptr<IsleDroneLaunch>& launch) {
  _launch = launch;
  const auto isles = GetConfiguration<IsleConfig>();
  const float seconds =
      isles && isles->DroneSessionDuration >= 1 ? std::floor(isles->DroneSessionDuration) : 60;
  _mostHits = isles ? isles->MaxDroneHitsPerSession : 0;
  SetUp({.Species = launch->Species,
         .Darts = Held(SorvelResourceType::Dart),
         .PremiumDarts = Held(SorvelResourceType::PremiumDart),
         .BatteryLife = seconds,
         .DnaCap = launch->Species->Rarity()->DroneData.GetOrDefault()->DnaCap()});
  if (const Ptr<DroneNodeTierData> tier = launch->Node->GetFirstTier())
    _objectives.Begin(tier->DroneRequirements);
  UpdateObjectives();
  LoadingScreenManager::Instance().CloseLoadingScreen();
  RecordStart();
}

void DroneGameControllerIot::UpdateObjectives() {
  const bool isOver = _objectives.Update({.Dna = _dna,
                                          .DirectHits = _hits.Centre,
                                          .DirectHitsInARow = _hits.InARow,
                                          .DartsFired = DartsFired()});
  if (const auto hud = GetWorld().Find<IsleDroneUiController>()) hud->SetObjectives(_objectives.Results());
  const bool isLastHit = _mostHits > 0 && _hits.Centre + _hits.Others >= _mostHits;
  if (isOver || isLastHit) EndWhenDartHasLanded();
}

void DroneGameControllerIot::Win(int32_t dna, int32_t darts, int32_t hits, int32_t directHits,
                                 int32_t directHitsInARow) {
  _dna = std::max(_dna, dna);
  _dartsOfCheat = darts - Drone().GetDartsFired();
  _hits = {.Centre = directHits,
           .InARow = directHitsInARow,
           .LongestRow = directHitsInARow,
           .Others = hits - directHits};
  Hud().SetDna(_dna, _setting.DnaCap);
  UpdateObjectives();
}

// The species isn't told by its id: offers after a flight are for those of the map.
void DroneGameControllerIot::RecordEnd() const {
  const auto record = DescribeEnd();
  record->DroneContext = DroneEndEventParameters::ISLE_CONTEXT;
  record->EventTrackingId = _launch->EventTrackingId;
  record->DroneType = "regular";  // the isle's own event is none of the map's
  const auto isle = DataLink<IsleData>(_launch->IsleId).GetNoWarning();
  record->IsleName = isle ? isle->LocTitle : "";
  record->NodeId = _launch->NodeId;
  record->IsIsleHard = _launch->IsIsleHard;
  RequirementJsonObject met = _objectives.Met();
  record->Requirements = Orvex::IndentJson(Orvex::JsonMapper().WriteObject(met).ToJson());
  EventDelegate::FireDroneEndEvent(record);
}

void DroneGameControllerIot::OnCompleted(End end) {
  LoadingScreenManager::Instance().ShowLoadingScreen(_launch->IsIsleHard ? GameState::IsleOfTrialHard
                                                                         : GameState::IsleOfTrial);
  if (end == End::Left) return (void)_launch->Played.SetResult(Outcome());
  RecordEnd();
  const auto hud = GetWorld().Find<IsleDroneUiController>();
  std::vector<int64_t> dartsWhenMet;
  for (const DroneObjectiveResult& objective : _objectives.Results())
    dartsWhenMet.push_back(objective.DartsWhenMet);
  _launch->Played.SetResult(IsleDroneResult{.OperationUid = _operationId,
                                            .DnaAmount = _dna,
                                            .DartsUsed = DartsFired(),
                                            .PremiumDartsUsed = Drone().DartsOf(DartKind::Premium).Fired,
                                            .HitCount = _hits.Others + _hits.Centre,
                                            .DirectHitCount = _hits.Centre,
                                            .ConsecutiveDirectHits = _hits.LongestRow,
                                            .DartsWhenMet = std::move(dartsWhenMet),
                                            .AreObjectivesMet = _objectives.AreAllMet(),
                                            .IsRetrying = hud && hud->IsRetrying()});
}

}  // namespace Zal
