#include "backend/battle/raid.h"

#include "backend/alliances/alliance.h"
#include "backend/command_fixture.h"
#include "backend/companions/companions.h"
#include "backend/framework/refused.h"
#include "backend/player/creatures.h"
#include "backend/player/resources.h"
#include "battle/model/match_result_unit.h"
#include "battle/model/match_updates.h"
#include "commands/battle/match_messages.h"
#include "commands/framework/command_ids.h"
#include "commands/map/raid_save.h"
#include "commands/map/votes.h"
#include "commands/session/loop_in_progress.h"
#include "commands/session/reliable_direct_message.h"
#include "net/protocol/sfc_serializer.h"

namespace Backend {
namespace {

using namespace Zal;

constexpr int64_t HELPER = 1001;

class RaidTest : public CommandFixture {
 protected:
  RaidTest() : CommandFixture({.Level = 20, .Fortune = Fortune::Rich}) {
    World->Deeds.On<RaidRetried>([this](Account&, const RaidRetried& raid) { _gathered = raid.Members; });
  }

  static int64_t IdOf(const Ptr<Session>& player) { return player->Player->Id; }
  RaidMember Member(const Ptr<Session>& player, int32_t level) {
    RaidMember member{IdOf(player)};
    player->Player->Act([&] {
      member.Creature = New<Creature>(*player->Player->Get<Creatures>().Find("anvilmaw"));
      member.Creature->Level = level;
    });
    return member;
  }
  std::shared_ptr<Match> Begin(int32_t level) {
    std::shared_ptr<Match> match;
    World->Act([&] {
      std::vector<RaidMember> members{Member(Player, level), Member(_ben, level)};
      for (const int64_t helper : {HELPER, HELPER + 1}) {
        members.push_back(Member(Player, level));
        members.back().Account = helper;
        members.back().Is = RaidMember::Kind::Computer;
      }
      match = StartRaid(*World, "raid_anvilmaw", IdOf(Player), members);
    });
    for (const auto& player : {Player, _ben}) {
      PlayerReady_Request ready;
      ready.LoopUUID = match->LoopId;
      EXPECT_EQ(Ask(ready, player).Result, CommandResults::OK);
    }
    return match;
  }
  std::shared_ptr<Match> Lose() {
    const auto match = Begin(1);
    World->Act([&] { match->Surrender(0); });
    return match;
  }
  bool RunUntil(const std::function<bool()>& isOver) {
    for (int32_t second = 0; second < 5000 && !isOver(); ++second)
      World->Clock.Advance(Orvex::TimeSpan::FromSeconds(1));
    return isOver();
  }
  SubmitVote_Response Vote(const Match& match, const Ptr<Session>& player, bool isFor) {
    SubmitVote_Request vote;
    vote.LoopUUID = match.LoopId;
    vote.PlayerVote = isFor;
    return Ask(vote, player);
  }

