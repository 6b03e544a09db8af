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
extern Event<BattleModeDropdownEntrySelectedHandler> BattleModeDropdownEntrySelectedEvent;
inline void FireBattleModeDropdownEntrySelectedEvent(const Ptr<BattleModeDropdownEntry>& entry) {
  BattleModeDropdownEntrySelectedEvent.Raise(entry);
}

using BattleModeDropdownActiveEntryChangedHandler = Handler<const Ptr<BattleModeDropdownEntry>&>;
extern Event<BattleModeDropdownActiveEntryChangedHandler> BattleModeDropdownActiveEntryChangedEvent;
inline void FireBattleModeDropdownActiveEntryChangedEvent(const Ptr<BattleModeDropdownEntry>& entry) {
  BattleModeDropdownActiveEntryChangedEvent.Raise(entry);
}

using MainMenuBattleEnabledHandler = Handler<>;
extern Event<MainMenuBattleEnabledHandler> MainMenuBattleEnabledEvent;
inline void FireMainMenuBattleEnabledEvent() { MainMenuBattleEnabledEvent.Raise(); }

using CombatButtonStateHandler = Handler<bool>;
extern Event<CombatButtonStateHandler> CombatButtonState;
inline void FireCombatButtonState(bool isClicked) { CombatButtonState.Raise(isClicked); }

using ShowArrowOnBattleAnimationHandler = Handler<>;
extern Event<ShowArrowOnBattleAnimationHandler> ShowArrowOnBattleAnimationEvent;
inline void FireShowArrowOnBattleAnimationEvent() { ShowArrowOnBattleAnimationEvent.Raise(); }

// --- The search for an opponent
using AskForMatchMakingHandler = Handler<const Ptr<Parameters>&>;
extern Event<AskForMatchMakingHandler> AskForMatchMaking;
inline void OnAskForMatchMaking(const Ptr<Parameters>& parameters) { AskForMatchMaking.Raise(parameters); }

using StartBattleClickedHandler = Handler<>;
extern Event<StartBattleClickedHandler> StartBattleClicked;
inline void FireStartBattleClicked() { StartBattleClicked.Raise(); }

using StartMatchmakingWithServerScoreHandler = Handler<int64_t>;
extern Event<StartMatchmakingWithServerScoreHandler> StartMatchmakingWithServerScore;
inline void FireStartMatchmakingWithServerScore(int64_t matchmakingScore) {
  StartMatchmakingWithServerScore.Raise(matchmakingScore);
}

using MatchFoundHandler = Handler<>;
extern Event<MatchFoundHandler> MatchFound;
inline void FireMatchFound() { MatchFound.Raise(); }

using ForceExitMatchmakingDelegate = Handler<>;
extern Event<ForceExitMatchmakingDelegate> ForceExitMatchmaking;
inline void FireForceExitMatchmaking() { ForceExitMatchmaking.Raise(); }

// --- Matchmaking of raids
using SetRaidMatchmakingStatusTextDelegate = Handler<const std::string&, bool>;
extern Event<SetRaidMatchmakingStatusTextDelegate> SetRaidMatchmakingStatusTextEvent;
inline void FireSetRaidMatchmakingStatusText(const std::string& text, bool showTimer) {
  SetRaidMatchmakingStatusTextEvent.Raise(text, showTimer);
}

using SetRaidMatchmakingStatusResponseHandler = Handler<const Ptr<RaidMatchmakingStatus_Response>&>;
extern Event<SetRaidMatchmakingStatusResponseHandler> RaidMatchmakingStatusResponseEvent;
inline void FireRaidMatchmakingStatusResponseEvent(const Ptr<RaidMatchmakingStatus_Response>& response) {
  RaidMatchmakingStatusResponseEvent.Raise(response);
}

extern Event<Handler<>> OnMatchmakingStateChangeDone;
inline void FireMatchmakingStateChangeDone() { OnMatchmakingStateChangeDone.Raise(); }

// --- Arenas
using ArenaBgAssetsPreloadedHandler = Handler<>;
extern Event<ArenaBgAssetsPreloadedHandler> ArenaBgAssetsPreloadedEvent;
inline void FireArenaBgAssetsPreloadedEvent() { ArenaBgAssetsPreloadedEvent.Raise(); }

using ArenaInfoCreatureSelectedHandler = Handler<const Ptr<CreatureStaticData>&>;
extern Event<ArenaInfoCreatureSelectedHandler> ArenaInfoCreatureSelected;
inline void ArenaInfoCreatureSelectedEvent(const Ptr<CreatureStaticData>& creature) {
  ArenaInfoCreatureSelected.Raise(creature);
}

using ArenaPageLayoutDoneHandler = Handler<>;
extern Event<ArenaPageLayoutDoneHandler> ArenaPageLayoutDone;
inline void OnArenaPageLayoutDone() { ArenaPageLayoutDone.Raise(); }

using EndArenaUnlockedHandler = Handler<>;
extern Event<EndArenaUnlockedHandler> EndArenaUnlocked;
inline void OnEndArenaUnlocked() { EndArenaUnlocked.Raise(); }

