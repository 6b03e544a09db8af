#include <algorithm>

#include "features/sanctuaries/manager/sanctuary_manager.h"
#include "features/sanctuaries/scene/enclosure_controller.h"
#include "session/time/network_timer.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {
namespace {

class EnclosureTest : public GamePopupFixture {
 protected:
  EnclosureTest() {
    _sanctuary->EnclosuresList = {New<SanctuaryEnclosureObject>()};
    SanctuaryManager::Instance().SanctuaryInVisit = _sanctuary;
  }
  Ptr<SanctuaryDinoObject> Add(int64_t owner) {
    const auto dino = New<SanctuaryDinoObject>();
    dino->CreatureId = "mossback";
    dino->CreatureOwnerId = owner;
    dino->CreaturePlacementTimeSeconds = dino->SanctuaryActivationTime = NetworkTimer::GetServerTime() / 1000;
    Creatures().push_back(dino);
    return dino;
  }
  std::vector<Ptr<SanctuaryDinoObject>>& Creatures() { return _sanctuary->EnclosuresList[0]->DinosList(); }
  static DinoPointBucket::Point PointOf(EnclosureController& enclosure, const SanctuaryDinoObject& dino) {
    const auto& points = enclosure.GetCreaturesList();
    return *std::ranges::find_if(points, [&](const auto& point) {
      return !point->IsFree() && point->GetSanctuaryDinoObject()->IsSameAs(dino);
    });
  }

  const Ptr<SanctuaryObject> _sanctuary = New<SanctuaryObject>("48.20", "16.30");
};

// Of four, two stand before the same camera.
TEST_F(EnclosureTest, WhenTheOneThatIsCaredForHasLeftTheOthersAreSeen) {
  for (const int64_t owner : {1, 2, 3, 4}) Add(owner);
  auto& enclosure = _world.AddObject("Enclosure").Add<EnclosureController>();
  const auto partOf = [&](const auto& dino) { return PointOf(enclosure, *dino)->Owner().Parent()->Parent(); };
  const auto all = Creatures();
  for (const auto& cared : all) {
    const auto other = std::ranges::find_if(
        all, [&](const auto& each) { return each != cared && partOf(each) == partOf(cared); });
    if (other == all.end()) continue;
    for (int turn = 0; turn < 3 && enclosure.CurrentSecurityCam()->Parent() != partOf(cared); turn++)
      _world.Step(10.0f);
    enclosure.ShowDino(PointOf(enclosure, *cared));
    Creatures() = {*other};
    enclosure.RefreshData();
    EXPECT_FALSE(enclosure.IsInCaringView());
    EXPECT_TRUE(PointOf(enclosure, **other)->Owner().IsActive());
    return;
  }
  FAIL();
}

TEST_F(EnclosureTest, WhoComesAsAnotherOneLeavesStandsBeforeItsOwnCameraOnly) {
  for (const int64_t owner : {1, 2, 3, 4}) Add(owner);
  auto& enclosure = _world.AddObject("Enclosure").Add<EnclosureController>();
  for (int64_t newcomer = 5; newcomer < 9; newcomer++) {
    Creatures().erase(Creatures().begin());
    Add(newcomer);
    enclosure.RefreshData();
  }
  for (int turn = 0; turn < 6; turn++) {
    _world.Step(10.0f);
    for (const auto& point : enclosure.GetCreaturesList()) {
      if (point->Owner().IsActive())
        EXPECT_EQ(point->Owner().Parent()->Parent(), enclosure.CurrentSecurityCam()->Parent());
    }
  }
}

}  // namespace
}  // namespace Zal
