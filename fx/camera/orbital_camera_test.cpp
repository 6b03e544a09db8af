#include "fx/camera/orbital_camera.h"

#include <gtest/gtest.h>

#include "engine/scene/world.h"

namespace Zal {
namespace {

using Engine::Vector2;

TEST(OrbitalCameraTest, FingersTurnItBringItNearerAndMoveIt) {
  Engine::World world;
  OrbitalCamera& rig = world.AddObject("Rig").Add<OrbitalCamera>();
  rig.SetCameraDistance(-10);
  EXPECT_EQ(rig.Camera().Owner().LocalPosition, Engine::Vector3(0, 1, -10));
  EXPECT_EQ(rig.GetCameraDistance(), 10);

  Engine::Touches& touches = Engine::Touches::Of(world);
  const auto move = [&](int32_t finger, Vector2 place) {
    touches.Move(finger, place);
    world.Step(0.1f);
  };
  touches.Begin(0, {100, 100});
  world.Step(0.1f);
  move(0, {110, 100});
  EXPECT_NEAR(rig.Camera().Owner().Rotation().Euler().Y, 30, 0.1f);

  touches.Begin(1, {200, 100});
  world.Step(0.1f);
  EXPECT_EQ(rig.GetCameraDistance(), 10) << "nothing has changed yet";
  const Engine::Vector3 before = rig.Owner().LocalPosition;
  move(1, {240, 100});
  EXPECT_LT(rig.GetCameraDistance(), 10);
  EXPECT_EQ(rig.Owner().LocalPosition, before);

  const float distance = rig.GetCameraDistance();
  touches.Move(0, {140, 100});
  move(1, {270, 100});
  EXPECT_EQ(rig.GetCameraDistance(), distance);
  EXPECT_NE(rig.Owner().LocalPosition, before);

  rig.SetAvailable(false);
  const float turned = rig.Camera().Owner().Rotation().Euler().Y;
  touches.End(1);
  world.Step(0.1f);
  move(0, {200, 100});
  EXPECT_EQ(rig.Camera().Owner().Rotation().Euler().Y, turned);
}

TEST(OrbitalCameraTest, ItTakesOverAnotherCamerasView) {
  Engine::World world;
  Engine::Camera& other = world.AddObject("Other").Add<Engine::Camera>();
  other.FieldOfView = 33;
  other.Owner().SetPosition({0, 0, -5});
  OrbitalCamera& rig = world.AddObject("Rig").Add<OrbitalCamera>();
  rig.SetBySceneObject(other.Owner());
  EXPECT_EQ(rig.Camera().FieldOfView, 33);
  EXPECT_NEAR(rig.Camera().Owner().Position().Z, -5, 1e-4);
  EXPECT_NEAR(rig.GetCameraDistance(), 5, 1e-4);
}

}  // namespace
}  // namespace Zal