// --- Tournaments and championships start and end
using TournamentsChangedHandler = Handler<>;
extern Event<TournamentsChangedHandler> TournamentsChanged;
inline void FireTournamentsChanged() { TournamentsChanged.Raise(); }

using AllianceChampionshipStartedHandler = Handler<const Ptr<IAllianceChampionshipEvent>&>;
extern Event<AllianceChampionshipStartedHandler> AllianceChampionshipEventStarted;
inline void FireAllianceChampionshipEventStarted(const Ptr<IAllianceChampionshipEvent>& championship) {
  AllianceChampionshipEventStarted.Raise(championship);
}

using AllianceChampionshipEventEndedHandler = Handler<const Ptr<IAllianceChampionshipEvent>&>;
extern Event<AllianceChampionshipEventEndedHandler> AllianceChampionshipEventEnded;
inline void FireAllianceChampionshipEventEnded(const Ptr<IAllianceChampionshipEvent>& championship) {
  AllianceChampionshipEventEnded.Raise(championship);
}

// --- Tournaments, and the rank that the season's battles give
using OpenTournamentMenuHandler = Handler<>;
extern Event<OpenTournamentMenuHandler> OpenTournamentMenu;
inline void FireOpenTournamentMenu() { OpenTournamentMenu.Raise(); }

using TournamentLoadedHandler = Handler<>;
extern Event<TournamentLoadedHandler> TournamentLoaded;
inline void FireTournamentLoaded() { TournamentLoaded.Raise(); }

using TournamentSubscribedHandler = Handler<const Ptr<ITournamentEvent>&, int64_t, int64_t>;
extern Event<TournamentSubscribedHandler> TournamentSubscribed;
inline void FireTournamentSubscribed(const Ptr<ITournamentEvent>& tournament, int64_t startingScore,
                                     int64_t startingAlliancePoints) {
  TournamentSubscribed.Raise(tournament, startingScore, startingAlliancePoints);
}

using TournamentEndedHandler = Handler<const std::string&, int64_t>;
extern Event<TournamentEndedHandler> TournamentEndedEvent;
inline void FireTournamentEndedEvent(const std::string& eventTrackingId, int64_t finalRank) {
  TournamentEndedEvent.Raise(eventTrackingId, finalRank);
}

using TournamentRewardRedeemedHandler = Handler<>;
extern Event<TournamentRewardRedeemedHandler> TournamentRewardRedeemed;
inline void FireTournamentRewardRedeemed() { TournamentRewardRedeemed.Raise(); }

using CurrentPvPSeasonalRankUpdatedHandler = Handler<>;
extern Event<CurrentPvPSeasonalRankUpdatedHandler> CurrentPvPSeasonalRankUpdatedEvent;
inline void FireCurrentPvPSeasonalRankUpdatedEvent() { CurrentPvPSeasonalRankUpdatedEvent.Raise(); }

using CurrentPvPSeasonalWinLossScoreUpdatedHandler = Handler<>;
extern Event<CurrentPvPSeasonalWinLossScoreUpdatedHandler> CurrentPvPSeasonalWinLossScoreUpdatedEvent;
inline void FireCurrentPvPSeasonalWinLossScoreUpdatedEvent() {
  CurrentPvPSeasonalWinLossScoreUpdatedEvent.Raise();
}

// --- Brawls have a currency and a daily limit of their own
using BrawlCrestConvertedHandler = Handler<const Ptr<TypeAmount>&, const std::vector<Ptr<Reward>>&>;
extern Event<BrawlCrestConvertedHandler> BrawlCrestConvertedEvent;
inline void FireBrawlCrestConvertedEvent(const Ptr<TypeAmount>& decreasedResource,
                                         const std::vector<Ptr<Reward>>& increasedResource) {
  BrawlCrestConvertedEvent.Raise(decreasedResource, increasedResource);
}

using BrawlDailyVictoryLimitRetrievedHandler = Handler<>;
extern Event<BrawlDailyVictoryLimitRetrievedHandler> BrawlDailyVictoryLimitRetrieved;
inline void FireBrawlDailyVictoryLimitRetrieved() { BrawlDailyVictoryLimitRetrieved.Raise(); }

using DailyVictoryCountUpdatedHandler = Handler<>;
extern Event<DailyVictoryCountUpdatedHandler> DailyVictoryCountUpdatedEvent;
inline void FireDailyVictoryCountUpdatedEvent() { DailyVictoryCountUpdatedEvent.Raise(); }

// --- The points that taking part gives
using ParticipationBonusPointKickInEventEndedHandler = Handler<>;
extern Event<ParticipationBonusPointKickInEventEndedHandler> ParticipationBonusPointKickInEventEnded;
inline void FireParticipationBonusPointKickInEventEnded() { ParticipationBonusPointKickInEventEnded.Raise(); }

using ParticipationBonusPointAnimationCollectFlowEndedHandler = Handler<>;
extern Event<ParticipationBonusPointAnimationCollectFlowEndedHandler>
    ParticipationBonusPointAnimationCollectFlowEnded;
inline void FireParticipationBonusPointAnimationCollectFlowEnded() {
  ParticipationBonusPointAnimationCollectFlowEnded.Raise();
}

}  // namespace Zal::EventDelegate
