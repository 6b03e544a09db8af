// The battle tab: modes, matchmaking, arenas, brawls and tournaments.
#pragma once
#include "battle/forward.h"
#include "commands/forward.h"
#include "core/forward.h"
#include "data/forward.h"
#include "data/records/forward.h"
#include "events/event.h"
#include "features/forward.h"
#include "ui/forward.h"

namespace Zal::EventDelegate {

// --- The menu of battle modes
using BattleModeDropdownEntrySelectedHandler = Handler<const Ptr<BattleModeDropdownEntry>&>;
inline constinit Event<BattleModeDropdownEntrySelectedHandler> BattleModeDropdownEntrySelectedEvent;
inline void FireBattleModeDropdownEntrySelectedEvent(const Ptr<BattleModeDropdownEntry>& entry) {
  BattleModeDropdownEntrySelectedEvent.Raise(entry);
}

using BattleModeDropdownActiveEntryChangedHandler = Handler<const Ptr<BattleModeDropdownEntry>&>;
// Has the same argument as the selection event above, so a handler written for one also fits the
// other, and a subscription to the wrong one compiles. Choosing an entry does not raise this by
// itself.
inline constinit Event<BattleModeDropdownActiveEntryChangedHandler> BattleModeDropdownActiveEntryChangedEvent;
inline void FireBattleModeDropdownActiveEntryChangedEvent(const Ptr<BattleModeDropdownEntry>& entry) {
  BattleModeDropdownActiveEntryChangedEvent.Raise(entry);
}

using ShowArrowOnBattleAnimationHandler = Handler<>;
inline constinit Event<ShowArrowOnBattleAnimationHandler> ShowArrowOnBattleAnimationEvent;
inline void FireShowArrowOnBattleAnimationEvent() { ShowArrowOnBattleAnimationEvent.Raise(); }

// --- The page of battles, and its large button
using MainMenuBattleEnabledHandler = Handler<>;
inline constinit Event<MainMenuBattleEnabledHandler> MainMenuBattleEnabledEvent;
inline void FireMainMenuBattleEnabledEvent() { MainMenuBattleEnabledEvent.Raise(); }

using CombatButtonStateHandler = Handler<bool>;
// Both values of isClicked come through this event, so a listener must test the flag and not take
// the raise itself for a click.
inline constinit Event<CombatButtonStateHandler> CombatButtonState;
inline void FireCombatButtonState(bool isClicked) { CombatButtonState.Raise(isClicked); }

// --- The search for an opponent: the server says how strong the player counts, or that the mode has no score
using StartBattleClickedHandler = Handler<>;
// Says nothing of the mode or the team, so a listener must already know what is to be fought.
inline constinit Event<StartBattleClickedHandler> StartBattleClicked;
inline void FireStartBattleClicked() { StartBattleClicked.Raise(); }

using StartMatchmakingWithServerScoreHandler = Handler<int64_t>;
// Separate from the click because the score comes from the server and is not yet known when the
// button is pressed.
inline constinit Event<StartMatchmakingWithServerScoreHandler> StartMatchmakingWithServerScore;
inline void FireStartMatchmakingWithServerScore(int64_t matchmakingScore) {
  StartMatchmakingWithServerScore.Raise(matchmakingScore);
}

// The arguments are those of the screen that searches.
using AskForMatchMakingHandler = Handler<const Ptr<Parameters>&>;
inline constinit Event<AskForMatchMakingHandler> AskForMatchMaking;
// Raises the event in spite of its On prefix. It is not a handler: code that wants to hear of the
// request subscribes to AskForMatchMaking.
inline void OnAskForMatchMaking(const Ptr<Parameters>& search) { AskForMatchMaking.Raise(search); }

using TrackingStartMatchmaking = Handler<const Properties&>;
// The properties come by plain reference and not through a Ptr, so a listener that sends them
// later must keep a copy of the object.
inline constinit Event<TrackingStartMatchmaking> TrackingStartMatchmakingEvent;
inline void FireTrackingStartMatchmaking(const Properties& search) {
  TrackingStartMatchmakingEvent.Raise(search);
}

using TrackingEndMatchmaking = Handler<const Properties&>;
// Nothing in the signature links an end to its start. A listener that measures the time between
// them must keep the start itself.
inline constinit Event<TrackingEndMatchmaking> TrackingEndMatchmakingEvent;
inline void FireTrackingEndMatchmaking(const Properties& search) {
  TrackingEndMatchmakingEvent.Raise(search);
}

// The server is about to be asked for the match.
using MatchFoundHandler = Handler<>;
// Comes before the server's answer, so no match data is passed and a listener must not count on
// having any yet.
inline constinit Event<MatchFoundHandler> MatchFound;
inline void FireMatchFound() { MatchFound.Raise(); }

using ForceExitMatchmakingDelegate = Handler<>;
inline constinit Event<ForceExitMatchmakingDelegate> ForceExitMatchmaking;
inline void FireForceExitMatchmaking() { ForceExitMatchmaking.Raise(); }

// --- Matchmaking of raids
using SetRaidMatchmakingStatusTextDelegate = Handler<const std::string&, bool>;
// Text and timer travel in one raise, so a listener can change both together. The flag has to be
// given with each new text; there is no value that leaves the timer as it was.
inline constinit Event<SetRaidMatchmakingStatusTextDelegate> SetRaidMatchmakingStatusTextEvent;
inline void FireSetRaidMatchmakingStatusText(const std::string& text, bool showTimer) {
  SetRaidMatchmakingStatusTextEvent.Raise(text, showTimer);
}

using SetRaidMatchmakingStatusResponseHandler = Handler<const Ptr<RaidMatchmakingStatus_Response>&>;
// The alias begins with Set but the event does not. The alias only names the handler's signature;
// the event delivers the response itself.
inline constinit Event<SetRaidMatchmakingStatusResponseHandler> RaidMatchmakingStatusResponseEvent;
inline void FireRaidMatchmakingStatusResponseEvent(const Ptr<RaidMatchmakingStatus_Response>& response) {
  RaidMatchmakingStatusResponseEvent.Raise(response);
}

// Has no alias of its own, so a handler is written as Handler<>. Here On is part of the event's
// name, and the function that raises it leaves it out.
inline constinit Event<Handler<>> OnMatchmakingStateChangeDone;
inline void FireMatchmakingStateChangeDone() { OnMatchmakingStateChangeDone.Raise(); }

// --- Arenas
using EndArenaUnlockedHandler = Handler<>;
inline constinit Event<EndArenaUnlockedHandler> EndArenaUnlocked;
// Another function with an On prefix that raises an event and does not handle one.
inline void OnEndArenaUnlocked() { EndArenaUnlocked.Raise(); }

// --- Brawls start and end, and tournaments start
using BrawlEventStartedHandler = Handler<const Ptr<BrawlEvent>&>;
// The alias speaks of a start, but the end of a brawl is announced here too. A listener must look
// at what it is given and not take a raise for a start.
inline constinit Event<BrawlEventStartedHandler> BrawlEventChanged;
inline void FireBrawlEventChanged(const Ptr<BrawlEvent>& brawl) { BrawlEventChanged.Raise(brawl); }

using TournamentEventStartedHandler = Handler<const Ptr<ITournamentEvent>&>;
inline constinit Event<TournamentEventStartedHandler> TournamentEventStarted;
inline void FireTournamentEventStarted(const Ptr<ITournamentEvent>& tournament) {
  TournamentEventStarted.Raise(tournament);
}

using TournamentsChangedHandler = Handler<>;
// Unlike TournamentEventStarted, this does not say which tournament is meant, so a listener has to
// read its whole list again.
inline constinit Event<TournamentsChangedHandler> TournamentsChanged;
inline void FireTournamentsChanged() { TournamentsChanged.Raise(); }

// --- Tournaments, and the rank that the season's battles give
using OpenTournamentMenuHandler = Handler<>;
inline constinit Event<OpenTournamentMenuHandler> OpenTournamentMenu;
inline void FireOpenTournamentMenu() { OpenTournamentMenu.Raise(); }

using TournamentLoadedHandler = Handler<>;
inline constinit Event<TournamentLoadedHandler> TournamentLoaded;
inline void FireTournamentLoaded() { TournamentLoaded.Raise(); }

using TournamentSubscribedHandler = Handler<const Ptr<ITournamentEvent>&, int64_t, int64_t>;
// The score comes before the alliance points. Both are int64_t, so swapping them compiles: 1200
// and 30 would arrive as a score of 30 with 1200 points.
inline constinit Event<TournamentSubscribedHandler> TournamentSubscribed;
inline void FireTournamentSubscribed(const Ptr<ITournamentEvent>& tournament, int64_t startingScore,
                                     int64_t startingAlliancePoints) {
  TournamentSubscribed.Raise(tournament, startingScore, startingAlliancePoints);
}

using TournamentEndedHandler = Handler<const std::string&, int64_t>;
// Names the tournament by its tracking id, where TournamentSubscribed passes the object. A
// listener that follows one from start to end must match the two itself.
inline constinit Event<TournamentEndedHandler> TournamentEndedEvent;
inline void FireTournamentEndedEvent(const std::string& eventTrackingId, int64_t finalRank) {
  TournamentEndedEvent.Raise(eventTrackingId, finalRank);
}

using TournamentRewardRedeemedHandler = Handler<>;
inline constinit Event<TournamentRewardRedeemedHandler> TournamentRewardRedeemed;
inline void FireTournamentRewardRedeemed() { TournamentRewardRedeemed.Raise(); }

using CurrentPvPSeasonalRankUpdatedHandler = Handler<>;
// Only says that the rank is new, not what it is, so a listener must read the value from where it
// is kept.
inline constinit Event<CurrentPvPSeasonalRankUpdatedHandler> CurrentPvPSeasonalRankUpdatedEvent;
inline void FireCurrentPvPSeasonalRankUpdatedEvent() { CurrentPvPSeasonalRankUpdatedEvent.Raise(); }

using CurrentPvPSeasonalWinLossScoreUpdatedHandler = Handler<>;
// Raised apart from the rank above. A display that shows both the rank and the score must listen
// to both events, or one of them can go stale.
inline constinit Event<CurrentPvPSeasonalWinLossScoreUpdatedHandler>
    CurrentPvPSeasonalWinLossScoreUpdatedEvent;
inline void FireCurrentPvPSeasonalWinLossScoreUpdatedEvent() {
  CurrentPvPSeasonalWinLossScoreUpdatedEvent.Raise();
}

// --- Brawls have a currency and a daily limit of their own
using BrawlCrestConvertedHandler = Handler<const Ptr<TypeAmount>&, const std::vector<Ptr<Reward>>&>;
// One resource is given up, but several rewards may come of it, hence a single amount against a
// list. Two rewards for one conversion make one raise, not two.
inline constinit Event<BrawlCrestConvertedHandler> BrawlCrestConvertedEvent;
inline void FireBrawlCrestConvertedEvent(const Ptr<TypeAmount>& decreasedResource,
                                         const std::vector<Ptr<Reward>>& increasedResource) {
  BrawlCrestConvertedEvent.Raise(decreasedResource, increasedResource);
}

using BrawlDailyVictoryLimitRetrievedHandler = Handler<>;
inline constinit Event<BrawlDailyVictoryLimitRetrievedHandler> BrawlDailyVictoryLimitRetrieved;
inline void FireBrawlDailyVictoryLimitRetrieved() { BrawlDailyVictoryLimitRetrieved.Raise(); }

using DailyVictoryCountUpdatedHandler = Handler<>;
// Does not pass the count. It is also separate from BrawlDailyVictoryLimitRetrieved, so a display
// of victories against the limit has to follow both.
inline constinit Event<DailyVictoryCountUpdatedHandler> DailyVictoryCountUpdatedEvent;
inline void FireDailyVictoryCountUpdatedEvent() { DailyVictoryCountUpdatedEvent.Raise(); }

// --- What a tournament pays. The previews come in one after the other, counted from 1
using PlayInItemHandler = Handler<int64_t>;
// As the count starts at 1, the third preview is raised with 3, while its place in a vector would
// be 2. A listener that indexes a list must subtract 1.
inline constinit Event<PlayInItemHandler> PlayInItemEvent;
inline void FirePlayInItemEvent(int64_t itemId) { PlayInItemEvent.Raise(itemId); }

using EventRewardListTabSelectedHandler = Handler<EventRewardListTab>;
inline constinit Event<EventRewardListTabSelectedHandler> EventRewardListTabSelectedEvent;
inline void FireEventRewardListTabSelectedEvent(EventRewardListTab tab) {
  EventRewardListTabSelectedEvent.Raise(tab);
}

// --- The points that taking part gives: each that arrives, and then the end of their flight
using ParticipationBonusPointKickInEventEndedHandler = Handler<>;
// Stands for a single point's arrival, so it may come several times in one flow. It carries no
// number, and a listener that adds up points has to count the raises.
inline constinit Event<ParticipationBonusPointKickInEventEndedHandler>
    ParticipationBonusPointKickInEventEnded;
inline void FireParticipationBonusPointKickInEventEnded() { ParticipationBonusPointKickInEventEnded.Raise(); }

using ParticipationBonusPointAnimationCollectFlowEndedHandler = Handler<>;
// Closes the whole flow. Work to be done once, after the last point, belongs here and not on the
// event above, which would repeat it for each point.
inline constinit Event<ParticipationBonusPointAnimationCollectFlowEndedHandler>
    ParticipationBonusPointAnimationCollectFlowEnded;
inline void FireParticipationBonusPointAnimationCollectFlowEnded() {
  ParticipationBonusPointAnimationCollectFlowEnded.Raise();
}

}  // namespace Zal::EventDelegate
