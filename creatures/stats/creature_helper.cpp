#include "creatures/stats/creature_helper.h"

#include <algorithm>
#include <cmath>

#include "base/values/numbers.h"
#include "core/logging/log_handler.h"
#include "creatures/stats/creature_prestige_helper.h"
#include "creatures/stats/creature_stat_distribution_helper.h"
#include "data/framework/assets_manager.h"
#include "data/records/abilities/ability_item.h"
#include "data/records/creatures/creature_attributes_distribution_data.h"
#include "data/records/creatures/creature_milestone_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/resources/sorvel_resource_type.h"

namespace Zal {
namespace {

using BoostType = AepTierData::AttributeType;

const LogLayer& Logger() {
  static const LogLayer& logger = LogHandler::GetLogger("ZAL.CharacterSheet.Creature.Helper");
  return logger;
}

// The share of its base stats that a creature has at a level.
float CoefficientOf(const LabEvolutionTable* level) { return (level ? level->PowerCoef : 100) / 100; }

constexpr const char* NO_TYPE = "Node type NONE was encountered - Bad configuration";

void Add(Attributes& attributes, const MilestoneBaseNode& node) {
  if (const auto* const number = dynamic_cast<const MilestoneIntAttribute*>(&node)) {
    if (number->AttributeType == IntAttributeType::None) Logger().LogWarning(NO_TYPE);
    if (number->AttributeType == IntAttributeType::Health) attributes.Health += number->Value;
    if (number->AttributeType == IntAttributeType::Attack) attributes.Attack += number->Value;
    if (number->AttributeType == IntAttributeType::Speed) attributes.Speed += number->Value;
  } else if (const auto* const fraction = dynamic_cast<const MilestoneFloatAttribute*>(&node)) {
    if (fraction->AttributeType == FloatAttributeType::None) Logger().LogError(NO_TYPE);
    // Both lists have the resistances in the same order.
    const size_t place = static_cast<size_t>(fraction->AttributeType) - 1;
    if (place < RESISTANCES.size()) attributes.*RESISTANCES[place].Value += fraction->Value;
  }
}

Attributes GetMilestoneAttributes(const CreatureMilestoneData& milestones, int32_t milestoneLevel) {
  Attributes attributes;
  for (int64_t i = 0; i <= milestoneLevel && i < std::ssize(milestones.Milestones); i++) {
    for (const auto& node : milestones.Milestones[i].Nodes) {
      if (node) Add(attributes, *node);
    }
  }
  return attributes;
}

bool HasNext(const TierLevelInformation& boost) {
  constexpr float EPSILON = 1e-5f;
  return std::abs(boost.NextLevelBonus - static_cast<float>(TierLevelInformation::MAX)) >= EPSILON;
}

class StatsCalculation {
 public:
  StatsCalculation(const ICreature& creature, const CreatureLevels& levels)
      : _creature(creature),
        _levels(levels),
        _species(creature.GetSpecies()),
        _coefficient(CoefficientOf(_species->Rarity()->GetEvoTableConsiderMaxLevelOverflow(levels.Creature))),
        _next(_species->Rarity()->GetEvoTable(levels.Creature + 1)) {}

  Stats Calculate() const {
    const Ptr<CreatureAttributesData> base = _species->GetAttribute(0);
    const Attributes added =
        CreatureHelper::GetAssignedAndUnlockedAttributes(_creature, _levels.Creature, _levels.Milestone);
    Stats stats;
    HealthStats& health = stats.HealthStat;
    health.Total = Grow(health, BoostType::Health, _species->GetTotalHp(), added.Health);
    health.Round = CreatureHelper::GetBoost(_creature, BoostType::Health).Bonus *
                   ValueAt(_coefficient, base->HealthPoint, added.Health);
    stats.AttackStat.Attack = Grow(stats.AttackStat, BoostType::Attack, base->MaxAttackPower, added.Attack);
    stats.SpeedStat.Speed = CalculateSpeed(stats.SpeedStat, base->Speed + added.Speed);
    stats.Defense = added.Defense + base->Defence;
    stats.CriticalChance = added.CriticalHitChance + base->CriticalHitChance;
    stats.CriticalMultiplier = added.CriticalHitMultiplier + base->CriticalHitMultiplier;
    return stats;
  }

