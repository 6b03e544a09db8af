/*
 * Plays the campaign through its manager, its map and its popups, on a small set of chapters.
 * Victories are written to PlayerSave and then announced by the same event that the game uses, so
 * the manager reacts as it would to a real battle. What the map has shown is held by
 * CampaignMemory, and several tests set or refresh it first, because news are the difference from
 * it.
 */
#include <algorithm>

#include "core/params/callback.h"
#include "events/campaign_events.h"
#include "features/campaign/campaign_manager.h"
#include "features/campaign/campaign_map_scene_strategy.h"
#include "features/campaign/campaign_memory.h"
#include "features/campaign/chapter_strip.h"
#include "features/campaign/popup_campaign_celebration.h"
#include "features/campaign/popup_campaign_course.h"
#include "features/campaign/popup_campaign_objective.h"
#include "features/campaign/popup_go_to_campaign.h"
#include "features/rewards/lists/reward_cell.h"
#include "session/states/game_state_controller.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/widgets/badges/call_to_action_dispatcher.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/toaster.h"

namespace Zal {
namespace {

using State = CampaignEntityState;

class CampaignTest : public GamePopupFixture {
 protected:
  // Gives the save a campaign before each test. The members below exist by then, so the manager
  // already hears the event.
  CampaignTest() { Win({}); }
  void Win(const std::vector<std::string>& missions) {
    CampaignProgression now = PlayerSave::Instance().Get<CampaignProgression>();
    const auto before = New<CampaignProgression>(now);
    now.CampaignDataGuid = "campaign";
    for (const std::string& mission : missions)
      now.MakeMissionProgression(mission).BaseMissionNotDone = false;
    // Saved before the event, because the manager's listener reads PlayerSave for its marks and
    // not the event's arguments.
    PlayerSave::Instance().Set(now);
    EventDelegate::FireCampaignProgressionReceivedEvent(before, New<CampaignProgression>(now));
  }
  void WinMeadow() {
    std::vector<std::string> missions;
    for (int32_t i = 1; i <= 8; i++) missions.push_back("mission_meadow_" + std::to_string(i));
    // Written straight into the save and before Win, which copies the save and stores it again.
    PlayerSave::Instance().Get<CampaignProgression>().ClearedChapters.push_back("chapter_meadow");
    Win(missions);
  }

