// The player's collection: creatures, teams, collectibles, and DNA for recycling.
#pragma once
#include "commands/forward.h"
#include "core/tween/easing.h"
#include "creatures/forward.h"
#include "data/records/forward.h"
#include "engine/scene/forward.h"
#include "events/event.h"

namespace Zal::EventDelegate {

// --- Creatures, decks and collectibles from the server
using CreatureListRetrievedHandler = Handler<const Ptr<GetCreatureList_Response>&>;
// Being inline, this is one object for the whole program, however many files include the header,
// so listeners and senders in different files meet at the same event. constinit stops the build if
// Event can no longer be initialised at compile time.
inline constinit Event<CreatureListRetrievedHandler> CreatureListRetrieved;
// The functions of this header are a thin layer over Raise: they hand on their arguments unchanged
// and in the same order, test nothing and return nothing. A null response is therefore passed on
// as null, and the sender does not learn whether anybody listened.
inline void FireCreatureListRetrieved(const Ptr<GetCreatureList_Response>& response) {
  CreatureListRetrieved.Raise(response);
}

using DiscoveredRetrievedHandler = Handler<const Ptr<GetDiscovered_Response>&>;
inline constinit Event<DiscoveredRetrievedHandler> DiscoveredRetrieved;
inline void FireDiscoveredRetrieved(const Ptr<GetDiscovered_Response>& response) {
  DiscoveredRetrieved.Raise(response);
}

using DiscoverNewCreatureHandler = Handler<const Ptr<Creature>&>;
// The payload is the creature itself and not a server response, so a handler cannot read from it
// how a request went.
inline constinit Event<DiscoverNewCreatureHandler> DiscoverNewCreatureEvent;
inline void FireDiscoverNewCreature(const Ptr<Creature>& creature) {
  DiscoverNewCreatureEvent.Raise(creature);
}

using DeckListRetrievedHandler = Handler<const Ptr<GetDeckList_Response>&>;
inline constinit Event<DeckListRetrievedHandler> DeckListRetrieved;
inline void FireDeckListRetrieved(const Ptr<GetDeckList_Response>& response) {
  DeckListRetrieved.Raise(response);
}

using UpdateDeckListHandler = Handler<const Ptr<UpdateDeckList_Response>&>;
inline constinit Event<UpdateDeckListHandler> UpdateDeckListDone;
inline void FireUpdateDeckListDone(const Ptr<UpdateDeckList_Response>& response) {
  UpdateDeckListDone.Raise(response);
}

// A deck that somebody has asked for is there; one that had to be made first has also been sent to the server.
using GetCreatureDeckDoneHandler = Handler<>;
// There is no payload, so a handler is not told which deck is meant. With two requests open, the
// raise for one looks just like the raise for the other, and the handler has to look up the deck
// itself.
inline constinit Event<GetCreatureDeckDoneHandler> GetCreatureDeckDone;
inline void FireGetCreatureDeckDone() { GetCreatureDeckDone.Raise(); }

using DeckUpdatedChangedHandler = Handler<>;
// The alias is just another name for Handler<>, the same type as that of the other events without
// arguments. The compiler will not notice a handler that was meant for one of those.
inline constinit Event<DeckUpdatedChangedHandler> DeckUpdatedChanged;
// In spite of its prefix this raises the event and is not a handler to subscribe. On and Fire mean
// the same thing in the function names here.
inline void OnDeckUpdatedChanged() { DeckUpdatedChanged.Raise(); }

using CollectibleListRetrievedHandler = Handler<const Ptr<GetCollectiblesList_Response>&>;
inline constinit Event<CollectibleListRetrievedHandler> CollectibleListRetrieved;
inline void FireCollectibleListRetrieved(const Ptr<GetCollectiblesList_Response>& response) {
  CollectibleListRetrieved.Raise(response);
}

using CollectibleDiscoveredHandler = Handler<const Ptr<DiscoverCollectible_Response>&>;
inline constinit Event<CollectibleDiscoveredHandler> CollectibleDiscoveredEvent;
inline void FireCollectibleDiscoveredEvent(const Ptr<DiscoverCollectible_Response>& response) {
  CollectibleDiscoveredEvent.Raise(response);
}

using CollectibleUnlockedHandler = Handler<const Ptr<UnlockCollectible_Response>&>;
// Discovery and unlocking have different response types, so one handler signature cannot serve
// both events; who cares about both has to subscribe twice.
inline constinit Event<CollectibleUnlockedHandler> CollectibleUnlockedEvent;
inline void FireCollectibleUnlockedEvent(const Ptr<UnlockCollectible_Response>& response) {
  CollectibleUnlockedEvent.Raise(response);
}

using UnlockedCollectibleUpdatedHandler = Handler<const Ptr<CollectibleTypeData>&>;
// This carries the collectible's type data where CollectibleUnlockedEvent carries the response.
// Firing one does not raise the other, so a sender that wants both has to call both functions.
inline constinit Event<UnlockedCollectibleUpdatedHandler> UnlockedCollectibleUpdated;
inline void FireUnlockedCollectibleUpdated(const Ptr<CollectibleTypeData>& collectible) {
  UnlockedCollectibleUpdated.Raise(collectible);
}

// --- The collection is shown anew, and scrolls to one of its sections
using ReloadRosterHandler = Handler<>;
inline constinit Event<ReloadRosterHandler> ReloadRosterEvent;
inline void FireReloadRosterEvent() { ReloadRosterEvent.Raise(); }

using RosterSnapToSectionHandler = Handler<RosterSection>;
// The request names the section, and its end is reported by RosterSectionSnapDone.
// FireRosterSnapToEvent does not raise that second event itself, so its return does not mean that
// the snap is finished.
inline constinit Event<RosterSnapToSectionHandler> RosterSnapToSection;
inline void FireRosterSnapToEvent(RosterSection sectionType) { RosterSnapToSection.Raise(sectionType); }

using RosterSnapToSectionDoneHandler = Handler<>;
inline constinit Event<RosterSnapToSectionDoneHandler> RosterSectionSnapDone;
inline void FireRosterSectionSnapDone() { RosterSectionSnapDone.Raise(); }

using RosterScrollToSectionHandler = Handler<RosterSection, float, EasingType>;
inline constinit Event<RosterScrollToSectionHandler> RosterScrollToSection;
// Nothing is clamped on the way: a call with 0.5f hands exactly 0.5 to the handlers, and a
// duration of zero or below reaches them as well, so they have to cope with it.
inline void FireRosterScrollToEvent(RosterSection sectionType, float duration, EasingType easingType) {
  RosterScrollToSection.Raise(sectionType, duration, easingType);
}

using RosterScrollToSectionDoneHandler = Handler<>;
// The section is not repeated here. If a second scroll is asked for before the first is done, a
// listener cannot tell from this event which of the two has ended.
inline constinit Event<RosterScrollToSectionDoneHandler> RosterSectionScrollDone;
inline void FireRosterSectionScrollDone() { RosterSectionScrollDone.Raise(); }

using RosterCreateSectionCollapsedHandler = Handler<bool>;
// One event serves both directions, true for collapsed and false for not collapsed, so a handler
// must act on either value.
inline constinit Event<RosterCreateSectionCollapsedHandler> RosterCreateSectionCollapsedEvent;
inline void FireRosterCreateSectionCollapsed(bool isCollapsed) {
  RosterCreateSectionCollapsedEvent.Raise(isCollapsed);
}

// Who only looked in goes back to where he was.
using RosterBackButtonPressedHandler = Handler<>;
inline constinit Event<RosterBackButtonPressedHandler> RosterBackButtonPressedEvent;
inline void FireRosterBackButtonPressedEvent() { RosterBackButtonPressedEvent.Raise(); }

using CollectibleTeamTabSelectedHandler = Handler<CollectibleTeamTab>;
inline constinit Event<CollectibleTeamTabSelectedHandler> CollectibleTeamTabSelected;
inline void FireCollectibleTeamTabSelected(CollectibleTeamTab tab) { CollectibleTeamTabSelected.Raise(tab); }

using ToggleTeamSectionChangedHandler = Handler<>;
// Says that something changed but not to what; the handler has to read the present state from
// elsewhere.
inline constinit Event<ToggleTeamSectionChangedHandler> ToggleTeamSectionChanged;
inline void FireToggleTeamSectionChanged() { ToggleTeamSectionChanged.Raise(); }

using OnSearchByNameHandler = Handler<>;
// The text searched for is not part of the event, so a handler must fetch it from wherever it is
// kept.
inline constinit Event<OnSearchByNameHandler> OnSearchByNameEvent;
inline void FireOnSearchByNameEvent() { OnSearchByNameEvent.Raise(); }

// --- The order in which creatures are listed, here and wherever else they are
using SortingMethodChangedHandler = Handler<RosterSortingType>;
// The new order travels with the event. ForceSorting carries none, so its handlers must already
// know which order is in force.
inline constinit Event<SortingMethodChangedHandler> SortingMethodChanged;
inline void FireSortingMethodChanged(RosterSortingType sortingType) {
  SortingMethodChanged.Raise(sortingType);
}

using ForceSortingHandler = Handler<>;
inline constinit Event<ForceSortingHandler> ForceSorting;
inline void FireForceSorting() { ForceSorting.Raise(); }

using SetSortingPopupMenuVisibilityHandler = Handler<bool>;
// The state is given and not flipped, whatever the name suggests: calling with true twice passes
// true twice, and a handler should take the second call as no change.
inline constinit Event<SetSortingPopupMenuVisibilityHandler> ToggleSortingPopupMenuVisibility;
inline void FireSetSortingPopupMenuVisibility(bool state) { ToggleSortingPopupMenuVisibility.Raise(state); }

// --- Editing the team: a creature of the collection is swapped in
using EnterEditModeHandler = Handler<>;
inline constinit Event<EnterEditModeHandler> EnterEditMode;
inline void OnEnterEditMode() { EnterEditMode.Raise(); }

using ForceEditModeHandler = Handler<>;
inline constinit Event<ForceEditModeHandler> ForceEditMode;
inline void FireForceEditMode() { ForceEditMode.Raise(); }

using ExitEditModeHandler = Handler<bool>;
inline constinit Event<ExitEditModeHandler> ExitEditMode;
// There is no default for playAnimation, so each caller has to decide. Entering edit mode has no
// such choice.
inline void OnExitEditMode(bool playAnimation) { ExitEditMode.Raise(playAnimation); }

using HighlightIconHandler = Handler<const Ref<CreatureIconRosterController>&>;
inline constinit Event<HighlightIconHandler> HighlightIcon;
inline void OnHighlightIcon(const Ref<CreatureIconRosterController>& icon) { HighlightIcon.Raise(icon); }

using StartSwapSwapHandler = Handler<const Ref<CreatureIconRosterController>&>;
// Has the same handler type as HighlightIcon, so a handler for one also compiles for the other.
// What tells them apart is only the event it is added to.
inline constinit Event<StartSwapSwapHandler> StartSwapSwap;
inline void OnStartSwapSwap(const Ref<CreatureIconRosterController>& icon) { StartSwapSwap.Raise(icon); }

// Here and in SwapInIcons, first the one that joins the team, then the one that leaves it.
using SwapOutIconsHandler =
    Handler<const Ref<CreatureIconRosterController>&, const Ref<CreatureIconRosterController>&>;
inline constinit Event<SwapOutIconsHandler> SwapOutIcons;
// The names are seen from the collection: out goes out of it into the team, and in comes back to
// it. When A joins the team and B leaves it, the call is OnSwapOutIcons(A, B).
inline void OnSwapOutIcons(const Ref<CreatureIconRosterController>& out,
                           const Ref<CreatureIconRosterController>& in) {
  SwapOutIcons.Raise(out, in);
}

using SwapInIconsHandler =
    Handler<const Ref<CreatureIconRosterController>&, const Ref<CreatureIconRosterController>&>;
inline constinit Event<SwapInIconsHandler> SwapInIcons;
// The order is not turned round for the way back: with A joining and B leaving this is again
// OnSwapInIcons(A, B). Both parameters have the same type, so exchanged arguments would compile
// without a word.
inline void OnSwapInIcons(const Ref<CreatureIconRosterController>& out,
                          const Ref<CreatureIconRosterController>& in) {
  SwapInIcons.Raise(out, in);
}

using EndSwapHandler =
    Handler<const Ref<CreatureIconRosterController>&, const Ref<CreatureIconRosterController>&>;
// Takes its two icons as out and in, like the two steps before it, so a handler can share its code
// with theirs.
inline constinit Event<EndSwapHandler> EndSwap;
inline void OnEndSwap(const Ref<CreatureIconRosterController>& out,
                      const Ref<CreatureIconRosterController>& in) {
  EndSwap.Raise(out, in);
}

using CancelSwapHandler = Handler<>;
// Carries no icons. A handler that has something to put back must have kept the icons it got from
// the earlier events of the swap.
inline constinit Event<CancelSwapHandler> CancelSwap;
inline void OnCancelSwap() { CancelSwap.Raise(); }

// --- DNA goes into the recycling tank
using RecyclingNotEmptyHandler = Handler<>;
// Empty and not empty are two events and not one with a bool, so a view that shows both states has
// to subscribe to both, or it stays in the state it was last told about.
inline constinit Event<RecyclingNotEmptyHandler> ToggleRecyclingNotEmpty;
inline void FireRecyclingNotEmpty() { ToggleRecyclingNotEmpty.Raise(); }

using RecyclingEmptyHandler = Handler<>;
inline constinit Event<RecyclingEmptyHandler> ToggleRecyclingEmpty;
inline void FireRecyclingEmpty() { ToggleRecyclingEmpty.Raise(); }

using OpenRecycleTooltipHandler = Handler<const std::string&, const Ref<Engine::SceneObject>&>;
inline constinit Event<OpenRecycleTooltipHandler> OpenRecycleTooltip;
// One of two overloads that raise different events. With an id and a scene object the call raises
// OpenRecycleTooltip; without arguments it raises OpenRecycleTooltipBehavior. Dropping the
// arguments still compiles but reaches other listeners.
inline void FireOpenRecycleTooltip(const std::string& creatureId, const Ref<Engine::SceneObject>& creature) {
  OpenRecycleTooltip.Raise(creatureId, creature);
}

using OpenRecycleTooltipBehaviorHandler = Handler<>;
inline constinit Event<OpenRecycleTooltipBehaviorHandler> OpenRecycleTooltipBehavior;
// The overload without arguments; it does not raise OpenRecycleTooltip as well. Its counterpart is
// FireCloseRecycleTooltip, which raises CloseRecycleTooltipBehavior.
inline void FireOpenRecycleTooltip() { OpenRecycleTooltipBehavior.Raise(); }

using CloseRecycleTooltipBehaviorHandler = Handler<>;
inline constinit Event<CloseRecycleTooltipBehaviorHandler> CloseRecycleTooltipBehavior;
inline void FireCloseRecycleTooltip() { CloseRecycleTooltipBehavior.Raise(); }

using RecyclingSaveRetrievedHandler = Handler<>;
// Tells that the save is there without handing it over, so handlers have to get its contents
// elsewhere.
inline constinit Event<RecyclingSaveRetrievedHandler> RecyclingSaveRetrieved;
inline void FireRecyclingSaveRetrieved() { RecyclingSaveRetrieved.Raise(); }

using BuyExtraRecyclingHandler = Handler<>;
inline constinit Event<BuyExtraRecyclingHandler> BuyExtraRecycling;
inline void FireBuyExtraRecycling() { BuyExtraRecycling.Raise(); }

using RecyclingDoneHandler = Handler<>;
// Carries no result; what the recycling yielded is not to be learned from this event.
inline constinit Event<RecyclingDoneHandler> RecyclingDone;
inline void FireRecyclingDone() { RecyclingDone.Raise(); }

}  // namespace Zal::EventDelegate
