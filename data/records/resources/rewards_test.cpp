/*
 * Checks how lists, supply drops, incubators and steps answer for what they give, using records
 * built by hand in memory. The fixture adds two currencies and collects what is logged, its
 * helpers add collectibles, creatures and amounts by level, and the tests link these by guid and
 * compare previews, resources, ownership and messages. A record has to be in the data before a
 * question is asked that follows a link to it. Messages pile up through a test, so the order of
 * its steps matters wherever the whole log is compared.
 */
#include <gmock/gmock.h>

#include "core/logging/log_handler.h"
#include "data/framework/memory_data.h"
#include "data/records/creatures/creature_skin_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/reward_incubator_v2_data.h"
#include "data/records/resources/reward_level.h"
#include "data/records/resources/reward_list.h"
#include "data/records/resources/reward_track_data.h"
#include "data/records/resources/single_rewards.h"
#include "data/records/tokens.h"
#include "engine/core/listeners.h"

namespace Zal {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Pair;

class RewardsTest : public testing::Test {
 protected:
  RewardsTest() {
    // Errors and warnings go into one vector in the order they are logged, and the first argument
    // is dropped. Tests that compare the whole log rely on that order.
    const auto remember = [this](const std::string&, const std::string& text) { _messages.push_back(text); };
    _listeners.Add(LogHandler::OnLogError, remember);
    _listeners.Add(LogHandler::OnLogWarning, remember);
    for (const char* name : {"coins", "gems"}) {
      // The name is set on the resource and not on the reward, since Names reads it from there.
      _data.Add(name + std::string("Resource"), New<CurrencyResourceData>())->DevName = name;
      _data.Add(name, New<RewardCurrencyData>())->CurrencyResourceData.Guid = name + std::string("Resource");
    }
  }

  // A collectible's reward under its name; skins have 50 coins as their alternate.
  template <class Collectible>
  Ptr<RewardData> AddCollectible(const std::string& name, bool isOwned) {
    const auto collectible = _data.Add(name + "Record", New<Collectible>());
    // This is a plain if, so its body is compiled for each type the helper is used with. All of
    // them need an AlternateReward, also those that never get one here.
    if (std::is_same_v<Collectible, CreatureSkinData>) {
      collectible->AlternateReward = New<RewardItem>(Item("coins", New<FixedQuantity>(50)));
    }
    // Ownership is kept under the guid of the collectible, not of the reward that gives it.
    if (isOwned) _data.Collectibles.insert(name + "Record");
    const auto reward = _data.Add(name, New<RewardCollectibleData>());
    reward->CollectibleData.Guid = name + "Record";
    return reward;
  }

  // Without a quantity, a list leaves the amounts of this entry as they come from below.
  static RewardItem Item(const std::string& reward, Ptr<Quantity> quantity = nullptr) {
    RewardItem item;
    item.Quantity = std::move(quantity);
    item.Reward.Guid = reward;
    return item;
  }

