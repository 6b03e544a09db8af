/*
 * Plays the referral commands through whole stories: the fixture's player invites others by token,
 * they join, advance, stay away, change mentors or are deleted. A test gets its players from
 * Recruit or Join and sends requests with Ask, which speaks for the fixture's own player when no
 * session is given. Levels are written straight into the account, while results are read from
 * answers, from the save or from the number of mails. World and clock keep their state through a
 * test, so its steps build on one another and can't be reordered.
 */
#include "backend/accounts/deletion.h"
#include "backend/command_fixture.h"
#include "backend/framework/deeds.h"
#include "backend/framework/login.h"
#include "backend/goals/play_deeds.h"
#include "backend/player/friendships.h"
#include "backend/player/mailbox.h"
#include "backend/player/status.h"
#include "base/values/units_of_time.h"
#include "commands/social/referral_cheats.h"

namespace Backend {
namespace {

using namespace Zal;

class ReferralTest : public CommandFixture {
 protected:
  // The returned session is already a recruit of the fixture's player. A failed join is noted but
  // doesn't end the test, so later failures may stem from here.
  Engine::Ptr<Session> Recruit(const std::string& name) {
    const auto friendOfHis = Join(name);
    AddOrUpdateReferredFriend_Request join;
    join.InvitationToken = Ask(RAFTokenCreated_Request()).Save.CreatedTokens.back().Token;
    EXPECT_EQ(Ask(join, friendOfHis).Result, CommandResults::OK);
    return friendOfHis;
  }
  // Goes through the command and not to the stored state: asking is also what removes recruits who
  // stayed away, so the call can change what it reads.
  ReferredFriendSave Save(const Engine::Ptr<Session>& player = nullptr) {
    return Ask(GetReferredFriend_Request(), player).Save;
  }
  // Doesn't report LevelReached itself. A test that needs listeners to hear of the level must add
  // Did, as the last one does.
  static void SetLevel(const Engine::Ptr<Session>& player, int32_t level) {
    player->Player->Act([&] { player->Player->Get<Status>().SetLevel(level); });
  }
  static size_t CountMails(const Engine::Ptr<Session>& player) {
    size_t count = 0;
    player->Player->Act([&] { count = player->Player->Get<Mailbox>().Mails.size(); });
    return count;
  }
};

TEST_F(ReferralTest, WhoPartGetWhatTheyHaveReachedAndNothingOfItAgain) {
  const auto ben = Recruit("ben"), eve = Join("eve");
  // Level 5 reaches tier 1. It has to come before the removal, which pays out what has been
  // reached by then.
  SetLevel(ben, 5);
  const size_t before = CountMails(ben);
  RemoveRecruit_Request remove;
  remove.MenteeId = ben->Player->Id;
  EXPECT_FALSE(Ask(remove).Rewards.empty());
  // The mentor's share comes in the answer, the recruit's by a single mail.
  EXPECT_EQ(CountMails(ben), before + 1);

  // He is no new player any more, unless he stays away for long.
  AddOrUpdateReferredFriend_Request join;
  join.InvitationToken = Ask(RAFTokenCreated_Request(), eve).Save.CreatedTokens.back().Token;
  EXPECT_EQ(Ask(join, ben).Result, CommandResults::REFERRAL_INPUT_INVALID);
  // The deed carries a time 31 days back, so ben counts as returning from a long absence without
  // the world's clock being moved. The token refused a moment ago is then accepted: the refusal
  // hadn't used it up.
  ben->Player->Act([&] { ben->Player->Did(PlayerCame{World->Clock.Time() - 31 * Orvex::MS_PER_DAY}); });
  EXPECT_EQ(Ask(join, ben).Result, CommandResults::OK);
  ClaimReferredFriendReward_Request claim;
  claim.IsMentor = true;
  claim.MenteeId = ben->Player->Id;
  // Tier 1 was paid to the first mentor at the removal, so eve can't have it again. Tier 2 needs
  // level 10, which ben reaches as her recruit.
  claim.RewardTier = 1;
  EXPECT_EQ(Ask(claim, eve).Result, CommandResults::FAIL_TO_CLAIM) << "another one has had it";
  SetLevel(ben, 10);
  claim.RewardTier = 2;
  EXPECT_EQ(Ask(claim, eve).Result, CommandResults::OK);
}

TEST_F(ReferralTest, RecruitsWhoStayAwayMakeRoomAndThePlayerHearsOfItOnce) {
  const auto ben = Recruit("ben");
  EXPECT_EQ(Save().Recruits().size(), 1u);
  // After 27 days he is still a recruit, after 27 + 2 = 29 he isn't: the limit lies between the
  // two.
  World->Clock.Advance(Orvex::TimeSpan::FromDays(27));
  EXPECT_EQ(Save().Recruits().size(), 1u);
  World->Clock.Advance(Orvex::TimeSpan::FromDays(2));
  SetLevel(ben, 5);
  // Must be counted before the next Save, since that request does the removal and sends both
  // mails.
  const size_t before = CountMails(Player) + CountMails(ben);
  const ReferredFriendSave save = Save();
  EXPECT_EQ(CountMails(Player) + CountMails(ben), before + 2) << "both get what he has reached";
  EXPECT_TRUE(save.Recruits().empty());
  EXPECT_TRUE(save.AutoRemovalUsed);
  EXPECT_EQ(save.AutoRemovedMenteeIds, std::vector{ben->Player->Id});
  EXPECT_EQ(save.GetMenteeInfo(ben->Player->Id)->ReferredFriendInfo.Relationship,
            ReferralFriendRelationship::FormerMentee);
  Look([&](Account& player) { EXPECT_FALSE(AreFriends(player, ben->Player->Id)); });
  EXPECT_FALSE(Save(ben).MentorProgress);
  // Tells the server that the player has seen the news: the notice of the removal goes and the tab
  // counts as seen, with nothing filled in.
  Ask(UpdateReferredFriendFlags_Request());
  EXPECT_FALSE(Save().AutoRemovalUsed);
  EXPECT_TRUE(Save().HasSeenTab);
}

TEST_F(ReferralTest, OnlyTheTwoThemselvesEndWhatTheyHaveToDoWithOneAnother) {
  const auto ben = Recruit("ben"), eve = Join("eve");
  StartAutoAcceptFriend_Request accept;
  accept.MenteeIds = {ben->Player->Id, eve->Player->Id};
  EXPECT_EQ(Ask(accept).AccountsToAccept, std::vector{ben->Player->Id}) << "others must ask";
  ForceCleanReferredFriendSave_Request clean;
  clean.MentorId = Player->Player->Id;
  clean.MenteeId = ben->Player->Id;
  // The request names the right pair, but eve is neither of them. The recruit is looked up
  // afterwards to show that the refusal changed nothing.
  EXPECT_NE(Ask(clean, eve).Result, CommandResults::OK);
  EXPECT_EQ(Save().Recruits().size(), 1u);
  EXPECT_EQ(Ask(clean, ben).Result, CommandResults::OK);
  EXPECT_TRUE(Save().Recruits().empty());
}

TEST_F(ReferralTest, WhoIsGoneLeavesHisMentorAndHisRecruitsFreeForOthers) {
  // ben stands in the middle, recruit of one and mentor of the other, so a single deletion tests
  // both directions.
  const auto ben = Recruit("ben"), cat = Join("cat");
  AddOrUpdateReferredFriend_Request join;
  join.InvitationToken = Ask(RAFTokenCreated_Request(), ben).Save.CreatedTokens.back().Token;
  EXPECT_EQ(Ask(join, cat).Result, CommandResults::OK);
  // Left unused on purpose: it must lose its worth together with its maker.
  const std::string open = Ask(RAFTokenCreated_Request(), ben).Save.CreatedTokens.back().Token;

  World->Act([&] { DeleteAccount(*ben); });
  EXPECT_TRUE(Save().RecruitSlotProgresses.empty());
  EXPECT_FALSE(Save(cat).MentorProgress);
  join.InvitationToken = open;
  EXPECT_EQ(Ask(join, cat).Result, CommandResults::REFERRAL_INPUT_INVALID);
  // Shows that the refusal was due to the token and not to cat, who is free to join another
  // mentor.
  join.InvitationToken = Ask(RAFTokenCreated_Request()).Save.CreatedTokens.back().Token;
  EXPECT_EQ(Ask(join, cat).Result, CommandResults::OK);
}

TEST_F(ReferralTest, DevelopersMakeRecruitsOfAnybodyAndSayHowFarTheyAre) {
  const auto ben = Join("ben");
  const int64_t id = ben->Player->Id;
  DebugAddMentorOrMentee_Request add;
  add.MentorId = Player->Player->Id;
  add.MenteeId = id;
  // Must be asked before the world is switched to developers, or the refusal couldn't be seen.
  EXPECT_EQ(Ask(add).Result, CommandResults::FEATURE_DISABLED);
  World->IsForDevelopers = true;
  EXPECT_EQ(Ask(add, Join("eve")).Result, ReferralCheatResults::INVALID) << "she is none of them";
  EXPECT_EQ(Ask(add).Result, CommandResults::OK);
  EXPECT_EQ(Ask(add).ErrorReason, ReferralCheatResults::IS_RECRUIT);

  DebugChangeRecruitProgress_Request change;
  change.MenteeId = id;
  change.NewValue = 1000;
  // The tier is read from the answer instead of being written here, so the test holds when the
  // data gets more or fewer tiers.
  const int32_t most = Ask(change).Save.GetMenteeInfo(id)->CurrentProgressTier;
  ClaimReferredFriendReward_Request claim;
  claim.IsMentor = true;
  claim.MenteeId = id;
  claim.RewardTier = most;
  EXPECT_EQ(Ask(claim).Result, CommandResults::OK);

  DebugWipeMentorMentees_Request wipe;
  wipe.MenteeId = id;
  EXPECT_TRUE(Ask(wipe).Save.RecruitSlotProgresses.empty());
  EXPECT_FALSE(Save(ben).MentorProgress);
  // The same pair again: a claim remembered from before the wipe would show up in the new record.
  Ask(add);
  EXPECT_TRUE(Save().GetMenteeInfo(id)->LastProgressTierCollected.empty()) << "all begins anew";
}

TEST_F(ReferralTest, AMentorsGoalsHearHowFarHisRecruitsAre) {
  std::map<int64_t, int32_t> tiers;  // by who hears
  World->Deeds.On<RecruitAdvanced>(
      [&](Account& player, const RecruitAdvanced& recruit) { tiers[player.Id] = recruit.Tier; });
  const auto ben = Recruit("ben");
  for (const int32_t level : {5, 10}) {
    ben->Player->Act([&] {
      ben->Player->Get<Status>().SetLevel(level);
      ben->Player->Did(LevelReached{level});
    });
    // Compares the whole map, so it also fails if ben himself hears of it. Level 5 gives 5 / 5 =
    // tier 1, level 10 gives tier 2.
    EXPECT_EQ(tiers, (std::map<int64_t, int32_t>{{Player->Player->Id, level / 5}}));
  }
}

}  // namespace
}  // namespace Backend
