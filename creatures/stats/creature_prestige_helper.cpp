#include "creatures/stats/creature_prestige_helper.h"

#include <algorithm>
#include <limits>

#include "data/framework/running_game.h"
#include "data/records/abilities/ability_item.h"
#include "data/records/creatures/creature_attributes_data.h"
#include "data/records/creatures/creature_interface.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/prestige_benefits.h"
#include "data/records/resources/resource_kinds.h"

namespace Zal {
namespace {

std::vector<Ptr<CreaturePrestigeLevelData>> LevelsOf(const CreatureStaticData& species) {
  const Ptr<CreaturePrestigeConfigData> config = species.PrestigeConfig.GetNoWarning();
  return config ? config->GetCreaturePrestigeLevelDatas() : std::vector<Ptr<CreaturePrestigeLevelData>>();
}

// The benefits of one kind that the levels up to this one bring, the latest first.
template <class Benefit>
std::vector<Ptr<Benefit>> FindBenefits(const CreatureStaticData& species, int32_t prestigeLevel) {
  std::vector<Ptr<Benefit>> benefits;
  const auto levels = LevelsOf(species);
  for (int64_t i = std::min<int64_t>(prestigeLevel, std::ssize(levels)) - 1; i >= 0; i--) {
    if (const auto benefit = levels[i]->PrestigeBenefitData.As<Benefit>()) benefits.push_back(benefit);
  }
  return benefits;
}

// In the order of ResistanceConstraintData::ResistanceTypeEnum.
std::string_view NameOf(ResistanceConstraintData::ResistanceTypeEnum type) {
  using Data = CreatureAttributesData;
  static constexpr std::string_view NAMES[] = {
      Data::STUN,         Data::SWAP_PREVENTION, Data::REND,  Data::DOT,           Data::DISTRACTION,
      Data::SPEED_DEBUFF, Data::CRIT_DEBUFF,     Data::TAUNT, Data::VULNERABILITY, Data::ARMOR_DEBUFF,
      Data::AFFLICTION,   Data::HEAL_DEBUFF,     Data::DAZE};
  const auto number = static_cast<size_t>(type);
  return number < std::size(NAMES) ? NAMES[number] : "";
}

}  // namespace

// --- The track

int32_t CreaturePrestigeHelper::GetPrestigeSystemUnlockLevel(const CreatureStaticData& species) {
  const Ptr<CreaturePrestigeConfigData> config = species.PrestigeConfig.GetNoWarning();
  return config ? config->PrestigeUnlockLevel : std::numeric_limits<int32_t>::max();
}

bool CreaturePrestigeHelper::IsPrestigeSystemUnlockForCreature(const CreatureStaticData& species) {
  const Ptr<ICreature> creature = RunningGame::Current().FindCreature(species);
  return creature && creature->IsOwned() && creature->GetLevel() >= GetPrestigeSystemUnlockLevel(species);
}

Ptr<CreaturePrestigeLevelData> CreaturePrestigeHelper::GetCreaturePrestigeLevelDataByLvl(
    const CreatureStaticData& species, int32_t prestigeLevel) {
  const auto levels = LevelsOf(species);
  const int64_t place = std::min<int64_t>(prestigeLevel, std::ssize(levels)) - 1;
  return place < 0 ? nullptr : levels[static_cast<size_t>(place)];
}

Ptr<CreaturePrestigeLevelData> CreaturePrestigeHelper::GetNextPrestigeLevelData(
    const CreatureStaticData& species, int32_t prestigeLevel) {
  return GetCreaturePrestigeLevelDataByLvl(species, prestigeLevel + 1);
}

bool CreaturePrestigeHelper::HasReachMaxPrestigeLevel(const CreatureStaticData& species,
                                                      int32_t prestigeLevel) {
  return species.PrestigeConfig.GetNoWarning() && prestigeLevel >= std::ssize(LevelsOf(species));
}

bool CreaturePrestigeHelper::CanPurchaseLevel(const CreatureStaticData& species, int32_t targetLevel) {
  const auto level = GetCreaturePrestigeLevelDataByLvl(species, targetLevel);
  if (!level) return false;
  const auto costs = ResourceCost::MergeResourceCosts(level->UnlockCost);
  if (!std::ranges::all_of(costs, [](const auto& cost) { return cost->CanBuy(); })) return false;
  const auto [dna, amount] = level->GetDnaResourceCost(species);
  return !dna || RunningGame::Current().ResourceAmount(dna->TypeId) >= amount;
}

// --- What it brings

float CreaturePrestigeHelper::GetPrestigeBonusStatByType(const CreatureStaticData& species,
                                                         int32_t prestigeLevel,
                                                         AepTierData::AttributeType type) {
  using enum AepTierData::AttributeType;
  const bool isFactor = type == Attack || type == Health;
  if (!isFactor && type != Speed) return 0;
  float bonus = isFactor ? 1 : 0;
  for (const auto& benefit : FindBenefits<StatsEnhanceBenefitData>(species, prestigeLevel)) {
    if (benefit->StatType != type || benefit->BonusPercentage == 0) continue;
    bonus = isFactor ? bonus * benefit->BonusPercentage : bonus + benefit->BonusPercentage;
  }
  return bonus;
}

bool CreaturePrestigeHelper::IsStatBoostedByPrestige(const CreatureStaticData& species, int32_t prestigeLevel,
                                                     AepTierData::AttributeType type) {
  using enum AepTierData::AttributeType;
  const float usual = type == Attack || type == Health ? 1 : 0;
  return GetPrestigeBonusStatByType(species, prestigeLevel, type) > usual;
}

std::string CreaturePrestigeHelper::GetPrestigeSwapAbilityGuid(const CreatureStaticData& species,
                                                               int32_t prestigeLevel) {
  for (const auto& benefit : FindBenefits<AbilitySwapBenefitData>(species, prestigeLevel)) {
    if (!benefit->BonusAbility.IsEmpty()) return benefit->BonusAbility.Guid;
  }
  return "";
}

std::vector<Ptr<AbilityItem>> CreaturePrestigeHelper::GetAbilities(const CreatureStaticData& species,
                                                                   int32_t round, int32_t milestoneLevel,
                                                                   int32_t prestigeLevel, int32_t replaced) {
  auto abilities = species.GetAbilityListData(round, milestoneLevel);
  const std::string swap = GetPrestigeSwapAbilityGuid(species, prestigeLevel);
  if (swap.empty() || abilities.empty()) return abilities;
  const bool isThere = replaced >= FIRST_REPLACEABLE && replaced <= std::ssize(abilities);
  Ptr<AbilityItem>& given = isThere ? abilities[static_cast<size_t>(replaced) - 1] : abilities.back();
  given = Engine::New<AbilityItem>();
  given->Ability = DataLink<AbilityStaticData>(swap);
  return abilities;
}

int32_t CreaturePrestigeHelper::GetPrestigeAepBonusPoints(const CreatureStaticData& species,
                                                          int32_t prestigeLevel) {
  int32_t points = 0;
  for (const auto& benefit : FindBenefits<AepPointBenefitData>(species, prestigeLevel)) {
    points += benefit->BonusAEPPoint;
  }
  return points;
}

float CreaturePrestigeHelper::GetBonusResistancePercentageByType(const CreatureStaticData& species,
                                                                 int32_t prestigeLevel,
                                                                 std::string_view resistance) {
  float bonus = 0;
  for (const auto& benefit : FindBenefits<ResistanceBenefitData>(species, prestigeLevel)) {
    if (NameOf(benefit->ResistanceType) == resistance) bonus += benefit->BonusPercentage;
  }
  return bonus;
}

std::vector<DataLink<PassiveStaticData>> CreaturePrestigeHelper::GetPrestigeBonusPassiveList(
    const CreatureStaticData& species, int32_t prestigeLevel) {
  std::vector<DataLink<PassiveStaticData>> passives;
  for (const auto& benefit : FindBenefits<NewPassiveBenefitData>(species, prestigeLevel)) {
    if (!benefit->PassiveAbility.IsEmpty()) passives.push_back(benefit->PassiveAbility);
  }
  return passives;
}

std::vector<DataLink<ReactivePassiveStaticData>> CreaturePrestigeHelper::GetPrestigeBonusReactivePassiveList(
    const CreatureStaticData& species, int32_t prestigeLevel) {
  std::vector<DataLink<ReactivePassiveStaticData>> passives;
  for (const auto& benefit : FindBenefits<NewReactivePassiveBenefitData>(species, prestigeLevel)) {
    if (!benefit->ReactivePassiveAbility.IsEmpty()) passives.push_back(benefit->ReactivePassiveAbility);
  }
  return passives;
}

}  // namespace Zal
