#include "data/records/creatures/caring_preference_config.h"

#include <algorithm>

namespace Zal {

EnumerationNames NamesOf(CaringType) {
  static constexpr std::array<Engine::EnumerationName, 4> NAMES = {
      {{-1, "in"}, {0, "fd"}, {1, "it"}, {2, "pl"}}};
  return NAMES;
}

void CaringStaticData::Describe(Fields& fields) {
  fields("ln", LocalizedName);
  fields("ip", IconPath);
  fields("ipnb", IconPathNoBackground);
}

void CaringPreferenceEntryData::Describe(Fields& fields) {
  fields("ct", CaringType);
  fields("f", Factor);
}

void CaringPreferenceRowEntryData::Describe(Fields& fields) {
  fields("fp", FoodPreference);
  fields("ip", InteractionPreference);
  fields("pp", PlayPreference);
}

void NominalCaringEntry::Describe(Fields& fields) {
  fields("r", RarityData);
  fields("s", Score);
}

void NominalCaringData::Describe(Fields& fields) { fields("l", Entries); }
void CaringPreferenceEntriesData::Describe(Fields& fields) { fields("fbl", FactorsByLevel); }

void CaringPreferenceConfig::Describe(Fields& fields) {
  fields("gndp", GlobalNominalDNAPreferenceTable);
  fields("gcpf", GlobalCaringPreferenceFactorTable);
  fields("pfbsl", PreferenceFactorBySanctuaryLevelTable);
}

void CaringNeedData::Describe(Fields& fields) {
  fields("ct", CaringType);
  fields("f", Factors);
}

void CaringDiminishingValueEntry::Describe(Fields& fields) { fields("nd", Need); }

void CaringDiminishingValuesConfig::Describe(Fields& fields) {
  fields("dnl", DefaultNeedLevel);
  fields("rftm", RefillTimeInMinutes);
  fields("mcal", MaxCaringActionsLimit);
  fields("en", Entries);
}

namespace {

float FactorAt(const std::vector<float>& factors, int32_t level) {
  const bool isListed = level >= 0 && static_cast<size_t>(level) < factors.size();
  return isListed ? factors[static_cast<size_t>(level)] : 1;
}

}  // namespace

Ptr<CaringPreferenceEntryData> CaringPreferenceRowEntryData::GetCaringPreferenceByType(
    CaringType caringType) const {
  switch (caringType) {
    case CaringType::Food:
      return FoodPreference;
    case CaringType::Interaction:
      return InteractionPreference;
    case CaringType::Play:
      return PlayPreference;
    default:
      return nullptr;
  }
}

std::vector<CaringType> CaringPreferenceRowEntryData::GetHighestPreferences() const {
  float best = 0;
  std::vector<CaringType> highest;
  for (const auto& entry : {FoodPreference, InteractionPreference, PlayPreference}) {
    if (!entry || entry->Factor < best) continue;
    if (entry->Factor > best) highest.clear();
    best = entry->Factor;
    highest.push_back(entry->CaringType);
  }
  if (highest.size() == 3) highest.clear();
  return highest;
}

const NominalCaringEntry* NominalCaringData::GetNominalEntryByRarityGuid(
    const std::string& rarityGuid) const {
  const auto entry =
      std::ranges::find(Entries, rarityGuid, [](const auto& nominal) { return nominal.RarityData.Guid; });
  return entry == Entries.end() ? nullptr : &*entry;
}

float CaringPreferenceEntriesData::GetFactorAtLevel(int32_t level) const {
  return FactorAt(FactorsByLevel, level);
}
float CaringNeedData::GetCaringFactorAtLevelNeed(int32_t levelNeed) const {
  return FactorAt(Factors, levelNeed);
}

Ptr<CaringNeedData> CaringDiminishingValuesConfig::GetDiminishingCaringNeedFor(CaringType caringType) const {
  for (const auto& entry : Entries) {
    if (entry.Need && entry.Need->CaringType == caringType) return entry.Need;
  }
  return nullptr;
}

float CaringDiminishingValuesConfig::GetDiminishingValueAtLevel(CaringType caringType, int32_t level) const {
  const Ptr<CaringNeedData> need = GetDiminishingCaringNeedFor(caringType);
  return need ? need->GetCaringFactorAtLevelNeed(level) : 1;
}

}  // namespace Zal
