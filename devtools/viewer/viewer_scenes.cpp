/*
 * Registers a builder for each scene that the viewer offers and answers their names. A builder
 * adds its objects and a camera to the scene it is given, then sets the fog and sky. Those live in
 * the world's RenderSettings rather than in the scene, so each builder has to set them, or the air
 * of the scene before would remain.
 */
#include "devtools/viewer/viewer_scenes.h"

#include <set>

#include "battle/arena/arena_model.h"
#include "creatures/sheet/lab/lab_room.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "engine/rendering/camera.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/rendering/render_settings.h"
#include "engine/scene/world.h"
#include "map/town/town.h"

namespace Zal {

namespace {

using Engine::Vector3;

void AddCamera(Engine::Scene& scene, Vector3 place, float tilt) {
  Engine::SceneObject& eye = scene.AddRoot(ViewerScenes::CAMERA);
  eye.LocalPosition = place;
  eye.LocalRotation = Engine::Quaternion::FromEuler(tilt, 0, 0);
  eye.Tag = Engine::Camera::MAIN_TAG;
  eye.Add<Engine::Camera>().FieldOfView = 40;
}
// Fog begins at the given distance and is full at three times that: 20 gives a range from 20 to
// 60.
void SetAir(Engine::Scene& scene, const Engine::Colour& haze, const Engine::Colour& sky, float clearness) {
  Engine::RenderSettings& settings = scene.GetWorld().Get<Engine::RenderSettings>();
  settings.HasFog = true;
  settings.FogColour = haze;
  settings.AmbientSky = sky;
  settings.FogStart = clearness;
  settings.FogEnd = clearness * 3;
}

void BuildLaboratory(Engine::Scene& scene) {
  scene.AddRoot("Room").Add<Engine::MeshRenderer>().Mesh = LabRoom::MakeRoom();
  scene.AddRoot(ViewerScenes::PEDESTAL).Add<Engine::MeshRenderer>().Mesh =
      LabRoom::MakePedestal({LabRoom::SKY, LabRoom::SKY, LabRoom::SKY});
  AddCamera(scene, {0, 2.2f, -7.8f}, 9);
  SetAir(scene, LabRoom::HAZE, LabRoom::SKY, 9);
}

// Joins four neighbouring map tiles, placed at -110 and 0 along both x and z.
void BuildStreet(Engine::Scene& scene) {
  constexpr float SIDE = 110, PAVEMENT = 0.25f;  // metres
  constexpr MapTile TILE{.X = 131010, .Y = 87170, .Zoom = Town::ZOOM};
  const TownColours& colours = TownColours::DAY;
  for (int32_t x = -1; x <= 0; x++) {
    for (int32_t z = -1; z <= 0; z++) {
      Engine::SceneObject& block = scene.AddRoot("Block");
      block.LocalPosition = Vector3(SIDE * float(x), -PAVEMENT, SIDE * float(z));
      // Tile rows count against z: the blocks at z = -1 take Y = 87171, those at 0 take 87170.
      const MapTile tile{.X = TILE.X + x, .Y = TILE.Y - z, .Zoom = TILE.Zoom};
      block.Add<Engine::MeshRenderer>().Mesh = Town::Build(tile, SIDE, colours);
    }
  }
  AddCamera(scene, {0, 40, -60}, 32);
  SetAir(scene, colours.Haze, colours.Sky, 150);
}

void BuildNothing(Engine::Scene& scene) {
  AddCamera(scene, {0, 1.6f, -6}, 6);
  // Fresh settings wipe out the fog and colours that another scene has left in the world.
  scene.GetWorld().Get<Engine::RenderSettings>() = {};
}

}  // namespace

std::vector<std::string> ViewerScenes::Define(Engine::World& world) {
  std::vector<std::string> names;
  const auto define = [&](const std::string& name, const std::function<void(Engine::Scene&)>& build) {
    // LABORATORY and STREET in the header spell out two of these full names, so a change of the
    // prefix has to be made there as well.
    world.Scenes.Define("Viewer_" + name, build);
    names.push_back("Viewer_" + name);
  };
  define("CharacterSheet", &BuildLaboratory);
  define("Radar", &BuildStreet);
  define("Empty", &BuildNothing);
  // Arenas may share a scene name; the set keeps one of each, so that none is defined twice, and
  // puts them in order.
  std::set<std::string> arenas;
  for (const auto& arena : DataManager::Instance().GetAllArenaStaticDatas())
    arenas.insert(arena->ArenaSceneName);
  for (const std::string& arena : arenas) {
    // The colours are copied into the builder, which can then run after this loop is over.
    define(arena, [colours = ArenaColours::Of(arena)](Engine::Scene& scene) {
      scene.AddRoot("Land").Add<ArenaLand>().Show(colours);
      AddCamera(scene, {0, 4, -11}, 16);
      SetAir(scene, colours.Haze, colours.Sky, 20);
    });
  }
  return names;
}

}  // namespace Zal
