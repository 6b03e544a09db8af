#include "features/tutorials/step_player.h"

#include <gtest/gtest.h>

#include "data/framework/memory_data.h"
#include "data/records/tokens.h"
#include "data/records/tutorials/game_steps.h"
#include "features/tutorials/ftue.h"

namespace Zal {
namespace {

// Steps that say their name, and end when the test lets them.
class StepPlayerTest : public testing::Test {
 protected:
  StepPlayerTest() {
    DefineComposedSteps(_world);
    DefineTutorialStep<SendFTUETrackingEvent>(
        _world, [this](const Ptr<SendFTUETrackingEvent>& step) { _told += step->StepId + " "; });
    DefineTutorialStep<SetRadarType>(
        _world, [this](const Ptr<SetRadarType>& step) { return WaitFor(step->RadarType, &_open, &_told); });
    DefineTutorialCondition<HasPlayedDrone>(
        _world, [this](const HasPlayedDrone& asked) { return asked.Count <= _drones; });
    _data.AddText<FTUEStep>("a", R"({"$type": "SendFTUETrackingEvent", "StepId": "a"})");
    _data.AddText<FTUEStep>("b", R"({"$type": "SetRadarType", "RadarType": 1})");
    _data.AddText<FTUEStep>("c", R"({"$type": "SetRadarType", "RadarType": 2})");
    for (const char* count : {"1", "2", "3", "4"})
      _data.AddText<Condition>(std::string("drone") + count,
                               std::string(R"({"$type": "HasPlayedDrone", "Count": )") + count + "}");
  }
  ~StepPlayerTest() override { FTUE::Destroy(); }

  static Engine::Routine WaitFor(int32_t number, const int32_t* open, std::string* told) {
    co_await Engine::Until([number, open] { return *open >= number; });
    *told += std::to_string(number) + " ";
  }
  std::string Play(const std::string& text, int32_t open) {
    _open = 9;  // for those that still wait
    _world.Step(2, 0.1f);
    _told.clear();
    _open = 0;
    _data.AddText<FTUEStep>("tested" + std::to_string(++_count), text);
    const auto played =
        _world.Routines.Start(PlayTutorialStep(DataLink<FTUEStep>("tested" + std::to_string(_count))));
    _world.Step(2, 0.1f);
    _open = open;
    _world.Step(5, 0.1f);
    if (!played.IsRunning()) _told += "end";
    return _told;
  }

  MemoryData _data{RegisterTutorialRecords};
  Engine::World _world;
  std::string _told;
  int32_t _open = 0, _drones = 0, _count = 0;
};

TEST_F(StepPlayerTest, StepsAreMadeOfOthers) {
  const std::string steps = R"("Steps": [{"guid": "b"}, {"guid": "a"}, {"guid": "c"}])";
  EXPECT_EQ(Play(R"({"$type": "FTUEStepSequence", )" + steps + "}", 1), "1 a ");
  EXPECT_EQ(Play(R"({"$type": "FTUEStepSequence", )" + steps + "}", 2), "1 a 2 end");
  const std::string together = R"({"$type": "FTUEConcurrentSteps", )" + steps;
  EXPECT_EQ(Play(together + "}", 1), "a 1 ");
  EXPECT_EQ(Play(together + "}", 2), "a 1 2 end");
  EXPECT_EQ(Play(together + R"(, "completionType": 1})", 0), "a ") << "that takes no time";
  EXPECT_EQ(Play(together + R"(, "completionType": 1})", 1), "a 1 end");
  _open = 2;
  _world.Step(2, 0.1f);
  EXPECT_EQ(_told, "a 1 end2 ") << "the others go on";
  _data.AddText<FTUEStep>("d", R"({"$type": "FTUEStepSequence", "Steps": [{"guid": "a"}]})");
  EXPECT_EQ(
      Play(
          R"({"$type": "FTUEConcurrentSteps", "Steps": [{"guid": "b"}, {"guid": "d"}], "completionType": 1})",
          0),
      "a end")
      << "one that could have taken its time";
}

TEST_F(StepPlayerTest, SomeArePlayedUnderConditions) {
  const auto play = [this](const char* conditions, const char* all) {
    return Play(
        std::string(R"({"$type": "FTUEConditionalStep", "FTUEStep": {"guid": "a"}, "Conditions": [)") +
            conditions + R"(], "MustAllConditionsBeTrue": )" + all + "}",
        2);
  };
  _drones = 2;
  EXPECT_EQ(play(R"({"guid": "drone1"}, {"guid": "drone2"})", "true"), "a end");
  EXPECT_EQ(play(R"({"guid": "drone1"}, {"guid": "drone3"})", "true"), "end");
  EXPECT_EQ(play("", "true"), "a end");
  EXPECT_EQ(
      play(R"({"guid": "drone1"}, {"guid": "drone2"}, {"guid": "drone3"}, {"guid": "drone1"})", "false"),
      "a a end")
      << "once for each up to the first that isn't true";
  _data.AddText<Condition>("not3", R"({"$type": "ConditionNegation", "Condition": {"guid": "drone3"}})");
  EXPECT_EQ(play(R"({"guid": "not3"})", "true"), "a end");
}

}  // namespace
}  // namespace Zal
