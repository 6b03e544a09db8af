#include <gmock/gmock.h>

#include "core/logging/log_handler.h"
#include "data/framework/memory_data.h"
#include "data/records/battles/aep_tier.h"
#include "data/records/battles/pve_battle_data.h"
#include "data/records/battles/tournament_rule_data.h"
#include "data/records/creatures/creature_class.h"
#include "data/records/creatures/creature_hp_state.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/creatures/recipe.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "data/records/tokens.h"
#include "engine/core/listeners.h"

namespace Zal {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

struct FakeCreature : ICreature {
  Ptr<CreatureStaticData> Species = New<CreatureStaticData>();
  int32_t Level = 1;
  std::map<int32_t, int64_t> Boosts;
  std::map<std::string, int32_t> Notes;
  Ptr<CreatureHpState> Health;

  Ptr<CreatureStaticData> GetSpecies() const override { return Species; }
  int32_t GetLevel() const override { return Level; }
  void SetLevel(int32_t level) override { Level = level; }
  int64_t GetAepAmount(int32_t type) const override { return Boosts.contains(type) ? Boosts.at(type) : 0; }
  void SetAepPoints(int32_t type, int64_t amount) override { Boosts[type] = amount; }
  void AddMetadataEntry(const std::string& key, int32_t value) override { Notes[key] = value; }
  void SetHpState(const Ptr<CreatureHpState>& state) override { Health = state; }
};

// Admits creatures from the level that the record says.
struct FakeConstraint : IConstraint {
  explicit FakeConstraint(int32_t level) : Level(level) {}
  const int32_t Level;

  bool IsValid(const std::string&) const override { return true; }
  bool IsCreatureValidForConstraint(const ICreature& creature) const override {
    return creature.GetLevel() >= Level;
  }
  std::string GetConstraintTextLocalizedKey() const override { return ""; }
};

class BattleData : public MemoryData {
 public:
  using MemoryData::MemoryData;
  Ptr<IConstraint> MakeConstraint(const Ptr<ConstraintBaseData>& data) const override {
    const auto level = data.As<LevelConstraintData>();
    return New<FakeConstraint>(level ? level->LevelValue : 10);
  }
  Ptr<ICreature> NewCreature(const std::string&, int32_t level) const override {
    auto creature = New<FakeCreature>();
    creature->Level = level;
    return creature;
  }
};

class BattleRulesTest : public testing::Test {
 protected:
  BattleRulesTest() {
    const auto into = [](std::vector<std::string>& messages) {
      return [&messages](const std::string&, const std::string& message) { messages.push_back(message); };
    };
    _listeners.Add(LogHandler::OnLogError, into(_errors));
    _listeners.Add(LogHandler::OnLogWarning, into(_warnings));
  }

  // Levels at 10, 30 and 60 points, for attack.
  void ConfigureBoosts() {
    const auto tier = _data.Add("tier", New<AepTierPercentageData>());
    for (const int32_t amount : {0, 10, 20, 30}) tier->PercentageList.emplace_back().Amount = amount;
    auto config = New<AepConfigurationData>();
    config->AepTierDataList.emplace_back().AepTier.Guid = "tier";
    _data.Configure(config);
  }
  Ptr<FakeCreature> CreatureOfRarity(const std::string& rarity, int32_t level) {
    _data.Add(rarity, New<RarityStaticData>())->DevName = rarity;
    auto creature = New<FakeCreature>();
    creature->Species->RarityData.Guid = rarity;
    creature->Level = level;
    return creature;
  }

