/*
 * Checks what becomes of rewards after they are given: the list of those not yet seen, the mail
 * for what has no room, the reward for an arena, and the resources a client may change itself.
 * Most tests collect a mail by its title and then look at the account or ask again. Balances are
 * set directly through Look, so that each limit is met exactly. The mails of a new player supply
 * the first rewards, so the tests depend on their titles and amounts.
 */
#include "commands/rewards/missed_rewards.h"

#include "backend/command_fixture.h"
#include "backend/framework/rules.h"
#include "backend/player/mailbox.h"
#include "backend/player/resources.h"
#include "backend/player/status.h"
#include "backend/rewards/payout.h"
#include "commands/creatures/resource_transformation.h"
#include "commands/mail/mail_commands.h"
#include "commands/rewards/arena_reward.h"
#include "commands/rewards/webstore_purchases.h"
#include "data/framework/link.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/resources/resource_type_data.h"

namespace Backend {
namespace {

using namespace Zal;

// The type of the resource that the mail "IDS_MAIL_RESET" gives, and the most of it that a player
// can hold.
constexpr int32_t ATTACK_RESET = 431, MOST_RESETS = 99;

class MissedRewardsTest : public CommandFixture {
 protected:
  MissedRewardsTest() : CommandFixture({.Level = 10}) {}

