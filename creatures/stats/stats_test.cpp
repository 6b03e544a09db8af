#include <gtest/gtest.h>

#include "creatures/stats/creature_helper.h"
#include "creatures/stats/creature_prestige_helper.h"
#include "creatures/stats/creature_sorter.h"
#include "data/framework/memory_data.h"
#include "data/records/abilities/ability_item.h"
#include "data/records/creatures/creature_attributes_distribution_data.h"
#include "data/records/creatures/creature_max_level_config.h"
#include "data/records/creatures/creature_milestone_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/prestige_benefits.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/tokens.h"

namespace Zal {
namespace {

struct OwnCreature : Engine::Object, ICreature {
  Ptr<CreatureStaticData> GetSpecies() const override { return Species; }
  int32_t GetLevel() const override { return Level; }
  void SetLevel(int32_t level) override { Level = level; }
  int64_t GetAepAmount(int32_t) const override { return Boosts; }
  void SetAepPoints(int32_t, int64_t) override {}
  void AddMetadataEntry(const std::string&, int32_t) override {}
  void SetHpState(const Ptr<CreatureHpState>&) override {}
  int32_t GetPrestigeLevel() const override { return Prestige; }
  int32_t GetMilestoneLevel() const override { return Milestone; }
  std::unordered_map<EAttributeType, int32_t> GetStatLevels(int32_t) const override { return StatLevels; }
  int64_t GetDna() const override { return Dna; }
  int64_t GetMissingDnaForNextLevel() const override { return MissingDna; }
  bool HasBookmark() const override { return IsBookmarked; }
  bool IsOwned() const override { return Owned; }
  bool IsUnlockReady() const override { return UnlockReady; }
  bool IsInTeam() const override { return InTeam; }

  Ptr<CreatureStaticData> Species;
  int32_t Level = 1, Prestige = 0, Milestone = -1;
  int64_t Boosts = 0, Dna = 0, MissingDna = 0;
  std::unordered_map<EAttributeType, int32_t> StatLevels;
  bool IsBookmarked = false, Owned = true, UnlockReady = false, InTeam = false;
};

class CreatureStatsTest : public testing::Test, protected MemoryData {
 protected:
  CreatureStatsTest() : MemoryData([](TypeTokens&) { RegisterAllRecords(); }) {
    const auto rarity = Add("common", New<RarityStaticData>());
    for (const int32_t level : {1, 2, 3}) {
      rarity->LabEvolutionTable.emplace_back();
      rarity->LabEvolutionTable.back().Level = level;
      rarity->LabEvolutionTable.back().PowerCoef = 50.0f * static_cast<float>(level);
    }
    const auto base = Add("base", New<CreatureAttributesData>());
    base->HealthPoint = 1000;
    base->MinAttackPower = base->MaxAttackPower = 200;
    base->Speed = 100;
    base->Defence = 0.25f;
    base->ResistanceStun = 0.5f;
  }

  Ptr<OwnCreature> AddCreature(const std::string& name, int rounds = 1) {
    const auto species = Add(name, New<CreatureStaticData>());
    species->LocalizedKeyName = name;
    species->RarityData.Guid = "common";
    species->RoundDataList.resize(static_cast<size_t>(rounds));
    for (RoundData& round : species->RoundDataList) round.AttributeData.Guid = "base";
    const auto creature = New<OwnCreature>();
    creature->Species = species;
    _creatures.push_back(creature);
    return creature;
  }
  Ptr<ICreature> FindCreature(const CreatureStaticData& species) const override {
    for (const auto& creature : _creatures) {
      if (creature->Species.Get() == &species) return creature;
    }
    return nullptr;
  }

