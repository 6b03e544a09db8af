#include <gtest/gtest.h>

#include "data/framework/memory_data.h"
#include "data/records/creatures/creature_class.h"
#include "data/records/creatures/creature_max_level_config.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/creatures/recipe.h"
#include "data/records/tokens.h"

namespace Zal {
namespace {

class CreaturesTest : public testing::Test {
 protected:
  MemoryData _data{RegisterCreatureRecords, RegisterAbilityRecords, RegisterResourceRecords};
};

TEST_F(CreaturesTest, ASpeciesIsReadWithItsRounds) {
  _data.Add("epic", New<RarityStaticData>())->DevName = "Epic";
  const auto creature = _data
                            .AddText<CreatureStaticData>("rex", R"({
    "$type": "CrStDa, x", "dn": "Rex", "r": {"$type": "[RaStDa]@, x", "guid": "epic", "TypeName": "RaStDa"},
    "ad": 15000000,
    "rl": [{"$type": "RoDa, x", "al": [{"$type": "AbIt, x"}, {"$type": "ReAbIt, x"}]}, {"$type": "RoDa, x"}]})")
                            .Get();
  ASSERT_TRUE(creature);
  EXPECT_EQ(creature->Rarity()->DevName, "Epic");
  EXPECT_EQ(creature->AccessDifficulty, 1.5f);
  EXPECT_EQ(creature->HitReactionLength, 3000);
  ASSERT_EQ(creature->RoundDataList.size(), 2u);
  EXPECT_EQ(creature->RoundDataList[0].AbilityListData.size(), 2u);
  EXPECT_EQ(creature->GetIcon(), AssetIdentifier("creaturecard", "Img_Fallback_Card.png"));
}

TEST_F(CreaturesTest, ASpeciesCanBePlayedFromItsReleaseUntilItIsWithdrawn) {
  CreatureStaticData creature;
  creature.EnabledInLab = true;
  creature.ReleaseDateTimestamp = 1000;
  _data.Time = 999;
  EXPECT_FALSE(creature.IsPlayable());
  _data.ReleaseDatesSwitchedOff = true;
  EXPECT_TRUE(creature.IsPlayable());
  _data.ReleaseDatesSwitchedOff = false;
  _data.Time = 1000;
  EXPECT_TRUE(creature.IsPlayable());
  creature.Deprecated = true;
  EXPECT_FALSE(creature.IsPlayable());
}

TEST_F(CreaturesTest, ClassesAreToldApartByTheirElements) {
  using Elements = std::vector<DataLink<ClassElement>>;
  const DataLink<ClassElement> fierce("fierce"), quick("quick");
  CreatureClass fierceClass;
  fierceClass.Elements = {fierce};
  EXPECT_TRUE(fierceClass.HasOneOfElements({quick, fierce}));
  EXPECT_FALSE(fierceClass.HasAllElements({quick, fierce}));
  EXPECT_FALSE(fierceClass.HasOneOfElements(Elements()));
  EXPECT_TRUE(fierceClass.HasAllElements(Elements()));
}

TEST_F(CreaturesTest, LevelsOfARarityHaveTheirPowerAndPrice) {
  RarityStaticData rarity;
  rarity.Metascore = 33;
  rarity.LabEvolutionTable.resize(2);
  rarity.LabEvolutionTable[0].Level = 10;
  rarity.LabEvolutionTable[0].PowerCoef = 250;
  rarity.LabEvolutionTable[1].Level = 30;
  EXPECT_EQ(rarity.GetMetascore(10), 83) << "82.5, rounded up";
  EXPECT_EQ(rarity.GetMetascore(11), 33) << "a level without a row has the base power";

  EXPECT_EQ(rarity.GetEvoTableConsiderMaxLevelOverflow(31), nullptr);
  auto config = New<CreatureMaxLevelConfig>();
  config->CreatureMaxLevel = 30;
  _data.Configure(config);
  EXPECT_EQ(rarity.GetEvoTableConsiderMaxLevelOverflow(31), &rarity.LabEvolutionTable[1]);
  EXPECT_EQ(rarity.GetEvoTableConsiderMaxLevelOverflow(29), nullptr);
}

TEST_F(CreaturesTest, AFusionCostsWhatTheResultsRaritySaysForTheIngredients) {
  auto rare = _data.Add("rare", New<RarityStaticData>());
  rare->FusionMinimumLevel = 10;
  rare->FusionDnaCostByRarity.resize(1);
  rare->FusionDnaCostByRarity[0].Rarity.Guid = "common";
  rare->FusionDnaCostByRarity[0].DnaCost = 50;
  _data.Add("hybrid", New<CreatureStaticData>())->RarityData.Guid = "rare";
  Recipe recipe;
  recipe.Result.Guid = "hybrid";
  CreatureStaticData common, epic;
  common.RarityData.Guid = "common";
  epic.RarityData.Guid = "epic";
  EXPECT_EQ(recipe.GetDnaCostToUseCreatureInFusion(common), 50);
  EXPECT_EQ(recipe.GetDnaCostToUseCreatureInFusion(epic), 0);
  EXPECT_FALSE(recipe.IsLevelHighEnoughForFusion(9));
  EXPECT_TRUE(recipe.IsLevelHighEnoughForFusion(10));
}

}  // namespace
}  // namespace Zal
