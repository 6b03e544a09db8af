// The map, what stands on it, and the drone.
#include <algorithm>

#include "core/setup/setup.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "devtools/automation/automatable.h"
#include "devtools/automation/automation_manager.h"
#include "devtools/automation/drone_pilot.h"
#include "devtools/automation/feet.h"
#include "engine/rendering/camera.h"
#include "map/drone/drone_ui_controller.h"
#include "map/popups/popup_supply_drop_focus_view.h"
#include "map/world/gps/gps_less_manager.h"
#include "map/world/location_manager.h"
#include "map/world/objects/sd_controller.h"
#include "map/world/radar_manager.h"
#include "map/world/render/radar_controller.h"
#include "map/world/spawns/dino_point_controller.h"
#include "session/player/player_save.h"
#include "session/states/current_state.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

constexpr double LOOK = 0.2;  // seconds

void GoTo(const OrvLatLng& place) {
  const Feet& feet = Engine::World::Current().Get<Feet>();
  if (!feet.GoTo) throw Engine::InvalidOperation("Nobody moves this device.");
  feet.GoTo(place);
}
void GoTo(Engine::Vector3 place) { GoTo(RadarManager::Instance().MapService().FromVector3ToLatLng(place)); }

// --- Creatures

enum class Wanted { New, Known };

Engine::Ref<DinoPointController> FindClosestCreature(Wanted wanted, const std::string& rarity) {
  Engine::Ref<DinoPointController> closest;
  for (const auto& point : Engine::World::Current().FindAll<DinoPointController>()) {
    if (!point->IsDinoChosen() || point->IsCollected() || point->IsDead() || point->GetRaidData()) continue;
    const CreatureStaticData& species = *point->DinoStaticData();
    if (bool(PlayerSave::Instance().GetCreature(species)) != (wanted == Wanted::Known)) continue;
    if (!rarity.empty() && species.Rarity()->DevName != rarity) continue;
    if (!closest || point->GetSqrDistance() < closest->GetSqrDistance()) closest = point;
  }
  return closest;
}

// Of any rarity without one. The creatures of a place that was just reached may still be on their way.
Engine::Routine ClickClosest(std::string rarity, Wanted wanted = Wanted::New) {
  constexpr int32_t FULL_BATTERY = 100;
  constexpr int LOOKS = 50;
  Engine::Ref<DinoPointController> point;
  for (int i = 0; i < LOOKS && !(point = FindClosestCreature(wanted, rarity)); i++)
    co_await Engine::UnscaledSeconds(LOOK);
  if (!point)
    throw Engine::InvalidOperation("Could not find any nearby " + rarity + (rarity.empty() ? "" : " ") +
                                   "dinos!");
  point->OnDinoClicked(FULL_BATTERY);
  while (!IsAt(GameState::Drone)) co_await Engine::NextFrame();
}
Engine::Routine ClickAny(Engine::Ref<RadarController>) { return ClickClosest(""); }
Engine::Routine ClickKnown(Engine::Ref<RadarController>) { return ClickClosest("", Wanted::Known); }
Engine::Routine ClickCommon(Engine::Ref<RadarController>) { return ClickClosest("Common"); }
Engine::Routine ClickRare(Engine::Ref<RadarController>) { return ClickClosest("Rare"); }
Engine::Routine ClickEpic(Engine::Ref<RadarController>) { return ClickClosest("Epic"); }
Engine::Routine ClickLegendary(Engine::Ref<RadarController>) { return ClickClosest("Legendary"); }

Engine::Routine WaitForCreatures(Engine::Ref<RadarController>) {
  while (!Engine::World::Current().Find<DinoPointController>()) co_await Engine::UnscaledSeconds(LOOK);
}

// Flies until the game with the drone is over, and the player is back where he came from.
Engine::Routine Catch(Engine::Ref<DroneUiController>) {
  DronePilot pilot;
  while (Engine::World::Current().Find<DroneUiController>()) {
    pilot.Fly(Engine::World::Current());
    co_await Engine::NextFrame();
  }
}

// --- The player's way

Engine::Routine MoveForward(Engine::Ref<RadarController>) {
  constexpr float METRES = 100;
  constexpr int SECONDS = 5;
  const auto camera = Engine::Camera::Main(Engine::World::Current());
  const Engine::Vector3 forward = camera->Owner().Forward();
  const Engine::Vector3 way = Engine::Vector3(forward.X, 0, forward.Z).Normalised() * METRES;
  for (int i = 0; i < SECONDS; i++) {
    GoTo(LocationManager::Instance().CurrentPlayerVectPosition() + way);
    co_await Engine::UnscaledSeconds(1);
  }
}

// --- Supply drops

Engine::Ref<SDController> FindClosestDrop() {
  const Engine::Vector3 player = LocationManager::Instance().CurrentPlayerVectPosition();
  const auto distance = [&player](const SDController& drop) {
    return (drop.Owner().Position() - player).Length();
  };
  Engine::Ref<SDController> closest;
  for (const auto& drop : Engine::World::Current().FindAll<SDController>()) {
    if (!drop->IsReady() || !drop->EventId().empty()) continue;
    if (!closest || distance(*drop) < distance(*closest)) closest = drop;
  }
  return closest;
}

// The player goes there, looks at it closely, and takes what it holds.
Engine::Routine OpenClosestDrop(Engine::Ref<RadarController>) {
  std::string& obstacle = Engine::World::Current().Get<Finger>().Obstacle;
  Engine::Ref<SDController> drop;
  while (!(drop = FindClosestDrop())) {
    obstacle = "no supply drop is near";
    co_await Engine::UnscaledSeconds(LOOK);
  }
  GoTo(drop->Owner().Position());
  while (!drop->IsInRange()) {
    obstacle = "the supply drop is still far away";
    co_await Engine::UnscaledSeconds(LOOK);
  }
  while (!PopupManager::Instance().IsPopupOpen(PopupSupplyDropFocusView::POPUP_ID)) {
    obstacle = "the supply drop can't be looked at";
    drop->ForceFocus();
    co_await Engine::UnscaledSeconds(1);
  }
  co_await Finger::TapOn(std::string(PopupSupplyDropFocusView::POPUP_ID), "_packageButton");
  while (drop && drop->IsReady()) {
    obstacle = "it isn't opened";
    co_await Engine::UnscaledSeconds(LOOK);
  }
}

}  // namespace

const Setup MAP_PARTS([](Engine::World& world) {
  DefineAutomatable<RadarController>(world, "RadarController")
      .Does("ClickClosestDino", &ClickAny)
      .Does("ClickClosestKnownDino", &ClickKnown)
      .Does("ClickClosestCommonDino", &ClickCommon)
      .Does("ClickClosestRareDino", &ClickRare)
      .Does("ClickClosestEpicDino", &ClickEpic)
      .Does("ClickClosestLegendaryDino", &ClickLegendary)
      .Does("WaitForCreatures", &WaitForCreatures)
      .Does("DisableGPS", [](RadarController&) { GpsLessManager::Instance().SetGpsLessModeOverride(true); })
      .Does("MoveForward5", &MoveForward)
      .Does("OpenClosestSupplyDrop", &OpenClosestDrop)
      .Tests("MapPopulated",
             [](RadarController& map) { return bool(map.GetWorld().Find<DinoPointController>()); });
  DefineAutomatable<DroneUiController>(world, "DroneUiController").Does("Catch", &Catch);
});

}  // namespace Zal