 private:
  static float ValueAt(float coefficient, int32_t base, int32_t added) {
    return coefficient * static_cast<float>(base) + static_cast<float>(added);
  }

  // Notes where the boost stands, and answers the prestige bonus.
  float Begin(AepStats& stat, BoostType type, const TierLevelInformation& boost) const {
    stat.Level = boost.Level;
    stat.PointsNextLevel = boost.PointsForNextLevel;
    stat.IsMaxLevel = boost.PointsForNextLevel == TierLevelInformation::MAX;
    return CreaturePrestigeHelper::GetPrestigeBonusStatByType(*_species, _levels.Prestige, type);
  }

  // A stat that grows with the creature's level, and whose boosts are factors.
  float Grow(AepStats& stat, BoostType type, int32_t base, int32_t added) const {
    const TierLevelInformation boost = CreatureHelper::GetBoost(_creature, type);
    const float prestige = Begin(stat, type, boost);
    const float value = ValueAt(_coefficient, base, added);
    if (HasNext(boost)) stat.NextAep = prestige * (boost.NextLevelBonus * value);
    if (_next) stat.NextLevel = prestige * (boost.Bonus * ValueAt(CoefficientOf(_next), base, added));
    return prestige * (boost.Bonus * value);
  }

  // Speed is the same at all levels, and its boosts add to it.
  float CalculateSpeed(SpeedStats& stat, int32_t speed) const {
    const TierLevelInformation boost = CreatureHelper::GetBoost(_creature, BoostType::Speed);
    const float prestige = Begin(stat, BoostType::Speed, boost);
    if (HasNext(boost)) stat.NextAep = prestige + (boost.NextLevelBonus + static_cast<float>(speed));
    return prestige + (boost.Bonus + static_cast<float>(speed));
  }

