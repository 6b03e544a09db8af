// What battles bring, in each mode.
#include <algorithm>

#include "backend/battle_fixture.h"
#include "backend/framework/live_events.h"
#include "backend/player/campaign.h"
#include "backend/player/challenges.h"
#include "backend/player/daily_limits.h"
#include "backend/player/friendships.h"
#include "backend/player/ftue.h"
#include "backend/player/status.h"
#include "backend/tournaments/tournaments.h"
#include "base/values/units_of_time.h"
#include "commands/battle/brawl_coins.h"
#include "commands/battle/replay_messages.h"
#include "commands/campaign/campaign_developer_messages.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/battles/battle_configuration.h"
#include "data/records/events/brawl_event.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "data/records/tutorials/tutorial_step.h"

namespace Backend {
namespace {

using namespace Zal;

class BattleRewardsTest : public BattleFixture {
 protected:
  BattleRewardsTest() : BattleFixture({.Level = 12, .Fortune = Fortune::Rich}) {}

  static int64_t Coins(const MatchUpdate_MatchEnded& end,
                       SorvelResourceType type = SorvelResourceType::Softcash) {
    int64_t coins = 0;
    for (const auto& reward : end.MatchRewards.at(0)->Rewards)
      if (reward->Get<int64_t>("t") == static_cast<int64_t>(type)) coins += reward->Get<int64_t>("ra");
    return coins;
  }
  static Ptr<GameServerMap> Team(
      std::initializer_list<std::pair<std::string_view, OrvexNet::SessionValue>> options) {
    const auto map = New<GameServerMap>(options);
    (*map)["pdp"] = OrvexNet::SessionList{OrvexNet::SessionValue(std::string("mossback"))};
    return map;
  }
};

TEST_F(BattleRewardsTest, AMissionPaysTheFirstTimeThatItIsWon) {
  const auto mission = Team({{"cmid", std::string("mission_meadow_1")}});
  CreateMatch_Request next;
  next.GameMode = "cmpn";
  next.Options = Team({{"cmid", std::string("mission_meadow_2")}});
  EXPECT_EQ(Ask(next).Result, CommandResults::INVALID_CAMPAIGN_PROGRESSION) << "the first one isn't won";
  EXPECT_EQ(Coins(*Fight("cmpn", mission, false)), 0);
  const auto won = Fight("cmpn", mission, true);
  EXPECT_EQ(Coins(*won), 100);
  ASSERT_EQ(won->CampaignProgressions.size(), 1u);
  EXPECT_TRUE(won->CampaignProgressions[0]->IsClearedOrCompletedState("mission_meadow_1"));
  EXPECT_EQ(Coins(*Fight("cmpn", mission, true)), 0);
  EXPECT_EQ(Ask(next).Result, CommandResults::OK);
}

TEST_F(BattleRewardsTest, NobodyFallsBelowAFloorExceptInHisFirstBattlesOfASeason) {
  constexpr int32_t FLOOR = 600;
  const auto trophiesAfterDefeat = [&](int32_t battlesOfSeason) {
    Look([&](Account& player) {
      player.Get<Status>().Trophies = FLOOR + 5;
      TournamentProgression& season = player.Get<Tournaments>().Progressions["season"];
      season.TournamentType = TournamentType::Seasonal;
      season.CloseTime = player.World.Clock.Time() + Orvex::MS_PER_HOUR;
      season.BattleCount = battlesOfSeason;
    });
    Fight("pc2", nullptr, false);
    int32_t trophies = 0;
    Look([&](Account& player) { trophies = player.Get<Status>().Trophies; });
    return trophies;
  };
  EXPECT_LT(trophiesAfterDefeat(9), FLOOR);
  EXPECT_EQ(trophiesAfterDefeat(10), FLOOR);
}

TEST_F(BattleRewardsTest, TheArenaAndBrawlsHaveARecordEach) {
  for (const bool isWon : {true, true, false}) Fight("brawl", RunningBrawl(), isWon);
  Fight("pc2", nullptr, false);
  Fight("cmpn", Team({{"cmid", std::string("mission_meadow_1")}}), true);
  Look([](Account& player) {
    const Status& status = player.Get<Status>();
    EXPECT_EQ(std::pair(status.BrawlMatchWinCount, status.BrawlMatchLoseCount), std::pair(2, 1));
    EXPECT_EQ(std::pair(status.MatchWinCount, status.MatchLoseCount), std::pair(0, 1));
  });
}

TEST_F(BattleRewardsTest, ADefeatCostsMoreInAPlayersFirstBrawls) {
  const auto lossAfter = [&](int32_t brawls) {
    Look([&](Account& player) {
      player.Get<Status>().BrawlTrophies = 1000;
      player.Get<Status>().BrawlMatchWinCount = brawls, player.Get<Status>().BrawlMatchLoseCount = 0;
    });
    Fight("brawl", RunningBrawl(), false);
    int32_t loss = 0;
    Look([&](Account& player) { loss = 1000 - player.Get<Status>().BrawlTrophies; });
    return loss;
  };
  EXPECT_GT(lossAfter(10), 0);
  EXPECT_EQ(lossAfter(9), 3 * lossAfter(10));
}

TEST_F(BattleRewardsTest, AVictoryOverSomebodyStrongerBringsMoreTrophies) {
  constexpr int32_t MINE = 900, STEPS = 5;
  const auto ben = Join("ben");
  int32_t lead = 0;
  Look([&](Account&) { lead = STEPS * GetConfiguration<BattleConfiguration>()->TrophiesStepPerBonusPoint; });
  const auto trophiesOf = [](const Ptr<Session>& player) -> int32_t& {
    return player->Player->Get<Status>().Trophies;
  };
  std::string loop;
  for (const auto& [player, other] : {std::pair(Player, ben), std::pair(ben, Player)}) {
    World->Act([&] { trophiesOf(player) = player == Player ? MINE : MINE + lead; });
    CreateMatch_Request request;
    request.GameMode = "pc2";
    request.PlayerIds = {{player->Player->Id}, {other->Player->Id}};
    loop = Ask(request, player).MatchLoopUUID;
  }
  for (const auto& player : {Player, ben}) {
    PlayerReady_Request ready;
    ready.LoopUUID = loop;
    Ask(ready, player);
  }
  // Ben asked last, and is paid first.
  World->Act([&] { MatchesOf(*World).Find(loop)->Surrender(0); });
  Look([&](Account& player) {
    const auto arena = DataManager::Instance().GetArenaDataByTrophies(MINE);
    EXPECT_EQ(player.Get<Status>().Trophies, MINE + arena->MatchWinTrophies + STEPS);
  });
}

TEST_F(BattleRewardsTest, AMissionsSpecialObjectivePaysInTheFirstVictoryThatMeetsIt) {
  const std::string id = "mission_meadow_3";
  Look([](Account& player) {
    for (const char* before : {"mission_meadow_1", "mission_meadow_2"})
      player.Get<Campaign>().MakeMissionProgression(before).BaseMissionNotDone = false;
  });
  const auto fight = [&](bool isWon) { return Fight("cmpn", Team({{"cmid", id}}), isWon); };
  EXPECT_FALSE(fight(false)->CampaignProgressions[0]->GetCampaignMissionProgression(id));
  const auto won = fight(true);
  const auto* const progress = won->CampaignProgressions[0]->GetCampaignMissionProgression(id);
  EXPECT_TRUE(progress->IsSpecialObjectiveComplete(0)) << "nobody was lost";
  EXPECT_EQ(won->MatchRewards[0]->Rewards.size(), 3u) << "the mission's two and the objective's";
  EXPECT_TRUE(fight(true)->MatchRewards[0]->Rewards.empty());
}

TEST_F(BattleRewardsTest, TheLastMissionClearsItsChapter) {
  Look([](Account& player) {
    Campaign& campaign = player.Get<Campaign>();
    for (int32_t i = 1; i <= 8; ++i) {
      EXPECT_TRUE(campaign.ClearedChapters.empty());
      const std::string mission = "mission_meadow_" + std::to_string(i);
      EXPECT_TRUE(campaign.IsOpen(mission, {}));
      campaign.MakeMissionProgression(mission).BaseMissionNotDone = false;
      campaign.ClearChapterOf(mission, {});
    }
    EXPECT_EQ(campaign.ClearedChapters.size(), 1u);
    EXPECT_FALSE(campaign.IsOpen("no_mission", {}));
  });
}

TEST_F(BattleRewardsTest, OnlyDevelopersWinMissionsWithoutABattle) {
  SetCampaignProgression_Request request;
  for (int32_t i = 1; i <= 8; ++i)
    request.CampaignMissionGuidList.push_back("mission_meadow_" + std::to_string(i));
  request.IsAddCampaignMissionGuidList = true;
  EXPECT_EQ(Ask(request).Result, CommandResults::FEATURE_DISABLED);
  World->IsForDevelopers = true;
  EXPECT_EQ(Ask(request).Progression->ClearedChapters, std::vector<std::string>{"chapter_meadow"});
  request.IsAddCampaignMissionGuidList = false;
  EXPECT_TRUE(Ask(request).Progression->ClearedChapters.empty());
}

TEST_F(BattleRewardsTest, DevelopersWinTheFirstChapterByTheMissionsOfTheTutorial) {
  World->IsForDevelopers = true;
  OwnMissions missions = {DataLink<CampaignMissionData>("mission_brook_1")};
  const auto exchange = [&missions](Account& player) {
    std::swap(DataLink<FTUEData>(player.Get<Ftue>().FtueDataGuid).Get()->CampaignMissionData, missions);
  };
  Look(exchange);
  SetCampaignProgression_Request request;
  request.CampaignMissionGuidList = {"mission_brook_1"};
  request.IsAddCampaignMissionGuidList = true;
  EXPECT_EQ(Ask(request).Progression->ClearedChapters, std::vector<std::string>{"chapter_meadow"});
  request.IsAddCampaignMissionGuidList = false;
  EXPECT_TRUE(Ask(request).Progression->ClearedChapters.empty());
  Look(exchange);
}

TEST_F(BattleRewardsTest, TheDaysFirstVictoriesInTheArenaPayMost) {
  std::vector<int64_t> coins;
  for (int i = 0; i < 4; ++i) coins.push_back(Coins(*Fight("pc2", nullptr, true)));
  EXPECT_EQ(coins[0], coins[2]);
  EXPECT_GT(coins[2], coins[3]);
  EXPECT_GT(coins[3], 0);
  EXPECT_EQ(Coins(*Fight("pc2", nullptr, false)), 0);
  World->Clock.Advance(Orvex::TimeSpan::FromHours(25));
  EXPECT_EQ(Coins(*Fight("pc2", nullptr, true)), coins[0]);
}

TEST_F(BattleRewardsTest, BrawlsPayCrestsUntilTheDayBringsNoMore) {
  const auto fight = [this] {
    return Coins(*Fight("brawl", RunningBrawl(), true), SorvelResourceType::BrawlCoins);
  };
  const int64_t first = fight();
  EXPECT_GT(first, 0);
  int64_t all = first;
  for (int i = 0; i < 11; ++i) all += fight();
  const auto late = Fight("brawl", RunningBrawl(), true);
  EXPECT_EQ(Coins(*late, SorvelResourceType::BrawlCoins), 0);
  EXPECT_TRUE(std::ranges::any_of(late->MatchRewards.at(0)->Rewards, [](const auto& reward) {
    return reward->template Get<int64_t>("t") == int64_t(SorvelResourceType::BrawlCoins);
  })) << "he is told what the day holds back";
  Look([&](Account&) { EXPECT_EQ(all, BrawlUtils::GetDailyBrawlCoinsLimit()); });
  World->Clock.Advance(Orvex::TimeSpan::FromHours(25));
  EXPECT_EQ(fight(), first);
}

TEST_F(BattleRewardsTest, TheRowsOfABrawlGiveWhatItsEventTells) {
  CreateMatch_Request request;
  request.GameMode = "brawl";
  request.PlayerIds = {{Player->Player->Id}, {-80}};
  request.Options = RunningBrawl();
  PlayerReady_Request ready;
  ready.LoopUUID = Ask(request).MatchLoopUUID;
  Ask(ready);
  World->Clock.Advance(Orvex::TimeSpan::FromSeconds(15));
  const auto match = MatchesOf(*World).Find(ready.LoopUUID);
  ASSERT_TRUE(match);
  for (const auto& fighter : match->Field().Fighters)
    EXPECT_EQ(std::ranges::count_if(fighter->Effects, &ActiveEffect::IsBrawlPerk), 1);
}

TEST_F(BattleRewardsTest, WhoBeginsAnewHasFoughtNoBattles) {
  Fight("pc2", nullptr, true);
  EXPECT_EQ(Ask(GetReplayList_Request()).ReplayList.size(), 1u);
  Look([](Account& player) { player.Did(ProfileReset()); });
  EXPECT_EQ(Ask(GetReplayList_Request()).Result, CommandResults::REPLAY_LIST_EMPTY);
  EXPECT_EQ(Ask(MatchInProgress_Request()).Result, CommandResults::NO_MATCH_IN_PROGRESS);
}

TEST_F(BattleRewardsTest, FriendsFightOneAnotherWhenBothWantTo) {
  const auto ben = Join("ben"), cleo = Join("cleo");
  const auto befriend = [this](const Ptr<Session>& one, const Ptr<Session>& other) {
    World->Act([&] {
      using Friends = Friendships;
      one->Player->Get<Friends>().Set(other->Player->Id, Friends::Status::Confirmed, 0,
                                      Friends::Source::InGame);
      other->Player->Get<Friends>().Set(one->Player->Id, Friends::Status::Confirmed, 0,
                                        Friends::Source::InGame);
    });
  };
  const auto challenge = [this](const Ptr<Session>& one, const Ptr<Session>& other) {
    CreateMatch_Request request;
    request.GameMode = "frc";
    request.PlayerIds = {{one->Player->Id}, {other->Player->Id}};
    return Ask(request, one);
  };
  EXPECT_EQ(challenge(Player, ben).Result, CommandResults::INVALID) << "they don't know each other";
  befriend(Player, ben);
  befriend(Player, cleo);
  for (int i = 0; i < 2; i++) EXPECT_EQ(challenge(Player, ben).MatchLoopUUID, "") << "he hasn't been asked";
  CreateMatch_Request other;
  other.GameMode = "pc2";
  other.PlayerIds = {{ben->Player->Id}, {Player->Player->Id}};
  EXPECT_EQ(Ask(other, ben).MatchLoopUUID, "") << "she was asked for another battle than one for trophies";
  const std::string loop = challenge(ben, Player).MatchLoopUUID;
  EXPECT_NE(loop, "");
  EXPECT_EQ(challenge(Player, ben).MatchLoopUUID, loop);
  EXPECT_EQ(challenge(cleo, Player).Result, CommandResults::OTHER_MATCH_IN_PROGRESS);
}

TEST_F(BattleRewardsTest, ATowersBattlesCountForItsChallenge) {
  const auto tower = Team({{"eid", std::string("tower_hatchlings")}, {"tid", int64_t(7)}});
  Look([](Account& player) {
    player.Get<Challenges>().Of("tower_hatchlings").Status = PVEChallengeProgression::EntryStatus::Paid;
  });
  const auto lost = Fight("pve", tower, false);
  ASSERT_EQ(lost->PveProgress.size(), 1u);
  EXPECT_EQ(lost->PveProgress[0]->Progression->LossCounter, 1);
  const auto won = Fight("pve", tower, true);
  EXPECT_EQ(won->PveProgress.at(0)->Progression->WinCounter, 1);
  EXPECT_EQ(won->PveProgress[0]->Progression->MapObjectTimers.at(0)->Id, 7);
}

}  // namespace
}  // namespace Backend
