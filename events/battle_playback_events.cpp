/*
 * Sets up the events that carry a battle as it is played: abilities and the waits in their place,
 * points, units that enter, leave or change places, and changes to their state. The code that
 * plays the battle raises them through the header's inline functions, and listeners react without
 * the two having to know each other. Nothing here enforces an order between events; that rests
 * with the callers. constinit rules out start-up code, so an event can be used whichever source is
 * initialised first.
 */
#include "events/battle_playback_events.h"

namespace Zal::EventDelegate {

constinit Event<PlaySpecialAbilityHandler> PlaySpecialAbility;
constinit Event<PlayAbilityHandler> PlayAbility;
// The handler's name speaks of a result and the event's of a phase, so search for both when you
// trace its listeners.
constinit Event<IntendedAbilityResultHandler> IntendedAbilityPhaseChanged;
constinit Event<TargetResultBeginExecutionHandler> TargetResultBeginExecutionEvent;
constinit Event<ApplyVisualForAttackHandler> ApplyVisualForAttack;
constinit Event<ApplyVisualForAbilityBehaviorHandler> ApplyVisualForAbilityBehavior;
constinit Event<AbilityExecutionEndHandler> OnAbilityExecutionEnd;
constinit Event<QueueAbilityResultHandler> QueueAbilityResult;

constinit Event<IntendedWaitStartHandler> IntendedWaitStartEvent;
constinit Event<IntendedWaitEndHandler> IntendedWaitEndEvent;

constinit Event<AbilityPreviewHandler> AbilityPreviewEvent;
constinit Event<AbilityCooldownChangedHandler> AbilityCooldownChanged;

constinit Event<ExecutePlayerChoseActionHandler> OnExecutePlayerChoseAction;
// In this file names with On are objects; the functions that raise them begin with Fire, as in
// FireIntendedPhaseChanged.
constinit Event<PhaseChangedHandler> OnIntendedPhaseChanged;
constinit Event<GivePointsHandler> GivePoints;
constinit Event<OnRevengeHandler> OnRevengeEvent;

constinit Event<AddUnitsToMatchHandler> AddUnitsToMatch;
constinit Event<UnitAddedToMatchHandler> UnitAddedToMatch;
constinit Event<AddUnitsToMatchCompleteHandler> AddUnitsToMatchComplete;
constinit Event<AddUnitToBoardHandler> AddUnitToBoard;
constinit Event<UnitAddedToBoardHandler> UnitAddedToBoard;
constinit Event<AddUnitToBoardTogetherStartHandler> AddUnitToBoardTogetherStart;
constinit Event<AddUnitOnTheBoardHandler> AddUnitOnTheBoard;

constinit Event<RemoveUnitFromBoardHandler> RemoveUnitFromBoardEvent;
constinit Event<UnitPendingBoardRemovalHandler> UnitPendingBoardRemovalEvent;
constinit Event<RemoveUnitFromBoardCompletedHandler> RemoveUnitFromBoardCompletedEvent;
constinit Event<DyingUnitHandler> DyingUnitEvent;
constinit Event<PreOnEscapeHandler> PreOnEscapeEvent;
constinit Event<PostOnEscapeHandler> PostOnEscapeEvent;

constinit Event<WillSwapHandler> WillSwapEvent;
constinit Event<SwapPlayerFieldPosHandler> OnSwapPlayerFieldPos;
constinit Event<SwitchPreventedHandler> SwitchPreventedEvent;
constinit Event<UpdateUnitOnSwitchHandler> UpdateUnitOnSwitchEvent;

constinit Event<SetUnitStatusHandler> SetUnitStatus;
constinit Event<UpdateStatusUnitHandler> UpdateStatusUnit;
constinit Event<UnitStatusUpdatedHandler> UnitStatusUpdatedEvent;
constinit Event<UpdateUnitRoundHandler> UpdateUnitRound;
constinit Event<UnitSpeedChangedHandler> UnitSpeedChanged;
constinit Event<UnitSpeedPriorityHandler> UnitSpeedPriority;
// Takes no arguments, unlike the other events of this group.
constinit Event<ForceUpdateHandler> ForceUpdate;

constinit Event<StatusEffectChangedHandler> StatusEffectChangedEvent;
constinit Event<StatusEffectAddedHandler> StatusEffectAddedEvent;
constinit Event<OnStatusEffectAppliedHandler> OnStatusEffectAppliedEvent;

}  // namespace Zal::EventDelegate
