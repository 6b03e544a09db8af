#include "features/incubators/xray_sections.h"

#include <algorithm>

#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/resources/reward_list.h"
#include "data/records/resources/single_rewards.h"
#include "engine/scene/template.h"
#include "features/incubators/xray_card.h"

namespace Zal {

namespace {

constexpr const char* DNA = "<sprite=3> ";

void AddCard(Engine::SceneObject& parent, const XRayCard::Content& content) {
  Engine::Instantiate(Engine::Template<XRayCard>(), &parent).Show(content);
}

// There is one of each, which says enough to whoever has it.
std::string MarkOf(const Ptr<RewardData>& reward) {
  const auto collectible = reward.As<RewardCollectibleData>();
  const bool isOwned = collectible && RunningGame::Current().OwnsCollectible(collectible->GetGiven().Guid);
  return isOwned ? "\n" + Localize("IDS_XRAY_COLLECTED") : "";
}

int32_t ValueNow(const DataLink<ByPlayerLevel>& amount) {
  const Ptr<ByPlayerLevel> byLevel = amount.GetNoWarning();
  return byLevel ? byLevel->GetValue(0) : 0;
}

}  // namespace

// --- Creatures of a rarity

void RarityCell::Describe(Engine::Fields& fields) {
  fields("_rarityTitle", _rarityTitle);
  fields("_grid", _grid);
}

// The least likely first.
void RarityCell::Initialize(const GeneratorItemBase& item, int32_t minimum) {
  if (const auto rarity = item.Rarity.GetNoWarning()) {
    _rarityTitle->SetText(Localize("IDS_XRAY_MINIMUM_RARITY", {Localize(rarity->LocalizedName)}) + "  " +
                          DNA + std::to_string(minimum));
    _rarityTitle->Colour = rarity->TextColor.WithAlpha(1);
  }
  const auto creatures = item.CreatureList.GetNoWarning();
  if (!creatures) return;
  std::vector<std::pair<int32_t, Ptr<RewardData>>> chances;
  double sum = 0;
  for (const WeightItem& one : creatures->WeightList) {
    const Ptr<RewardData> reward = one.Reward.GetNoWarning();
    if (!reward || !reward->IsValid()) continue;
    chances.emplace_back(one.Weight, reward);
    sum += one.Weight;
  }
  std::ranges::sort(chances, std::less(),
                    [](const auto& one) { return std::pair(one.first, one.second->DevName); });
  for (const auto& [weight, reward] : chances)
    AddCard(*_grid, {.Reward = reward, .Percents = weight / sum * 100});
}

// --- A section

void IncubatorXRayCell::Describe(Engine::Fields& fields) {
  fields("_title", _title);
  fields("_description", _description);
  fields("_totalDescription", _totalDescription);
  fields("_cards", _cards);
  fields("_rows", _rows);
}

void IncubatorXRayCell::Say(std::string_view title, std::string_view description, int32_t least,
                            int32_t most) {
  std::string count = std::to_string(least);
  if (most != least) count += " - " + std::to_string(most);
  _title->SetText(Localize(title));
  _description->SetText(Localize(description) + "\n" + Localize("IDS_XRAY_VARIANCE", {count}));
}

void IncubatorXRayCell::InitializeGuaranteedCell(const RewardIncubatorV2Data& incubator) {
  int32_t count = 0;
  std::string marks;
  for (const ByLevelCurrencyItem& item : incubator.CurrencyGuaranteed) {
    const Ptr<RewardData> reward = item.Reward.GetNoWarning();
    if (!reward) continue;
    AddCard(*_cards, {.Reward = reward, .Amount = item.Amount.GetNoWarning()});
    count += !XRayCard::IsMystery(reward);
    marks += MarkOf(reward);
  }
  Owner().SetActive(!incubator.CurrencyGuaranteed.empty());
  Say("IDS_XRAY_GUARANTEED", "IDS_XRAY_GUARANTEED_DESC", count, count);
  _description->SetText(_description->GetText() + marks);
  _totalDescription->Owner().SetActive(false);
  _rows->SetActive(false);
}

void IncubatorXRayCell::InitializePossibleBonusCell(const RewardIncubatorV2Data& incubator) {
  int32_t count = 0;
  std::string marks;
  for (const CurrencyItemProbability& item : incubator.CurrencyProbability) {
    const Ptr<RewardData> reward = item.Reward.GetNoWarning();
    if (!reward || item.Probability <= 0) continue;
    AddCard(*_cards, {.Reward = reward, .Amount = item.Amount, .Percents = item.Probability * 100});
    count += !XRayCard::IsMystery(reward);
    marks += MarkOf(reward);
  }
  Owner().SetActive(!incubator.CurrencyProbability.empty());
  Say("IDS_XRAY_BONUSES", "IDS_XRAY_BONUSES_DESC", 0, count);
  _description->SetText(_description->GetText() + marks);
  _totalDescription->Owner().SetActive(false);
  _rows->SetActive(false);
}

void IncubatorXRayCell::InitializeContentBreakdownCell(const RewardIncubatorV2Data& incubator) {
  const int32_t total = ValueNow(incubator.TotalQuantity);
  Owner().SetActive(total > 0 && (!incubator.RarityList.empty() || incubator.CommonList));
  int32_t least = 0, most = 0, given = 0;
  std::vector<ByLevelGeneratorItem> rarities = incubator.RarityList;
  std::ranges::stable_sort(rarities, std::greater(), [](const ByLevelGeneratorItem& item) {
    return item.Rarity.GetOrDefault()->OrderingPriority;
  });
  for (const ByLevelGeneratorItem& item : rarities) {
    const int32_t minimum = ValueNow(item.Quantity);
    least += item.MinCreatureVariance;
    most += item.MaxCreatureVariance;
    given += minimum + ValueNow(item.Extension);
    if (minimum > 0) AddRow(item, minimum);
  }
  if (const auto& common = incubator.CommonList) {
    least += common->MinCreatureVariance;
    most += common->MaxCreatureVariance;
    if (total > given) AddRow(*common, total - given);
  }
  Say("IDS_XRAY_BREAKDOWN", "IDS_XRAY_BREAKDOWN_DESC", least, most);
  _totalDescription->SetText(Localize("IDS_XRAY_TOTAL", {DNA + std::to_string(total)}));
  _cards->SetActive(false);
}

void IncubatorXRayCell::AddRow(const GeneratorItemBase& item, int32_t minimum) {
  Engine::Instantiate(Engine::Template<RarityCell>(), &*_rows).Initialize(item, minimum);
}

}  // namespace Zal
