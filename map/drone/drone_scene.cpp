#include "map/drone/drone_scene.h"

#include "engine/rendering/mesh_renderer.h"
#include "engine/rendering/render_settings.h"
#include "engine/scene/world.h"
#include "map/drone/drone_game_controller.h"
#include "map/drone/drone_game_controller_iot.h"
#include "map/drone/drone_land.h"

namespace Zal {

namespace {

constexpr Engine::Vector3 DRONE{0, 4, -13};  // behind the creature, which it sees in the middle

}  // namespace

void DroneScene::OnCreated() {
  AddLand();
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

void DroneScene::AddLand() {
  const auto colours = DroneLandColours::Draw(GetWorld().Random);
  auto& settings = GetWorld().Get<Engine::RenderSettings>();
  settings.HasFog = true;
  settings.FogColour = colours.Haze, settings.AmbientSky = colours.Sky;
  settings.FogStart = 50, settings.FogEnd = 300;
  for (const auto& part : MakeDroneLand(colours))
    Owner().AddChild(part->Name).Add<Engine::MeshRenderer>().Mesh = part;
}

}  // namespace Zal
