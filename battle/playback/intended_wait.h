// Holds the playback for a time in place of an ability whose user is defeated, stunned or dazed.
#pragma once
#include "battle/match/intended_action.h"
#include "engine/scene/routine.h"

namespace Zal {

class IntendedWait : public IntendedAction {
 public:
  IntendedWait(float seconds, Ptr<AbilityResult> abilityResult);
  ~IntendedWait() override { _routine.Stop(); }
  std::optional<bool> IsMainAbility() const override;

 protected:
  void Execute() override;
  void ForceCompletionImpl() override { _routine.Stop(); }
  void FinalizeExecution() override;

 private:
  Engine::Routine Wait(float secondsToCamera, float secondsAfter);

  const float _delay;
  const Ptr<AbilityResult> _abilityResult;
  Engine::RoutineHandle _routine;
};

}  // namespace Zal
