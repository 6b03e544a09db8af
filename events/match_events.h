// The course of a match, as the game server tells it: its phases, its players, its end.
#pragma once
#include "battle/forward.h"
#include "commands/forward.h"
#include "core/forward.h"
#include "events/event.h"
#include "net/protocol/forward.h"
#include "session/forward.h"

namespace Zal::EventDelegate {

// --- Match updates as they arrive, and catching up with a match that went on without this client
using AddMatchUpdateHandler = Handler<const std::vector<Ptr<MatchUpdate>>&>;
// A batch is raised once as a whole, not once per update: three updates mean one call with a
// vector of three, in the order given. An empty batch is raised too, so handlers must cope with
// zero elements.
inline constinit Event<AddMatchUpdateHandler> AddMatchUpdate;
inline void FireAddMatchUpdate(const std::vector<Ptr<MatchUpdate>>& updates) {
  AddMatchUpdate.Raise(updates);
}

using AddClientEventsHandler = Handler<const std::vector<Ptr<ClientEvent>>&>;
// Client events travel separately from match updates. Nothing here ties an item of one list to an
// item of the other, so their relative order is just the order of the calls.
inline constinit Event<AddClientEventsHandler> AddClientEvents;
inline void FireAddClientEvents(const std::vector<Ptr<ClientEvent>>& clientEvents) {
  AddClientEvents.Raise(clientEvents);
}

using EnableMatchUpdateExeptionsHandler = Handler<>;
inline constinit Event<EnableMatchUpdateExeptionsHandler> EnableMatchUpdateExeptions;
inline void OnEnableMatchUpdateExeptions() { EnableMatchUpdateExeptions.Raise(); }

using StartCatchingUpHandler = Handler<>;
// The start has its counterpart in FinishedCatchingUpEvent. Neither carries a count, so a repeated
// start looks just like the first, and a handler that suspends something here must resume it
// there.
inline constinit Event<StartCatchingUpHandler> StartCatchingUpEvent;
inline void FireStartCatchingUpEvent() { StartCatchingUpEvent.Raise(); }

using FinishedCatchingUpHandler = Handler<>;
inline constinit Event<FinishedCatchingUpHandler> FinishedCatchingUpEvent;
inline void FireFinishedCatchingUpEvent() { FinishedCatchingUpEvent.Raise(); }

// The match on the screen has ended while there was no connection.
using MatchEndedMeanwhileHandler = Handler<>;
inline constinit Event<MatchEndedMeanwhileHandler> MatchEndedMeanwhile;
inline void OnMatchEndedMeanwhile() { MatchEndedMeanwhile.Raise(); }

// --- The match itself
// The bags hold what the update carried.
using MatchCreatedHandler = Handler<const Ptr<Parameters>&>;
// The same signature serves the match and player events that pass a bag, so the type doesn't tell
// which values are inside. Raiser and handlers have to agree on them, and a missing value shows up
// only at run time.
inline constinit Event<MatchCreatedHandler> MatchCreated;
// Only the Ptr is const, not the Parameters behind it. Handlers should treat the bag as read-only,
// since other handlers of the event may read it too.
inline void OnMatchCreated(const Ptr<Parameters>& parameters) { MatchCreated.Raise(parameters); }

using MatchStartedHandler = Handler<const Ptr<Parameters>&>;
inline constinit Event<MatchStartedHandler> MatchStarted;
inline void OnMatchStarted(const Ptr<Parameters>& parameters) { MatchStarted.Raise(parameters); }

using MatchEndedHandler = Handler<const Ptr<Parameters>&>;
inline constinit Event<MatchEndedHandler> MatchEnded;
inline void OnMatchEnded(const Ptr<Parameters>& parameters) { MatchEnded.Raise(parameters); }

using MatchPhaseChangedHandler = Handler<const Ptr<Parameters>&>;
// This one announces a phase change with its details, whereas the enter and exit events further
// down carry none. A handler that needs the details must listen here.
inline constinit Event<MatchPhaseChangedHandler> OnMatchPhaseChanged;
inline void FireMatchPhaseChanged(const Ptr<Parameters>& parameters) {
  OnMatchPhaseChanged.Raise(parameters);
}

using SetBattleTimerHandler = Handler<int64_t, int64_t>;
// Both values are plain integers, so exchanging them compiles: total first, then revised. The type
// doesn't tell their unit.
inline constinit Event<SetBattleTimerHandler> SetBattleTimer;
inline void OnSetBattleTimer(int64_t totalTimer, int64_t revisedTimer) {
  SetBattleTimer.Raise(totalTimer, revisedTimer);
}

// --- Its players and their teams
using PlayerConnectedHandler = Handler<const Ptr<Parameters>&>;
inline constinit Event<PlayerConnectedHandler> PlayerConnected;
inline void OnPlayerConnected(const Ptr<Parameters>& parameters) { PlayerConnected.Raise(parameters); }

using PlayerDisconnectedHandler = Handler<const Ptr<Parameters>&>;
inline constinit Event<PlayerDisconnectedHandler> PlayerDisconnected;
inline void OnPlayerDisconnected(const Ptr<Parameters>& parameters) { PlayerDisconnected.Raise(parameters); }

using PlayerReadyHandler = Handler<const Ptr<Parameters>&>;
inline constinit Event<PlayerReadyHandler> PlayerReady;
inline void OnPlayerReady(const Ptr<Parameters>& parameters) { PlayerReady.Raise(parameters); }

using AssignPlayersHandler = Handler<const std::vector<int64_t>&, const std::vector<std::vector<int64_t>>&>;
// The own team is a flat list, while the opponents are a list of teams. Against players 3 and 4 in
// one team the second argument is {{3, 4}}; against two teams of one it is {{3}, {4}}.
inline constinit Event<AssignPlayersHandler> AssignPlayers;
inline void FireAssignPlayers(const std::vector<int64_t>& myTeam,
                              const std::vector<std::vector<int64_t>>& opponentTeams) {
  AssignPlayers.Raise(myTeam, opponentTeams);
}

// The player is named by his seat.
using DeckAnalizeHandler = Handler<int64_t, const std::vector<Ptr<Creature>>&>;
inline constinit Event<DeckAnalizeHandler> DeckAnalize;
inline void OnDeckAnalize(int64_t accountId, const std::vector<Ptr<Creature>>& deck) {
  DeckAnalize.Raise(accountId, deck);
}

using PlayerChoseActionHandler = Handler<const Ptr<Parameters>&>;
inline constinit Event<PlayerChoseActionHandler> OnPlayerChoseAction;
inline void FirePlayerChoseAction(const Ptr<Parameters>& parameters) {
  OnPlayerChoseAction.Raise(parameters);
}

using GetPlayerGuildTotalScoreHandler = Handler<int64_t, int64_t>;
// It can bring only a score. There is no argument for a failure, so a handler that waits for this
// event needs another way to stop waiting.
inline constinit Event<GetPlayerGuildTotalScoreHandler> GetPlayerGuildTotalScoreSuccess;
inline void FireGetPlayerGuildTotalScore(int64_t accountId, int64_t guildTotalScore) {
  GetPlayerGuildTotalScoreSuccess.Raise(accountId, guildTotalScore);
}

// --- The player chooses an action, and the server accepts or refuses it
using MatchPhaseActionChoiceEnterHandler = Handler<>;
// Enter and exit frame the choice; chosen and refused report on it. None of the four says whose
// choice it is, while the events with an accountId below do.
inline constinit Event<MatchPhaseActionChoiceEnterHandler> MatchPhaseActionChoiceEnter;
inline void FireMatchPhaseActionChoiceEnter() { MatchPhaseActionChoiceEnter.Raise(); }

using MatchPhaseActionChosenHandler = Handler<>;
inline constinit Event<MatchPhaseActionChosenHandler> MatchPhaseActionChosen;
inline void FireMatchPhaseActionChosen() { MatchPhaseActionChosen.Raise(); }

using MatchPhaseActionRefusedHandler = Handler<>;
inline constinit Event<MatchPhaseActionRefusedHandler> MatchPhaseActionRefused;
inline void FireMatchPhaseActionRefused() { MatchPhaseActionRefused.Raise(); }

using MatchPhaseActionChoiceExitHandler = Handler<>;
inline constinit Event<MatchPhaseActionChoiceExitHandler> MatchPhaseActionChoiceExit;
inline void FireMatchPhaseActionChoiceExit() { MatchPhaseActionChoiceExit.Raise(); }

using ActionChooseHandler = Handler<int64_t>;
inline constinit Event<ActionChooseHandler> ActionChoose;
inline void FireActionChoose(int64_t accountId) { ActionChoose.Raise(accountId); }

using ActionChoiceRefusedHandler = Handler<int64_t, const std::string&>;
// Unlike MatchPhaseActionRefused, this names the player and the action, so it suits handlers that
// must tell several players apart. Raising either leaves the other unraised here.
inline constinit Event<ActionChoiceRefusedHandler> ActionChoiceRefusedEvent;
inline void FireActionChoiceRefused(int64_t accountId, const std::string& action) {
  ActionChoiceRefusedEvent.Raise(accountId, action);
}

using AllPlayerActionChosenHandler = Handler<>;
inline constinit Event<AllPlayerActionChosenHandler> OnAllPlayerActionChosen;
inline void FireAllPlayerActionChosen() { OnAllPlayerActionChosen.Raise(); }

using EndActionChoiceSucceededHandler = Handler<>;
inline constinit Event<EndActionChoiceSucceededHandler> EndActionChoiceSucceeded;
inline void FireEndActionChoiceSucceeded() { EndActionChoiceSucceeded.Raise(); }

using ActionChoiceRequestFailedHandler = Handler<>;
// Kept apart from a refusal: here the request itself failed, so the event gives no verdict on the
// action. Neither player nor cause is passed.
inline constinit Event<ActionChoiceRequestFailedHandler> ActionChoiceRequestFailedEvent;
inline void FireActionChoiceRequestFailedEvent() { ActionChoiceRequestFailedEvent.Raise(); }

using IncreaseSequenceIDHandler = Handler<int64_t>;
// Tells whose number goes up but not the new value. The handler does the counting, so a repeated
// raise can't be recognised as a repeat: raise it once per step.
inline constinit Event<IncreaseSequenceIDHandler> IncreaseSequenceID;
inline void OnIncreaseSequenceID(int64_t accountId) { IncreaseSequenceID.Raise(accountId); }

// --- Every other phase, entered and left
using MatchPhaseActionResolutionEnterHandler = Handler<>;
// From here on the pairs stand in alphabetical order, which isn't the order of play: StartMatch
// comes last. Nothing here enforces that an exit follows its enter, so the raiser has to keep them
// paired.
inline constinit Event<MatchPhaseActionResolutionEnterHandler> MatchPhaseActionResolutionEnter;
inline void FireMatchPhaseActionResolutiEnter() { MatchPhaseActionResolutionEnter.Raise(); }

using MatchPhaseActionResolutionExitHandler = Handler<>;
inline constinit Event<MatchPhaseActionResolutionExitHandler> MatchPhaseActionResolutionExit;
inline void FireMatchPhaseActionResolutiExit() { MatchPhaseActionResolutionExit.Raise(); }

using MatchPhaseIntroEnterHandler = Handler<>;
inline constinit Event<MatchPhaseIntroEnterHandler> MatchPhaseIntroEnter;
inline void FireMatchPhaseIntroEnter() { MatchPhaseIntroEnter.Raise(); }

using MatchPhaseIntroExitHandler = Handler<>;
inline constinit Event<MatchPhaseIntroExitHandler> MatchPhaseIntroExit;
inline void FireMatchPhaseIntroExit() { MatchPhaseIntroExit.Raise(); }

using MatchPhaseMatchEndEnterHandler = Handler<>;
// Distinct from MatchEnded and ProcessMatchEnded: this marks the phase and brings no bag, so a
// handler that needs the bag's values belongs on one of those.
inline constinit Event<MatchPhaseMatchEndEnterHandler> MatchPhaseMatchEndEnter;
inline void FireMatchPhaseMatchEndEnter() { MatchPhaseMatchEndEnter.Raise(); }

using MatchPhaseMatchEndExitHandler = Handler<>;
inline constinit Event<MatchPhaseMatchEndExitHandler> MatchPhaseMatchEndExit;
inline void FireMatchPhaseMatchEndExit() { MatchPhaseMatchEndExit.Raise(); }

using MatchPhasePreActionChoiceEnterHandler = Handler<>;
inline constinit Event<MatchPhasePreActionChoiceEnterHandler> MatchPhasePreActionChoiceEnter;
inline void FireMatchPhasePreActionChoiceEnter() { MatchPhasePreActionChoiceEnter.Raise(); }

using MatchPhasePreActionChoiceExitHandler = Handler<>;
inline constinit Event<MatchPhasePreActionChoiceExitHandler> MatchPhasePreActionChoiceExit;
inline void FireMatchPhasePreActionChoiceExit() { MatchPhasePreActionChoiceExit.Raise(); }

using MatchPhasePreTurnEffectsEnterHandler = Handler<>;
inline constinit Event<MatchPhasePreTurnEffectsEnterHandler> MatchPhasePreTurnEffectsEnter;
inline void FireMatchPhasePreTurnEffectsEnter() { MatchPhasePreTurnEffectsEnter.Raise(); }

using MatchPhasePreTurnEffectsExitHandler = Handler<>;
inline constinit Event<MatchPhasePreTurnEffectsExitHandler> MatchPhasePreTurnEffectsExit;
inline void FireMatchPhasePreTurnEffectsExit() { MatchPhasePreTurnEffectsExit.Raise(); }

using MatchPhaseReplacementChoiceEnterHandler = Handler<>;
inline constinit Event<MatchPhaseReplacementChoiceEnterHandler> MatchPhaseReplacementChoiceEnter;
inline void FireMatchPhaseReplacementChoiceEnter() { MatchPhaseReplacementChoiceEnter.Raise(); }

using MatchPhaseReplacementChoiceExitHandler = Handler<>;
inline constinit Event<MatchPhaseReplacementChoiceExitHandler> MatchPhaseReplacementChoiceExit;
inline void FireMatchPhaseReplacementChoiceExit() { MatchPhaseReplacementChoiceExit.Raise(); }

using MatchPhaseRoundChangeEnterHandler = Handler<>;
// No round number is passed, so a handler that shows the round must read it from elsewhere.
inline constinit Event<MatchPhaseRoundChangeEnterHandler> MatchPhaseRoundChangeEnter;
inline void FireMatchPhaseRoundChangeEnter() { MatchPhaseRoundChangeEnter.Raise(); }

using MatchPhaseRoundChangeExitHandler = Handler<>;
inline constinit Event<MatchPhaseRoundChangeExitHandler> MatchPhaseRoundChangeExit;
inline void FireMatchPhaseRoundChangeExit() { MatchPhaseRoundChangeExit.Raise(); }

using MatchPhaseStartMatchEnterHandler = Handler<>;
inline constinit Event<MatchPhaseStartMatchEnterHandler> MatchPhaseStartMatchEnter;
inline void FireMatchPhaseStartMatchEnter() { MatchPhaseStartMatchEnter.Raise(); }

using MatchPhaseStartMatchExitHandler = Handler<>;
inline constinit Event<MatchPhaseStartMatchExitHandler> MatchPhaseStartMatchExit;
inline void FireMatchPhaseStartMatchExit() { MatchPhaseStartMatchExit.Raise(); }

// --- Into a match: a new one, one that was left, or a recorded one
using PrepareBattleLoadingHandler = Handler<>;
inline constinit Event<PrepareBattleLoadingHandler> PrepareBattleLoadingEvent;
inline void FirePrepareBattleLoadingEvent() { PrepareBattleLoadingEvent.Raise(); }

using NewMatchLoopUUIDHandler = Handler<const std::string&>;
inline constinit Event<NewMatchLoopUUIDHandler> NewMatchLoopUUID;
inline void FireNewMatchLoopUUID(const std::string& uuid) { NewMatchLoopUUID.Raise(uuid); }

using MatchCreationCanceledHandler = Handler<const std::string&>;
inline constinit Event<MatchCreationCanceledHandler> MatchCreationCanceled;
inline void OnMatchCreationCanceled(const std::string& matchId) { MatchCreationCanceled.Raise(matchId); }

using MatchResumedHandler = Handler<bool, const Ptr<MatchUpdate_MatchEnded>&, bool>;
inline constinit Event<MatchResumedHandler> MatchResumed;
// The combination of arguments isn't checked. The flags stand on either side of the info, so
// (true, info, false) and (false, info, true) both compile but differ in meaning: in progress
// comes first, recovery last. A null matchEndedInfo would be passed on as it is, so handlers
// should test it before use.
inline void FireResumeMatch(bool matchInProgress, const Ptr<MatchUpdate_MatchEnded>& matchEndedInfo,
                            bool recoveryMatchEnd) {
  MatchResumed.Raise(matchInProgress, matchEndedInfo, recoveryMatchEnd);
}

using PostBattleReconnectHandler = Handler<>;
inline constinit Event<PostBattleReconnectHandler> PostBattleReconnect;
inline void FirePostBattleReconnect() { PostBattleReconnect.Raise(); }

using ReadyToGoInBattleHandler = Handler<>;
inline constinit Event<ReadyToGoInBattleHandler> ReadyToGoInBattle;
inline void OnReadyToGoInBattle() { ReadyToGoInBattle.Raise(); }

using SyncMatchStateHandler = Handler<const Ptr<MatchData>&>;
// Brings a whole MatchData, where AddMatchUpdate brings steps. A handler should replace its state
// with it rather than add to it.
inline constinit Event<SyncMatchStateHandler> SyncMatchState;
inline void OnSyncMatchState(const Ptr<MatchData>& match) { SyncMatchState.Raise(match); }

using SyncSequenceIdHandler = Handler<const std::vector<Ptr<OrvexNet::GameServerMap>>&>;
// The maps are in the protocol's own form, so reading an entry is up to the handler.
// SyncMatchPlayerProfile has the same signature, so a handler attached to the wrong one compiles
// and meets entries it doesn't expect.
inline constinit Event<SyncSequenceIdHandler> SyncSequenceId;
inline void OnSyncSequenceId(const std::vector<Ptr<OrvexNet::GameServerMap>>& sequenceIds) {
  SyncSequenceId.Raise(sequenceIds);
}

using SyncMatchPlayerProfileHandler = Handler<const std::vector<Ptr<OrvexNet::GameServerMap>>&>;
inline constinit Event<SyncMatchPlayerProfileHandler> SyncMatchPlayerProfile;
inline void OnSyncMatchPlayerProfile(const std::vector<Ptr<OrvexNet::GameServerMap>>& profiles) {
  SyncMatchPlayerProfile.Raise(profiles);
}

using NewTurnAvailableHandler = Handler<>;
// A bare signal: it doesn't say which turn or how many, so the handler must look up what is
// waiting.
inline constinit Event<NewTurnAvailableHandler> NewTurnAvailable;
inline void OnNewTurnAvailable() { NewTurnAvailable.Raise(); }

// --- Recorded matches
using ReplayListHandler = Handler<const std::vector<std::string>&>;
// ReplayList and ReplayListReceived take the same kind of list but are separate, so a handler on
// one isn't told of the other. Both functions pass on an empty list too.
inline constinit Event<ReplayListHandler> ReplayList;
inline void OnReplayList(const std::vector<std::string>& matchIds) { ReplayList.Raise(matchIds); }

using ReplayListReceivedHandler = Handler<const std::vector<std::string>&>;
inline constinit Event<ReplayListReceivedHandler> ReplayListReceived;
inline void OnReplayListReceived(const std::vector<std::string>& matchIds) {
  ReplayListReceived.Raise(matchIds);
}

using LoadingReplayHandler = Handler<>;
inline constinit Event<LoadingReplayHandler> LoadingReplay;
inline void OnLoadingReplay() { LoadingReplay.Raise(); }

using ProvideReplayMatchInfosHandler = Handler<const Ptr<ReplayInfos>&>;
// The infos and the updates of a recording come in two events. Nothing here fixes their order, so
// a handler that needs both has to wait until it has each.
inline constinit Event<ProvideReplayMatchInfosHandler> ProvideReplayMatchInfos;
inline void OnProvideReplayMatchInfos(const Ptr<ReplayInfos>& replay) {
  ProvideReplayMatchInfos.Raise(replay);
}

using PopulateReplayMatchUpdatesHandler = Handler<const std::vector<Ptr<MatchUpdate>>&>;
// Recorded updates have the same type as live ones but their own event, so this function doesn't
// reach handlers that are attached only to AddMatchUpdate.
inline constinit Event<PopulateReplayMatchUpdatesHandler> PopulateReplayMatchUpdates;
inline void OnPopulateReplayMatchUpdates(const std::vector<Ptr<MatchUpdate>>& updates) {
  PopulateReplayMatchUpdates.Raise(updates);
}

// --- Out of a match: the result screen, then the end of everything that belonged to it
using ShowUpResultScreenHandler = Handler<const Ptr<Parameters>&>;
// The result screen and ProcessMatchEnded are raised separately, each with the bag that its caller
// gives. Neither function calls the other, so the raiser decides the order.
inline constinit Event<ShowUpResultScreenHandler> ShowUpResultScreen;
inline void OnShowUpResultScreen(const Ptr<Parameters>& parameters) { ShowUpResultScreen.Raise(parameters); }

using ProcessMatchEndedHandler = Handler<const Ptr<Parameters>&>;
inline constinit Event<ProcessMatchEndedHandler> ProcessMatchEnded;
inline void OnProcessMatchEnded(const Ptr<Parameters>& parameters) { ProcessMatchEnded.Raise(parameters); }

using BattleEndTrackingHandler = Handler<const Ptr<BattleEndEventParameters>&>;
// The parameters have their own type instead of the general bag, so a misspelt field fails to
// compile rather than at run time.
inline constinit Event<BattleEndTrackingHandler> BattleEndTracking;
inline void FireBattleEndTracking(const Ptr<BattleEndEventParameters>& parameters) {
  BattleEndTracking.Raise(parameters);
}

}  // namespace Zal::EventDelegate
