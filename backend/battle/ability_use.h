// One use of an ability: its behaviours act in order, each on its own targets. What happened is told as clients play it
// (battle/model/ability_result.h).
#pragma once
#include "backend/battle/battlefield.h"
#include "battle/model/ability_result.h"
#include "data/records/abilities/ability_static_data.h"
#include "data/records/abilities/behavior_hp_data.h"

namespace Backend {

class AbilityUse {
 public:
  // The other creature is whom the ability answers, such as the attacker for a counter-attack; there may be none.
  AbilityUse(Battlefield& field, Fighter& actor, Fighter* other = nullptr)
      : _field(field), _actor(actor), _other(other) {}

  Engine::Ptr<Zal::AbilityResult> Resolve(const Zal::AbilityStaticData& ability, int32_t index,
                                          const std::string& reactivePassiveGuid = {});

  // --- What others may answer to. Known once it is resolved.
  std::vector<Fighter*> Attacked;  // by damage, alive or not
  std::vector<Fighter*> Healed;
  std::vector<Fighter*> Driven;  // who must leave the board
  std::vector<Fighter*> HitCritically;
  std::vector<Fighter*> Unshielded;  // who had a shield before

  int32_t Strength = 0;         // the damage, with what the fallen had no health left for
  bool IsLeftToChance = false;  // whom it reaches, among several

 private:
  using Targets = std::vector<Fighter*>;
  using Results = std::vector<Engine::Ptr<Zal::Result>>;
  // Behaviours that choose in the same way act on the same creatures, unless chance chooses. Nobody takes the place of who has
  // fallen.
  struct Aim {
    bool IsOf(const Zal::BehaviorData& behavior) const;
    const Zal::BehaviorData* Behavior;
    Targets At;
  };

  // --- On whom
  Targets FindTargets(const Zal::BehaviorItem& item, const Zal::BehaviorData& behavior);
  Targets AimOf(const Zal::BehaviorData& behavior);
  Targets Group(Zal::BehaviorData::TargetGroupType group) const;
  Targets Line(const Zal::BehaviorData& behavior) const;
  Targets Choose(const Zal::BehaviorData& behavior, Targets among);

  // --- What
  Results Act(const Zal::BehaviorData& behavior, const Targets& targets);
  void Damage(const Zal::BehaviorDamageBasicData& damage, const Targets& targets, Results& results);
  Engine::Ptr<Zal::HitResult> Hit(const Zal::BehaviorDamageBasicData& damage, Fighter& target);
  int32_t Limit(const Zal::BehaviorDamageBasicData& damage, Fighter& target, int32_t amount,
                Zal::HitResult& hit);
  void GainByAttack(const Zal::BehaviorDamageBasicData& damage, int32_t dealt, Results& results);
  void Heal(const Zal::BehaviorHealPercentageData& heal, const Targets& targets, Results& results);
  Engine::Ptr<Zal::HitResult> HealBy(float amount, Fighter& target);
  void PutEffects(const Zal::BehaviorData& behavior, const Targets& targets, Results& results);
  Engine::Ptr<Zal::BattleEffect> ActAtOnce(const Zal::BehaviorData& behavior, Fighter& target);
  // An effect that counts attacks has one less. Clients see what is left of the actor's.
  void CountAttack(Fighter& fighter, Zal::EffectKind kind);
  void Touch(Fighter& fighter);

  Battlefield& _field;
  Fighter& _actor;
  Fighter* const _other;
  bool _isOwnAction = false;  // not an answer, an entrance or a reaction
  Targets _saved;
  std::vector<Aim> _aims;
  Targets _affected;
  std::vector<Engine::Ptr<Zal::BattleEffect>> _used;  // of the actor's effects, by this behaviour
};

}  // namespace Backend
