#include "battle/playback/intended_ability.h"

#include <algorithm>
#include <limits>

#include "battle/match/match_controller.h"
#include "battle/match/unit.h"
#include "battle/model/banner_action.h"
#include "core/logging/log_wrapper.h"
#include "data/manager/data_manager.h"
#include "data/records/abilities/ability_static_data.h"
#include "data/records/battles/battle_configuration.h"
#include "engine/core/contains.h"
#include "events/battle_animation_events.h"
#include "events/battle_effect_events.h"
#include "events/battle_hud_events.h"
#include "events/battle_playback_events.h"
#include "events/health_bar_events.h"

namespace Zal {

namespace {

constexpr int32_t HIGHEST_CHOSEN_ABILITY = 10;
constexpr int32_t REACTIVE_PASSIVE = -1;
constexpr std::string_view ABILITY_ANIMATIONS[] = {"Ability0", "AbilityReactivePassive",
                                                   "AbilityCounterAttack", "SIAbility", "AbilityOnEscape"};

bool IsTeamMode() { return MatchController::Instance().Settings.IsTeamMode(); }

// Where several fight at once, some time passes before and after the camera turns to the creature.
struct CameraTimes {
  float WindUp;
  float Camera;
};
CameraTimes GetCameraTimes() {
  const BattleConfiguration& times = *DataManager::Instance().Data.BattleConfiguration.Get();
  const int32_t all = times.MillisecondsRaidCameraAbilityDelay;
  const int32_t windUp = std::min(times.MillisecondsRaidPreCameraAbilityDelay, all);
  return {static_cast<float>(windUp) / 1000, static_cast<float>(all - windUp) / 1000};
}

}  // namespace

IntendedAbility::IntendedAbility(Ptr<AbilityResult> result, int32_t number)
    : _result(result), _unitId(result->Attacker->UnitId), _execution(result, number) {}

std::optional<bool> IntendedAbility::IsMainAbility() const {
  return AbilityIndexes::IsMainAbility(_result->AbilityIndex);
}

// --- Begin and end

void IntendedAbility::Execute() {
  if (_result->AbilityResultStatus != AbilityResult::OK) return FinalizeExecution();
  // An animation that nobody can play would only hold the battle up.
  if (!CanBeSeen()) {
    LogWrapper::LogWarningFormat(LogGroup::Battle, "Unit {0} can't play ability {1}.", _unitId,
                                 _result->AbilityIndex);
    return CompleteAtOnce();
  }
  _listeners.Add(EventDelegate::UnitAnimationDone, [this](int32_t unitId, const std::string& stateName,
                                                          int32_t) { OnAnimationDone(unitId, stateName); });
  _execution.Prepare();
  SplitResults();
  SeeWhetherItIsRevenge();
  ShowBanner();
  GoOn();
}

bool IntendedAbility::CanBeSeen() const {
  const Ref<Unit> unit = MatchController::Instance().GetUnit(_unitId);
  return unit && unit->Abilities().CanExecuteAbility(_result->AbilityIndex, _result->ReactivePassiveGuid);
}

void IntendedAbility::ForceCompletionImpl() {
  if (_result->AbilityResultStatus == AbilityResult::OK) _execution.CompleteAtOnce();
}

void IntendedAbility::FinalizeExecution() {
  if (Status() == ExecutionStatus::Executed) return;
  _phase = AbilityPhase::Done;
  _execution.Finish();
  if (_useRevengeAbility) EventDelegate::FireTriggerRemoveVfxOnRevenge(_unitId);
  if (_result->AbilityIndex == AbilityIndexes::SWAP_IN) EventDelegate::FireShowSwapInVfx(_unitId, false);
  EventDelegate::FireAbilityExecutionEnd(_unitId, *IsMainAbility(),
                                         MatchController::Instance().IsLastActionInCreatureTurn(*this));
  IntendedAction::FinalizeExecution();
}

// What comes before the first damage is seen before the animation.
void IntendedAbility::SplitResults() {
  for (const auto& behaviour : _result->BehaviourResults)
    _posResults.insert(_posResults.end(), behaviour->Results.begin(), behaviour->Results.end());
  const auto damage = std::ranges::find_if(
      _posResults, [](const auto& result) { return bool(result.template As<Result_Damage>()); });
  if (damage == _posResults.end()) return;
  _preResults.assign(_posResults.begin(), damage);
  _posResults.erase(_posResults.begin(), damage);
}

// --- Banners

void IntendedAbility::SeeWhetherItIsRevenge() {
  const MatchController& match = MatchController::Instance();
  const Ref<Unit> unit = match.GetUnit(_unitId);
  if (!match.IsOnRevenge(_result->Attacker->OwnerSeatId)) return;
  _useRevengeAbility = unit->Abilities().IsAbilityRevenge(_result->AbilityIndex);
  if (_useRevengeAbility) return;
  EventDelegate::FireTriggerRemoveVfxOnRevenge(_unitId);
  if (_result->AbilityIndex != REACTIVE_PASSIVE && _result->AbilityIndex != AbilityIndexes::COUNTER_ATTACK)
    EventDelegate::FireGenerateNoRevengeText(_unitId);
}

void IntendedAbility::ShowBanner() const {
  if (_useRevengeAbility && !IsTeamMode()) return ShowRevengeBanner();
  const int64_t seat = _result->Attacker->OwnerSeatId;
  const int32_t index = _result->AbilityIndex;
  if (index >= 0 && index <= HIGHEST_CHOSEN_ABILITY) {
    EventDelegate::FireShowActiveBanner(seat, BannerAction::Ability, index);
  } else if (!AbilityIndexes::IsMainAbility(index)) {
    EventDelegate::FireShowPassiveBanner(seat, index, _result->ReactivePassiveGuid);
  }
}

void IntendedAbility::ShowRevengeBanner() const {
  const int64_t seat = _result->Attacker->OwnerSeatId;
  EventDelegate::FireShowActiveBanner(seat, BannerAction::Ability, _result->AbilityIndex);
  EventDelegate::FireShowRevengeBanner(seat, _result->AbilityIndex);
}

// --- Phases

void IntendedAbility::UpdateExecution() {
  _timer += Engine::World::Current().Clock.Delta();
  if (_timer < _threshold) return;
  _timer -= std::exchange(_threshold, 0.0f);
  GoOn();
}

// The next result of the phase, or the next phase.
void IntendedAbility::GoOn() {
  switch (_phase) {
    case AbilityPhase::None:
      return Enter(IsTeamMode() ? AbilityPhase::PreCameraWindUpPhase : AbilityPhase::TargetingSelfExtraDelay);
    case AbilityPhase::PreCameraWindUpPhase:
      return Enter(AbilityPhase::CameraTargetPhase);
    case AbilityPhase::CameraTargetPhase:
      return Enter(AbilityPhase::TargetingSelfExtraDelay);
    case AbilityPhase::TargetingSelfExtraDelay:
      return Enter(AbilityPhase::PreAbilityPhase);
    case AbilityPhase::PreAbilityPhase:
      if (!PlayNext(_preResults)) Enter(AbilityPhase::CutSceneAbilityPhase);
      return;
    case AbilityPhase::CutSceneAbilityPhase:
      return Enter(AbilityPhase::PosAbilityPhase);
    case AbilityPhase::PosAbilityPhase:
      if (!PlayNext(_posResults)) Enter(AbilityPhase::Done);
      return;
    case AbilityPhase::Done:
      return;
  }
}

void IntendedAbility::Enter(AbilityPhase phase) {
  _phase = phase;
  _played = 0;
  MoveOn();
  EventDelegate::FireIntendedAbilityPhaseChangedEvent(_result, _preResults, _posResults, phase);
  switch (phase) {
    case AbilityPhase::PreCameraWindUpPhase:
      return WaitFor(GetCameraTimes().WindUp);
    case AbilityPhase::CameraTargetPhase:
      return WaitFor(GetCameraTimes().Camera);
    case AbilityPhase::TargetingSelfExtraDelay:
      return PrepareTargets();
    case AbilityPhase::CutSceneAbilityPhase:
      WaitFor(std::numeric_limits<float>::infinity());  // the animation's end
      if (!_posResults.empty())
        EventDelegate::FireTargetResultBeginExecutionEvent(_posResults.front()->GetTargets());
      return _execution.PlayAnimation();
    case AbilityPhase::PosAbilityPhase:
      _timer = _threshold = 0;
      return GoOn();
    case AbilityPhase::Done:
      _execution.LetFall();
      _execution.TakeOverEffects();
      return FinalizeExecution();
    default:
      return GoOn();
  }
}

// A creature that answers something with an effect on itself is looked at for a moment.
void IntendedAbility::PrepareTargets() {
  if (_useRevengeAbility && IsTeamMode()) ShowRevengeBanner();
  if (!_result->ReactivePassiveGuid.empty()) {
    EventDelegate::FireShowPassiveBanner(_result->Attacker->OwnerSeatId, _result->AbilityIndex,
                                         _result->ReactivePassiveGuid);
  }
  if (!IsResponseToItself()) return GoOn();
  const int32_t delay = DataManager::Instance().Data.BattleConfiguration->MillisecondsBeforeExecutingAbility;
  WaitFor(static_cast<float>(delay) / 1000);
}

bool IntendedAbility::IsResponseToItself() const {
  const MatchController& match = MatchController::Instance();
  const UnitAbilities abilities = match.GetUnit(_unitId)->Abilities();
  const auto ability = abilities.GetNormalOrReactivePassiveAbilityStaticData(_result->AbilityIndex,
                                                                             _result->ReactivePassiveGuid);
  if (!ability || !ability->FirstBehaviorIsEffectThatTargetSelf()) return false;
  return abilities.IsResponse(_result->AbilityIndex, _result->ReactivePassiveGuid) ||
         match.IsOnRevenge(_result->Attacker->OwnerSeatId);
}

// Whom the ability has killed falls with the last damage.
bool IntendedAbility::PlayNext(const Results& results) {
  if (_played == results.size()) return false;
  const Ptr<Result> result = results[_played++];
  MoveOn();
  const auto isDamage = [](const Ptr<Result>& other) { return bool(other.As<Result_Damage>()); };
  EventDelegate::FireTargetResultBeginExecutionEvent(result->GetTargets());
  if (isDamage(result) && std::none_of(results.begin() + _played, results.end(), isDamage))
    _execution.LetFall();
  WaitFor(_execution.Play(*result));
  return true;
}

// The animation that leads out of the ability follows by itself.
void IntendedAbility::OnAnimationDone(int32_t unitId, const std::string& stateName) {
  if (unitId != _unitId || _phase != AbilityPhase::CutSceneAbilityPhase) return;
  const auto isPartOfName = [&](std::string_view part) { return Engine::Contains(stateName, part); };
  if (std::ranges::any_of(ABILITY_ANIMATIONS, isPartOfName) && !isPartOfName("Out")) GoOn();
}

std::string IntendedAbility::Describe() const {
  return " AttackerId=" + std::to_string(_unitId) + " AbilityIndex=" + std::to_string(_result->AbilityIndex) +
         " Phase=" + std::to_string(static_cast<int32_t>(_phase));
}

}  // namespace Zal
