// The interface in which the player chooses abilities and creatures to swap in, and reads of perks.
#pragma once
#include "battle/forward.h"
#include "data/forward.h"
#include "engine/scene/forward.h"
#include "events/event.h"

namespace Zal::EventDelegate {

// --- Ability slots
using SelectedDinoChangedHandler = Handler<>;
// inline gives the whole program one object although many source files include this header;
// without it their definitions would clash when linked. The event does not pass the newly selected
// creature, so a listener has to look it up.
inline constinit Event<SelectedDinoChangedHandler> SelectedDinoChanged;
inline void FireSelectedDinoChanged() { SelectedDinoChanged.Raise(); }

using AbilitySlotHoldHandler = Handler<const Ref<Unit>&, int32_t>;
// The hold passes the unit and the index, the release below passes nothing. A listener that has to
// undo something on release must remember what it was given here.
inline constinit Event<AbilitySlotHoldHandler> AbilitySlotHoldEvent;
inline void FireAbilitySlotHoldEvent(const Ref<Unit>& unit, int32_t abilityIndex) {
  AbilitySlotHoldEvent.Raise(unit, abilityIndex);
}

using AbilitySlotReleasedHandler = Handler<>;
inline constinit Event<AbilitySlotReleasedHandler> AbilitySlotReleasedEvent;
inline void FireAbilitySlotReleasedEvent() { AbilitySlotReleasedEvent.Raise(); }

using AbilitySlotCheckRefreshHandler = Handler<>;
// The event says CheckRefresh and its function RefreshCheck, so a search for one name misses the
// other.
inline constinit Event<AbilitySlotCheckRefreshHandler> AbilitySlotCheckRefreshEvent;
inline void FireAbilitySlotRefreshCheckEvent() { AbilitySlotCheckRefreshEvent.Raise(); }

using AbilitySlotClickFailedHandler = Handler<>;
// A failed click has an event of its own without a reason or a slot, so a listener can react to
// the failure but not explain it.
inline constinit Event<AbilitySlotClickFailedHandler> AbilitySlotClickFailedEvent;
inline void FireAbilitySlotClickFailedEvent() { AbilitySlotClickFailedEvent.Raise(); }

using AllAbilityChosenHandler = Handler<>;
// Does not raise EndTurnButtonClicked. A listener that treats both as the end of choosing has to
// be added to both.
inline constinit Event<AllAbilityChosenHandler> AllAbilitiesChosenEvent;
inline void FireAllAbilitiesChosenEvent() { AllAbilitiesChosenEvent.Raise(); }

using EndTurnButtonClickedHandler = Handler<>;
inline constinit Event<EndTurnButtonClickedHandler> EndTurnButtonClicked;
inline void FireEndTurnButtonClicked() { EndTurnButtonClicked.Raise(); }

using DinoStunStateUpdatedHandler = Handler<bool>;
// The bool is the new state, true for stunned. Whose state it is the event does not say.
inline constinit Event<DinoStunStateUpdatedHandler> DinoStunStateUpdatedEvent;
inline void FireDinoStunStateUpdatedEvent(bool isStunned) { DinoStunStateUpdatedEvent.Raise(isStunned); }

// --- The chosen ability's icon travels to the player's banner
using TravelAbilityHandler = Handler<const Ref<Engine::SceneObject>&, int64_t, int32_t>;
// The seat id has 64 bits, the ability id 32. Swapped arguments still compile, and the seat id
// would lose its upper half: 5000000000 would arrive as 705032704.
inline constinit Event<TravelAbilityHandler> TravelAbilityEvent;
// The start is a scene object and not a pair of coordinates, so the listener has to work out the
// place from it.
inline void FireTravelAbility(const Ref<Engine::SceneObject>& startPosition, int64_t playerSeatId,
                              int32_t abilityId) {
  TravelAbilityEvent.Raise(startPosition, playerSeatId, abilityId);
}

using UnlockAbilityTravelerHandler = Handler<>;
// Names no ability, so it cannot single out one of several travelling icons.
inline constinit Event<UnlockAbilityTravelerHandler> UnlockAbilityTravelerEvent;
inline void FireUnlockAbilityTraveler() { UnlockAbilityTravelerEvent.Raise(); }

// --- A look at an opponent's ability
using OpponentAbilityPreviewHandler = Handler<const Ptr<AbilityModel>&, int32_t, int32_t>;
// Unit and index are both int32_t and easily swapped: (model, 3, 1) is the ability with index 1 of
// unit 3.
inline constinit Event<OpponentAbilityPreviewHandler> OpponentAbilityPreviewEvent;
inline void FireOpponentAbilityPreviewEvent(const Ptr<AbilityModel>& model, int32_t unitId,
                                            int32_t abilityIndex) {
  OpponentAbilityPreviewEvent.Raise(model, unitId, abilityIndex);
}

using CloseOpponentAbilityPreviewHandler = Handler<>;
// Does not say which preview is to be closed, so a listener that showed several could not tell
// them apart by this.
inline constinit Event<CloseOpponentAbilityPreviewHandler> CloseOpponentAbilityPreviewEvent;
inline void FireCloseOpponentAbilityPreviewEvent() { CloseOpponentAbilityPreviewEvent.Raise(); }

// --- The bottom bar and its cards
using BottomHudViewModeChangedHandler = Handler<BottomHudViewMode>;
// Passes the new mode alone. A listener that has to know what the bar changed from must keep the
// last mode itself.
inline constinit Event<BottomHudViewModeChangedHandler> BottomHudViewModeChanged;
inline void FireBottomHudViewModeChanged(BottomHudViewMode viewMode) {
  BottomHudViewModeChanged.Raise(viewMode);
}

using ShowedPendingReplacementModeHandler = Handler<>;
inline constinit Event<ShowedPendingReplacementModeHandler> ShowedPendingReplacementMode;
inline void FireShowedPendingReplacementMode() { ShowedPendingReplacementMode.Raise(); }

// The picture of a card's creature is there.
using DinoIconIsLoadedHandler = Handler<>;
// Does not say which card. A listener that waits for a whole row has to count or to look at the
// cards: four cards that each report once make four raises.
inline constinit Event<DinoIconIsLoadedHandler> DinoIconIsLoaded;
inline void FireDinoIconIsLoaded() { DinoIconIsLoaded.Raise(); }

using CardSlotHoldHandler = Handler<const Ptr<UnitDescriptor>&>;
// A card passes a UnitDescriptor where an ability slot passes a Ref<Unit>, so one handler cannot
// serve both holds.
inline constinit Event<CardSlotHoldHandler> CardSlotHoldEvent;
inline void FireCardSlotHoldEvent(const Ptr<UnitDescriptor>& unit) { CardSlotHoldEvent.Raise(unit); }

using CardSlotClickedHandler = Handler<>;
inline constinit Event<CardSlotClickedHandler> CardSlotClickedEvent;
inline void FireCardSlotClickedEvent() { CardSlotClickedEvent.Raise(); }

using CardSlotClickFailedHandler = Handler<>;
inline constinit Event<CardSlotClickFailedHandler> CardSlotClickFailedEvent;
inline void FireCardSlotClickFailedEvent() { CardSlotClickFailedEvent.Raise(); }

using ShowSpeedCardSlotHandler = Handler<const Ref<Unit>&>;
inline constinit Event<ShowSpeedCardSlotHandler> ShowSpeedCardSlot;
inline void FireShowSpeedCardSlot(const Ref<Unit>& opponent) { ShowSpeedCardSlot.Raise(opponent); }

// --- Swapping a creature
using SwapButtonClickedHandler = Handler<BottomHudViewMode>;
// Uses the same argument type as BottomHudViewModeChanged but does not raise it. The click and the
// change of mode are told separately.
inline constinit Event<SwapButtonClickedHandler> SwapButtonClicked;
inline void FireSwapButtonClicked(BottomHudViewMode viewMode) { SwapButtonClicked.Raise(viewMode); }

// The callback is for a request that fails.
using RequestCardSelectionHandler = Handler<int32_t, const std::function<void()>&>;
// The callback is passed by reference. A lambda given to FireRequestCardSelection becomes a
// temporary std::function that is gone once the calling statement ends, so a listener that waits
// for an answer has to copy it.
inline constinit Event<RequestCardSelectionHandler> RequestCardSelection;
// An empty whenFailed is passed on unchecked, and calling an empty std::function throws
// std::bad_function_call. Either the caller gives a real one or the listener tests it first.
inline void FireRequestCardSelection(int32_t unitId, const std::function<void()>& whenFailed) {
  RequestCardSelection.Raise(unitId, whenFailed);
}

using RequestCardSelectionedHandler = Handler<>;
// Without a unit id this cannot be tied to one of several requests. CompleteCardSelection can, by
// its unitId.
inline constinit Event<RequestCardSelectionedHandler> RequestCardSelectioned;
inline void FireRequestCardSelectioned() { RequestCardSelectioned.Raise(); }

using CompleteCardSelectionHandler = Handler<int32_t, const std::string&>;
inline constinit Event<CompleteCardSelectionHandler> CompleteCardSelection;
inline void FireCompleteCardSelection(int32_t unitId, const std::string& creatureName) {
  CompleteCardSelection.Raise(unitId, creatureName);
}

using ShowSwapIconHandler = Handler<>;
// Raised by FireShowSwapIconInSwapTray, whose name says more than the event's. Showing and hiding
// are two events and not one with a bool, so a listener that follows the icon needs both.
inline constinit Event<ShowSwapIconHandler> ShowSwapIcon;
inline void FireShowSwapIconInSwapTray() { ShowSwapIcon.Raise(); }

using HideSwapIconHandler = Handler<>;
inline constinit Event<HideSwapIconHandler> HideSwapIcon;
inline void FireHideSwapIconInSwapTray() { HideSwapIcon.Raise(); }

using ShowBeingSelectedForSwitchHandler = Handler<int32_t>;
// Carries the chosen unit's id alone, while CompleteCardSelection adds the creature's name.
inline constinit Event<ShowBeingSelectedForSwitchHandler> ShowBeingSelectedForSwitch;
inline void FireShowBeingSelectedForSwitch(int32_t chosenUnitId) {
  ShowBeingSelectedForSwitch.Raise(chosenUnitId);
}

using ShowPickYourDinoHandler = Handler<>;
// Nothing here counts the raises. After two to show and one to hide it is up to the listener
// whether the prompt is still visible.
inline constinit Event<ShowPickYourDinoHandler> ShowPickYourDino;
inline void FireShowPickYourDino() { ShowPickYourDino.Raise(); }

using HidePickYourDinoHandler = Handler<>;
inline constinit Event<HidePickYourDinoHandler> HidePickYourDino;
inline void FireHidePickYourDino() { HidePickYourDino.Raise(); }

// --- Perks of a brawl
using BrawlPerkHoldHandler = Handler<const Ptr<IBrawlPosPassive>&>;
// Takes the same perk pointer as OpenBrawlPerkTooltipEvent but does not raise it, so a tooltip is
// not asked for by the hold alone.
inline constinit Event<BrawlPerkHoldHandler> BrawlPerkHoldEvent;
inline void FireBrawlPerkHoldEvent(const Ptr<IBrawlPosPassive>& perk) { BrawlPerkHoldEvent.Raise(perk); }

using BrawlPerkReleaseHandler = Handler<>;
// Names no perk, as the release of an ability slot names no slot, so the listener has to remember
// which one was held.
inline constinit Event<BrawlPerkReleaseHandler> BrawlPerkReleaseEvent;
inline void FireBrawlPerkReleaseEvent() { BrawlPerkReleaseEvent.Raise(); }

using OpenBrawlPerkTooltipHandler = Handler<const Ptr<IBrawlPosPassive>&>;
// The perk is not checked for null on its way to the listeners, here or in the hold event.
inline constinit Event<OpenBrawlPerkTooltipHandler> OpenBrawlPerkTooltipEvent;
inline void FireOpenBrawlPerkTooltipEvent(const Ptr<IBrawlPosPassive>& perk) {
  OpenBrawlPerkTooltipEvent.Raise(perk);
}

}  // namespace Zal::EventDelegate