  ToasterNotificationCenter& _toasts = _world.AddObject("Toasts").Add<ToasterNotificationCenter>();
  CampaignManager& _campaign = _world.AddObject("Campaign").Add<CampaignManager>();
};

TEST_F(CampaignTest, WhatABattleHasChangedIsNewsUntilTheMapHasShownIt) {
  // The first look has nothing to compare with and stores the present progress. The two looks that
  // follow are both measured against it, as nothing marks the news as shown in between.
  _campaign.LookForNews();
  EXPECT_TRUE(_campaign.News().ClearedMission.empty()) << "on a new device, nothing is news";
  Win({"mission_meadow_1"});
  _campaign.LookForNews();
  EXPECT_EQ(_campaign.News().ClearedMission, "mission_meadow_1");
  EXPECT_FALSE(_campaign.News().IsAboutChapters());
  WinMeadow();
  _campaign.LookForNews();
  // A copy, as the manager's own news change when the popup shows them.
  const CampaignNews news = _campaign.News();
  EXPECT_EQ(news.UnlockedCourse, 1);
  // The chapter of course 1 that has opened too, chapter_highland, is missing here, since the
  // course stands for it.
  EXPECT_EQ(news.UnlockedChapters, (std::vector<std::string>{"chapter_brook", "chapter_meadow_beginner"}));
  PopupCampaignCourse::ShowNews();
  _world.Step(80, 0.05f);
  SeePopup();
  EXPECT_EQ(_campaign.SelectedChapterGuid(), "chapter_highland") << "that is what has opened";
  _campaign.LookForNews();
  EXPECT_TRUE(_campaign.News().ClearedMission.empty());
  EXPECT_FALSE(_campaign.News().IsAboutChapters());
}

TEST_F(CampaignTest, AStartOfTheGameLeadsToWhatIsBegunOrElseToTheEasiestThatIsOpen) {
  const auto startsAfter = [this](const char* mission) {
    CampaignMemory::SetLastMissionTried(mission);
    // Makes the manager forget its selection; without it, the first answer would be given again
    // each time.
    EventDelegate::FireCampaignProgressionBootstrapReceivedEvent();
    return _campaign.SelectedChapterGuid();
  };
  EXPECT_EQ(startsAfter(""), "chapter_meadow");
  WinMeadow();
  // The chapter of that mission is cleared, so the first open one is chosen. In the next case the
  // last chapter is still open, and the map takes the easiest version of it.
  EXPECT_EQ(startsAfter("mission_meadow_8"), "chapter_highland") << "not to harder versions of the same";
  EXPECT_EQ(startsAfter("mission_meadow_beginner_2"), "chapter_meadow");
  EXPECT_EQ(_campaign.GetPlayedChapter(), "chapter_meadow_beginner");
}

TEST_F(CampaignTest, TheTutorialIsntInterruptedByNewChapters) {
  const auto before = PlayerSave::Instance().Get<CampaignProgression>();
  WinMeadow();
  for (const bool hasDoneTutorial : {false, true}) {
    _player.HasDoneTutorial = hasDoneTutorial;
    // Set anew in each round, as the first one marks the news as shown and would leave none for
    // the second.
    CampaignMemory::SetShownProgress(before);
    CampaignMapSceneStrategy map;
    ASSERT_TRUE(_campaign.News().IsAboutChapters());
    map.OnUnlockShown();
    // The round without the popup comes first, so that an open one can't be left over from the
    // other.
    EXPECT_EQ(_popups.IsPopupOpen(PopupCampaignCourse::POPUP_ID), hasDoneTutorial);
  }
}

TEST_F(CampaignTest, ThePlayerSwipesThroughTheChaptersAndFindsBack) {
  Engine::SceneObject& page = _world.AddObject("Page").Add<Engine::Canvas>().Owner();
  ChapterStrip& strip = Engine::Instantiate(Engine::Template<ChapterStrip>(), &page);
  PlaceFromTop(strip, 0, 300, {1080, ChapterStrip::HEIGHT});
  strip.Refresh();
  _world.Step(5, 0.05f);
  EnglishPictures::Save(_world, "ChapterStrip");
  const auto rows = strip.Owner().GetAllBelow<ChapterRow>();
  ASSERT_EQ(rows.size(), 3u);
  const auto isInMiddle = [](const Engine::Ref<ChapterRow>& row) {
    // 540 is the middle of the strip's width of 1080, with a little room for where the movement
    // comes to rest.
    return std::abs(Engine::RectOf(*row).WorldRectangle().Centre().X - 540) < 20;
  };
  EXPECT_TRUE(isInMiddle(rows[0])) << "its map is open";
  const auto arrow = [&strip](const char* name) { return Orvex::FindObject(strip.Owner(), name); };
  EXPECT_FALSE(arrow("_openLeftButton")->IsActive());
  const Engine::Vector2 middle = Engine::RectOf(*rows[0]).WorldRectangle().Centre();
  Engine::Drag(middle, middle - Engine::Vector2{700, 0}, 40);
  _world.Step(80, 0.05f);
  EXPECT_TRUE(isInMiddle(rows[1]));
  ASSERT_TRUE(arrow("_openLeftButton")->IsActive());
  Engine::Tap(*arrow("_openLeftButton")->Get<Engine::Button>());
  _world.Step(80, 0.05f);
  EXPECT_TRUE(isInMiddle(rows[0]));
  Engine::Tap(*rows[0]->Owner().GetBelow<Engine::Button>());
  EXPECT_TRUE(_popups.IsPopupOpen(PopupCampaignCourse::POPUP_ID));
}

TEST_F(CampaignTest, TheClearedCampaignIsCelebratedHoweverSoonTheListIsClosed) {
  _world.AddObject("States").Add<GameStateController>();
  // Stores the progress before the victories; otherwise the next look would take them as already
  // shown.
  _campaign.LookForNews();
  for (const auto& [guid, chapter] : GetTable<CampaignChapterData>())
    PlayerSave::Instance().Get<CampaignProgression>().ClearedChapters.push_back(guid);
  Win(CampaignManager::States().Campaign().GetAllMissions());
  _campaign.LookForNews();
  ASSERT_NE(_campaign.News().Campaign, State::Unlocked);
  PopupCampaignCourse::ShowNews();
  // Three steps are 0.15 seconds, so the list is closed early; the other tests give such movements
  // 80 steps, or four seconds.
  _world.Step(3, 0.05f);
  _popups.CloseAllPopup();
  _world.Step(3, 0.05f);
  EXPECT_TRUE(_popups.IsPopupOpen(PopupCampaignCelebration::POPUP_ID));
}

TEST_F(CampaignTest, MissionsLeftOutAreMarkedUntilTheirChapterWasSeen) {
  // Counts the marks of the two missions that are left out: 2 when both have one, 0 when neither
  // has.
  const auto marks = [] {
    const CallToActionDispatcher& badges = CallToActionDispatcher::Instance();
    return int(badges.HasAction("CAlert_mission_meadow_1")) +
           int(badges.HasAction("CAlert_mission_meadow_2"));
  };
  Win({"mission_meadow_3"});
  EXPECT_EQ(marks(), 2);
  EXPECT_EQ(_campaign.FirstChapterWithNewMissions(), "chapter_meadow");
  _campaign.SetChapterMissionsAsSeen("chapter_meadow");
  EXPECT_EQ(marks(), 0);
  Win({"mission_meadow_4"});
  // Missions 1 and 2 are still skipped and the victory refreshes the marks, but both are in the
  // list of seen missions.
  EXPECT_EQ(marks(), 0) << "he knows of them";
}

TEST_F(CampaignTest, AMissionBeginsAtTheHardestVersionThatIsOpen) {
  PopupCampaignObjective::OpenPopup("mission_meadow_3");
  SeePopup();
  const auto start = [this] {
    return Orvex::FindObject(*_popups.GetLastPopupOpened(), "_startButton")->IsActive();
  };
  // The popup of a closed mission can be opened, but offers no start.
  EXPECT_FALSE(start());
  _popups.CloseAllPopup();
  WinMeadow();
  PopupCampaignObjective::OpenPopup("mission_meadow_3");
  SeePopup();
  EXPECT_TRUE(start());
  const auto tabs = _popups.GetLastPopupOpened()->GetAllBelow<Engine::Toggle>();
  ASSERT_EQ(tabs.size(), 3u);
  // With the easiest version of the chapter won, the second is open and the third isn't, so index
  // 1 is the hardest that can be played.
  EXPECT_TRUE(tabs[1]->IsOn());
  Engine::Tap(*tabs[2]);
  EXPECT_TRUE(tabs[1]->IsOn()) << "the hardest one is closed";
  Engine::Tap(*tabs[0]);
  EXPECT_TRUE(tabs[0]->IsOn());
}

TEST_F(CampaignTest, AllRewardsOfTheLastMissionStandWithinItsPopup) {
  PopupCampaignObjective::OpenPopup("mission_highland_6");
  SeePopup();
  _world.Step(8, 0.05f);
  const Engine::SceneObject& popup = *_popups.GetLastPopupOpened();
  const Engine::Rectangle panel = Engine::RectOf(*popup.FindChild("Panel")).WorldRectangle();
  const auto cells = popup.GetAllBelow<RewardCell>();
  // Without this, a popup that has no cells would pass the loop below unchecked.
  ASSERT_GE(cells.size(), 4u);
  for (const auto& cell : cells) {
    const Engine::Rectangle shown = Engine::RectOf(*cell).WorldRectangle();
    EXPECT_GE(shown.Left(), panel.Left());
    EXPECT_LE(shown.Right(), panel.Right());
  }
}

TEST_F(CampaignTest, TheGameRemembersWhoDoesntWantToBeAskedAgain) {
  int goes = 0;
  const auto parameters = New<Parameters>();
  parameters->addParam(PopupDailyMissionGoToCampaignConfirmation::OK_CALLBACK,
                       Callback<>(Always([&goes] { goes++; })));
  // The round without the tick comes first, as the tick is stored on the device and would still
  // hold in the other.
  for (const bool isTicked : {false, true}) {
    _popups.Show(PopupDailyMissionGoToCampaignConfirmation::POPUP_ID, parameters);
    SeePopup();
    if (isTicked) Engine::Tap(*_popups.GetLastPopupOpened()->GetBelow<Engine::Toggle>());
    Tap("_confirmButton");
    EXPECT_EQ(CampaignMemory::GoesToCampaignUnasked(), isTicked);
  }
  // Once for each round: the tick changes what is remembered, not whether the confirmation leads
  // on.
  EXPECT_EQ(goes, 2);
}

}  // namespace
}  // namespace Zal