  const ICreature& _creature;
  const CreatureLevels _levels;
  const Ptr<CreatureStaticData> _species;
  const float _coefficient;
  const LabEvolutionTable* const _next;
};

}  // namespace

Stats CreatureHelper::CalculateStats(const ICreature& creature, const CreatureLevels& levels) {
  return StatsCalculation(creature, levels).Calculate();
}

TierLevelInformation CreatureHelper::GetBoost(const ICreature& creature, BoostType type) {
  const auto config = GetConfiguration<AepConfigurationData>();
  const Ptr<AepTier> tier = config ? config->GetTier(type) : nullptr;
  const auto boost = tier ? tier->GetTierLevelInformation(GetAEPType(creature, type)) : std::nullopt;
  if (boost) return *boost;
  TierLevelInformation none;
  none.PointsForNextLevel = TierLevelInformation::MAX;
  none.NextLevelBonus = TierLevelInformation::MAX;
  none.Bonus = type == BoostType::Speed ? 0.0f : 1.0f;
  return none;
}

int64_t CreatureHelper::GetAEPType(const ICreature& creature, BoostType type) {
  switch (type) {
    case BoostType::Attack:
      return creature.GetAepAmount(static_cast<int32_t>(SorvelResourceType::AEP_Attack));
    case BoostType::Health:
      return creature.GetAepAmount(static_cast<int32_t>(SorvelResourceType::AEP_Health));
    case BoostType::Speed:
      return creature.GetAepAmount(static_cast<int32_t>(SorvelResourceType::AEP_Speed));
    default:
      return 0;
  }
}

Attributes CreatureHelper::CalculateAssignedAttributes(const ICreature& creature, int32_t creatureLevel) {
  const auto distribution = creature.GetSpecies()->Distribution.GetNoWarning();
  if (!distribution) return {};
  const Ptr<AttributesPerStatLevelData> gain = distribution->AttributesPerStatLevel.GetNoWarning();
  if (!gain) {
    Logger().LogWarning("Bad distribution configuration - Missing AttributesPerPoint");
    return {};
  }
  auto levels = creature.GetStatLevels(creatureLevel);
  if (const auto* const own = dynamic_cast<const Creature*>(&creature))
    CreatureStatDistributionHelper::ClampStatLevels(*own, creatureLevel, levels);
  const auto levelOf = [&](EAttributeType type) { return static_cast<float>(levels[type]); };
  Attributes attributes;
  attributes.Health = levels[EAttributeType::Health] * gain->Health;
  attributes.Attack = levels[EAttributeType::Attack] * gain->Attack;
  attributes.Speed = levels[EAttributeType::Speed] * gain->Speed;
  attributes.Defense = gain->Defense * levelOf(EAttributeType::Defense);
  attributes.CriticalHitChance = gain->CriticalHitChance * levelOf(EAttributeType::CriticalHitChance);
  attributes.CriticalHitMultiplier =
      gain->CriticalHitMultiplier * levelOf(EAttributeType::CriticalHitMultiplier);
  for (const ResistanceField& resistance : RESISTANCES) {
    attributes.*resistance.Value = gain->Resistance * levelOf(resistance.Type);
  }
  return attributes;
}

Attributes CreatureHelper::GetAssignedAndUnlockedAttributes(const ICreature& creature, int32_t creatureLevel,
                                                            int32_t milestoneLevel) {
  const Attributes assigned = CalculateAssignedAttributes(creature, creatureLevel);
  const Ptr<CreatureMilestoneData> milestones = creature.GetSpecies()->Milestone.GetNoWarning();
  return milestones ? assigned + GetMilestoneAttributes(*milestones, milestoneLevel) : assigned;
}

Attributes CreatureHelper::CalculateBasePlusAssignedAttributes(const ICreature& creature,
                                                               Attributes assigned) {
  const Ptr<CreatureStaticData> species = creature.GetSpecies();
  const Ptr<CreatureAttributesData> base = species->GetAttribute(0);
  const float coefficient =
      CoefficientOf(species->Rarity()->GetEvoTableConsiderMaxLevelOverflow(creature.GetLevel()));
  const auto grown = [&](int32_t points, int32_t added) {
    return Orvex::ToInteger<int32_t>(coefficient * static_cast<float>(points) + static_cast<float>(added));
  };
  assigned.Health = grown(base->HealthPoint, assigned.Health);
  assigned.Attack = grown(base->MaxAttackPower, assigned.Attack);
  assigned.Speed += base->Speed;
  assigned.Defense += base->Defence;
  assigned.CriticalHitChance += base->CriticalHitChance;
  assigned.CriticalHitMultiplier += base->CriticalHitMultiplier;
  for (const ResistanceField& resistance : RESISTANCES) {
    assigned.*resistance.Value += (*base).*resistance.Base;
  }
  return assigned;
}

CreatureHelper::Resistances CreatureHelper::CalculateResistances(const ICreature& creature,
                                                                 const CreatureAttributesData& base,
                                                                 int32_t prestigeLevel,
                                                                 int32_t milestoneLevel, Zeros zeros) {
  const Ptr<CreatureStaticData> species = creature.GetSpecies();
  const Attributes added = GetAssignedAndUnlockedAttributes(creature, creature.GetLevel(), milestoneLevel);
  Resistances resistances;
  for (const ResistanceField& resistance : RESISTANCES) {
    const float bonus =
        CreaturePrestigeHelper::GetBonusResistancePercentageByType(*species, prestigeLevel, resistance.Name);
    const float value = added.*resistance.Value;
    const float own = base.*resistance.Base;
    if (zeros == Zeros::Include || own > 0 || bonus > 0 || value > 0) {
      resistances.emplace_back(resistance.Name, value + (bonus + own));
    }
  }
  return resistances;
}

bool CreatureHelper::HasAtLeastOnePassiveAbility(const CreatureStaticData& species, int32_t prestigeLevel,
                                                 int32_t milestoneLevel, int32_t round) {
  const auto hasOne = [](const auto& links) {
    return std::ranges::any_of(links, [](const Link& link) { return !link.IsEmpty(); });
  };
  const Ptr<AbilityItem> swapIn = species.GetSwapInAbilityData(round, milestoneLevel);
  return species.IsTiny || (swapIn && !swapIn->Ability.IsEmpty()) ||
         hasOne(species.GetPassiveListData(round, milestoneLevel)) ||
         hasOne(CreaturePrestigeHelper::GetPrestigeBonusPassiveList(species, prestigeLevel)) ||
         hasOne(species.GetReactivePassiveList(round, milestoneLevel)) ||
         hasOne(CreaturePrestigeHelper::GetPrestigeBonusReactivePassiveList(species, prestigeLevel));
}

}  // namespace Zal
