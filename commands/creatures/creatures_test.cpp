/*
 * Checks card decks, creature decks and what a creature answers about DNA, fusion, boosts,
 * milestones and bookmarks, against records held in memory. The fixture sets up one rarity and the
 * owned species "rex", and the expected DNA amounts follow from that rarity's table. A test
 * changes _game first, be it the discount, amounts, owned species or limits, and then makes a
 * creature with Rex. That order matters, since Initialize can take over an amount and a creature
 * remembers its recipe.
 */
#include <gmock/gmock.h>

#include "commands/creatures/card_deck.h"
#include "commands/creatures/creature.h"
#include "commands/creatures/creature_deck.h"
#include "data/framework/memory_data.h"
#include "data/records/creatures/creature_bookmark.h"
#include "data/records/creatures/creature_max_level_config.h"
#include "data/records/creatures/creature_milestone_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/creatures/recipe.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "data/records/tokens.h"
#include "engine/scene/world.h"

namespace Zal {
namespace {

using OrvexNet::GameServerMap;
using testing::ElementsAre;

constexpr auto AEP_ATTACK = static_cast<int32_t>(SorvelResourceType::AEP_Attack);
constexpr auto AEP_HEALTH = static_cast<int32_t>(SorvelResourceType::AEP_Health);
constexpr auto AEP_SPEED = static_cast<int32_t>(SorvelResourceType::AEP_Speed);

TEST(DeckTest, TakesEachCardOnceUntilItIsFull) {
  const Engine::World world;
  MemoryData data;
  std::vector<Deck::CardPtr> cards;
  // Ten cards are two more than the deck holds, so SetCards has to stop by itself.
  for (int32_t i = 0; i < 10; i++) cards.push_back(New<Card>(i, 7, 1, "", i));
  Deck deck;
  deck.SetCards(cards);
  EXPECT_EQ(deck.Cards().size(), 8u);
  EXPECT_FALSE(deck.AddCard(cards[9]));
  // The repeated cards[0] ends the filling, so cards[2] stays out although it is new and there is
  // room. The eight cards from before are gone.
  deck.SetCards({cards[0], cards[1], cards[0], cards[2]});
  EXPECT_THAT(deck.Cards(), ElementsAre(cards[0], cards[1])) << "up to the first one that it can't take";
  // This card isn't in the deck, and removing it changes nothing.
  deck.RemoveCard(cards[5]);
  deck.RemoveCard(cards[0]);
  EXPECT_THAT(deck.Cards(), ElementsAre(cards[1]));
}

// Stands in for the running game and answers three of its questions from values that a test sets.
// Owned species and resource amounts come from the base class, through Species and Amounts.
struct Game : MemoryData {
  using MemoryData::MemoryData;
  int32_t EvolveDnaDiscount(const CreatureStaticData&) const override { return Discount; }
  Ptr<ICreature> FindCreature(const CreatureStaticData& species) const override {
    // Goes by DevName and not by GUID, so a test that wants the ant found must set that name.
    return species.DevName == "Ant" ? Ant : nullptr;
  }
  std::string NameOfEvent(const std::string& id) const override { return id == "cup" ? "Summer Cup" : ""; }
  int32_t Discount = 0;
  Ptr<Creature> Ant;
};

class CreatureTest : public testing::Test {
 protected:
  // Levels 1 to 4 take 10, 15, 15 and 20 DNA.
  CreatureTest() {
    const Ptr<RarityStaticData> rarity = _game.Add("rare", New<RarityStaticData>());
    rarity->BaseLevel = 1;
    rarity->UnlockDnaAmount = 50;
    rarity->MaxDnaOverflow = 100;
    for (const int32_t dna : {10, 15, 15, 20}) {
      LabEvolutionTable& row = rarity->LabEvolutionTable.emplace_back();
      // The new row is already counted in the size, so the levels run from 1 to 4.
      row.Level = static_cast<int32_t>(rarity->LabEvolutionTable.size());
      row.DnaNeeded = dna;
      row.PowerCoef = 1;
    }
    AddSpecies("rex", 1001);
    // Makes rex the player's own. Without this entry IsOwned is false and IsEvolveReady fails
    // whatever the DNA.
    _game.Species = {"rex"};
  }

