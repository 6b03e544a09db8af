#include "features/constraints/constraints.h"

#include <gtest/gtest.h>

#include "data/framework/memory_data.h"
#include "data/records/abilities/ability_item.h"
#include "data/records/creatures/creature_attributes_data.h"
#include "data/records/creatures/creature_class.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/tokens.h"
#include "engine/scene/world.h"

namespace Zal {
namespace {

using enum ConstraintBaseData::ConstraintOperatorEnum;

struct FakeCreature : ICreature {
  Ptr<CreatureStaticData> Species;
  int32_t Level = 10;

  Ptr<CreatureStaticData> GetSpecies() const override { return Species; }
  int32_t GetLevel() const override { return Level; }
  void SetLevel(int32_t level) override { Level = level; }
  int64_t GetAepAmount(int32_t) const override { return 0; }
  void SetAepPoints(int32_t, int64_t) override {}
  void AddMetadataEntry(const std::string&, int32_t) override {}
  void SetHpState(const Ptr<CreatureHpState>&) override {}
};

// A rare creature of level 10, with a critical chance of 0.2505 and a resistance to stuns of 0.5.
class ConstraintsTest : public testing::Test {
 protected:
  ConstraintsTest() {
    int32_t order = 0;
    for (const char* rarity : {"common", "rare", "epic"}) {
      const auto record = _data.Add(rarity, New<RarityStaticData>());
      record->OrderingPriority = ++order;
      for (int32_t level = 1; level <= 20; level++) record->LabEvolutionTable.emplace_back().Level = level;
    }
    for (const char* name : {"fire", "water"}) {
      const auto record = _data.Add(name, New<CreatureClass>());
      record->DevName = record->NameLocId = name;
      record->Elements = {DataLink<ClassElement>(std::string(name) + "_element")};
    }
    _creature.Species = _data
                            .AddText<CreatureStaticData>("rex", R"({"r": {"guid": "rare"}, "rl": [{
        "att": {"guid": "stats"}, "al": [{"$type": "AbIt", "ai": {"guid": "bite"}}]}]})")
                            .Get();
    const auto stats = _data.Add("stats", New<CreatureAttributesData>());
    stats->CriticalHitChance = 0.2505f;
    stats->ResistanceStun = 0.5f;
    _creature.Species->CreatureClassLink = DataLink<CreatureClass>("both");
    _data.Add("both", New<CreatureClass>())->Elements = {DataLink<ClassElement>("fire_element"),
                                                         DataLink<ClassElement>("earth_element")};
  }

  template <class T>
  bool Admits(const T& constraint) const {
    return constraint.IsCreatureValidForConstraint(_creature);
  }
  bool AdmitsLevel(ConstraintOperator op, int32_t level) const {
    LevelConstraint constraint;
    constraint.Operator = op;
    constraint.Level = level;
    return Admits(constraint);
  }
  bool AdmitsRarity(ConstraintOperator op, std::vector<const char*> rarities) const {
    RarityConstraint constraint;
    constraint.Operator = op;
    for (const char* rarity : rarities) constraint.Rarities.emplace_back(std::string(rarity));
    return Admits(constraint);
  }
  bool AdmitsCriticalChance(ConstraintOperator op, float chance) const {
    StatConstraint constraint;
    constraint.Operator = op;
    constraint.Value = chance;
    constraint.Type = StatConstraint::StatType::CriticalChance;
    return Admits(constraint);
  }

  Engine::World _world;
  MemoryData _data{RegisterAbilityRecords, RegisterCreatureRecords};
  FakeCreature _creature;
};

TEST_F(ConstraintsTest, CompareLevels) {
  EXPECT_FALSE(AdmitsLevel(Greater, 10));
  EXPECT_TRUE(AdmitsLevel(Greater, 9));
  EXPECT_TRUE(AdmitsLevel(LowerOrEqual, 10));
  EXPECT_FALSE(AdmitsLevel(NonEqual, 10));
}

TEST_F(ConstraintsTest, CompareRaritiesWithTheEasiestOfSeveral) {
  EXPECT_TRUE(AdmitsRarity(Greater, {"epic", "common"}));
  EXPECT_TRUE(AdmitsRarity(Lower, {"common", "epic"}));
  EXPECT_TRUE(AdmitsRarity(Equal, {"common", "rare"}));
  EXPECT_FALSE(AdmitsRarity(NonEqual, {"common", "rare"}));
  EXPECT_FALSE(AdmitsRarity(GreaterOrEqual, {"epic"}));
}

TEST_F(ConstraintsTest, MeasuredValuesAreEqualWhenTheyAreClose) {
  EXPECT_TRUE(AdmitsCriticalChance(Equal, 0.25f));
  EXPECT_FALSE(AdmitsCriticalChance(Equal, 0.248f));
  EXPECT_TRUE(AdmitsCriticalChance(GreaterOrEqual, 0.251f));
  EXPECT_FALSE(AdmitsCriticalChance(Lower, 0.25f));
  ResistanceConstraint resistance;
  resistance.Operator = GreaterOrEqual;
  resistance.Value = 0.5f;
  EXPECT_TRUE(Admits(resistance));
  resistance.Type = ResistanceConstraint::ResistanceType::ResistanceAffliction;
  EXPECT_FALSE(Admits(resistance)) << "which no creature has";
}

TEST_F(ConstraintsTest, AskForOneOfTheClassesWithAllItsElements) {
  ClassConstraint constraint;
  constraint.Classes = {DataLink<CreatureClass>("water")};
  EXPECT_FALSE(Admits(constraint));
  constraint.Classes.emplace_back(std::string("fire"));
  EXPECT_TRUE(Admits(constraint));
  constraint.Operator = NonEqual;
  EXPECT_FALSE(Admits(constraint));
  EXPECT_TRUE(constraint.GetConstraintTextLocalizedKey().ends_with(" Water, Fire"));
}

TEST_F(ConstraintsTest, AskForOneOfTheAbilities) {
  AbilityConstraint constraint;
  EXPECT_FALSE(Admits(constraint));
  constraint.Abilities = {DataLink<AbilityStaticData>("sing"), DataLink<AbilityStaticData>("bite")};
  EXPECT_TRUE(Admits(constraint));
}

TEST_F(ConstraintsTest, AreMadeOfRecordsAndFoundAgain) {
  const auto data = New<LevelConstraintData>();
  data->LevelValue = 5;
  const std::vector list{ConstraintHelper::MakeConstraint(data)};
  ASSERT_TRUE(list.front());
  EXPECT_TRUE(ConstraintHelper::DoesConstraintExistInList(ConstraintHelper::MakeConstraint(data), list));
  data->ConstraintOperator = Lower;
  EXPECT_FALSE(ConstraintHelper::DoesConstraintExistInList(ConstraintHelper::MakeConstraint(data), list));
}

}  // namespace
}  // namespace Zal
