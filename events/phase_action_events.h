// What a match update asks the battle to play. The sequencer queues it and plays it frame by frame.
#pragma once
#include "core/forward.h"
#include "events/event.h"

namespace Zal::EventDelegate {

// --- Units and what happens to them
// Each bag holds the fields of the action of the same name, but for the seat when creatures are exchanged.
using PhaseActionAddUnitsToMatchHandler = Handler<const Ptr<Parameters>&>;
// Every event here passes one bag of the same type, so the compiler can't tell their handlers
// apart. A handler has to read the fields of the very action it is added for.
inline constinit Event<PhaseActionAddUnitsToMatchHandler> PhaseActionAddUnitsToMatch;
// The bag goes on as it came, with no check for null. As the action is played over later frames,
// whoever queues it has to keep a Ptr of its own and not this reference, which may end with the
// call.
inline void OnPhaseActionAddUnitsToMatch(const Ptr<Parameters>& parameters) {
  PhaseActionAddUnitsToMatch.Raise(parameters);
}

using PhaseActionAddUnitToBoardHandler = Handler<const Ptr<Parameters>&>;
// All handlers of one raise get the same bag, so it is best treated as read-only: a change by one
// would be seen by the next.
inline constinit Event<PhaseActionAddUnitToBoardHandler> PhaseActionAddUnitToBoard;
inline void OnPhaseActionAddUnitToBoard(const Ptr<Parameters>& parameters) {
  PhaseActionAddUnitToBoard.Raise(parameters);
}

using PhaseActionAddUnitToBoardTogetherHandler = Handler<const Ptr<Parameters>&>;
// Units that come together have an event of their own. A handler for single units isn't called for
// them, so code that follows every arrival has to listen to both.
inline constinit Event<PhaseActionAddUnitToBoardTogetherHandler> PhaseActionAddUnitToBoardTogether;
inline void OnPhaseActionAddUnitToBoardTogether(const Ptr<Parameters>& parameters) {
  PhaseActionAddUnitToBoardTogether.Raise(parameters);
}

using PhaseActionRemoveUnitFromBoardHandler = Handler<const Ptr<Parameters>&>;
// Whether the unit is on the board at all isn't checked here; that is left to the handler.
inline constinit Event<PhaseActionRemoveUnitFromBoardHandler> PhaseActionRemoveUnitFromBoard;
inline void OnPhaseActionRemoveUnitFromBoard(const Ptr<Parameters>& parameters) {
  PhaseActionRemoveUnitFromBoard.Raise(parameters);
}

using PhaseActionSwitchUnitFieldPosHandler = Handler<const Ptr<Parameters>&>;
inline constinit Event<PhaseActionSwitchUnitFieldPosHandler> PhaseActionSwitchUnitFieldPos;
inline void OnPhaseActionSwitchUnitFieldPos(const Ptr<Parameters>& parameters) {
  PhaseActionSwitchUnitFieldPos.Raise(parameters);
}

using PhaseActionSwitchPreventedHandler = Handler<const Ptr<Parameters>&>;
// A prevented switch is told by this event and not by a flag in the bag of
// PhaseActionSwitchUnitFieldPos, so a handler of that one doesn't hear of it.
inline constinit Event<PhaseActionSwitchPreventedHandler> PhaseActionSwitchPreventedEvent;
// Some of these functions begin with Fire and others with On. Both kinds do the same: they raise
// their event at once and nothing more.
inline void FirePhaseActionSwitchPreventedEvent(const Ptr<Parameters>& parameters) {
  PhaseActionSwitchPreventedEvent.Raise(parameters);
}

using PhaseActionWillSwapHandler = Handler<const Ptr<Parameters>&>;
// Raising this doesn't raise PhaseActionSwitchUnitFieldPos. If both are to be played, the caller
// has to raise both in the right order.
inline constinit Event<PhaseActionWillSwapHandler> PhaseActionWillSwap;
inline void OnPhaseActionWillSwap(const Ptr<Parameters>& parameters) {
  PhaseActionWillSwap.Raise(parameters);
}

using PhaseActionUpdateUnitRoundHandler = Handler<const Ptr<Parameters>&>;
inline constinit Event<PhaseActionUpdateUnitRoundHandler> PhaseActionUpdateUnitRoundEvent;
inline void FirePhaseActionUpdateUnitRound(const Ptr<Parameters>& parameters) {
  PhaseActionUpdateUnitRoundEvent.Raise(parameters);
}

using PhaseActionSpeedUnitHandler = Handler<const Ptr<Parameters>&>;
inline constinit Event<PhaseActionSpeedUnitHandler> PhaseActionSpeedUnit;
inline void OnPhaseActionSpeedUnit(const Ptr<Parameters>& parameters) {
  PhaseActionSpeedUnit.Raise(parameters);
}

// --- Abilities and their effects
using PhaseActionAbilityPreviewHandler = Handler<const Ptr<Parameters>&>;
// Nothing here ties a preview to a later result. A handler that shows something for the preview
// has to find its own match in the bag of the result.
inline constinit Event<PhaseActionAbilityPreviewHandler> PhaseActionAbilityPreviewEvent;
inline void FirePhaseActionAbilityPreviewEvent(const Ptr<Parameters>& parameters) {
  PhaseActionAbilityPreviewEvent.Raise(parameters);
}

using PhaseActionAbilityResultHandler = Handler<const Ptr<Parameters>&>;
inline constinit Event<PhaseActionAbilityResultHandler> PhaseActionAbilityResult;
inline void OnPhaseActionAbilityResult(const Ptr<Parameters>& parameters) {
  PhaseActionAbilityResult.Raise(parameters);
}

using PhaseActionAbilityCooldownsChangedHandler = Handler<const Ptr<Parameters>&>;
// The cooldowns have their own event, so a handler of PhaseActionAbilityResult alone doesn't learn
// of them.
inline constinit Event<PhaseActionAbilityCooldownsChangedHandler> PhaseActionAbilityCooldownsChanged;
inline void OnPhaseActionAbilityCooldownsChanged(const Ptr<Parameters>& parameters) {
  PhaseActionAbilityCooldownsChanged.Raise(parameters);
}

using PhaseActionStatusEffectResultHandler = Handler<const Ptr<Parameters>&>;
inline constinit Event<PhaseActionStatusEffectResultHandler> PhaseActionStatusEffectResult;
// The name says StatusResult where the event says StatusEffectResult, which matters when searching
// for the callers.
inline void FirePhaseActionStatusResultEvent(const Ptr<Parameters>& parameters) {
  PhaseActionStatusEffectResult.Raise(parameters);
}

using PhaseActionStatusEffectChangedHandler = Handler<const Ptr<Parameters>&>;
// A change of an effect and the result of an effect are two raises. Neither function raises the
// other's event, so code that shows both needs a handler on each.
inline constinit Event<PhaseActionStatusEffectChangedHandler> PhaseActionStatusEffectChangedEvent;
inline void FirePhaseActionStatusEffectChangedEvent(const Ptr<Parameters>& parameters) {
  PhaseActionStatusEffectChangedEvent.Raise(parameters);
}

using PhaseActionPreOnEscapeHandler = Handler<const Ptr<Parameters>&>;
// That this comes before PhaseActionPostOnEscape is up to the caller: the two events know nothing
// of each other.
inline constinit Event<PhaseActionPreOnEscapeHandler> PhaseActionPreOnEscape;
inline void OnPhaseActionPreOnEscape(const Ptr<Parameters>& parameters) {
  PhaseActionPreOnEscape.Raise(parameters);
}

using PhaseActionPostOnEscapeHandler = Handler<const Ptr<Parameters>&>;
// What a handler has set up for the escape in PhaseActionPreOnEscape can be taken back here.
inline constinit Event<PhaseActionPostOnEscapeHandler> PhaseActionPostOnEscape;
inline void OnPhaseActionPostOnEscape(const Ptr<Parameters>& parameters) {
  PhaseActionPostOnEscape.Raise(parameters);
}

using PhaseActionOnRevengeHandler = Handler<const Ptr<Parameters>&>;
inline constinit Event<PhaseActionOnRevengeHandler> PhaseActionOnRevenge;
inline void OnPhaseActionOnRevenge(const Ptr<Parameters>& parameters) {
  PhaseActionOnRevenge.Raise(parameters);
}

using PhaseActionCurrentPointsHandler = Handler<const Ptr<Parameters>&>;
// The points come in the bag and not as a number, so this action has the same shape as the others
// and can stand in one queue with them.
inline constinit Event<PhaseActionCurrentPointsHandler> PhaseActionCurrentPoints;
inline void OnPhaseActionCurrentPoints(const Ptr<Parameters>& parameters) {
  PhaseActionCurrentPoints.Raise(parameters);
}

}  // namespace Zal::EventDelegate
