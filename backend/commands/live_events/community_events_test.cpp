#include "backend/command_fixture.h"
#include "backend/companions/companions.h"
#include "backend/goals/play_deeds.h"
#include "backend/player/drone.h"
#include "backend/player/resources.h"
#include "backend/rewards/payout.h"
#include "commands/framework/command_ids.h"
#include "commands/live_events/community_messages.h"
#include "commands/rewards/missed_rewards.h"

namespace Backend {
namespace {

using namespace Zal;
using State = CommunityEventRewardState::CommunityRewardState;

class CommunityEventsTest : public CommandFixture {
 protected:
  CommunityEventProgress Progress(const std::string& counter, const Engine::Ptr<Session>& player = nullptr) {
    const auto answer = Ask(GetCommunityEventsSave_Request(), player);
    const auto* const found = answer.Save ? answer.Save->Find(counter) : nullptr;
    return found ? *found : CommunityEventProgress();
  }
  auto Collect(const std::string& counter, const std::string& reward,
               const Engine::Ptr<Session>& player = nullptr) {
    CommunityEventCollectReward_Request request;
    request.CounterUniqueId = counter;
    request.RewardId = reward;
    return Ask(request, player).Result;
  }
  static void OpenIncubators(Session& player, int count) {
    player.Player->Act([&] {
      for (int i = 0; i < count; i++)
        player.Player->Did(IncubatorOpened{CollectingIncubatorRequirement::IncubatorType::PVP});
    });
  }
};

TEST_F(CommunityEventsTest, AllFillOneCounterAndWhoGaveHisPartIsPaidAlsoLater) {
  const std::string counter = GoToEvent("Everybody opens incubators");
  const auto ben = Join("ben");
  EXPECT_EQ(Progress(counter).CommunityProgressGoal, 160);
  OpenIncubators(*Player, 1);
  OpenIncubators(*ben, 40);
  EXPECT_GE(Progress(counter).CommunityProgress, 41);
  EXPECT_EQ(Progress(counter).PlayerProgress, 1);
  EXPECT_EQ(Collect(counter, "0"), CommandResults::INVALID) << "his part is too small";
  OpenIncubators(*Player, 1);
  EXPECT_EQ(Collect(counter, "0"), CommandResults::OK);
  EXPECT_EQ(Collect(counter, "0"), CommandResults::INVALID) << "he has had it";
  EXPECT_EQ(Collect(counter, "2"), CommandResults::INVALID) << "nobody is so far";

  World->Clock.Advance(Orvex::TimeSpan::FromHours(100));
  OpenIncubators(*ben, 60);
  const auto told = [](const auto& message) {
    return message.first == CommandIds::COMMUNITY_EVENT_COMPLETED;
  };
  EXPECT_TRUE(std::ranges::any_of(Pushed["ann"], told)) << "everybody hears of the goal";
  World->Clock.Advance(Orvex::TimeSpan::FromHours(40));
  const int64_t before = Progress(counter).CommunityProgress;
  OpenIncubators(*ben, 5);
  EXPECT_EQ(Progress(counter).CommunityProgress, before) << "the counter has closed";
  EXPECT_EQ(Progress(counter).RewardsMap.Find("2")->RewardState, State::ReadyToCollect);
  EXPECT_EQ(Collect(counter, "2"), CommandResults::OK);
  World->Clock.Advance(Orvex::TimeSpan::FromHours(30));
  EXPECT_EQ(Collect(counter, "1"), CommandResults::OK) << "the event ended while he looked at it";
  World->Clock.Advance(Orvex::TimeSpan::FromDays(30));
  const auto missed = [this](const Engine::Ptr<Session>& who) {
    who->Player->Act([&] { who->Player->Did(PlayerCame()); });
    return Ask(GetMissedReward_Request(), who).Missed->Ids().size();
  };
  const size_t seen = Ask(GetMissedReward_Request()).Missed->Ids().size();
  EXPECT_EQ(missed(Player), seen) << "he has had it all";
  EXPECT_EQ(missed(ben), 1u) << "he comes weeks later";
  EXPECT_EQ(Collect(counter, "0", ben), CommandResults::INVALID);
}

TEST_F(CommunityEventsTest, TheGoalIsToldAlsoWhenTheCompanionsReachIt) {
  const std::string counter = GoToEvent("Everybody opens incubators");
  OpenIncubators(*Player, 40);
  Pushed.clear();
  World->Clock.Advance(Orvex::TimeSpan::FromHours(125));
  ASSERT_GE(Progress(counter).CommunityProgress, 160);
  const size_t told = Pushed["ann"].size();
  EXPECT_GT(told, 0u);
  Progress(counter);
  EXPECT_EQ(Pushed["ann"].size(), told) << "once";
}

TEST_F(CommunityEventsTest, OnlyWhatTheEventAsksForCountsAndTheServerRemembersWhatThePlayerHasSeen) {
  const std::string counter = GoToEvent("Everybody follows scents");
  const auto fly = [this](bool isFromScent) {
    Player->Player->Act([&] {
      Player->Player->Did(DroneGameFinished{.Species = "puddlefang", .Dna = 10, .IsFromScent = isFromScent});
    });
  };
  fly(false);
  EXPECT_EQ(Progress(counter).PlayerProgress, 0);
  fly(true);
  EXPECT_EQ(Progress(counter).PlayerProgress, 1);
  const int64_t before = Progress(counter).CommunityProgress;
  World->Act([this] {
    Companion(*World, 0).Player().Did(DroneGameFinished{.Species = "puddlefang", .IsFromScent = true});
  });
  EXPECT_EQ(Progress(counter).CommunityProgress, before) << "companions have a part of their own";

  CommunityEventAction_Request seen;
  seen.CounterUniqueId = counter;
  seen.NewEventPopupSeen = seen.MinimumProgressionSeen = true;
  seen.PreviouslySeenCommunityProgress = 1'000'000;  // more than there is
  const auto answer = Ask(seen);
  const CommunityEventProgress& told = *answer.Save->Find(counter);
  EXPECT_EQ(told.NewEventPopupSeenCount, 1);
  EXPECT_GT(told.NewEventPopupLastSeen, 0);
  EXPECT_TRUE(told.MinimumProgressionSeen);
  EXPECT_FALSE(told.HubEntered);
  EXPECT_EQ(told.PreviouslySeenCommunityProgress, told.CommunityProgress);
}

TEST_F(CommunityEventsTest, DevelopersSayHowFarAllAreAndWhatCanBeCollected) {
  const std::string counter = GoToEvent("Everybody opens incubators");
  CheatCommunityEventUpdateProgress_Request cheat;
  cheat.CounterUniqueId = counter;
  cheat.CommunityProgressIncrement = 30;
  cheat.PlayerProgressIncrement = 7;
  cheat.ModifiedRewardStates = {{"0", "Collected"}, {"2", "ReadyToCollect"}};
  EXPECT_EQ(Ask(cheat).Result, CommandResults::FEATURE_DISABLED);
  World->IsForDevelopers = true;
  EXPECT_EQ(Ask(cheat).Result, CommandResults::OK);
  EXPECT_GE(Progress(counter).CommunityProgress, 30);
  EXPECT_EQ(Progress(counter).PlayerProgress, 7);
  EXPECT_EQ(Collect(counter, "0"), CommandResults::INVALID);
  EXPECT_EQ(Collect(counter, "2"), CommandResults::OK) << "though nobody is so far";
}

}  // namespace
}  // namespace Backend
