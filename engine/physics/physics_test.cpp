#include "engine/physics/physics.h"

#include <gtest/gtest.h>

#include "engine/device/device.h"
#include "engine/interface/canvas.h"
#include "engine/interface/image.h"
#include "engine/interface/interface_input.h"
#include "engine/rendering/camera.h"
#include "engine/rendering/mesh_builder.h"
#include "engine/rendering/mesh_renderer.h"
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
  world.AddObject("ground").Add<Collider>().Shape = ColliderShape::Plane;
  SceneObject& ring = world.AddObject("ring");
  ring.LocalPosition = {0, 3, 0};
  ring.Add<Collider>().IsTrigger = true;

  SceneObject& object = world.AddObject("dart");
  object.LocalPosition = {0, 5, 0};
  object.Add<Collider>().Size = {0.1f, 0.1f, 0.1f};
  object.Add<Body>().Velocity = {0, -2, 0};
  Dart& dart = object.Add<Dart>();
  world.Step(120, 1.0f / 60);
  EXPECT_EQ(dart.Passed, "ring");
  EXPECT_EQ(dart.Hit, "ground");
  EXPECT_EQ(dart.Hits, 1);
  EXPECT_NEAR(dart.Point.Y, 0, 0.2);
}

TEST(PhysicsTest, TwoBodiesHearOfEachOtherOnceAndNeverOfThemselves) {
  World world;
  Dart* darts[2];
  for (Dart*& dart : darts) {
    SceneObject& object = world.AddObject("dart");
    object.Add<Collider>();
    object.Add<Collider>().IsTrigger = true;
    object.Add<Body>().IsKinematic = true;
    dart = &object.Add<Dart>();
    world.Step(0.02f);
    EXPECT_EQ(dart->Passed, darts[0] == dart ? "" : "dart");
  }
  world.Step(3, 0.02f);
  for (const Dart* dart : darts) EXPECT_EQ(dart->Hits, 1);
}

TEST(PhysicsTest, AColliderThatComesBackTouchesAnew) {
  World world;
  world.AddObject("ring").Add<Collider>().IsTrigger = true;
  SceneObject& object = world.AddObject("dart");
  Collider& collider = object.Add<Collider>();
  object.Add<Body>().IsKinematic = true;
  Dart& dart = object.Add<Dart>();
  for (int i = 0; i < 2; i++) {
    world.Step(0.02f);
    EXPECT_EQ(std::exchange(dart.Passed, ""), "ring");
    collider.SetEnabled(false);
    collider.SetEnabled(true);
  }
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

class Figure : public Component, public IPressListener {
 public:
  void OnPressed() override { Heard += "press "; }
  void OnDragged() override { Heard += "drag "; }
  void OnClicked() override { Heard += "click "; }
  std::string TakeHeard() { return std::exchange(Heard, ""); }
  std::string Heard;
};

TEST(ColliderPressesTest, AFingerReachesWhatTheMainCameraSees) {
  World world;
  world.Get<Device>().Screen.PhysicalSize = {540, 1080};
  world.AddObject("eye").Add<Camera>().Owner().Tag = Camera::MAIN_TAG;
  SceneObject& object = world.AddObject("figure");
  object.LocalPosition = {0, 0, 5};
  object.Add<Collider>();
  Figure& figure = object.Add<Figure>();
  world.Step();
  InterfaceInput& input = world.Get<InterfaceInput>();
  const Vector2 middle{540, 1080}, corner{20, 20};

  input.Press(middle);
  world.Step(2, 0.1f);
  input.Release();
  world.Step();
  EXPECT_EQ(figure.TakeHeard(), "press drag drag click ");

  input.Press(middle);
  input.MoveTo(corner);
  world.Step();
  input.Release();
  EXPECT_EQ(figure.TakeHeard(), "press drag ") << "released elsewhere";
  input.Press(middle);
  input.MoveTo(middle + Vector2(90, 0));
  input.MoveTo(middle);
  input.Release();
  EXPECT_EQ(figure.TakeHeard(), "press ") << "the finger has turned something meanwhile";
  // The figure is seen 416 units wide.
  input.Press(middle + Vector2(240, 0));
  input.MoveTo(middle + Vector2(245, 0));
  input.Release();
  EXPECT_EQ(figure.TakeHeard(), "press click ") << "within a finger's width";
  input.Press(middle + Vector2(270, 0));
  input.Release();
  EXPECT_EQ(figure.TakeHeard(), "") << "beside it";
  input.Press(corner);
  input.MoveTo(middle);
  input.Release();
  EXPECT_EQ(figure.TakeHeard(), "") << "pressed elsewhere";

  // A nearer one, then an interface element, keeps touches from it.
  SceneObject& wall = world.AddObject("wall");
  wall.LocalPosition = {0, 0, 3};
  wall.Add<Collider>();
  input.Press(middle);
  input.Release();
  wall.SetActive(false);
  Canvas& canvas = world.AddObject("canvas").Add<Canvas>();
  canvas.Owner().AddChild("cover").Add<Image>();
  world.Step();
  ASSERT_TRUE(input.ObjectAt(middle));
  input.Press(middle);
  input.Release();
  EXPECT_EQ(figure.TakeHeard(), "");
}

TEST(ColliderPressesTest, AFingerReachesWhatIsSeenBesideABodyThatIsSmallerThanItsBox) {
  World world;
  world.Get<Device>().Screen.PhysicalSize = {540, 1080};
  world.AddObject("eye").Add<Camera>().Owner().Tag = Camera::MAIN_TAG;
  const auto addFigure = [&world](float distance) -> Figure& {
    SceneObject& object = world.AddObject("figure");
    object.LocalPosition = {0, 0, distance};
    object.Add<Collider>();
    return object.Add<Figure>();
  };
  Figure &animal = addFigure(4), &thing = addFigure(5);
  MeshBuilder builder;
  builder.AddBall({0, -0.3f, 0}, {0.2f, 0.2f, 0.2f}, Colour(1, 1, 1));
  animal.Owner().AddChild("body").Add<SkinnedRenderer>().Mesh = builder.Build("body");
  world.Step();
  const auto tap = [&](Vector2 place) {
    world.Get<InterfaceInput>().Press(place);
    world.Get<InterfaceInput>().Release();
    return animal.TakeHeard() + "|" + thing.TakeHeard();
  };
  EXPECT_EQ(tap({540, 1080}), "|press click ") << "above the animal's back";
  EXPECT_EQ(tap({540, 1080 - 140}), "press click |");
  thing.Owner().SetActive(false);
  EXPECT_EQ(tap({540, 1080}), "press click |") << "nothing else is there";
}

}  // namespace
}  // namespace Engine