  // DNA rewards under the names given, in a list to draw from.
  DataLink<RewardListWeight> AddCreatures(const std::string& guid, const std::vector<std::string>& names) {
    const auto list = _data.Add(guid, New<RewardListWeight>());
    for (const std::string& name : names) {
      _data.Add(name + "Resource", New<CreatureDNAResource>())->DevName = name;
      // The resource gets no creature, so GetCreatureStaticData finds none and these rewards are
      // not valid. The test with the ghost depends on this.
      _data.Add(name, New<RewardDnaData>())->CreatureResource.Guid = name + "Resource";
      list->WeightList.emplace_back().Reward.Guid = name;
    }
    return DataLink<RewardListWeight>(guid);
  }
  DataLink<ByPlayerLevel> ByLevel(std::vector<int32_t> amounts) {
    // The counter gives each table a guid of its own, amount0, amount1 and so on, so that a later
    // one doesn't take the place of an earlier one.
    const std::string guid = "amount" + std::to_string(_amounts++);
    _data.Add(guid, New<ByPlayerLevel>(std::move(amounts)));
    return DataLink<ByPlayerLevel>(guid);
  }
  void Guarantee(RewardIncubatorV2Data& incubator, const std::string& reward, std::vector<int32_t> amounts) {
    // Called twice with the same reward, this makes two entries, which is how the tests get
    // several amounts of coins.
    ByLevelCurrencyItem& item = incubator.CurrencyGuaranteed.emplace_back();
    item.Reward.Guid = reward;
    item.Amount = ByLevel(std::move(amounts));
  }
  static void Offer(RewardIncubatorV2Data& incubator, const std::string& reward, float probability) {
    CurrencyItemProbability& item = incubator.CurrencyProbability.emplace_back();
    item.Reward.Guid = reward;
    item.Probability = probability;
    // The amount is fixed at 3 whatever the probability, so expected numbers can be told apart
    // from the guaranteed ones.
    item.Amount = New<FixedQuantity>(3);
  }
  // The amounts, as data holds them.
  static std::vector<std::string> Texts(const std::vector<RewardItemValue>& items) {
    std::vector<std::string> texts;
    // The text holds the kind of the quantity as well as its numbers, so a range can't pass for a
    // fixed amount. Each item needs a quantity, as it is dereferenced.
    for (const RewardItemValue& item : items) texts.push_back(WriteRecord(*item.Quantity));
    return texts;
  }
  static std::vector<std::pair<std::string, int32_t>> Names(const RewardData::ResourceAmounts& amounts) {
    std::vector<std::pair<std::string, int32_t>> names;
    // Keeps the order of the amounts and doesn't merge equal names, so one resource can appear
    // several times.
    for (const auto& [resource, amount] : amounts) names.emplace_back(resource->DevName, amount);
    return names;
  }

