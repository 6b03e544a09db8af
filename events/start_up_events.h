// The start-up of the game, from the first step on the loading screen to the session on the game server.
#pragma once
#include "commands/forward.h"
#include "events/event.h"

namespace Zal::EventDelegate {

// --- One run of the start-up, as analytics sees it: dictionaries of texts, numbers and flags by property
// name
using BootstrapStatusUpdatedHandler = Handler<const Properties&>;
// This event and the four after it share one handler type, so a single function can listen to them
// all. The signature doesn't tell it which one was raised: that has to come from the properties or
// from separate handlers.
inline constinit Event<BootstrapStatusUpdatedHandler> BootstrapStartEvent;
// The dictionary goes through by const reference, so listeners can read it but not add to it. One
// that reports later has to take a copy.
inline void FireBootstrapStartEvent(const Properties& bootstrapStatus) {
  BootstrapStartEvent.Raise(bootstrapStatus);
}

inline constinit Event<BootstrapStatusUpdatedHandler> BootstrapStateCompletedEvent;
inline void FireBootstrapStateCompletedEvent(const Properties& bootstrapStatus) {
  BootstrapStateCompletedEvent.Raise(bootstrapStatus);
}

// Raising an error doesn't raise BootstrapEndEvent or BootstrapCancelEvent along with it. Code
// that ends the run after an error has to signal that with a call of its own.
inline constinit Event<BootstrapStatusUpdatedHandler> BootstrapStateErrorEvent;
inline void FireBootstrapStateErrorEvent(const Properties& bootstrapStatus) {
  BootstrapStateErrorEvent.Raise(bootstrapStatus);
}

inline constinit Event<BootstrapStatusUpdatedHandler> BootstrapEndEvent;
inline void FireBootstrapEndEvent(const Properties& bootstrapStatus) {
  BootstrapEndEvent.Raise(bootstrapStatus);
}

// Kept apart from BootstrapEndEvent, so a listener that measures whole runs needs both to notice
// that a run is over.
inline constinit Event<BootstrapStatusUpdatedHandler> BootstrapCancelEvent;
inline void FireBootstrapCancelEvent(const Properties& bootstrapStatus) {
  BootstrapCancelEvent.Raise(bootstrapStatus);
}

// --- What the loading screen shows meanwhile
using BootstrapStepStartedHandler = Handler<int32_t>;
inline constinit Event<BootstrapStepStartedHandler> BootstrapStepStartedEvent;
// This number is named as an amount of steps, while FireBootstrapStepActivatedEvent takes an
// index. Both are int32_t, so the compiler won't notice if the two are mixed up.
inline void FireBootstrapStepStartedEvent(int32_t steps) { BootstrapStepStartedEvent.Raise(steps); }

using BootstrapStepActivatedHandler = Handler<int32_t>;
inline constinit Event<BootstrapStepActivatedHandler> BootstrapStepActivatedEvent;
inline void FireBootstrapStepActivatedEvent(int32_t index) { BootstrapStepActivatedEvent.Raise(index); }

using BootstrapDownloadProgressChangedHandler = Handler<int64_t, int64_t>;
inline constinit Event<BootstrapDownloadProgressChangedHandler> BootstrapDownloadProgressChangedEvent;
// Current comes first and total second; swapped arguments would still compile. With 50 and 200 a
// listener can show a quarter. A total of 0 is passed on too, so check it before dividing. 64 bits
// leave room for values such as 3000000000, which int32_t can't hold.
inline void FireBootstrapDownloadProgressChangedEvent(int64_t current, int64_t total) {
  BootstrapDownloadProgressChangedEvent.Raise(current, total);
}

using BootstrapProgressMessageChangedHandler = Handler<const std::string&>;
inline constinit Event<BootstrapProgressMessageChangedHandler> BootstrapProgressMessageChangedEvent;
inline void FireBootstrapProgressMessageChangedEvent(const std::string& message) {
  BootstrapProgressMessageChangedEvent.Raise(message);
}

using BootstrapDebugLogsHandler = Handler<const std::string&, const std::string&, const std::string&>;
inline constinit Event<BootstrapDebugLogsHandler> BootstrapDebugLogs;
// Three texts of one type, told apart only by their order: step, result, arguments. Keep that
// order here, in the handler type and in the Raise call, since a mix-up compiles silently.
inline void FireBootstrapDebugLogs(const std::string& step, const std::string& result,
                                   const std::string& arguments) {
  BootstrapDebugLogs.Raise(step, result, arguments);
}

using LocalizationBundleLoadedHandler = Handler<>;
inline constinit Event<LocalizationBundleLoadedHandler> LocalizationBundleLoaded;
// The function itself keeps no record of the loading. Code that may start listening afterwards
// needs another way to find out that the texts are there.
inline void FireLocalizationBundleLoaded() { LocalizationBundleLoaded.Raise(); }

using ShowFallbackLoginScreenHandler = Handler<>;
inline constinit Event<ShowFallbackLoginScreenHandler> ShowFallbackLoginScreen;
inline void FireShowFallbackLoginScreen() { ShowFallbackLoginScreen.Raise(); }

// --- Answers about the player and the server: for some, a module of the start-up waits
using CheaterStatusCheckedHandler = Handler<bool>;
inline constinit Event<CheaterStatusCheckedHandler> CheaterStatusChecked;
// The argument is the answer, so a handler must look at it: the signal alone means that the check
// is over, not that the player cheats. A module that merely waits for the check has to go on with
// either value.
inline void FireCheaterStatusChecked(bool isCheater) { CheaterStatusChecked.Raise(isCheater); }

using PellithClubStatusCheckedHandler = Handler<bool>;
inline constinit Event<PellithClubStatusCheckedHandler> PellithClubStatusChecked;
inline void FirePellithClubStatusChecked(bool isPellithClub) {
  PellithClubStatusChecked.Raise(isPellithClub);
}

using StartBootstrapHandler = Handler<bool>;
inline constinit Event<StartBootstrapHandler> StartBootstrap;
// Raises the event, in spite of the On prefix. Success may be false, so a listener shouldn't take
// the signal itself as permission to start.
inline void OnStartBootstrap(bool success) { StartBootstrap.Raise(success); }

using WelcomeBackBootstrapHandler = Handler<>;
inline constinit Event<WelcomeBackBootstrapHandler> WelcomeBackBootstrapDone;
inline void OnWelcomeBackBootstrapDone() { WelcomeBackBootstrapDone.Raise(); }

using ServerVersionRetrievedHandler = Handler<const std::string&, int64_t>;
inline constinit Event<ServerVersionRetrievedHandler> ServerVersionRetrieved;
// Version text and protocol number go out in one call, so a listener gets the two as a pair and
// needn't match up separate signals.
inline void FireServerVersionRetrieved(const std::string& serverVersion, int64_t serverProtocol) {
  ServerVersionRetrieved.Raise(serverVersion, serverProtocol);
}

using VersionCheckResultHandler = Handler<bool>;
inline constinit Event<VersionCheckResultHandler> VersionCheckResult;
// Carries only the verdict. A listener that wants to show the version itself has to take it from
// ServerVersionRetrieved.
inline void FireVersionCheckResult(bool success) { VersionCheckResult.Raise(success); }

// --- Game data and switches from the server
// The data manager reports when the game can use the data.
using AuthoredDatasV2ReceivedHandler = Handler<const Ptr<AuthoredData_Response>&>;
inline constinit Event<AuthoredDatasV2ReceivedHandler> AuthoredDatasV2ReceivedEvent;
// Hands over the raw answer, null included if that is what the caller passes. Code that needs
// usable data should wait for DataInitializedEvent instead, which has no payload.
inline void FireAuthoredDatasV2ReceivedEvent(const Ptr<AuthoredData_Response>& response) {
  AuthoredDatasV2ReceivedEvent.Raise(response);
}

using GetAuthoredDatasHandler = Handler<const Ptr<GetAuthoredData_Response>&>;
inline constinit Event<GetAuthoredDatasHandler> GetAuthoredData;
// Another response type than in the event above, so a handler for one doesn't fit the other.
inline void OnGetAuthoredData(const Ptr<GetAuthoredData_Response>& response) {
  GetAuthoredData.Raise(response);
}

using DataInitializedHandler = Handler<>;
inline constinit Event<DataInitializedHandler> DataInitializedEvent;
inline void FireDataInitializedEvent() { DataInitializedEvent.Raise(); }

using KillSwitchReceivedHandler = Handler<const Ptr<GetKillSwitch_Response>&>;
inline constinit Event<KillSwitchReceivedHandler> KillSwitchReceivedEvent;
inline void FireKillSwitchReceivedEvent(const Ptr<GetKillSwitch_Response>& response) {
  KillSwitchReceivedEvent.Raise(response);
}

using KillSwitchReadyHandler = Handler<>;
// The second half of a pair: KillSwitchReceivedEvent brings the server's response, this one brings
// nothing. Its listeners have to read the switches from wherever they were stored, so store them
// before raising it.
inline constinit Event<KillSwitchReadyHandler> KillSwitchReadyEvent;
inline void FireKillSwitchReadyEvent() { KillSwitchReadyEvent.Raise(); }

using GlimraEventsFetchedHandler = Handler<>;
inline constinit Event<GlimraEventsFetchedHandler> GlimraEventsFetched;
inline void FireGlimraEventsFetched() { GlimraEventsFetched.Raise(); }

using OrvexNetInitializedHandler = Handler<>;
inline constinit Event<OrvexNetInitializedHandler> OrvexNetInitializedEvent;
inline void FireOrvexNetInitializedEvent() { OrvexNetInitializedEvent.Raise(); }

// --- Content that is downloaded ahead of its use: how far it is, and what the server remembers of it
using PredownloadStartedHandler =
    Handler<int64_t, const std::vector<std::string>&, const std::string&, const std::string&>;
inline constinit Event<PredownloadStartedHandler> OnPredownloadStarted;
// Flow and assetsVersion are neighbours of the same type, so their order matters. The bundle list
// is passed by reference: copy it if it's needed once the call is over.
inline void FirePredownloadStartedEvent(int64_t size, const std::vector<std::string>& bundles,
                                        const std::string& flow, const std::string& assetsVersion) {
  OnPredownloadStarted.Raise(size, bundles, flow, assetsVersion);
}

using PredownloadDoneHandler = Handler<>;
inline constinit Event<PredownloadDoneHandler> OnPredownloadDone;
inline void FirePredownloadDoneEvent() { OnPredownloadDone.Raise(); }

using PredownloadStepChangedHandler =
    Handler<const std::string&, int32_t, int64_t, const std::string&, const std::string&,
            const std::vector<std::string>&, const std::vector<std::string>&, const std::vector<std::string>&,
            int32_t>;
inline constinit Event<PredownloadStepChangedHandler> OnPredownloadStepChanged;
// A snapshot of the download in nine values. The three lists share a type and go from done through
// in progress to queued: with a finished, b loading and c waiting they are {a}, {b}, {c}. Step and
// seconds are also of one type but stand far apart, second and last.
inline void FirePredownloadStepChangedEvent(const std::string& status, int32_t step, int64_t kilobytes,
                                            const std::string& flow, const std::string& assetsVersion,
                                            const std::vector<std::string>& bundlesDone,
                                            const std::vector<std::string>& bundlesInProgress,
                                            const std::vector<std::string>& bundlesQueued, int32_t seconds) {
  OnPredownloadStepChanged.Raise(status, step, kilobytes, flow, assetsVersion, bundlesDone, bundlesInProgress,
                                 bundlesQueued, seconds);
}

using PredownloadStateRetrievedHandler =
    Handler<const std::string&, const std::string&, const std::string&, const std::string&>;
inline constinit Event<PredownloadStateRetrievedHandler> PredownloadStateRetrievedEvent;
// Here status comes third, after flow and assetsVersion, whereas FirePredownloadStepChangedEvent
// takes it first. All four are strings, so arguments copied from that call would compile in the
// wrong places.
inline void FirePredownloadStateRetrieved(const std::string& flow, const std::string& assetsVersion,
                                          const std::string& status, const std::string& gameVersion) {
  PredownloadStateRetrievedEvent.Raise(flow, assetsVersion, status, gameVersion);
}

using PredownloadStateSetHandler = Handler<>;
inline constinit Event<PredownloadStateSetHandler> PredownloadStateSetEvent;
// Confirms the setting without repeating the state; a listener that needs the values gets them
// from PredownloadStateRetrievedEvent.
inline void FirePredownloadStateSet() { PredownloadStateSetEvent.Raise(); }

using SpaceIsNotEnoughHandler = Handler<>;
inline constinit Event<SpaceIsNotEnoughHandler> SpaceIsNotEnough;
inline void FireSpaceIsNotEnoughEvent() { SpaceIsNotEnough.Raise(); }

using DownloadOperationPushedHandler = Handler<>;
inline constinit Event<DownloadOperationPushedHandler> DownloadOperationPushedEvent;
inline void FireDownloadOperationPushedEvent() { DownloadOperationPushedEvent.Raise(); }

// --- A session begins, on the device and on the game server; a new player, a new day
using NewSessionHandler = Handler<float>;
inline constinit Event<NewSessionHandler> onNewSession;
// Three events with similar names follow one another here: this one with the duration of the
// start-up, then StartNewSessionEvent and onNewSessionResponse without arguments. None of their
// functions raises another's event, so subscribe to the exact one that is meant.
inline void FireNewSession(float bootstrapDuration) { onNewSession.Raise(bootstrapDuration); }

using StartNewSessionHandler = Handler<>;
inline constinit Event<StartNewSessionHandler> StartNewSessionEvent;
inline void FireStartNewSessionEvent() { StartNewSessionEvent.Raise(); }

using NewSessionResponseHandler = Handler<>;
inline constinit Event<NewSessionResponseHandler> onNewSessionResponse;
inline void FireNewSessionResponse() { onNewSessionResponse.Raise(); }

using FireNewUserCreatedHandler = Handler<>;
// The handler type begins with Fire like a function, but the function to call is
// FireNewUserCreated.
inline constinit Event<FireNewUserCreatedHandler> NewUserCreatedEvent;
inline void FireNewUserCreated() { NewUserCreatedEvent.Raise(); }

using DawnOfANewDayHandler = Handler<bool>;
inline constinit Event<DawnOfANewDayHandler> DawnOfANewDay;
// The flag can be false, so a listener that resets daily things has to test it and not act on the
// signal alone.
inline void FireDawnOfANewDay(bool isNewDay) { DawnOfANewDay.Raise(isNewDay); }

// --- The main menu looks for a link that opened the game, follows it, and goes on
using CheckDeeplinkHandler = Handler<>;
// The three link events form a chain: check, checked, proceed. These functions don't enforce the
// order or raise the next event, so whoever handles one step has to fire the following one, or the
// chain stops there.
inline constinit Event<CheckDeeplinkHandler> CheckDeeplink;
inline void FireCheckDeeplink() { CheckDeeplink.Raise(); }

using DeeplinkCheckedHandler = Handler<>;
inline constinit Event<DeeplinkCheckedHandler> DeeplinkChecked;
inline void FireDeeplinkChecked() { DeeplinkChecked.Raise(); }

using DeeplinkProceedHandler = Handler<>;
inline constinit Event<DeeplinkProceedHandler> DeeplinkProceed;
inline void FireDeeplinkProceed() { DeeplinkProceed.Raise(); }

using RedemptionResponseReceivedHandler = Handler<>;
inline constinit Event<RedemptionResponseReceivedHandler> RedemptionResponseReceived;
// Says only that a response came, not whether the redemption succeeded; a listener has to find the
// result elsewhere.
inline void FireRedemptionResponseReceivedEvent() { RedemptionResponseReceived.Raise(); }

}  // namespace Zal::EventDelegate
