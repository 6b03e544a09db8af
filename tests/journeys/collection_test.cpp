// A player looks through his collection and changes his team, which is there again when he next plays.
#include "creatures/roster/roster_screen.h"
#include "data/records/creatures/creature_static_data.h"
#include "tests/journeys/game_fixture.h"
#include "ui/main_menu/main_menu_pager.h"

namespace Zal {
namespace {

using Card = CreatureIconRosterController;

class CollectionTest : public GameFixture {
 protected:
  void PlayAtLevel(int32_t level) {
    _world.reset();
    _world = std::make_unique<Engine::World>();
    Options options;
    options.Home = _home.Path();
    options.Frames = 1;
    options.Player = Backend::Beginning{.Level = level};
    Zal::StartGame(*_world, options);
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
    ASSERT_TRUE(RunUntil([] { return ScrollRectSnap::IsValid(); }));
    _world->Step(5, 0.1f);
    ScrollRectSnap::Instance().TriggerToggle(MainMenuIndexes::ROSTER_INDEX);
    ASSERT_TRUE(RunUntil([this] { return !Cards().empty(); }));
    _world->Step(20, 0.05f);
  }
  std::vector<Engine::Ref<Card>> Cards() const {
    const auto page = _world->Find<RosterSectionController>();
    return page ? page->GetCurrentlyActiveIconControllers() : std::vector<Engine::Ref<Card>>();
  }
  Card& FirstOf(RosterSection section) const {
    for (const auto& card : Cards()) {
      if (card->MySection == section) return *card;
    }
    throw std::runtime_error("no such card");
  }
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
  PlayAtLevel(12);
  if (const char* folder = std::getenv("PICTURES")) {
    SavePng(Engine::Painter::Paint(*_world), std::string(folder) + "/Collection.png");
  }
  const std::string leaving = FirstOf(RosterSection::Team).StaticData->DevName;
  const std::string joining = FirstOf(RosterSection::Collection).StaticData->DevName;
  Tap("_editButton");
  Tap(FirstOf(RosterSection::Team));
  Tap(FirstOf(RosterSection::Collection));
  Tap("_doneButton");
  EXPECT_EQ(FirstOf(RosterSection::Team).StaticData->DevName, joining);
  _world->Step(20, 0.05f);

  PlayAtLevel(12);
  EXPECT_EQ(FirstOf(RosterSection::Team).StaticData->DevName, joining);
}

}  // namespace
}  // namespace Zal
