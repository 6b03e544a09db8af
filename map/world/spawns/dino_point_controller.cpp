#include "map/world/spawns/dino_point_controller.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "base/values/units_of_time.h"
#include "content/bundles/asset_bundle_manager.h"
#include "core/logging/log_wrapper.h"
#include "creatures/growth/up_sale.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/raid_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/drone_rarity_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/map/map_layer_data.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "data/records/resources/speed_up_resource.h"
#include "engine/core/contains.h"
#include "engine/scene/random.h"
#include "engine/scene/template.h"
#include "events/drone_events.h"
#include "events/map_events.h"
#include "map/drone/drone_session.h"
#include "map/geo/geoloc_utils.h"
#include "map/habitats/bucket_manager.h"
#include "map/town/town_places.h"
#include "map/world/location_manager.h"
#include "map/world/objects/interaction_cap.h"
#include "map/world/objects/map_object_distance_check.h"
#include "map/world/places/place_reports.h"
#include "map/world/radar_manager.h"
#include "map/world/spawns/radar_dino_controller.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/time/network_timer.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

constexpr float SECONDS_BETWEEN_LOOKS = 0.25f;
constexpr float ROOM_FOR_OBJECT = 26;  // metres, from its middle to that of a creature

int64_t Now() { return NetworkTimer::GetServerTime() / 1000; }

}  // namespace

// --- The place

std::vector<std::string> DinoPointFactory::GetSuportedSpawnTypeList(const std::vector<std::string>& types) {
  std::vector<std::string> supported;
  for (const std::string& type : types) {
    const bool isNew = !Engine::Contains(supported, type);
    if (isNew && BucketManager::Instance().isSuportedType(type)) supported.push_back(type);
  }
  return supported;
}

DinoPointController& DinoPointFactory::CreateDinoPoint(DinoPointPlan plan) {
  if (!plan.OriginalEntry) {
    throw Engine::ArgumentError("Original entry null, you must set a valid original entry");
  }
  plan.PlaceTypes = GetSuportedSpawnTypeList(plan.PlaceTypes);
  RadarManager& map = RadarManager::Instance();
  Engine::SceneObject& place = map.DinoAnchor().AddChild(
      Orvex::Format("SpawnPoint {0} {1}", plan.CellId, plan.RaidData ? "Raid" : ""));
  Engine::Vector3 position = map.MapService().FromLatLngToVector3(plan.CenterPoint.Lat, plan.CenterPoint.Lng);
  position.Y = 0;
  place.SetPosition(position);
  DinoPointController& point = place.Add<DinoPointController>();
  point.Begin(plan);
  return point;
}

void DinoPointController::Begin(const DinoPointPlan& plan) {
  _info = Engine::New<SpawnLocationInfo>();
  SpawnLocationInfo& info = *_info;
  info.S2CellId = plan.CellId;
  info.CellLevel = GeolocUtils::CellLevel(plan.CellId);
  info.IsLongRange = info.CellLevel == GeolocUtils::LongRangeCellLevel();
  info.NumericId = plan.PointId;
  info.LocationId = plan.PlaceId;
  info.TypeList = plan.PlaceTypes;
  info.Source = plan.Source;
  info.EventId = plan.EventId;
  info.IsForced = plan.IsForced;
  info.OriginalEntry = {plan.OriginalEntry->Id(), plan.CenterPoint.Lat, plan.CenterPoint.Lng,
                        plan.OriginalEntry->Prominence()};
  info.SpawnLife = plan.SpawnData ? plan.SpawnData->GetSpawnPeriodDuration() : Orvex::SECONDS_PER_DAY;
  info.DinoAgePercentage = plan.SpawnData ? float(plan.SpawnData->GetDinoAgePercentage()) : 100;
  if (plan.CreationTime) {
    info.CreationTime = *plan.CreationTime;
  } else if (plan.SpawnData) {
    info.CreationTime = Orvex::SeededRandom(GeolocUtils::LongIdToInt(plan.PointId)).Next(0, info.SpawnLife);
  }
  _forcedDino = plan.ForcedDino;
  _raidData = plan.RaidData;
  _isDinoPosOffset = plan.IsDinoPosOffset;
  _objects = plan.Objects;
  _launch = plan.Launch;
  CountTypes();
}

void DinoPointController::CountTypes() {
  _totalTypeWeight = 0;
  for (const std::string& type : _info->TypeList) {
    _totalTypeWeight += BucketManager::Instance().GetTypeWeight(type);
  }
}

