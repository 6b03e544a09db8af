#include <gtest/gtest.h>

#include "engine/rendering/camera.h"
#include "engine/scene/world.h"
#include "fx/lighting/lightning_manager.h"
#include "fx/lighting/set_fog_value.h"

namespace Zal {
namespace {

class LightingTest : public testing::Test {
 protected:
  Engine::RenderSettings& Present() { return _world.Get<Engine::RenderSettings>(); }
  Engine::World _world;
  Engine::SceneObject& _scene = _world.AddObject("Scene");
};

TEST_F(LightingTest, FogAndShadowsFollowTheView) {
  auto& sight = _scene.Add<SetFogValue>();
  sight.Show(SetFogValue::View::Near);
  _world.Step(20, 0.1f);
  EXPECT_FLOAT_EQ(Present().FogEnd, sight.Near.FogEnd);
  sight.Show(SetFogValue::View::Far);
  _world.Step(5, 0.1f);
  sight.Show(SetFogValue::View::Near);
  _world.Step(20, 0.1f);
  EXPECT_FLOAT_EQ(Present().FogStart, sight.Near.FogStart);
  EXPECT_FLOAT_EQ(Present().ShadowDistance, sight.Near.Shadows);
}

TEST_F(LightingTest, TheLightComesBackWhateverWasUnderWay) {
  auto& lighting = _scene.Add<SceneLightingController>();
  Engine::RenderSettings dark = lighting.Initial();
  dark.AmbientIntensity = 0.2f;
  lighting.ApplyLightingOvertime(dark, 1);
  _world.Step(5, 0.1f);
  EXPECT_NEAR(Present().AmbientIntensity, 0.6f, 0.1f);
  lighting.RevertLighting(0.5f);
  _world.Step(2, 0.1f);
  lighting.ApplyLightingOnce(dark);
  EXPECT_FLOAT_EQ(lighting.Initial().AmbientIntensity, 1);
  lighting.RevertLighting(0.5f);
  _world.Step(8, 0.1f);
  EXPECT_FLOAT_EQ(Present().AmbientIntensity, 1);

  lighting.ApplyLightingOnce(dark);
  _scene.SetActive(false);
  EXPECT_FLOAT_EQ(Present().AmbientIntensity, 1);
}

TEST_F(LightingTest, LightningStrikesAgainAndAgain) {
  _world.AddObject("Eye").Add<Engine::Camera>().Owner().Tag = Engine::Camera::MAIN_TAG;
  _scene.Add<LightningManager>();
  int flashes = 0;
  bool wasBright = false;
  for (int frame = 0; frame < 400; frame++) {
    _world.Step(0.1f);
    const bool isBright = Present().AmbientIntensity > 1.5f;
    flashes += isBright && !wasBright;
    wasBright = isBright;
  }
  EXPECT_GE(flashes, 3);
  EXPECT_LE(flashes, 10);
}

}  // namespace
}  // namespace Zal
