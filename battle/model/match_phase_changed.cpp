/*
 * Carries a change of phase from the server's map to the listeners. Read fills the fields through
 * Describe and then hands the account and the frame down to the actions; Execute fires the phase
 * event and afterwards runs the actions in list order.
 */
#include "battle/model/match_phase_changed.h"

#include "battle/model/phase_action.h"
#include "core/params/parameters.h"
#include "events/match_events.h"

namespace Zal {

void MatchUpdate_MatchPhaseChanged::Describe(Fields& fields) {
  fields("cp", CurrentMatchPhase);
  fields("pp", PreviousMatchPhase);
  fields("phase_end", PhaseEnd);
  fields("pa", PhaseActions);
  MatchUpdate::Describe(fields);
}

void MatchUpdate_MatchPhaseChanged::Read(const GameServerMap& map) {
  // Emptied first, so that no action of an earlier read can remain.
  PhaseActions.clear();
  MatchUpdate::Read(map);
  // This has to follow the base Read, which fills both values. Without it the events of the
  // actions would lack them.
  for (const Ptr<PhaseAction>& action : PhaseActions) {
    action->AccountId = AccountId;
    action->FrameNumber = FrameNumber;
  }
}

void MatchUpdate_MatchPhaseChanged::Execute() {
  const Ptr<Parameters> parameters = BuildBasicParameters();
  parameters->addParam(MatchUpdateParameters::CURRENT_MATCH_PHASE, CurrentMatchPhase);
  parameters->addParam(MatchUpdateParameters::PREVIOUS_MATCH_PHASE, PreviousMatchPhase);
  parameters->addParam(MatchUpdateParameters::PHASE_END, PhaseEnd);
  parameters->addParam(MatchUpdateParameters::PHASE_ACTIONS, PhaseActions);
  EventDelegate::FireMatchPhaseChanged(parameters);
  for (const Ptr<PhaseAction>& action : PhaseActions) action->Execute();
}

std::string MatchUpdate_MatchPhaseChanged::ToString() const {
  return "MatchUpdate_MatchPhaseChanged, PreviousMatchPhase = " + std::string(NameOf(PreviousMatchPhase)) +
         ", CurrentMatchPhase = " + std::string(NameOf(CurrentMatchPhase));
}

}  // namespace Zal
