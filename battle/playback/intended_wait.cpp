#include "battle/playback/intended_wait.h"

#include "battle/match/match_controller.h"
#include "battle/model/ability_result.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/battle_configuration.h"
#include "events/battle_effect_events.h"
#include "events/battle_hud_events.h"
#include "events/battle_playback_events.h"

namespace Zal {

IntendedWait::IntendedWait(float seconds, Ptr<AbilityResult> abilityResult)
    : _delay(seconds), _abilityResult(std::move(abilityResult)) {}

std::optional<bool> IntendedWait::IsMainAbility() const {
  return AbilityIndexes::IsMainAbility(_abilityResult->AbilityIndex);
}

void IntendedWait::Execute() {
  MatchController& match = MatchController::Instance();
  const UnitDescriptor& attacker = *_abilityResult->Attacker;
  const std::string& status = _abilityResult->AbilityResultStatus;
  if (status == AbilityResult::STUNNED && match.IsOnRevenge(attacker.OwnerSeatId))
    EventDelegate::FireTriggerRemoveVfxOnRevenge(attacker.UnitId);
  if (status == AbilityResult::DAZED) {
    EventDelegate::FireDazeActivatedEvent(attacker.UnitId);
    EventDelegate::FireGenerateEffectText(BattleEffect::Create(EffectKind::Daze), attacker.UnitId);
  }
  EventDelegate::FireIntendedWaitStartEvent(_abilityResult);

  // Where several fight at once, the others turn to the creature after a moment.
  const float toCamera =
      match.Settings.IsTeamMode()
          ? static_cast<float>(
                DataManager::Instance().Data.BattleConfiguration->MillisecondsRaidPreCameraAbilityDelay) /
                1000
          : 0;
  _routine = match.Start(Wait(toCamera, _delay - toCamera));
}

Engine::Routine IntendedWait::Wait(float secondsToCamera, float secondsAfter) {
  if (secondsToCamera > 0) {
    co_await Engine::Seconds(secondsToCamera);
    EventDelegate::FireIntendedWaitEndEvent(_abilityResult);
  }
  co_await Engine::Seconds(secondsAfter);
  FinalizeExecution();
}

void IntendedWait::FinalizeExecution() {
  if (Status() != ExecutionStatus::Executed && _abilityResult->AbilityResultStatus != AbilityResult::DAZED) {
    EventDelegate::FireAbilityExecutionEnd(_abilityResult->Attacker->UnitId, *IsMainAbility(),
                                           MatchController::Instance().IsLastActionInCreatureTurn(*this));
  }
  IntendedAction::FinalizeExecution();
}

}  // namespace Zal
