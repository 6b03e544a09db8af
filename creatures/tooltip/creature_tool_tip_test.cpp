#include "base/toolbox/scene_extensions.h"
#include "commands/creatures/creature.h"
#include "core/util/localize.h"
#include "creatures/tooltip/popup_creature_tool_tip.h"
#include "data/manager/data_manager.h"
#include "events/team_selection_events.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {
namespace {

class CreatureToolTipTest : public GamePopupFixture {
 protected:
  CreatureToolTipTest() { _world.AddObject("Tooltips").Add<CreatureTooltipController>(); }

  static Ptr<CreatureStaticData> Species(const std::string& guid) {
    return DataManager::Instance().Data.CreatureStaticData.Find(guid);
  }
  Engine::Rectangle Place(std::string_view part) {
    return Engine::RectOf(*Orvex::FindObject(*_popups.GetLastPopupOpened(), part)).WorldRectangle();
  }
};

TEST_F(CreatureToolTipTest, AHeldCardTellsAboutThePlayersCreature) {
  const auto creature = New<Creature>();
  creature->CreatureDataId = "anvilmaw";
  creature->Level = 12;
  creature->Initialize();
  PlayerSave::Instance().AddCreature(creature);
  EventDelegate::FireStaticCardHoldEvent(Species("anvilmaw"), false);
  EventDelegate::FireCreatureCardHoldEvent(creature, false, 0);
  EXPECT_FALSE(_popups.HasMultiplePopupsOpened());
  EXPECT_NE(TextOf("_stats"), "");
  _world.Step(20, 0.05f);
  EnglishPictures::Save(_world, "CreatureToolTipOwned");
  EXPECT_FALSE(Place("_bookmark").Overlaps(Place("_stats")));
  Tap("_closeButton");
  EXPECT_FALSE(_popups.IsPopupOpen());
}

// A hybrid that is an ingredient, too.
TEST_F(CreatureToolTipTest, ThePartInFusionsIsToldWithPictures) {
  const auto creature = New<Creature>();
  creature->CreatureDataId = "mossrime";
  creature->Level = 12;
  creature->Initialize();
  PlayerSave::Instance().AddCreature(creature);
  PopupCreatureToolTip::Show(creature, false);
  _world.Step(20, 0.05f);
  EnglishPictures::Save(_world, "CreatureToolTipHybrid");
  const auto cards =
      Orvex::FindObject(*_popups.GetLastPopupOpened(), "_fusions")->GetAllBelow<CreatureCard>();
  EXPECT_EQ(cards.size(), 3u) << "two that it is made of, and one that can be made of it";
}

TEST_F(CreatureToolTipTest, OfAnUnknownSpeciesThePlayerLearnsOnlyWhereItIs) {
  EventDelegate::FireStaticCardHoldEvent(Species("mossback"), false);
  EXPECT_EQ(TextOf("_creatureName"), Localize("IDS_UNDISCOVERED_CREATURE_TITLE"));
  EXPECT_EQ(TextOf("_stats"), "");
  SeePopup();
}

TEST_F(CreatureToolTipTest, WhereASpeciesIsStandsClearOfItsBookmark) {
  const auto met = New<Creature>();
  met->CreatureDataId = "kilnclaw";
  PlayerSave::Instance().TryToDiscoverCreature(met, false);
  EventDelegate::FireStaticCardHoldEvent(Species("kilnclaw"), false);
  _world.Step(20, 0.05f);
  SeePopup();
  EXPECT_FALSE(Place("_bookmarkButton").Overlaps(Place("_whereToFind")));
}

TEST_F(CreatureToolTipTest, OfAnUnknownHybridThePlayerLearnsWhatFusingNeeds) {
  EventDelegate::FireStaticCardHoldEvent(Species("duskanvil"), false);
  EXPECT_TRUE(TextOf("_class").ends_with(Localize("IDS_TOOLTIP_UNKNOWN_HYBRID", {15}))) << TextOf("_class");
  SeePopup();
}

TEST_F(CreatureToolTipTest, OfAnOpponentThePlayerLearnsWhatItCanDo) {
  const auto opponent = New<Creature>();
  opponent->CreatureDataId = "mossback";
  opponent->Level = 8;
  opponent->Initialize();
  EventDelegate::FireCreatureCardHoldEvent(opponent, false, 0);
  EXPECT_EQ(TextOf("_creatureName"), "Mossback") << "although he hasn't met one";
  EXPECT_NE(TextOf("_stats"), "");
  EXPECT_TRUE(Orvex::FindObject(*_popups.GetLastPopupOpened(), "_activeAbilities")->IsActive());
  SeePopup();
}

}  // namespace
}  // namespace Zal
