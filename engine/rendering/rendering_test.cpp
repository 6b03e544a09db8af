#include "engine/device/device.h"
#include "engine/rendering/camera.h"
#include "engine/rendering/particle_system.h"
#include "engine/rendering/sprite_renderer.h"
#include "engine/scene/template.h"

namespace Engine {
namespace {

MATCHER_P(IsNear, point, "") { return (Vector3(arg) - Vector3(point)).Length() < 1e-3f; }

TEST(MaterialTest, ACopyHasAllValuesAndGoesItsOwnWay) {
  Material skin("skin", "Fur");
  skin.SetColour("_Color", {1, 0.5f, 0, 1});
  skin.SetTexture("_BumpMap", New<Texture>("relief", 4, 4));
  skin.SetTextureOffset("_BumpMap", {0.25f, 0});
  skin.Keywords.insert("EMISSIVE");

  Material copy = skin;
  copy.SetTextureOffset("_BumpMap", {0.5f, 0});
  copy.SetFloat("_MaxEmissive", 2);
  EXPECT_EQ(copy.GetTexture("_BumpMap"), skin.GetTexture("_BumpMap"));
  EXPECT_EQ(copy.GetVector("_Color").Y, 0.5f);
  EXPECT_TRUE(copy.Keywords.contains("EMISSIVE"));
  EXPECT_EQ(copy.Shader, "Fur");
  EXPECT_EQ(skin.TextureOffset("_BumpMap").X, 0.25f);
  EXPECT_FALSE(skin.Has("_MaxEmissive"));

  EXPECT_EQ(skin.GetFloat("_Color"), 0) << "a value of another kind";
  EXPECT_EQ(skin.GetColour("_Missing"), Colour());
}

TEST(RendererTest, ItsOwnMaterialIsCopiedOnceFromWhatItDrawsWith) {
  World world;
  const auto shared = New<Material>("shared"), other = New<Material>("other");
  Renderer& first = world.AddObject("first").Add<Renderer>();
  first.SharedMaterials = {shared};
  first.Material().SetFloat("_Alpha", 0.5f);
  EXPECT_EQ(first.Material().GetFloat("_Alpha"), 0.5f);
  EXPECT_FALSE(shared->Has("_Alpha"));
  EXPECT_EQ(first.SharedMaterials[0].Get(), &first.Material()) << "what it draws with";

  Renderer& second = *Instantiate(first.Owner()).Get<Renderer>();
  second.Material().SetFloat("_Alpha", 1);
  EXPECT_EQ(first.Material().GetFloat("_Alpha"), 0.5f);

  first.SharedMaterials = {other};
  EXPECT_EQ(first.Material().Name, "other");
  first.SetMaterial(shared);
  EXPECT_EQ(&first.Material(), shared.Get());
}

class CameraTest : public testing::Test {
 protected:
  CameraTest() {
    _world.Get<Device>().Screen.PhysicalSize = {1000, 2000};
    _camera.Owner().LocalPosition = {10, 0, 0};
    _camera.Owner().LocalRotation = Quaternion::FromEuler(0, 90, 0);  // looks along x
    _camera.FieldOfView = 90;
  }
  World _world;
  Camera& _camera = _world.AddObject("camera").Add<Camera>();
};

TEST_F(CameraTest, PointsOfTheWorldAreFoundOnTheScreenAndBack) {
  const struct {
    Vector3 World, Screen;
  } cases[] = {
      {{14, 0, 0}, {500, 1000, 4}},    // straight ahead
      {{14, 4, 0}, {500, 2000, 4}},    // at the upper edge
      {{14, 0, -2}, {1000, 1000, 4}},  // at the right one
      {{6, 0, 0}, {500, 1000, -4}},    // behind
  };
  for (const auto& [world, screen] : cases) {
    EXPECT_THAT(_camera.WorldToScreen(world), IsNear(screen));
    EXPECT_THAT(_camera.ScreenToWorld(screen), IsNear(world));
  }
  EXPECT_THAT(_camera.ScreenRay({1000, 1000}).At(std::sqrt(20.0f)).Z, testing::Lt(-1.9f));
  EXPECT_THAT(_camera.ViewRay({0.5f, 0.5f}).Direction, IsNear(Vector3(1, 0, 0)));

  _camera.IsOrthographic = true;
  EXPECT_THAT(_camera.WorldToView({500, 5, 0}), IsNear(Vector3(0.5f, 1, 490)));
  EXPECT_THAT(_camera.ViewRay({1, 0.5f}).Origin, IsNear(Vector3(10, 0, -2.5f)));
}

TEST_F(CameraTest, TheMainOneIsTaggedAndActive) {
  EXPECT_EQ(Camera::Main(_world), nullptr);
  _camera.Owner().Tag = Camera::MAIN_TAG;
  EXPECT_EQ(Camera::Main(_world).Get(), &_camera);
  _camera.SetEnabled(false);
  EXPECT_EQ(Camera::Main(_world), nullptr);
}

TEST(ParticleSystemTest, AnEffectPlaysForItsDurationAndThenFades) {
  World world;
  ParticleSystem& effect = world.AddObject("dust").Add<ParticleSystem>();
  world.Step(6, 0.1f);
  EXPECT_TRUE(effect.IsPlaying());
  EXPECT_GT(effect.ParticleCount(), 0);
  world.Step(6, 0.1f);
  EXPECT_FALSE(effect.IsPlaying());
  EXPECT_TRUE(effect.IsAlive());
  world.Step(60, 0.1f);
  EXPECT_FALSE(effect.IsAlive());

  effect.Loops = true;
  effect.Play();
  world.Step(25, 0.1f);
  EXPECT_TRUE(effect.IsPlaying());
  effect.Stop(true);
  EXPECT_FALSE(effect.IsAlive());
}

}  // namespace
}  // namespace Engine
