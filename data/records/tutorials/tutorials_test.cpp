/*
 * Checks that tutorial records written as text link up into the right kinds of steps, and that an
 * empty tutorial has no last step. Records are added under a GUID and refer to each other by it;
 * the test follows a link with Get and narrows the result with As.
 */
#include "data/framework/memory_data.h"
#include "data/records/tokens.h"
#include "data/records/tutorials/tutorial_data.h"
#include "data/records/tutorials/tutorial_step.h"

namespace Zal {
namespace {

class TutorialsTest : public testing::Test {
 protected:
  MemoryData _data{RegisterTutorialRecords};
};

TEST_F(TutorialsTest, TheFirstTutorialIsMadeOfStepsWithinSteps) {
  // The links to "any" and "some" are written before those records are added. They are followed
  // only further down, when all are there.
  _data.AddText<FTUEStep>("all",
                          R"({"$type": "FTUEStepSequence", "Steps": [{"guid": "any"}, {"guid": "some"}]})");
  // 1 is the position of WhenAny in its enum, counted from 0, so reordering the enum would change
  // what this text means.
  _data.AddText<FTUEStep>("any", R"({"$type": "FTUEConcurrentSteps", "completionType": 1})");
  _data.AddText<FTUEStep>("some", R"({"$type": "FTUEConditionalStep", "FTUEStep": {"guid": "any"}})");
  const auto tutorial = _data
                            .AddText<FTUEData>("ftue", R"({"$type": "FTUEData",
      "TrackingKey": "v2", "Steps": [{"FTUEStep": {"guid": "all"}, "TrackingKey": "meet"}]})")
                            .Get();
  ASSERT_EQ(tutorial->Steps.size(), 1u);
  EXPECT_EQ(tutorial->Steps[0].TrackingKey, "meet");

  const auto all = tutorial->Steps[0].Step.Get().As<FTUEStepSequence>();
  ASSERT_TRUE(all);
  ASSERT_EQ(all->Steps.size(), 2u);
  const auto any = all->Steps[0].Get().As<FTUEConcurrentSteps>();
  ASSERT_TRUE(any);
  EXPECT_EQ(any->CompletionType, FTUEConcurrentSteps::ConcurrentStepsCompletionType::WhenAny);
  const auto some = all->Steps[1].Get().As<FTUEConditionalStep>();
  ASSERT_TRUE(some);
  // Two links with the same GUID lead to the same step.
  EXPECT_EQ(some->FTUEStep.Get(), any);
}

TEST_F(TutorialsTest, ATutorialWithoutStepsHasNoLastOne) {
  EXPECT_TRUE(TutorialData().GetLastStep().IsEmpty());
}

}  // namespace
}  // namespace Zal
