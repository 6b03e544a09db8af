/*
 * Answers what a number of boost points reaches and what a level costs. The two kinds of table,
 * with whole or fractional bonuses, turn their lists into the same steps through GetSteps, and the
 * shared calculations in AepTier work on those alone. Each calculation builds the steps anew, so
 * nothing is cached that could become stale. AepConfigurationData picks the table of an attribute.
 */
#include "data/records/battles/aep_tier.h"

#include <algorithm>

namespace Zal {

EnumerationNames NamesOf(AepAttributeType) {
  // The size must grow with a new name; a larger size than the list would leave zeroed entries at
  // the end.
  static constexpr std::array<Engine::EnumerationName, 7> NAMES = {
      {{-1, "in"}, {0, "at"}, {1, "he"}, {2, "sp"}, {3, "de"}, {4, "cr"}, {5, "cm"}}};
  return NAMES;
}

void AepTier::Describe(Fields& fields) { fields("aepr", AepRessource); }

void AepTierAddition::Describe(Fields& fields) {
  fields("a", Amount);
  fields("b", Bonus);
  fields("ra", RefundAmount);
}

void AepTierPercentage::Describe(Fields& fields) {
  fields("a", Amount);
  fields("b", Bonus);
  fields("ra", RefundAmount);
}

void AepTierAdditionData::Describe(Fields& fields) {
  fields("atl", AdditionList);
  // Adds the resource link of the base, which the list's own key doesn't cover.
  AepTier::Describe(fields);
}

void AepTierPercentageData::Describe(Fields& fields) {
  fields("ptl", PercentageList);
  AepTier::Describe(fields);
}

void AepTierData::Describe(Fields& fields) {
  fields("att", Attribute);
  fields("aept", AepTier);
}

void AepConfigurationData::Describe(Fields& fields) {
  fields("aeptl", AepTierDataList);
  fields("maxlvl", MaxAepBoostLevel);
}

void AEPStaticData::Describe(Fields& fields) {
  fields("ln", LocalizedName);
  fields("ip", NoBackgroundIconPath);
  fields("rip", RewardIconPath);
}

void AEPResetTokenStaticData::Describe(Fields& fields) {
  fields("ln", LocalizedFullName);
  fields("lan", LocalizedAttributeName);
  fields("ip", BigIconPath);
  fields("rip", RewardIconPath);
  fields("ext", ExpirationDayInMail);
}

std::vector<AepTier::Step> AepTierAdditionData::GetSteps() const {
  std::vector<Step> steps;
  for (const auto& level : AdditionList) {
    // The cast is required: braces don't allow a narrowing conversion from an integer variable to
    // float.
    steps.push_back({level.Amount, static_cast<float>(level.Bonus), level.RefundAmount});
  }
  return steps;
}

std::vector<AepTier::Step> AepTierPercentageData::GetSteps() const {
  std::vector<Step> steps;
  for (const auto& level : PercentageList) steps.push_back({level.Amount, level.Bonus, level.RefundAmount});
  return steps;
}

// With amounts 0, 10, 20 and 30, 25 points pass costs 0 and 10 and stop at level 2, whose total is
// 30. PointsCurrentLevel is then 25 - 30 = -5, and PointsForNextLevel is 30.
std::optional<TierLevelInformation> AepTier::GetTierLevelInformation(int64_t forPoints) const {
  const std::vector<Step> steps = GetSteps();
  // Also keeps the subtraction below from wrapping around on an empty table.
  if (steps.size() < 2) return std::nullopt;

  // The first level whose cost the points don't exceed; the highest one stands for everything beyond.
  const size_t last = steps.size() - 1;
  size_t level = 0;
  int64_t cost = 0;
  while (level < last && forPoints > cost) {
    ++level;
    // The highest level's amount isn't added, as its results use MAX instead of the cost.
    if (level < last) cost += steps[level].Amount;
  }
  const Step& step = steps[level];
  TierLevelInformation information;
  information.Level = static_cast<int32_t>(level);
  information.Bonus = step.Bonus;
  // Level 0 has no level before it to read, so these fields keep their zeros.
  if (level > 0) {
    information.PreviousPointsLevel = step.Amount;
    information.PreviousBonus = steps[level - 1].Bonus;
    information.RefundAtCurrentLevel = step.Refund;
  }
  const bool isHighest = level == last;
  information.PointsCurrentLevel = isHighest ? TierLevelInformation::MAX : forPoints - cost;
  information.PointsForNextLevel = isHighest ? TierLevelInformation::MAX : steps[level + 1].Amount;
  information.NextLevelBonus = isHighest ? TierLevelInformation::MAX : steps[level + 1].Bonus;
  return information;
}

// The decrement after the comparison lets levels 0 to currentLevel through: for 2, three steps are
// added. A negative level gives 0, and one beyond the table gives the sum of all steps.
int64_t AepTier::ComputeTotalCostToCurrentLevel(int32_t currentLevel) const {
  int64_t total = 0;
  for (const Step& step : GetSteps()) {
    if (currentLevel-- < 0) break;
    total += step.Amount;
  }
  return total;
}

int64_t AepTier::ComputeMaxPoints() const { return ComputeTotalCostToCurrentLevel(GetMaxLevel()); }

// Takes off the amount of level 0, which GetTierLevelInformation never counts. Amounts 5, 10 and
// 20 give 35 - 5 = 30 for level 2.
int64_t AepTier::GetPointsForLevel(int32_t level) const {
  return level > 0 ? ComputeTotalCostToCurrentLevel(level) - ComputeTotalCostToCurrentLevel(0) : 0;
}

// The first entry wins if an attribute occurs twice. The pointer leads into AepTierDataList, so it
// is valid only until that list changes.
const AepTierData* AepConfigurationData::GetTierData(AepTierData::AttributeType attribute) const {
  const auto data = std::ranges::find(AepTierDataList, attribute, &AepTierData::Attribute);
  return data == AepTierDataList.end() ? nullptr : &*data;
}

Ptr<AepTier> AepConfigurationData::GetTier(AepTierData::AttributeType attribute) const {
  const AepTierData* const data = GetTierData(attribute);
  return data ? data->AepTier.GetNoWarning() : nullptr;
}

}  // namespace Zal
