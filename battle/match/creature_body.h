// One body of a creature on the board, and what it is doing. It tells its animator what to play, and the game when that
// begins and ends: by events under the names of CreatureStates, and by those of the animator's own states, which the
// playback waits for.
//
// A state lasts until another one is asked for, as AnimationController does when the animation has ended.
#pragma once
#include <string_view>

#include "battle/model/vfx_fade_type.h"
#include "engine/animation/animator.h"
#include "engine/core/listeners.h"

namespace Zal {

class BattleCreature;

enum class CreatureState : int32_t {
  None,
  Spawn,
  MinionSpawn,
  PlayerSpawn,
  SwapIn,
  Idle,
  ChargeUp,
  Ability,
  HitReactLeft,
  HitReactRight,
  Stun,
  NextRound,
  SwapOut,
  Death,
  DeathIdle,
  Victory,
  VictoryIdle,
  // The boss of a raid does these in slow motion.
  DeathSlowMo,
  DeathSlowMoIdle,
  VictorySlowMo,
  VictorySlowMoIdle,
  // One body of a group falls, or comes back.
  TinyDeath,
  TinyDeathIdle,
  Reinforcement
};
// For developers.
std::string_view NameOf(CreatureState state);

class CreatureBody {
 public:
  CreatureBody(BattleCreature& creature, Engine::Animator& animator, int32_t index);

  CreatureState State() const { return _state; }
  // The number says which ability is played, or whether one comes with a swap. The present state isn't entered again,
  // but abilities are.
  void SetState(CreatureState state, int32_t number = -1);
  void OnFrame();

  void Show(VfxFadeType fading) { Fade("Mat_Dissolve_Show", fading); }
  void Hide(VfxFadeType fading) { Fade("Mat_Dissolve_Hide", fading); }

 private:
  void Enter(int32_t number);
  void Leave(CreatureState state);
  void FollowFeet();
  void Strike();
  void CallOut(const std::string& animation) const;
  void Complete();
  void OnAnimationDone(const std::string& animation);
  void Fade(const std::string& animation, VfxFadeType fading);

  BattleCreature& _creature;
  const Engine::Ref<Engine::Animator> _animator;
  const int32_t _index;
  CreatureState _state = CreatureState::None;
  bool _strikesLeft = false;
  float _shockLeft = 0;                    // seconds, of who reacts like a stunned creature and isn't one
  Engine::Ref<Engine::SceneObject> _feet;  // none for those that never touch the ground
  bool _isInTheAir = false;
  Engine::Listeners _listeners;
};

}  // namespace Zal
