// A player does the missions of a day and of the growth guide, and comes back on the next one.
#include "commands/framework/ask.h"
#include "commands/growth_guide/guide_messages.h"
#include "commands/missions/mission_messages.h"
#include "core/developers/debug_options.h"
#include "engine/interface/scroll_view.h"
#include "events/mission_events.h"
#include "features/growth_guide/growth_guide_manager.h"
#include "features/growth_guide/popup_growth_guide.h"
#include "features/missed_rewards/popup_missed_rewards.h"
#include "features/missions/mission_v2_manager.h"
#include "features/missions/popup_missions.h"
#include "session/player/player_save.h"
#include "tests/journeys/fixtures/days_fixture.h"

namespace Zal {
namespace {

constexpr const char* DAY = "missions_of_the_day";

class MissionsJourney : public DaysFixture {
 protected:
  static MissionV2TimePeriodProgress& Today() {
    return *PlayerSave::Instance().Get<MissionV2Save>().GetTimePeriodProgress(DAY);
  }
  static GrowthGuideTrackSave& Guide() { return *GrowthGuideManager::TrackSave(); }
  void DoAllMissions() {
    CheatMissionV2Progress_Request done;
    done.TimePeriodGuid = DAY;
    done.AffectsAllInTimePeriod = true;
    done.MissionAdjustType = GoalAdjustment::COMPLETE;
    Ask(done).Forget();
    ASSERT_TRUE(RunUntil([] { return MissionV2Manager::RewardsReadyToCollect() >= 3; }));
  }
  template <class Row>
  void TapIn(std::string_view button) {
    for (const auto& row : _world->FindAll<Row>()) {
      const auto part = Orvex::FindObject(row->Owner(), button);
      if (part && part->IsActive() && part->template Get<Engine::Button>()->IsInteractable())
        return TapPart(row->Owner(), button);
    }
    FAIL() << button;
  }
  const DeveloperMode _developer;
};

TEST_F(MissionsJourney, OneIsReplacedAndAllAreCollectedWithTheirBonus) {
  ASSERT_NO_FATAL_FAILURE(Play());
  ASSERT_NO_FATAL_FAILURE(Open(MapButtonPlace::Missions));
  LeavePicture("Missions");
  const auto saysAllIsDone = [this] {
    const auto text =
        Orvex::FindObject(_world->FindAll<MissionHeading>().back()->Owner(), "_descriptionText");
    return text->Get<Engine::Text>()->GetText().starts_with("All done!");
  };
  EXPECT_FALSE(saysAllIsDone());
  const MissionsByGuid before = Today().MissionsMap;
  ASSERT_NO_FATAL_FAILURE(TapIn<MissionRow>("_actionButton"));
  LeavePicture("MissionReplaced");
  TapOnPopup("_rerollButton");
  ASSERT_TRUE(RunUntil([] { return Today().RerollsUsed == 1; }));
  _world->Step(20, 0.05f);

  ASSERT_NO_FATAL_FAILURE(DoAllMissions());
  ASSERT_NO_FATAL_FAILURE(TapIn<MissionRow>("_collectButton"));
  ASSERT_TRUE(SeeRewards());
  EXPECT_EQ(Today().GetCompletedMissions(), 1);
  LeavePicture("MissionsDone");
  TapOnPopup("_collectAllButton");
  ASSERT_TRUE(RunUntil([] { return Today().BonusClaimed; }));
  _world->Step(20, 0.05f);
  LeavePicture("MissionsCollected");
  EXPECT_TRUE(saysAllIsDone());
  TapOnPopup("_closeButton");
  LeavePicture("MissionsOfTomorrow");

  ASSERT_NO_FATAL_FAILURE(PlayNextDay());
  EXPECT_EQ(Today().StreakStep, 1);
  EXPECT_EQ(Today().GetCompletedMissions(), 0);
  ASSERT_NO_FATAL_FAILURE(Open(MapButtonPlace::Missions));
  LeavePicture("MissionsNextDay");
}

TEST_F(MissionsJourney, WhatIsLeftWhenTheDayEndsIsShownAtOnce) {
  ASSERT_NO_FATAL_FAILURE(Play());
  ASSERT_NO_FATAL_FAILURE(DoAllMissions());
  _backend->Advance(Orvex::TimeSpan::FromDays(1));
  Today().EndTime = NetworkTimer::GetServerTime();
  EventDelegate::FireMissionV2SaveRetrieved(New<MissionV2Save>(PlayerSave::Instance().Get<MissionV2Save>()));
  ASSERT_TRUE(ReadUntil([] { return PopupManager::Instance().IsPopupOpen(PopupMissedRewards::POPUP_ID); }));
  _world->Step(20, 0.05f);
  LeavePicture("MissionsLeft");
  EXPECT_EQ(MissionV2Manager::RewardsReadyToCollect(), 0);
}

TEST_F(MissionsJourney, ABrokenLineCostsNoReward) {
  ASSERT_NO_FATAL_FAILURE(Play());
  ASSERT_NO_FATAL_FAILURE(DoAllMissions());
  ASSERT_NO_FATAL_FAILURE(Open(MapButtonPlace::Missions));
  ASSERT_NO_FATAL_FAILURE(BreakLineDuring([this] { TapIn<MissionRow>("_collectButton"); }));
  if (Today().GetCompletedMissions() == 0) ASSERT_NO_FATAL_FAILURE(TapIn<MissionRow>("_collectButton"));
  EXPECT_TRUE(RunUntil([] { return Today().GetCompletedMissions() == 1; }));
}

TEST_F(MissionsJourney, TheGuidesNextDayOpensWhileThePlayerIsAway) {
  ASSERT_NO_FATAL_FAILURE(Play());
  Ask(CheatCompleteAllMissions_Request()).Forget();
  ASSERT_TRUE(RunUntil([] { return Guide().HasUncollectedMissionReward(); }));
  ASSERT_NO_FATAL_FAILURE(Open(MapButtonPlace::Guide));
  LeavePicture("Guide");
  ASSERT_NO_FATAL_FAILURE(BreakLineDuring([this] { TapIn<GuideMissionRow>("_collectButton"); }));
  for (int32_t i = 1; i <= 3; i++) {
    if (Guide().GGMissionsCompleted < i) ASSERT_NO_FATAL_FAILURE(TapIn<GuideMissionRow>("_collectButton"));
    ASSERT_TRUE(RunUntil([i] { return Guide().GGMissionsCompleted == i; }));
    _world->Step(5, 0.05f);  // what it brings has stood beside it
  }
  ASSERT_NO_FATAL_FAILURE(TapIn<GuideMilestone>("_collectButton"));
  ASSERT_TRUE(RunUntil([] { return Guide().HasCollectedReward(0); }));
  ASSERT_TRUE(SeeRewards());
  LeavePicture("GuideDayDone");

  ASSERT_NO_FATAL_FAILURE(PlayNextDay());
  EXPECT_EQ(Guide().GGMissionsCompleted, 3);
  ASSERT_NO_FATAL_FAILURE(Open(MapButtonPlace::Guide));
  LeavePicture("GuideNextDay");
  _world->Find<GuideMissionRow>()->Owner().GetAbove<Engine::ScrollView>()->SetVerticalPosition(0);
  ASSERT_NO_FATAL_FAILURE(TapIn<GuideMissionRow>("_actionButton"));
  EXPECT_FALSE(PopupManager::Instance().IsPopupOpen());
  EXPECT_EQ(ScrollRectSnap::Instance().CurrentScreen(), MainMenuIndexes::BATTLE_INDEX) << "to win battles";
}

}  // namespace
}  // namespace Zal
