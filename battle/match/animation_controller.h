// Lets the creature beside it do what the playback tells of it: enter the board, strike, stagger, fall.
#pragma once
#include "battle/match/battle_creature.h"

namespace Zal {

class AnimationController : public Engine::Component {
 private:
  void OnEnabled() override;

  // Asks for an animation whenever the event names this unit.
  void Do(Engine::LastingEvent<int32_t>& event, CreatureState state);
  void ListenToPlayback();
  void ListenToAnimations();

  void SetState(CreatureState state, int32_t number = -1);
  void OnAddedToBoard(bool isSwapping, bool instantly);
  void OnDamage(const HitResult& hit);
  void OnPlayAbility(int32_t abilityIndex, const std::string& reactivePassiveGuid);
  Engine::Routine PlayAbilityWhenComplete(int32_t animation);
  void OnStateCompleted(int32_t body);
  void OnAnimationEnter(const std::string& animation, int32_t body);
  void OnOtherAnimationDone(int32_t unitId, const std::string& animation);
  bool IsBossOfRaid() const;

  Ref<BattleCreature> _creature;
  CreatureState _previousState = CreatureState::None;
};

}  // namespace Zal
