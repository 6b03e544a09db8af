#include "core/device/low_memory_handler.h"

#include <gtest/gtest.h>

#include "engine/device/device.h"
#include "engine/rendering/light.h"

namespace Zal {
namespace {

class LowMemoryHandlerTest : public testing::Test {
 protected:
  LowMemoryHandler& Make(uint64_t mebibytes) {
    _world.Get<Engine::Device>().Memory.SetFigures({mebibytes << 20, mebibytes << 19, 100 << 20});
    LowMemoryHandler& handler = _world.AddObject("Memory").Add<LowMemoryHandler>();
    handler.UnloadUnusedAssets = [this] {
      _releases++;
      return _unloading.GetTask();
    };
    return handler;
  }
  void Load(const std::string& scene, int times = 1) {
    _world.Scenes.Define(scene, [](Engine::Scene& built) {
      built.AddRoot("Sun").Add<Engine::Light>().Shadows = Engine::LightShadows::Soft;
    });
    for (int i = 0; i < times; i++) {
      _world.Scenes.Load(scene, Engine::LoadMode::Single).Forget();
      _world.Step(2, 0.1f);
    }
  }

  Engine::World _world;
  Engine::TaskSource<> _unloading;
  int _releases = 0;
};

TEST_F(LowMemoryHandlerTest, ScenesAreToldApartByTheirNames) {
  using Kind = LowMemoryHandler::SceneKind;
  const std::pair<const char*, Kind> CASES[] = {{"Battle_VictoryScreen_Raid", Kind::INSTANT},
                                                {"CharacterSheetUi", Kind::INSTANT},
                                                {"MainMenu", Kind::SINGLEMODE},
                                                {"Battle_Jungle_Tutorial", Kind::SINGLEMODE},
                                                {"Battle_UI", Kind::ADDITIVEMODE},
                                                {"SanctuaryUI", Kind::SINGLEMODE},
                                                {"SanctuaryUIExtra", Kind::ADDITIVEMODE},
                                                {"Roster", Kind::ADDITIVEMODE}};
  for (const auto& [name, kind] : CASES) EXPECT_EQ(LowMemoryHandler::GetSceneKind(name), kind) << name;
}

TEST_F(LowMemoryHandlerTest, ManyLoadedScenesFreeWhatIsUnused) {
  LowMemoryHandler& handler = Make(4096);
  EXPECT_FALSE(handler.IsLowMemoryDevice());
  _world.Scenes.KeepAcrossScenes(handler.Owner());
  Load("MainMenu", 34);
  EXPECT_EQ(_releases, 0);
  Load("MainMenu");
  EXPECT_EQ(_releases, 1);
  EXPECT_EQ(handler.CountSceneKind(LowMemoryHandler::SceneKind::SINGLEMODE), 35);
}

TEST_F(LowMemoryHandlerTest, OneReleaseRunsAtATime) {
  LowMemoryHandler& handler = Make(4096);
  std::string told;
  handler.ReleaseResources([&](bool isDone) { told += isDone ? "first done " : "first refused "; });
  handler.ReleaseResources([&](bool isDone) { told += isDone ? "second done " : "second refused "; });
  EXPECT_TRUE(handler.IsOperating());
  _unloading.SetResult();
  _world.Step();
  EXPECT_FALSE(handler.IsOperating());
  EXPECT_EQ(told, "second refused first done ");
  EXPECT_EQ(_releases, 1);
}

TEST_F(LowMemoryHandlerTest, AWarningCountsOnce) {
  LowMemoryHandler& handler = Make(4096);
  EXPECT_FALSE(handler.IsLowMemory());
  _world.Get<Engine::Device>().Memory.Warned.Raise();
  EXPECT_TRUE(handler.IsLowMemory());
  EXPECT_FALSE(handler.IsLowMemory());
  EXPECT_EQ(_releases, 1);
  handler.AdditionalMemoryThreshold = [] { return 1948; };
  EXPECT_TRUE(handler.IsLowMemory());
}

TEST_F(LowMemoryHandlerTest, SmallDevicesSwitchShadowsOffInOneScene) {
  LowMemoryHandler& handler = Make(3072);
  EXPECT_TRUE(handler.IsLowMemoryDevice() && handler.IsInSingleSceneMode());
  _world.Scenes.KeepAcrossScenes(handler.Owner());
  Load("Roster");
  EXPECT_EQ(_world.Find<Engine::Light>()->Shadows, Engine::LightShadows::Soft);
  Load("radarmb");
  EXPECT_EQ(_world.Find<Engine::Light>()->Shadows, Engine::LightShadows::None);
}

}  // namespace
}  // namespace Zal
