#include "engine/physics/physics.h"

#include <gtest/gtest.h>

#include "engine/scene/world.h"

namespace Engine {
namespace {

class Dart : public Component, public ICollisionListener {
 public:
  void OnCollisionBegan(const Contact& contact) override {
    Hit = contact.Other->Name();
    Point = contact.Point;
    Hits++;
  }
  void OnTriggerEntered(const Ref<Collider>& other) override { Passed = other->Name(); }
  std::string Hit, Passed;
  Vector3 Point;
  int Hits = 0;
};

TEST(PhysicsTest, ABodyFliesPassesTriggersAndHitsOnce) {
  World world;
  world.Get<Physics>();
  world.AddObject("ground").Add<Collider>().Shape = ColliderShape::Plane;
  SceneObject& ring = world.AddObject("ring");
  ring.LocalPosition = {0, 3, 0};
  ring.Add<Collider>().IsTrigger = true;

  SceneObject& object = world.AddObject("dart");
  object.LocalPosition = {0, 5, 0};
  object.Add<Collider>().Size = {0.1f, 0.1f, 0.1f};
  object.Add<Body>().AddImpulse({0, -2, 0});
  Dart& dart = object.Add<Dart>();
  world.Step(120, 1.0f / 60);
  EXPECT_EQ(dart.Passed, "ring");
  EXPECT_EQ(dart.Hit, "ground");
  EXPECT_EQ(dart.Hits, 1);
  EXPECT_NEAR(dart.Point.Y, 0, 0.2);
}

TEST(PhysicsTest, ARayGivesAllHitsTheNearestFirst) {
  World world;
  for (const int distance : {9, 3, 6}) {
    SceneObject& box = world.AddObject(std::to_string(distance));
    box.LocalPosition = {0, 0, float(distance)};
    box.Add<Collider>();
    box.Layer = distance == 6 ? 4 : 0;
  }
  std::string names;
  for (const RayHit& hit : world.Get<Physics>().CastRay({{0, 0, 0}, {0, 0, 2}}))
    names += hit.Collider->Name();
  EXPECT_EQ(names, "369");
  EXPECT_EQ(world.Get<Physics>().CastRay({{0, 0, 0}, {0, 0, 1}}, 1e9f, 1 << 4).size(), 1u);
  EXPECT_EQ(world.Get<Physics>().CastRay({{0, 0, 0}, {0, 1, 0}}).size(), 0u);
}

}  // namespace
}  // namespace Engine
