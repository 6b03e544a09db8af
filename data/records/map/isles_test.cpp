/*
 * Tests the records of trial isles, and the costs of reviving and of expedition drones, against
 * records held in memory. The fixture supplies a world, the data store, five creatures and a list
 * that collects logged errors. Tests add records under short guids or parse them from text, then
 * compare results and the exact messages. Because the errors pile up within a test, some tests
 * clear them before the next step.
 */
#include <gmock/gmock.h>

#include "base/localisation/localization_manager.h"
#include "core/logging/log_handler.h"
#include "data/framework/memory_data.h"
#include "data/records/battles/constraint_kinds.h"
#include "data/records/creatures/creature_max_level_config.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/map/expedition_drone_config.h"
#include "data/records/map/isle_battle_data.h"
#include "data/records/map/isle_config.h"
#include "data/records/map/isle_data.h"
#include "data/records/map/isle_node_data.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/tokens.h"
#include "engine/core/listeners.h"
#include "engine/scene/world.h"

namespace Zal {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class IslesTest : public testing::Test {
 protected:
  // Collects the messages of logged errors, and adds the creatures that tests link to by the guids
  // a to e.
  IslesTest() {
    _listeners.Add(LogHandler::OnLogError,
                   [this](const std::string&, const std::string& message) { _errors.push_back(message); });
    for (const char* guid : {"a", "b", "c", "d", "e"}) _data.Add(guid, New<CreatureStaticData>());
  }

  // Makes an objective with a default requirement of the given type, which is enough where just
  // its kind matters.
  template <class Requirement>
  static Ptr<IOTSpecialObjectiveData> Objective() {
    const auto objective = New<IOTSpecialObjectiveData>();
    objective->SpecialObjectiveRequirementData = New<Requirement>();
    return objective;
  }

  Engine::World _world;
  MemoryData _data{RegisterBattleRecords, RegisterCreatureRecords, RegisterMapRecords,
                   RegisterResourceRecords, RegisterStoreRecords};
  std::vector<std::string> _errors;
  // Declared after _errors and so destroyed before it, as the callback writes to that list.
  Engine::Listeners _listeners;
};

TEST_F(IslesTest, TheObjectivesOfATierMustDiffer) {
  using Dna = DroneCollectDnaRequirement;
  using FewDartsDna = DroneCollectDnaLimitedDartsRequirement;
  using InARow = DroneConsecutiveDirectHitsRequirement;
  using Hits = DroneDirectHitsRequirement;
  using FewDartsHits = DroneDirectHitsLimitedDartsRequirement;
  // The order matters: rows and columns of the table below follow it.
  const Ptr<IOTSpecialObjectiveData> ALL[] = {Objective<Dna>(), Objective<FewDartsDna>(), Objective<InARow>(),
                                              Objective<Hits>(), Objective<FewDartsHits>()};
  // The row is the first objective and the column the second. Row 0, \"00111\", lets plain DNA go
  // with the last three kinds. The diagonal is 0 because equal kinds are refused, and the table is
  // symmetric because order makes no difference.
  const char* const ALLOWED[] = {"00111", "00011", "10011", "11100", "11100"};
  DroneNodeTierData tier;
  // Without a reward the tier would fail an earlier check, and the pairs would not be reached.
  tier.RewardList = {New<CampaignMissionRewardWrapper>()};
  for (size_t first = 0; first < 5; first++) {
    for (size_t second = 0; second < 5; second++) {
      tier.DroneRequirements = {ALL[first], ALL[second]};
      EXPECT_EQ(tier.IsValid("n"), ALLOWED[first][second] == '1') << first << ' ' << second;
    }
  }
  // The first error comes from the pair 0 0, two DNA objectives.
  EXPECT_EQ(_errors.front(),
            "ERROR: Drone node tier belonging to node n contains an invalid combination of requirements.");
}

TEST_F(IslesTest, AHuntReportsEachBadTier) {
  // The type name in the text selects a drone node, although the record is read as the abstract
  // IsleNodeData.
  const auto node = _data
                        .AddText<IsleNodeData>("hunt", R"({"$type": "DrNoDa, x", "id": "n7",
    "cd": {"guid": "a"}, "t": [{"guid": "t1"}, {"guid": "t2"}], "ono": [{"guid": "hello"}]})")
                        .Get();
  // Has neither requirements nor rewards, so it fails the first check of a tier.
  _data.Add("t1", New<DroneNodeTierData>());
  const auto crowded = _data.Add("t2", New<DroneNodeTierData>());
  // With a reward the tier gets past the emptiness check and fails on its three requirements
  // instead.
  crowded->RewardList = {New<CampaignMissionRewardWrapper>()};
  crowded->DroneRequirements.assign(3, Objective<DroneCollectDnaRequirement>());
  EXPECT_FALSE(node->IsValid());
  // Two messages show that the first bad tier doesn't end the check, and that the node's id, n7,
  // is put into the text.
  EXPECT_THAT(_errors,
              ElementsAre("ERROR: Drone node tier belonging to node n7 is invalid.",
                          "ERROR: Drone node tier belonging to node n7 has more than 2 requirements."));
  EXPECT_EQ(node->GetTrackingNodeType(), "Drone");
  EXPECT_EQ(node->OnNodeTap.size(), 1u);
}

