/*
 * Holds the event objects of the player's collection, from server replies over roster, sorting and
 * team editing to recycling. No logic runs here: a sender calls a function of the header, which
 * hands its arguments to Raise on one of these objects. constinit rules out initialisation at run
 * time, so code in other files' static initialisers finds them ready. It does not make them const;
 * they are mutable state shared by the whole program.
 */
#include "events/collection_events.h"

namespace Zal::EventDelegate {

constinit Event<CreatureListRetrievedHandler> CreatureListRetrieved;
constinit Event<DiscoveredRetrievedHandler> DiscoveredRetrieved;
constinit Event<DiscoverNewCreatureHandler> DiscoverNewCreatureEvent;
constinit Event<DeckListRetrievedHandler> DeckListRetrieved;
constinit Event<GetCreatureDeckDoneHandler> GetCreatureDeckDone;
constinit Event<UpdateDeckListHandler> UpdateDeckListDone;
constinit Event<DeckUpdatedChangedHandler> DeckUpdatedChanged;
constinit Event<CollectibleListRetrievedHandler> CollectibleListRetrieved;
constinit Event<CollectibleDiscoveredHandler> CollectibleDiscoveredEvent;
constinit Event<CollectibleUnlockedHandler> CollectibleUnlockedEvent;
constinit Event<UnlockedCollectibleUpdatedHandler> UnlockedCollectibleUpdated;

constinit Event<ReloadRosterHandler> ReloadRosterEvent;
constinit Event<RosterSnapToSectionHandler> RosterSnapToSection;
// Handler and event names differ in word order: RosterSnapToSectionDoneHandler belongs to
// RosterSectionSnapDone, and the scroll pair follows the same pattern.
constinit Event<RosterSnapToSectionDoneHandler> RosterSectionSnapDone;
constinit Event<RosterScrollToSectionHandler> RosterScrollToSection;
constinit Event<RosterScrollToSectionDoneHandler> RosterSectionScrollDone;
constinit Event<RosterCreateSectionCollapsedHandler> RosterCreateSectionCollapsedEvent;
constinit Event<CollectibleTeamTabSelectedHandler> CollectibleTeamTabSelected;
constinit Event<ToggleTeamSectionChangedHandler> ToggleTeamSectionChanged;
constinit Event<OnSearchByNameHandler> OnSearchByNameEvent;

constinit Event<SortingMethodChangedHandler> SortingMethodChanged;
constinit Event<ForceSortingHandler> ForceSorting;
constinit Event<SetSortingPopupMenuVisibilityHandler> ToggleSortingPopupMenuVisibility;

constinit Event<EnterEditModeHandler> EnterEditMode;
constinit Event<ForceEditModeHandler> ForceEditMode;
constinit Event<ExitEditModeHandler> ExitEditMode;
constinit Event<HighlightIconHandler> HighlightIcon;
// The start of a swap carries one icon; SwapOutIcons, SwapInIcons and EndSwap carry two.
constinit Event<StartSwapSwapHandler> StartSwapSwap;
constinit Event<SwapOutIconsHandler> SwapOutIcons;
constinit Event<SwapInIconsHandler> SwapInIcons;
constinit Event<EndSwapHandler> EndSwap;
constinit Event<CancelSwapHandler> CancelSwap;

constinit Event<RecyclingNotEmptyHandler> ToggleRecyclingNotEmpty;
constinit Event<RecyclingEmptyHandler> ToggleRecyclingEmpty;
constinit Event<OpenRecycleTooltipHandler> OpenRecycleTooltip;
constinit Event<OpenRecycleTooltipBehaviorHandler> OpenRecycleTooltipBehavior;
constinit Event<CloseRecycleTooltipBehaviorHandler> CloseRecycleTooltipBehavior;
constinit Event<RecyclingSaveRetrievedHandler> RecyclingSaveRetrieved;
constinit Event<BuyExtraRecyclingHandler> BuyExtraRecycling;
constinit Event<RecyclingDoneHandler> RecyclingDone;

}  // namespace Zal::EventDelegate
