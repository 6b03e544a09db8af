/*
 * Shows an element twice and follows its flight in steps of a quarter second. The private settings
 * are filled in through Describe, by a visitor that writes values instead of reading them.
 */
#include "core/ui/ui_flying_animation.h"

#include <gtest/gtest.h>

#include "engine/scene/world.h"

namespace Zal {
namespace {

using Engine::Vector3;

// Takes its values as an authored element's, which nobody else can set.
struct AuthoredElement : Engine::Fields {
  Engine::SceneObject* Target;
  // The curve for X isn't set, so the flight has to work with the default one, which the test
  // expects to be even.
  void Visit(std::string_view name, Engine::Value value, const Engine::FieldOptions&) override {
    if (name == "_endPosition") value.As<Engine::Ref<Engine::SceneObject>>() = Target;
    if (name == "_animationTime") value.As<float>() = 1;
    if (name == "_animationCurveY") value.As<Engine::Curve>().Keys = {{0, 0}, {0.5f, 2}, {1, 1}};
  }
};

TEST(UIFlyingAnimation, FliesEachTimeItIsShown) {
  Engine::World world;
  Engine::SceneObject& target = world.AddObject("Target");
  target.SetPosition({10, 10, 10});
  Engine::SceneObject& element = world.AddObject("Element");
  // Hidden before the component is added, so that the flight begins only once its settings and
  // start are in place.
  element.SetActive(false);
  auto& flight = element.Add<UIFlyingAnimation>();
  AuthoredElement authored;
  authored.Target = &target;
  flight.Describe(authored);
  flight.StartPosition = {0, 0, 3};

  for (int times = 0; times < 2; times++) {
    element.SetActive(true);
    EXPECT_EQ(element.Position(), Vector3(0, 0, 3));
    // Adds no time to the flight, so the next two steps make exactly half of its 1 second.
    world.Step(0);
    for (int i = 0; i < 2; i++) world.Step(0.25f);
    // Half way the curve for Y is at 2, so Y is 0 + 10 * 2 = 20, beyond the target, while X is 5.
    EXPECT_EQ(element.Position(), Vector3(5, 20, 3));
    for (int i = 0; i < 3; i++) world.Step(0.25f);
    EXPECT_EQ(element.Position(), Vector3(10, 10, 3));
    element.SetActive(false);
  }
}

}  // namespace
}  // namespace Zal
