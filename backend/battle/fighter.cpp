#include "backend/battle/fighter.h"

#include <algorithm>
#include <cmath>

#include "battle/model/ability_result.h"
#include "creatures/stats/creature_health.h"
#include "creatures/stats/creature_helper.h"
#include "creatures/stats/creature_prestige_helper.h"
#include "data/framework/data_constants.h"
#include "data/records/abilities/ability_static_data.h"

namespace Backend {

using namespace Zal;

namespace {

int64_t Fixed(float value) { return std::llround(double{value} * DataConstants::DATA_FLOAT_DENOMINATOR); }

// The names under which records and clients keep resistances.
std::string_view NameOf(AfflictionResistance kind) {
  switch (kind) {
    case AfflictionResistance::Stun:
      return CreatureAttributesData::STUN;
    case AfflictionResistance::SwapPrevention:
      return CreatureAttributesData::SWAP_PREVENTION;
    case AfflictionResistance::Rend:
      return CreatureAttributesData::REND;
    case AfflictionResistance::DoT:
      return CreatureAttributesData::DOT;
    case AfflictionResistance::Distraction:
      return CreatureAttributesData::DISTRACTION;
    case AfflictionResistance::SpeedDebuff:
      return CreatureAttributesData::SPEED_DEBUFF;
    case AfflictionResistance::CriticalChanceDebuff:
      return CreatureAttributesData::CRIT_DEBUFF;
    case AfflictionResistance::Taunt:
      return CreatureAttributesData::TAUNT;
    case AfflictionResistance::Vulnerability:
      return CreatureAttributesData::VULNERABILITY;
    case AfflictionResistance::ArmorDebuff:
      return CreatureAttributesData::ARMOR_DEBUFF;
    case AfflictionResistance::HealDebuff:
      return CreatureAttributesData::HEAL_DEBUFF;
    case AfflictionResistance::Daze:
      return CreatureAttributesData::DAZE;
    default:
      return CreatureAttributesData::AFFLICTION;
  }
}

}  // namespace

Fighter::Fighter(const Place& place, Ptr<Zal::Creature> creature)
    : Id(place.UnitId),
      Account(place.Account),
      Seat(place.Seat),
      FieldPlace(static_cast<int32_t>(place.Seat % Zal::BehaviorData::MAX_TEAM_SIZE)),
      Side(place.Side),
      PlaceInTeam(place.PlaceInTeam),
      Creature(std::move(creature)),
      Species(Creature->GetSpecies()),
      _milestone(Creature->GetMilestoneLevel()) {
  const Stats stats = CreatureHelper::CalculateStats(*Creature);
  const float perPoint = stats.HealthStat.Total / static_cast<float>(std::max(Species->GetTotalHp(), 1));
  const auto rounds = std::max<int32_t>(std::ssize(Species->RoundDataList), 1);
  for (int32_t round = 0; round < rounds; ++round) {
    const float health = static_cast<float>(Species->GetHp(round)) * perPoint;
    _roundHp.push_back(std::max(static_cast<int32_t>(health), 1));
    _maxHp += _roundHp.back();
  }
  Hp = CreatureHealth::LeftOf(_maxHp, Creature->CreatureHpState.Get());
  while (HasEndedRound()) ++Round;  // earlier ones were beaten in another battle
  _hpWhenTurnBegan = Hp;
  _attack = std::floor(stats.AttackStat.Attack);
  const auto& base = *Species->GetAttribute(0);
  if (base.MinAttackPower > 0 && base.MinAttackPower < base.MaxAttackPower)
    _weakestAttack = static_cast<float>(base.MinAttackPower) / static_cast<float>(base.MaxAttackPower);
  _boosts = {stats.AttackStat.Level, stats.HealthStat.Level, stats.SpeedStat.Level};
  _speed = stats.SpeedStat.Speed;
  _armor = stats.Defense;
  _criticalChance = stats.CriticalChance;
  _criticalMultiplier = stats.CriticalMultiplier;
  _resistances =
      CreatureHelper::CalculateResistances(*Creature, *Species->GetAttribute(0), Creature->GetPrestigeLevel(),
                                           _milestone, CreatureHelper::Zeros::Leave);
  ResetCooldowns();
}

// --- Rounds

int32_t Fighter::RoundLimit() const {
  int32_t later = 0;
  for (size_t round = Round + 1; round < _roundHp.size(); ++round) later += _roundHp[round];
  return later;
}

void Fighter::EnterNextRound() {
  ++Round;
  _hpWhenTurnBegan = Hp;
  std::erase_if(Effects, [](const ActiveEffect& effect) { return !effect.IsBrawlPerk; });
  ResetCooldowns();
}

void Fighter::StandUp() {
  State = UnitState::IN_HAND;
  Hp = _hpWhenTurnBegan = _maxHp;
  Round = 0;
  Effects.clear();
  ResetCooldowns();
}

// --- Stats

float Fighter::SumOf(EffectKind buff, EffectKind debuff) const {
  float sum = 0;
  for (const ActiveEffect& effect : Effects) {
    if (effect.Is(buff) || effect.Is(debuff)) sum += effect.Percentage;
  }
  return std::max(sum, UnitDescriptor::BUFF_SUM_LOWER_VALUE);
}

float Fighter::Attack() const {
  return _attack * AttackFactor * (1 + SumOf(EffectKind::BuffAttack, EffectKind::DebuffAttack));
}
float Fighter::Speed() const {
  return std::floor(_speed * (1 + SumOf(EffectKind::BuffSpeed, EffectKind::DebuffSpeed)));
}
float Fighter::Armor() const {
  return std::clamp(_armor + SumOf(EffectKind::BuffArmor, EffectKind::DebuffArmor), 0.0F, 1.0F);
}
float Fighter::CriticalChance() const {
  return std::clamp(_criticalChance + SumOf(EffectKind::BuffCrit, EffectKind::DebuffCrit), 0.0F, 1.0F);
}
float Fighter::HealingFactor() const { return 1 + SumOf(EffectKind::BuffHeal, EffectKind::DebuffHeal); }

float Fighter::Resistance(AfflictionResistance kind) const { return Resistance(NameOf(kind)); }

float Fighter::Resistance(std::string_view name) const {
  float resistance = 0;
  for (const auto& [own, value] : _resistances) {
    if (own == name) resistance += value;
  }
  for (const ActiveEffect& effect : Effects) {
    const bool isOne = effect.Is(EffectKind::BuffResistance) || effect.Is(EffectKind::DebuffResistance);
    if (isOne && (NameOf(effect.Resistance) == name || effect.Resistance == AfflictionResistance::All))
      resistance += effect.Percentage;
  }
  return std::clamp(resistance, 0.0F, 1.0F);
}

// --- Effects

const ActiveEffect* Fighter::Find(EffectKind kind) const {
  const auto found = std::ranges::find(Effects, kind, &ActiveEffect::Kind);
  return found == Effects.end() ? nullptr : &*found;
}

ActiveEffect* Fighter::Find(EffectKind kind) {
  return const_cast<ActiveEffect*>(std::as_const(*this).Find(kind));
}

void Fighter::Reach(Moment moment) {
  for (ActiveEffect& effect : Effects) {
    if (effect.ActsAt() == moment && effect.Handling == DurationHandlingOverride::NONE) effect.IsNew = false;
  }
}

// --- Abilities

std::vector<Ptr<AbilityItem>> Fighter::Abilities() const {
  return CreaturePrestigeHelper::GetAbilities(*Species, Round, _milestone, Creature->GetPrestigeLevel(),
                                              Creature->PrestigeAbilitySwapIndex);
}

Ptr<AbilityItem> Fighter::GetItem(int32_t index) const {
  switch (index) {
    case AbilityIndexes::COUNTER_ATTACK:
      return Species->GetAbilityResponseData(Round, _milestone);
    case AbilityIndexes::SWAP_IN:
      return Species->GetSwapInAbilityData(Round, _milestone);
    case AbilityIndexes::ON_OPPONENT_ESCAPE:
      return Species->GetAbilityOnOpponentEscapeData(Round, _milestone);
    default:
      const auto abilities = Abilities();
      return index >= 0 && index < std::ssize(abilities) ? abilities[index] : nullptr;
  }
}

bool Fighter::IsBelowThreshold(const ThresholdAbilityItem& item) const {
  const auto line = static_cast<int32_t>(item.GetThresholdValue() * static_cast<float>(RoundMaxHp()));
  return line >= _hpWhenTurnBegan;
}

Ptr<AbilityStaticData> Fighter::GetAbility(int32_t index) const {
  const auto item = GetItem(index);
  if (!item) return nullptr;
  const auto threshold = item.As<ThresholdAbilityItem>();
  const ThresholdDisplay health = !threshold                     ? ThresholdDisplay::Full
                                  : IsBelowThreshold(*threshold) ? ThresholdDisplay::Threatened
                                                                 : ThresholdDisplay::Secure;
  const RevengeDisplay revenge = IsOnRevenge ? RevengeDisplay::Revenge : RevengeDisplay::Normal;
  return item->GetAbility(health, revenge).GetNoWarning();
}

bool Fighter::CanUse(int32_t index) const {
  if (!AbilityIndexes::IsMainAbility(index) || !GetAbility(index)) return false;
  if (index < std::ssize(Cooldowns) && Cooldowns[index] > 0) return false;
  const auto item = GetItem(index).As<ThresholdAbilityItem>();
  if (!item || !item->OverrideThresholdAbility.Guid.empty()) return true;
  const bool isLower = item->ThresholdCondition == ThresholdAbilityItem::ThresholdHealthCondition::Lower;
  return IsBelowThreshold(*item) != isLower;
}

std::vector<DataLink<PassiveStaticData>> Fighter::Passives() const {
  auto passives = Species->GetPassiveListData(Round, _milestone);
  const auto more =
      CreaturePrestigeHelper::GetPrestigeBonusPassiveList(*Species, Creature->GetPrestigeLevel());
  passives.insert(passives.end(), more.begin(), more.end());
  return passives;
}

std::vector<DataLink<ReactivePassiveStaticData>> Fighter::ReactivePassives() const {
  auto passives = Species->GetReactivePassiveList(Round, _milestone);
  const auto more =
      CreaturePrestigeHelper::GetPrestigeBonusReactivePassiveList(*Species, Creature->GetPrestigeLevel());
  passives.insert(passives.end(), more.begin(), more.end());
  return passives;
}

void Fighter::ResetCooldowns() {
  Cooldowns.clear();
  for (const auto& item : Abilities()) {
    const auto ability = item->Ability.GetNoWarning();
    Cooldowns.push_back(ability ? std::max(ability->CooldownOnDeploy, ability->ChargeUp) : 0);
  }
}

// --- What clients see

Ptr<UnitDescriptor> Fighter::Snapshot() const {
  const auto unit = New<UnitDescriptor>();
  unit->State = IsDead() ? UnitState::DEAD : State;
  unit->UnitId = Id;
  unit->OwnerId = Account;
  unit->OwnerSeatId = Seat;
  unit->Level = Creature->Level;
  unit->MilestoneLevel = _milestone;  // -1 for none
  unit->Hp = Hp;
  unit->MaxHp = _maxHp;
  unit->HpRoundLowerLimit = RoundLimit();
  unit->CurrentRoundMaxHp = RoundMaxHp();
  unit->RoundIndex = Round;
  unit->CreatureId = Creature->CreatureDataId;
  unit->CreatureUniqueId = Creature->CreatureUId;
  unit->Points = 1;
  unit->SkinId = Creature->SkinId;
  unit->UnitTeamIndexBattleStart = PlaceInTeam;
  unit->CreaturePrestigeLevel = Creature->CreaturePrestigeLevel;
  unit->PrestigeAbilitySwapIndex = Creature->PrestigeAbilitySwapIndex;
  for (const ActiveEffect& effect : Effects) unit->StatusEffects.push_back(effect.ToRecord());

  unit->AttackMax = Fixed(_attack);
  unit->AttackMin = Fixed(_attack * _weakestAttack);
  unit->AttackBuffed = Fixed(Attack());
  unit->Defence = Fixed(_armor);
  unit->ArmorBuffed = Fixed(Armor());
  unit->Speed = Fixed(_speed);
  unit->SpeedBuffed = Fixed(Speed());
  unit->CriticalHit = Fixed(_criticalChance);
  unit->CriticalHitBuffed = Fixed(CriticalChance());
  unit->CriticalMultiplier = Fixed(_criticalMultiplier);
  unit->AttackAepLvl = _boosts.Attack;
  unit->HealthAepLvl = _boosts.Health;
  unit->SpeedAepLvl = _boosts.Speed;

  for (size_t ability = 0; ability < Cooldowns.size(); ++ability) {
    const auto cooldown = New<AbilityCooldownKeyValue>();
    cooldown->AbilityId = static_cast<int32_t>(ability);
    cooldown->Cooldown = Cooldowns[ability];
    unit->AbilityCooldowns.push_back(cooldown);
  }
  for (const auto& [name, value] : _resistances) {
    const auto resistance = New<UnitResistance>();
    resistance->Type = name;
    resistance->InitialValue = Fixed(value);
    resistance->BuffedValue = Fixed(Resistance(name));
    unit->Resistances.push_back(resistance);
  }
  return unit;
}

Ptr<MatchResultUnit> Fighter::Result() const {
  const auto unit = New<MatchResultUnit>();
  unit->State = IsDead() ? UnitState::DEAD : State;
  unit->OwnerSeatId = Seat;
  unit->OwnerAccountId = Account;
  unit->Level = Creature->Level;
  unit->LevelBeenClamped = Creature->Metadata.Get("LevelClamped", Creature->Level) != Creature->Level;
  unit->Hp = Hp;
  unit->CreatureId = Creature->CreatureDataId;
  unit->CreatureUniqueId = Creature->CreatureUId;
  unit->NbTakedowns = Takedowns;
  unit->TotalDamage = Fixed(static_cast<float>(Damage));
  unit->TotalHealing = Fixed(static_cast<float>(Healing));
  unit->SwitchCount = TimesSwappedIn;
  return unit;
}

}  // namespace Backend
