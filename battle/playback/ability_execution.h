// What an ability does to the creatures of the battle. Prepare takes over how they are afterwards, and tells the visual
// effects of each hit and effect what it will show; Play then shows all of one result. CompleteAtOnce does without
// showing.
//
// Hits and effects have keys, by which the visual effects are asked for them and answer. A key has four bytes: from the
// lowest the ability's Id, and the places, from 1, of its behaviour, of the result there, and of the hit.
#pragma once
#include <map>

#include "battle/model/ability_result.h"
#include "core/params/parameters.h"
#include "engine/core/listeners.h"

namespace Zal {

class AbilityExecution {
 public:
  // Abilities are numbered from 1. After the last number that fits into a byte of the keys comes the first one again.
  static constexpr int32_t NextNumber(int32_t number) { return number % 254 + 1; }

  AbilityExecution(Ptr<AbilityResult> result, int32_t number);

  int32_t Id() const { return _number + 1; }

  void Prepare();
  // The attacker's animation. Its events show how the targets are hit.
  void PlayAnimation();
  // Answers in how many seconds the next result may follow.
  float Play(const Result& result);
  // The creatures that the ability has killed fall, once.
  void LetFall();
  // The targets take over all that the server says of them afterwards.
  void TakeOverEffects() const;
  void CompleteAtOnce();
  // Nobody waits any longer for the creatures that it touched.
  void Finish();

 private:
  // A hit or an effect, as the visual effects know it.
  struct Leaf {
    int32_t Key = 0;
    bool IsPlayed = false;
    bool IsOver = false;
  };

  void TakeSnapshots();
  void SetHealthBeforeHits() const;
  void AnnounceVisuals();
  void Announce(const HitsResult& hits, int32_t key);
  void Announce(const Result_Effect& effects, int32_t key);
  Ptr<Parameters> AddLeaf(const Engine::Object& leaf, int32_t key, const Result& result, int32_t unitId);

  void OnAnimationHits(int32_t unitId, const Ptr<Parameters>& strike);
  void AddBloodOf(const HitResult& hit, Parameters& strike) const;
  Ptr<HitResult> NextHitToShow(bool isAlwaysFirst) const;
  static float GetReactionTime(int32_t unitId);
  void PlayHit(const Ptr<HitResult>& hit, bool isDamage);
  void PlayEffect(const Ptr<BattleEffect>& effect);
  void RemoveEffects(const BattleEffectInstant& removal) const;
  void PlayVisual(const Engine::Object& leaf);
  void OnVisualOver(int32_t key);
  void ReleaseWhenSeen();
  void RemoveFromPending() const;

  const Ptr<AbilityResult> _result;
  const int32_t _number;
  bool _isPrepared = false;
  bool _hasFallen = false;
  Ptr<UnitDescriptor> _attackerBefore;
  std::map<int32_t, Ptr<UnitDescriptor>> _targetsBefore;  // by unit
  std::map<const Engine::Object*, Leaf> _leaves;
  Engine::Listeners _listeners;
};

}  // namespace Zal
