#include <gtest/gtest.h>

#include "data/records/map/special_objective_requirement.h"
#include "devtools/menus/map/drone_menu.h"

namespace Zal {
namespace {

template <class Requirement>
Ptr<IOTSpecialObjectiveData> Objective(int32_t Requirement::* amount, int32_t value) {
  const auto requirement = New<Requirement>();
  (*requirement).*amount = value;
  const auto objective = New<IOTSpecialObjectiveData>();
  objective->SpecialObjectiveRequirementData = requirement;
  return objective;
}

TEST(HuntResultTest, IsTheLeastThatMeetsAllObjectives) {
  const auto dna = Objective(&DroneCollectDnaRequirement::DnaAmount, 1000);
  const auto row = Objective(&DroneConsecutiveDirectHitsRequirement::ConsecutiveDirectHits, 5);
  const auto expect = [](const std::vector<Ptr<IOTSpecialObjectiveData>>& objectives, int32_t dnaOfCentre,
                         int32_t neededDna, int32_t darts) {
    const HuntResult result = HuntResult::For(objectives, dnaOfCentre);
    EXPECT_EQ(result.Dna, neededDna);
    EXPECT_EQ(result.Darts, darts);
  };
  expect({dna}, 300, 1000, 4);  // three darts bring only 900
  expect({dna, nullptr, row}, 300, 1000, 5);
  expect({row}, 300, 0, 5);
  expect({dna}, 0, 1000, 0);
}

}  // namespace
}  // namespace Zal