void DinoPointController::OnLocationEdited() {
  _info->IsForced = true;
  _forcedDino = DataLink<CreatureStaticData>(_info->DinoGuid).GetNoWarning();
  CountTypes();
  const SpawnPlace& place = _info->OriginalEntry;
  Engine::Vector3 position =
      RadarManager::Instance().MapService().FromLatLngToVector3(place.Latitude, place.Longitude);
  position.Y = 0;
  Owner().SetPosition(position);
  DeSpawnDino();
  // At once, also where the player has caught the one before.
  _cycle.DateOfDeath = _cycle.End;
  _isDinoCollected = false;
}

// --- Its creatures

// A place looks around a few times a second, and less often when the player is far away.
void DinoPointController::OnFrame() {
  const double time = GetWorld().Clock.Time();
  if (!_info || time < _sleepUntilTime) return;
  _sleepUntilTime = time + SECONDS_BETWEEN_LOOKS;
  Execute();
}

void DinoPointController::Execute() {
  const int64_t now = Now();
  const bool isAwaited = _containDino && RadarManager::StaysInView(_cycle.DateOfDeath, now);
  if (_cycle.End < now && !isAwaited) StartCycle(now);
  if (!_containDino) {
    // None appears while the player looks closely at something.
    if (now <= _cycle.Start || now >= _cycle.DateOfDeath || !RadarManager::IsClickable) return;
    SpawnDino();
    _containDino = true;
  } else if (_cycle.DateOfDeath < now && !_raidData && !isAwaited) {
    return DeSpawnDino();
  }
  if (_dinoStaticData && (!_isDinoCollected || _raidData)) UpdateRange();
  if (_model && IsHuntLimitReached()) _model->TurnHolo();
}

void DinoPointController::StartCycle(int64_t now) {
  DeSpawnDino();
  _cycle = SpawnCycle::At(now, *_info);
  _info->SeedNumber = _cycle.Seed;
  _random.emplace(_cycle.Seed);
  SetIsDinoCollected();
}

bool DinoPointController::IsDead() const { return Now() >= _cycle.DateOfDeath; }

void DinoPointController::SetIsDinoCollected() {
  auto& collected = PlayerSave::Instance().CollectedSpawnPoint;
  const auto entry = collected.find(_info->LocationId);
  // The save's times have 32 bits: those that have begun anew still follow one another.
  const auto secondsLeft = [](int32_t end) {
    return static_cast<int32_t>(static_cast<uint32_t>(end) - static_cast<uint32_t>(Now()));
  };
  _isDinoCollected = entry != collected.end() && secondsLeft(entry->second) > 0;
  if (_isDinoCollected) return DeSpawnDino();
  if (entry != collected.end()) collected.erase(entry);
}

void DinoPointController::DeSpawnDino() {
  RemoveModel();
  _dinoStaticData = nullptr;
  _containDino = false;
}

// All clients make the same draws in the same order: the type, the bucket, the species, and how it stands.
void DinoPointController::SpawnDino() {
  DeSpawnDino();
  _dinoStaticData = _forcedDino ? _forcedDino : ChooseDino();
  if (!_dinoStaticData) return;
  _dinoRotation = static_cast<float>(_random->Next(0, 360));
  _dinoPos = {};
  if (_isDinoPosOffset) {
    const auto settings = DataManager::Instance().Data.RadarSettings.Get();
    _dinoPos =
        PlaceBeside(float(_random->Next(settings->LongRangeDinoStartAngle, settings->LongRangeDinoEndAngle)));
  }
  _info->DinoGuid = DataManager::Instance().GetGuid(*_dinoStaticData);
  SetInRange(_isInRange);
  EventDelegate::FireDinoPointDinoChosen(*this);
}

Engine::Vector3 DinoPointController::PlaceBeside(float angle) const {
  constexpr int DIRECTIONS = 12;
  const float usual = DataManager::Instance().Data.RadarSettings->LongRangeDinoOffset;
  const auto at = [angle](float away, int direction) {
    const float turned = (angle + 360.0f * float(direction) / DIRECTIONS) * (std::numbers::pi_v<float> / 180);
    return Engine::Vector3(std::cos(turned), 0, std::sin(turned)) * away;
  };
  const MapServiceWrapperBase& map = RadarManager::Instance().MapService();
  std::optional<Engine::Vector3> inHouse;
  for (const float away : {usual, usual + 14}) {
    for (int i = 0; i < DIRECTIONS; i++) {
      const Engine::Vector3 place = at(away, i);
      if (std::ranges::any_of(_objects, [&place](const Engine::Vector3& object) {
            return (object - place).Length() < ROOM_FOR_OBJECT;
          }))
        continue;
      if (!IsAmongHouses(map.FromVector3ToLatLng(Owner().Position() + place))) return place;
      if (!inHouse) inHouse = place;
    }
  }
  return inHouse.value_or(at(usual, 0));
}

