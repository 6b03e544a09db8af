/*
 * Works out what an incubator is sure to bring, and the most it can bring, from its authored
 * lists. The preview sorts DNA by creature or rarity and other rewards by class, while
 * GetMaxResource turns the same lists into resource amounts. Both pass rarity items through
 * GivesDna first, so an incomplete item is left out of either result. DNA of the rarities is a
 * share of TotalQuantity, whereas DNA among the currency items comes on top of it.
 */
#include "data/records/resources/reward_incubator_v2_data.h"

#include <algorithm>

#include "base/values/numbers.h"
#include "core/logging/log_wrapper.h"
#include "data/records/resources/reward_list.h"
#include "data/records/resources/single_rewards.h"

namespace Zal {

void RewardIncubatorV2Data::Describe(Fields& fields) {
  fields("dpn", LocalizedName);
  fields("q", TotalQuantity);
  fields("cul", CurrencyProbability);
  fields("gar", CurrencyGuaranteed);
  fields("gel", RarityList);
  fields("bge", CommonList);
  fields("img", Image);
  fields("imgn", ImageName);
  fields("mdl", Model);
  fields("cvs", CustomVisual);
  fields("bic", BackgroundImageColor);
  fields("olc", OutlineColor);
  fields("oli", OutlineImage);
  fields("olin", OutlineImageName);
  RewardData::Describe(fields);
}

namespace {

// A missing amount counts as 0. A level of 0 is passed on as it is and means the player's own.
int32_t ValueOf(const DataLink<ByPlayerLevel>& amount, int32_t level) {
  const Ptr<ByPlayerLevel> byLevel = amount.GetNoWarning();
  return byLevel ? byLevel->GetValue(level) : 0;
}

int32_t LevelsOf(const Ptr<Quantity>& amount) { return amount ? amount->MaximumLevel() : 0; }

std::vector<WeightItem> CreaturesOf(const GeneratorItemBase& item) {
  const Ptr<RewardListWeight> creatures = item.CreatureList.GetNoWarning();
  return creatures ? creatures->WeightList : std::vector<WeightItem>();
}

// Whether the item gives anything at a level. Says so when its data is incomplete.
bool GivesDna(const ByLevelGeneratorItem& item, int32_t level) {
  // An item with incomplete data is logged and skipped, but an amount below 1 is a normal case and
  // passes without a warning: an item may start to give DNA at a later level.
  if (item.Rarity.IsEmpty()) {
    LogWrapper::LogWarning("getIncubatorRewardPreview, CreatureList has no Rarity data, ignoring!");
    return false;
  }
  if (CreaturesOf(item).empty()) {
    LogWrapper::LogWarning("getIncubatorRewardPreview, CreatureList is empty, ignoring!");
    return false;
  }
  return ValueOf(item.Quantity, level) >= 1;
}

void AddDna(IncubatorRewardPreview& preview, const ByLevelGeneratorItem& item, int32_t rewardLevel) {
  const std::vector<WeightItem> creatures = CreaturesOf(item);
  // With a single candidate the creature is certain and can be named. With several, just the
  // rarity is, so the amounts of all items of that rarity are summed: 50 and 30 show as 80.
  if (creatures.size() == 1) {
    const Ptr<RewardData> dna = creatures.front().Reward.Get();
    if (dna) preview.SpecificDinoDNA.emplace_back(item.Quantity.Get(), dna);
  } else if (const Ptr<RarityStaticData> rarity = item.Rarity.Get()) {
    preview.DNAByRarity[rarity] += ValueOf(item.Quantity, rewardLevel);
  }
}

// Where a preview shows rewards of this class; none when it doesn't.
std::vector<RewardItemValue>* ListFor(IncubatorRewardPreview& preview, const RewardData& reward) {
  // The exact class is compared, so a class derived from one of these isn't recognised and needs a
  // line of its own.
  const std::type_info& type = typeid(reward);
  if (type == typeid(RewardCurrencyData)) return &preview.Currencies;
  if (type == typeid(RewardGenericDNAData)) return &preview.GenericDnaList;
  if (type == typeid(RewardAEPData)) return &preview.Aeps;
  if (type == typeid(RewardAEPResetTokenData)) return &preview.AEPResetTokens;
  if (type == typeid(RewardCaringData)) return &preview.CaringRessources;
  if (type == typeid(RewardPheromoneData)) return &preview.Pheromones;
  if (type == typeid(RewardCollectibleData)) return &preview.Collectibles;
  if (type == typeid(RewardIOTTicketData)) return &preview.IOTTicketList;
  return nullptr;
}

void AddCurrencyRewardPreview(IncubatorRewardPreview& preview, const Ptr<RewardData>& reward,
                              const Ptr<Quantity>& amount, int32_t rewardLevel) {
  if (!reward || !amount) return;
  // The level is set on a copy, since the amount belongs to the authored record and would
  // otherwise keep the level of this preview.
  const Ptr<Quantity> quantity = amount->Clone();
  quantity->SetDesiredLevel(rewardLevel);
  if (reward.As<RewardDnaData>()) {
    preview.SpecificDinoDNA.emplace_back(quantity, reward);
    // This DNA isn't part of TotalQuantity, so it has to be added to the total here. The share of
    // a rarity item is not, as TotalQuantity already covers it.
    preview.TotalDNA += quantity->GetValue(rewardLevel);
    return;
  }
  std::vector<RewardItemValue>* const list = ListFor(preview, *reward);
  if (!list) {
    LogWrapper::LogWarning("AddCurrencyRewardPreview, doesn't support reward type, ignoring : " +
                           Engine::ReadableTypeName(typeid(*reward).name()));
    return;
  }
  // Entries are matched by the reward object, so the same currency from a certain and a guaranteed
  // item becomes one line with the sum.
  const auto same = std::ranges::find(*list, reward, &RewardItemValue::Reward);
  if (same == list->end()) {
    list->emplace_back(quantity, reward);
  } else {
    same->Quantity = same->Quantity->Add(*quantity);
    // Add gives a new quantity, which needs the level set again.
    same->Quantity->SetDesiredLevel(rewardLevel);
  }
}

void AddTimes(RewardData::ResourceAmounts& all, const Ptr<RewardData>& reward, int32_t times) {
  // One reward may bring several resources, or more than one of a resource; each amount is
  // multiplied by how often the reward is given. A missing reward adds nothing.
  for (const auto& [resource, amount] : AskHeld(reward, &RewardData::GetMaxResource)) {
    all.emplace_back(resource, Orvex::MultiplyWrapping(amount, times));
  }
}

}  // namespace

IncubatorRewardPreview RewardIncubatorV2Data::GetIncubatorRewardPreview(int32_t rewardLevel) const {
  IncubatorRewardPreview preview;
  for (const ByLevelGeneratorItem& item : RarityList) {
    if (GivesDna(item, rewardLevel)) AddDna(preview, item, rewardLevel);
  }
  preview.TotalDNA += ValueOf(TotalQuantity, rewardLevel);
  for (const CurrencyItemProbability& item : CurrencyProbability) {
    // Items that depend on luck are left out, as the preview shows what a player can count on.
    if (!item.IsCertain()) continue;
    AddCurrencyRewardPreview(preview, item.Reward.GetNoWarning(), item.Amount, rewardLevel);
  }
  for (const ByLevelCurrencyItem& item : CurrencyGuaranteed) {
    AddCurrencyRewardPreview(preview, item.Reward.GetNoWarning(), item.Amount.GetNoWarning(), rewardLevel);
  }
  // Checked last, because DNA among the currency items can still lift a total of zero.
  if (preview.TotalDNA == 0) {
    LogWrapper::LogWarning("getIncubatorRewardPreview, TotalDNA is ZERO, preview will be wrong!");
  }
  return preview;
}

// One creature of a rarity can get all of its DNA but one for each further creature of the smallest spread.
RewardData::ResourceAmounts RewardIncubatorV2Data::GetMaxResource() {
  ResourceAmounts all;
  // Starts as the whole total and shrinks by each rarity's share; what is left goes to the common
  // creatures. Level 0 asks for the player's own level throughout.
  int32_t rest = ValueOf(TotalQuantity, 0);
  for (const ByLevelGeneratorItem& item : RarityList) {
    if (!GivesDna(item, 0)) continue;
    const int32_t amount = ValueOf(item.Quantity, 0);
    // With an amount of 100, an extension of 20 and a variance of 3, one creature can get 100 + 20
    // - 3 + 1 = 118, as two others take at least one each.
    const int32_t most = amount + ValueOf(item.Extension, 0) - item.MinCreatureVariance + 1;
    // Every creature is listed with the full maximum, since any of them may be the lucky one.
    // These entries are alternatives, so their sum is more than one incubator gives.
    for (const WeightItem& creature : CreaturesOf(item)) AddTimes(all, creature.Reward.GetNoWarning(), most);
    // Just the plain amount is taken off, without the extension: from a total of 500, this item's
    // 100 leave 400.
    rest -= amount;
  }
  if (CommonList) {
    // Here too each creature is listed with all that is left, not with a part of it.
    for (const WeightItem& creature : CreaturesOf(*CommonList)) {
      AddTimes(all, creature.Reward.GetNoWarning(), rest);
    }
  }
  for (const CurrencyItemProbability& item : CurrencyProbability) {
    if (item.IsCertain() && item.Amount)
      AddTimes(all, item.Reward.GetNoWarning(), item.Amount->GetMaxValue());
  }
  for (const ByLevelCurrencyItem& item : CurrencyGuaranteed) {
    AddTimes(all, item.Reward.GetNoWarning(), ValueOf(item.Amount, 0));
  }
  return all;
}

bool RewardIncubatorV2Data::UsesRewardType(const std::type_info& rewardClass) const {
  const auto gives = [&](const auto& link) {
    // Currency items and creature lists hold different link types. Turning both into a link to
    // RewardData lets one check serve them all. An item whose link leads nowhere doesn't match.
    const Ptr<RewardData> reward = DataLink<RewardData>(link).GetNoWarning();
    return reward && typeid(*reward) == rewardClass;
  };
  const auto givesReward = [&](const CurrencyItemBase& item) { return gives(item.Reward); };
  const auto givesCreatures = [&](const GeneratorItemBase& item) { return gives(item.CreatureList); };
  return std::ranges::any_of(CurrencyGuaranteed, givesReward) ||
         std::ranges::any_of(CurrencyProbability, givesReward) ||
         std::ranges::any_of(RarityList, givesCreatures) || (CommonList && givesCreatures(*CommonList));
}

bool RewardIncubatorV2Data::IsValid() const {
  for (const ByLevelCurrencyItem& item : CurrencyGuaranteed) {
    const Ptr<RewardData> reward = item.Reward.GetNoWarning();
    // A link without a reward is passed over and doesn't make the incubator invalid. A reward that
    // contains itself does, because AskHeld then answers false.
    if (!reward || AskHeld(reward, &RewardData::IsValid)) continue;
    LogWrapper::LogError("RewardIncubatorV2Data: " + DevName +
                         " is not valid because it contains invalid guaranteed currency: " + reward->DevName);
    return false;
  }
  return true;
}

int32_t RewardIncubatorV2Data::MaximumLevel() const {
  // The answer is the highest of all these amounts, so one long table among short ones decides it.
  // Missing amounts count as 0.
  int32_t highest = LevelsOf(TotalQuantity.GetNoWarning());
  for (const auto& item : CurrencyProbability) highest = std::max(highest, LevelsOf(item.Amount));
  for (const auto& item : CurrencyGuaranteed) {
    highest = std::max(highest, LevelsOf(item.Amount.GetNoWarning()));
  }
  for (const auto& item : RarityList) highest = std::max(highest, LevelsOf(item.Quantity.GetNoWarning()));
  return highest;
}

}  // namespace Zal
