#include "features/community_events/community_events.h"

#include <gmock/gmock.h>

#include "analytics/hub/recorded_analytics.h"
#include "commands/framework/fake_session.h"
#include "core/util/localize.h"
#include "features/community_events/popup_community_event_info.h"
#include "features/community_events/popup_community_events.h"
#include "features/live_events/fake_live_events.h"
#include "net/protocol/sfc_serializer.h"
#include "session/player/player_save.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/widgets/badges/call_to_action_dispatcher.h"

namespace Zal {
namespace {

class CommunityEventsScreenTest : public GamePopupFixture {
 protected:
  CommunityEventsScreenTest() {
    _world.AddObject("Community").Add<CommunityEventsManager>();
    CommunityEventObject& what = *_event->CommunityEventObject;
    what.TitleLocId = "IDS_COMMUNITY_BATTLES";
    what.DescriptionLocId = "IDS_COMMUNITY_BATTLES_DESC";
    what.PlayerMinimumRequirement = 3;
    for (const auto& [goal, reward] :
         {std::pair(50, "pass_few_coins"), std::pair(150, "pass_food"), std::pair(300, "pass_few_gems")}) {
      const auto milestone = New<CommunityMilestoneObject>();
      milestone->MilestoneGoalAmount = goal;
      milestone->RewardItem = New<RewardProductObject>();
      milestone->RewardItem->RewardData = DataLink<RewardData>(reward);
      what.MilestoneSteps.push_back(milestone);
    }
    _events.Fetch();
  }
  void Tell(int64_t all, int64_t own) {
    using State = CommunityEventRewardState::CommunityRewardState;
    CommunityEventsSave save;
    CommunityEventProgress& progress = save.EventsProgressMap[_event->CounterId()];
    progress.CommunityProgress = all;
    progress.CommunityProgressGoal = 300;
    progress.PlayerProgress = own;
    progress.PlayerEligibleForRewards = own >= 3;
    progress.CounterEndTimestamp = _event->CounterEnd();
    progress.RewardsMap["0"].RewardState = own >= 3 && all >= 50 ? State::ReadyToCollect : State::Unavailable;
    CommunityEventsManager::Replace(save);
  }

