#include "events/emote_events.h"

namespace Zal::EventDelegate {

constinit Event<SendBattleEmoteHandler> SendBattleEmoteEvent;
constinit Event<SendBattleStartEmoteHandler> SendBattleStartEmoteEvent;
constinit Event<SendBattleEndEmoteHandler> SendBattleEndEmoteEvent;
constinit Event<FirstEmoteSentHandler> FirstEmoteSentEvent;
constinit Event<EmoteAnimEndedHandler> EmoteAnimEndedEvent;
constinit Event<ReceiveBattleEmoteHandler> ReceiveBattleEmoteEvent;
constinit Event<ReceiveOpponentBattleEmoteHandler> ReceiveOpponentBattleEmoteEvent;

constinit Event<BattleEmoteRateLimitHandler> BattleEmoteRateLimitEvent;
constinit Event<EmoteMuteChangedHandler> EmoteMuteChangedEvent;
constinit Event<SetEmoteOnCooldownHandler> SetEmoteOnCooldownEvent;

constinit Event<EmoteTrayVisibilityChangedHandler> EmoteTrayVisibilityChangedEvent;
constinit Event<HideEmoteTrayHandler> HideEmoteTrayEvent;
constinit Event<SetEmoteDisplayButtonActiveHandler> SetEmoteDisplayButtonActiveEvent;
constinit Event<SetEmoteDisplayButtonInteractableHandler> SetEmoteDisplayButtonInteractableEvent;
constinit Event<SetEmoteSlotInteractableHandler> SetEmoteSlotInteractableEvent;

constinit Event<EnterEmoteRosterEditModeHandler> EnterEmoteRosterEditMode;
constinit Event<ForceEmoteEditModeHandler> ForceEmoteEditMode;
constinit Event<ExitEmoteRosterEditModeHandler> ExitEmoteRosterEditMode;
constinit Event<HighlightEmoteIconHandler> HighlightEmoteIcon;
constinit Event<StartEmoteSwapHandler> StartEmoteSwap;
constinit Event<SwapEmoteOutHandler> SwapEmoteOut;
constinit Event<SwapEmoteInHandler> SwapEmoteIn;
constinit Event<EndEmoteSwapHandler> EndEmoteSwap;
constinit Event<CancelEmoteSwapHandler> CancelEmoteSwap;

constinit Event<ReloadEmoteRosterHandler> ReloadEmoteRoster;
constinit Event<PlayNewEmoteSfxHandler> PlayNewEmoteSfx;
constinit Event<EmoteDeckRetrievedHandler> EmoteDeckRetrieved;
constinit Event<UpdateEmoteDeckHandler> UpdateEmoteDeckDone;

}  // namespace Zal::EventDelegate