Ptr<CreatureStaticData> DinoPointController::ChooseDino() {
  if (_info->TypeList.empty()) return nullptr;
  _info->CurrentSpawnType = ChooseType();
  const auto guaranteed = std::exchange(_guaranteedBuckets, {});
  return guaranteed.empty() ? BucketManager::Instance().GetDinoFromBuckets(_info->CurrentSpawnType, *_random)
                            : BucketManager::GetGuaranteedDino(_info->CurrentSpawnType, guaranteed, *_random);
}

std::string DinoPointController::ChooseType() {
  int32_t left = _random->Next(0, _totalTypeWeight);
  for (const std::string& type : _info->TypeList) {
    const int32_t weight = BucketManager::Instance().GetTypeWeight(type);
    if (left < weight) return type;
    left -= weight;
  }
  return "";
}

// --- Seen from the player

float DinoPointController::GetSqrDistance() const {
  const Engine::Vector3 way = LocationManager::Instance().CurrentPlayerVectPosition() - Owner().Position();
  return way.X * way.X + way.Y * way.Y + way.Z * way.Z;
}

void DinoPointController::UpdateRange() {
  const RadarManager& map = RadarManager::Instance();
  const float distance = GetSqrDistance();
  if (distance > map.SleepModeDistanceSq()) {
    // Not all at the same time.
    const float factor = GetWorld().Get<Engine::Random>().Range(0.85f, 1.15f);
    _sleepUntilTime = GetWorld().Clock.Time() + double(map.SleepModeTime() * factor);
  }
  const RarityRadarRange* ranges = map.RadarRangeRarityDict().Find(_dinoStaticData->Rarity());
  if (!ranges) return;
  const auto& link = !_info->IsLongRange ? ranges->ShortRange
                     : _raidData         ? ranges->RaidRange
                                         : ranges->LongRange;
  const Ptr<RadarRangeData> range = link.GetOrDefault();
  if (_isInRange && distance > range->GetRangeVisibilityDeactivationSq()) {
    SetInRange(false);
  } else if (!_isInRange && distance <= range->GetRangeVisibilityActivationSq()) {
    SetInRange(true);
  }
}

void DinoPointController::SetInRange(bool isInRange) {
  if (!_dinoStaticData) return;
  _isInRange = isInRange;
  if (!isInRange) return RemoveModel();
  const bool isHidden = _isDinoCollected && !_raidData;
  if (!isHidden && !_model && _speciesToLoad != _dinoStaticData && IsLayerActive()) LoadModel();
}

bool DinoPointController::IsLayerActive() const {
  const auto layers = DataManager::Instance().Data.MapLayerSystemConfig.Get();
  if (!layers) return true;
  switch (_info->Source) {
    case SpawnSource::Normal:
      return _info->IsLongRange ? layers->IsLongRangeDinoActive(_dinoStaticData->Rarity()->DevName)
                                : layers->IsShortRangeDinoActive();
    case SpawnSource::Event:
      return layers->IsEventDinoActive();
    case SpawnSource::Required:
      return layers->IsRequiredDinoActive();
    case SpawnSource::Raid:
      return layers->IsRaidDinoActive();
    default:
      return true;
  }
}

// --- The model

void DinoPointController::LoadModel() {
  _speciesToLoad = _dinoStaticData;
  AssetBundleManager::Instance().AwaitAsset<Engine::SceneObject>(
      Engine::Ref<Engine::Component>(*this), _dinoStaticData->GetCreatureSkinAsset(CreatureType::Radar),
      [this, species = _dinoStaticData](const Engine::Asset& loaded, const std::string&) {
        if (species == _speciesToLoad) _speciesToLoad = nullptr;
        if (species != _dinoStaticData) return;  // another one has come meanwhile
        const Engine::Ref<Engine::SceneObject> original = loaded.As<Engine::SceneObject>();
        if (_isInRange && !_model && original) ShowModel(*original);
        EventDelegate::OnDinoInstantiateDone(*this);
      });
}

