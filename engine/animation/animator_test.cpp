#include "engine/animation/animator.h"

#include <gtest/gtest.h>

#include "engine/animation/clip_player.h"
#include "engine/scene/template.h"

namespace Engine {
namespace {

std::string Heard;

struct Reporter : StateBehaviour {
  void OnStateEntered(Animator&, const AnimationState& state) override { Heard += "+" + state.Name + " "; }
  void OnStateExited(Animator&, const AnimationState& state) override { Heard += "-" + state.Name + " "; }
};

class Toaster : public Component {
 public:
  void OnShown() { Heard += "shown "; }
  void ArrangeTemplate() override {
    auto controller = New<AnimatorController>();
    controller->State("Idle").With<Reporter>();
    controller->State("Show", 0.5f).Call(0.4f, &Toaster::OnShown).Then("Idle").With<Reporter>();
    controller->OnValue("Open", 1, "Show");
    Sibling<Animator>().SetController(controller);
  }
};

class AnimatorTest : public testing::Test {
 protected:
  void SetUp() override { Heard.clear(); }
  World _world;
};

TEST_F(AnimatorTest, RunsThroughItsStatesAndCallsOnTheWay) {
  Animator& animator = Instantiate(Template<Toaster>()).Sibling<Animator>();
  EXPECT_EQ(Heard, "+Idle ");
  animator.SetTrigger("Show");
  EXPECT_TRUE(animator.IsIn("Idle")) << "a trigger takes effect with the next frame";
  _world.Step(0.3f);
  EXPECT_TRUE(animator.IsIn("Show"));
  _world.Step(0.15f);
  EXPECT_EQ(Heard, "+Idle -Idle +Show shown ");
  _world.Step(0.1f);
  EXPECT_EQ(Heard, "+Idle -Idle +Show shown -Show +Idle ") << "the exit is reported before the entry";
  animator.SetBool("Open", true);
  EXPECT_TRUE(animator.IsIn("Show"));
  EXPECT_EQ(animator.Behaviours<Reporter>().size(), 2u);
}

struct Restless : StateBehaviour {
  void OnStateExited(Animator& animator, const AnimationState&) override { animator.Play("Elsewhere"); }
};

TEST_F(AnimatorTest, ABehaviourMayPlayAnotherStateAtAnExit) {
  auto controller = New<AnimatorController>();
  controller->State("Idle").With<Restless>();
  controller->State("Show");
  Animator& animator = _world.AddObject("a").Add<Animator>();
  animator.SetController(controller);
  animator.Play("Show");
  EXPECT_TRUE(animator.IsIn("Show")) << "the one that was asked for first";
  animator.Play("Idle");
  animator.SetEnabled(false);
  animator.SetEnabled(true);
  EXPECT_TRUE(animator.IsIn("Idle")) << "it begins anew";
}

TEST_F(AnimatorTest, WithoutArtATriggerPassesThroughAStateOfItsName) {
  Animator& animator = _world.AddObject("a").Add<Animator>();
  animator.StateEntered.Add([](const std::string& state) { Heard += "+" + state + " "; });
  animator.StateExited.Add([](const std::string& state) { Heard += "-" + state + " "; });
  animator.SetTrigger("Open");
  _world.Step(0.05f);
  EXPECT_TRUE(animator.IsIn("Open"));
  animator.SetTrigger("Close");
  animator.ResetTrigger("Close");
  _world.Step(0.06f);
  EXPECT_EQ(Heard, "+Open -Open ");
  animator.Play("Open");
  animator.Play("Close");
  _world.Step(10, 0.05f);
  EXPECT_EQ(Heard, "+Open -Open +Open -Open +Close -Close ");
}

TEST_F(AnimatorTest, AMotionMovesPartsFromWhereTheyStand) {
  Motions motions;
  ReadMotions(
      "# A comment\n"
      "Nod 0.8 repeated\n"
      "  Head  up  0 0.4\n"
      "  Head  upwards  0 0.4\n"
      "Bow 1\n"
      "  Chest  forward  0 1\n",
      "test", motions);
  ASSERT_EQ(motions.size(), 2u);
  EXPECT_EQ(motions["Nod"]->Tracks.size(), 1u) << "a line that can't be read is left out";
  auto controller = New<AnimatorController>();
  controller->State("Nod").Moving(motions["Nod"]);
  controller->State("Bow").Moving(motions["Bow"]);
  SceneObject& model = _world.AddObject("model");
  SceneObject& chest = model.AddChild("Chest");
  SceneObject& head = chest.AddChild("Head");
  head.LocalPosition = {0, 2, 0};
  Animator& animator = model.Add<Animator>();
  animator.SetController(controller);
  _world.Step(0.4f);
  EXPECT_NEAR(head.LocalPosition.Y, 2.4f, 1e-3f);
  _world.Step(0.4f);
  EXPECT_NEAR(head.LocalPosition.Y, 2, 1e-3f);
  _world.Step(0.4f);
  animator.Play("Bow");
  _world.Step(0.01f);
  EXPECT_GT(head.LocalPosition.Y, 2.3f) << "it eases over";
  _world.Step(20, 0.1f);
  EXPECT_NEAR(head.LocalPosition.Y, 2, 1e-3f);
  EXPECT_NEAR(chest.LocalPosition.Z, 1, 1e-3f) << "and stays at its end";
}

TEST_F(AnimatorTest, AClipPlayerPlaysOneClipAfterAnother) {
  ClipPlayer& player = _world.AddObject("a").Add<ClipPlayer>();
  player.Clip("in", 0.2f);
  player.Clip("out", 0.2f);
  EXPECT_FALSE(player.Play("none"));
  EXPECT_TRUE(player.Play());
  player.PlayQueued("out");
  _world.Step(0.1f);
  EXPECT_TRUE(player.IsPlaying("in"));
  _world.Step(0.11f);
  EXPECT_TRUE(player.IsPlaying("out"));
  _world.Step(0.21f);
  EXPECT_FALSE(player.IsPlaying());
}

}  // namespace
}  // namespace Engine
