#include "data/records/battles/clamping_rules_data.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/resources/sorvel_resource_type.h"

namespace Zal {

void AbilityClampFilterData::Describe(Fields& fields) { fields("acd", AbilityConstraintData); }
void StatClampFilterData::Describe(Fields& fields) { fields("scd", StatConstraintData); }
void BoostClampModifierData::Describe(Fields& fields) { fields("maxl", MaxLevel); }
void RarityModifierData::Describe(Fields& fields) { fields("r", Rarity); }
void ClampingRulesData::Describe(Fields& fields) { fields("cm", CreatureModifiersList); }

void LevelClampModifierData::Describe(Fields& fields) {
  fields("minl", MinLevel);
  fields("maxl", MaxLevel);
}

namespace {

bool Meets(const ICreature& creature, const Ptr<ConstraintBaseData>& data) {
  const Ptr<IConstraint> constraint = data ? RunningGame::Current().MakeConstraint(data) : nullptr;
  return constraint && constraint->IsCreatureValidForConstraint(creature);
}

std::string RarityName(const ICreature& creature) {
  const Ptr<CreatureStaticData> species = creature.GetSpecies();
  return species ? species->Rarity()->DevName : "";
}

// Where the boosts of an attribute are kept, and the note that a clamp leaves.
struct Boost {
  SorvelResourceType Resource;
  std::string_view Note;
};

Boost BoostOf(AepTierData::AttributeType attribute) {
  switch (attribute) {
    case AepTierData::AttributeType::Health:
      return {SorvelResourceType::AEP_Health, "HealthBoostClamped"};
    case AepTierData::AttributeType::Speed:
      return {SorvelResourceType::AEP_Speed, "SpeedBoostClamped"};
    default:
      return {SorvelResourceType::AEP_Attack, "AttackBoostClamped"};
  }
}

}  // namespace

bool AbilityClampFilterData::Filter(const ICreature& creature) const {
  return Meets(creature, AbilityConstraintData);
}

bool StatClampFilterData::CheckIfCanApply(const ICreature& creature) const {
  return Meets(creature, StatConstraintData);
}

void BoostClampModifierData::Apply(ICreature& creature) const {
  const auto config = GetConfiguration<AepConfigurationData>();
  const Ptr<AepTier> tier = config ? config->GetTier(GetAEP()) : nullptr;
  if (!tier) return;
  const Boost boost = BoostOf(GetAEP());
  const auto resource = static_cast<int32_t>(boost.Resource);
  const auto information = tier->GetTierLevelInformation(creature.GetAepAmount(resource));
  if (!information || information->Level <= MaxLevel) return;
  creature.SetAepPoints(resource, tier->GetPointsForLevel(MaxLevel));
  creature.AddMetadataEntry(std::string(boost.Note), MaxLevel);
}

bool LevelClampModifierData::Filter(const ICreature& creature) const {
  if (creature.GetLevel() < MinLevel) return false;
  // The level below each rarity's first one.
  static constexpr std::array<std::pair<std::string_view, int32_t>, 5> FLOORS = {
      {{"Rare", 5}, {"Epic", 10}, {"Legendary", 15}, {"Unique", 20}, {"Apex", 25}}};
  const std::string rarity = RarityName(creature);
  return std::ranges::none_of(
      FLOORS, [&](const auto& floor) { return floor.first == rarity && MaxLevel <= floor.second; });
}

void LevelClampModifierData::Apply(ICreature& creature) const {
  creature.AddMetadataEntry("LevelClamped", creature.GetLevel());
  if (creature.GetLevel() > MaxLevel) creature.SetLevel(MaxLevel);
}

bool RarityModifierData::Filter(const ICreature& creature) const {
  return RarityName(creature) == Rarity.GetOrDefault()->DevName;
}

std::vector<Ptr<ICreatureModifier>> ClampingRulesData::GetAllModifiers() const {
  std::vector<Ptr<ICreatureModifier>> modifiers;
  for (const auto& modifier : CreatureModifiersList) {
    if (modifier) {
      modifiers.push_back(modifier);
    } else {
      LogWrapper::LogError("ClampingRulesData:GetAllModifiers: Unhandled modifier");
    }
  }
  return modifiers;
}

bool ClampingRulesData::IsValidForModifiers(const ICreature& creature) const {
  return std::ranges::all_of(CreatureModifiersList, [&creature](const auto& modifier) {
    return !modifier || modifier->Filter(creature);
  });
}

}  // namespace Zal