  // The id of the first mail with this title, or 0 if there is none. The request asks for up to
  // 100 mails, so that its own limit doesn't hide one.
  int64_t FindMail(const std::string& title) {
    GetMail_Request request;
    request.NumMax = 100;
    for (const auto& mail : Ask(request).Messages) {
      if (mail->Content.Get<std::string>("title") == title) return mail->MsgId;
    }
    return 0;
  }
  // Sends whatever FindMail returned, even 0, so a missing mail shows in the answer and not here.
  ProcessMail_Response Collect(const std::string& title) {
    ProcessMail_Request request;
    request.MsgId = FindMail(title);
    return Ask(request);
  }
};

TEST_F(MissedRewardsTest, RewardsAreToldUntilThePlayerHasSeenThem) {
  const std::string tokens = Collect("IDS_MAIL_RESET").MissedRewardId;
  const std::string emote = Collect("IDS_MAIL_EMOTE").MissedRewardId;
  Engine::Ptr<MissedRewards> missed = Ask(GetMissedReward_Request()).Missed;
  // In the order in which they were collected. Resources and collectibles lie in separate maps
  // under the same kind of id.
  ASSERT_EQ(missed->Ids(), (std::vector{tokens, emote}));
  EXPECT_EQ(missed->Resources[tokens].List.front().ResourceType, ATTACK_RESET);
  EXPECT_EQ(missed->Resources[tokens].List.front().ResourceAmount, 2);
  EXPECT_EQ(missed->Collectibles[emote].Ids.size(), 1u);

  CollectMissedReward_Request seen;
  seen.RewardIds = {tokens};
  Ask(seen);
  EXPECT_EQ(Ask(GetMissedReward_Request()).Missed->Ids(), std::vector{emote});
  // The request for web purchases removes from the same list, so it can strike off the emote,
  // which came by mail.
  CollectWebstorePurchases_Request seenFromWeb;
  seenFromWeb.RewardIds = {emote};
  Ask(seenFromWeb);
  EXPECT_TRUE(Ask(GetMissedReward_Request()).Missed->IsEmpty());
}

TEST_F(MissedRewardsTest, WhatHasNoRoomWaitsInTheMailbox) {
  // One below the limit: of the two tokens in the mail one fits, making 99, and the other goes
  // into an overflow mail.
  Look([](Account& player) { player.Get<Resources>().Amounts[ATTACK_RESET] = MOST_RESETS - 1; });
  Collect("IDS_MAIL_RESET");
  Look([](Account& player) {
    EXPECT_EQ(player.Get<Resources>().Of(ATTACK_RESET), MOST_RESETS);
    // Makes room, so that the single token from the overflow mail is all that the last check can
    // find.
    player.Get<Resources>().Amounts[ATTACK_RESET] = 0;
  });
  Collect("IDS_OVERFLOW_TITLE");
  Look([](Account& player) { EXPECT_EQ(player.Get<Resources>().Of(ATTACK_RESET), 1); });
}

// After a year the mails are hidden but not erased, since the mailbox keeps up to 200 expired
// ones. Turning the clock back must therefore show every one of them again.
TEST_F(MissedRewardsTest, AStartWithAWrongClockLeavesTheMailsWhereTheyAre) {
  const size_t count = Ask(GetMail_Request()).Messages.size();
  ASSERT_GT(count, 0u);
  const auto year = Orvex::TimeSpan::FromDays(365);
  World->Clock.Advance(year);
  EXPECT_TRUE(Ask(GetMail_Request()).Messages.empty()) << "they seem to have expired";
  World->Clock.Advance(-year);
  EXPECT_EQ(Ask(GetMail_Request()).Messages.size(), count);
}

TEST_F(MissedRewardsTest, GiftsWaitInOneMailAndWhatIsFoundStaysOnTheMap) {
  const auto dart = static_cast<int32_t>(SorvelResourceType::Dart);
  int64_t most = 0;
  Look([&](Account& player) {
    const auto darts = DataManager::Instance().GetResource<ResourceTypeData>(dart);
    // Fills the darts up to their limit, so that whatever is paid next has no room at all.
    most = player.Get<Resources>().Amounts[dart] = darts->GetGameplayMax();
    // A new payout for each call, because the context belongs to the payout and decides whether
    // the surplus is kept.
    const auto pay = [&](CollectionContext context, int64_t amount) {
      Payout payout(player);
      payout.Context = context;
      payout.Give(*darts, amount);
    };
    // Found on the map and without a time of their own in the mail, these 21 darts leave no mail
    // behind.
    pay(CollectionContext::Geoloc, 21);
    EXPECT_TRUE(std::ranges::none_of(player.Get<Mailbox>().Mails, [](const auto& mail) {
      // The word template is needed because the type of mail is only known once the lambda is
      // called.
      return mail->Content.template Get<std::string>("title") == "IDS_OVERFLOW_TITLE";
    }));
    pay(CollectionContext::Any, 60);
    // Joins the 60 in the mail that is already there, which makes 300. The balance stays at the
    // limit.
    pay(CollectionContext::Any, 240);
    EXPECT_EQ(player.Get<Resources>().Of(dart), most);
  });
  EXPECT_FALSE(Collect("IDS_OVERFLOW_TITLE").Rewards.empty());
  // Taken from the mail, all 300 come on top of the limit, whereas the same darts paid directly
  // found no room.
  Look([&](Account& player) { EXPECT_EQ(player.Get<Resources>().Of(dart), most + 300); });
}

TEST_F(MissedRewardsTest, AnArenaIsRewardedOnceItIsReached) {
  GetArenaUnlockedReward_Request request;
  int32_t trophies = 0;
  Look([&](Account& player) {
    const Rules rules(player);
    const auto arena = DataLink<ArenaStaticData>("arena_02").Get();
    request.UnlockedRewardArena = arena->TypeId;
    trophies = arena->TrophiesNeeded;
  });
  EXPECT_EQ(Ask(request).Result, CommandResults::ARENA_REWARD_FAIL_TO_GET);
  // Exactly the trophies needed are enough, and it is the highest number ever reached that counts.
  Look([&](Account& player) { player.Get<Status>().HighestTrophies = trophies; });
  EXPECT_FALSE(Ask(request).Rewards.empty());
  // The arena still qualifies, so the refusal can only come from the reward having been taken.
  EXPECT_EQ(Ask(request).Result, CommandResults::ARENA_REWARD_FAIL_TO_GET);
}

TEST_F(MissedRewardsTest, ResourcesAreTakenButNotMade) {
  const auto amount = [](int64_t coins) {
    std::vector<TypeAmount> amounts(1);
    amounts[0].ResourceType = int64_t(SorvelResourceType::Softcash);
    amounts[0].ResourceAmount = coins;
    return amounts;
  };
  Look([](Account& player) { player.Get<Resources>().Amounts[int(SorvelResourceType::Softcash)] = 50; });
  ResourceTransformation_Request request;
  request.DecreasedResources = amount(20);
  // 50 coins less 20 leave 30, and the answer tells the new balance.
  EXPECT_EQ(Ask(request).Resources.front().ResourceAmount, 30);
  // The decrease is still in the request, but asking for an increase as well has the whole of it
  // refused.
  request.IncreasedResources = amount(100);
  EXPECT_EQ(Ask(request).Result, CommandResults::FEATURE_DISABLED);
}

}  // namespace
}  // namespace Backend
