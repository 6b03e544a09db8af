// Feet that touch the ground, as the motions of creatures move them.
#include <algorithm>
#include <gtest/gtest.h>

#include "creatures/figure/figure.h"
#include "engine/animation/animator.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "fx/creatures/vfx_dust_controller.h"

namespace Zal {
namespace {

class FootDustTest : public testing::Test {
 protected:
  FootDustTest() { _world.Get<Engine::Templates>().Define<Engine::ParticleSystem>(VfxDustController::DUST); }

  // How often feet land in five seconds of a motion.
  int Landings(Posture posture, const std::string& state, float size) {
    FigurePlan plan;
    plan.Posture = posture;
    plan.Size = size;
    Engine::SceneObject& model = AddFigure(_creature, plan, "test");
    int landings = 0;
    VfxDustController::AddTo(model, plan).Landed.Add([&] { landings++; });
    model.Get<Engine::Animator>()->SetTrigger(state);
    _world.Step(150, 1.0f / 30);
    _world.Destroy(model);
    _world.Step();
    EXPECT_TRUE(_world.FindAll<Engine::ParticleSystem>().empty()) << "dust goes with the creature";
    return landings;
  }

  Engine::World _world;
  Engine::SceneObject& _creature = _world.AddObject("Creature");
};

TEST_F(FootDustTest, EachStepLandsOnce) {
  for (const Posture posture : {Posture::Walks, Posture::Stands, Posture::Crawls}) {
    for (const float size : {0.7f, 1.5f}) {
      EXPECT_EQ(Landings(posture, "Idle", size), 0);
      // Two or four a second.
      EXPECT_NEAR(Landings(posture, "Walk", size), posture == Posture::Walks ? 20 : 10, 1);
      EXPECT_NEAR(Landings(posture, "Run", size), 18, 3);
      EXPECT_GE(Landings(posture, "Sanc_Play", size), 2) << "a creature that jumps";
    }
  }
  EXPECT_EQ(Landings(Posture::Flies, "Run", 1), 0);
}

TEST_F(FootDustTest, NoneRisesWhereACreatureWasTakenAway) {
  const FigurePlan plan;
  Engine::SceneObject& model = AddFigure(_creature, plan, "test");
  VfxDustController::AddTo(model, plan);
  const auto dust = _world.FindAll<Engine::ParticleSystem>();
  for (const auto& puff : dust) {
    puff->Loops = true;
    puff->Owner().SetParent(nullptr);
  }
  model.Get<Engine::Animator>()->SetTrigger("Run");
  const auto rises = [&] { return std::ranges::any_of(dust, [](const auto& puff) { return puff->Emits; }); };
  _world.Step();
  for (int i = 0; i < 150 && !rises(); i++) _world.Step(1.0f / 30);
  ASSERT_TRUE(rises()) << "feet slide as it runs";
  _creature.SetActive(false);
  _world.Step(30, 1.0f / 30);
  for (const auto& puff : dust) EXPECT_EQ(puff->ParticleCount(), 0);
}

}  // namespace
}  // namespace Zal
