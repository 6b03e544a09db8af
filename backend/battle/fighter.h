// A creature of a battle on the server: its stats, its health, what is in force on it, and what it can do. Turns and
// abilities change it. Clients get snapshots.
#pragma once
#include <functional>
#include <vector>

#include "backend/battle/active_effect.h"
#include "battle/model/match_result_unit.h"
#include "battle/model/unit_descriptor.h"
#include "commands/creatures/creature.h"
#include "data/records/abilities/ability_item.h"

namespace Backend {

class Fighter {
 public:
  struct Place {
    int32_t UnitId;
    int64_t Account;
    int64_t Seat;
    int32_t Side;
    int32_t PlaceInTeam = 0;
  };

  // The rules that hold now give the creature its stats (backend/framework/rules.h).
  Fighter(const Place& place, Engine::Ptr<Zal::Creature> creature);

  const int32_t Id;
  const int64_t Account;
  const int64_t Seat;
  int32_t FieldPlace;  // within its side in a brawl; changes when two teammates switch places
  const int32_t Side;
  const int32_t PlaceInTeam;  // among all of its side, at first
  const Engine::Ptr<Zal::Creature> Creature;
  const Engine::Ptr<Zal::CreatureStaticData> Species;

  // --- State
  Zal::UnitState State = Zal::UnitState::IN_HAND;
  int32_t Hp = 0;  // of all rounds together
  int32_t Round = 0;
  std::vector<ActiveEffect> Effects;
  std::vector<int32_t> Cooldowns;  // by the number of the ability
  bool IsOnRevenge = false;        // in this turn
  float AttackFactor = 1;          // developers may change it
  // What it has done so far, for analytics.
  int64_t Takedowns = 0, Damage = 0, Healing = 0, TimesSwappedIn = 0;
  int32_t FallenInTurn = 0;

  bool IsOnBoard() const { return State == Zal::UnitState::ON_BOARD; }
  bool IsDead() const { return Hp < 1; }
  bool IsInHand() const { return State == Zal::UnitState::IN_HAND; }
  int32_t MaxHp() const { return _maxHp; }
  // A boss can't lose more than the present round at once. 0 in the last one.
  int32_t RoundLimit() const;
  int32_t RoundMaxHp() const { return _roundHp.at(Round); }
  bool HasNextRound() const { return Round + 1 < std::ssize(_roundHp); }
  bool HasEndedRound() const { return HasNextRound() && Hp <= RoundLimit(); }
  void EnterNextRound();
  // It was dead, and can come to the board again, with full health.
  void StandUp();

  // --- Stats with what is in force
  float Attack() const;
  float Speed() const;  // whole, as players read it
  float Armor() const;
  float CriticalChance() const;
  float CriticalMultiplier() const { return _criticalMultiplier; }
  // What an attack does at least, as a share of the full one.
  float WeakestAttack() const { return _weakestAttack; }
  float HealingFactor() const;
  // From 0 to 1, which is immune.
  float Resistance(Zal::AfflictionResistance kind) const;

  // --- Effects
  bool Has(Zal::EffectKind kind) const { return Find(kind) != nullptr; }
  const ActiveEffect* Find(Zal::EffectKind kind) const;
  ActiveEffect* Find(Zal::EffectKind kind);
  // New ones that act at this moment: the turn counts for them.
  void Reach(Moment moment);
  bool CanAct() const { return IsOnBoard() && !Has(Zal::EffectKind::Stun) && !Has(Zal::EffectKind::Daze); }
  bool CanLeave() const { return !Has(Zal::EffectKind::SwapPrevention) && !Has(Zal::EffectKind::Lockdown); }

  // --- What it can do. The special ones have the numbers of AbilityIndexes.
  std::vector<Engine::Ptr<Zal::AbilityItem>> Abilities() const;
  // The ability as it is now: by health, or in revenge. None for a number that it doesn't have.
  Engine::Ptr<Zal::AbilityStaticData> GetAbility(int32_t index) const;
  // Not cooling down, and allowed by its threshold.
  bool CanUse(int32_t index) const;
  std::vector<Zal::DataLink<Zal::PassiveStaticData>> Passives() const;
  std::vector<Zal::DataLink<Zal::ReactivePassiveStaticData>> ReactivePassives() const;
  // Abilities that it can't use at once, because they must be charged first.
  void ResetCooldowns();

  // As clients see it now.
  Engine::Ptr<Zal::UnitDescriptor> Snapshot() const;
  // As the screens after the battle show it.
  Engine::Ptr<Zal::MatchResultUnit> Result() const;
  // The health with which the turn began decides thresholds.
  void BeginTurn() { _hpWhenTurnBegan = Hp; }

 private:
  float Resistance(std::string_view name) const;
  float SumOf(Zal::EffectKind buff, Zal::EffectKind debuff) const;
  Engine::Ptr<Zal::AbilityItem> GetItem(int32_t index) const;
  bool IsBelowThreshold(const Zal::ThresholdAbilityItem& item) const;

  int32_t _maxHp = 0;
  std::vector<int32_t> _roundHp;
  int32_t _hpWhenTurnBegan = 0;
  float _attack, _speed, _armor, _criticalChance, _criticalMultiplier;
  float _weakestAttack = 1;
  struct {
    int32_t Attack, Health, Speed;
  } _boosts{};  // levels
  std::vector<std::pair<std::string_view, float>> _resistances;
  int32_t _milestone;
};

}  // namespace Backend
