#include "map/drone/drone_objectives.h"

#include <gtest/gtest.h>

namespace Zal {
namespace {

template <class Requirement>
Ptr<IOTSpecialObjectiveData> Objective(int32_t Requirement::* amount, int32_t value, int32_t maxDarts = 0) {
  const auto requirement = New<Requirement>();
  (*requirement).*amount = value;
  if constexpr (requires { requirement->MaxDarts; }) requirement->MaxDarts = maxDarts;
  const auto objective = New<IOTSpecialObjectiveData>();
  objective->SpecialObjectiveRequirementData = requirement;
  return objective;
}

TEST(DroneObjectivesTest, DartsRunOutAndAMetObjectiveStaysMet) {
  using FewDarts = DroneDirectHitsLimitedDartsRequirement;
  using InARow = DroneConsecutiveDirectHitsRequirement;
  DroneObjectives hits;
  hits.Begin({Objective(&FewDarts::DirectHits, 3, 5)});
  EXPECT_FALSE(hits.Update({.DirectHits = 2, .DartsFired = 4}));
  EXPECT_TRUE(hits.Update({.DirectHits = 2, .DartsFired = 5})) << "the last dart has missed";
  EXPECT_FALSE(hits.AreAllMet());
  hits.Begin({Objective(&FewDarts::DirectHits, 3, 5)});
  EXPECT_TRUE(hits.Update({.DirectHits = 3, .DartsFired = 5}));
  EXPECT_TRUE(hits.AreAllMet());

  DroneObjectives both;
  both.Begin(
      {Objective(&InARow::ConsecutiveDirectHits, 3), Objective(&DroneCollectDnaRequirement::DnaAmount, 50)});
  EXPECT_FALSE(both.Update({.Dna = 30, .DirectHitsInARow = 3, .DartsFired = 3}));
  EXPECT_FALSE(both.Update({.Dna = 30, .DirectHitsInARow = 0, .DartsFired = 4}));
  EXPECT_TRUE(both.Update({.Dna = 50, .DirectHitsInARow = 1, .DartsFired = 5}));
  EXPECT_TRUE(both.AreAllMet());
  EXPECT_EQ(both.Results()[0].DartsWhenMet, 3);
  EXPECT_EQ(both.Results()[1].DartsWhenMet, 5);
}

}  // namespace
}  // namespace Zal
