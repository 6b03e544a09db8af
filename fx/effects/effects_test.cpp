// What designers put on effects.
#include <gtest/gtest.h>

#include "engine/rendering/camera.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "fx/effects/vfx_activator.h"
#include "fx/effects/vfx_particles.h"
#include "fx/effects/vfx_placement.h"
#include "fx/effects/vfx_pool.h"

namespace Zal {
namespace {

using Engine::SceneObject;
using Engine::Vector3;

class EffectPartsTest : public testing::Test {
 protected:
  EffectPartsTest() {
    _creature.LocalPosition = {1, 2, 3};
    _effect.LocalPosition = {0, 1, 0};
  }
  Engine::World _world;
  SceneObject& _creature = _world.AddObject("Zephyrill");
  SceneObject& _head = _creature.AddChild("Body").AddChild("Head");
  SceneObject& _effect = _creature.AddChild("Effect");
};

TEST_F(EffectPartsTest, AnEffectMovesToAnotherPartOrStaysBehind) {
  _effect.Add<VfxReparent>().NewParent = "Head";
  SceneObject& dust = _creature.AddChild("Dust");
  dust.Add<VfxDetachFromParent>();
  SceneObject& ring = _creature.AddChild("Ring");
  ring.Add<VfxMoveToGround>().Objects = {ring, nullptr};
  _world.Step();
  EXPECT_EQ(_effect.Parent(), &_head);
  EXPECT_FLOAT_EQ(ring.Position().Y, 0);
  _creature.LocalPosition = {5, 5, 5};
  EXPECT_FLOAT_EQ(_effect.Position().Y, 6);
  EXPECT_FLOAT_EQ(dust.Position().X, 1);
}

TEST_F(EffectPartsTest, WhatIsFrozenKeepsTheChosenAxes) {
  auto& ice = _effect.Add<FreezeSceneObject>();
  ice.Position.X = false;
  ice.Rotation.Y = false;
  _world.Step(2, 0.1f);
  _creature.LocalPosition = {2, 4, 3};
  _world.Step(6, 0.1f);
  _creature.LocalPosition = {7, 8, 9}, _creature.LocalRotation = Engine::Quaternion::FromEuler(0, 30, 0);
  _world.Step();
  EXPECT_NEAR(_effect.Position().X, 7, 1e-4f);
  EXPECT_NEAR(_effect.Position().Y, 5, 1e-4f) << "where it was when the time was over";
  EXPECT_NEAR(_effect.Position().Z, 3, 1e-4f);
  EXPECT_NEAR(_effect.Rotation().Euler().Y, 30, 0.01f);
}

TEST_F(EffectPartsTest, ParticlesSuitTheirPlace) {
  SceneObject& eye = _world.AddObject("Eye");
  eye.Tag = Engine::Camera::MAIN_TAG;
  const float aspect = eye.Add<Engine::Camera>().Aspect();
  _creature.LocalScale = {3, 3, 3};
  SceneObject& original = _world.AddObject("Original");
  auto& particles = original.Add<Engine::ParticleSystem>();
  original.Add<FlipParticle>().FlipX = true;
  original.Add<ParticleCountByScale>().UnscaledAmount = 4;
  original.Add<VfxAspectRatioFitter>();
  original.Add<FindCollisionPlane>();
  particles.ShapeScale.Z = 7;
  const auto copy = Engine::Instantiate(original, &_creature).Get<Engine::ParticleSystem>();
  _world.Step();
  EXPECT_FLOAT_EQ(copy->Rate, 34);
  EXPECT_FLOAT_EQ(copy->ShapeScale.X, 5 * aspect);
  EXPECT_FLOAT_EQ(copy->ShapeScale.Z, 7);
  EXPECT_FLOAT_EQ(copy->Flip.X, 1);
  EXPECT_EQ(copy->Floor.Get(), &_creature);
}

TEST_F(EffectPartsTest, AnEffectComesAgainAfterEachPause) {
  auto& again = _creature.Add<VfxActivator>();
  again.Effect = _effect, again.Pause = {1, 2};
  _effect.Add<Engine::ParticleSystem>();
  int times = 0;
  float last = -1;
  for (int i = 0; i < 100; i++) {
    _world.Step(0.1f);
    const float time = _effect.Get<Engine::ParticleSystem>()->Time();
    times += time < last || i == 0;
    last = time;
  }
  EXPECT_GE(times, 5);
  EXPECT_LE(times, 11);
}

// For another one, it may lack a part.
TEST_F(EffectPartsTest, AKeptEffectComesAgainOnItsOwnCreature) {
  VfxPool& pool = _world.Get<VfxPool>();
  pool.Keep("Heal", _effect);
  EXPECT_FALSE(pool.Take("Heal", _world.AddObject("Mossback")));
  EXPECT_EQ(pool.Take("Heal", _creature).Get(), &_effect);
  EXPECT_FALSE(pool.Take("Heal", _creature)) << "it is in use";
}

TEST_F(EffectPartsTest, SomeCreaturesLackAPart) {
  for (const char* name : {"mossback", "ZEPHYR"}) {
    SceneObject& effect = _creature.AddChild("Effect");
    SceneObject& part = effect.AddChild("Ring");
    auto& rule = effect.Add<VFXSceneObjectDisabler>();
    rule.BlacklistNames = {name}, rule.ObjectsToDisable = {part};
    _world.Step();
    EXPECT_EQ(part.IsActive(), name == std::string("mossback"));
  }
}

}  // namespace
}  // namespace Zal
