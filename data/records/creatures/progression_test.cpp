#include <gmock/gmock.h>

#include "base/localisation/localization_manager.h"
#include "core/logging/log_handler.h"
#include "data/framework/memory_data.h"
#include "data/records/abilities/ability_item.h"
#include "data/records/abilities/ability_static_data.h"
#include "data/records/battles/reactive_passive_static_data.h"
#include "data/records/creatures/creature_attributes_data.h"
#include "data/records/creatures/creature_attributes_distribution_data.h"
#include "data/records/creatures/creature_max_level_config.h"
#include "data/records/creatures/creature_milestone_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/prestige_benefits.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/tokens.h"
#include "engine/core/listeners.h"
#include "engine/scene/world.h"

namespace Zal {
namespace {

using testing::ElementsAre;
using testing::Pair;

class ProgressionTest : public testing::Test {
 protected:
  ProgressionTest() {
    _listeners.Add(LogHandler::OnLogError,
                   [this](const std::string&, const std::string& message) { _errors.push_back(message); });
    _world.AddObject("Localisation").Add<Orvex::LocalizationManager>().Load(R"({"IDS_PERCENT": "{0}%"})");
  }

  template <class Item = AbilityItem>
  static Ptr<AbilityItem> ItemOf(const std::string& ability) {
    auto item = New<Item>();
    item->Ability.Guid = ability;
    return item;
  }

  Engine::World _world;
  MemoryData _data{RegisterAbilityRecords, RegisterBattleRecords, RegisterCreatureRecords,
                   RegisterResourceRecords};
  std::vector<std::string> _errors;
  Engine::Listeners _listeners;
};

TEST_F(ProgressionTest, ATierIsReadWithItsNodesAndShownByTheFirstThatIsNoPassive) {
  const auto milestones =
      _data
          .AddText<CreatureMilestoneData>("track", R"({"mln": [{"$type": "MiNDa, x", "cl": 20, "msn": [
    {"$type": "MiNbPaDa, x", "ap": {"$type": "[PaStDa]@, x", "guid": "thorns", "TypeName": "PaStDa"}},
    {"$type": "MiNbFlStDa, x", "fst": "ResistanceStun", "fs": 5000000},
    {"$type": "MiNbInStDa, x", "ist": "Speed", "is": 25}]}]})")
          .Get();
  ASSERT_EQ(milestones->Milestones.size(), 1u);
  const MilestoneNode& tier = milestones->Milestones[0];
  ASSERT_EQ(tier.Nodes.size(), 3u);
  EXPECT_EQ(tier.Nodes[0]->GetGuid(), "thorns");
  const Ptr<MilestoneBaseNode> first = tier.GetFirstNode();
  ASSERT_EQ(first, tier.Nodes[1]);
  EXPECT_EQ(first->GetName(), "+ 50%");
  EXPECT_EQ(first->GetIcon(), AssetIdentifier("battlecommon", "Icon_Resistance_Resist_Stun.png"));
  first.As<MilestoneFloatAttribute>()->Value = 1;
  EXPECT_EQ(first->GetIcon(), AssetIdentifier("battlecommon", "Icon_Resistance_Immune_Stun.png"));
  EXPECT_EQ(tier.Nodes[2]->GetName(), "+ 25");
  EXPECT_EQ(tier.Nodes[2]->GetIcon(), AssetIdentifier("global", "Icon_Stats_HitSpeed.png"));
}

TEST_F(ProgressionTest, ANodeFindsTheItemByWhichTheSpeciesCarriesIt) {
  const auto reactive = _data.Add("parry", New<ReactivePassiveStaticData>());
  reactive->Ability = ItemOf("parry-strike");
  CreatureStaticData creature;
  RoundData& round = creature.RoundDataList.emplace_back();
  round.AbilityListData = {nullptr, ItemOf<ThresholdAbilityItem>("roar")};  // data may hold an empty entry
  round.SwapInAbilityData = ItemOf("dash");
  round.ReactivePassiveListData.emplace_back("parry");

  MilestoneAbility ability;
  ability.Ability.Guid = "roar";
  EXPECT_EQ(ability.GetAbilityItem(creature), round.AbilityListData[1]);
  EXPECT_TRUE(ability.IsMilestoneAbilityItemType<ThresholdAbilityItem>(creature));
  EXPECT_FALSE(ability.IsMilestoneAbilityItemType<RevengeAbilityItem>(creature));
  MilestoneReactive reactiveNode;
  reactiveNode.Reactive.Guid = "parry";
  EXPECT_EQ(reactiveNode.GetAbilityItem(creature), reactive->Ability);
  MilestoneSwapIn swapIn;
  swapIn.SwapIn.Guid = "dash";
  EXPECT_EQ(swapIn.GetAbilityItem(creature), round.SwapInAbilityData);

  ability.Ability.Guid = "unknown";
  EXPECT_EQ(ability.GetAbilityItem(creature), nullptr);
  EXPECT_TRUE(_errors.empty()) << "other abilities are no fault";
  swapIn.SwapIn.Guid = "bite";
  EXPECT_EQ(swapIn.GetAbilityItem(creature), nullptr);
  EXPECT_THAT(_errors, ElementsAre("Ability Item of type Swap In was not found on creature"));
}