  Ptr<Session> _ben = Join("ben");
  std::vector<int64_t> _gathered;  // who fights again
};

TEST_F(RaidTest, EverybodyIsToldWhomTheOthersBring) {
  int64_t alliance = 0;
  World->Act([&] {
    const Companion helper(*World, HELPER - FIRST_COMPANION);
    alliance = FoundAlliance(helper.Player(), {.Name = "Rovers"}).Id;
  });
  const auto told = Begin(15)->Describe();
  ASSERT_EQ(told->PlayerUnitListForRaid.size(), 4u);
  EXPECT_EQ(told->Accounts.at(2)->PlayerGuildId, alliance) << "the computer's players have theirs, too";
  const MatchResultUnit& bens = *told->PlayerUnitListForRaid[1];
  EXPECT_EQ(bens.OwnerSeatId, 1);
  EXPECT_EQ(bens.OwnerAccountId, IdOf(_ben));
  EXPECT_EQ(bens.CreatureId, "anvilmaw");
  EXPECT_EQ(bens.Level, 15);
}

TEST_F(RaidTest, PeopleAndComputersBeatTheBossThroughAllHisRounds) {
  const auto match = Begin(20);
  const Fighter& boss = *match->Field().Boss();
  EXPECT_EQ(boss.Creature->CreatureDataId, "anvilmaw_boss");
  int32_t highestRound = 0;
  ASSERT_TRUE(RunUntil([&] {
    highestRound = std::max(highestRound, boss.Round);
    return match->IsOver();
  }));
  EXPECT_TRUE(boss.IsDead());
  EXPECT_EQ(highestRound, 1);
  const auto raids = Ask(GetRaid_Request()).Save->Participations;
  ASSERT_EQ(raids.size(), 1u);
  EXPECT_EQ(raids.begin()->second.VictoryCount, 1);
  EXPECT_TRUE(raids.begin()->first.ends_with("_raid_anvilmaw"));
}

// Of his side and of the boss, before the turn is played.
TEST_F(RaidTest, EverybodySeesAtOnceWhatTheBossIsUpTo) {
  const auto match = Begin(20);
  ASSERT_TRUE(RunUntil([&] { return match->Describe()->Phase == MatchPhase::ActionChoice; }));
  std::map<int64_t, Ptr<MatchUpdate_PlayerChoseAction>> plans;  // by seat
  for (const auto& told : Ask(ReliableDirectMessageRequest(), _ben).Messages) {
    if (told->Key != CommandIds::MATCH_UPDATE) continue;
    MatchUpdate_Response message;
    OrvexNet::SfcSerializer::InitializeObject(message, *told->Message);
    for (const auto& update : message.Updates) {
      if (const auto plan = update.As<MatchUpdate_PlayerChoseAction>()) plans[plan->FromPlayerSeatId] = plan;
    }
  }
  const auto creatures = match->Field().OnBoard();
  EXPECT_EQ(plans.size(), creatures.size() - 2) << "two are people's, who haven't chosen yet";
  const auto boss = plans.find(match->Field().Boss()->Seat);
  ASSERT_NE(boss, plans.end());
  EXPECT_EQ(boss->second->Action, ActionChoiceCommandParameters::ACTION_ABILITY);
  EXPECT_EQ(plans.rbegin()->second->SpeedUnits.size(), creatures.size());
}

TEST_F(RaidTest, ABossWhoBleedsToTheEndOfHisRoundCanBeHarmedInTheNextChoice) {
  const auto match = Begin(20);
  Fighter& boss = *match->Field().Boss();
  boss.Effects.push_back(
      {.Kind = EffectKind::DamageOverTime, .Target = boss.Id, .Duration = 1, .Amount = boss.MaxHp()});
  ASSERT_TRUE(RunUntil([&] { return match->IsChoosing(); }));
  EXPECT_EQ(boss.Round, 1);
  EXPECT_EQ(boss.Hp, boss.RoundMaxHp());
}

TEST_F(RaidTest, AMajorityGivesUpAndThenGathersAgain) {
  const auto match = Begin(1);
  EXPECT_EQ(Vote(*match, Player, false).Result, CommandResults::VOTE_NOT_ALLOWED);
  const auto first = Vote(*match, Player, true);
  ASSERT_EQ(first.Result, CommandResults::OK);
  EXPECT_EQ(first.Vote->VoteCountNeeded, 2) << "computers have no vote";
  EXPECT_EQ(Vote(*match, Player, true).Result, CommandResults::PLAYER_ALREADY_VOTED);
  EXPECT_EQ(Vote(*match, _ben, false).Result, CommandResults::OK);
  EXPECT_EQ(Vote(*match, Player, true).Result, CommandResults::PLAYER_IN_COOLDOWN);
  EXPECT_FALSE(match->IsOver());

  EXPECT_EQ(Vote(*match, _ben, true).Result, CommandResults::OK);
  EXPECT_EQ(Vote(*match, Player, true).Result, CommandResults::OK);
  World->Clock.Advance(Orvex::TimeSpan::FromSeconds(4));
  EXPECT_TRUE(match->IsOver());
  EXPECT_EQ(Vote(*match, _ben, true).Result, CommandResults::OK);
  EXPECT_TRUE(_gathered.empty());
  World->Clock.Advance(Orvex::TimeSpan::FromSeconds(61));
  EXPECT_EQ(_gathered, std::vector{IdOf(_ben)}) << "who says nothing has had enough";
}

TEST_F(RaidTest, NobodyWaitsForTheChoicesOfWhoHasLeft) {
  const auto match = Begin(12);
  const auto isChoosing = [&] { return match->IsChoosing(); };
  const auto wait = [&](int32_t seconds) {
    World->Clock.Advance(Orvex::TimeSpan::FromSeconds(seconds));
    World->Clock.Advance({});  // what follows at once
  };
  ASSERT_TRUE(RunUntil(isChoosing));
  for (const auto& fighter : match->Field().Fighters) fighter->AttackFactor = 0.01F;
  ActionChoice_Request strike;
  strike.LoopUUID = match->LoopId;
  strike.Choice = New<ActionChoiceData>();
  strike.Choice->Action = ActionChoiceCommandParameters::ACTION_ABILITY;
  strike.Choice->Ability_Unit_Id = 1;
  EXPECT_EQ(Ask(strike).Result, CommandResults::OK);
  _ben->End();
  wait(2);
  EXPECT_TRUE(isChoosing()) << "he may be back at once";
  wait(2);
  EXPECT_FALSE(isChoosing());

  ASSERT_TRUE(RunUntil(isChoosing));
  strike.Choice->Sequence_Id = 1;
  EXPECT_EQ(Ask(strike).Result, CommandResults::OK);
  wait(0);
  EXPECT_FALSE(isChoosing());

  ASSERT_TRUE(RunUntil(isChoosing));
  Player->End();
  wait(5);
  EXPECT_TRUE(isChoosing()) << "with nobody left, everybody has his time to come back";
}

TEST_F(RaidTest, TheOthersBeginWithoutWhoDoesntCome) {
  std::shared_ptr<Match> match;
  World->Act([&] {
    match = StartRaid(*World, "raid_anvilmaw", IdOf(Player), {Member(Player, 12), Member(_ben, 12)});
  });
  PlayerReady_Request ready;
  ready.LoopUUID = match->LoopId;
  EXPECT_EQ(Ask(ready).Result, CommandResults::OK);
  World->Clock.Advance(Orvex::TimeSpan::FromSeconds(31));
  ASSERT_FALSE(match->IsOver());
  const auto accounts = match->Describe()->Accounts;
  ASSERT_EQ(accounts.size(), 5u);
  EXPECT_NE(accounts[1]->PlayerProfileName, "") << "nor do they fight beside somebody without a name";
  ASSERT_TRUE(RunUntil([&] { return match->IsChoosing(); }));
  ActionChoice_Request strike;
  strike.LoopUUID = match->LoopId;
  strike.Choice = New<ActionChoiceData>();
  strike.Choice->Action = ActionChoiceCommandParameters::ACTION_ABILITY;
  strike.Choice->Ability_Unit_Id = 1;
  EXPECT_EQ(Ask(strike).Result, CommandResults::OK);
  World->Clock.Advance({});
  EXPECT_FALSE(match->IsChoosing()) << "the computer plays for him";

  ASSERT_TRUE(RunUntil([&] { return match->IsOver(); }));
  for (const auto& told : Ask(ReliableDirectMessageRequest(), _ben).Messages)
    EXPECT_NE(told->Key, CommandIds::JOIN_MATCH_REQUEST) << "he isn't led into what is over";
}

TEST_F(RaidTest, NobodyIsDrawnOutOfHisBattleAndOneToWhichNobodyComesIsCalledOff) {
  const auto begin = [this](const std::vector<Ptr<Session>>& players) {
    World->Act([&] {
      std::vector<RaidMember> members;
      for (const auto& player : players) members.push_back(Member(player, 12));
      StartRaid(*World, "raid_anvilmaw", members.front().Account, members);
    });
  };
  begin({_ben});
  EXPECT_THROW(begin({Player, _ben}), Refused);
  World->Clock.Advance(Orvex::TimeSpan::FromSeconds(31));
  EXPECT_NO_THROW(begin({Player, _ben})) << "nobody has come to the first one";
}

TEST_F(RaidTest, AllHearHowAVoteHasEnded) {
  const auto match = Begin(1);
  EXPECT_EQ(Vote(*match, Player, true).Result, CommandResults::OK);
  World->Clock.Advance(Orvex::TimeSpan::FromSeconds(61));
  Vote_Response told;
  for (const auto& [command, message] : Pushed["ann"])
    if (command == CommandIds::RESULT_VOTE) OrvexNet::SfcSerializer::InitializeObject(told, *message);
  ASSERT_TRUE(told.Vote);
  EXPECT_EQ(std::ssize(told.Vote->VoteList), 2) << "who says nothing is against it";
  EXPECT_FALSE(told.Vote->VoteList.Get<bool>(std::to_string(IdOf(_ben)), true));
}

TEST_F(RaidTest, WhoLosesHisLineDuringAVoteHearsItsEnd) {
  const auto match = Begin(1);
  EXPECT_EQ(Vote(*match, Player, true).Result, CommandResults::OK);
  _ben->End();
  World->Clock.Advance(Orvex::TimeSpan::FromSeconds(11));
  int64_t needed = 0;
  for (const auto& told : Ask(ReliableDirectMessageRequest(), Join("ben")).Messages) {
    if (told->Key != CommandIds::RESULT_VOTE) continue;
    Vote_Response vote;
    OrvexNet::SfcSerializer::InitializeObject(vote, *told->Message);
    needed = vote.Vote->VoteCountNeeded;
  }
  EXPECT_EQ(needed, 1) << "the others have decided without him";
}

TEST_F(RaidTest, WhoIsAwayForAMomentWhenTheOthersGiveUpHasHisVote) {
  std::shared_ptr<Match> match;
  for (const auto& [seconds, voters] : {std::pair(11, 1), std::pair(3, 2)}) {
    match = Begin(12);
    _ben->End();
    World->Clock.Advance(Orvex::TimeSpan::FromSeconds(seconds));
    EXPECT_EQ(Vote(*match, Player, true).Vote->VoteCountNeeded, voters);
    World->Clock.Advance(Orvex::TimeSpan::FromSeconds(4));
    EXPECT_EQ(match->IsOver(), voters == 1);
    _ben = Join("ben");
  }
  EXPECT_EQ(Vote(*match, _ben, false).Result, CommandResults::OK);
  EXPECT_EQ(Vote(*match, Player, true).Result, CommandResults::PLAYER_IN_COOLDOWN) << "they fight on";
}

TEST_F(RaidTest, NobodyWaitsForTheVoteOfWhoHasLeft) {
  const auto match = Lose();
  ASSERT_TRUE(RunUntil([&] { return match->IsOver(); }));
  const auto vote = Vote(*match, Player, true).Vote;
  EXPECT_EQ(vote->VoteCountNeeded, 4);
  EXPECT_TRUE(vote->VoteList.Get<bool>(std::to_string(HELPER), false)) << "the computer's players are for it";
  _ben->End();
  World->Clock.Advance(Orvex::TimeSpan::FromSeconds(11));
  EXPECT_EQ(_gathered, std::vector{IdOf(Player)});
}

TEST_F(RaidTest, WhoWasTheLastToLeaveVotesWhenHeIsBack) {
  const auto match = Lose();
  for (const auto& player : {Player, _ben}) player->End();
  World->Clock.Advance(Orvex::TimeSpan::FromSeconds(11));
  const auto back = Join("ben"), cid = Join("cid");
  World->Act([&] { StartRaid(*World, "raid_anvilmaw", IdOf(cid), {Member(cid, 12)}); });
  EXPECT_EQ(Vote(*match, back, true).Result, CommandResults::OK);
  EXPECT_EQ(_gathered, std::vector{IdOf(back)});
}

TEST_F(RaidTest, WhoHasBegunAnotherBattleDoesntFightAgain) {
  const auto match = Lose();
  ASSERT_TRUE(RunUntil([&] { return match->IsOver(); }));
  EXPECT_EQ(Vote(*match, Player, true).Result, CommandResults::OK);
  World->Act([&] { StartRaid(*World, "raid_anvilmaw", IdOf(Player), {Member(Player, 12)}); });
  Pushed["ann"].clear();
  EXPECT_EQ(Vote(*match, _ben, true).Result, CommandResults::OK);
  EXPECT_EQ(_gathered, std::vector{IdOf(_ben)});
  for (const auto& [command, _] : Pushed["ann"])
    EXPECT_NE(command, CommandIds::RESULT_VOTE) << "she would take it for a vote on giving up";
}

// A vote may pass while the players still see how the boss falls.
TEST_F(RaidTest, AWonRaidStaysWonWhenItIsGivenUpTooLate) {
  const auto match = Begin(20);
  ASSERT_TRUE(RunUntil([&] { return match->Field().Boss()->IsDead(); }));
  ASSERT_FALSE(match->IsOver());
  World->Act([&] { match->Surrender(0); });
  ASSERT_TRUE(RunUntil([&] { return match->IsOver(); }));
  const auto raids = Ask(GetRaid_Request()).Save->Participations;
  ASSERT_EQ(raids.size(), 1u);
  EXPECT_EQ(raids.begin()->second.VictoryCount, 1);
}

}  // namespace
}  // namespace Backend
