// A player looks through his collection and changes his team, which is there again when he next plays.
#include "data/records/creatures/creature_static_data.h"
#include "session/login/change_player.h"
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
  // While the end of the list is in view. Says who joins.
  std::string ChangeTeam() {
    const std::string joining = FirstOf(RosterSection::Collection).StaticData->DevName;
    _world->Find<RosterSectionController>()->Owner().GetBelow<Engine::ScrollView>()->SetVerticalPosition(0);
    _world->Step(5, 0.05f);
    Tap("_editButton");
    Tap(FirstOf(RosterSection::Team));
    Tap(FirstOf(RosterSection::Collection));
    return joining;
  }
};

TEST_F(CollectionTest, AChangedTeamSurvivesARestart) {
  OpenCollection({.Level = 12});
  LeavePicture("Collection");
  const std::string joining = ChangeTeam();
  Tap("_doneButton");
  EXPECT_EQ(FirstOf(RosterSection::Team).StaticData->DevName, joining);
  _world->Step(20, 0.05f);

  OpenCollection({.Level = 12});
  EXPECT_EQ(FirstOf(RosterSection::Team).StaticData->DevName, joining);
}

// He hasn't tapped "Done", and comes back to his game.
TEST_F(CollectionTest, AChangedTeamIsSavedWhenHeLetsOthersPlay) {
  OpenCollection({.Level = 8});
  const std::string joining = ChangeTeam();
  ChangePlayer();
  ASSERT_TRUE(RunUntilState(GameState::Bootstrap));
  TurnToCollection();
  EXPECT_EQ(FirstOf(RosterSection::Team).StaticData->DevName, joining);
}

TEST_F(CollectionTest, WhoChoosesAnotherTeamAtTheEndSeesIt) {
  OpenCollection({.Level = 12});
  const auto page = _world->Find<RosterSectionController>();
  const auto list = page->Owner().GetBelow<Engine::ScrollView>();
  list->SetVerticalPosition(0);
  _world->Step(5, 0.05f);
  Engine::Tap(*page->Owner().FindChild("_friendlyDeckTab")->Get<Engine::Toggle>());
  _world->Step(5, 0.05f);
  EXPECT_EQ(list->VerticalPosition(), 1);
}

}  // namespace
}  // namespace Zal