TEST_F(ProgressionTest, ATierIsLockedByTheCreaturesLevelOrByEarlierTiers) {
  CreatureMilestoneData track;
  for (const std::string guid : {"claw", "shell", "roar"}) {
    MilestoneNode& tier = track.Milestones.emplace_back();
    tier.CreatureLevel = 5 + 5 * static_cast<int32_t>(track.Milestones.size());
    const auto node = New<MilestoneAbility>();
    node->Ability = DataLink<AbilityStaticData>(guid);
    tier.Nodes.push_back(node);
  }
  const struct {
    std::string Guid;
    int32_t Milestone, Level;
    MilestoneState State;
    int32_t Requirement, Index;
  } cases[] = {
      {"strike", -1, 1, MilestoneState::AVAILABLE, 0, -1},
      {"CLAW", 0, 12, MilestoneState::AVAILABLE, 0, 0},
      {"shell", 0, 17, MilestoneState::UNLOCKED, 0, 1},
      {"roar", 0, 20, MilestoneState::MILESTONE_LOCKED, 20, 2},
      {"roar", 1, 12, MilestoneState::CREATURELEVEL_LOCKED, 20, 2},
  };
  for (const auto& example : cases) {
    const LockedDetails details = track.GetLockedDetails(example.Guid, example.Milestone, example.Level);
    EXPECT_EQ(details.State, example.State) << example.Guid;
    EXPECT_EQ(details.CreatureLevelRequirement, example.Requirement);
    EXPECT_EQ(details.Index, example.Index);
  }
}

TEST_F(ProgressionTest, PrestigeBenefitsAreWordedForThePlayer) {
  StatsEnhanceBenefitData stat;
  stat.StatType = AepTierData::AttributeType::Health;
  for (const auto& [factor, expected] : {std::pair(1.25f, "+ 25%"), {1.05f, "+ 5%"}, {1.125f, "+ 12.5%"}}) {
    stat.BonusPercentage = factor;
    EXPECT_EQ(stat.GetBenefitValue(), expected);
  }
  stat.StatType = AepTierData::AttributeType::Speed;
  stat.BonusPercentage = 4;
  EXPECT_EQ(stat.GetBenefitValue(), "+ 4");

  ResistanceBenefitData resistance;
  resistance.BonusPercentage = 0.15f;
  EXPECT_EQ(resistance.GetBenefitValue(), "+ 15%");
  resistance.BonusPercentage = 1;
  resistance.ResistanceType = ResistanceConstraintData::ResistanceTypeEnum::Taunt;
  EXPECT_EQ(resistance.GetBenefitIcon(), AssetIdentifier("battlecommon", "Icon_Resistance_Immune_Taunt.png"));
  resistance.ResistanceType = ResistanceConstraintData::ResistanceTypeEnum::ResistanceDaze;
  EXPECT_EQ(resistance.GetBenefitIcon(), std::nullopt);
}

TEST_F(ProgressionTest, StatTokensAreEarnedByLevelAndSpentByStatLevel) {
  StatTokensPerCreatureLevelData earned;
  earned.StatTokensStepInfo = {5, 6};
  EXPECT_EQ(earned.GetStatTokenOnCreatureLevel(1), 5);
  EXPECT_EQ(earned.GetStatTokenOnCreatureLevel(0), 0);
  EXPECT_EQ(earned.GetStatTokenOnCreatureLevel(3), 0);

  StatTokensCostData cost;
  cost.GenericTokensRequired = 2;
  cost.GenericLevelUpCost = {New<ResourceCost>()};
  cost.Level.resize(2);
  cost.Level[0].CurrentStatLevel = 7;
  cost.Level[1].CurrentStatLevel = 8;
  cost.Level[1].OverrideTokensRequired = 3;
  cost.Level[1].OverrideLevelUpCost = {New<ResourceCost>()};
  EXPECT_EQ(cost.GetTokensRequiredForStatLevel(7), 2) << "0 overrides nothing";
  EXPECT_EQ(cost.GetLevelUpCostForStatLevel(7), cost.GenericLevelUpCost);
  EXPECT_EQ(cost.GetTokensRequiredForStatLevel(8), 3);
  EXPECT_EQ(cost.GetLevelUpCostForStatLevel(8), cost.Level[1].OverrideLevelUpCost);
}

TEST_F(ProgressionTest, OnlyResistancesThatHelpAreListed) {
  CreatureAttributesData attributes;
  attributes.ResistanceStun = 0.5f;
  attributes.ResistanceDaze = 1;
  EXPECT_THAT(attributes.GetResistances(), ElementsAre(Pair("Stun", 0.5f), Pair("Daze", 1.0f)));
  EXPECT_EQ(DataLink<CreatureAttributesData>().GetOrDefault()->HealthPoint, 3200);
}

TEST_F(ProgressionTest, ASpeciesGoesAsHighAsItsRarityAndTheGameAllow) {
  const auto rarity = _data.Add("rare", New<RarityStaticData>());
  auto creature = New<CreatureStaticData>();
  creature->RarityData.Guid = "rare";
  rarity->LabEvolutionTable.resize(40);
  EXPECT_EQ(CreatureMaxLevelConfig::GetMaxLevel(creature), 30) << "without a configuration";
  auto config = New<CreatureMaxLevelConfig>();
  config->CreatureMaxLevel = 35;
  _data.Configure(config);
  EXPECT_EQ(CreatureMaxLevelConfig::GetMaxLevel(creature), 35);
  EXPECT_EQ(CreatureMaxLevelConfig::GetMaxLevel(nullptr), 35);
  rarity->LabEvolutionTable.resize(25);
  EXPECT_EQ(CreatureMaxLevelConfig::GetMaxLevel(creature), 25);
  rarity->LabEvolutionTable.clear();
  EXPECT_EQ(CreatureMaxLevelConfig::GetMaxLevel(creature), 35) << "no table limits nothing";
}

}  // namespace
}  // namespace Zal
