/*
 * Checks how resources, limits, prices, quantities and rewards answer, against records held in
 * memory. A test adds records to _data under a GUID, links others to them by setting Guid, then
 * changes Amounts or Level and looks at the answers again. The records are never handed _data, yet
 * their answers follow it, so it stands for both the authored data and the player's state. Amounts
 * is keyed by TypeId, and a currency that sets no TypeId reads entry 1. Changes last until the end
 * of a test, so its steps depend on their order.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <set>

#include "data/framework/memory_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/resources/limits.h"
#include "data/records/resources/quantity.h"
#include "data/records/resources/resource_cost.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/resource_limit_per_level.h"
#include "data/records/resources/single_rewards.h"
#include "data/records/settings/game_settings_configuration.h"
#include "data/records/tokens.h"

namespace Zal {
namespace {

class ResourcesTest : public testing::Test {
 protected:
  // GoogleTest builds a new fixture for each test, so amounts, level and records set in one test
  // don't reach the next.
  MemoryData _data{RegisterAbilityRecords, RegisterBattleRecords,   RegisterCreatureRecords,
                   RegisterMapRecords,     RegisterResourceRecords, RegisterSettingsRecords};
};

TEST_F(ResourcesTest, AGrantStopsAtTheLimitButNeverTakesAnythingAway) {
  CurrencyResourceData coins;
  _data.Amounts[1] = 5;
  // Without Limits the maximum is 2^53 - 1, so 5 + 10 below comes out as 15, uncapped.
  EXPECT_EQ(coins.GetGameplayMax(), 9'007'199'254'740'991);
  EXPECT_TRUE(coins.CanBuy(2'000'000'000));
  EXPECT_EQ(coins.GetCappedAmount(10, false), 15);

  coins.Limits = New<Limits>();
  coins.Limits->GamePlay = 100;
  coins.Limits->Inventory = 200;
  _data.Amounts[1] = 95;
  // 95 + 10 = 105 is cut to the GamePlay limit of 100. With true, the limit is the Inventory one
  // of 200, so 105 stays whole. Of the 10 granted, 100 - 95 = 5 still fit under GamePlay.
  EXPECT_EQ(coins.GetCappedAmount(10, false), 100);
  EXPECT_EQ(coins.GetCappedAmount(10, true), 105);
  EXPECT_EQ(coins.GetAccurateAmountSentToInventory(10, false), 5);
  EXPECT_FALSE(GenericDNAResourceData::HasOverflowResource(coins, 10));
  // A purchase is measured against Inventory: 95 + 105 reaches exactly 200 and passes, 95 + 106 =
  // 201 doesn't.
  EXPECT_TRUE(coins.CanBuy(105));
  EXPECT_FALSE(coins.CanBuy(106));
  // With 150 the player is already above GamePlay. The result stays at 150 instead of falling to
  // 100, and nothing of the grant is added.
  _data.Amounts[1] = 150;
  EXPECT_EQ(coins.GetCappedAmount(10, false), 150);
  EXPECT_EQ(coins.GetAccurateAmountSentToInventory(10, false), 0);
}

TEST_F(ResourcesTest, AnAmountBeyondTheLimitOrOfNothingHasItsOwnColour) {
  const auto settings = New<GameSettingsConfiguration>();
  settings->MaxResourceColor = {0, 1, 0, 1};
  settings->ZeroResourceColor = {1, 0, 0, 1};
  _data.Configure(settings);
  const Colour white{1, 1, 1, 1};
  CurrencyResourceData coins;
  coins.Limits = New<Limits>();
  coins.Limits->GamePlay = 100;
  // The amount is still zero here, and it shows in white until IsApplyZeroResourceColor asks for
  // the special colour.
  EXPECT_EQ(coins.GetColor(), white);
  coins.IsApplyZeroResourceColor = true;
  EXPECT_EQ(coins.GetColor(), settings->ZeroResourceColor);
  // The limit itself still counts as normal: 100 of 100 is white, and the colour changes from 101
  // on.
  _data.Amounts[1] = 100;
  EXPECT_EQ(coins.GetColor(), white);
  _data.Amounts[1] = 101;
  EXPECT_EQ(coins.GetColor(), settings->MaxResourceColor);
}

TEST_F(ResourcesTest, LimitsOfTheHighestLevelStandInForMissingOnes) {
  _data.Add("coins", New<CurrencyResourceData>())->TypeId = 2;
  ResourceLimitPerLevel limits;
  // No lists at all give -1, which differs from the 0 given below for a resource that the level's
  // list doesn't name.
  EXPECT_EQ(limits.GetLimit(2), -1);
  // The levels are out of order on purpose: the highest one, 20, is neither first nor last, so a
  // lookup that relied on position would fail.
  for (const int level : {1, 20, 10}) {
    const auto list = limits.List.emplace_back(New<PerLevelList>());
    list->Level = level;
    const auto cap = list->ResourceList.emplace_back(New<ResourceTypeCap>());
    cap->ResourceType.Guid = "coins";
    cap->MaxAmount = level * 100;
  }
  EXPECT_TRUE(limits.IsValid(""));
  _data.Level = 10;
  EXPECT_EQ(limits.GetLimit(2), 1000);
  EXPECT_EQ(limits.GetLimit(3), 0);
  // Level 5 has no list. The answer comes from level 20, 20 * 100 = 2000, and not from the nearest
  // levels 1 or 10.
  _data.Level = 5;
  EXPECT_EQ(limits.GetLimit(2), 2000);
  // Index 2 holds level 10, the last one added. One level without caps is enough to make the whole
  // record invalid.
  limits.List[2]->ResourceList.clear();
  EXPECT_FALSE(limits.IsValid(""));
}

TEST_F(ResourcesTest, PricesInTheSameResourceAreAddedUp) {
  std::vector<Ptr<ResourceCost>> costs;
  const auto add = [&](const std::string& guid, int32_t typeId, int32_t amount) {
    _data.Add(guid, New<CurrencyResourceData>())->TypeId = typeId;
    costs.push_back(New<ResourceCost>());
    costs.back()->ResourceData.Guid = guid;
    costs.back()->Amount = New<FixedQuantity>(amount);
  };
  add("coins", 2, 10);
  add("gems", 1, 5);
  add("coins", 2, 20);
  // The second round shows that merging leaves its input alone. Had the first round written 30
  // into the first cost, this one would give 30 + 20 = 50.
  for (int i = 0; i < 2; i++) {
    const auto merged = ResourceCost::MergeResourceCosts(costs);
    ASSERT_EQ(merged.size(), 2u);
    EXPECT_EQ(merged[0]->GetValue(0), 30);
    EXPECT_EQ(merged[1]->GetValue(0), 5);
  }
  // These filters don't merge: both prices in TypeId 2 come back separately, and excluding that
  // type leaves the one in gems.
  EXPECT_EQ(ResourceCost::IncludeResourceCostType(costs, {2}).size(), 2u);
  EXPECT_EQ(ResourceCost::ExcludeResourceCostType(costs, {2}).size(), 1u);
  // The gems have TypeId 1, so this entry pays for costs[1], whose price is 5. Having exactly the
  // price is enough.
  _data.Amounts[1] = 4;
  EXPECT_FALSE(costs[1]->CanBuy());
  _data.Amounts[1] = 5;
  EXPECT_TRUE(costs[1]->CanBuy());
}

TEST_F(ResourcesTest, AResourceIsNamedByItsIdOrByItsDeveloper) {
  CurrencyResourceData resource;
  resource.DevName = "softcash";
  resource.TypeId = 744;
  // This TypeId has a fixed name, which wins over DevName. Type 4 below has none and falls back to
  // DevName, whose upper-case form after IDS_ is the localization key.
  EXPECT_EQ(resource.GetResourceTypeAsString(), "IoT_Ticket_Universal");
  resource.TypeId = 4;
  EXPECT_EQ(resource.GetResourceTypeAsString(), "softcash");
  EXPECT_EQ(resource.GetResourceLocalizeKeyName(), "IDS_SOFTCASH");
}

TEST_F(ResourcesTest, TheDnaOfASpeciesIsLimitedByItsRarity) {
  const auto rarity = _data.Add("rare", New<RarityStaticData>());
  _data.Add("rex", New<CreatureStaticData>())->RarityData.Guid = "rare";
  CreatureDNAResource dna;
  dna.CreatureData.Guid = "rex";
  dna.Limits = New<Limits>();
  // The limit is looked up from the DNA over its creature to the rarity. As long as the rarity has
  // no DnaLimits, the DNA counts as unlimited, even though it has a Limits of its own.
  EXPECT_EQ(dna.GetGameplayMax(), 9'007'199'254'740'991);
  rarity->DnaLimits = New<Limits>();
  rarity->DnaLimits->GamePlay = 1000;
  EXPECT_EQ(dna.GetGameplayMax(), 1000);
  _data.Amounts[1] = 1200;
  // An amount already above the limit raises the answer: 1200 are held, so it is 1200 and not
  // 1000.
  EXPECT_EQ(dna.GetLimitAmount(false), 1200);
}

TEST_F(ResourcesTest, AmountsByLevelEndWithTheLastEntry) {
  const ByPlayerLevel amount({10, 20, 30});
  _data.Level = 2;
  // Levels count from 1 and those past the end take the last entry. Level 0 means the player's
  // own, here 2, hence 20. GetMaxValue goes by that level too and isn't the 30 at the end of the
  // table.
  EXPECT_EQ(amount.GetValue(1), 10);
  EXPECT_EQ(amount.GetValue(7), 30);
  EXPECT_EQ(amount.GetValue(0), 20);
  EXPECT_EQ(amount.GetMaxValue(), 20);
  EXPECT_EQ(ByPlayerLevel().GetValue(1), 0);
}

TEST_F(ResourcesTest, ARangeGivesEachOfItsNumbers) {
  std::set<int32_t> drawn;
  // Both bounds can be drawn. If the three numbers are equally likely, the chance that 200 draws
  // miss one is about 2 in 10^35, so the test is stable in practice.
  for (int i = 0; i < 200; i++) drawn.insert(Range(0, 2).GetValue(0));
  EXPECT_THAT(drawn, testing::ElementsAre(0, 1, 2));
  EXPECT_EQ(Range(5, 5).GetValue(0), 5);
}

TEST_F(ResourcesTest, AmountsCombineToARangeWhenOneOfThemIsOne) {
  // Comparing the written form checks the kind of the result and its numbers at once.
  const auto text = [](const Ptr<Quantity>& quantity) { return WriteRecord(*quantity); };
  const FixedQuantity one(1), three(3);
  const ByPlayerLevel byLevel({10, 20, 30});
  // The bounds are combined pairwise: 3 * 2 and 3 * 4, then 2 * 1 and 4 * 3, then 2 + 1 and 4 + 1.
  EXPECT_EQ(text(three.Multiply(Range(2, 4))), R"({"$type":"Ra, x","min":6,"max":12})");
  EXPECT_EQ(text(Range(2, 4).Multiply(Range(1, 3))), R"({"$type":"Ra, x","min":2,"max":12})");
  EXPECT_EQ(text(Range(2, 4).Add(one)), R"({"$type":"Ra, x","min":3,"max":5})");
  EXPECT_EQ(text(byLevel.Multiply(byLevel)), R"({"$type":"FiQu, x","v":100})");
  FixedQuantity two(2);
  // The level set on the left operand picks the entry of the right one: 2 * 30 = 60. Without it,
  // the product above used the first entry, 10 * 10.
  two.SetDesiredLevel(3);
  EXPECT_EQ(text(two.Multiply(byLevel)), R"({"$type":"FiQu, x","v":60})");
}

TEST_F(ResourcesTest, ARewardPreviewsItselfAndGivesOneOfItsResource) {
  _data.AddAsset("icon", "coin.png");
  const auto coins = _data.Add("coins", New<CurrencyResourceData>());
  coins->Icon.Guid = "icon";
  // The reward has to be owned by a shared pointer, because the default preview calls
  // shared_from_this.
  const auto reward = New<RewardCurrencyData>();
  reward->CurrencyResourceData.Guid = "coins";
  const auto preview = reward->GetRewardPreview();
  ASSERT_EQ(preview.size(), 1u);
  EXPECT_EQ(preview[0].Reward, reward);
  EXPECT_EQ(preview[0].Quantity->GetValue(0), 1);
  ASSERT_EQ(reward->GetMaxResource().size(), 1u);
  EXPECT_EQ(reward->GetMaxResource()[0].first, coins);
  EXPECT_EQ(reward->GetRewardIconAssetId(),
            AssetIdentifier("bundle", "coin.png", BundleSource::StreamingAssets));
  EXPECT_EQ(reward->GetNoBackgroundIconAssetId(), std::nullopt);
}

TEST_F(ResourcesTest, DnaIsAValidRewardWhenItsCreatureCanBePlayed) {
  const auto creature = _data.Add("rex", New<CreatureStaticData>());
  const auto dna = _data.Add("dna", New<CreatureDNAResource>());
  RewardDnaData reward;
  reward.CreatureResource.Guid = "dna";
  // The link is still empty here. Naming a creature isn't enough either, until that creature is
  // EnabledInLab.
  EXPECT_FALSE(reward.IsValid());
  dna->CreatureData.Guid = "rex";
  EXPECT_FALSE(reward.IsValid());
  creature->EnabledInLab = true;
  EXPECT_TRUE(reward.IsValid());
}

TEST_F(ResourcesTest, ARewardByLevelFallsBackToItsFirstEntry) {
  const auto first = _data.Add("first", New<RewardCurrencyData>());
  const auto second = _data.Add("second", New<RewardCurrencyData>());
  RewardByLevel reward;
  // An empty table has no first entry to fall back to, so there is no reward, and the preview
  // passed on from it is empty.
  EXPECT_EQ(reward.GetRewardData(), nullptr);
  EXPECT_TRUE(reward.GetRewardPreview().empty());
  for (const char* guid : {"first", "second", "first"}) reward.LevelTable.emplace_back(guid);
  _data.Level = 2;
  EXPECT_EQ(reward.GetRewardData(), second);
  // Level 5 is beyond the three entries and gets the first one, not the last as ByPlayerLevel
  // would.
  _data.Level = 5;
  EXPECT_EQ(reward.GetRewardData(), first);
  // Two of the three links share a GUID and make one entry, while MaximumLevel counts all three.
  EXPECT_EQ(reward.GetRewardsDict().size(), 2u);
  EXPECT_EQ(reward.MaximumLevel(), 3);
}

}  // namespace
}  // namespace Zal
