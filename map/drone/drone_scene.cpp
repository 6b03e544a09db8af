#include "map/drone/drone_scene.h"

#include "core/params/parameters.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/rendering/render_settings.h"
#include "engine/scene/world.h"
#include "events/drone_events.h"
#include "events/game_state_events.h"
#include "map/drone/drone_game_controller.h"
#include "map/drone/drone_game_controller_iot.h"
#include "map/drone/drone_land.h"
#include "map/drone/drone_session.h"
#include "map/drone/map_creator_drone.h"
#include "map/drone/startled_birds.h"

namespace Zal {

namespace {

constexpr Engine::Vector3 DRONE{0, 4, -13};  // behind the creature, which it sees in the middle

}  // namespace

void DroneScene::OnCreated() {
  AddGround();
  Owner().AddChild("Birds").Add<StartledBirds>();
  Engine::SceneObject& drone = Owner().AddChild("Drone");
  drone.LocalPosition = DRONE;
  auto& flight = drone.Add<DroneController>();
  auto& compass = drone.Add<CompassController>();
  auto& creature = Owner().AddChild("Creature").Add<DroneDinoController>();
  AddGame(Owner().AddChild("Game")).SetParts(flight, creature, compass);
}

DroneGameControllerBase& DroneScene::AddGame(Engine::SceneObject& place) const {
  return place.Add<DroneGameController>();
}
DroneGameControllerBase& IsleDroneScene::AddGame(Engine::SceneObject& place) const {
  return place.Add<DroneGameControllerIot>();
}

// The streets on which the player has met the creature, as soon as it is known where that was.
void DroneScene::AddGround() {
  auto& town = Owner().AddChild("Town").Add<MapCreatorDrone>();
  _listeners.Add(EventDelegate::DroneDoneLoading, [this, &town](const Engine::Ptr<Parameters>& parameters) {
    const auto launch = parameters->getParam(DroneLaunch::PARAMETER);
    const SpawnPlace& place = launch->Spawn->OriginalEntry;
    const bool isOnEarth = place.Latitude != 0 || place.Longitude != 0;
    isOnEarth ? town.Create({place.Latitude, place.Longitude}) : AddLand();
  });
}

void DroneScene::AddLand() {
  const auto colours = DroneLandColours::Draw(GetWorld().Random);
  auto& settings = GetWorld().Get<Engine::RenderSettings>();
  settings.HasFog = true;
  settings.FogColour = colours.Haze;
  settings.AmbientSky = colours.Sky;
  settings.FogStart = 50;
  settings.FogEnd = 300;
  for (const auto& part : MakeDroneLand(colours))
    Owner().AddChild(part->Name).Add<Engine::MeshRenderer>().Mesh = part;
}

}  // namespace Zal
