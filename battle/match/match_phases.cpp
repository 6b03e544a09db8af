#include "battle/match/match_phases.h"

#include "battle/match/action_choice_phase.h"
#include "battle/match/match_controller.h"
#include "battle/match/unit.h"
#include "core/logging/log_wrapper.h"
#include "events/battle_choice_events.h"
#include "events/battle_hud_events.h"
#include "events/health_bar_events.h"
#include "events/match_events.h"

namespace Zal {

using namespace EventDelegate;

namespace {

struct PhaseEvents {
  MatchPhase Phase;
  void (*Enter)();
  void (*Exit)();
};

constexpr PhaseEvents EVENTS[] = {
    {MatchPhase::StartMatch, FireMatchPhaseStartMatchEnter, FireMatchPhaseStartMatchExit},
    {MatchPhase::Intro, FireMatchPhaseIntroEnter, FireMatchPhaseIntroExit},
    {MatchPhase::PreActionChoice, FireMatchPhasePreActionChoiceEnter, FireMatchPhasePreActionChoiceExit},
    {MatchPhase::PreTurnEffects, FireMatchPhasePreTurnEffectsEnter, FireMatchPhasePreTurnEffectsExit},
    {MatchPhase::ActionResolution, FireMatchPhaseActionResolutiEnter, FireMatchPhaseActionResolutiExit},
    {MatchPhase::ReplacementChoice, FireMatchPhaseReplacementChoiceEnter,
     FireMatchPhaseReplacementChoiceExit},
    {MatchPhase::MatchEnd, FireMatchPhaseMatchEndEnter, FireMatchPhaseMatchEndExit},
    {MatchPhase::RoundChange, FireMatchPhaseRoundChangeEnter, FireMatchPhaseRoundChangeExit},
};

const PhaseEvents* EventsOf(MatchPhase phase) {
  for (const PhaseEvents& events : EVENTS) {
    if (events.Phase == phase) return &events;
  }
  return nullptr;
}

// The turn is over once its actions have been shown, or when its effects leave nobody a choice.
bool IsEndOfTurn(MatchPhase from, MatchPhase to) {
  return from == MatchPhase::ActionResolution ||
         (from == MatchPhase::PreTurnEffects && to != MatchPhase::ActionChoice);
}

void EndTurn() {
  MatchController& match = MatchController::Instance();
  for (const auto& unit : match.GetUnitsOnBoard()) FireShowSwapInVfx(unit->Id, false);
  match.AddTurn();
  match.ResetChosenAction();
  OnNewTurnAvailable();
}

}  // namespace

MatchPhases::MatchPhases() = default;
MatchPhases::~MatchPhases() = default;

void MatchPhases::ChangeTo(MatchPhase phase) {
  if (phase == _current) return;
  Leave();
  if (IsEndOfTurn(_current, phase)) EndTurn();
  _current = phase;
  Enter();
}

void MatchPhases::Enter() {
  LogWrapper::LogFormat(LogGroup::Battle, "The battle enters {0}.", NameOf(_current));
  if (_current == MatchPhase::ActionChoice) _actionChoice = std::make_unique<ActionChoicePhase>();
  if (const PhaseEvents* events = EventsOf(_current)) events->Enter();
  if (_current == MatchPhase::PreActionChoice) {
    MatchController::Instance().ResetChosenAction();
    FireSwapPreventedHudViewUi();
    FireUnlockAbilityTraveler();
  }
}

void MatchPhases::Leave() {
  _actionChoice.reset();
  if (const PhaseEvents* events = EventsOf(_current)) events->Exit();
}

}  // namespace Zal