  // Adds a species of the same rarity with a DNA resource of its own. The number dnaType is the
  // key under which _game.Amounts holds its stock.
  Ptr<CreatureStaticData> AddSpecies(const std::string& guid, int32_t dnaType) {
    const auto dna = _game.Add(guid + "_dna", New<CreatureDNAResource>());
    dna->TypeId = dnaType;
    const auto species = _game.Add(guid, New<CreatureStaticData>());
    species->RarityData.Guid = "rare";
    species->DnaResourceData.Guid = guid + "_dna";
    return species;
  }
  // Read goes first, since it brings the species' id that Initialize needs. Each call gives a new
  // creature that remembers no recipe yet.
  static Creature Rex(int32_t level, int64_t dna) {
    Creature creature;
    creature.Read({{"cid", "rex"}, {"level", level}, {"dna", dna}});
    creature.Initialize();
    return creature;
  }

  Game _game{RegisterCreatureRecords, RegisterResourceRecords};
};

TEST_F(CreatureTest, TheNextLevelsTakeTheDnaOfTheRaritysTable) {
  const Creature locked = Rex(0, 50);
  EXPECT_TRUE(locked.IsLockedAndUnlockReady());
  EXPECT_EQ(locked.GetDnaNeededForSpecificLevel(1), 50);
  // 50 unlock it at base level 1, then levels 2 and 3 take 15 each.
  EXPECT_EQ(locked.GetDnaNeededForSpecificLevel(3), 50 + 30);
  EXPECT_FALSE(Rex(0, 49).IsUnlockReady());

  const Creature first = Rex(1, 14);
  EXPECT_EQ(first.GetCurrentNextMaxDnaAmount(), 15);
  EXPECT_EQ(first.GetMissingDnaForNextLevel(), 1);
  EXPECT_FALSE(first.IsEvolveReady());
  EXPECT_TRUE(Rex(1, 15).IsEvolveReady());
  // Levels 2 to 4 take 15 + 15 + 20 = 50, and 14 are there already.
  EXPECT_EQ(first.GetMissingDnaForSpecificLevel(4), 50 - 14);
  // The same 50 for the remaining levels, and the rarity's overflow on top.
  EXPECT_EQ(first.CalcMaxDna(), 50 + 100);

  const Creature highest = Rex(4, 500);
  EXPECT_TRUE(highest.IsMaxLevel());
  EXPECT_FALSE(highest.IsEvolveReady());
  // There is no fifth row, so the bar keeps the 20 of level 4.
  EXPECT_EQ(highest.GetCurrentNextMaxDnaAmount(), 20);

  const auto limit = New<CreatureMaxLevelConfig>();
  limit->CreatureMaxLevel = 2;
  _game.Configure(limit);
  EXPECT_TRUE(Rex(2, 0).IsMaxLevel()) << "the game's own limit lies below the table's end";

  _game.Species.clear();
  EXPECT_FALSE(Rex(1, 15).IsEvolveReady()) << "only the player's own creatures evolve";
}

TEST_F(CreatureTest, ADiscountIsTakenFromTheSumAndNeverMakesAnythingFree) {
  _game.Discount = 10;
  // 15 + 15 = 30, less 10 percent. Rounding each 13.5 by itself would give 26 or 28.
  EXPECT_EQ(Rex(1, 0).GetDnaNeededBetweenLevels(1, 3), 27);
  EXPECT_EQ(Rex(0, 0).GetCurrentNextMaxDnaAmount(), 50) << "unlocking takes what it always takes";
  _game.Discount = 100;
  EXPECT_EQ(Rex(1, 0).GetCurrentNextMaxDnaAmount(), 1);
  // No row lies above 5 and up to 5, yet the empty sum still comes out as 1.
  EXPECT_EQ(Rex(1, 0).GetDnaNeededBetweenLevels(5, 5), 1);
}

TEST_F(CreatureTest, DnaFollowsThePlayersTotals) {
  _game.Amounts = {{1001, 77}};
  // The -1 makes Initialize take the 77 from the player's amounts.
  Creature creature = Rex(1, -1);
  EXPECT_EQ(creature.Dna, 77);
  _game.Add("coins", New<CurrencyResourceData>())->TypeId = 2;
  TypeAmount coins, dna;
  coins.ResourceType = 2;
  coins.ResourceAmount = 5000;
  dna.ResourceType = 1001;
  dna.ResourceAmount = 80;
  // The coins come last on purpose: if they weren't told from DNA, 5000 would stay.
  creature.UpdateDna({dna, coins});
  EXPECT_EQ(creature.Dna, 80);
}

TEST_F(CreatureTest, AHybridIsMadeOfOwnedIngredientsOfTheRightLevelWithEnoughDna) {
  const Ptr<CreatureStaticData> ant = AddSpecies("ant", 1002);
  ant->DevName = "Ant";
  const auto rarity = DataLink<RarityStaticData>("rare").Get();
  rarity->FusionMinimumLevel = 3;
  rarity->FusionDnaCostByRarity.emplace_back().DnaCost = 20;
  rarity->FusionDnaCostByRarity.back().Rarity.Guid = "rare";
  // A creature remembers that it found no recipe, so the checks below make a new one each time
  // instead of keeping this one.
  EXPECT_FALSE(Rex(1, 0).IsFuseReady()) << "there is no recipe";

  const auto recipe = _game.Add("fusion", New<Recipe>());
  recipe->Result.Guid = "rex";
  recipe->Ingredient1.Guid = recipe->Ingredient2.Guid = "ant";
  _game.Ant = New<Creature>();
  _game.Ant->CreatureDataId = "ant";
  _game.Ant->Level = 3;
  // Exactly the cost of one fusion; 19 further down is one too few.
  _game.Amounts = {{1002, 20}};
  _game.Species.insert("ant");
  // 50 for the levels left and 100 of overflow make 150. A fusion is still possible with that
  // much, but not with 151.
  const int64_t most = Rex(1, 0).CalcMaxDna();
  EXPECT_TRUE(Rex(1, most).IsFuseReady());
  EXPECT_FALSE(Rex(1, most + 1).IsFuseReady());
  _game.Amounts = {{1002, 19}};
  EXPECT_FALSE(Rex(1, 0).IsFuseReady());
  _game.Amounts = {{1002, 20}};
  _game.Ant->Level = 2;
  EXPECT_FALSE(Rex(1, 0).IsFuseReady());
  _game.Ant->Level = 3;
  // FindCreature still returns the ant at level 3, so only the missing ownership can refuse here.
  _game.Species.erase("ant");
  EXPECT_FALSE(Rex(1, 0).IsFuseReady());
}

TEST_F(CreatureTest, BoostsAndPointsComeFromTheServersMaps) {
  Creature creature = Rex(1, 0);
  // Amounts may come as texts: "10" counts as 10, while "many" is no number, so defense stays at 0
  // even after 3 are added.
  creature.Read({{"caeps", New<GameServerMap>(GameServerMap{{"aepa", "10"}, {"aepd", "many"}})},
                 {"atr", New<GameServerMap>(GameServerMap{{"Speed", 4}})}});
  creature.AddToAEP(AEP_HEALTH, 5);
  creature.AddToAEP(AEP_HEALTH, 15);
  creature.AddToAEP(AEP_SPEED, 50);
  creature.AddToAEP(static_cast<int32_t>(SorvelResourceType::AEP_Defense), 3);
  // Type 7 is no boost and leaves no entry. The four are attack, defense, health and speed.
  creature.AddToAEP(7, 5);
  EXPECT_EQ(creature.GetAepAmount(AEP_ATTACK), 10);
  EXPECT_EQ(creature.GetAepAmount(AEP_HEALTH), 20);
  EXPECT_EQ(creature.GetAepAmount(static_cast<int32_t>(SorvelResourceType::AEP_Defense)), 0);
  EXPECT_EQ(creature.Aeps.size(), 4u) << "what is no boost has no place here";
  EXPECT_FLOAT_EQ(creature.GetPowerScore(), 16500);
  EXPECT_EQ(creature.GetStatLevels(1)[EAttributeType::Speed], 4);
  // A stat that the server didn't send gives no value, which differs from 0.
  EXPECT_EQ(creature.GetAttributePoints("Health"), std::nullopt);
}

TEST_F(CreatureTest, MilestonesAreCappedAndAskForTheirLevel) {
  // Without a milestone track the answer is -1, the same as for no tier reached.
  EXPECT_EQ(Rex(3, 0).GetFlooredMilestoneLevel(30), -1);
  const auto track = _game.Add("track", New<CreatureMilestoneData>());
  track->Milestones.resize(3);
  // The tiers count from 0 and ask for creature levels 1, 2 and 3.
  for (int32_t i = 0; i < 3; i++) track->Milestones[static_cast<size_t>(i)].CreatureLevel = 1 + i;
  DataLink<CreatureStaticData>("rex").Get()->Milestone.Guid = "track";
  Creature creature = Rex(2, 0);
  // Tier 0 is reached, and tier 1 asks for level 2, which this creature has.
  creature.MilestoneLevel = 0;
  EXPECT_TRUE(creature.HasOmegaUpgradeAvailable());
  creature.MilestoneLevel = 1;
  EXPECT_FALSE(creature.HasOmegaUpgradeAvailable()) << "the third tier needs level 3";
  // Under a limit of level 1 only tier 0 counts; under 0 not even that one does.
  EXPECT_EQ(creature.GetFlooredMilestoneLevel(1), 0);
  EXPECT_EQ(creature.GetFlooredMilestoneLevel(0), -1);
  // An unassigned point is enough, although the next tier is still out of reach.
  creature.UnassignedPoints = 1;
  EXPECT_TRUE(creature.HasOmegaUpgradeAvailable());
}

TEST_F(CreatureTest, BookmarksCountFromOne) {
  const auto config = New<CreatureBookmarkConfig>();
  config->CreatureBookmarkList = {DataLink<CreatureBookmark>("star"), DataLink<CreatureBookmark>("heart")};
  _game.Configure(config);
  const auto heart = _game.Add("heart", New<CreatureBookmark>());
  Creature creature = Rex(1, 0);
  // Pairs of the saved place and the expected index. Of the two bookmarks, 2 is the last, so 3
  // points past the list and counts as none.
  const std::pair<int32_t, int32_t> places[] = {{-1, -1}, {0, -1}, {2, 1}, {3, -1}};
  for (const auto& [saved, index] : places) {
    creature.CreatureBookmarkIndex = saved;
    EXPECT_EQ(creature.GetCurrentCreatureBookmarkIndex(), index);
    EXPECT_EQ(creature.GetCreatureBookmark(), index == 1 ? heart : nullptr);
  }
}

TEST_F(CreatureTest, ADeckKnowsItsKindOfBattleAndSwapsInPlace) {
  CreatureDeck deck(CreatureDeckContextId::TOURNAMENT, "cup");
  EXPECT_EQ(deck.GetName(), "TOURNAMENT Summer Cup");
  EXPECT_FALSE(deck.IsBlockingSanctuary()) << "the tournament is over";
  EXPECT_TRUE(CreatureDeck(CreatureDeckContextId::PVP, "").IsBlockingSanctuary());
  deck.CreatureList = {"rex", "ant"};
  EXPECT_TRUE(deck.SwapCreature("bee", "rex"));
  // The first swap took rex out, so there is no slot left to fill and the list stays as it was.
  EXPECT_FALSE(deck.SwapCreature("fly", "rex"));
  EXPECT_THAT(deck.CreatureList, ElementsAre("bee", "ant"));
  deck.DeckContext = "CHESS";
  EXPECT_EQ(deck.GetContext(), std::nullopt);
}

}  // namespace
}  // namespace Zal