  const FakeSession _session{_world};
  FakeLiveEvents _events{_world};
  const Ptr<CommunityEvent> _event = _events.Add<CommunityEvent>("together", {-1, 100});
};

TEST_F(CommunityEventsScreenTest, ThePlayerSeesWhatAllHaveReachedAndWhatIsHis) {
  EXPECT_FALSE(CommunityEventsManager::Current()) << "nothing is known of it yet";
  Tell(60, 1);
  PopupCommunityEvents::Open();
  _world.Step(0.1f);
  EXPECT_THAT(TextOf("_total"), testing::Not(testing::HasSubstr("60"))) << "it is counted up";
  _world.Step(30, 0.1f);
  SeePopup();
  EXPECT_THAT(TextOf("_total"), testing::HasSubstr("60"));
  const auto reward = PopupManager::Instance().GetLastPopupOpened()->GetAllBelow<CollectableReward>().at(0);
  EXPECT_FALSE(reward->CanCollect()) << "his part is too small";
  EXPECT_EQ(reward->AheadText, "IDS_COMM_EVENT_MIN_NOT_REACHED");
  Tell(70, 3);
  _world.Step(30, 0.1f);
  SeePopup();
  EXPECT_TRUE(reward->CanCollect());
}

TEST_F(CommunityEventsScreenTest, HeSeesWhichCreaturesCount) {
  Tell(60, 1);
  _popups.Show(PopupCommunityCreatures::POPUP_ID);
  _world.Step(10, 0.1f);
  SeePopup();
  const auto cards = _popups.GetLastPopupOpened()->GetAllBelow<CreaturePickerCard>();
  EXPECT_GT(
      std::ranges::count_if(cards, [](const auto& card) { return Engine::WhatBlocksTap(*card).empty(); }), 8);
}

TEST_F(CommunityEventsScreenTest, ABadgeCallsHimOnlyToWhatHeCanCollect) {
  Tell(60, 3);
  CommunityEventsSave save = PlayerSave::Instance().Get<CommunityEventsSave>();
  for (const bool hasGivenEnough : {false, true}) {
    save.EventsProgressMap[_event->CounterId()].PlayerEligibleForRewards = hasGivenEnough;
    CommunityEventsManager::Replace(save);
    EXPECT_EQ(CallToActionDispatcher::Instance().HasAction("reward0"), hasGivenEnough);
  }
}

TEST_F(CommunityEventsScreenTest, AnEventInAStateOfTomorrowLeavesTheOthers) {
  GetCommunityEventsSave_Response answer;
  const auto progressIn = [](const char* state) {
    return New<OrvexNet::GameServerMap>(OrvexNet::GameServerMap{{"es", state}, {"pp", int64_t(5)}});
  };
  const auto events = New<OrvexNet::GameServerMap>(
      OrvexNet::GameServerMap{{"new", progressIn("Postponed")}, {"usual", progressIn("Active")}});
  OrvexNet::SfcSerializer::InitializeObject(
      answer, {{"ce", New<OrvexNet::GameServerMap>(OrvexNet::GameServerMap{{"epm", events}})}});
  using State = CommunityEventProgress::CommunityEventState;
  EXPECT_EQ(answer.Save->Find("new")->EventState, State::Invalid);
  EXPECT_EQ(answer.Save->Find("usual")->EventState, State::Active);
}

TEST_F(CommunityEventsScreenTest, OfManyMilestonesHeSeesTheOneThatAllWorkAt) {
  auto& steps = _event->CommunityEventObject->MilestoneSteps;
  for (const int64_t goal : {400, 500, 600}) {
    const auto milestone = New<CommunityMilestoneObject>(*steps.back());
    milestone->MilestoneGoalAmount = goal;
    steps.push_back(milestone);
  }
  Tell(450, 3);
  PopupCommunityEvents::Open();
  _world.Step(30, 0.1f);
  SeePopup();
  const Engine::SceneObject& popup = *PopupManager::Instance().GetLastPopupOpened();
  const auto view = popup.GetAllBelow<ScrollRectNested>().at(0);
  const auto present = popup.GetAllBelow<CommunityMilestone>().at(4);
  EXPECT_TRUE(view->Viewport().WorldRectangle().Contains(Engine::RectOf(*present).WorldRectangle().Centre()));
}

TEST_F(CommunityEventsScreenTest, WhatHeGivesIsReportedOnceItIsEnough) {
  const RecordedAnalytics reported;
  Tell(60, 1);
  Tell(60, 2);
  EXPECT_EQ(reported->CountOf("community_events_contribution"), 0);
  Tell(150, 4);
  EXPECT_EQ(reported->CountOf("community_events_contribution"), 1);
  EXPECT_THAT(reported->Latest("community_events_contribution"),
              testing::IsSupersetOf(RecordedAnalytics::Texts{{"amount_contributed", "2"},
                                                             {"current_community_challenge_step", "2"}}));
}

TEST_F(CommunityEventsScreenTest, WhatHeGivesToAnotherEventIsReportedToo) {
  const RecordedAnalytics reported;
  const auto other = _events.Add<CommunityEvent>("later", {-1, 200});
  other->CommunityEventObject->MilestoneSteps = _event->CommunityEventObject->MilestoneSteps;
  _events.Fetch();
  CommunityEventsSave save;
  for (const auto& event : {_event, other}) {
    CommunityEventProgress& progress = save.EventsProgressMap[event->CounterId()];
    progress.CounterEndTimestamp = event->CounterEnd();
    progress.PlayerEligibleForRewards = true;
  }
  CommunityEventsManager::Replace(save);
  save.EventsProgressMap[other->CounterId()].PlayerProgress = 2;
  CommunityEventsManager::Replace(save);
  EXPECT_EQ(reported->CountOf("community_events_contribution"), 1);
}

TEST_F(CommunityEventsScreenTest, HeIsToldOfItsBeginningItsLastDayAndItsEnd) {
  const auto tell = [this](double hoursLeft, const std::function<void(CommunityEventProgress&)>& change) {
    _popups.CloseAllPopup();
    CommunityEventsSave save;
    CommunityEventProgress& progress = save.EventsProgressMap[_event->CounterId()];
    progress.CounterEndTimestamp = _events.At(hoursLeft);
    change(progress);
    CommunityEventsManager::Replace(save);
    if (!CommunityEventsManager::TellOfEvent()) return std::string();
    SeePopup();
    return TextOf("_title");
  };
  const auto nothing = [](auto&) {};
  const auto hasLooked = [](CommunityEventProgress& progress) { progress.HubEntered = true; };
  EXPECT_EQ(tell(60, nothing), Localize("IDS_COMM_EVENT_NEW"));
  EXPECT_EQ(tell(60, [](auto& progress) { progress.NewEventPopupSeenCount = 1; }), "") << "once is enough";
  EXPECT_EQ(tell(60, hasLooked), "");
  EXPECT_EQ(tell(20, hasLooked), Localize("IDS_COMM_EVENT_ENDING_SOON"));
  EXPECT_EQ(tell(-1, hasLooked), Localize("IDS_COMM_EVENT_OVER"));
  EXPECT_EQ(tell(-1, nothing), "") << "he hasn't taken part";
}

}  // namespace
}  // namespace Zal