  MemoryData _data{RegisterAbilityRecords, RegisterBattleRecords, RegisterCreatureRecords, RegisterMapRecords,
                   RegisterResourceRecords};
  std::vector<std::string> _messages;
  // Declared after the messages and so destroyed before them, as the handlers write into that
  // vector.
  Engine::Listeners _listeners;
  int _amounts = 0;
};

TEST_F(RewardsTest, AListMultipliesTheAmountsBelowIt) {
  _data.Add("inner", New<RewardList>())->List = {Item("gems", New<FixedQuantity>(5))};
  const auto list = New<RewardList>();
  EXPECT_TRUE(RewardList::IsNullOrEmpty(list));
  // The three entries cover a fixed amount, a range over a nested list, and an amount by level. At
  // level 2 the last one comes out as a fixed 2, and the range over 5 gems as 5 to 15.
  list->List = {Item("coins", New<FixedQuantity>(2)), Item("inner", New<Range>(1, 3)),
                Item("coins", New<ByPlayerLevel>(std::vector{1, 2, 3}))};
  _data.Level = 2;
  EXPECT_THAT(Texts(list->GetRewardPreview()),
              ElementsAre(R"({"$type":"FiQu, x","v":2})", R"({"$type":"Ra, x","min":5,"max":15})",
                          R"({"$type":"FiQu, x","v":2})"));
  {
    // The level holds as long as this object lives. The braces end it, after which the level set
    // in the data counts again.
    const RewardLevel earlier(1);
    EXPECT_EQ(Texts(list->GetRewardPreview()).back(), R"({"$type":"FiQu, x","v":1})");
  }
  EXPECT_EQ(Texts(list->GetRewardPreview()).back(), R"({"$type":"FiQu, x","v":2})") << "his own again";
  // The nested list counts as well: the three guids are those of coins, the inner list and gems.
  EXPECT_EQ(list->GetRewardsDict().size(), 3u) << "coins come up once, gems from below";
  EXPECT_EQ(list->GetFirstReward(), DataLink<RewardData>("coins").Get());

  const auto drop = New<RewardSupplyDrop>();
  drop->RareDrop = AddCreatures("rare", {"rex", "raptor"});
  EXPECT_EQ(drop->GetRewardPreview().size(), 2u) << "no entry for darts that data doesn't hold";
  // Adds a reward under the guid that the constructor gave the dart. The same drop now lists darts
  // besides its two rare results.
  const auto darts = _data.Add(drop->Dart->Reward.Guid, New<RewardCurrencyData>());
  ASSERT_EQ(drop->GetRewardPreview().size(), 3u);
  EXPECT_EQ(drop->GetFirstReward(), darts);
}

TEST_F(RewardsTest, AnIncubatorTellsWhatIsCertainAndTheMostOfEachResource) {
  const auto rare = _data.Add("rare", New<RarityStaticData>());
  RewardIncubatorV2Data incubator;
  // The first amount is for level 1 and the second for level 2.
  incubator.TotalQuantity = ByLevel({30, 40});
  ByLevelGeneratorItem item;
  item.Rarity.Guid = "rare";
  item.CreatureList = AddCreatures("rares", {"rex", "raptor"});
  item.Quantity = ByLevel({10, 12});
  item.Extension = ByLevel({2});
  item.MinCreatureVariance = 3;
  const auto epic = _data.Add("epic", New<RarityStaticData>());
  // The copy draws from the same creatures as the first item, but gives nothing at level 1 and 4
  // at level 2.
  ByLevelGeneratorItem fromLevel2 = item;
  fromLevel2.Rarity.Guid = "epic";
  fromLevel2.Quantity = ByLevel({0, 4});
  incubator.RarityList = {item, fromLevel2};
  incubator.CommonList = New<GeneratorItemBase>();
  incubator.CommonList->CreatureList = AddCreatures("commons", {"toad"});
  Offer(incubator, "gems", 0.5f);
  Offer(incubator, "gems", 1);
  Guarantee(incubator, "coins", {5});
  Guarantee(incubator, "coins", {7});
  Guarantee(incubator, "coins", {1, 2});
  Guarantee(incubator, "toad", {3});

  // Asks for level 2 while the player's own level stays as it was. The total of 43 is made up of
  // 40 for that level and the 3 guaranteed toad DNA.
  const IncubatorRewardPreview preview = incubator.GetIncubatorRewardPreview(2);
  EXPECT_EQ(preview.TotalDNA, 43);
  EXPECT_EQ(preview.DNAByRarity.At(rare), 12);
  EXPECT_EQ(preview.DNAByRarity.At(epic), 4) << "also for a player of level 1";
  // Gems show 3 and not 6 although they are offered twice. Coins are added up for level 2: 5 + 7 +
  // 2 = 14.
  EXPECT_THAT(Texts(preview.Currencies),
              ElementsAre(R"({"$type":"FiQu, x","v":3})", R"({"$type":"FiQu, x","v":14})"));
  EXPECT_EQ(preview.SpecificDinoDNA.size(), 1u);
  // Here the player's level counts, so the third coin entry is 1 and not 2. Rex and raptor have
  // the full 10 each, as either may be drawn, and the toad's 20 are the total of 30 less those 10.
  // Guaranteed entries stay apart instead of being added up.
  EXPECT_THAT(Names(incubator.GetMaxResource()),
              ElementsAre(Pair("rex", 10), Pair("raptor", 10), Pair("toad", 20), Pair("gems", 3),
                          Pair("coins", 5), Pair("coins", 7), Pair("coins", 1), Pair("toad", 3)));
  // No table above has more than two amounts.
  EXPECT_EQ(incubator.MaximumLevel(), 2);
  EXPECT_TRUE(incubator.UsesRewardType(typeid(RewardCurrencyData)));
  EXPECT_FALSE(incubator.UsesRewardType(typeid(RewardAEPData)));
  // Has to hold before the next part, which compares the whole log.
  EXPECT_THAT(_messages, IsEmpty());

  _data.Add("rares", New<RewardListWeight>());
  RewardIncubatorV2Data empty;
  // An item without a rarity, in an incubator without amounts, is enough for both messages.
  empty.RarityList.emplace_back();
  EXPECT_EQ(empty.GetIncubatorRewardPreview(0).TotalDNA, 0);
  EXPECT_THAT(_messages, ElementsAre(HasSubstr("no Rarity data"), HasSubstr("TotalDNA is ZERO")));
}

TEST_F(RewardsTest, RewardsOfCreaturesThatCannotBePlayedAreReported) {
  AddCreatures("creatures", {"ghost"});
  // The reward gets a name that differs from its resource's, which shows that the messages name
  // the reward.
  DataLink<RewardData>("ghost").Get()->DevName = "GhostDna";
  RewardList list;
  list.DevName = "Prizes";
  // An empty list has no entry that could fail.
  EXPECT_TRUE(list.IsValid());
  // The check passes the coins and ends at the ghost, index 1. The empty link after it therefore
  // adds no message.
  list.List = {Item("coins"), Item("ghost"), Item("")};
  EXPECT_FALSE(list.IsValid());
  RewardIncubatorV2Data incubator;
  incubator.DevName = "Egg";
  Guarantee(incubator, "ghost", {1});
  EXPECT_FALSE(incubator.IsValid());
  EXPECT_THAT(_messages, ElementsAre("Reward GhostDna at index 1 in reward list Prizes is not valid",
                                     "RewardIncubatorV2Data: Egg is not valid because it contains invalid "
                                     "guaranteed currency: GhostDna"));
}

TEST_F(RewardsTest, ARewardThatContainsItselfIsReported) {
  const auto list = _data.Add("list", New<RewardList>());
  list->DevName = "Loop";
  const auto byLevel = _data.Add("byLevel", New<RewardByLevel>());
  byLevel->LevelTable.emplace_back("list");
  // The list reaches itself in two ways, through the reward by level and directly. The coins are
  // the one entry that gives something without a loop.
  list->List = {Item("byLevel", New<FixedQuantity>(1)), Item("list"), Item("coins", New<FixedQuantity>(2))};
  // The point is that each question comes to an end and still answers from what isn't part of the
  // loop.
  EXPECT_FALSE(list->GetRewardPreview().empty());
  EXPECT_EQ(list->GetRewardsDict().size(), 3u);
  EXPECT_TRUE(list->GetFirstReward());
  EXPECT_EQ(list->MaximumLevel(), 1);
  EXPECT_FALSE(list->IsValid());
  // Several of the questions above may log this, so the test asks only that it is there and not
  // how often.
  EXPECT_THAT(_messages, Contains("The reward Loop contains itself."));

  const auto incubator = _data.Add("egg", New<RewardIncubatorV2Data>());
  incubator->DevName = "Egg";
  Guarantee(*incubator, "egg", {1});
  // The egg guarantees nothing but itself, so nothing is left once the loop is cut.
  EXPECT_THAT(incubator->GetMaxResource(), IsEmpty());
  EXPECT_FALSE(incubator->IsValid());
  EXPECT_THAT(_messages, Contains("The reward Egg contains itself."));
}

TEST_F(RewardsTest, ARewardIsOwnedWithAllOfItOrWithItsLastSkin) {
  AddCollectible<CollectibleTypeData>("badge", true);
  AddCollectible<CollectibleTypeData>("title", false);
  AddCollectible<CreatureSkinData>("skin", true);
  AddCollectible<CreatureSkinData>("newSkin", false);
  // Without skins, each reward has to be an owned collectible, so an unowned title or any coins
  // make the answer false, as does an empty list. With skins, the last one alone decides: skin
  // then newSkin is false, the other way round is true, and an unowned title beside an owned skin
  // does no harm.
  const struct {
    std::vector<std::string> Rewards;
    bool IsOwned;
  } CASES[] = {{{}, false},
               {{"badge"}, true},
               {{"badge", "title"}, false},
               {{"badge", "coins"}, false},
               {{"badge", "skin", "coins"}, true},
               {{"skin", "title"}, true},
               {{"skin", "newSkin"}, false},
               {{"newSkin", "skin"}, true}};
  for (const auto& [rewards, isOwned] : CASES) {
    RewardList list;
    RewardIncubatorV2Data incubator;
    for (const std::string& reward : rewards) {
      list.List.push_back(Item(reward));
      // The incubator offers the same rewards in the same order, so both kinds must agree on each
      // case.
      Offer(incubator, reward, 0.1f);
    }
    EXPECT_EQ(list.ContainsAllOwnedCollectibles(), isOwned) << testing::PrintToString(rewards);
    EXPECT_EQ(incubator.ContainsAllOwnedCollectibles(), isOwned) << testing::PrintToString(rewards);
  }
  RewardIncubatorV2Data incubator;
  Offer(incubator, "badge", 1);
  EXPECT_TRUE(incubator.ContainsAllOwnedCollectibles());
  // Guaranteed rewards count along with offered ones, so one unowned title turns the answer.
  Guarantee(incubator, "title", {1});
  EXPECT_FALSE(incubator.ContainsAllOwnedCollectibles());
  EXPECT_FALSE(DataLink<RewardData>("coins").Get()->ContainsAllOwnedCollectibles());
}

TEST_F(RewardsTest, AnAlternateReplacesTheFirstSkinAndLeavesTheRecordAlone) {
  const Ptr<RewardData> skin = AddCollectible<CreatureSkinData>("skin", true);
  AddCollectible<CreatureSkinData>("other", true);
  const Ptr<RewardData> coins = DataLink<RewardData>("coins").Get();
  // The skin is owned, so its alternate comes back, with the 50 coins that AddCollectible set.
  const auto alternate = RewardItemValue::GetAlternateRewardData({New<FixedQuantity>(1), skin});
  EXPECT_EQ(alternate.Reward, coins);
  EXPECT_EQ(alternate.Quantity->GetValue(0), 50);

  const auto list = New<RewardList>();
  list->List = {Item("skin"), Item("other")};
  const auto incubator = New<RewardIncubatorV2Data>();
  Guarantee(*incubator, "skin", {1});
  Offer(*incubator, "other", 0.5f);
  // The second round would differ from the first if the replacement had changed the list or the
  // incubator itself.
  for (int i = 0; i < 2; i++) {
    const auto shown = RewardItemValue::GetAlternateRewardData({nullptr, list}).Reward.As<RewardList>();
    // The first skin is taken out and its alternate goes to the end, which moves the other skin to
    // the front.
    EXPECT_EQ(shown->List[0].Reward.Guid, "other");
    EXPECT_EQ(shown->List[1].Reward.Guid, "coins");
    const auto opened = RewardItemValue::GetAlternateRewardData({nullptr, incubator}).Reward;
    // Only the coins that replace the guaranteed skin count as a resource here. The skin still on
    // offer adds none.
    EXPECT_THAT(Names(opened->GetMaxResource()), ElementsAre(Pair("coins", 50)));
  }
  EXPECT_EQ(incubator->CurrencyGuaranteed.size(), 1u);
  list->List = {Item("coins")};
  // With nothing to replace, the very same object comes back and not a copy. A null reward passes
  // through as null.
  EXPECT_EQ(RewardItemValue::GetAlternateRewardData({nullptr, list}).Reward, list) << "nothing to replace";
  EXPECT_EQ(RewardItemValue::GetAlternateRewardData({nullptr, coins}).Reward, coins);
  EXPECT_EQ(RewardItemValue::GetAlternateRewardData({nullptr, nullptr}).Reward, nullptr);
}

TEST_F(RewardsTest, AStepNeedsARewardAndAnAmount) {
  RewardStep step;
  EXPECT_FALSE(step.IsValid());
  step.Reward.Guid = "coins";
  EXPECT_FALSE(step.IsValid());
  step.Quantity = New<FixedQuantity>(1);
  EXPECT_TRUE(step.IsValid());
  // The clone has a quantity of its own, so the step still says 1 after this.
  step.Clone()->Quantity.As<FixedQuantity>()->Value = 9;
  EXPECT_EQ(step.Quantity->GetValue(0), 1);
}

}  // namespace
}  // namespace Zal
