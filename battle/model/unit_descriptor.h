// One creature of a battle at one moment: where it is, its health, its attributes, and the effects on it. The
// server sends one with nearly everything that it tells of a creature.
//
// Attributes are ten million times their value; health is plain. The Normalized ones are what players read.
#pragma once
#include "battle/model/battle_effect.h"
#include "battle/model/record.h"
#include "battle/model/unit_state.h"

namespace Zal {

// How many turns an ability must still wait.
class AbilityCooldownKeyValue : public Engine::Object {
 public:
  void Describe(Fields& fields) override;
  int32_t AbilityId = 0;
  int32_t Cooldown = 0;
};

class UnitResistance : public Engine::Object {
 public:
  void Describe(Fields& fields) override;
  std::string Type;  // as CreatureAttributesData names it
  int64_t InitialValue = 0;
  int64_t BuffedValue = 0;

  float GetInitialValue() const;
  float GetBuffedValue() const;
};

class UnitDescriptor : public Engine::Object {
 public:
  // The least that effects of one kind add up to.
  static constexpr float BUFF_SUM_LOWER_VALUE = -1;

  void Describe(Fields& fields) override;

  UnitState State = UnitState::UNKNOWN;
  int32_t UnitId = 0;  // within the match
  int64_t OwnerId = 0;
  int64_t OwnerSeatId = 0;
  int32_t Level = 0;
  int32_t MilestoneLevel = 0;
  int32_t Hp = 0;
  int32_t MaxHp = 0;              // of all rounds; 0 stands for Hp
  int32_t HpRoundLowerLimit = 0;  // where the present round of a boss ends
  int32_t CurrentRoundMaxHp = 0;
  int32_t RoundIndex = 0;
  std::string CreatureId;        // the species' GUID
  int32_t CreatureUniqueId = 0;  // which of its owner's creatures it is
  int32_t Points = 0;
  std::vector<Ptr<BattleEffect>> StatusEffects;

  int64_t AttackMin = 0;
  int64_t AttackMax = 0;
  int64_t AttackBuffed = 0;
  int64_t Defence = 0;
  int64_t ArmorBuffed = 0;
  int64_t Speed = 0;
  int64_t SpeedBuffed = 0;
  int64_t CriticalHit = 0;
  int64_t CriticalMultiplier = 0;
  int64_t CriticalHitBuffed = 0;
  int32_t AttackAepLvl = 0;
  int32_t HealthAepLvl = 0;
  int32_t SpeedAepLvl = 0;

  std::vector<Ptr<AbilityCooldownKeyValue>> AbilityCooldowns;
  std::string SkinId;
  std::vector<Ptr<UnitResistance>> Resistances;
  int32_t PrestigeAbilitySwapIndex = 0;
  int32_t CreaturePrestigeLevel = 0;
  int32_t UnitTeamIndexBattleStart = 0;  // its place in its side
  int32_t UnitTeamIndexBattleEnd = 0;

  // --- Only in the client's own snapshots of a unit
  std::vector<Ptr<BattleEffectDuration>> StatusEffectsDuration;  // without passives
  int32_t RealHealthPoint = 0;                                   // only of an ability's targets: after it

  // What a player reads: the value, rounded up when nearly nothing is missing to the next whole number.
  static float ConvertLongToFloat(int64_t value);
  float GetNormalizedAttackMin() const { return ConvertLongToFloat(AttackMin); }
  float GetNormalizedAttackMax() const { return ConvertLongToFloat(AttackMax); }
  float GetNormalizedAttackBuffed() const { return ConvertLongToFloat(AttackBuffed); }
  float GetNormalizedSpeed() const { return ConvertLongToFloat(Speed); }
  // In percent.
  float GetNormalizedDefence() const { return ConvertLongToFloat(Defence) * 100; }
  float GetNormalizedDefenceBuffed() const { return ConvertLongToFloat(ArmorBuffed) * 100; }
  float GetNormalizedCriticalHit() const { return ConvertLongToFloat(CriticalHit) * 100; }
  float GetNormalizedCriticalHitBuffed() const { return ConvertLongToFloat(CriticalHitBuffed) * 100; }
  float GetNormalizedCriticalMultiplier() const { return ConvertLongToFloat(CriticalMultiplier) * 100; }
  // By how much more it is healed, as a share.
  float GetHealReceivedBuff() const;
};

}  // namespace Zal
