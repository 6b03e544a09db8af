// Who may fight against whom, and how strong both come.
#include "backend/opponents/opponents.h"

#include <gmock/gmock.h>

#include "backend/battle/fighter.h"
#include "backend/battle/raid.h"
#include "backend/battle_fixture.h"
#include "backend/framework/refused.h"
#include "backend/player/campaign.h"
#include "backend/player/challenges.h"
#include "backend/player/creatures.h"
#include "backend/player/decks.h"
#include "backend/player/resources.h"
#include "backend/player/status.h"
#include "backend/rewards/payout.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/battles/raid_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/map/campaign_data.h"
#include "data/records/map/raid_schedule.h"
#include "data/records/resources/resource_kinds.h"

namespace Backend {
namespace {

using namespace Zal;

class OpponentsTest : public BattleFixture {
 protected:
  OpponentsTest() : BattleFixture({.Level = 12, .Fortune = Fortune::Rich}) {}

  struct Wish {
    std::string Mode, Key, About;
    std::vector<std::string> Team = {"mossback"};
    std::string Result = CommandResults::OK;
  };
  void WinMissionsBefore(int32_t number) {
    Look([number](Account& player) {
      for (int32_t i = 1; i < number; ++i) {
        const std::string mission = "mission_meadow_" + std::to_string(i);
        player.Get<Campaign>().MakeMissionProgression(mission).BaseMissionNotDone = false;
      }
    });
  }
  // What comes of asking for it, and the match if there is one.
  std::string Try(const Wish& wish, MatchSetup* setup = nullptr) {
    const auto options = New<GameServerMap>();
    if (!wish.Key.empty()) (*options)[wish.Key] = wish.About;
    (*options)["pdp"] = OrvexNet::SessionList(wish.Team.begin(), wish.Team.end());
    return TryToFight(wish.Mode, options, setup);
  }
};

TEST_F(OpponentsTest, AClientFindsTheTowerOfALiveEventInItsData) {
  MatchSetup setup;
  const std::string tower = GoToEvent("Tower of Tides");
  EXPECT_EQ(Try({"pve", "eid", tower, {"mossback", "briarkin"}}, &setup), CommandResults::OK);
  EXPECT_EQ(setup.Subject->PveEventId, tower);
  EXPECT_EQ(setup.Subject->PVEChallengeId, "tower_of_tides_data");
  EXPECT_EQ(setup.PointsToWin, 2) << "it has two creatures";
}

// Its sign says so.
TEST_F(OpponentsTest, TheTowerOfTidesIsForBeginnersToItsEnd) {
  constexpr int32_t BATTLES = 40;
  const std::vector<std::string> TEAM = {"mossback", "siltskim", "brambleboar", "briarkin"};
  const std::string tower = GoToEvent("Tower of Tides");
  Look([&](Account& player) {
    player.Get<Challenges>().Of(tower).WinCounter = 2;
    for (const std::string& species : TEAM) player.Get<Creatures>().Find(species)->Level = 6;
  });
  MatchSetup setup;
  ASSERT_EQ(Try({"pve", "eid", tower, TEAM}, &setup), CommandResults::OK);
  int32_t won = 0;
  Look([&](Account&) {
    for (int32_t seed = 1; seed <= BATTLES; ++seed) won += ComputersBattle(setup, seed).IsWon();
  });
  EXPECT_GE(won, BATTLES / 2);
}

TEST_F(OpponentsTest, OnlyWhatIsOpenToThePlayerIsFought) {
  const std::vector<std::string> FIVE = {"mossback", "briarkin", "kilnclaw", "anvilmaw", "emberfin"};
  const std::string OPEN = "mission_meadow_1", CLOSED = "mission_meadow_8";
  using Results = CommandResults;
  const Wish WISHES[] = {
      {"cmpn", "cmid", OPEN},
      {"btuto", "cmid", OPEN},
      {"cmpn", "cmid", CLOSED, {"mossback"}, Results::INVALID_CAMPAIGN_PROGRESSION},
      {"btuto", "cmid", CLOSED, {"mossback"}, Results::INVALID_CAMPAIGN_PROGRESSION},
      {"cmpn", "cmid", "no_mission", {"mossback"}, Results::INVALID_CAMPAIGN_PROGRESSION},
      {"cmpn", "cmid", OPEN, FIVE, Results::INVALID_PVE_CREATURES},
      {"cmpn", "cmid", OPEN, {}, Results::INVALID_PVE_CREATURES},
      {"cmpn", "cmid", OPEN, {"mossback", "mossback"}, Results::INVALID_CREATURE_DUPLICATED},
      {"pve", "eid", "no_tower", {"mossback"}, Results::EVENT_NOT_ACTIVE},
      {"pve", "eid", "tower_embers", {"mossback"}, Results::INPUT_INVALID},  // it isn't paid
      {"tour", "teid", "no_tournament", {}, Results::EVENT_NOT_ACTIVE},
      {"brawl", "beid", "no_brawl", {}, Results::EVENT_NOT_ACTIVE},
      {"brawl", "", "", {}, Results::EVENT_NOT_ACTIVE},
      {"raid", "rdid", "no_raid", {}, Results::EVENT_NOT_ACTIVE},
      {"no_mode", "", "", {}, Results::INVALID},
      {"iot", "ioteid", "no_isles", {}, Results::NO_IOT_EVENT},
      {"pc2", "", ""},
  };
  for (const Wish& wish : WISHES)
    EXPECT_EQ(Try(wish), wish.Result) << wish.Mode << " " << wish.About << " with " << wish.Team.size();
}

TEST_F(OpponentsTest, EachCreatureNeedsAPlaceThatAllowsIt) {
  WinMissionsBefore(5);
  const auto allow = [this](std::initializer_list<const char*> rarities) {
    Look([&](Account&) {
      const auto battle = DataLink<CampaignMissionData>("mission_meadow_5").Get()->BattleData.Get();
      battle->PlayerSlots.clear();
      for (const char* rarity : rarities) {
        battle->PlayerSlots.push_back(New<TeamSelectSlotData>());
        if (!*rarity) continue;
        const auto constraint = New<RarityConstraintData>();
        constraint->RarityValues = {DataLink<RarityStaticData>(rarity)};
        battle->PlayerSlots.back()->Constraints = {constraint};
      }
    });
  };
  const auto fight = [this](std::vector<std::string> team) {
    return Try({"cmpn", "cmid", "mission_meadow_5", std::move(team)});
  };
  allow({"epic", "", ""});
  EXPECT_EQ(fight({"mossback"}), CommandResults::INVALID_PVE_CREATURES);
  EXPECT_EQ(fight({"", "mossback"}), CommandResults::INVALID_PVE_CREATURES) << "as many open as filled";
  EXPECT_EQ(fight({"", "mossback", "briarkin"}), CommandResults::OK);
  allow({"common", ""});
  EXPECT_EQ(fight({"mossback", "briarkin"}), CommandResults::OK);
  allow({"epic"});
  EXPECT_EQ(fight({"mossback"}), CommandResults::INVALID_PVE_CREATURES);

  const auto milestone = [this] {
    MatchSetup setup;
    EXPECT_EQ(Try({"cmpn", "cmid", "mission_meadow_5", {"auroryx"}}, &setup), CommandResults::OK);
    return setup.Seats[0].Deck.at(0)->MilestoneLevel;
  };
  Look([](Account& player) { player.Get<Creatures>().Find("auroryx")->MilestoneLevel = 1; });
  allow({""});
  EXPECT_EQ(milestone(), 1);
  allow({"omega"});
  EXPECT_EQ(milestone(), 0) << "among omegas, those of a low level count";
}

TEST_F(OpponentsTest, ABattleCanBringCreaturesForThePlayer) {
  WinMissionsBefore(5);
  const auto lend = [this](std::initializer_list<const char*> places) {
    Look([&](Account&) {
      const auto battle = DataLink<CampaignMissionData>("mission_meadow_5").Get()->BattleData.Get();
      battle->PlayerSlots.clear();
      for (const char* species : places) {
        const auto& place = battle->PlayerSlots.emplace_back(New<TeamSelectSlotData>());
        if (!*species) continue;
        place->ForcedCreature = New<PVEBattleCreature>();
        place->ForcedCreature->CreatureStaticData = DataLink<CreatureStaticData>(species);
        place->ForcedCreature->Level = 20;
      }
    });
  };
  const auto fight = [this](std::vector<std::string> team) {
    MatchSetup setup;
    EXPECT_EQ(Try({"cmpn", "cmid", "mission_meadow_5", std::move(team)}, &setup), CommandResults::OK);
    std::string deck;
    for (const auto& creature : setup.Seats[0].Deck)
      deck += creature->CreatureDataId + " " + std::to_string(creature->Level) + ", ";
    return deck;
  };
  lend({"", "zephyrill", ""});
  EXPECT_EQ(fight({"briarkin", "mossback"}).find("zephyrill 20"), fight({"briarkin"}).find("zephyrill 20"))
      << "nobody else takes its place";
  EXPECT_TRUE(fight({"", "", "mossback"}).starts_with("zephyrill 20, mossback"));
  lend({"zephyrill", "rimecoat"});
  EXPECT_EQ(fight({}), "zephyrill 20, rimecoat 20, ");
}

TEST_F(OpponentsTest, ABrawlTakesFour) {
  const auto brawl = RunningBrawl();
  const CreatureDeck team(CreatureDeckContextId::BRAWL, brawl->Get<std::string>("beid"));
  const auto fight = [&](std::vector<std::string> species) {
    Look([&](Account& player) {
      const auto deck = New<CreatureDeck>(team);
      deck->CreatureList = std::move(species);
      player.Get<Decks>().Put(deck);
    });
    return TryToFight("brawl", brawl);
  };
  EXPECT_EQ(fight({"mossback"}), CommandResults::INVALID_CREATURE);
  EXPECT_EQ(fight({"mossback", "", "briarkin", "emberfin"}), CommandResults::INVALID_CREATURE);
  EXPECT_EQ(fight({"mossback", "duskhopper", "briarkin", "emberfin"}), CommandResults::OK);
}

// The selection of the team shows them so.
TEST_F(OpponentsTest, RulesWeakenStrongCreatures) {
  Look([](Account& player) { player.Get<Creatures>().Find("mossback")->Level = 25; });
  WinMissionsBefore(7);
  MatchSetup setup;
  ASSERT_EQ(Try({"cmpn", "cmid", "mission_meadow_7"}, &setup), CommandResults::OK);
  EXPECT_EQ(setup.Seats[0].Deck.at(0)->Level, 10);
  Look([](Account& player) {
    EXPECT_EQ(player.Get<Creatures>().Find("mossback")->Level, 25) << "his own stays";
  });
}

TEST_F(OpponentsTest, WhoFightsAtALowerLevelHasItsStatPoints) {
  WinMissionsBefore(7);
  const auto attackAt = [&](int32_t level) {
    Look([&](Account& player) {
      Creatures& creatures = player.Get<Creatures>();
      std::erase_if(creatures.Owned, [](const auto& own) { return own->CreatureDataId == "auroryx"; });
      creatures.Add("auroryx", 0);
      creatures.Owned.back()->AutoAssignEnabled = true;
      Creatures::Raise(*creatures.Owned.back(), level);
    });
    MatchSetup setup;
    EXPECT_EQ(Try({"cmpn", "cmid", "mission_meadow_7", {"auroryx"}}, &setup), CommandResults::OK);
    float attack = 0;
    Look([&](Account&) { attack = Fighter({}, setup.Seats[0].Deck.at(0)).Attack(); });
    return attack;
  };
  EXPECT_LE(attackAt(30), attackAt(10));
}

TEST_F(OpponentsTest, TheArenaSaysHowCleverItsComputerIs) {
  for (const int32_t trophies : {0, 2000}) {
    Look([&](Account& player) { player.Get<Status>().Trophies = trophies; });
    MatchSetup setup;
    ASSERT_EQ(Try({"pc2", "", ""}, &setup), CommandResults::OK);
    Look([&](Account&) {
      EXPECT_EQ(setup.Computer.Name, DataManager::Instance().GetArenaDataByTrophies(trophies)->AI);
    });
    EXPECT_EQ(setup.Computer.Name == AIName::Little_Timmy, trophies == 0);
  }
}

// However many trophies he has.
TEST_F(OpponentsTest, WhoBringsAWeakTeamMeetsAWeakerOne) {
  const auto levelsAgainst = [&](int32_t level) {
    int32_t levels = 0;
    for (int32_t battle = 0; battle < 20; ++battle) {
      Look([&](Account& player) {
        player.Get<Status>().Trophies = 1300;
        for (const auto& creature : player.Get<Creatures>().Owned) creature->Level = level;
      });
      MatchSetup setup;
      EXPECT_EQ(Try({"pc2", "", ""}, &setup), CommandResults::OK);
      for (const auto& creature : setup.Seats[1].Deck) levels += creature->Level;
    }
    return levels;
  };
  EXPECT_LT(levelsAgainst(1), levelsAgainst(30));
}

TEST_F(OpponentsTest, EachDayHasItsRaids) {
  for (int32_t day = 0; day < 7; ++day) {
    Look([&](Account& player) {
      const OrvLatLng greenwich{51.5, 0.1};
      std::set<std::string> open;
      for (const char* raid : {"raid_anvilmaw", "raid_noonhorn", "raid_rimecoat", "raid_surgetusk",
                               "raid_eclipsar", "raid_embershale", "raid_gloamveil", "raid_auroryx"}) {
        if (IsRaidOfToday(player.World, raid, greenwich)) open.insert(raid);
        EXPECT_TRUE(IsRaidOfToday(player.World, raid) || !open.contains(raid)) << "nobody says where he is";
      }
      EXPECT_THAT(open.size(), testing::AllOf(testing::Ge(1u), testing::Le(2u)));
    });
    World->Clock.Advance(Orvex::TimeSpan::FromHours(24));
  }
}

// They begin at level 26: whoever has one has nothing left to fear in the campaign.
TEST_F(OpponentsTest, ThreeWeeksOfRaidsAreTooFewForAnApexCreature) {
  std::map<std::string, int64_t> won;  // DNA, by species
  for (int32_t day = 1; day <= 21; ++day) {
    Look([&](Account& player) {
      for (const std::string species : {"surgetusk", "eclipsar", "noonhorn"}) {
        const std::string raid = "raid_" + species;
        if (!IsRaidOfToday(player.World, raid, OrvLatLng{51.5, 0.1})) continue;
        const auto data = DataLink<CreatureStaticData>(species).Get();
        const int32_t dna = data->DnaResource()->TypeId;
        player.Get<Resources>().Amounts[dna] = 0;
        Payout payout(player);
        const RaidData& record = *DataLink<RaidData>(raid).Get();
        for (int64_t wins = 0; const auto reward = record.GetNextReward(wins); ++wins) payout.Give(reward);
        won[species] += payout.Given().at(dna);
        EXPECT_LT(won[species], data->Rarity()->UnlockDnaAmount) << species << " on day " << day;
      }
    });
    World->Clock.Advance(Orvex::TimeSpan::FromHours(24));
  }
  EXPECT_EQ(won.size(), 3u);
}

}  // namespace
}  // namespace Backend
