#include "battle/scene/arena_scene.h"

#include "battle/arena/arena_model.h"
#include "battle/scene/arena_controller.h"
#include "battle/scene/battle_camera.h"
#include "battle/scene/battle_controller.h"
#include "battle/scene/battle_lighting.h"
#include "battle/scene/battle_slot_selector.h"
#include "battle/scene/timescale_controller.h"
#include "battle/scene/vfx_controller.h"
#include "engine/rendering/particle_system.h"
#include "engine/rendering/render_settings.h"
#include "engine/scene/world.h"
#include "fx/battle/vfx_speed_transfer.h"
#include "fx/effects/vfx_particles.h"
#include "fx/lighting/lightning_manager.h"

namespace Zal {

namespace {

// Snow, leaves, pollen or fireflies around the board. What falls lies on the ground for a while.
void AddAir(Engine::SceneObject& land, const ArenaColours& colours) {
  auto& air = land.AddChild("Air").Add<Engine::ParticleSystem>();
  air.Owner().Add<FindCollisionPlane>();
  air.Loops = true;
  air.Rate = 8, air.Lifetime = 9;  // seconds
  air.Colour = colours.Air;
  air.ShapeScale = {13, colours.DoesAirFall ? -7.0f : 5.0f, 13};
  air.Owner().SetPosition({0, colours.DoesAirFall ? 6.0f : 1.5f, 0});
}

void AddLand(Engine::Scene& scene, const ArenaColours& colours) {
  Engine::SceneObject& land = scene.AddRoot("Land");
  land.Add<ArenaLand>().Show(colours);
  auto& settings = scene.GetWorld().Get<Engine::RenderSettings>();
  settings.HasFog = true;  // its distance follows the camera
  settings.FogColour = colours.Haze;
  settings.AmbientSky = colours.Sky;
  AddAir(land, colours);
  if (colours.HasLightning) scene.AddRoot("Storm").Add<LightningManager>();
}

void AddBattle(Engine::Scene& scene) {
  Engine::SceneObject& arena = scene.AddRoot("Arena");
  arena.Add<BattleSlotSelector>();
  arena.Add<ArenaController>();
  arena.Add<TimescaleController>();
  arena.Add<VfxController>();
  arena.Add<BattleLighting>();
  arena.Add<BattleController>();
  scene.AddRoot("SpeedTransfer").Add<VfxSpeedTransfer>();
  scene.AddRoot("BattleCamera").Add<BattleCamera>();
}

}  // namespace

void DefineArena(Engine::World& world, const std::string& scene, const std::string& staticScene) {
  const bool hasOwnLand = staticScene.empty();
  const ArenaColours colours = ArenaColours::Of(scene);
  world.Scenes.Define(scene, [hasOwnLand, colours](Engine::Scene& arena) {
    if (hasOwnLand) AddLand(arena, colours);
    AddBattle(arena);
  });
  if (!hasOwnLand)
    world.Scenes.Define(staticScene, [colours](Engine::Scene& land) { AddLand(land, colours); });
}

}  // namespace Zal
