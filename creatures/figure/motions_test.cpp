// What creatures do in the states of their animators. PICTURES=FOLDER ./test creatures/figure leaves a strip
// of each motion there, from the side and from the front, for a creature of each posture.
#include <cstdlib>
#include <gtest/gtest.h>
#include <set>

#include "creatures/figure/figure.h"
#include "creatures/figure/figure_states.h"
#include "creatures/figure/ground_shadow.h"
#include "data/manager/authored_units.h"
#include "data/manager/data_manager.h"
#include "engine/animation/animator.h"
#include "engine/device/device.h"
#include "engine/files/directories.h"
#include "engine/painter/painter.h"
#include "engine/rendering/camera.h"
#include "engine/rendering/mesh_builder.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/scene/world.h"

namespace Zal {
namespace {

using Engine::Animator;
using Engine::SceneObject;
using Engine::Vector3;

class MotionsTest : public testing::Test {
 protected:
  MotionsTest() {
    const DataManagerRequiredData delivered(
        MakeAuthoredUnits(DataFiles(_world.Get<Engine::Directories>().Package)));
    DataManager::Instance().InitializeFromServer(delivered, nullptr, DataLoad::Full);
  }
  static const CreatureStaticData& SpeciesThat(Posture posture) {
    for (const auto& [guid, species] : DataManager::Instance().Data.CreatureStaticData.Dictionary()) {
      if (FigurePlan::Of(*species).Posture == posture) return *species;
    }
    throw Engine::ArgumentError("No species stands like that.");
  }
  Engine::World _world;
};

TEST_F(MotionsTest, AnAbilityLeadsToTheEnemyAndBack) {
  SceneObject& unit = _world.AddObject("Unit");
  Animator& animator = *AddFigure(unit, SpeciesThat(Posture::Walks)).Get<Animator>();
  std::string seen;
  animator.StateEntered.Add([&](const std::string& state) { seen += state + " "; });
  const SceneObject& body = *unit.FindChild("ModelRoot/Body");
  _world.Step(2, 0.1f);
  animator.SetTrigger("Ability");
  animator.SetInteger("AbilityIndex", 11);
  animator.SetInteger("Round", 2);
  float farthest = 0;
  for (int i = 0; i < 30; i++) {
    _world.Step(0.05f);
    farthest = std::max(farthest, body.LocalPosition.Z);
  }
  EXPECT_EQ(seen, "R2_AbilityCounterAttack R2_AbilityCounterAttackOut Idle ");
  EXPECT_GT(farthest, 0.5f);
  EXPECT_NEAR(body.LocalPosition.Z, 0, 0.01f);
}

TEST_F(MotionsTest, TheSkinDissolvesWhileTheBodyMoves) {
  SceneObject& model = AddFigure(_world.AddObject("Unit"), SpeciesThat(Posture::Walks));
  Animator& animator = *model.Get<Animator>();
  animator.SetTrigger("Death");
  animator.SetTrigger("Mat_Dissolve_Hide");
  _world.Step(2, 0.3f);
  EXPECT_TRUE(animator.IsIn("Death"));
  EXPECT_TRUE(animator.IsIn("Mat_Dissolve_Hide"));
  auto& skin = *model.FindChild("Mesh")->Get<Engine::Renderer>();
  EXPECT_GT(skin.Material().GetFloat("_Dissolve"), 0.4f);
}

TEST_F(MotionsTest, WhoIsHiddenHasNoShadow) {
  SceneObject& model = AddFigure(_world.AddObject("Unit"), SpeciesThat(Posture::Walks));
  model.Add<GroundShadow>();
  _world.Step(0.1f);
  const auto& shadow = *model.FindChild("Shadow")->Get<Engine::Renderer>();
  EXPECT_TRUE(shadow.IsEnabled());
  model.FindChild("Mesh")->Get<Engine::Renderer>()->SetEnabled(false);
  _world.Step(0.1f);
  EXPECT_FALSE(shadow.IsEnabled());
}

// Creatures side by side, each further on in the motion than the last.
class Strip {
 public:
  static constexpr int STEPS = 8;
  Strip(Engine::World& world, const CreatureStaticData& species) : _world(world) {
    world.Get<Engine::Device>().Screen.PhysicalSize = {1800, 520};
    SceneObject& eye = world.AddObject("Camera");
    eye.Tag = Engine::Camera::MAIN_TAG;
    eye.LocalPosition = {0, 4, -30};
    eye.LocalRotation = Engine::Quaternion::LookRotation(Vector3(0, 2.2f, 0) - eye.LocalPosition);
    eye.Add<Engine::Camera>().FieldOfView = 10.5f;
    for (int i = 0; i < 2 * STEPS; i++) {
      const bool isAbove = i >= STEPS;
      SceneObject& place = world.AddObject("Place");
      place.LocalPosition = {2.3f * (float(i % STEPS) - 3.5f), isAbove ? 2.5f : 0, 0};
      place.LocalRotation = Engine::Quaternion::FromEuler(0, isAbove ? 90 : 180, 0);
      _animators.push_back(AddFigure(place, species).Get<Animator>());
      _animators.back()->Speed = 0;
      Engine::MeshBuilder floor;
      floor.AddDisc({0, -0.01f, 0}, 0.9f, Engine::Hex(0x6688AA), Engine::Hex(0x6688AA));
      place.Add<Engine::MeshRenderer>().Mesh = floor.Build("Floor");
    }
  }
  void Save(const std::string& state, const std::string& path) {
    for (size_t i = 0; i < _animators.size(); i++)
      _animators[i]->Play(state, float(i % STEPS) / (STEPS - 0.9f));
    _world.Step(0.3f);
    Engine::Picture picture(1800, 520);
    Engine::Painter::Paint(_world, picture);
    SavePng(picture, path);
  }

 private:
  Engine::World& _world;
  std::vector<Engine::Ref<Animator>> _animators;
};

class EachPosture : public MotionsTest, public testing::WithParamInterface<Posture> {};

TEST_P(EachPosture, MovesInEachState) {
  const auto& states = _world.Get<FigureStates>().Of(GetParam())->States();
  for (const auto& state : states) EXPECT_TRUE(state->Motion) << state->Name;
  const char* folder = std::getenv("PICTURES");
  if (!folder) return;
  Strip strip(_world, SpeciesThat(GetParam()));
  std::set<std::string> shown;
  for (const auto& state : states) {
    const std::string& motion = state->Motion->Name;
    if (!shown.insert(motion).second) continue;
    strip.Save(state->Name, folder + ("/Posture" + std::to_string(int(GetParam()))) + motion + ".png");
  }
}
INSTANTIATE_TEST_SUITE_P(, EachPosture,
                         testing::Values(Posture::Walks, Posture::Stands, Posture::Flies, Posture::Crawls));

}  // namespace
}  // namespace Zal