  BattleData _data{RegisterAbilityRecords, RegisterBattleRecords, RegisterCreatureRecords,
                   RegisterResourceRecords};
  std::vector<std::string> _errors, _warnings;
  Engine::Listeners _listeners;
};

constexpr auto ATTACK = static_cast<int32_t>(SorvelResourceType::AEP_Attack);

TEST_F(BattleRulesTest, PointsReachLevelsOfATierTable) {
  AepTierAdditionData table;
  EXPECT_EQ(table.GetTierLevelInformation(1), std::nullopt);
  for (const int32_t amount : {5, 100, 200, 400}) {
    table.AdditionList.emplace_back().Amount = amount;
    table.AdditionList.back().Bonus = amount / 10;
    table.AdditionList.back().RefundAmount = amount / 2;
  }
  const struct {
    int64_t Points;
    TierLevelInformation Expected;
  } cases[] = {{-1, {0, -1, 0, 100, 0, 0, 10, 0}},       {0, {0, 0, 0, 100, 0, 0, 10, 0}},
               {100, {1, 0, 100, 200, 10, 0, 20, 50}},   {150, {2, -150, 200, 400, 20, 10, 40, 100}},
               {300, {2, 0, 200, 400, 20, 10, 40, 100}}, {301, {3, -1, 400, -1, 40, 20, -1, 200}}};
  for (const auto& example : cases) {
    EXPECT_EQ(table.GetTierLevelInformation(example.Points), example.Expected) << example.Points;
  }
  EXPECT_EQ(table.GetMaxLevel(), 3);
  EXPECT_EQ(table.ComputeMaxPoints(), 705);
  EXPECT_EQ(table.ComputeTotalCostToCurrentLevel(1), 105);
  EXPECT_EQ(table.ComputeTotalCostToCurrentLevel(-1), 0);
  EXPECT_EQ(table.GetPointsForLevel(2), 300);
  EXPECT_EQ(table.GetPointsForLevel(9), 700);
}

TEST_F(BattleRulesTest, AClampLowersBoostsThatAreTooHigh) {
  ConfigureBoosts();
  AttackBoostClampModifierData clamp;
  clamp.MaxLevel = 2;
  FakeCreature creature;
  creature.Boosts[ATTACK] = 30;
  clamp.Apply(creature);
  EXPECT_THAT(creature.Notes, IsEmpty()) << "it is at the highest level that counts";
  creature.Boosts[ATTACK] = 60;
  clamp.Apply(creature);
  EXPECT_EQ(creature.Boosts[ATTACK], 30);
  EXPECT_THAT(creature.Notes, ElementsAre(Pair("AttackBoostClamped", 2)));
}

TEST_F(BattleRulesTest, ALevelClampRefusesRaritiesThatBeginAboveIt) {
  LevelClampModifierData clamp;
  clamp.MinLevel = 5;
  const struct {
    const char* Rarity;
    int32_t Level, MaxLevel;
    bool Admitted;
  } cases[] = {
      {"Epic", 20, 10, false}, {"Epic", 20, 11, true}, {"Common", 4, 30, false}, {"Common", 5, 1, true}};
  for (const auto& example : cases) {
    clamp.MaxLevel = example.MaxLevel;
    EXPECT_EQ(clamp.Filter(*CreatureOfRarity(example.Rarity, example.Level)), example.Admitted)
        << example.Rarity << example.MaxLevel;
  }
  clamp.MaxLevel = 20;
  for (const int32_t level : {18, 26}) {
    FakeCreature creature;
    creature.Level = level;
    clamp.Apply(creature);
    EXPECT_EQ(creature.Level, std::min(level, 20));
    EXPECT_THAT(creature.Notes, ElementsAre(Pair("LevelClamped", level)));
  }
}

TEST_F(BattleRulesTest, ThoseWhoFailAFilterLeaveTheTeam) {
  const auto rules = _data
                         .AddText<PVEBattleData>("battle", R"({"rdrd": {"$type": "RdRuDt, x", "cm": [
    {"$type": "AbClMoDa, x", "acd": {"$type": "PveTssAc, x"}}, null,
    {"$type": "StClMoDa, x", "scd": {"$type": "PveTssSc, x", "pvescso": "pscog"}}]}})")
                         .Get()
                         ->ModifiersData;
  ASSERT_TRUE(rules);
  std::vector team = {CreatureOfRarity("Rare", 10), CreatureOfRarity("Rare", 9),
                      CreatureOfRarity("Rare", 11)};
  const auto before = team;
  rules->FilterByModifier(team);
  EXPECT_THAT(team, ElementsAre(before[0], before[2]));
  EXPECT_EQ(rules->GetAllModifiers().size(), 2u);
  EXPECT_THAT(_errors, ElementsAre("ClampingRulesData:GetAllModifiers: Unhandled modifier"));
  EXPECT_FALSE(AbilityClampFilterData().Filter(*team[0])) << "a filter without its constraint admits nobody";
}

TEST_F(BattleRulesTest, ABattleEndsWhenASideHasNoMoreCreatures) {
  PVEBattleData battle;
  battle.Team = {New<PVEBattleCreature>(), nullptr, New<PVEBattleCreature>()};
  EXPECT_EQ(battle.GetBattleWinCount(), 2);
  battle.PlayerCreatureLimit = 4;
  EXPECT_EQ(_warnings.size(), 1u);
  EXPECT_EQ(battle.GetBattleLoseCount(), 4);
  EXPECT_EQ(_warnings.size(), 1u);
  _data.TeamSize = 3;
  EXPECT_EQ(battle.GetBattleLoseCount(), 3);
}

