#include "map/drone/drone_game_controller.h"

#include <algorithm>

#include "analytics/hub/firebase_analytics_manager.h"
#include "commands/framework/ask.h"
#include "commands/framework/ask_patiently.h"
#include "commands/map/drone_scores.h"
#include "commands/map/pheromones.h"
#include "commands/rewards/resource_rewards.h"
#include "commands/rewards/reward_factory.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/map/radar_setting.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "engine/device/device.h"
#include "events/drone_events.h"
#include "events/game_state_events.h"
#include "events/session_events.h"
#include "features/live_events/glimra_event_manager.h"
#include "features/rewards/reward_collect_controller.h"
#include "map/drone/drone_records.h"
#include "map/drone/interrupted_hunt.h"
#include "session/player/player_save.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {

namespace {

constexpr float BATTERY_LIFE = 60;  // seconds
constexpr int32_t UNLIMITED = 100'000;

// --- What is recorded of a game

// It may have ended during the game.
bool IsRunning(const std::string& eventTrackingId) {
  return !eventTrackingId.empty() && GlimraEventManager::IsValid() &&
         std::ranges::any_of(GlimraEventManager::Instance().GetActiveEvents(),
                             [&](const auto& event) { return event->TrackingId == eventTrackingId; });
}

void DescribePlace(DroneEndEventParameters& record, const DroneLaunch& launch) {
  record.StartDistance = launch.Distance;
  record.PlayerStartLat = launch.PlayerLatitude;
  record.PlayerStartLng = launch.PlayerLongitude;
  // Players walk on while they play.
  const Engine::LocationFix& here = Engine::World::Current().Get<Engine::Device>().Location.LastFix();
  record.PlayerEndLat = here.Latitude;
  record.PlayerEndLong = here.Longitude;
  record.DistanceState = launch.DistanceState;
  record.TerrainType = launch.Spawn->CurrentSpawnType;
  if (!launch.EventTrackingId.empty()) record.Prominence = launch.Spawn->OriginalEntry.Prominence;
  record.DroneContext = DroneEndEventParameters::MAP_CONTEXT;
  record.EventTrackingId = launch.EventTrackingId;
  record.DroneType = IsRunning(launch.EventTrackingId) ? "event" : "regular";
  if (launch.Spawn->Source == SpawnSource::Pheromone) {
    record.DroneType = "scent capsule";
    const PheromoneSave& scent = PlayerSave::Instance().Get<PheromoneSave>();
    record.PheromoneId = scent.TrackingId();
    record.PheromoneName = scent.Name();
  }
  record.LimitHuntCap = launch.EventLimit;
  const auto& played = PlayerSave::Instance().DroneSessionLimitPerEvent;
  const auto count = played.find(launch.EventTrackingId);
  if (launch.EventLimit > 0)
    record.CurrentHuntAmount = int32_t(count == played.end() ? 0 : count->second) + 1;
}

void DescribeSpawn(DroneEndEventParameters& record, const DroneLaunch& launch) {
  record.SpeciesGuid = launch.Spawn->DinoGuid;
  record.CreatureType = launch.Spawn->IsLongRange ? "Long Range" : "Short Range";
  record.IsFirstTimeDino = !PlayerSave::Instance().IsCreatureDiscovered(*launch.Species);
}

void TellEnd(const Engine::Ptr<DroneEndEventParameters>& record) {
  EventDelegate::FireDroneEndEvent(record);
  if (record->DroneType == "event")
    FirebaseAnalyticsManager::TrackSelectContent("geolocation", "event_drone");
}

// What the server grants counts, and not what the player has seen.
void CountDna(DroneEndEventParameters& record, const Reward::Rewards& rewards, int32_t cap) {
  int64_t dna = 0;
  for (const auto& reward : rewards)
    if (const auto granted = reward.As<RewardDna>()) dna = granted->DnaAmount;
  record.DnaCollected = int32_t(dna);
  record.CurrentScore = dna;
  record.IsDnaMaxout = dna >= cap;
  record.HighScoreBeaten = record.HighScoreAtStart < dna ? 1 : 0;
}

// --- Reports, which outlive the scene

void TakeOver(const DroneLaunch& launch, const Reward::Rewards& rewards) {
  RewardCollectController::Instance().QueueRewards(rewards, {}, {.IsFound = true});
  if (launch.WhenCollected) launch.WhenCollected();
  // What is caught often enough doesn't show up any more.
  Ask(GetDinoRarityDailyCatch_Request()).Forget();
}

Engine::Task<> Report(Engine::Ptr<DroneLaunch> launch, DroneCompleted_Request won,
                      Engine::Ptr<DroneEndEventParameters> record, int32_t dnaCap) {
  const auto answer = co_await AskPatiently(won);
  InterruptedHunt::OnTold(answer);
  try {
    const bool isTaken = HasSucceeded(answer);
    const auto rewards = isTaken ? RewardFactory::CreateRewardsFrom(answer->Rewards) : Reward::Rewards();
    if (isTaken) TakeOver(*launch, rewards);
    CountDna(*record, rewards, dnaCap);
    TellEnd(record);
    if (!isTaken) throw Engine::InvalidOperation("The server doesn't take the drone's DNA.");
    launch->Played.SetResult();
  } catch (...) {
    launch->Played.SetFailure(std::current_exception());
  }
}

Engine::Task<> Report(Engine::Ptr<DroneLaunch> launch, DroneExited_Request left) {
  co_await AskPatiently(left);
  InterruptedHunt::Forget();
  launch->Played.SetResult();
}

}  // namespace