void DinoPointController::ShowModel(Engine::SceneObject& original) {
  Engine::SceneObject& creature = Owner().AddChild(_dinoStaticData->DevName);
  creature.LocalPosition = _dinoPos;
  Engine::Instantiate(original, &creature);
  _model = creature.Add<RadarDinoController>();
  _model->Begin(*this, _dinoRotation);
  PlaceReports::ReportPresentedPlace(MapObjectType::Dino, _info->OriginalEntry.Id);
  _model->IntentLaunchDrone.Add([this](int32_t batteryPercent) { OnDinoClicked(batteryPercent); });
}

void DinoPointController::RemoveModel() {
  if (_model) GetWorld().Destroy(_model->Owner());
  _model = nullptr;
  EventDelegate::FireDinoPointDinoDestroyed(*this);
}

// --- The drone

bool DinoPointController::CanPayDarts() const {
  const Ptr<DroneRarityData> drone = _dinoStaticData->Rarity()->DroneData.Get();
  if (!drone) return LogWrapper::LogError(LogGroup::Data, "Invalid drone data for creature"), false;
  for (const auto& link : drone->DartRequired) {
    const Ptr<CurrencyResourceAmount> darts = link.Get();
    const Ptr<CurrencyResourceData> currency = darts ? darts->Resource.Get() : nullptr;
    if (!currency) continue;
    const bool areDarts = currency->TypeId == int32_t(SorvelResourceType::Dart);
    const ResourceManager& purse = ResourceManager::Instance();
    const int64_t held = areDarts ? purse.CountDarts() : purse.GetCurrencyAmount(currency->TypeId);
    if (held >= darts->Amount) continue;
    PopupManager::Instance().Close(RadarDinoController::FOCUS_POPUP);
    UpSale::Offer(currency, darts->Amount,
                  {TrackingContextType::Geoloc, TrackingSubContextType::GeolocationRadar});
    return false;
  }
  return true;
}

int32_t DinoPointController::GetLimitHuntCap() const {
  const auto limit = FindSibling<HuntLimit>();
  return limit ? limit->Cap : 0;
}

bool DinoPointController::IsHuntLimitReached() const {
  const auto limit = FindSibling<HuntLimit>();
  return limit && GetCurrentHuntAmount() >= limit->Cap;
}

int32_t DinoPointController::GetCurrentHuntAmount() const {
  const auto& hunts = PlayerSave::Instance().DroneSessionLimitPerEvent;
  const auto played = hunts.find(_info->EventId);
  return played == hunts.end() ? 0 : static_cast<int32_t>(played->second);
}

void DinoPointController::OnDinoClicked(int32_t batteryPercent) {
  if (!_dinoStaticData || IsHuntLimitReached() || (!_launch && !CanPayDarts())) return CancelLaunch();
  const OrvLatLng& player = RadarManager::Instance().GetCurrentPlayerLatLng();
  const auto launch = Engine::New<DroneLaunch>();
  launch->Species = _dinoStaticData;
  launch->Spawn =
      Engine::New<SpawnLocationInfo>(*_info);  // the place may have its next creature before he is back
  // One that has waited for him leaves the place empty in the present cycle, for the server, too.
  launch->NextSpawnCycleTime = static_cast<int32_t>(SpawnCycle::At(Now(), *_info).End);
  launch->BatteryPercent = batteryPercent;
  launch->Distance = std::sqrt(GetSqrDistance());
  launch->DistanceState = MapObjectDistanceCheck::RangeAt(GetSqrDistance());
  launch->PlayerLatitude = player.Lat;
  launch->PlayerLongitude = player.Lng;
  launch->EventTrackingId = _info->EventId;
  launch->EventLimit = GetLimitHuntCap();
  launch->WhenCollected = [self = Engine::Ref(*this)] {
    if (self) self->SetIsDinoCollected();
  };
  if (_launch) {
    _launch(launch);
  } else {
    Launch(*this, launch).Forget();
  }
}

void DinoPointController::CancelLaunch() const {
  if (_model) _model->LaunchFailed.Raise();
}

Engine::Task<> DinoPointController::Launch(Engine::Ref<DinoPointController> self, Ptr<DroneLaunch> launch) {
  try {
    PlaceReports::ReportInteractedPlace(MapObjectType::Dino, launch->Spawn->OriginalEntry.Id);
    co_await PlayDrone(launch);
    EventDelegate::OnBackFromDrone();
  } catch (const std::exception& failure) {
    LogWrapper::LogError(std::string("The drone couldn't start: ") + failure.what());
    if (self) self->CancelLaunch();
  }
}

}  // namespace Zal
