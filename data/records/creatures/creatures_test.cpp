#include <gtest/gtest.h>

#include "data/framework/memory_data.h"
#include "data/records/abilities/ability_item.h"
#include "data/records/abilities/ability_static_data.h"
#include "data/records/abilities/behavior_hp_data.h"
#include "data/records/battles/reactive_passive_static_data.h"
#include "data/records/creatures/creature_attributes_data.h"
#include "data/records/creatures/creature_class.h"
#include "data/records/creatures/creature_max_level_config.h"
#include "data/records/creatures/creature_milestone_data.h"
#include "data/records/creatures/creature_skin_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/creatures/recipe.h"
#include "data/records/tokens.h"

namespace Zal {
namespace {

class CreaturesTest : public testing::Test {
 protected:
  MemoryData _data{RegisterAbilityRecords, RegisterBattleRecords, RegisterCreatureRecords,
                   RegisterResourceRecords};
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

TEST_F(CreaturesTest, MilestonesDecideWhatACreatureCanDo) {
  const auto track = _data.Add("track", New<CreatureMilestoneData>());
  track->Milestones.resize(2);
  const auto node = New<MilestoneAbility>();
  node->Ability.Guid = "ROAR";
  track->Milestones[1].Nodes = {node};
  CreatureStaticData creature;
  RoundData& round = creature.RoundDataList.emplace_back();
  for (const char* ability : {"bite", "roar"}) {
    round.AbilityListData.push_back(New<AbilityItem>());
    round.AbilityListData.back()->Ability.Guid = ability;
  }
  round.SwapInAbilityData = New<RevengeAbilityItem>();
  round.SwapInAbilityData.As<RevengeAbilityItem>()->RevengeAbility.Guid = "fury";
  EXPECT_EQ(creature.GetAbilityListData(0, -1).size(), 2u) << "without a track";
  creature.Milestone.Guid = "track";
  EXPECT_EQ(creature.GetAbilityListData(0, 0), std::vector{round.AbilityListData[0]});
  EXPECT_EQ(creature.GetAbilityListData(0, 1), round.AbilityListData);
  EXPECT_TRUE(creature.GetAbilityListData(1, 1).empty());
  EXPECT_FALSE(creature.UsesAbility("roar", 0));
  EXPECT_TRUE(creature.UsesAbility("roar", 1));
  EXPECT_TRUE(creature.UsesAbility("fury", 0));
  EXPECT_EQ(creature.GetAbilityItem("roar"), round.AbilityListData[1]);
}

TEST_F(CreaturesTest, ASpeciesReportsAbilitiesAndBehavioursThatDoNotExist) {
  _data.Add("bite", New<AbilityStaticData>())->BehaviorList.emplace_back().Behavior.Guid = "hit";
  _data.Add("hit", New<BehaviorDamageBasicData>());
  _data.Add("roar", New<AbilityStaticData>())->BehaviorList.emplace_back();
  _data.Add("spikes", New<ReactivePassiveStaticData>());
  CreatureStaticData creature;
  RoundData& round = creature.RoundDataList.emplace_back();
  const auto bite = New<ThresholdAbilityItem>();
  bite->Ability.Guid = "bite";
  round.AbilityListData = {bite};
  EXPECT_TRUE(creature.IsValid(""));
  bite->OverrideThresholdAbility.Guid = "roar";
  EXPECT_FALSE(creature.IsValid("")) << "its behaviour has no link";
  bite->OverrideThresholdAbility.Guid = "";
  round.SwapInAbilityData = New<AbilityItem>();
  EXPECT_FALSE(creature.IsValid(""));
  round.SwapInAbilityData = nullptr;
  round.ReactivePassiveListData.emplace_back("spikes");
  EXPECT_FALSE(creature.IsValid("")) << "it has no ability";
}

TEST_F(CreaturesTest, RoundsWithoutStatsHaveTheDefaultOnes) {
  _data.Add("strong", New<CreatureAttributesData>())->HealthPoint = 5000;
  CreatureStaticData creature;
  creature.RoundDataList.resize(2);
  creature.RoundDataList[0].AttributeData.Guid = "strong";
  EXPECT_EQ(creature.GetTotalHp(), 5000 + 3200);
  EXPECT_EQ(creature.GetHp(2), 0);
  EXPECT_EQ(creature.GetAttribute(2)->HealthPoint, 3200);
}

TEST_F(CreaturesTest, ASkinChangesTheModelWhereItHasOne) {
  const AssetIdentifier usual("creature000fallbackbattle", "Creature_Fallback_Battle.object",
                              BundleSource::StreamingAssets);
  const auto skin = _data.Add("gold", New<CreatureSkinData>());
  _data.AddAsset("gold-battle", "GoldRex.object");
  CreatureStaticData creature;
  creature.SkinList.emplace_back("gold");
  EXPECT_EQ(creature.GetCreatureSkinAsset("gold", CreatureType::Battle), usual) << "the skin has no model";
  skin->BattleTemplate.Guid = "gold-battle";
  const AssetIdentifier gold = *skin->BattleTemplate.Get();
  EXPECT_EQ(creature.GetCreatureSkinAsset("gold", CreatureType::Battle), gold);
  EXPECT_EQ(creature.GetCreatureSkinAsset("lost", CreatureType::Battle), usual);
  EXPECT_EQ(creature.GetCreatureSkinAsset(CreatureType::Battle), usual) << "the player chose none";
  _data.Skins[&creature] = "gold";
  EXPECT_EQ(creature.GetCreatureSkinAsset(CreatureType::Battle), gold);
  EXPECT_EQ(creature.GetCreatureSkinIcon(), creature.GetIcon()) << "the skin has no card";
  _data.SkinsSwitchedOff = true;
  EXPECT_EQ(creature.GetCreatureSkinAsset(CreatureType::Battle), usual);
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

TEST_F(CreaturesTest, LevelsOfARarityHaveTheirPower) {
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
