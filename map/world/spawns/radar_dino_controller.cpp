#include "map/world/spawns/radar_dino_controller.h"

#include <algorithm>
#include <cmath>

#include "commands/framework/ask.h"
#include "commands/map/drone_scores.h"
#include "content/bundles/asset_bundle_manager.h"
#include "core/device/vibration_manager.h"
#include "core/params/parameters.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/drone_configuration.h"
#include "data/records/creatures/drone_creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/map/radar_creature_static_data.h"
#include "engine/rendering/mesh_builder.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/scene/world.h"
#include "events/map_events.h"
#include "fx/skins/hologram_light.h"
#include "map/world/location_manager.h"
#include "map/world/places/map_object_type.h"
#include "map/world/radar_manager.h"
#include "map/world/spawns/dino_point_controller.h"
#include "map/world/spawns/spawn_light.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/ui_manager.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

// Else nobody would see creatures among houses.
constexpr float LARGER_THAN_LIFE = 22;
constexpr const char* RARITY_CIRCLE = "RarityCircle";

void Widen(Engine::Vector3& least, Engine::Vector3& most, Engine::Vector3 point) {
  least = {std::min(least.X, point.X), std::min(least.Y, point.Y), std::min(least.Z, point.Z)};
  most = {std::max(most.X, point.X), std::max(most.Y, point.Y), std::max(most.Z, point.Z)};
}

// Taps reach what the player sees, whether that is one animal or a flock.
void FitToBody(Engine::Collider& body, float share) {
  constexpr float FAR = 1e9f;
  const Engine::SceneObject& creature = body.Owner();
  Engine::Vector3 least(FAR, FAR, FAR), most = least * -1;
  for (const auto& skin : body.Owner().GetAllBelow<Engine::SkinnedRenderer>(Engine::Search::All)) {
    if (!skin->Mesh || skin->Mesh->Vertices.empty()) continue;
    Engine::Vector3 low(FAR, FAR, FAR), high = low * -1;
    for (const Engine::Vector3& vertex : skin->Mesh->Vertices) Widen(low, high, vertex);
    for (int i = 0; i < 8; i++) {
      const Engine::Vector3 corner(i & 1 ? low.X : high.X, i & 2 ? low.Y : high.Y, i & 4 ? low.Z : high.Z);
      Widen(least, most, creature.ToLocal(skin->Owner().ToWorld(corner)));
    }
  }
  if (least.X > most.X) return;
  body.Size = (most - least) * share;
  body.Centre = (least + most) * 0.5f;
  body.Centre.Y = least.Y + body.Size.Y / 2;  // down to its feet
}

}  // namespace

void RadarDinoController::Begin(DinoPointController& point, float rotation) {
  _point = point;
  _isRequestingServer = false;
  Owner().LocalScale = Engine::Vector3(1, 1, 1) * LARGER_THAN_LIFE;
  Owner().LocalRotation = Engine::Quaternion::FromEuler(0, rotation, 0);
  if (point.DinoStaticData()->DroneCreature()->Type == GeoType::Flying) TakeOff();
  FitToBody(Owner().Add<Engine::Collider>(), TORSO);
  Show(point.LocationInfo()->LocationId, point.DinoStaticData());
  AddLights(point);
  // Those that fly in one sky don't beat their wings together.
  if (_flier) {
    Play("Idle", GetWorld().Random.Range(0.0f, 0.99f));
  } else {
    SetTrigger("Idle");
  }
  if (point.LocationInfo()->IsLongRange) return;
  RadarManager::Instance().SoundManager().PlaySpawnSfx();
  if (VibrationManager::IsValid()) VibrationManager::Instance().Vibrate();
}

// Each a little higher than the one before, so that those over one place don't touch.
float RadarDinoController::GetNextFlyingHeight() {
  constexpr float LOWEST = -10, HIGHEST = 10, STEP = 5;
  static float last = LOWEST;
  last = last + STEP > HIGHEST ? LOWEST : last + STEP;
  return last;
}

void RadarDinoController::TakeOff() {
  constexpr float USUAL = 14;  // metres above the ground
  _flier = *Owner().Children().front();
  _flyingHeight = (USUAL + GetNextFlyingHeight()) / LARGER_THAN_LIFE;
  _flier->LocalPosition.Y = _flyingHeight;
  if (GetWorld().Random.Range(0.0f, 1.0f) < 0.5f) _flier->LocalScale.X *= -1;
  const auto look = _point->DinoStaticData()->RadarCreature();
  AddEffect(look->GetVfxTemplate(1), *_flier);
  _flightEffect = AddEffect(look->GetVfxTemplate(2), *_flier);
}

// As its record says, if it does.
Engine::Ref<Engine::SceneObject> RadarDinoController::AddEffect(const std::optional<AssetIdentifier>& effect,
                                                                Engine::SceneObject& parent) {
  if (!effect) return nullptr;
  const Engine::Ref<Engine::SceneObject> place = parent.AddChild("Effect");
  _effects.push_back(place);
  AssetBundleManager::Instance().AwaitAsset<Engine::SceneObject>(
      *this, effect, [place](const Engine::Asset& loaded, const std::string&) {
        const auto original = loaded.As<Engine::SceneObject>();
        if (original && place) Engine::Instantiate(*original, &*place);
      });
  return place;
}