  std::vector<Ptr<OwnCreature>> _creatures;
};

TEST_F(CreatureStatsTest, LevelsGrowHealthAndAttackAndTheLastOneHasNoNext) {
  const auto creature = AddCreature("rex", 2);
  creature->Level = 2;
  Stats stats = CreatureHelper::CalculateStats(*creature);
  EXPECT_EQ(stats.HealthStat.Round, 1000);
  EXPECT_EQ(stats.HealthStat.Total, 2000);
  EXPECT_EQ(stats.HealthStat.NextLevel, 3000);
  EXPECT_EQ(stats.AttackStat.Attack, 200);
  EXPECT_EQ(stats.AttackStat.NextLevel, 300);
  EXPECT_EQ(stats.SpeedStat.Speed, 100);
  EXPECT_EQ(stats.SpeedStat.NextLevel, -1);
  EXPECT_TRUE(stats.SpeedStat.IsMaxLevel) << "There are no boosts to buy.";
  EXPECT_EQ(stats.Defense, 0.25f);

  const auto highest = New<CreatureMaxLevelConfig>();
  highest->CreatureMaxLevel = 3;
  Configure(highest);
  creature->Level = 5;
  stats = CreatureHelper::CalculateStats(*creature);
  EXPECT_EQ(stats.AttackStat.Attack, 300);
  EXPECT_EQ(stats.AttackStat.NextLevel, -1);
}

TEST_F(CreatureStatsTest, BoostsTokensMilestonesAndPrestigeAddUp) {
  const auto creature = AddCreature("rex");
  creature->Level = 2;
  const auto tier = Add("tier", New<AepTierPercentageData>());
  tier->PercentageList.resize(2);
  tier->PercentageList[1].Amount = 10;
  tier->PercentageList[1].Bonus = 1.5f;
  const auto boosts = New<AepConfigurationData>();
  boosts->AepTierDataList.resize(1);
  boosts->AepTierDataList[0].AepTier.Guid = "tier";  // of attack
  Configure(boosts);

  Add("gain", New<AttributesPerStatLevelData>())->Attack = 10;
  Add("distribution", New<CreatureAttributesDistributionData>())->AttributesPerStatLevel.Guid = "gain";
  creature->Species->Distribution.Guid = "distribution";
  creature->StatLevels = {{EAttributeType::Attack, 3}};

  const auto milestones = Add("milestones", New<CreatureMilestoneData>());
  milestones->Milestones.resize(2);
  for (MilestoneNode& tierNode : milestones->Milestones) {
    const auto attack = New<MilestoneIntAttribute>();
    attack->AttributeType = IntAttributeType::Attack;
    attack->Value = 35;
    const auto stun = New<MilestoneFloatAttribute>();
    stun->AttributeType = FloatAttributeType::ResistanceStun;
    stun->Value = 0.125f;
    tierNode.Nodes = {attack, stun};
  }
  creature->Species->Milestone.Guid = "milestones";
  creature->Milestone = 1;

  const auto prestige = Add("prestige", New<CreaturePrestigeConfigData>());
  for (int i = 0; i < 2; i++) {
    const auto benefit = New<StatsEnhanceBenefitData>();
    benefit->BonusPercentage = 2;
    const std::string guid = "prestige" + std::to_string(i);
    Add(guid, New<CreaturePrestigeLevelData>())->PrestigeBenefitData = benefit;
    prestige->PrestigeLevelList.emplace_back(guid);
  }
  creature->Species->PrestigeConfig.Guid = "prestige";

  // Base 200, tokens 30 and two milestones of 35 make 300.
  EXPECT_EQ(CreatureHelper::CalculateStats(*creature).AttackStat.Attack, 300);
  EXPECT_EQ(CreatureHelper::CalculateStats(*creature).AttackStat.NextAep, 450);
  EXPECT_EQ(CreatureHelper::CalculateStats(*creature).AttackStat.PointsNextLevel, 10);
  creature->Boosts = 10;
  EXPECT_EQ(CreatureHelper::CalculateStats(*creature).AttackStat.Attack, 450);
  EXPECT_EQ(CreatureHelper::CalculateStats(*creature).AttackStat.NextAep, -1);
  EXPECT_EQ(CreatureHelper::CalculateStats(*creature, {2, 1, 1}).AttackStat.Attack, 900);
  EXPECT_EQ(CreatureHelper::CalculateStats(*creature, {2, 9, 0}).AttackStat.Attack, 1590);

  const Attributes all = CreatureHelper::CalculateBasePlusAssignedAttributes(
      *creature, CreatureHelper::GetAssignedAndUnlockedAttributes(*creature, 2, 1));
  EXPECT_EQ(all.ValueOf(EAttributeType::Attack), 300);
  EXPECT_EQ(all.ValueOf(EAttributeType::ResistanceStun), 0.75f);
  EXPECT_EQ(all.ValueOf(EAttributeType::None), 0);
}

TEST_F(CreatureStatsTest, ResistancesCountWhateverGivesThem) {
  const auto creature = AddCreature("rex");
  const auto benefit = New<ResistanceBenefitData>();
  benefit->ResistanceType = ResistanceConstraintData::ResistanceTypeEnum::Rend;
  benefit->BonusPercentage = 0.25f;
  Add("level", New<CreaturePrestigeLevelData>())->PrestigeBenefitData = benefit;
  Add("prestige", New<CreaturePrestigeConfigData>())->PrestigeLevelList.emplace_back("level");
  creature->Species->PrestigeConfig.Guid = "prestige";
  const auto base = creature->Species->GetAttribute(0);
  using Zeros = CreatureHelper::Zeros;
  using List = CreatureHelper::Resistances;
  EXPECT_EQ(CreatureHelper::CalculateResistances(*creature, *base, 0, -1, Zeros::Leave),
            (List{{"Stun", 0.5f}}));
  EXPECT_EQ(CreatureHelper::CalculateResistances(*creature, *base, 1, -1, Zeros::Leave),
            (List{{"Stun", 0.5f}, {"Rend", 0.25f}}));
  EXPECT_EQ(CreatureHelper::CalculateResistances(*creature, *base, 0, -1, Zeros::Include).size(), 13u);
}

TEST_F(CreatureStatsTest, PrestigeBringsAnAbilityInPlaceOfOneThatIsChosen) {
  const auto species = New<CreatureStaticData>();
  species->RoundDataList.emplace_back();
  for (const char* ability : {"bite", "roar", "howl"}) {
    const auto item = New<AbilityItem>();
    item->Ability.Guid = ability;
    species->RoundDataList[0].AbilityListData.push_back(item);
  }
  const auto benefit = New<AbilitySwapBenefitData>();
  benefit->BonusAbility.Guid = "gust";
  Add("level", New<CreaturePrestigeLevelData>())->PrestigeBenefitData = benefit;
  Add("prestige", New<CreaturePrestigeConfigData>())->PrestigeLevelList.emplace_back("level");
  species->PrestigeConfig.Guid = "prestige";
  const auto abilitiesAt = [&](int32_t prestige, int32_t replaced = 0) {
    std::vector<std::string> guids;
    for (const auto& item : CreaturePrestigeHelper::GetAbilities(*species, 0, -1, prestige, replaced))
      guids.push_back(item->Ability.Guid);
    return guids;
  };
  using Guids = std::vector<std::string>;
  EXPECT_EQ(abilitiesAt(0, 2), (Guids{"bite", "roar", "howl"}));
  EXPECT_EQ(abilitiesAt(1), (Guids{"bite", "roar", "gust"}));
  EXPECT_EQ(abilitiesAt(1, 2), (Guids{"bite", "gust", "howl"}));
  EXPECT_EQ(abilitiesAt(1, 1), (Guids{"bite", "roar", "gust"})) << "the first one stays";
}

TEST_F(CreatureStatsTest, PassivesMayComeWithMilestonesAndPrestige) {
  const Ptr<CreatureStaticData> species = AddCreature("rex")->Species;
  const auto has = [&](int32_t prestige, int32_t milestone) {
    return CreatureHelper::HasAtLeastOnePassiveAbility(*species, prestige, milestone);
  };
  EXPECT_FALSE(has(0, 0));
  const auto benefit = New<NewPassiveBenefitData>();
  benefit->PassiveAbility.Guid = "armor";
  Add("level", New<CreaturePrestigeLevelData>())->PrestigeBenefitData = benefit;
  Add("prestige", New<CreaturePrestigeConfigData>())->PrestigeLevelList.emplace_back("level");
  species->PrestigeConfig.Guid = "prestige";
  EXPECT_FALSE(has(0, 0));
  EXPECT_TRUE(has(1, 0));

  species->RoundDataList[0].PassiveListData.emplace_back("thorns");
  const auto node = New<MilestonePassive>();
  node->Passive.Guid = "thorns";
  const auto milestones = Add("milestones", New<CreatureMilestoneData>());
  milestones->Milestones.resize(2);
  milestones->Milestones[1].Nodes = {node};
  species->Milestone.Guid = "milestones";
  EXPECT_FALSE(has(0, 0));
  EXPECT_TRUE(has(0, 1));
  EXPECT_TRUE(CreatureHelper::HasAtLeastOnePassiveAbility(*species));
}

class SorterTest : public CreatureStatsTest {
 protected:
  std::string Sorted(CreatureSorter::Keys keys) {
    auto species = GetSpecies();
    CreatureSorter::Sort(species, keys);
    return NamesOf(species);
  }
  static std::vector<Ptr<CreatureStaticData>> GetSpecies() {
    std::vector<Ptr<CreatureStaticData>> species;
    for (const auto& [_, one] : Zal::GetTable<CreatureStaticData>()) species.push_back(one);
    return species;
  }
  static std::string NamesOf(const std::vector<Ptr<CreatureStaticData>>& species) {
    std::string names;
    for (const auto& one : species) names += one->LocalizedKeyName + " ";
    return names;
  }
};

TEST_F(SorterTest, TheFirstKeyThatDiffersDecides) {
  AddCreature("ant")->Level = 2;
  AddCreature("Bee")->Level = 3;
  AddCreature("cow")->Level = 2;
  Add("dodo", New<CreatureStaticData>())->LocalizedKeyName = "dodo";  // the player has none
  _creatures[2]->Dna = 50;
  _creatures[0]->IsBookmarked = true;
  EXPECT_EQ(Sorted(CreatureSorter::BY_DEFAULT), "Bee ant cow dodo ");
  EXPECT_EQ(Sorted(CreatureSorter::BY_LEVEL), "Bee cow ant dodo ");
  EXPECT_EQ(Sorted(CreatureSorter::BY_NAME), "ant Bee cow dodo ");
  EXPECT_EQ(Sorted(CreatureSorter::BY_ATTACK), "Bee ant cow dodo ");
  EXPECT_EQ(Sorted(CreatureSorter::BY_BASIC_HEALTH), "Bee ant cow dodo ");
  EXPECT_EQ(Sorted(CreatureSorter::BY_BOOKMARK), "ant Bee cow dodo ");
  _creatures[0]->Dna = 40;
  _creatures[0]->MissingDna = 5;
  _creatures[2]->MissingDna = 9;
  EXPECT_EQ(Sorted(CreatureSorter::NOT_COLLECTED), "ant cow Bee dodo ")
      << "With some DNA, the one that lacks less comes first.";
}

TEST_F(SorterTest, TheRosterShowsTheTeamFirstAndWhatCanBeMade) {
  AddCreature("collected");
  AddCreature("team")->InTeam = true;
  AddCreature("found")->Owned = false;
  const auto ready = AddCreature("ready");
  ready->Owned = false;
  ready->UnlockReady = true;
  Add("unknown", New<CreatureStaticData>())->LocalizedKeyName = "unknown";
  auto species = GetSpecies();
  CreatureSorter::Roster roster;
  CreatureSorter::SortByRosterLoadOrder(species, roster);
  EXPECT_EQ(NamesOf(species), "team ready collected found unknown ");

  roster.IsCreateSectionCollapsed = true;
  roster.IsFiltered = [](const auto&) { return true; };
  EXPECT_EQ(CreatureSorter::GetRosterOrderState(*_creatures[0]->Species, roster), RosterOrder::Undiscovered);
  EXPECT_EQ(CreatureSorter::GetRosterOrderState(*_creatures[1]->Species, roster), RosterOrder::Team);
  roster.IsFiltered = nullptr;
  EXPECT_EQ(CreatureSorter::GetRosterOrderState(*ready->Species, roster), RosterOrder::Undiscovered);
}

}  // namespace
}  // namespace Zal
