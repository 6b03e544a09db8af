#include <set>

#include "battle/arena/arena_model.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "engine/painter/painter.h"
#include "engine/rendering/camera.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/rendering/render_settings.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {
namespace {

class ArenaTest : public GamePopupFixture {
 protected:
  void LeavePicture(const std::string& scene) {
    const char* folder = std::getenv("PICTURES");
    if (!folder) return;
    const ArenaColours colours = ArenaColours::Of(scene);
    auto& settings = _world.Get<Engine::RenderSettings>();
    settings.HasFog = true;
    settings.FogStart = 26;
    settings.FogEnd = 165;
    settings.FogColour = colours.Haze;
    settings.AmbientSky = colours.Sky;
    Engine::SceneObject& land = _world.AddObject(scene);
    land.Add<Engine::MeshRenderer>().Mesh = MakeArena(colours);
    Engine::SceneObject& eye = land.AddChild("Eye");
    eye.Tag = Engine::Camera::MAIN_TAG;
    eye.SetPosition({-3, 6, -15});
    eye.SetRotation(Engine::Quaternion::LookRotation({3, -4, 15}));
    eye.Add<Engine::Camera>();
    _world.Step();
    SavePng(Engine::Painter::Paint(_world), std::string(folder) + "/" + scene + ".png");
    _world.Destroy(land);
    _world.Step();
  }
};

TEST_F(ArenaTest, EachHasASceneOfItsOwn) {
  std::set<std::string> scenes;
  const auto arenas = DataManager::Instance().GetAllArenaStaticDatas();
  ASSERT_FALSE(arenas.empty());
  for (const auto& arena : arenas) {
    EXPECT_TRUE(scenes.insert(arena->ArenaSceneName).second) << arena->DevName;
    LeavePicture(arena->ArenaSceneName);
  }
}

}  // namespace
}  // namespace Zal