TEST_F(BattleRulesTest, ABattleReportsEveryProblem) {
  PVEBattleData battle;
  EXPECT_FALSE(battle.IsValid("Event:"));
  EXPECT_THAT(_errors, ElementsAre("Event: PVEBattleData: Team list is empty."));
  _errors.clear();
  _data.Add("rex", New<CreatureStaticData>());
  battle.Team = {New<PVEBattleCreature>()};
  battle.Team[0]->CreatureStaticData.Guid = "rex";
  EXPECT_TRUE(battle.IsValid("Event:"));
  battle.Team[0]->Level = 0;
  battle.Team[0]->AepSpeedTier = -1;
  EXPECT_FALSE(battle.IsValid("Event:"));
  EXPECT_THAT(_errors, ElementsAre("Event: PVEBattleCreature: Level is less than 1.",
                                   "Event: PVEBattleCreature: AepSpeedTier is less than 0.",
                                   "Event: PVEBattleData: Team Creature is invalid."));
}

TEST_F(BattleRulesTest, CreaturesOfOneEntryShareTheirHealth) {
  ConfigureBoosts();
  const auto entry = New<PVEBattleCreature>();
  entry->Level = 12;
  entry->AepAttackTier = 2;
  const auto first = PVEBattleCreature::CreateCreatureFromPVEBattleCreature(entry).As<FakeCreature>();
  const auto second = PVEBattleCreature::CreateCreatureFromPVEBattleCreature(entry).As<FakeCreature>();
  EXPECT_EQ(first->Level, 12);
  EXPECT_EQ(first->Boosts[ATTACK], 30);
  ASSERT_TRUE(first->Health);
  EXPECT_EQ(first->Health, second->Health);
  EXPECT_EQ(PVEBattleCreature::CreateCreatureFromPVEBattleCreature(nullptr), nullptr);
}

TEST_F(BattleRulesTest, ASlotPassesOverConstraintsThatItDoesNotKnow) {
  TeamSelectSlotData slot;
  slot.Constraints = {New<LevelConstraintData>(), nullptr, New<StatConstraintData>()};
  EXPECT_EQ(slot.GetConstraints().size(), 2u);
  EXPECT_THAT(_errors, ElementsAre("TeamSelectSlotData:ConvertConstraints: Unhandled constraint."));
  EXPECT_THAT(slot.GetRecommendations(), IsEmpty());
}

TEST_F(BattleRulesTest, TournamentsTellClassesApartByTheirElements) {
  const auto addClass = [this](const std::string& guid, std::initializer_list<const char*> elements) {
    const auto added = _data.Add(guid, New<CreatureClass>());
    added->DevName = guid;
    added->NameLocId = "IDS_" + guid;
    for (const char* element : elements) added->Elements.emplace_back(element);
  };
  addClass("ab", {"a", "b"});
  addClass("bc", {"b", "c"});
  addClass("c", {"c"});
  TournamentClassOnlyRuleData only;
  TournamentClassForbiddenRuleData forbidden;
  FakeCreature creature;
  creature.Species->CreatureClassLink.Guid = "bc";
  EXPECT_FALSE(only.IsCreatureValid(creature)) << "an empty list allows nothing";
  EXPECT_TRUE(forbidden.IsCreatureValid(creature));
  only.ClassAllowed.emplace_back("ab");
  forbidden.ClassForbidden.emplace_back("ab");
  EXPECT_TRUE(only.IsCreatureValid(creature));
  EXPECT_FALSE(forbidden.IsCreatureValid(creature));
  creature.Species->CreatureClassLink.Guid = "c";
  EXPECT_FALSE(only.IsCreatureValid(creature));
  only.ClassAllowed.emplace_back("c");
  EXPECT_EQ(only.AnalyticDetails(), "ClassOnly_ab_c");
  EXPECT_EQ(only.LongDescription(), "IDS_TOURNAMENT_CLASS_RULE_DESCIDS_ab, IDS_c");
}

TEST_F(BattleRulesTest, HybridsAreWhatRecipesResultIn) {
  const auto hybrid = CreatureOfRarity("Rare", 1);
  const auto omega = CreatureOfRarity("Omega", 1);
  const auto common = CreatureOfRarity("Common", 1);
  _data.Add("hybrid", hybrid->Species);
  _data.Add("recipe", New<Recipe>())->Result.Guid = "hybrid";
  const std::vector team = {hybrid, omega, common};
  EXPECT_THAT(TournamentHybridForbiddenRuleData().GetInvalidCreatures(team), ElementsAre(hybrid));
  EXPECT_THAT(TournamentHybridOnlyRuleData().GetInvalidCreatures(team), ElementsAre(common));
  TournamentRarityRuleData rarities;
  rarities.RaritiesAllowed.emplace_back("Omega");
  EXPECT_THAT(rarities.GetInvalidCreatures(team), ElementsAre(hybrid, common));
}

}  // namespace
}  // namespace Zal
