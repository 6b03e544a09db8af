/*
 * Starts waiting tasks, steps a world by hand and checks when and how they end: with a result,
 * cancelled, or with null.
 */
#include "core/tasks/engine_task_utils.h"

#include <gtest/gtest.h>

namespace Zal {
namespace {

// Empty, as only its type is searched for.
class Radar : public Engine::Component {};

class EngineTaskUtilsTest : public testing::Test {
 protected:
  Engine::World _world;
  Engine::CancellationSource _caller;
};

TEST_F(EngineTaskUtilsTest, WhatExistsIsFoundAtOnceAndTheRestWhenItAppears) {
  const auto radar = EngineTaskUtils::FindScript<Radar>();
  const auto object = EngineTaskUtils::FindObject("Map/Radar");
  _world.Step(3, 1);
  EXPECT_FALSE(radar.IsDone());
  EXPECT_FALSE(object.IsDone());
  Engine::SceneObject& made = _world.AddObject("Map").AddChild("Radar");
  made.Add<Radar>();
  _world.Step();
  ASSERT_TRUE(radar.IsSuccessful() && object.IsSuccessful());
  EXPECT_EQ(&radar.Result()->Owner(), &made);
  EXPECT_EQ(object.Result().Get(), &made);

  _caller.Cancel();
  // The lookup comes before the token is checked, so a cancelled token matters only for what
  // doesn't exist.
  EXPECT_TRUE(EngineTaskUtils::FindObject(_caller.Token(), "Radar").IsSuccessful());
  EXPECT_TRUE(EngineTaskUtils::FindObject(_caller.Token(), "Nothing").IsCancelled());
}

TEST_F(EngineTaskUtilsTest, EndsAfterItsTime) {
  const auto byToken = EngineTaskUtils::FindScript<Radar>(_caller.Token());
  const auto cancelled = EngineTaskUtils::FindObjectWithDelay(_caller.Token(), "Nothing", 500);
  const auto script = EngineTaskUtils::FindScriptWithDelay<Radar>(_caller.Token(), 500);
  const auto none = EngineTaskUtils::FindObjectWithDelay("Nothing", 0.5);
  // Four steps of 0.1 seconds make 0.4, still short of the limit of 0.5; the next step of 0.2
  // passes it.
  _world.Step(4, 0.1f);
  EXPECT_FALSE(cancelled.IsDone() || script.IsDone() || none.IsDone());
  _world.Step(0.2f);
  EXPECT_TRUE(cancelled.IsCancelled() && script.IsCancelled());
  ASSERT_TRUE(none.IsSuccessful());
  EXPECT_EQ(none.Result(), nullptr);

  // Without a limit of time it goes on waiting, and it notices the cancelled token only when the
  // next step resumes it.
  EXPECT_FALSE(byToken.IsDone());
  _caller.Cancel();
  _world.Step();
  EXPECT_TRUE(byToken.IsCancelled());
}

}  // namespace
}  // namespace Zal