TEST_F(IslesTest, AnIsleReportsWhatItLacks) {
  const auto root = _data.Add("root", New<ReviveIsleNodeData>());
  // A revive node is valid from a count of 1, so the root adds no failure of its own.
  root->ReviveCount = 1;
  _data.Add("ticket", New<IOTTicketResource>());
  IsleData isle;
  EXPECT_FALSE(isle.IsValid());
  // One each for the root, the node link, the scene names, the ticket and the store item.
  EXPECT_EQ(_errors.size(), 5u);
  _errors.clear();
  isle.RootNode.Guid = "root";
  // No record is added for this guid: the isle asks that the link be set, not that it resolve.
  isle.NodeLinkTemplate.Guid = "line";
  // SceneName stays empty, and one missing name is enough for the error expected below.
  isle.SceneFolderName = "Isles";
  isle.IsleTicketResource.Guid = "ticket";
  EXPECT_FALSE(isle.IsValid());
  EXPECT_THAT(_errors,
              ElementsAre("Error. Isle Data contains an invalid SceneFolderName or SceneName. Please fix it.",
                          "Error. Isle Data contains an invalid TicketUpsellStoreItem. Please fix it."));
}

TEST_F(IslesTest, ObjectivesAreWordedWithTheirNumbers) {
  // The long key is the requirement's own; OWN and BAD stand in for keys set on the objective. BAD
  // has an unclosed brace, which makes the formatting fail.
  _world.AddObject("Localisation")
      .Add<Orvex::LocalizationManager>()
      .Load(
          R"({"IDS_IOT_DRONE_OBJ_DIRECT_HITS_WITHIN_SHOTS":"{0} hits with {1} darts","OWN":"{0}","BAD":"{0"})");
  const auto objective = Objective<DroneDirectHitsLimitedDartsRequirement>();
  // The cast is sound because Objective has just made a requirement of this very type.
  auto& hits =
      static_cast<DroneDirectHitsLimitedDartsRequirement&>(*objective->SpecialObjectiveRequirementData);
  hits.DirectHits = 3;
  hits.MaxDarts = 5;
  // DescriptionKey is still empty here, so the requirement's default text is used.
  EXPECT_EQ(objective->GetDynamicDescription(), "3 hits with 5 darts");
  objective->DescriptionKey = "OWN";
  // OWN has room for the hits alone; the number of darts is left unused without an error.
  EXPECT_EQ(objective->GetDynamicDescription(), "3");
  objective->DescriptionKey = "BAD";
  EXPECT_THAT(objective->GetDynamicDescription(), testing::StartsWith("Error: "));
  EXPECT_EQ(objective->GetSpecialObjectiveType(), IOTSpecialObjectiveData::SpecialObjectiveType::Drone);
  EXPECT_EQ(objective->GetDroneRequiredAmount(), 3);
  EXPECT_EQ(objective->GetDroneMaxDarts(), 5);
  // Without a requirement the amount falls back to 0.
  EXPECT_EQ(IOTSpecialObjectiveData().GetDroneRequiredAmount(), 0);
}

TEST_F(IslesTest, IconsFollowTheKindOfObjectiveAndRule) {
  // Matches two of the interfaces that GetRuleIcon tests, to show which one wins. The other
  // overrides return placeholders to satisfy the interfaces.
  struct LevelAndRarityRule : IConstraint, ILevelConstraint, IRarityConstraint {
    bool IsValid(const std::string&) const override { return true; }
    bool IsCreatureValidForConstraint(const ICreature&) const override { return true; }
    std::string GetConstraintTextLocalizedKey() const override { return ""; }
    int32_t GetLevel() const override { return 1; }
    std::vector<Ptr<RarityStaticData>> GetRarityValues() const override { return {}; }
    ConstraintBaseData::ConstraintOperatorEnum GetConstraintOperator() const override { return {}; }
  };
  for (const char* name : {"hits", "level", "rarity"}) _data.AddAsset(name, std::string(name) + ".png");
  IsleConfig config;
  config.DroneDirectHitsIcon.Guid = "hits";
  config.LevelRuleIcon.Guid = "level";
  config.RarityRuleIcon.Guid = "rarity";
  const auto objective = Objective<DroneDirectHitsRequirement>();
  EXPECT_EQ(config.GetDroneRequirementIcon(objective)->NameWithinBundle(), "hits.png");
  // The kind is a drone's, so the battle table has no row for it.
  EXPECT_FALSE(config.GetBattleRequirementIcon(objective));
  EXPECT_FALSE(config.GetDroneRequirementIcon(nullptr));
  // Both icons are set, so the result shows that level is tested before rarity.
  EXPECT_EQ(config.GetRuleIcon(New<LevelAndRarityRule>())->NameWithinBundle(), "level.png");
  EXPECT_FALSE(config.GetRuleIcon(nullptr));
}

TEST_F(IslesTest, EnemiesAreScaled) {
  _data.Add("team", New<OpponentScalingData>())->AttackAeps = 3;
  const auto own = _data.Add("own", New<OpponentScalingData>());
  own->AttackAeps = 9;
  // Six enemies are listed. The second links to an unknown creature, the third brings its own
  // scaling, and the lose condition is left at its default of Three.
  const auto battle = _data
                          .AddText<IsleBattleData>("battle", R"({"osda": {"guid": "team"}, "wincon": "ktwo",
    "plcrli": 2, "enteda": [{"c": {"guid": "a"}}, {"c": {"guid": "unknown"}},
    {"c": {"guid": "b"}, "os": {"guid": "own"}}, {"c": {"guid": "c"}}, {"c": {"guid": "d"}}, {"c": {"guid": "e"}}]})")
                          .Get();
  std::vector<std::pair<std::string, int32_t>> team;
  for (const auto& enemy : battle->GetTeam()) {
    team.emplace_back(enemy->GetCreatureStaticDataGuid(), enemy->GetAepAttackTier());
  }
  using Enemy = std::pair<std::string, int32_t>;
  // The unknown creature is skipped without using a place, so d is the fourth and e is dropped.
  // Only b has the boost of 9 from its own scaling; the others take 3 from the team's.
  EXPECT_THAT(team, ElementsAre(Enemy("a", 3), Enemy("b", 9), Enemy("c", 3), Enemy("d", 3)));
  EXPECT_EQ(battle->GetTeam()[1].As<IsleBattleData::IsleBattleCreature>()->OverrideScalingData, own);
  EXPECT_TRUE(battle->IsValid("isle"));
  EXPECT_EQ(battle->GetBattleWinCount(), 2);
  // The limit of 2 is below the default condition of Three, so the limit is returned.
  EXPECT_EQ(battle->GetBattleLoseCount(), 2) << "of the two creatures that the player brings";
  _errors.clear();
  // A default battle lists no enemies, so its team is empty.
  EXPECT_FALSE(IsleBattleData().IsValid("isle"));
  EXPECT_THAT(_errors, ElementsAre("isle IsleOfTrialsBattleData: Team list is empty."));
}

