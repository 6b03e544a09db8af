// A player looks through his collection and changes his team, which is there again when he next plays.
#include "data/records/creatures/creature_static_data.h"
#include "tests/journeys/fixtures/collection_fixture.h"

namespace Zal {
namespace {

class CollectionTest : public CollectionFixture {
 protected:
  void Tap(const std::string& button) {
    Engine::Tap(*_world->Find<EditMode>()->Owner().FindChild(button)->Get<Engine::Button>());
    _world->Step(5, 0.05f);
  }
  void Tap(const Card& card) {
    Engine::Tap(card);
    _world->Step(5, 0.05f);
  }
};

TEST_F(CollectionTest, AChangedTeamSurvivesARestart) {
  OpenCollection({.Level = 12});
  LeavePicture("Collection");
  const std::string leaving = FirstOf(RosterSection::Team).StaticData->DevName;
  const std::string joining = FirstOf(RosterSection::Collection).StaticData->DevName;
  Tap("_editButton");
  Tap(FirstOf(RosterSection::Team));
  Tap(FirstOf(RosterSection::Collection));
  Tap("_doneButton");
  EXPECT_EQ(FirstOf(RosterSection::Team).StaticData->DevName, joining);
  _world->Step(20, 0.05f);

  OpenCollection({.Level = 12});
  EXPECT_EQ(FirstOf(RosterSection::Team).StaticData->DevName, joining);
}

}  // namespace
}  // namespace Zal
