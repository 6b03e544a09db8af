#include "map/world/spawns/radar_dino_controller.h"

#include <cmath>

#include "commands/framework/command_ids.h"
#include "core/params/parameters.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/drone_configuration.h"
#include "data/records/creatures/rarity_static_data.h"
#include "engine/interface/touches.h"
#include "engine/rendering/mesh_builder.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/scene/world.h"
#include "events/command_events.h"
#include "events/map_events.h"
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
constexpr Engine::Colour HOLOGRAM{0.35f, 0.8f, 1, 0.55f};
constexpr const char* RARITY_CIRCLE = "RarityCircle";

Engine::Vector2 FirstTouch(const Engine::World& world) {
  const auto touches = Engine::Touches::Of(const_cast<Engine::World&>(world)).All();
  return touches.empty() ? Engine::Vector2() : touches.front().Position;
}

}  // namespace

void RadarDinoController::Begin(DinoPointController& point, float rotation) {
  _point = point;
  _isRequestingServer = false;
  Owner().LocalScale = Engine::Vector3(1, 1, 1) * LARGER_THAN_LIFE;
  Owner().LocalRotation = Engine::Quaternion::FromEuler(0, rotation, 0);
  Engine::Collider& body = Owner().Add<Engine::Collider>();
  body.Shape = Engine::ColliderShape::Sphere;
  body.Centre = {0, 0.6f, 0}, body.Size = {1.8f, 1.8f, 1.8f};
  Show(point.LocationInfo()->LocationId, point.DinoStaticData());
  AddLights(point);
  SetTrigger("Idle");
  if (!point.LocationInfo()->IsLongRange) RadarManager::Instance().SoundManager().PlaySpawnSfx();
}

// A ring in the colour of its rarity, and, near the player, the light in which it appears.
void RadarDinoController::AddLights(const DinoPointController& point) {
  Engine::Colour colour = DinoStaticData()->Rarity()->VfxAlbedoColor, edge = colour;
  colour.A = 0.1f, edge.A = 0.75f;
  Engine::MeshBuilder ring;
  ring.AddDisc({0, 0.02f, 0}, 0.95f, colour, edge);
  Owner().AddChild(RARITY_CIRCLE).Add<Engine::MeshRenderer>().Mesh = ring.Build(RARITY_CIRCLE);
  if (point.LocationInfo()->IsLongRange) return;
  const bool isScent = point.LocationInfo()->Source == SpawnSource::Pheromone;
  Owner().AddChild("SpawnLight").Add<SpawnLight>().Shine(isScent ? SpawnLight::SCENT : SpawnLight::USUAL);
}

void RadarDinoController::TurnHolo() {
  if (std::exchange(_isHologram, true)) return;
  if (Engine::SceneObject* const circle = Owner().FindChild(RARITY_CIRCLE)) GetWorld().Destroy(*circle);
  for (const auto& skin : Owner().GetAllBelow<Engine::SkinnedRenderer>(Engine::Search::All))
    skin->Material().SetColour(Engine::Material::MAIN_COLOUR, HOLOGRAM);
}

// --- Taps

bool RadarDinoController::IsMouseDownValid() const {
  return RadarManager::IsClickable && RadarManager::Instance().isOnTheMap() &&
         !UIManager::IsPointerOverUiObject() && !UIManager::Instance().IsInputsAllBlocked();
}

void RadarDinoController::OnPressed() {
  _isMouseDown = IsMouseDownValid();
  _initialMouseTouch = FirstTouch(GetWorld());
}

void RadarDinoController::OnDragged() {
  const Engine::Vector2 way = FirstTouch(GetWorld()) - _initialMouseTouch;
  if (way.X * way.X + way.Y * way.Y > TAP_RADIUS * TAP_RADIUS) _isMouseDown = false;
}

bool RadarDinoController::IsInteractive() const {
  return _isMouseDown && !_isRequestingServer && !UIManager::IsPointerOverUiObject() &&
         !PopupManager::Instance().IsPopupOpen(FOCUS_POPUP);
}

void RadarDinoController::OnClicked() {
  if (IsInteractive()) OnFocus();
  _isMouseDown = false;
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
  PlayerSave::Instance().IsCreatureDiscovered(*DinoStaticData()) ? ShowFocusViewPopup(FOCUS_POPUP, false)
                                                                 : DiscoverDino();
}

// --- A species that is new to the player

void RadarDinoController::DiscoverDino() {
  if (_isRequestingServer) return;
  _isRequestingServer = true;
  RadarManager::Instance().SetRadarInputsBlocked(true);
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam("cid", DataManager::Instance().GetGuid(*DinoStaticData()));
  parameters->addParam("cb", std::function<void(bool)>([self = Engine::Ref(*this)](bool ok) {
                         _isRequestingServer = false;
                         if (self && ok) return self->ShowFocusViewPopup(FOCUS_POPUP, true);
                         // No view opens that would free the map when it closes.
                         if (RadarManager::IsValid()) RadarManager::Instance().SetRadarInputsBlocked(false);
                       }));
  EventDelegate::OnExecuteCommand(CommandIds::RADAR_DINO_FOCUS, parameters);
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
