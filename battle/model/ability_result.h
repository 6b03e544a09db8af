// What an ability did, as the server resolved it: each of its behaviours has results, and each result has hits on
// creatures or effects that it put on them.
//
//   AbilityResult → BehaviourResult → Result_Damage, Result_Heal → HitResult
//                                     Result_Effect              → BattleEffect
#pragma once
#include "battle/model/battle_effect.h"
#include "battle/model/record.h"
#include "battle/model/unit_descriptor.h"

namespace Zal {

// The special abilities of a creature; its own count from 0.
namespace AbilityIndexes {
constexpr int32_t COUNTER_ATTACK = 11;
constexpr int32_t SWAP_IN = 21;
constexpr int32_t ON_OPPONENT_ESCAPE = 31;
// Neither a counter-attack, an answer to an escape, nor an entrance. True also of -1, a reactive passive.
constexpr bool IsMainAbility(int32_t index) {
  return index != COUNTER_ATTACK && index != SWAP_IN && index != ON_OPPONENT_ESCAPE;
}
}  // namespace AbilityIndexes

class HitResult : public Engine::Object {
 public:
  enum class HitReactDirection : int32_t { Invalid = -1, Default, Left, Right };
  // What HitReactType says.
  static constexpr std::string_view DEFAULT = "de";
  static constexpr std::string_view HP_BASED_DAMAGE = "hpbd";
  // In SpecialEffect: the target dodged.
  static constexpr std::string_view BY_DODGE = "dd";

  void Describe(Fields& fields) override;

  int32_t Amount = 0;  // the health that was really lost or healed
  bool IsCritical = false;
  int32_t TargetedUnitId = 0;
  std::vector<std::string> SpecialEffect;  // how much came through and why not all, such as "rd" and "ar"
  std::string HitReactType;
  bool IsTinyTresholdBypass = false;

  // --- Set while it is played
  Ptr<UnitDescriptor> AffectedUnitBeforeAbility;
  bool VisualApplied = false;
  HitReactDirection HitReact = HitReactDirection::Invalid;

  // Of the target's full health; 0 where nobody knows it.
  float ShareOfHealth() const;
  // Worth a closer look.
  bool IsHeavy() const { return IsCritical && ShareOfHealth() >= 0.1f; }
};

// One of the three kinds below.
class Result : public Engine::Object {
 public:
  static constexpr std::string_view DAMAGE = "dr";
  static constexpr std::string_view HEAL = "hr";
  static constexpr std::string_view EFFECT = "er";

  void Describe(Fields& fields) override;
  // None for any other kind.
  static Ptr<Result> FromMap(const GameServerMap& map);

  std::string ResultType;

  virtual bool IsPositive() const = 0;
  // The unit of each hit or effect, in order.
  virtual std::vector<int32_t> GetTargets() const = 0;
  virtual std::string ToString() const { return ResultType; }

 protected:
  explicit Result(std::string_view type) : ResultType(type) {}
};

class HitsResult : public Result {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<HitResult>> HitResults;
  std::vector<int32_t> GetTargets() const override;
  int32_t SumOf(int32_t targetUnitId) const;

 protected:
  using Result::Result;
};

class Result_Damage : public HitsResult {
 public:
  Result_Damage() : HitsResult(DAMAGE) {}
  bool IsPositive() const override { return false; }
  int32_t GetDamageDone(int32_t targetUnitId) const { return SumOf(targetUnitId); }
};

class Result_Heal : public HitsResult {
 public:
  Result_Heal() : HitsResult(HEAL) {}
  bool IsPositive() const override { return true; }
  int32_t GetHealDone(int32_t targetUnitId) const { return SumOf(targetUnitId); }
};

class Result_Effect : public Result {
 public:
  Result_Effect() : Result(EFFECT) {}
  void Describe(Fields& fields) override;
  std::vector<Ptr<BattleEffect>> Effects;
  bool IsPositive() const override;
  std::vector<int32_t> GetTargets() const override;
  std::string ToString() const override;
};

class BehaviourResult : public Engine::Object {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<Result>> Results;
  // Effects of the attacker that have one attack less by it, or none left.
  std::vector<Ptr<BattleEffect>> EffectAttackCounts;
};

class AbilityResult : public Engine::Object {
 public:
  // Why nothing happened, or that all went well.
  static constexpr std::string_view OK = "o";
  static constexpr std::string_view UNKNOWN = "u";
  static constexpr std::string_view NO_TARGET = "nt";
  static constexpr std::string_view DEAD = "d";
  static constexpr std::string_view STUNNED = "s";
  static constexpr std::string_view DAZED = "dz";

  void Describe(Fields& fields) override;
  // Brings what was read into the form in which it is played: a status when none came, and of the attacker's
  // effects those that have one attack less now. New ones show when their results are played.
  void Settle();

  std::vector<Ptr<BehaviourResult>> BehaviourResults;
  int32_t AbilityIndex = 0;         // AbilityIndexes; -1 for a reactive passive
  std::string ReactivePassiveGuid;  // empty for an ability that was chosen
  Ptr<UnitDescriptor> Attacker;     // afterwards, as all others
  std::vector<Ptr<UnitDescriptor>> AffectedUnits;
  std::vector<Ptr<UnitDescriptor>> DyingUnits;
  std::string AbilityResultStatus;
};

// What an ability would do if it were chosen now.
class AbilityPreview : public Engine::Object {
 public:
  static constexpr int32_t ABILITY_PER_UNIT_MAX_COUNT = 100;

  void Describe(Fields& fields) override;

  Ptr<UnitDescriptor> Unit;
  int32_t AbilityId = 0;
  std::vector<int32_t> AffectedUnitIds;
  std::vector<Ptr<BehaviourResult>> BehaviourResults;
  int32_t DamageAmount = 0;
  int32_t HealAmount = 0;

  // Whom it would help and whom it would harm, once for each result. ParseBehaviourResults finds them.
  std::vector<int32_t> PositiveAffectedUnitIds;
  std::vector<int32_t> NegativeAffectedUnitIds;
  void ParseBehaviourResults();

  bool Contains(int32_t unitId) const;
  // One number for an ability of a unit.
  static int32_t GetAbilityMatchId(int32_t unitId, int32_t abilityId) {
    return unitId * ABILITY_PER_UNIT_MAX_COUNT + abilityId;
  }
  int32_t GetAbilityMatchId() const { return GetAbilityMatchId(Unit->UnitId, AbilityId); }
  int32_t GetDamageDone(int32_t targetUnitId) const;
  int32_t GetHealDone(int32_t targetUnitId) const;

 private:
  template <class Hits>
  int32_t SumOf(int32_t targetUnitId) const;
};

}  // namespace Zal
