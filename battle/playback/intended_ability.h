// Plays an ability: the camera turns to the creature, what the ability prepares is seen, the creature's animation plays,
// and then come its hits and effects, each for as long as its targets react. Phases with nothing to show take no time.
#pragma once
#include "battle/match/intended_action.h"
#include "battle/model/ability_phase.h"
#include "battle/playback/ability_execution.h"

namespace Zal {

class IntendedAbility : public IntendedAction {
 public:
  // For the number see AbilityExecution.
  IntendedAbility(Ptr<AbilityResult> result, int32_t number);

  std::optional<bool> IsMainAbility() const override;

 protected:
  void Execute() override;
  void UpdateExecution() override;
  void ForceCompletionImpl() override;
  void FinalizeExecution() override;
  std::string Describe() const override;

 private:
  using Results = std::vector<Ptr<Result>>;

  bool CanBeSeen() const;
  void SplitResults();
  void SeeWhetherItIsRevenge();
  void ShowBanner() const;
  void ShowRevengeBanner() const;
  void Enter(AbilityPhase phase);
  void GoOn();
  void WaitFor(float seconds) { _threshold = seconds; }
  void PrepareTargets();
  bool IsResponseToItself() const;
  bool PlayNext(const Results& results);
  void OnAnimationDone(int32_t unitId, const std::string& stateName);

  const Ptr<AbilityResult> _result;
  const int32_t _unitId;  // whose ability it is
  AbilityExecution _execution;
  Results _preResults;  // before the animation
  Results _posResults;
  size_t _played = 0;  // of the phase's results
  AbilityPhase _phase = AbilityPhase::None;
  bool _useRevengeAbility = false;
  float _timer = 0;
  float _threshold = 0;
};

}  // namespace Zal
