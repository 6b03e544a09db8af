// What players do with their creatures, as the server counts it.
#include "backend/player/creatures.h"

#include <gmock/gmock.h>

#include "backend/command_fixture.h"
#include "backend/framework/live_events.h"
#include "backend/player/collectibles.h"
#include "backend/player/resources.h"
#include "backend/player/status.h"
#include "base/values/units_of_time.h"
#include "commands/account/emote_deck.h"
#include "commands/creatures/decks.h"
#include "commands/framework/command_ids.h"
#include "commands/map/creature_tracker.h"
#include "commands/new_day/start_new_day.h"
#include "commands/recycling/recycling_messages.h"
#include "commands/roster/boosts.h"
#include "commands/roster/creature_lists.h"
#include "commands/roster/creature_tracks.h"
#include "commands/roster/fuse_creatures.h"
#include "commands/roster/generic_dna.h"
#include "commands/roster/grow_creature.h"
#include "commands/roster/stat_points.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/resources/resource_kinds.h"

namespace Backend {
namespace {

using namespace Zal;
using testing::ElementsAre;

// Amounts are kept under the type number of a resource, while tests name species; this leads from
// one to the other.
int32_t DnaOf(const std::string& species) {
  return DataLink<CreatureStaticData>(species).Get()->DnaResource()->TypeId;
}

// Sends commands as a client would and reads their answers. Look reaches past them into the
// player's data, to prepare a state or to check what a command has left behind.
class CreatureCommandsTest : public CommandFixture {
 protected:
  // Live events lower prices: tests begin when no such event runs, whatever day it is.
  CreatureCommandsTest() {
    // If the event is running now, the clock goes to its end, and the extra second in MoveTo puts
    // it past the border. An event that is still to come is left alone.
    if (const auto offer = FindOffer(); offer->Start <= World->Clock.Time()) MoveTo(offer->End);
  }
  // The first one that isn't over.
  std::optional<OrvexNet::ScheduledEvent> FindOffer() {
    const int64_t now = World->Clock.Time();
    std::optional<OrvexNet::ScheduledEvent> offer;
    // Looks two weeks ahead from the present moment, and an event that is already running counts
    // as well.
    for (const auto& event : World->Data.Schedule().During(now, now + 14 * Orvex::MS_PER_DAY)) {
      // The schedule may hold several of these, so the earliest start wins, whatever order they
      // come in.
      if (event.Name == "Growing days" && (!offer || event.Start < offer->Start)) offer = event;
    }
    return offer;
  }
  void MoveTo(int64_t time) {
    // Times are in milliseconds and the step in seconds, with one second added to land behind the
    // border: a time 5000 ms ahead moves the clock by 6 seconds.
    World->Clock.Advance(Orvex::TimeSpan::FromSeconds(double(time - World->Clock.Time()) / 1000 + 1));
  }
  UnlockCreature_Response Create(const std::string& species) {
    UnlockCreature_Request request;
    request.CreatureUID = species;
    return Ask(request);
  }
  EvolveCreature_Response Evolve(const std::string& species, int64_t times = 1) {
    EvolveCreature_Request request;
    request.CreatureUID = species;
    request.NumberOfEvolution = times;
    return Ask(request);
  }
  MultiFusionCreature_Response Fuse(const std::string& hybrid, int64_t times) {
    MultiFusionCreature_Request request;
    request.CreatureUID = hybrid;
    request.FusionTimes = times;
    return Ask(request);
  }
  // Sets the amount outright instead of adding to it, so a test knows exactly what the player has.
  void SetDna(const std::string& species, int64_t amount) {
    Look([&](Account& player) { player.Get<Resources>().Amounts[DnaOf(species)] = amount; });
  }
  int64_t Dna(const std::string& species) {
    // Look hands the player to a function, so the amount is carried out in a captured variable.
    int64_t amount = 0;
    Look([&](Account& player) { amount = player.Get<Resources>().Of(DnaOf(species)); });
    return amount;
  }
};

// By the same functions as the client shows them.
TEST_F(CreatureCommandsTest, LiveEventsLowerPrices) {
  Look([](Account& player) {
    player.Get<Creatures>().Add("mossback", 1);
    player.Get<Resources>().Amounts[1] = player.Get<Resources>().Amounts[2] = 100'000;
  });
  SetDna("mossback", 5000);
  // Measures what a level really cost by the DNA before and after, at whatever level the creature
  // is then. The second call therefore pays for the level after the first.
  const auto payForLevel = [this] {
    const int64_t before = Dna("mossback");
    EXPECT_EQ(Evolve("mossback").Result, CommandResults::OK);
    return before - Dna("mossback");
  };
  // The price in the table, which live events don't touch.
  const auto fullPrice = [this](int32_t level) {
    int64_t dna = 0;
    Look([&](Account&) {
      dna = DataLink<CreatureStaticData>("mossback").Get()->Rarity()->GetEvoTable(level)->DnaNeeded;
    });
    return dna;
  };
  EXPECT_EQ(payForLevel(), fullPrice(2));
  MoveTo(FindOffer()->Start);
  // The creature went to level 2 before, so this is level 3, a tenth cheaper. Whole numbers round
  // down: a price of 55 would become 49.
  EXPECT_EQ(payForLevel(), fullPrice(3) * 90 / 100);
}

TEST_F(CreatureCommandsTest, ADiscoveredSpeciesIsCreatedOnceAndJoinsTheTeam) {
  EXPECT_EQ(Create("mossback").Result, CommandResults::NOT_DISCOVERED);
  // The bookmark is set while the creature is only discovered, to see below that it survives the
  // creation.
  Look([](Account& player) { player.Get<Creatures>().Discover("mossback")->CreatureBookmarkIndex = 2; });
  // One less than the price of 50; the refusal must leave the player able to try again.
  SetDna("mossback", 49);
  EXPECT_EQ(Create("mossback").Result, CommandResults::NOT_ENOUGH_RESOURCES);
  SetDna("mossback", 60);

  const auto answer = Create("mossback");
  ASSERT_EQ(answer.Result, CommandResults::OK);
  ASSERT_EQ(answer.Creatures.size(), 1u);
  EXPECT_EQ(answer.Creatures[0]->Level, 1);
  EXPECT_EQ(answer.Creatures[0]->Dna, 10);
  EXPECT_EQ(answer.Creatures[0]->MilestoneLevel, -1);
  EXPECT_EQ(answer.Creatures[0]->CreatureBookmarkIndex, 2) << "he has marked it before";
  // The amount that is left, 60 - 50, and not the amount spent.
  EXPECT_EQ(answer.ModifiedResources.front().ResourceAmount, 10);
  EXPECT_EQ(answer.Experience, 500);
  // Written with the count of level-ups, so the test holds however much experience a level takes.
  EXPECT_EQ(answer.PlayerStatus->Level, 1 + answer.LevelUpCount);
  EXPECT_THAT(answer.Decks.front()->CreatureList, ElementsAre("mossback"));
  // Creating the creature has taken it off the list of discovered ones.
  EXPECT_TRUE(Ask(GetDiscovered_Request()).DiscoverList.empty());

  const auto again = Create("mossback");
  EXPECT_EQ(again.Result, CommandResults::CREATURE_ALREADY_OWNED);
  EXPECT_EQ(again.Creatures.size(), 1u) << "for a client that missed the first answer";
  // The repeated request was answered without being paid for a second time.
  EXPECT_EQ(Dna("mossback"), 10);
}

TEST_F(CreatureCommandsTest, LevelsTakeDnaAndCoinsUpToTheHighest) {
  EXPECT_EQ(Evolve("mossback").Result, CommandResults::CREATURE_NOT_OWNED);
  Look([](Account& player) { player.Get<Creatures>().Add("mossback", 1); });
  // Enough for the first level, which takes 50, but the 99 that are left don't pay for the second.
  SetDna("mossback", 149);
  EXPECT_EQ(Evolve("mossback", 0).Result, CommandResults::INPUT_INVALID);
  EXPECT_EQ(Evolve("mossback", 2).Result, CommandResults::NOT_ENOUGH_DNA);
  EXPECT_EQ(Dna("mossback"), 149) << "all or nothing";

  const auto answer = Evolve("mossback");
  ASSERT_EQ(answer.Result, CommandResults::OK);
  EXPECT_EQ(answer.Creatures.front()->Level, 2);
  // 149 - 50. That the sum starts from 149 shows again that the refused request took nothing.
  EXPECT_EQ(answer.Creatures.front()->Dna, 99);
  EXPECT_EQ(answer.Experience, 50);
  Look([](Account& player) {
    EXPECT_EQ(player.Get<Resources>().Of(SorvelResourceType::Softcash), 995);
    // Put straight to the highest level, and given plenty of DNA next, so that only the level can
    // be the reason for the refusal.
    player.Get<Creatures>().Find("mossback")->Level = 30;
  });
  SetDna("mossback", 100'000);
  EXPECT_EQ(Evolve("mossback").Result, CommandResults::MAX_LEVEL);
}

TEST_F(CreatureCommandsTest, AHybridIsMetWhenAnIngredientIsReadyAndMadeOfBoth) {
  Look([](Account& player) {
    // One level short of the 10 at which this ingredient is ready; the other one is there already.
    player.Get<Creatures>().Add("briarkin", 9);
    player.Get<Creatures>().Add("glimmertail", 10);
    player.Get<Resources>().Amounts[int(SorvelResourceType::Softcash)] = 10'000'000;
  });
  SetDna("briarkin", 100'000);
  SetDna("glimmertail", 100'000);
  EXPECT_EQ(Fuse("briarglim", 5).Result, CommandResults::NOT_ENOUGH_LEVEL_1);
  // This level makes the first ingredient ready, and the hybrid is discovered by it. The news
  // comes as a push of its own, which the next lines look for.
  ASSERT_EQ(Evolve("briarkin").Result, CommandResults::OK);
  EXPECT_TRUE(std::ranges::any_of(Pushed["ann"], [](const auto& push) {
    return push.first == CommandIds::UPDATE_CREATURE_DISCOVERED_LIST;
  }));

  const auto answer = Fuse("briarglim", 5);
  ASSERT_EQ(answer.Result, CommandResults::OK);
  EXPECT_TRUE(answer.Creatures.empty()) << "it isn't created yet";
  EXPECT_EQ(answer.FinalFusionTime, 5);
  // Fusions may bring different amounts, so the test doesn't expect a fixed number. The sum of the
  // steps, the total in the answer and the DNA that the player holds must agree.
  int64_t total = 0;
  for (const MultiFusionTierData& step : answer.GetTierSteps()) total += step.DnaAmount;
  EXPECT_EQ(answer.GetHighestTierAndDnaTotalData().DnaAmount, total);
  EXPECT_EQ(Dna("briarglim"), total);
  EXPECT_GT(answer.Experience, 0);

  // Only certain numbers of fusions can be asked for; 5 was accepted above, but 7 isn't one of
  // them.
  for (const int64_t times : {0, -1, 7})
    EXPECT_EQ(Fuse("briarglim", times).Result, CommandResults::INPUT_INVALID);
  // This species isn't a hybrid, so there is nothing to make it from.
  EXPECT_EQ(Fuse("mossback", 1).Result, CommandResults::RECIPE_NOT_FOUND);
}

TEST_F(CreatureCommandsTest, FusionsStopAtTheMostDnaAndCostNoMoreThanWasMade) {
  Look([](Account& player) {
    player.Get<Creatures>().Add("briarkin", 20);
    player.Get<Creatures>().Add("glimmertail", 20);
    player.Get<Resources>().Amounts[int(SorvelResourceType::Softcash)] = 10'000'000;
  });
  SetDna("briarkin", 100'000);
  SetDna("glimmertail", 100'000);
  int64_t most = 0;
  Look([&](Account&) {
    most = DataLink<CreatureStaticData>("briarglim").Get()->DnaResource()->GetGameplayMax();
  });
  // One below the limit, so the first fusion already reaches it and the other nine aren't made.
  SetDna("briarglim", most - 1);
  const auto answer = Fuse("briarglim", 10);
  ASSERT_EQ(answer.Result, CommandResults::OK);
  EXPECT_EQ(answer.FinalFusionTime, 1);
  // Exactly the limit: what the fusion made beyond it isn't kept.
  EXPECT_EQ(Dna("briarglim"), most);
  // Noted before the next attempt, to show that a fusion refused at the limit uses up no
  // ingredients.
  const int64_t left = Dna("briarkin");
  EXPECT_EQ(Fuse("briarglim", 10).Result, CommandResults::DNA_REACH_LIMIT);
  EXPECT_EQ(Dna("briarkin"), left);
}

TEST_F(CreatureCommandsTest, BoostsAreBoughtByLevelsAndTakenBackOneByOneOrAllAtOnce) {
  constexpr auto ATTACK = int32_t(SorvelResourceType::AEP_Attack);
  const auto set = [this](int32_t type, int64_t amount) {
    Look([=](Account& player) { player.Get<Resources>().Amounts[type] = amount; });
  };
  // A creature of level 2 bears two levels of boosts; the third is refused further down.
  Look([](Account& player) { player.Get<Creatures>().Add("mossback", 2); });
  set(ATTACK, 1000);
  const auto spend = [this](int64_t amount) {
    SpendAEPOnCreature_Request request;
    request.CreatureId = "mossback";
    request.AEPGuid = "attack_boost";
    request.Amount = amount;
    return Ask(request);
  };
  const auto refund = [this](int64_t levels, int64_t amount, bool isForToken) {
    RefundAEPFromCreature_Request request;
    request.CreatureId = "mossback";
    request.AEPGuid = "attack_boost";
    request.NumberOfLevel = levels;
    request.ClientRefundAmount = amount;
    request.IsRefundingUsingToken = isForToken;
    return Ask(request);
  };
  // The levels take 10, 15 and 20 points, and give 5, 7 and 10 back.
  EXPECT_EQ(refund(1, 5, false).Result, CommandResults::NOT_ENOUGH_LEVEL);
  // A sum of 1 lies between levels 0 and 1, so it is refused although the player has enough
  // points.
  EXPECT_EQ(spend(1).Result, CommandResults::INPUT_INVALID) << "its return would bring 5";
  EXPECT_EQ(spend(10).ResourceAmount, 10);
  EXPECT_EQ(spend(15).Result, CommandResults::OK);
  // He has the points, and 25 + 20 is exactly level 3, so only the creature's own level stands in
  // the way.
  EXPECT_EQ(spend(20).Result, CommandResults::CREATURE_NOT_ENOUGH_LEVEL);
  // The server would give 7, and a client that expects another amount is refused before anything
  // changes.
  EXPECT_EQ(refund(1, 99, false).Result, CommandResults::UNSYNCHRONIZED_COST);
  const auto one = refund(1, 7, false);
  EXPECT_EQ(one.RefundAmount, 7);
  // The boost falls from 25 to 10, so the creature loses 15 while the player gets 7.
  EXPECT_EQ(one.CreatureAEPDiffAmount, 15);
  EXPECT_EQ(refund(1, 10, true).Result, CommandResults::NOT_ENOUGH_RESET_TOKEN);
  set(int32_t(SorvelResourceType::AEP_Attack_Reset_Token), 1);
  // Now 10 points are left, which is level 1: a token gives them back in full, where the plain way
  // would bring 5.
  EXPECT_EQ(refund(1, 10, true).SpentResetTokenId, int32_t(SorvelResourceType::AEP_Attack_Reset_Token));
  Look([](Account& player) {
    // Spent were 10 and 15; 7 came back for level 2 and 10 for the token. The refused requests
    // don't show in the sum.
    EXPECT_EQ(player.Get<Resources>().Of(ATTACK), 1000 - 25 + 17);
    EXPECT_EQ(player.Get<Creatures>().Find("mossback")->GetAepAmount(ATTACK), 0);
  });
}

TEST_F(CreatureCommandsTest, AnOmegaCreatureSpendsTheTokensOfItsLevels) {
  Look([](Account& player) {
    // Each level above the first has brought one token here, so it has 9.
    player.Get<Creatures>().Add("auroryx", 10);
    player.Get<Resources>().Amounts[int(SorvelResourceType::Hardcash)] = 250;
    player.Get<Resources>().Amounts[int(SorvelResourceType::Softcash)] = 10'000'000;
  });
  const auto raise = [this](const StatOffsets& offsets) {
    SetCreatureStatsLevel_Request request;
    request.CreatureUniqueID = "auroryx";
    request.StatOffsetsMap = offsets;
    return Ask(request);
  };
  // 4 + 6 asks for one token more than there is, and neither stat is raised.
  EXPECT_EQ(raise({{"Health", 4}, {"Attack", 6}}).Result, CommandResults::NOT_ENOUGH_RESOURCES) << "it has 9";
  EXPECT_EQ(raise({{"Health", -1}}).Result, CommandResults::INPUT_INVALID);
  EXPECT_EQ(raise({{"Luck", 1}}).Result, CommandResults::INPUT_INVALID);
  EXPECT_EQ(raise({{"Speed", 900}}).Result, CommandResults::OVER_ATTRIBUTE_CAP);
  const auto raised = raise({{"Health", 4}, {"Attack", 2}});
  // 9 tokens less the 6 spent.
  EXPECT_EQ(raised.UnassignedPoints, 3);
  EXPECT_EQ(raised.Attributes.Get<int32_t>("Health"), 4);
  // Each of the 6 points costs 250 coins, whichever stat it goes to.
  EXPECT_EQ(raised.ModifiedResources.front().ResourceAmount, 10'000'000 - 6 * 250);

  ResetCreatureStatsLevels_Request reset;
  reset.CreatureUniqueID = "auroryx";
  // All 9 are free again, both the spent ones and those that were left. The gems given above pay
  // for one such reset.
  EXPECT_EQ(Ask(reset).UnassignedPoints, 9);
  EXPECT_EQ(Ask(reset).Result, CommandResults::NOT_ENOUGH_RESOURCES) << "the gems are spent";

  SetCreatureAutoAssign_Request leave;
  leave.CreatureUniqueID = "auroryx";
  leave.AutoAssignEnabled = true;
  EXPECT_TRUE(Ask(leave).AutoAssignEnabled);
  SetDna("auroryx", 1'000'000);
  const auto evolved = Evolve("auroryx");
  ASSERT_EQ(evolved.Result, CommandResults::OK);
  // Level 11 brings 3 tokens to the 9, and with automatic assignment on, none of them waits.
  EXPECT_EQ(evolved.Creatures[0]->UnassignedPoints, 0);
  EXPECT_EQ(evolved.Creatures[0]->GetAttributePoints("Attack"), 2) << "12 tokens for 6 stats";
}

TEST_F(CreatureCommandsTest, DesignersGiveSpentTokensBackOnce) {
  World->Data.Options.emplace(Engine::Folder(Folder.PathOf("options")));
  // Wraps the entries in the whole option and keeps it under the same name each time, so the later
  // calls give longer lists of entries.
  const auto publish = [this](const std::string& entries) {
    World->Data.Options->Keep(
        {1, OnlineOption::EVERYBODY, "RE_CR_ST_CONFIG", R"({"$type": "RcsCfg", "csrl": [)" + entries + "]}"});
  };
  // Answers the tokens that are left when the game starts.
  const auto startWithSpentTokens = [this](const std::string& species) {
    Look([&](Account& player) {
      const auto creature = player.Get<Creatures>().Find(species);
      creature->Attributes["Attack"] = 9;
      creature->UnassignedPoints = 0;
    });
    GetCreatureList_Request request;
    request.CreatureUID = species;
    return Ask(request).Creatures.at(0)->UnassignedPoints;
  };
  Look([](Account& player) { player.Get<Creatures>().Add("auroryx", 10); });
  EXPECT_EQ(startWithSpentTokens("auroryx"), 0);
  const std::string other = R"({"name": "other", "rcl": [{"guid": "mossback"}]})";
  const std::string his = R"({"name": "his", "rcl": [{"guid": "auroryx"}]})";
  const std::string rarity = R"({"name": "rarity", "rsabc": true, "br": {"guid": "omega"}})";
  // An entry that names another species mustn't touch this creature.
  publish(other);
  EXPECT_EQ(startWithSpentTokens("auroryx"), 0);
  // The entry that fits stands second, so the search has to go past the first.
  publish(other + "," + his);
  EXPECT_EQ(startWithSpentTokens("auroryx"), 9);
  EXPECT_EQ(startWithSpentTokens("auroryx"), 0) << "he has had his turn";
  // The third entry names a rarity instead of a species. It is new to him, so it gives tokens back
  // although the second has had its turn.
  publish(other + "," + his + "," + rarity);
  Look([](Account& player) { player.Get<Creatures>().Find("auroryx")->AutoAssignEnabled = true; });
  EXPECT_EQ(startWithSpentTokens("auroryx"), 0) << "the game spends them for him";
  Look([](Account& player) {
    // The 0 above could also mean that nothing came back. Attack below 9 shows that the tokens did
    // return and were spread over the stats.
    EXPECT_LT(player.Get<Creatures>().Find("auroryx")->GetAttributePoints("Attack"), 9);
  });
}

TEST_F(CreatureCommandsTest, MilestonesAndPrestigeAreBoughtInTheirOrder) {
  Look([](Account& player) {
    player.Get<Creatures>().Add("auroryx", 10);
    player.Get<Creatures>().Add("gloamveil", 25);
    for (const std::string resource : {"catalyst", "coins", "minor_catalyst", "major_catalyst"})
      player.Get<Resources>().Amounts[DataLink<ResourceTypeData>(resource).Get()->TypeId] = 1'000'000;
  });
  const auto milestone = [this](int64_t index) {
    PurchaseCreatureMilestone_Request request;
    request.CreatureGuid = "auroryx";
    request.MilestoneIndex = index;
    return Ask(request);
  };
  // Index 0 comes first; nothing can be left out, even with enough of everything.
  EXPECT_EQ(milestone(1).Result, CommandResults::INPUT_INVALID);
  EXPECT_EQ(milestone(0).CurrentMilestoneLevel, 0);
  EXPECT_EQ(milestone(1).CurrentMilestoneLevel, 1);
  // He can pay for the third milestone, but the creature's level 10 is too low for it.
  EXPECT_EQ(milestone(2).Result, CommandResults::NOT_ENOUGH_LEVEL);

  const auto prestige = [this](int64_t level) {
    PurchasePrestigeLevel_Request request;
    request.CreatureUniqueID = "gloamveil";
    request.TargetPrestigeLevel = level;
    return Ask(request);
  };
  // Just enough for the first prestige level, as the check for 0 below shows.
  SetDna("gloamveil", 500);
  EXPECT_EQ(prestige(1).Result, CommandResults::PRESTIGE_LOCKED);
  // At 25 prestige was locked; at 30 it opens. Setting the level directly keeps the DNA for what
  // follows.
  Look([](Account& player) { player.Get<Creatures>().Find("gloamveil")->Level = 30; });
  EXPECT_EQ(prestige(2).Result, CommandResults::INPUT_INVALID);
  EXPECT_EQ(prestige(1).TargetPrestigeLevel, 1);
  EXPECT_EQ(Dna("gloamveil"), 0);
  EXPECT_EQ(prestige(2).Result, CommandResults::NOT_ENOUGH_RESOURCES) << "the DNA is spent";

  PrestigeAbilitySwap_Request swap;
  swap.CreatureUniqueID = "gloamveil";
  swap.ReplacementIndex = 2;
  // The creature has prestige 1 by now, which isn't enough to swap abilities; 3 is.
  EXPECT_EQ(Ask(swap).Result, CommandResults::PRESTIGE_LOCKED);
  Look([](Account& player) { player.Get<Creatures>().Find("gloamveil")->CreaturePrestigeLevel = 3; });
  EXPECT_EQ(Ask(swap).ReplacementIndex, 2);
  // Places count from 1, and those from 2 to 4 can be chosen. These three lie just outside, and 0
  // isn't a place at all.
  for (const int64_t place : {0, 1, 5}) {
    swap.ReplacementIndex = place;
    EXPECT_EQ(Ask(swap).Result, CommandResults::INPUT_INVALID) << "its first ability stays, and it has four";
  }
}

TEST_F(CreatureCommandsTest, GenericDnaFillsWhatTheNextLevelLacks) {
  const int32_t anyCommon = 680;
  Look([&](Account& player) {
    player.Get<Creatures>().Add("mossback", 3);
    player.Get<Status>().SetLevel(20);
    player.Get<Resources>().Amounts[anyCommon] = 200;
  });
  SetDna("mossback", 30);
  ConvertGenericDNA_Request request;
  request.CreatureUID = "mossback";
  EXPECT_EQ(Ask(request).Result, CommandResults::OK);
  // The first request takes 120 of the 200 and brings the DNA to 150.
  EXPECT_EQ(Dna("mossback"), 150);
  EXPECT_EQ(Ask(request).Result, CommandResults::OK) << "there is room for more";
  // The second request takes the other 80, though the next level no longer lacks them, so the
  // third finds none.
  EXPECT_EQ(Dna("mossback"), 230);
  EXPECT_EQ(Ask(request).Result, CommandResults::NOT_ENOUGH_RESOURCES);
}

TEST_F(CreatureCommandsTest, OnlyAFullTankIsRecycledAndEachDayCountsAnew) {
  Look([](Account& player) {
    // Two species at level 15 may be recycled; the third stays at level 1 to be refused for its
    // level.
    for (const char* const species : {"mossback", "briarkin"}) player.Get<Creatures>().Add(species, 15);
    player.Get<Creatures>().Add("puddlefang", 1);
    player.Get<Resources>().Amounts[int(SorvelResourceType::Softcash)] = 500;
  });
  for (const char* const species : {"mossback", "briarkin", "puddlefang"}) SetDna(species, 5000);
  const auto recycle = [this](const DnaInTank& dna) {
    Recycling_Request request;
    request.DnaInTank = dna;
    return Ask(request);
  };
  EXPECT_EQ(recycle({{"mossback", 4999}}).Result, CommandResults::INPUT_INVALID) << "the tank isn't full";
  // The sum is 5000 and would fill the tank, so this is refused for the negative amount alone.
  // Otherwise recycling would hand DNA out.
  EXPECT_EQ(recycle({{"mossback", -1}, {"briarkin", 5001}}).Result, CommandResults::INPUT_INVALID);
  EXPECT_EQ(recycle({{"puddlefang", 5000}}).Result, CommandResults::LEVEL_REQUIREMENT_FAILURE);
  // 3000 and 2000 fill the tank together: it needn't be one species.
  const auto answer = recycle({{"mossback", 3000}, {"briarkin", 2000}});
  ASSERT_EQ(answer.Result, CommandResults::OK);
  EXPECT_FALSE(answer.Rewards.empty());
  EXPECT_EQ(answer.Save->NbRecycling, 1);
  EXPECT_EQ(answer.Save->CreaturesRecycledMap.size(), 2u);
  const auto& told = answer.Log->evt;
  // The answer's log can hold several events, so the right one is found by a property that it has.
  const auto report = std::ranges::find_if(
      told, [](const auto& event) { return event->properties->Contains("dna_quantities"); });
  ASSERT_NE(report, told.end());
  EXPECT_EQ((*report)->properties->Find("creatures")->ToList()->size(), 2u);
  // The report holds what the player had before recycling, 5000 of each, not the 2000 and 3000
  // that are left.
  for (const auto& before : *(*report)->properties->Find("dna_quantities")->ToList())
    EXPECT_EQ(before.To<int64_t>(), 5000);
  EXPECT_EQ(Dna("mossback"), 2000);
  World->Clock.Advance(Orvex::TimeSpan::FromDays(1));
  // The clock alone has moved one day on; asking for the new day brings the count back to 0.
  EXPECT_EQ(Ask(StartNewDay_Request()).RecyclingSave->NbRecycling, 0);
}

TEST_F(CreatureCommandsTest, TheTrackerFollowsKnownSpeciesInOwnedSlots) {
  EXPECT_TRUE(Ask(GetCreatureTrackerSave_Request()).Tracker->TrackerSlots[0].IsOwned)
      << "his client asks before the tracker opens, and not again";
  Look([](Account& player) {
    player.Get<Status>().SetLevel(8);
    // Discovered but not owned: that is enough for a species to be tracked.
    player.Get<Creatures>().Discover("mossback");
    player.Get<Resources>().Amounts[int(SorvelResourceType::Hardcash)] = 300;
  });
  const auto track = [this](int32_t slot, const std::string& species) {
    ModifyCreatureTrackerSlots_Request request;
    request.ModifiedSlots = {{slot, species}};
    return Ask(request);
  };
  // The slot is his, but he has neither discovered nor created this species.
  EXPECT_EQ(track(0, "briarkin").Result, CommandResults::INPUT_INVALID);
  EXPECT_EQ(track(4, "mossback").Result, CommandResults::INPUT_INVALID);
  // Slot 1 exists and the species is known, but he hasn't bought the slot yet.
  EXPECT_EQ(track(1, "mossback").Result, CommandResults::NO_AVAILABLE_SLOT);
  PurchaseTrackerSlot_Request purchase;
  purchase.SlotIndex = 1;
  // The slot costs 250 of the 300.
  EXPECT_EQ(Ask(purchase).NewResourcesValues.front().ResourceAmount, 50);
  purchase.SlotIndex = 2;
  // He is too low in level for the next slot, and that is the reason he is given, although 50
  // wouldn't pay for it either.
  EXPECT_EQ(Ask(purchase).Result, CommandResults::NOT_ENOUGH_LEVEL);
  // The same species may be followed in two slots at once.
  for (const int32_t slot : {0, 1}) EXPECT_EQ(track(slot, "mossback").Result, CommandResults::OK);
  EXPECT_EQ(Ask(GetCreatureTrackerSave_Request()).Tracker->TrackerSlots[1].TrackedCreature, "mossback");
}

TEST_F(CreatureCommandsTest, OnlyTeamsOfOwnCreaturesAreKept) {
  Look([](Account& player) {
    for (const char* const species : {"mossback", "briarkin"}) player.Get<Creatures>().Add(species, 1);
  });
  const auto team = [](CreatureDeckContextId context, std::vector<std::string> creatures) {
    const auto deck = New<CreatureDeck>(context, "MainDeck");
    deck->CreatureList = std::move(creatures);
    return deck;
  };
  using enum CreatureDeckContextId;
  UpdateDeckList_Request request;
  // Only the first deck and the last are kept. The second holds a creature that he doesn't own,
  // the third the same one twice, and the fourth has an empty place. The last has empty places
  // too, but there they are part of the line-up.
  request.Decks = {team(PVP, {"briarkin", "mossback"}), team(RAID, {"duskanvil"}),
                   team(BRAWL, {"mossback", "mossback"}), team(FRIENDLYBATTLE, {"", "mossback"}),
                   team(PVECHALLENGE, {"", "mossback", "", "briarkin"})};
  // One request carries all the decks: the wrong ones are named in the answer, and the others are
  // still kept.
  const auto answer = Ask(request);
  EXPECT_EQ(answer.InvalidDecks.Get<std::string>("RAID"), CommandResults::CREATURE_NOT_OWNED);
  EXPECT_EQ(answer.InvalidDecks.Get<std::string>("BRAWL"), CommandResults::INVALID_CREATURE_DUPLICATED);
  const auto kept = Ask(GetDeckList_Request()).Decks;
  ASSERT_EQ(kept.size(), 2u);
  EXPECT_THAT(kept[0]->CreatureList, ElementsAre("briarkin", "mossback"));
  EXPECT_THAT(kept[1]->CreatureList, ElementsAre("", "mossback", "", "briarkin"))
      << "each stays in his place";
}

TEST_F(CreatureCommandsTest, OnlyOwnEmotesAreTakenIntoBattles) {
  // Put straight into Owned, since commands for unlocking are refused on players' servers.
  Look([](Account& player) { player.Get<Collectibles>().Owned = {"wave", "cheer"}; });
  UpdateEmoteDeck_Request request;
  request.EmoteDeck = {"cheer", "wave"};
  EXPECT_EQ(Ask(request).Result, CommandResults::OK);
  request.EmoteDeck = {"growl"};
  // The refused deck must not replace the one before it, which the next line reads back in its
  // order.
  EXPECT_EQ(Ask(request).Result, CommandResults::COLLECTIBLE_NOT_OWNED);
  EXPECT_THAT(Ask(GetEmoteDeck_Request()).EmoteDeck.EmoteIdList, ElementsAre("cheer", "wave"));
}

}  // namespace
}  // namespace Backend