TEST_F(IslesTest, ScaledLevelsStayWithinTheGame) {
  OpponentScalingData scaling;
  scaling.CreatureLevelSet = 99;
  // No config has been added yet, so the level of 99 is cut to 30, the limit that applies without
  // one. The 12 has no effect while the level is fixed.
  EXPECT_EQ(scaling.GetOpponentCreatureLevel(12), 30);
  const auto limit = New<CreatureMaxLevelConfig>();
  limit->CreatureMaxLevel = 35;
  _data.Configure(limit);
  // The same scaling follows the new limit, as the limit is looked up at each call.
  EXPECT_EQ(scaling.GetOpponentCreatureLevel(12), 35);
  scaling.ScaleRelative = true;
  scaling.CreatureLevelOffset = -15;
  // 12 - 15 is -3, which is raised to the lowest level.
  EXPECT_EQ(scaling.GetOpponentCreatureLevel(12), 1);
  // 20 - 15 lies within the bounds and is kept.
  EXPECT_EQ(scaling.GetOpponentCreatureLevel(20), 5);
}

TEST_F(IslesTest, RevivingCostsByRarity) {
  // The chained assignment sets the record's priority and keeps the same number, by which the
  // costs below are asked for.
  const int32_t common = _data.Add("common", New<RarityStaticData>())->OrderingPriority = 1;
  const int32_t rare = _data.Add("rare", New<RarityStaticData>())->OrderingPriority = 2;
  // The first cost is left empty on purpose, for the validity check at the end.
  const auto config =
      _data
          .AddText<IsleConfig>("isles", R"({"rsc": [{}, {"rt": {"guid": "coins"}, "a": {"fbrl": [
    {"rarity": {"guid": "common"}, "value": 10}, {"rarity": {"guid": "rare"}, "value": 50}]}}]})")
          .Get();
  // The TypeId links the currency to the amount set next: the player holds 20 coins.
  _data.Add("coins", New<CurrencyResourceData>())->TypeId = 2;
  _data.Amounts[2] = 20;
  const TteRestoreCost& cost = *config->RestoreCost.at(1);
  EXPECT_TRUE(cost.IsValid());
  EXPECT_TRUE(cost.CanBuy(common));
  // Rare costs 50 against the 20 held, which leaves the 30 expected below as missing.
  EXPECT_FALSE(cost.CanBuy(rare));
  EXPECT_EQ(cost.GetMissingAmount(rare), 30);
  EXPECT_THAT(cost.GetCostString(rare), HasSubstr("50"));
  // The empty cost names no resource, which is the one error expected.
  EXPECT_FALSE(config->RestoreCost[0]->IsValid());
  EXPECT_THAT(_errors, ElementsAre("TteRestoreCost TteRestoreCost.IsValid - ResourceData is null"));
}

