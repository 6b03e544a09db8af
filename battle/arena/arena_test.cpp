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

TEST_F(ArenaTest, NoBannerStandsRightBeforeTheEye) {
  Engine::SceneObject& land = _world.AddObject("Land");
  land.Add<ArenaLand>().Show(ArenaColours::Of("meadow"));
  Engine::SceneObject& eye = _world.AddObject("Eye");
  eye.Tag = Engine::Camera::MAIN_TAG;
  eye.Add<Engine::Camera>();
  // How far the nearest one is.
  const auto lookFrom = [&](const Engine::Vector3& place) {
    eye.SetPosition(place);
    _world.Step();
    float nearest = 100;
    for (size_t i = 0; i < land.ChildCount(); i++) {
      const Engine::SceneObject& part = land.Child(i);
      if (part.Name() == "Banner" && part.IsActive())
        nearest = std::min(nearest, (part.Position() - place).Length());
    }
    return nearest;
  };
  EXPECT_GT(lookFrom({8.8f, 1, 3.9f}), 8) << "the winners of a team are seen from there";
  EXPECT_LT(lookFrom({0, 1, 0}), 9) << "they are back";
}

}  // namespace
}  // namespace Zal
