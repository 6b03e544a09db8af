#include "commands/sanctuaries/caring_rules.h"

#include <algorithm>
#include <cmath>

#include "base/values/numbers.h"
#include "commands/creatures/creature.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/sanctuary_creature_static_data.h"
#include "data/records/map/sanctuary_config.h"

namespace Zal {

using Engine::Ptr;

namespace {

constexpr CaringType KINDS[] = {CaringType::Food, CaringType::Interaction, CaringType::Play};

Ptr<CaringDiminishingValuesConfig> NeedRules() {
  const auto limits = GetConfiguration<CaringDiminishingValuesConfig>();
  return limits ? limits : Engine::New<CaringDiminishingValuesConfig>();
}

float FactorOf(const Ptr<CaringPreferenceRowEntryData>& preferences, CaringType kind) {
  const auto entry = preferences ? preferences->GetCaringPreferenceByType(kind) : nullptr;
  return entry ? entry->Factor : 1;
}

// Before the need counts; none for a creature whose rarity has no score.
std::optional<float> BaseDna(int32_t sanctuaryLevel, const SanctuaryDinoObject* dino, CaringType kind) {
  const Ptr<CreatureStaticData> species = dino ? dino->Species() : nullptr;
  const auto preferences = GetConfiguration<CaringPreferenceConfig>();
  if (!species || !preferences || !preferences->GlobalNominalDNAPreferenceTable) return std::nullopt;
  const auto* nominal =
      preferences->GlobalNominalDNAPreferenceTable->GetNominalEntryByRarityGuid(species->RarityData.Guid);
  if (!nominal) return std::nullopt;
  const auto score = static_cast<float>(nominal->Score);
  const auto& byLevel = preferences->PreferenceFactorBySanctuaryLevelTable;
  const float levelFactor = byLevel ? byLevel->GetFactorAtLevel(sanctuaryLevel - 1) : 1;
  const float globalFactor = FactorOf(preferences->GlobalCaringPreferenceFactorTable, kind);
  const Ptr<SanctuaryCreatureStaticData> habits = species->SanctuaryCreature();
  return levelFactor * score +
         globalFactor * score * FactorOf(habits ? habits->CaringPreference : nullptr, kind);
}

int64_t Dna(float base, CaringType kind, int32_t usedUp) {
  const float dna = std::ceil(base * NeedRules()->GetDiminishingValueAtLevel(kind, usedUp));
  return std::max<int64_t>(Orvex::ToInteger<int64_t>(dna), 1);
}

}  // namespace

int32_t CaringRules::ResourceOf(CaringType kind) {
  switch (kind) {
    case CaringType::Food:
      return static_cast<int32_t>(SorvelResourceType::Caring_Food);
    case CaringType::Interaction:
      return static_cast<int32_t>(SorvelResourceType::Caring_Interaction);
    case CaringType::Play:
      return static_cast<int32_t>(SorvelResourceType::Caring_Play);
    default:
      return -1;
  }
}

CaringType CaringRules::KindOf(int32_t resourceId) {
  const auto* const kind = std::ranges::find(KINDS, resourceId, &ResourceOf);
  return kind == std::end(KINDS) ? CaringType::Invalid : *kind;
}

const SanctuaryCreatureNeedsEntry* CaringRules::FindNeed(const SanctuaryCreatureNeeds& needs,
                                                         const std::string& species, int64_t owner,
                                                         CaringType kind) {
  const int32_t resource = ResourceOf(kind);
  const auto need = std::ranges::find_if(needs.CreaturesNeeds, [&](const auto& entry) {
    return entry.CreatureGuid == species && entry.CreatureOwnerId == owner && entry.CaringTypeId == resource;
  });
  return need == needs.CreaturesNeeds.end() ? nullptr : &*need;
}

int64_t CaringRules::DnaOfNextCare(const SanctuaryCreatureNeeds& needs, int32_t sanctuaryLevel,
                                   const SanctuaryDinoObject* dino, CaringType kind) {
  const std::optional<float> base = BaseDna(sanctuaryLevel, dino, kind);
  if (!base) return 1;
  const auto* const need = FindNeed(needs, dino->CreatureId, dino->CreatureOwnerId, kind);
  const Ptr<CaringDiminishingValuesConfig> limits = NeedRules();
  int32_t usedUp = 0;
  if (need && std::ssize(needs.CreaturesNeeds) >= limits->MaxCaringActionsLimit) {
    usedUp = limits->DefaultNeedLevel - 1;
  } else if (need) {
    usedUp = std::max(limits->DefaultNeedLevel - 1 - std::max(need->CurrentNeedLevel - 1, 0), 0);
  }
  return Dna(*base, kind, usedUp);
}

std::map<CaringType, std::vector<int64_t>> CaringRules::DnaOfAllCare(const SanctuaryCreatureNeeds& needs,
                                                                     int32_t sanctuaryLevel,
                                                                     const SanctuaryDinoObject* dino) {
  std::map<CaringType, std::vector<int64_t>> all;
  const Ptr<CaringDiminishingValuesConfig> limits = NeedRules();
  for (const CaringType kind : KINDS) {
    std::vector<int64_t>& ahead = all[kind];
    const std::optional<float> base = BaseDna(sanctuaryLevel, dino, kind);
    if (!base) continue;
    const auto* const need = FindNeed(needs, dino->CreatureId, dino->CreatureOwnerId, kind);
    const int32_t most = limits->DefaultNeedLevel - 1;
    const int32_t left = need ? std::max(need->CurrentNeedLevel - 1, 0) : most;
    for (int32_t i = 0; i <= left; i++) {
      const bool isTracked = std::ssize(needs.CreaturesNeeds) + i < limits->MaxCaringActionsLimit;
      ahead.push_back(Dna(*base, kind, isTracked ? std::max(most - left + i, 0) : most));
    }
  }
  return all;
}

int64_t CaringRules::PointsOfCare(const SanctuaryDinoObject& dino) {
  const auto settings = GetConfiguration<SanctuaryConfig>();
  return Orvex::ToInteger<int64_t>((settings ? settings->SanctuaryPointsCoef : 1) *
                                   float(dino.CreatureMetaScore));
}

int32_t CaringRules::LevelOf(const SanctuaryObject* sanctuary) {
  const auto levels = GetConfiguration<SanctuaryLevelConfig>();
  return sanctuary ? (levels ? levels->GetLevelFromPoints(sanctuary->SanctuaryPoints) : 1) : 0;
}

bool CaringRules::CanLiveThere(const Creature& creature) {
  const auto habits = creature.Data ? creature.Data->SanctuaryCreatureData.GetNoWarning() : nullptr;
  return habits && habits->IsSanctuaryReady && habits->CanBeAddedByPlayer;
}

}  // namespace Zal