// In the colour of its rarity, unless it has one of its own.
void RadarDinoController::AddCircle() {
  if (AddEffect(DinoStaticData()->RadarCreature()->RarityCirle(), Owner())) return;
  Engine::Colour colour = DinoStaticData()->Rarity()->VfxAlbedoColor, edge = colour;
  colour.A = 0.1f;
  edge.A = 0.75f;
  Engine::MeshBuilder ring;
  ring.AddDisc({0, 0.02f, 0}, 0.95f, colour, edge);
  Engine::SceneObject& circle = Owner().AddChild(RARITY_CIRCLE);
  circle.Add<Engine::MeshRenderer>().Mesh = ring.Build(RARITY_CIRCLE);
  _effects.emplace_back(circle);
}

// Near the player, it appears in a light.
void RadarDinoController::AddLights(const DinoPointController& point) {
  AddCircle();
  if (point.LocationInfo()->IsLongRange) return;
  const bool isScent = point.LocationInfo()->Source == SpawnSource::Pheromone;
  Owner().AddChild("SpawnLight").Add<SpawnLight>().Shine(isScent ? SpawnLight::SCENT : SpawnLight::USUAL);
}

void RadarDinoController::TurnHolo() {
  if (std::exchange(_isHologram, true)) return;
  for (const auto& effect : _effects)
    if (effect) GetWorld().Destroy(*effect);
  for (const auto& skin : Owner().GetAllBelow<Engine::SkinnedRenderer>(Engine::Search::All))
    skin->Material().SetFloat("_Hologram", 1);
  LoadHologramLight(*this, *DinoStaticData(), Owner());
}

// --- Taps

bool RadarDinoController::IsClickable() {
  return RadarManager::IsClickable && RadarManager::Instance().isOnTheMap() &&
         !UIManager::IsPointerOverUiObject() && !UIManager::Instance().IsInputsAllBlocked();
}

bool RadarDinoController::IsInteractive() const {
  return _isPressValid && !_isRequestingServer && !UIManager::IsPointerOverUiObject() &&
         !PopupManager::Instance().IsPopupOpen(FOCUS_POPUP);
}

void RadarDinoController::OnClicked() {
  if (IsInteractive()) OnFocus();
  _isPressValid = false;
}

void RadarDinoController::ForceFocus() {
  if (!_isRequestingServer && !PopupManager::Instance().IsPopupOpen(FOCUS_POPUP)) OnFocus();
}

void RadarDinoController::OnFocus() {
  OnClick.Raise();
  if (_point && _point->GetRaidData()) return ShowFocusViewPopup(RAID_POPUP, false);
  const auto drone = DataManager::Instance().Data.DroneConfigurationManager.Get();
  if (drone && drone->IsInUnlimitedDrone() &&
      !drone->IsCreatureAllowedForUnlimitedDrone(DinoStaticData()->Rarity())) {
    const int32_t count = drone->GetUnlimitedDroneCount();
    ToasterNotificationCenter::Instance().PostLocalizedText(
        Orvex::Format(Localize("IDS_RARITY_NOT_ALLOWED_IN_FTUE_DRONE"), count,
                      static_cast<int32_t>(PlayerSave::Instance().NbDroneEnd), count));
    return;
  }
  if (PlayerSave::Instance().IsCreatureDiscovered(*DinoStaticData())) {
    ShowFocusViewPopup(FOCUS_POPUP, false);
  } else {
    DiscoverDino();
  }
}

// --- A species that is new to the player

void RadarDinoController::DiscoverDino() {
  if (_isRequestingServer) return;
  _isRequestingServer = true;
  RadarManager::Instance().SetRadarInputsBlocked(true);
  RadarDinoFocussed_Request request;
  request.CreatureId = DataManager::Instance().GetGuid(*DinoStaticData());
  const auto asked = Ask(request);
  asked.WhenDone([asked, self = Engine::Ref(*this)] {
    _isRequestingServer = false;
    if (self && HasSucceeded(asked.Result())) return self->ShowFocusViewPopup(FOCUS_POPUP, true);
    // No view opens that would free the map, and what is on it, when it closes.
    EventDelegate::OnCloseFocusMapObject("", MapObjectType::Dino);
  });
}

// --- The creature's view

void RadarDinoController::ShowFocusViewPopup(const char* popup, bool isNew) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(CONTROLLER_KEY, Engine::Ref(*this));
  parameters->addParam(IS_NEW_KEY, isNew);
  PopupManager::Instance().Show(popup, parameters);
  SetFocusView();
  EventDelegate::OnOpenFocusMapObject(LocationId(), MapObjectType::Dino, Owner());
  RadarManager::Instance().SoundManager().PlayFlyDroneSfx();
}

// All others hide meanwhile.
void RadarDinoController::OnMapObjectFocusViewEvent(const std::string& locationId, MapObjectType type,
                                                    const Engine::Ref<Engine::SceneObject>& sender,
                                                    bool isClosed) {
  const bool isFocused =
      type == MapObjectType::Dino && sender == Engine::Ref(Owner()) && LocationId() == locationId;
  if (!isFocused) Owner().SetActive(isClosed);
  // It comes down to who looks at it.
  if (!_flier) return;
  const bool isNear = isFocused && !isClosed;
  _flier->LocalPosition.Y = isNear ? 0 : _flyingHeight;
  if (_flightEffect) _flightEffect->SetActive(!isNear);
}

int32_t RadarDinoController::GetDistance() const {
  const Engine::Vector3 way = LocationManager::Instance().CurrentPlayerVectPosition() - Owner().Position();
  return static_cast<int32_t>(std::hypot(way.X, way.Z));
}

bool RadarDinoController::IsCloseEnoughOfPlayer() const {
  const auto settings = DataManager::Instance().Data.RadarSettings.Get();
  const float range = RunningGame::Current().HasActiveSubscription() ? settings->DinoRaidVipInteractionRange
                                                                     : settings->DinoRaidInteractionRange;
  return float(GetDistance()) <= range;
}

}  // namespace Zal
