// The battle tab: modes, matchmaking, arenas, incubators and tournaments.
#pragma once
#include "battle/forward.h"
#include "commands/forward.h"
#include "core/forward.h"
#include "data/forward.h"
#include "data/records/forward.h"
#include "events/event.h"
#include "features/forward.h"

namespace Zal::EventDelegate {

// --- The menu of battle modes
using BattleModeDropdownEntrySelectedHandler = Handler<const Ptr<BattleModeDropdownEntry>&>;
inline constinit Event<BattleModeDropdownEntrySelectedHandler> BattleModeDropdownEntrySelectedEvent;
inline void FireBattleModeDropdownEntrySelectedEvent(const Ptr<BattleModeDropdownEntry>& entry) {
  BattleModeDropdownEntrySelectedEvent.Raise(entry);
}

using BattleModeDropdownActiveEntryChangedHandler = Handler<const Ptr<BattleModeDropdownEntry>&>;
inline constinit Event<BattleModeDropdownActiveEntryChangedHandler> BattleModeDropdownActiveEntryChangedEvent;
inline void FireBattleModeDropdownActiveEntryChangedEvent(const Ptr<BattleModeDropdownEntry>& entry) {
  BattleModeDropdownActiveEntryChangedEvent.Raise(entry);
}

using ShowArrowOnBattleAnimationHandler = Handler<>;
inline constinit Event<ShowArrowOnBattleAnimationHandler> ShowArrowOnBattleAnimationEvent;
inline void FireShowArrowOnBattleAnimationEvent() { ShowArrowOnBattleAnimationEvent.Raise(); }

// --- The search for an opponent
using ForceExitMatchmakingDelegate = Handler<>;
inline constinit Event<ForceExitMatchmakingDelegate> ForceExitMatchmaking;
inline void FireForceExitMatchmaking() { ForceExitMatchmaking.Raise(); }

// --- Matchmaking of raids
using SetRaidMatchmakingStatusTextDelegate = Handler<const std::string&, bool>;
inline constinit Event<SetRaidMatchmakingStatusTextDelegate> SetRaidMatchmakingStatusTextEvent;
inline void FireSetRaidMatchmakingStatusText(const std::string& text, bool showTimer) {
  SetRaidMatchmakingStatusTextEvent.Raise(text, showTimer);
}

using SetRaidMatchmakingStatusResponseHandler = Handler<const Ptr<RaidMatchmakingStatus_Response>&>;
inline constinit Event<SetRaidMatchmakingStatusResponseHandler> RaidMatchmakingStatusResponseEvent;
inline void FireRaidMatchmakingStatusResponseEvent(const Ptr<RaidMatchmakingStatus_Response>& response) {
  RaidMatchmakingStatusResponseEvent.Raise(response);
}

inline constinit Event<Handler<>> OnMatchmakingStateChangeDone;
inline void FireMatchmakingStateChangeDone() { OnMatchmakingStateChangeDone.Raise(); }

// --- Arenas
using EndArenaUnlockedHandler = Handler<>;
inline constinit Event<EndArenaUnlockedHandler> EndArenaUnlocked;
inline void OnEndArenaUnlocked() { EndArenaUnlocked.Raise(); }

// --- Tournaments and championships start and end
using TournamentsChangedHandler = Handler<>;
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
inline constinit Event<TournamentSubscribedHandler> TournamentSubscribed;
inline void FireTournamentSubscribed(const Ptr<ITournamentEvent>& tournament, int64_t startingScore,
                                     int64_t startingAlliancePoints) {
  TournamentSubscribed.Raise(tournament, startingScore, startingAlliancePoints);
}

using TournamentEndedHandler = Handler<const std::string&, int64_t>;
inline constinit Event<TournamentEndedHandler> TournamentEndedEvent;
inline void FireTournamentEndedEvent(const std::string& eventTrackingId, int64_t finalRank) {
  TournamentEndedEvent.Raise(eventTrackingId, finalRank);
}

using TournamentRewardRedeemedHandler = Handler<>;
inline constinit Event<TournamentRewardRedeemedHandler> TournamentRewardRedeemed;
inline void FireTournamentRewardRedeemed() { TournamentRewardRedeemed.Raise(); }

using CurrentPvPSeasonalRankUpdatedHandler = Handler<>;
inline constinit Event<CurrentPvPSeasonalRankUpdatedHandler> CurrentPvPSeasonalRankUpdatedEvent;
inline void FireCurrentPvPSeasonalRankUpdatedEvent() { CurrentPvPSeasonalRankUpdatedEvent.Raise(); }

using CurrentPvPSeasonalWinLossScoreUpdatedHandler = Handler<>;
inline constinit Event<CurrentPvPSeasonalWinLossScoreUpdatedHandler>
    CurrentPvPSeasonalWinLossScoreUpdatedEvent;
inline void FireCurrentPvPSeasonalWinLossScoreUpdatedEvent() {
  CurrentPvPSeasonalWinLossScoreUpdatedEvent.Raise();
}

// --- Brawls have a currency and a daily limit of their own
using BrawlCrestConvertedHandler = Handler<const Ptr<TypeAmount>&, const std::vector<Ptr<Reward>>&>;
inline constinit Event<BrawlCrestConvertedHandler> BrawlCrestConvertedEvent;
inline void FireBrawlCrestConvertedEvent(const Ptr<TypeAmount>& decreasedResource,
                                         const std::vector<Ptr<Reward>>& increasedResource) {
  BrawlCrestConvertedEvent.Raise(decreasedResource, increasedResource);
}

using BrawlDailyVictoryLimitRetrievedHandler = Handler<>;
inline constinit Event<BrawlDailyVictoryLimitRetrievedHandler> BrawlDailyVictoryLimitRetrieved;
inline void FireBrawlDailyVictoryLimitRetrieved() { BrawlDailyVictoryLimitRetrieved.Raise(); }

using DailyVictoryCountUpdatedHandler = Handler<>;
inline constinit Event<DailyVictoryCountUpdatedHandler> DailyVictoryCountUpdatedEvent;
inline void FireDailyVictoryCountUpdatedEvent() { DailyVictoryCountUpdatedEvent.Raise(); }

// --- The points that taking part gives
using ParticipationBonusPointAnimationCollectFlowEndedHandler = Handler<>;
inline constinit Event<ParticipationBonusPointAnimationCollectFlowEndedHandler>
    ParticipationBonusPointAnimationCollectFlowEnded;
inline void FireParticipationBonusPointAnimationCollectFlowEnded() {
  ParticipationBonusPointAnimationCollectFlowEnded.Raise();
}

}  // namespace Zal::EventDelegate
