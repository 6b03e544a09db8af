// The battle as it is played: abilities, hits and effects, units that come and go.
#pragma once
#include "battle/forward.h"
#include "core/forward.h"
#include "events/event.h"

namespace Zal::EventDelegate {

// --- An ability from its announcement to its last hit
// The player is named by his seat.
using PlaySpecialAbilityHandler = Handler<int64_t, int32_t>;
// A 64-bit number for the player, then a 32-bit one for the unit. Exchanged, they still compile,
// and the first would be cut to 32 bits.
inline constinit Event<PlaySpecialAbilityHandler> PlaySpecialAbility;
inline void OnPlaySpecialAbility(int64_t accountId, int32_t unitId) {
  PlaySpecialAbility.Raise(accountId, unitId);
}

using PlayAbilityHandler = Handler<int32_t, int32_t, int32_t, const std::string&>;
// The ability's id and its index stand side by side with the same type. OnPlayAbility(7, 310, 2,
// guid) means unit 7, ability 310, index 2. The GUID has no default, so a caller has to pass a
// string in any case.
inline constinit Event<PlayAbilityHandler> PlayAbility;
inline void OnPlayAbility(int32_t unitId, int32_t abilityId, int32_t abilityIndex,
                          const std::string& reactivePassiveGuid) {
  PlayAbility.Raise(unitId, abilityId, abilityIndex, reactivePassiveGuid);
}

using IntendedAbilityResultHandler = Handler<const Ptr<AbilityResult>&, const std::vector<Ptr<Result>>&,
                                             const std::vector<Ptr<Result>>&, AbilityPhase>;
// One event serves the phases of an ability, so a handler has to look at phase before it acts, or
// it will react once per raise.
inline constinit Event<IntendedAbilityResultHandler> IntendedAbilityPhaseChanged;
// preResults and postResults have the same type, so exchanging them compiles. The wrapper passes
// references and makes no copies: a handler that plays the results after the raise needs lists of
// its own.
inline void FireIntendedAbilityPhaseChangedEvent(const Ptr<AbilityResult>& result,
                                                 const std::vector<Ptr<Result>>& preResults,
                                                 const std::vector<Ptr<Result>>& postResults,
                                                 AbilityPhase phase) {
  IntendedAbilityPhaseChanged.Raise(result, preResults, postResults, phase);
}

using TargetResultBeginExecutionHandler = Handler<const std::vector<int32_t>&>;
// Takes a list, so targets that are hit together can share one raise. An empty list is sent as
// well.
inline constinit Event<TargetResultBeginExecutionHandler> TargetResultBeginExecutionEvent;
inline void FireTargetResultBeginExecutionEvent(const std::vector<int32_t>& unitIds) {
  TargetResultBeginExecutionEvent.Raise(unitIds);
}

using ApplyVisualForAttackHandler = Handler<int32_t, const Ptr<Parameters>&>;
// Has the same arguments as TriggerVfxAttack among the effect events, but the wrapper raises just
// this one. The effect has to be triggered separately.
inline constinit Event<ApplyVisualForAttackHandler> ApplyVisualForAttack;
inline void OnApplyVisualForAttack(int32_t unitId, const Ptr<Parameters>& parameters) {
  ApplyVisualForAttack.Raise(unitId, parameters);
}

using AbilityExecutionEndHandler = Handler<int32_t, bool, bool>;
// The flags are independent. With (7, true, false) the main action of unit 7 has ended but its
// turn goes on, so a handler that closes the turn has to test the second flag and not the first.
inline constinit Event<AbilityExecutionEndHandler> OnAbilityExecutionEnd;
inline void FireAbilityExecutionEnd(int32_t unitId, bool isMainAction, bool isLastActionInCreatureTurn) {
  OnAbilityExecutionEnd.Raise(unitId, isMainAction, isLastActionInCreatureTurn);
}

// --- Waits in place of an ability whose user is stunned or dazed or, in battles of teams, defeated
using IntendedWaitStartHandler = Handler<const Ptr<AbilityResult>&>;
// Uses the same AbilityResult as a played ability, but without result lists or a phase.
inline constinit Event<IntendedWaitStartHandler> IntendedWaitStartEvent;
inline void FireIntendedWaitStartEvent(const Ptr<AbilityResult>& result) {
  IntendedWaitStartEvent.Raise(result);
}

// In battles of teams, after a moment, when the creatures turn; the wait goes on.
using IntendedWaitEndHandler = Handler<const Ptr<AbilityResult>&>;
// A handler must not clear away here what the wait still needs.
inline constinit Event<IntendedWaitEndHandler> IntendedWaitEndEvent;
inline void FireIntendedWaitEndEvent(const Ptr<AbilityResult>& result) { IntendedWaitEndEvent.Raise(result); }

// --- What the next abilities will do, and when they can be used again
using AbilityPreviewHandler = Handler<int32_t, const std::vector<Ptr<AbilityPreview>>&>;
// The number is an action's id and not a unit's, so a handler has to learn from the previews whom
// they concern.
inline constinit Event<AbilityPreviewHandler> AbilityPreviewEvent;
inline void FireAbilityPreviewEvent(int32_t actionId,
                                    const std::vector<Ptr<AbilityPreview>>& abilityPreviews) {
  AbilityPreviewEvent.Raise(actionId, abilityPreviews);
}

using AbilityCooldownChangedHandler = Handler<int32_t, int32_t, int32_t, int32_t>;
// Four int32_t in a row, which the compiler cannot tell apart. OnAbilityCooldownChanged(52, 7,
// 310, 2) says that in action 52 ability 310 of unit 7 got a cooldown of 2.
inline constinit Event<AbilityCooldownChangedHandler> AbilityCooldownChanged;
inline void OnAbilityCooldownChanged(int32_t actionId, int32_t unitId, int32_t abilityId, int32_t cooldown) {
  AbilityCooldownChanged.Raise(actionId, unitId, abilityId, cooldown);
}

// --- Choices, phases and points, at the moment in which they are played
using ExecutePlayerChoseActionHandler =
    Handler<int64_t, int64_t, int32_t, const std::string&, const std::vector<Ptr<SpeedValueCause>>&>;
// Both seats are int64_t, the chooser's first. The kind of action comes as a string and not as an
// enum, so a misspelt one compiles and is for the handler to catch.
inline constinit Event<ExecutePlayerChoseActionHandler> OnExecutePlayerChoseAction;
inline void FireExecutePlayerChoseAction(int64_t fromPlayerSeatId, int64_t toPlayerSeatId,
                                         int32_t abilityIndex, const std::string& action,
                                         const std::vector<Ptr<SpeedValueCause>>& speeds) {
  OnExecutePlayerChoseAction.Raise(fromPlayerSeatId, toPlayerSeatId, abilityIndex, action, speeds);
}

using PhaseChangedHandler = Handler<MatchPhase, MatchPhase>;
// The old phase comes first. Both have the same type, so in the wrong order the handlers would see
// the match step backwards.
inline constinit Event<PhaseChangedHandler> OnIntendedPhaseChanged;
inline void FireIntendedPhaseChanged(MatchPhase previousPhase, MatchPhase currentPhase) {
  OnIntendedPhaseChanged.Raise(previousPhase, currentPhase);
}

using GivePointsHandler = Handler<int32_t, const Ptr<Parameters>&>;
// The points are not an argument of their own: a handler has to read them from parameters, which
// may arrive null since the wrapper does not test it.
inline constinit Event<GivePointsHandler> GivePoints;
inline void OnGivePoints(int32_t actionId, const Ptr<Parameters>& parameters) {
  GivePoints.Raise(actionId, parameters);
}

using OnRevengeHandler = Handler<const Dictionary<int64_t, int32_t>&>;
// The argument is a map, though it is called playerIds: a 32-bit value belongs to each 64-bit key,
// and a handler that reads just the keys loses half of it.
inline constinit Event<OnRevengeHandler> OnRevengeEvent;
inline void FireOnRevenge(const Dictionary<int64_t, int32_t>& playerIds) { OnRevengeEvent.Raise(playerIds); }

// --- Units join the match and the board
// Whoever waits for one hears when it is there.
using AddUnitsToMatchHandler = Handler<const Ptr<Parameters>&>;
// First of three stages: this asks, UnitAddedToMatch reports a single unit, and
// AddUnitsToMatchComplete brings the descriptors of the group. A listener that needs the whole
// group has to wait for the last.
inline constinit Event<AddUnitsToMatchHandler> AddUnitsToMatch;
inline void FireAddUnitsToMatch(const Ptr<Parameters>& parameters) { AddUnitsToMatch.Raise(parameters); }

using UnitAddedToMatchHandler = Handler<int32_t>;
inline constinit Event<UnitAddedToMatchHandler> UnitAddedToMatch;
inline void OnUnitAddedToMatch(int32_t unitId) { UnitAddedToMatch.Raise(unitId); }

using AddUnitsToMatchCompleteHandler = Handler<const std::vector<Ptr<UnitDescriptor>>&>;
// Brings descriptors where UnitAddedToMatch has just an id, so a handler can set up the units from
// this raise alone.
inline constinit Event<AddUnitsToMatchCompleteHandler> AddUnitsToMatchComplete;
inline void FireAddUnitsToMatchComplete(const std::vector<Ptr<UnitDescriptor>>& units) {
  AddUnitsToMatchComplete.Raise(units);
}

using AddUnitToBoardHandler = Handler<int64_t, int32_t, int32_t, bool, bool>;
// Seat, action and unit come before two flags that are easily exchanged. OnAddUnitToBoard(1, 52,
// 7, true, false) puts unit 7 at seat 1 in action 52, as part of a swap and not instantly.
inline constinit Event<AddUnitToBoardHandler> AddUnitToBoard;
inline void OnAddUnitToBoard(int64_t seatId, int32_t actionId, int32_t unitId, bool isSwapping,
                             bool instantly) {
  AddUnitToBoard.Raise(seatId, actionId, unitId, isSwapping, instantly);
}

using UnitAddedToBoardHandler = Handler<int32_t>;
// Names the unit without its seat. Whoever waits for several units has to compare the id, or the
// first to arrive would end the wait.
inline constinit Event<UnitAddedToBoardHandler> UnitAddedToBoard;
inline void OnUnitAddedToBoard(int32_t unitId) { UnitAddedToBoard.Raise(unitId); }

using AddUnitToBoardTogetherStartHandler = Handler<>;
// Tells neither which units come together nor how many, and this section has no event for the end.
// A handler has to learn both from the events of the single units.
inline constinit Event<AddUnitToBoardTogetherStartHandler> AddUnitToBoardTogetherStart;
inline void FireAddUnitToBoardTogetherStart() { AddUnitToBoardTogetherStart.Raise(); }

using AddUnitOnTheBoardHandler = Handler<const Ref<Unit>&, bool, bool>;
// Takes the Unit itself, where AddUnitToBoard takes ids, so the object has to exist before this is
// raised.
inline constinit Event<AddUnitOnTheBoardHandler> AddUnitOnTheBoard;
inline void OnAddUnitOnTheBoard(const Ref<Unit>& unit, bool isSwapIn, bool instantly) {
  AddUnitOnTheBoard.Raise(unit, isSwapIn, instantly);
}

// --- Units leave the board
using RemoveUnitFromBoardHandler = Handler<int32_t, bool, bool>;
// The flags stand in the same order as in AddUnitToBoard, first isSwapping, then instantly. A
// handler that plays a defeat should test the first, since a swap comes through here too.
inline constinit Event<RemoveUnitFromBoardHandler> RemoveUnitFromBoardEvent;
inline void FireRemoveUnitFromBoardEvent(int32_t unitId, bool isSwapping, bool instantly) {
  RemoveUnitFromBoardEvent.Raise(unitId, isSwapping, instantly);
}

using UnitPendingBoardRemovalHandler = Handler<int32_t>;
inline constinit Event<UnitPendingBoardRemovalHandler> UnitPendingBoardRemovalEvent;
inline void FireUnitPendingBoardRemovalEvent(int32_t unitId) { UnitPendingBoardRemovalEvent.Raise(unitId); }

using RemoveUnitFromBoardCompletedHandler = Handler<const Ref<Unit>&>;
// Hands over the Unit and not its id, so a handler can still use it without looking it up on a
// board it has left.
inline constinit Event<RemoveUnitFromBoardCompletedHandler> RemoveUnitFromBoardCompletedEvent;
inline void FireRemoveUnitFromBoardCompletedEvent(const Ref<Unit>& unit) {
  RemoveUnitFromBoardCompletedEvent.Raise(unit);
}

using DyingUnitHandler = Handler<const Ptr<UnitDescriptor>&>;
// Carries the unit's descriptor and is separate from the removal events; the wrapper takes nothing
// off the board.
inline constinit Event<DyingUnitHandler> DyingUnitEvent;
inline void FireDyingUnitEvent(const Ptr<UnitDescriptor>& unit) { DyingUnitEvent.Raise(unit); }

using PreOnEscapeHandler = Handler<int32_t>;
// A handler can begin something here and end it on PostOnEscapeEvent, matched by the unit's id.
// Nothing in these functions makes sure that the second follows the first.
inline constinit Event<PreOnEscapeHandler> PreOnEscapeEvent;
inline void FirePreOnEscape(int32_t unitId) { PreOnEscapeEvent.Raise(unitId); }

using PostOnEscapeHandler = Handler<int32_t>;
inline constinit Event<PostOnEscapeHandler> PostOnEscapeEvent;
inline void FirePostOnEscape(int32_t unitId) { PostOnEscapeEvent.Raise(unitId); }

// --- Units change places
using WillSwapHandler = Handler<int32_t>;
// Says which unit will swap but not where to; the seats come with OnSwapPlayerFieldPos.
inline constinit Event<WillSwapHandler> WillSwapEvent;
inline void FireWillSwap(int32_t unitId) { WillSwapEvent.Raise(unitId); }

using SwapPlayerFieldPosHandler = Handler<int64_t, int64_t>;
// Speaks of seats and not of units. Both are int64_t, so a reversed pair compiles.
inline constinit Event<SwapPlayerFieldPosHandler> OnSwapPlayerFieldPos;
inline void FireOnSwapPlayerFieldPos(int64_t playerSeatIdFrom, int64_t playerSeatIdTo) {
  OnSwapPlayerFieldPos.Raise(playerSeatIdFrom, playerSeatIdTo);
}

using SwitchPreventedHandler = Handler<int32_t>;
// Raises nothing for the interface: SwapPreventedHudViewUi is a separate event that a caller has
// to raise itself.
inline constinit Event<SwitchPreventedHandler> SwitchPreventedEvent;
inline void FireSwitchPreventedEvent(int32_t unitId) { SwitchPreventedEvent.Raise(unitId); }

using UpdateUnitOnSwitchHandler = Handler<const Ptr<UnitDescriptor>&>;
inline constinit Event<UpdateUnitOnSwitchHandler> UpdateUnitOnSwitchEvent;
inline void FireUpdateUnitOnSwitchEvent(const Ptr<UnitDescriptor>& unit) {
  UpdateUnitOnSwitchEvent.Raise(unit);
}

// --- The state of a unit
using SetUnitStatusHandler = Handler<const Ptr<UnitDescriptor>&>;
// SetUnitStatus, UpdateStatusUnit and UnitStatusUpdatedEvent take the same descriptor, so a
// handler attached to the wrong one compiles.
inline constinit Event<SetUnitStatusHandler> SetUnitStatus;
inline void OnSetUnitStatus(const Ptr<UnitDescriptor>& descriptor) { SetUnitStatus.Raise(descriptor); }

using UpdateStatusUnitHandler = Handler<const Ptr<UnitDescriptor>&>;
inline constinit Event<UpdateStatusUnitHandler> UpdateStatusUnit;
inline void OnUpdateStatusUnit(const Ptr<UnitDescriptor>& unit) { UpdateStatusUnit.Raise(unit); }

using UnitStatusUpdatedHandler = Handler<const Ptr<UnitDescriptor>&>;
// Reports a change, where UpdateStatusUnit asks for one. A handler that raises UpdateStatusUnit
// from here can set off an endless round if that in turn leads back to this event.
inline constinit Event<UnitStatusUpdatedHandler> UnitStatusUpdatedEvent;
inline void FireUnitStatusUpdatedEvent(const Ptr<UnitDescriptor>& unit) {
  UnitStatusUpdatedEvent.Raise(unit);
}

using UpdateUnitRoundHandler = Handler<const std::vector<Ptr<UnitDescriptor>>&>;
// Takes the units as one list, so a handler can apply a round in one go and redraw once.
inline constinit Event<UpdateUnitRoundHandler> UpdateUnitRound;
inline void FireUpdateUnitRound(const std::vector<Ptr<UnitDescriptor>>& units) {
  UpdateUnitRound.Raise(units);
}

using UnitSpeedChangedHandler = Handler<int32_t, const std::vector<Ptr<SpeedValueCause>>&>;
// The number is the action's id. Which units changed speed has to be read from speeds, which may
// hold several entries or none.
inline constinit Event<UnitSpeedChangedHandler> UnitSpeedChanged;
inline void FireUnitSpeedChanged(int32_t actionId, const std::vector<Ptr<SpeedValueCause>>& speeds) {
  UnitSpeedChanged.Raise(actionId, speeds);
}

using UnitSpeedPriorityHandler = Handler<int32_t>;
inline constinit Event<UnitSpeedPriorityHandler> UnitSpeedPriority;
inline void FireUnitSpeedPriority(int32_t unitId) { UnitSpeedPriority.Raise(unitId); }

using ForceUpdateHandler = Handler<>;
// Says neither which unit nor what has changed, so a handler has to refresh whatever it shows.
inline constinit Event<ForceUpdateHandler> ForceUpdate;
inline void OnForceUpdate() { ForceUpdate.Raise(); }

// --- Status effects
using StatusEffectChangedHandler = Handler<int32_t, const Ptr<BattleEffect>&>;
// The first number is an action's id, while the effect events with the same signature, such as
// TriggerAddEffectVfx, expect a unit's id there. The compiler does not notice the difference.
inline constinit Event<StatusEffectChangedHandler> StatusEffectChangedEvent;
inline void FireStatusEffectChangedEvent(int32_t actionId, const Ptr<BattleEffect>& effect) {
  StatusEffectChangedEvent.Raise(actionId, effect);
}

using StatusEffectAddedHandler = Handler<const Ptr<BattleEffect>&>;
// Comes without an action id, so a handler that has to tie the effect to an action needs
// StatusEffectChangedEvent.
inline constinit Event<StatusEffectAddedHandler> StatusEffectAddedEvent;
inline void FireStatusEffectAddedEvent(const Ptr<BattleEffect>& effect) {
  StatusEffectAddedEvent.Raise(effect);
}

using OnStatusEffectAppliedHandler = Handler<>;
// Marks a moment and names no effect or unit. Listeners that need to know which effect it was have
// to use one of the two events above.
inline constinit Event<OnStatusEffectAppliedHandler> OnStatusEffectAppliedEvent;
inline void FireOnStatusEffectApplied() { OnStatusEffectAppliedEvent.Raise(); }

}  // namespace Zal::EventDelegate
