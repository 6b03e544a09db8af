/*
 * Opens the announcement popups through a game fixture and checks what they show, what closes them
 * and what they remember. The tests fill parameters or the player's status, open a popup, then
 * read its texts or tap its buttons. Steps of the world come between where an effect has to be
 * awaited, such as a loaded picture or a timer that runs out.
 */
#include "core/params/callback.h"
#include "engine/tasks/repeat_until.h"
#include "events/shell_events.h"
#include "ui/popups/announcements/arena_info_popup.h"
#include "ui/popups/announcements/popup_omega_rarity_flooring.h"
#include "ui/popups/announcements/popup_start_end_feature.h"
#include "ui/popups/announcements/tournament_popups.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/shell/input_block.h"

namespace Zal {
namespace {

class AnnouncementsTest : public GamePopupFixture {
 protected:
  // Valid only while the popup opened last is the arena one, as the controller is sought on it.
  int CurrentPanel() const {
    return _popups.GetLastPopupOpened()->Get<ArenaInfoPopUpController>()->CurrentIndex();
  }
  void CloseAll() {
    _popups.CloseAllPopup();
    _world.Step();
  }

  // Shared by a whole test, so a later Show still carries what was added for an earlier one.
  Engine::Ptr<Parameters> _parameters = Engine::New<Parameters>();
  Engine::Listeners _listeners;
};

TEST_F(AnnouncementsTest, AFeatureIsAnnouncedUntilItsTimeIsOver) {
  int closed = 0, gone = 0;
  _listeners.Add(EventDelegate::StartEndPopupClosedEvent, [&closed] { closed++; });
  _parameters->addParam(PopupStartEndFeature::TITLE, "The trial isles are open");
  _parameters->addParam(PopupStartEndFeature::BODY, "Cross them node by node before the tide returns.");
  _parameters->addParam(PopupStartEndFeature::TIMER, 90'000);
  _parameters->addParam(PopupStartEndFeature::ACTION, "Go there");
  _popups.Show(PopupStartEndFeature::POPUP_ID, _parameters);
  EXPECT_EQ(TextOf("_actionButton"), "") << "it has nothing to do";
  CloseAll();

  // The text is already there from before; the callback completes the pair, and the button
  // appears.
  _parameters->addParam(PopupStartEndFeature::ACTION_CALLBACK, Always([&gone] { gone++; }));
  _popups.Show(PopupStartEndFeature::POPUP_ID, _parameters);
  Tap("_actionButton");
  _world.Step();
  // Packs two counts into one number: 1 run of the action gives 10, and 2 closings, by CloseAll
  // and by the tap, give 2.
  EXPECT_EQ(gone * 10 + closed, 12) << "however it was closed";

  // Zero is still a timer: the popup opens, finds its time over and closes by itself, which is the
  // third closing.
  _parameters->setParam(PopupStartEndFeature::TIMER, 0);
  _popups.Show(PopupStartEndFeature::POPUP_ID, _parameters);
  _world.Step(3);
  EXPECT_FALSE(_popups.IsPopupOpen());
  EXPECT_EQ(closed, 3);
}

TEST_F(AnnouncementsTest, TournamentsTellWhatThePlayerBeginsWith) {
  _parameters->addParam(PopupTournamentStartingScore::CURRENT_TROPHY, 400);
  _parameters->addParam(PopupTournamentStartingScore::CURRENT_ARENA, "IDS_ARENA_03");
  _parameters->addParam(PopupTournamentStartingScore::STARTING_AP, 150);
  PopupTournamentStartingScore::OpenPopup(_parameters);
  const auto icon = Orvex::FindObject(*_popups.GetLastPopupOpened(), "_arenaIcon")->Get<Engine::Image>();
  // The sprite may arrive some steps after the popup opens, hence the wait.
  ASSERT_TRUE(Engine::RepeatUntil([&] { return bool(icon->Sprite); }, [this] { _world.Step(); }));
  EXPECT_EQ(TextOf("_scoreAmount"), "");
  EXPECT_TRUE(TextOf("_pointsAmount").ends_with("+150"));
  Tap("_continueButton");
  EXPECT_FALSE(_popups.IsPopupOpen());

  Status().Trophies = 1200;
  // Has a name so that it lives until the test ends; the tap on the button must work while it is
  // held.
  const InputBlock block("Test");
  _popups.Show(PopupTrophyReset::POPUP_ID, _parameters);
  EXPECT_EQ(TextOf("_trophiesText"), "1200");
  Tap("_continueButton");
  EXPECT_FALSE(_popups.IsPopupOpen());
}

TEST_F(AnnouncementsTest, OmegaPlayersCanDoWithoutTheExplanation) {
  EXPECT_TRUE(PopupOmegaRarityFlooring::ShowOmegaRarityFlooring());
  _popups.Show(PopupOmegaRarityFlooring::POPUP_ID);
  SeePopup();
  const auto toggle = _popups.GetLastPopupOpened()->GetBelow<Engine::Toggle>();
  // The toggle means not to show again, so on saves false and off saves true, at once and before
  // the popup closes.
  Engine::Tap(*toggle);
  EXPECT_FALSE(PopupOmegaRarityFlooring::ShowOmegaRarityFlooring());
  Engine::Tap(*toggle);
  EXPECT_TRUE(PopupOmegaRarityFlooring::ShowOmegaRarityFlooring());
  Tap("_closeButton");
  EXPECT_FALSE(_popups.IsPopupOpen());
}

TEST_F(AnnouncementsTest, ArenasAreExplainedOnceToWhomItMatters) {
  ArenaInfoPopUpTrigger::OpenInfoPopUpFirstTime();
  EXPECT_FALSE(_popups.IsPopupOpen()) << "the player has yet to reach an arena with a checkpoint";
  Status().UnlockedRewardArena = ArenaInfoPopUpTrigger::GetLowestArenaWithFloorTypeId();
  ArenaInfoPopUpTrigger::OpenInfoPopUpFirstTime();
  ASSERT_TRUE(_popups.IsPopupOpen());
  EXPECT_EQ(CurrentPanel(), 0);
  CloseAll();
  // The first showing stored its entry, so the same arena doesn't open the popup twice.
  ArenaInfoPopUpTrigger::OpenInfoPopUpFirstTime();
  EXPECT_FALSE(_popups.IsPopupOpen());

  ArenaInfoPopUpTrigger::OpenFloorPanel();
  SeePopup();
  // The general panel is 0, and the floors come right after it.
  EXPECT_EQ(CurrentPanel(), 1);
  CloseAll();
  ArenaInfoPopUpTrigger::OpenLevelCapPanel();
  // Whether there are caps depends on the game data, so the result is compared with the rule and
  // not with a fixed answer.
  EXPECT_EQ(_popups.IsPopupOpen(), ArenaInfoPopUpTrigger::LevelCapsEnabled());
}

}  // namespace
}  // namespace Zal
