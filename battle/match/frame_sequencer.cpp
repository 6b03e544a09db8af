#include "battle/match/frame_sequencer.h"

#include "battle/match/match_controller.h"
#include "battle/model/ability_result.h"
#include "battle/model/match_update_parameters.h"
#include "battle/model/phase_action_parameters.h"
#include "battle/playback/board_steps.h"
#include "battle/playback/intended_ability.h"
#include "battle/playback/intended_wait.h"
#include "battle/playback/match_end_step.h"
#include "battle/playback/notices.h"
#include "battle/playback/status_steps.h"
#include "core/logging/log_wrapper.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/battle_configuration.h"
#include "events/battle_playback_events.h"
#include "events/match_events.h"
#include "events/phase_action_events.h"

namespace Zal {

namespace {

int32_t FrameOf(const Parameters& parameters) {
  return parameters.getParam<int32_t>(MatchUpdateParameters::FRAME_NUMBER, 0);
}

}  // namespace

template <class Step, class Event>
void FrameSequencer::PlayAs(Event& event) {
  _listeners.Add(event, [this](const Ptr<Parameters>& parameters) {
    AddAction(*parameters, Engine::New<Step>(parameters));
  });
}

FrameSequencer::FrameSequencer() {
  using namespace EventDelegate;
  // --- Creatures come and go
  PlayAs<IntendedAddUnitsToMatch>(PhaseActionAddUnitsToMatch);
  PlayAs<IntendedAddUnit>(PhaseActionAddUnitToBoard);
  PlayAs<IntendedAddUnitTogether>(PhaseActionAddUnitToBoardTogether);
  PlayAs<IntendedRemoveUnit>(PhaseActionRemoveUnitFromBoard);
  PlayAs<IntendedWillSwap>(PhaseActionWillSwap);
  PlayAs<IntendedSwitchUnitFieldPos>(PhaseActionSwitchUnitFieldPos);
  PlayAs<NoticeOf<Notices::SwitchPrevented>>(PhaseActionSwitchPreventedEvent);
  PlayAs<NoticeOnBoard<Notices::EscapeBegins>>(PhaseActionPreOnEscape);
  PlayAs<NoticeOnBoard<Notices::EscapeOver>>(PhaseActionPostOnEscape);

  // --- Abilities and effects
  _listeners.Add(EventDelegate::PhaseActionAbilityResult,
                 [this](const Ptr<Parameters>& parameters) { AddAbilityResult(*parameters); });
  PlayAs<NoticeOf<Notices::AbilityPreviews>>(PhaseActionAbilityPreviewEvent);
  PlayAs<NoticeOf<Notices::CooldownChanged>>(PhaseActionAbilityCooldownsChanged);
  PlayAs<NoticeOf<Notices::StatusEffectChanged>>(PhaseActionStatusEffectChangedEvent);
  PlayAs<IntendedStatusEffectResult>(PhaseActionStatusEffectResult);

  // --- The course of the match
  PlayAs<NoticeOf<Notices::PhaseChanged>>(OnMatchPhaseChanged);
  PlayAs<NoticeOf<Notices::PlayerChoseAction>>(OnPlayerChoseAction);
  PlayAs<IntendedUnitSpeed>(PhaseActionSpeedUnit);
  PlayAs<NoticeOf<Notices::PointsGiven>>(PhaseActionCurrentPoints);
  PlayAs<NoticeOf<Notices::SeatsOnRevenge>>(PhaseActionOnRevenge);
  PlayAs<NoticeOf<Notices::RoundChanged>>(PhaseActionUpdateUnitRoundEvent);
}

void FrameSequencer::Clear() {
  _queuedFrames.clear();
  _abilityNumber = 0;
}

void FrameSequencer::AddAction(const Parameters& parameters, const Ptr<IntendedAction>& action) {
  _queuedFrames[FrameOf(parameters)].push_back(action);
}

// Who can't act is shown for a moment instead.
void FrameSequencer::AddAbilityResult(const Parameters& parameters) {
  const auto result = parameters.getParam<Ptr<AbilityResult>>(PhaseActionParameters::ABILITY_RESULT);
  if (!result || !result->Attacker)
    return LogWrapper::LogError(LogGroup::Battle, "An ability has no attacker.");
  const std::string& status = result->AbilityResultStatus;
  const bool isTeamMode = MatchController::Instance().Settings.IsTeamMode();
  const bool isHeldBack = status == AbilityResult::STUNNED || status == AbilityResult::DAZED;
  if (isHeldBack || (isTeamMode && status == AbilityResult::DEAD)) {
    const BattleConfiguration& times = *DataManager::Instance().Data.BattleConfiguration.Get();
    const int32_t toCamera = isTeamMode ? times.MillisecondsRaidCameraAbilityDelay : 0;
    const auto delay = static_cast<float>(toCamera + times.MillisecondsKnockedOutPlayerFocus) / 1000;
    AddAction(parameters, Engine::New<IntendedWait>(delay, result));
  } else if (status != AbilityResult::UNKNOWN) {
    _abilityNumber = AbilityExecution::NextNumber(_abilityNumber);
    AddAction(parameters, Engine::New<IntendedAbility>(result, _abilityNumber));
  }
}

int32_t FrameSequencer::ProcessFrames(int32_t currentFrameNumber, bool isCatchingUp) {
  if (_queuedFrames.empty()) return -1;
  int32_t frame = -1;
  for (auto place = _queuedFrames.begin(); place != _queuedFrames.end();) {
    frame = place->first;
    if (frame > currentFrameNumber) break;
    const bool hasAdvanced = ProcessFrame(place->second, isCatchingUp);
    // A step may have ended the match and with it the queue.
    place = _queuedFrames.find(frame);
    if (place == _queuedFrames.end()) break;
    if (place->second.empty()) {
      place = _queuedFrames.erase(place);
    } else {
      ++place;
    }
    if (hasAdvanced) break;
  }
  return frame;
}

// Answers whether a step was advanced, so that the frame is over.
bool FrameSequencer::ProcessFrame(Steps& steps, bool isCatchingUp) {
  bool hasAdvanced = false;
  bool hasCompleted = false;
  for (const auto& step : Steps(steps)) {
    if (isCatchingUp && step->CanForceCompletion()) {
      step->CompleteAtOnce();
    } else {
      step->UpdateAction();
      hasAdvanced = true;
    }
    hasCompleted |= step->Status() == ExecutionStatus::Executed;
    if (hasAdvanced) break;
  }
  if (isCatchingUp && hasCompleted) EventDelegate::OnForceUpdate();
  std::erase_if(steps, [](const auto& step) { return step->Status() == ExecutionStatus::Executed; });
  return hasAdvanced;
}

void FrameSequencer::OnMatchEnded(const Ptr<Parameters>& parameters) {
  AddAction(*parameters, Engine::New<IntendedMatchEnded>(parameters));
}

bool FrameSequencer::IsLastActionInCreatureTurn(const IntendedAction& action) const {
  bool isMet = false;
  for (const auto& [frame, steps] : _queuedFrames) {
    for (const auto& step : steps) {
      if (step.Get() == &action) {
        isMet = true;
      } else if (const auto isMain = step->IsMainAbility(); isMet && isMain) {
        return *isMain;
      }
    }
  }
  return true;
}

std::string FrameSequencer::GetDebugLog() const {
  std::string log;
  for (const auto& [frame, steps] : _queuedFrames) {
    for (const auto& step : steps) log += step->DebugInfo() + "Frame Number " + std::to_string(frame) + "\n";
  }
  return log;
}

}  // namespace Zal
