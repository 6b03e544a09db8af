// Emotes: sent in battles, kept in the collection.
#pragma once
#include "commands/forward.h"
#include "data/forward.h"
#include "data/records/forward.h"
#include "events/event.h"

namespace Zal::EventDelegate {

// --- Sending one, by hand or at the start and the end of a battle, and what arrives
using SendBattleEmoteHandler = Handler<const std::string&, TypeEmote>;
inline constinit Event<SendBattleEmoteHandler> SendBattleEmoteEvent;
inline void FireSendBattleEmoteEvent(const std::string& emoteGuid, TypeEmote emoteType) {
  SendBattleEmoteEvent.Raise(emoteGuid, emoteType);
}

using SendBattleStartEmoteHandler = Handler<bool>;
inline constinit Event<SendBattleStartEmoteHandler> SendBattleStartEmoteEvent;
inline void FireSendBattleStartEmoteEvent(bool sendAutomaticMessages) {
  SendBattleStartEmoteEvent.Raise(sendAutomaticMessages);
}

using SendBattleEndEmoteHandler = Handler<bool>;
inline constinit Event<SendBattleEndEmoteHandler> SendBattleEndEmoteEvent;
inline void FireSendBattleEndEmoteEvent(bool sendAutomaticMessages) {
  SendBattleEndEmoteEvent.Raise(sendAutomaticMessages);
}

using FirstEmoteSentHandler = Handler<>;
inline constinit Event<FirstEmoteSentHandler> FirstEmoteSentEvent;
inline void FireFirstEmoteSentEvent() { FirstEmoteSentEvent.Raise(); }

using EmoteAnimEndedHandler = Handler<bool, int64_t>;
inline constinit Event<EmoteAnimEndedHandler> EmoteAnimEndedEvent;
inline void FireEmoteAnimEndedEvent(bool isPlayer, int64_t accountId) {
  EmoteAnimEndedEvent.Raise(isPlayer, accountId);
}

using ReceiveBattleEmoteHandler = Handler<const Ptr<BattleEmote_Response>&>;
inline constinit Event<ReceiveBattleEmoteHandler> ReceiveBattleEmoteEvent;
inline void FireReceiveBattleEmoteEvent(const Ptr<BattleEmote_Response>& response) {
  ReceiveBattleEmoteEvent.Raise(response);
}

using ReceiveOpponentBattleEmoteHandler = Handler<const Ptr<OpponentBattleEmote_Response>&>;
inline constinit Event<ReceiveOpponentBattleEmoteHandler> ReceiveOpponentBattleEmoteEvent;
inline void FireReceiveOpponentBattleEmoteEvent(const Ptr<OpponentBattleEmote_Response>& response) {
  ReceiveOpponentBattleEmoteEvent.Raise(response);
}

// --- Not too many, and none at all for those who don't like them
using BattleEmoteRateLimitHandler = Handler<bool>;
inline constinit Event<BattleEmoteRateLimitHandler> BattleEmoteRateLimitEvent;
inline void FireBattleEmoteRateLimitEvent(bool isRateLimited) {
  BattleEmoteRateLimitEvent.Raise(isRateLimited);
}

using EmoteMuteChangedHandler = Handler<bool>;
inline constinit Event<EmoteMuteChangedHandler> EmoteMuteChangedEvent;
inline void FireEmoteMuteChangedEvent(bool isEmoteMuted) { EmoteMuteChangedEvent.Raise(isEmoteMuted); }

// How much of the pause is left, from 1 to 0.
using SetEmoteOnCooldownHandler = Handler<float>;
inline constinit Event<SetEmoteOnCooldownHandler> SetEmoteOnCooldownEvent;
inline void FireSetEmoteOnCooldownEvent(float cooldownInSeconds) {
  SetEmoteOnCooldownEvent.Raise(cooldownInSeconds);
}

// --- The tray and its button
using EmoteTrayVisibilityChangedHandler = Handler<bool>;
inline constinit Event<EmoteTrayVisibilityChangedHandler> EmoteTrayVisibilityChangedEvent;
inline void FireEmoteTrayVisibilityChangedEvent(bool isVisible) {
  EmoteTrayVisibilityChangedEvent.Raise(isVisible);
}

using HideEmoteTrayHandler = Handler<>;
inline constinit Event<HideEmoteTrayHandler> HideEmoteTrayEvent;
inline void FireHideEmoteTrayEvent() { HideEmoteTrayEvent.Raise(); }

using SetEmoteDisplayButtonActiveHandler = Handler<bool>;
inline constinit Event<SetEmoteDisplayButtonActiveHandler> SetEmoteDisplayButtonActiveEvent;
inline void FireSetEmoteDisplayButtonActiveEvent(bool active) {
  SetEmoteDisplayButtonActiveEvent.Raise(active);
}

using SetEmoteDisplayButtonInteractableHandler = Handler<bool>;
inline constinit Event<SetEmoteDisplayButtonInteractableHandler> SetEmoteDisplayButtonInteractableEvent;
inline void FireSetEmoteDisplayButtonInteractableEvent(bool isInteractable) {
  SetEmoteDisplayButtonInteractableEvent.Raise(isInteractable);
}

using SetEmoteSlotInteractableHandler = Handler<bool>;
inline constinit Event<SetEmoteSlotInteractableHandler> SetEmoteSlotInteractableEvent;
inline void FireSetEmoteSlotInteractableEvent(bool isInteractable) {
  SetEmoteSlotInteractableEvent.Raise(isInteractable);
}

// --- The player's deck of emotes: edited by swapping one of the collection in
using EnterEmoteRosterEditModeHandler = Handler<>;
inline constinit Event<EnterEmoteRosterEditModeHandler> EnterEmoteRosterEditMode;
inline void FireEnterEmoteRosterEditMode() { EnterEmoteRosterEditMode.Raise(); }

using ExitEmoteRosterEditModeHandler = Handler<bool>;
inline constinit Event<ExitEmoteRosterEditModeHandler> ExitEmoteRosterEditMode;
inline void FireExitEmoteRosterEditMode(bool playAnimation) { ExitEmoteRosterEditMode.Raise(playAnimation); }

using HighlightEmoteIconHandler = Handler<const Ptr<EmoteData>&>;
inline constinit Event<HighlightEmoteIconHandler> HighlightEmoteIcon;
inline void FireHighlightEmoteIcon(const Ptr<EmoteData>& emote) { HighlightEmoteIcon.Raise(emote); }

using StartEmoteSwapHandler = Handler<const Ptr<EmoteData>&>;
inline constinit Event<StartEmoteSwapHandler> StartEmoteSwap;
inline void FireStartEmoteSwap(const Ptr<EmoteData>& emote) { StartEmoteSwap.Raise(emote); }

// Here and in SwapEmoteIn, first the one that comes into the deck, then the one that leaves it.
using SwapEmoteOutHandler = Handler<const Ptr<EmoteData>&, const Ptr<EmoteData>&>;
inline constinit Event<SwapEmoteOutHandler> SwapEmoteOut;
inline void FireSwapEmoteOut(const Ptr<EmoteData>& outEmote, const Ptr<EmoteData>& inEmote) {
  SwapEmoteOut.Raise(outEmote, inEmote);
}

using SwapEmoteInHandler = Handler<const Ptr<EmoteData>&, const Ptr<EmoteData>&>;
inline constinit Event<SwapEmoteInHandler> SwapEmoteIn;
inline void FireSwapEmoteIn(const Ptr<EmoteData>& outEmote, const Ptr<EmoteData>& inEmote) {
  SwapEmoteIn.Raise(outEmote, inEmote);
}

using EndEmoteSwapHandler = Handler<const Ptr<EmoteData>&, const Ptr<EmoteData>&>;
inline constinit Event<EndEmoteSwapHandler> EndEmoteSwap;
inline void FireEndEmoteSwap(const Ptr<EmoteData>& outEmote, const Ptr<EmoteData>& inEmote) {
  EndEmoteSwap.Raise(outEmote, inEmote);
}

using CancelEmoteSwapHandler = Handler<>;
inline constinit Event<CancelEmoteSwapHandler> CancelEmoteSwap;
inline void FireCancelEmoteSwap() { CancelEmoteSwap.Raise(); }

// --- Emotes that the player owns
using ReloadEmoteRosterHandler = Handler<>;
inline constinit Event<ReloadEmoteRosterHandler> ReloadEmoteRoster;
inline void FireReloadEmoteRoster() { ReloadEmoteRoster.Raise(); }

using PlayNewEmoteSfxHandler = Handler<const Ptr<AudioEvent>&>;
inline constinit Event<PlayNewEmoteSfxHandler> PlayNewEmoteSfx;
inline void FirePlayNewEmoteSfx(const Ptr<AudioEvent>& sound) { PlayNewEmoteSfx.Raise(sound); }

using EmoteDeckRetrievedHandler = Handler<const Ptr<GetEmoteDeck_Response>&>;
inline constinit Event<EmoteDeckRetrievedHandler> EmoteDeckRetrieved;
inline void FireEmoteDeckRetrieved(const Ptr<GetEmoteDeck_Response>& response) {
  EmoteDeckRetrieved.Raise(response);
}

using UpdateEmoteDeckHandler = Handler<const Ptr<UpdateEmoteDeck_Response>&>;
inline constinit Event<UpdateEmoteDeckHandler> UpdateEmoteDeckDone;
inline void FireUpdateEmoteDeckDone(const Ptr<UpdateEmoteDeck_Response>& response) {
  UpdateEmoteDeckDone.Raise(response);
}

}  // namespace Zal::EventDelegate