void DroneGameController::OnEnabled() {
  DroneGameControllerBase::OnEnabled();
  _listeners.Add(EventDelegate::DroneDoneLoading, [this](const Engine::Ptr<Parameters>& parameters) {
    Init(parameters->getParam(DroneLaunch::PARAMETER));
  });
}

void DroneGameController::Init(const Engine::Ptr<DroneLaunch>& launch) {
  _launch = launch;
  const auto configuration = GetConfiguration<DroneConfigurationManager>();
  const bool isUnlimited = configuration && configuration->IsInUnlimitedDrone();
  Setting setting{
      .Species = launch->Species, .BatteryLife = BATTERY_LIFE, .BatteryPercent = launch->BatteryPercent};
  if (isUnlimited) {
    setting.Mode = DroneUiController::Mode::Unlimited;
    setting.Darts = UNLIMITED;
    setting.DnaCap = configuration->GetUnlimitedDroneDnaCap();
  } else {
    setting.Darts = Held(SorvelResourceType::Dart);
    setting.PremiumDarts = Held(SorvelResourceType::PremiumDart);
    setting.DnaCap = launch->Species->Rarity()->DroneData.GetOrDefault()->DnaCap();
  }
  setting.HighScore =
      PlayerSave::Instance().Get<DroneScoreSave>().GetScoreForCreature(launch->Spawn->DinoGuid);
  SetUp(setting);
  RecordStart();
  LoadingScreenManager::Instance().CloseLoadingScreen();
}

// The tutorial's hunts begin anew.
void DroneGameController::UpdateObjectives() {
  if (_dna > 0 && !IsUnlimited()) InterruptedHunt::Keep(WhatWasWon());
}

bool DroneGameController::CountsHighScore() const {
  const auto rules = GetConfiguration<RadarSetting>();
  const RunningGame& game = RunningGame::Current();
  return !IsUnlimited() && !game.IsSwitchedOff("drone_scoring") && rules &&
         game.PlayerLevel() >= rules->DroneScoreLevelReq;
}

// The loading screen hides that the server is asked. A session that was lost during the flight comes back now: the report
// waits for it.
void DroneGameController::OnCompleted(End end) {
  LoadingScreenManager::Instance().ShowLoadingScreen(GameState::None);
  EventDelegate::FireShouldShowNetworkPopup(true);
  DroneConfigurationManager::SetIsLastDroneUnlimited(IsUnlimited());
  const Engine::Ptr<DroneEndEventParameters> record = DescribeFlight();
  if (end == End::Played) return Report(_launch, WhatWasWon(), record, _setting.DnaCap).Forget();
  TellEnd(record);
  Report(_launch, WhatWasUsed()).Forget();
}

// --- Records

Engine::Ptr<DroneEndEventParameters> DroneGameController::DescribeFlight() const {
  auto record = DescribeEnd();
  DescribePlace(*record, *_launch);
  DescribeSpawn(*record, *_launch);
  record->HighScoreAtStart = _setting.HighScore;
  return record;
}

// --- What the server is told

DroneCompleted_Request DroneGameController::WhatWasWon() const {
  DroneCompleted_Request won;
  won.OperationUID = _operationId;
  won.DnaAmount = _dna;
  won.SpawnLocation = _launch->Spawn->LocationId;
  won.LockTime = _launch->NextSpawnCycleTime;
  won.CommonDartUsed = CountCommonDarts();
  won.PremiumDartUsed = Drone().DartsOf(DartKind::Premium).Fired;
  won.TargetMissCount = _hits.Body + _hits.Missed;
  won.TargetHitCount = _hits.Others + _hits.Centre;
  won.CenterHitCount = _hits.Centre;
  won.CreatureId = _launch->Spawn->DinoGuid;
  won.EventTrackingId = _launch->EventTrackingId;
  won.LocationType = _launch->Spawn->CurrentSpawnType;
  won.DroneScore = _score;
  won.FromScent = _launch->Spawn->Source == SpawnSource::Pheromone;
  return won;
}

DroneExited_Request DroneGameController::WhatWasUsed() const {
  DroneExited_Request used;
  if (const int32_t darts = CountCommonDarts(); darts > 0) used.CommonDartUsed = darts;
  if (const int32_t darts = Drone().DartsOf(DartKind::Premium).Fired; darts > 0) used.PremiumDartUsed = darts;
  used.IsDroneUnlimited = IsUnlimited();
  return used;
}

int32_t DroneGameController::CountCommonDarts() const {
  return IsUnlimited() ? 0 : Drone().DartsOf(DartKind::Common).Fired;
}

}  // namespace Zal