TEST_F(IslesTest, AnExpeditionDroneCostsByDartAndRarity) {
  const auto rare = _data.Add("rare", New<RarityStaticData>());
  const auto epic = _data.Add("epic", New<RarityStaticData>());
  rare->OrderingPriority = 2;
  epic->OrderingPriority = 3;
  // Rare appears twice under minDart to show which entry counts, and the costs use two currencies,
  // one for each rarity.
  const auto config = _data
                          .AddText<ExpeditionDroneConfig>("drone", R"({
    "slots": [{}, {}, {"ibp": true}],
    "minDart": {"fbrl": [{"rarity": {"guid": "rare"}, "value": 4}, {"rarity": {"guid": "rare"}, "value": 9}]},
    "dnar": {"rbrl": [{"rarity": {"guid": "epic"}, "range": {"min": 2, "max": 6}}]},
    "c": [{"rt": {"guid": "coins"}, "a": {"fbrl": [{"rarity": {"guid": "rare"}, "value": 10}]}},
          {"rt": {"guid": "cash"}, "a": {"fbrl": [{"rarity": {"guid": "epic"}, "value": 1}]}}]})")
                          .Get();
  // Of the three slots, just the last sets ibp.
  EXPECT_EQ(config->GetBattlePassSlotCount(), 1);
  // The first entry for a rarity wins, so 4 and not 9.
  EXPECT_EQ(config->GetMinDartByRarity(rare), 4);
  // Epic has no entry under minDart, and a missing entry gives 0, as does a null rarity.
  EXPECT_EQ(config->GetMinDartByRarity(epic), 0);
  EXPECT_EQ(config->GetMinDartByRarity(nullptr), 0);
  EXPECT_EQ(config->GetDnaRewardMaxAmountByRarity(epic), 6);
  // The ranges list epic alone, so rare falls back to 0.
  EXPECT_EQ(config->GetDnaRewardMinAmountByRarity(rare), 0);
  const auto costs = config->GetTotalExpeditionDroneCostWithDartSpent(7, rare);
  // The cash cost has an amount for epic alone, so it is left out of the costs for rare.
  ASSERT_EQ(costs.size(), 1u);
  // The link's guid is compared, so the test needs no record for coins.
  EXPECT_EQ(costs[0]->ResourceData.Guid, "coins");
  // 7 darts at 10 coins each.
  EXPECT_EQ(costs[0]->GetValue(0), 70);
}

}  // namespace
}  // namespace Zal
