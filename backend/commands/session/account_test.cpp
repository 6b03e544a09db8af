// What players get by mail, what has opened for them, and what only developers may do.
#include <gmock/gmock.h>

#include "backend/command_fixture.h"
#include "backend/framework/switches.h"
#include "backend/player/creatures.h"
#include "backend/player/daily_limits.h"
#include "backend/player/decks.h"
#include "backend/player/mailbox.h"
#include "backend/player/recycling.h"
#include "backend/player/resources.h"
#include "backend/player/status.h"
#include "commands/account/account_commands.h"
#include "commands/account/collectible_commands.h"
#include "commands/account/developer_commands.h"
#include "commands/account/unlock_commands.h"
#include "commands/mail/mail_commands.h"
#include "commands/new_day/start_new_day.h"
#include "commands/news/news_commands.h"
#include "commands/rewards/reward_parameters.h"
#include "commands/tutorials/tutorial_messages.h"

namespace Backend {
namespace {

using namespace Zal;
using testing::AllOf;
using testing::Contains;
using testing::IsEmpty;
using testing::Not;
using testing::SizeIs;

class AccountTest : public CommandFixture {
 protected:
  std::vector<Ptr<OrvexNet::InGameMessage>> Mails(const Engine::Ptr<Session>& player) {
    GetMail_Request request;
    return Ask(request, player).Messages;
  }
  ProcessMail_Response Process(int64_t mail, const Engine::Ptr<Session>& player) {
    ProcessMail_Request request;
    request.MsgId = mail;
    return Ask(request, player);
  }
  void Consume(int64_t mail) {
    OrvexNet::InGameMessagesConsumeRequest request;
    request.MsgId = mail;
    EXPECT_TRUE(Ask(request).Ok);
  }
  std::vector<std::string> Owned() {
    std::vector<std::string> ids;
    for (const auto& collectible : Ask(GetCollectiblesList_Request()).OwnedCollectibles)
      ids.push_back(collectible->Get<std::string>("clid"));
    return ids;
  }
};

TEST_F(AccountTest, AMailGivesItsRewardOnceAndGoes) {
  const auto mails = Mails(Player);
  ASSERT_THAT(mails, SizeIs(2));
  const int64_t id = mails[0]->MsgId;
  EXPECT_GT(id, 3) << "the client uses the first ones itself";
  EXPECT_THAT(Process(id, Player).Rewards, Not(IsEmpty()));
  EXPECT_EQ(Process(id, Player).Result, CommandResults::REWARD_ALREADY_COLLECTED);
  EXPECT_EQ(Mails(Player)[0]->Status, "c");
  Consume(id);
  EXPECT_THAT(Mails(Player), SizeIs(1));
  EXPECT_EQ(Process(id, Player).Result, CommandResults::DOES_NOT_EXIST);
  Look([](Account& player) { EXPECT_TRUE(player.Get<Creatures>().FindDiscovered("siltskim")); });
}

TEST_F(AccountTest, ExpiredMailsAreGone) {
  const int64_t id = Mails(Player)[0]->MsgId;
  World->Clock.Advance(Orvex::TimeSpan::FromDays(31));
  EXPECT_EQ(Process(id, Player).Result, CommandResults::DOES_NOT_EXIST);
  EXPECT_THAT(Mails(Player), IsEmpty());
}

// Each is a kind of reward that the mailbox knows.
TEST_F(AccountTest, AllMailsOfAGrownPlayerGiveWhatTheyPromise) {
  World->NewPlayers.Level = 5;
  const auto ben = Join("ben");
  std::set<std::string> kinds;
  for (const auto& mail : Mails(ben)) {
    if (mail->Content.Get<int32_t>("type") < 80) continue;
    const auto rewards = Process(mail->MsgId, ben).Rewards;
    EXPECT_THAT(rewards, Not(IsEmpty())) << mail->Content.ToString();
    for (const auto& reward : rewards) kinds.insert(reward->Get<std::string>(RewardParameters::REWARD_TYPE));
  }
  using Types = RewardParameters;
  for (const char* const kind :
       {Types::REWARD_CURRENCY, Types::REWARD_DNA, Types::REWARD_GENERIC_DNA, Types::REWARD_IOT_TICKET,
        Types::REWARD_PHEROMONE, Types::REWARD_CARING, Types::REWARD_AEP, Types::REWARD_AEP_RESET_TOKEN,
        Types::REWARD_COLLECTIBLE, Types::RewardIncubator})
    EXPECT_THAT(kinds, Contains(kind));
}

TEST_F(AccountTest, FeaturesOpenWithThePlayersLevel) {
  SetUnlockable_Request request;
  request.UnlockableId = "Raid";
  EXPECT_EQ(Ask(request).Result, CommandResults::NOT_ENOUGH_LEVEL);
  Look([](Account& player) { player.Get<Status>().SetLevel(20); });
  EXPECT_EQ(Ask(request).Result, CommandResults::OK);
  const auto save = Ask(GetUnlockSave_Request()).UnlockSave.Get<Engine::Ptr<GameServerMap>>("unlock");
  ASSERT_TRUE(save);
  EXPECT_GT(save->Get<int64_t>("Raid"), 0);
  request.UnlockableId = "Everything";
  EXPECT_EQ(Ask(request).Result, CommandResults::INVALID);
}

TEST_F(AccountTest, PlayersWearTheirOwnTitles) {
  SetPlayerTitle_Request request;
  for (const auto& [title, result] : {std::pair(-1, CommandResults::OK),
                                      {1, CommandResults::OK},
                                      {3, CommandResults::COLLECTIBLE_NOT_OWNED}}) {
    request.Title = title;
    EXPECT_EQ(Ask(request).Result, result);
  }
  GetPlayerTitle_Request others;
  others.AccountIds = {Player->Player->Id, 999};
  const auto profiles = Ask(others, Join("ben")).Profiles;
  ASSERT_THAT(profiles, SizeIs(1));
  EXPECT_EQ(profiles[0].Title, 1);
}

TEST_F(AccountTest, NewsThatWereReadStayRead) {
  AddReadEvent_Request read;
  for (const std::string id : {"raid", "sale", "raid"}) {
    read.EventIds = {id};
    Ask(read);
  }
  Look([](Account& player) {
    EXPECT_THAT(player.Get<Status>().ReadEventList, testing::ElementsAre("raid", "sale"));
  });
  const int64_t seconds = World->Clock.Time() / 1000;
  EXPECT_EQ(Ask(UpdateSeenNewsTimestamp_Request()).PlayerStatus->LastSeenNewsTab, seconds);
}

TEST_F(AccountTest, OnlyDevelopersChangeTheirPlayersAtWill) {
  SetPlayerLevel_Request level;
  level.Level = 9;
  UnlockCollectible_Request collectible;
  collectible.CollectibleId = {"emote_roar"};
  EXPECT_EQ(Ask(level).Result, CommandResults::FEATURE_DISABLED);
  EXPECT_EQ(Ask(collectible).Result, CommandResults::FEATURE_DISABLED);
  EXPECT_EQ(Ask(ResetProfile_Request()).Result, CommandResults::FEATURE_DISABLED);

  World->IsForDevelopers = true;
  EXPECT_EQ(Ask(level).PlayerStatus->Level, 9);
  EXPECT_EQ(Ask(collectible).Result, CommandResults::OK);
  EXPECT_THAT(Owned(), AllOf(Contains("emote_roar"), Contains("emote_hello")));
  Look([](Account& player) { player.Get<Decks>().Main()->CreatureList = {"mossback"}; });
  EXPECT_EQ(Ask(ResetProfile_Request()).Result, CommandResults::OK);
  Look([](Account& player) { EXPECT_EQ(player.Get<Status>().Level, 1); });
  EXPECT_THAT(Owned(), Not(Contains("emote_roar")));
  Look([](Account& player) { EXPECT_THAT(player.Get<Decks>().Main()->CreatureList, IsEmpty()); });
  EXPECT_THAT(Mails(Player), SizeIs(2));
}

TEST_F(AccountTest, OnlyDevelopersBeginANewDayBeforeTheMorning) {
  Look([](Account& player) {
    DailyLimits::Of(player, player.World.Clock.Time()).DailyVictory = 3;
    Recycling::Of(player).NbRecycling = 2;
  });
  StartNewDay_Request early;
  early.IsCheat = true;
  EXPECT_EQ(Ask(early).Result, CommandResults::FEATURE_DISABLED);
  EXPECT_EQ(Ask(StartNewDay_Request()).DailyLimitsSave->DailyVictory, 3);
  World->IsForDevelopers = true;
  const auto morning = Ask(early);
  EXPECT_EQ(morning.DailyLimitsSave->DailyVictory, 0);
  EXPECT_EQ(morning.RecyclingSave->NbRecycling, 0);
}

TEST_F(AccountTest, TheTutorialCountsAsCompleteUntilItIsBegunAnew) {
  FtueProgress progress = Ask(GetFtue_Request()).Progress;
  EXPECT_TRUE(progress.IsComplete);
  StartFtue_Request start;
  start.GUID = "nothing";
  EXPECT_EQ(Ask(start).Result, CommandResults::INVALID_ID);
  start.GUID = progress.FtueDataGuid;
  EXPECT_FALSE(Ask(start).Progress.IsComplete) << "it names a tutorial that there is";
  CompleteFtue_Request end;
  end.IsComplete = true;
  EXPECT_TRUE(Ask(end).Progress.IsComplete);
}

TEST_F(AccountTest, WhoHasBeenToldAboutRaidsIsNotToldAgain) {
  SetRaidTutorialDone_Request told;
  told.IsRaidTutorialDone = true;
  EXPECT_TRUE(Ask(told).IsRaidTutorialDone);
  Look([](Account& player) { EXPECT_TRUE(player.Get<Status>().IsRaidTutorialCompleted); });
}

TEST_F(AccountTest, OperatorsSwitchPartsOfTheGameOffForAllOrForOne) {
  auto& options = World->Data.Options.emplace(Engine::Folder(Folder.PathOf("options")));
  const auto isCheckOff = [this] { return Ask(GetKillSwitch_Request()).Config.VersionCheck; };
  EXPECT_FALSE(isCheckOff());
  options.Keep({0, OnlineOption::EVERYBODY, Switches::OPTION,
                R"({"version_check": true, "tour_tab": true, "creature_release_date": true})"});
  EXPECT_TRUE(isCheckOff());
  Look([](Account&) {
    EXPECT_TRUE(RunningGame::Current().IsSwitchedOff("tour_tab")) << "here, too";
    EXPECT_TRUE(RunningGame::Current().AreReleaseDatesSwitchedOff())
        << "or games would show more than it lets play";
  });
  options.Keep({0, Player->Player->Id, Switches::OPTION, "{}"});
  EXPECT_FALSE(isCheckOff());
  options.Keep({0, Join("ben")->Player->Id, Switches::OPTION, "nonsense"});
  EXPECT_FALSE(Ask(GetKillSwitch_Request(), Join("ben")).Config.VersionCheck);
}

}  // namespace
}  // namespace Backend
