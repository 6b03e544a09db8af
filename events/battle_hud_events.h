// What the battle's interface shows: banners, bars, points and texts.
#pragma once
#include "battle/forward.h"
#include "commands/forward.h"
#include "events/event.h"

namespace Zal::EventDelegate {

// --- All of it, or parts, shown, hidden or locked
using ShowBattleUiHandler = Handler<>;
// Takes no argument, although hiding does. A handler that must know whether the top bar had gone
// too has to remember it from HideBattleUi.
inline constinit Event<ShowBattleUiHandler> ShowBattleUi;
inline void FireShowBattleUi() { ShowBattleUi.Raise(); }

using HideBattleUiHandler = Handler<bool>;
// false asks to leave the top bar on screen while the rest goes.
inline constinit Event<HideBattleUiHandler> HideBattleUi;
inline void FireHideBattleUi(bool hideTopBar) { HideBattleUi.Raise(hideTopBar); }

using LockForWaitingOpponentHandler = Handler<>;
// Lock and unlock carry neither a count nor an owner. If two places lock and one unlocks, the
// events alone do not show that a lock is still wanted.
inline constinit Event<LockForWaitingOpponentHandler> LockForWaitingOpponent;
inline void FireLockForWaitingOpponent() { LockForWaitingOpponent.Raise(); }

using UnlockForWaitingOpponentHandler = Handler<>;
inline constinit Event<UnlockForWaitingOpponentHandler> UnlockForWaitingOpponent;
inline void FireUnlockForWaitingOpponent() { UnlockForWaitingOpponent.Raise(); }

using LockCardsBattleUiHandler = Handler<>;
// Speaks of cards, while the unlock below speaks of ability slots. Neither says which card or slot
// is meant, so both address them as a group.
inline constinit Event<LockCardsBattleUiHandler> LockCardsBattleUi;
inline void FireLockCardsBattleUi() { LockCardsBattleUi.Raise(); }

using UnlockAbilitySlotsUiHandler = Handler<>;
inline constinit Event<UnlockAbilitySlotsUiHandler> UnlockAbilitySlotsUi;
inline void FireUnlockAbilitySlotsUi() { UnlockAbilitySlotsUi.Raise(); }

using SwapPreventedHudViewUiHandler = Handler<>;
// Names no unit. SwitchPreventedEvent among the playback events has the unit's id, for handlers
// that need it.
inline constinit Event<SwapPreventedHudViewUiHandler> SwapPreventedHudViewUi;
inline void FireSwapPreventedHudViewUi() { SwapPreventedHudViewUi.Raise(); }

using ShowDinoIdentifierHandler = Handler<int32_t>;
inline constinit Event<ShowDinoIdentifierHandler> ShowDinoIdentifierEvent;
inline void FireShowDinoIdentifierEvent(int32_t unitId) { ShowDinoIdentifierEvent.Raise(unitId); }

using OnShowCatchingUpBannerHandler = Handler<>;
// Here On belongs to the event, and the function is FireShowCatchingUpBanner. It is the other way
// round with OnUpdatePoints below, where On marks the function.
inline constinit Event<OnShowCatchingUpBannerHandler> OnShowCatchingUpBanner;
inline void FireShowCatchingUpBanner() { OnShowCatchingUpBanner.Raise(); }

using OnHideCatchingUpBannerHandler = Handler<>;
inline constinit Event<OnHideCatchingUpBannerHandler> OnHideCatchingUpBanner;
inline void FireHideCatchingUpBanner() { OnHideCatchingUpBanner.Raise(); }

// --- The top of the interface
using ShowBattleTopHudHandler = Handler<>;
inline constinit Event<ShowBattleTopHudHandler> ShowBattleTopHud;
inline void FireShowBattleTopHud() { ShowBattleTopHud.Raise(); }

using ShowDisableBattleTopHudHandler = Handler<>;
// Has its own counterpart in HideDisableBattleTopHud. ShowBattleTopHud is a separate event, and
// raising it does not raise that one.
inline constinit Event<ShowDisableBattleTopHudHandler> ShowDisableBattleTopHud;
inline void FireShowDisableBattleTopHud() { ShowDisableBattleTopHud.Raise(); }

using HideDisableBattleTopHudHandler = Handler<>;
inline constinit Event<HideDisableBattleTopHudHandler> HideDisableBattleTopHud;
inline void FireHideDisableBattleTopHud() { HideDisableBattleTopHud.Raise(); }

using UpdateMatchPlayerProfileHandler = Handler<int64_t, const std::string&, const std::string&, int64_t>;
// The two strings have the same type, as do the two numbers at the ends, so an exchange within
// either pair compiles. The order is account, name, picture, icon.
inline constinit Event<UpdateMatchPlayerProfileHandler> UpdateMatchPlayerProfile;
inline void FireUpdateMatchPlayerProfile(int64_t accountId, const std::string& profileName,
                                         const std::string& pictureUrl, int64_t gamerIcon) {
  UpdateMatchPlayerProfile.Raise(accountId, profileName, pictureUrl, gamerIcon);
}

// --- The banner of each seat, with the kind of its action, and the ability's index or the id of the unit that is swapped
using ShowEmptyBannerHandler = Handler<int64_t>;
// The empty banner has no hide event here, unlike the ready, active and deactive ones.
inline constinit Event<ShowEmptyBannerHandler> ShowEmptyBannerEvent;
inline void FireShowEmptyBanner(int64_t playerSeatId) { ShowEmptyBannerEvent.Raise(playerSeatId); }

using ShowReadyBannerHandler = Handler<int64_t, BannerAction, int32_t>;
// A handler has to look at action before it uses id: the same 2 can be an ability's index or a
// unit's id.
inline constinit Event<ShowReadyBannerHandler> ShowReadyBannerEvent;
inline void FireShowReadyBanner(int64_t playerSeatId, BannerAction action, int32_t id) {
  ShowReadyBannerEvent.Raise(playerSeatId, action, id);
}

using HideReadyBannerHandler = Handler<int64_t>;
// Hiding names the seat alone, without the action or id that was shown, so a handler that needs
// them has to keep them from the show event.
inline constinit Event<HideReadyBannerHandler> HideReadyBannerEvent;
inline void FireHideReadyBanner(int64_t playerSeatId) { HideReadyBannerEvent.Raise(playerSeatId); }

using ShowActiveBannerHandler = Handler<int64_t, BannerAction, int32_t>;
// Ready, active and deactive banners share this signature. The state lies in the choice of event,
// not in an argument, so a raise of the wrong one compiles.
inline constinit Event<ShowActiveBannerHandler> ShowActiveBannerEvent;
inline void FireShowActiveBanner(int64_t playerSeatId, BannerAction action, int32_t id) {
  ShowActiveBannerEvent.Raise(playerSeatId, action, id);
}

using HideActiveBannerHandler = Handler<int64_t>;
inline constinit Event<HideActiveBannerHandler> HideActiveBannerEvent;
inline void FireHideActiveBanner(int64_t playerSeatId) { HideActiveBannerEvent.Raise(playerSeatId); }

using ShowDeactiveBannerHandler = Handler<int64_t, BannerAction, int32_t>;
// Each state has its own show and hide, and the wrapper raises just this one event. A caller that
// moves a seat from active to deactive has to raise HideActiveBanner itself if the old banner must
// go.
inline constinit Event<ShowDeactiveBannerHandler> ShowDeactiveBannerEvent;
inline void FireShowDeactiveBanner(int64_t playerSeatId, BannerAction action, int32_t id) {
  ShowDeactiveBannerEvent.Raise(playerSeatId, action, id);
}

using HideDeactiveBannerHandler = Handler<int64_t>;
inline constinit Event<HideDeactiveBannerHandler> HideDeactiveBannerEvent;
inline void FireHideDeactiveBanner(int64_t playerSeatId) { HideDeactiveBannerEvent.Raise(playerSeatId); }

using ShowPassiveBannerHandler = Handler<int64_t, int32_t, const std::string&>;
// Takes an ability's id, where the banners above take its index, and no BannerAction. The GUID is
// handed on as it came, even if it is empty.
inline constinit Event<ShowPassiveBannerHandler> ShowPassiveBanner;
inline void FireShowPassiveBanner(int64_t playerSeatId, int32_t abilityId,
                                  const std::string& reactivePassiveGuid) {
  ShowPassiveBanner.Raise(playerSeatId, abilityId, reactivePassiveGuid);
}

using ShowRevengeBannerHandler = Handler<int64_t, int32_t>;
// The seat has 64 bits and the ability 32. In the wrong order the seat would be narrowed to 32
// bits, which C++ allows in a call.
inline constinit Event<ShowRevengeBannerHandler> ShowRevengeBanner;
inline void FireShowRevengeBanner(int64_t playerSeatId, int32_t abilityId) {
  ShowRevengeBanner.Raise(playerSeatId, abilityId);
}

// --- The order of turns, and the bar of a raid's boss
using InitiativeBarCardClickedHandler = Handler<const Ref<Unit>&>;
// Hands over the Unit and not its id, so a handler needs no lookup. The wrapper does not test the
// reference for null.
inline constinit Event<InitiativeBarCardClickedHandler> InitiativeBarCardClickedEvent;
inline void FireInitiativeBarCardClickedEvent(const Ref<Unit>& unit) {
  InitiativeBarCardClickedEvent.Raise(unit);
}

using InitiativeBarCardHoldHandler = Handler<const Ref<Unit>&>;
// Same argument as a click, but its own event: a handler for both gestures has to be attached to
// both, and cannot tell them apart by what it receives.
inline constinit Event<InitiativeBarCardHoldHandler> InitiativeBarCardHoldEvent;
inline void FireInitiativeBarCardHoldEvent(const Ref<Unit>& unit) { InitiativeBarCardHoldEvent.Raise(unit); }

using RaidTopBarInstantiatedHandler = Handler<>;
// Says that the bar exists but does not hand it over, so a listener that wants to work on it has
// to get it some other way.
inline constinit Event<RaidTopBarInstantiatedHandler> RaidTopBarInstantiatedEvent;
inline void FireRaidTopBarInstantiated() { RaidTopBarInstantiatedEvent.Raise(); }

using RaidTopBarClickedHandler = Handler<const Ref<Unit>&>;
inline constinit Event<RaidTopBarClickedHandler> RaidTopBarClickedEvent;
inline void FireRaidTopBarClickedEvent(const Ref<Unit>& unit) { RaidTopBarClickedEvent.Raise(unit); }

// --- Victory points: set, then shown once their icon has flown to the score. How many are needed, only the match knows
using InitializeBattlePointsHandler = Handler<int32_t, int32_t, int32_t>;
// Three int32_t in a row, so a wrong order compiles. OnInitializeBattlePoints(1, 0, 5) gives team
// 1 a score of 0 out of 5.
inline constinit Event<InitializeBattlePointsHandler> InitializeBattlePoints;
inline void OnInitializeBattlePoints(int32_t teamIndex, int32_t points, int32_t pointsNeeded) {
  InitializeBattlePoints.Raise(teamIndex, points, pointsNeeded);
}

using UpdatePointsHandler = Handler<int32_t, int32_t, int32_t>;
// pointsNeeded comes again with the new score, so a handler can draw both from this raise without
// having kept the first one.
inline constinit Event<UpdatePointsHandler> UpdatePoints;
inline void OnUpdatePoints(int32_t teamIndex, int32_t points, int32_t pointsNeeded) {
  UpdatePoints.Raise(teamIndex, points, pointsNeeded);
}

using PostUpdatePointsHandler = Handler<int32_t, int32_t>;
// Lacks pointsNeeded. A handler that shows the score against its target has to keep the number
// from one of the two events above. Raised too early, this would change the score before the icon
// gets there.
inline constinit Event<PostUpdatePointsHandler> PostUpdatePoints;
inline void OnPostUpdatePoints(int32_t teamIndex, int32_t points) {
  PostUpdatePoints.Raise(teamIndex, points);
}

// --- Texts that rise over a unit
using GenerateDamageTextHandler = Handler<int32_t, int32_t, bool, bool>;
// The amount stands before the unit, and both are int32_t. FireGenerateDamageText(120, 7, true,
// false) shows 120 over unit 7 as a critical hit that is no sacrifice; with the first two
// exchanged it would show 7 over unit 120.
inline constinit Event<GenerateDamageTextHandler> GenerateDamageText;
inline void FireGenerateDamageText(int32_t amount, int32_t unitId, bool isCritical, bool isSacrifice) {
  GenerateDamageText.Raise(amount, unitId, isCritical, isSacrifice);
}

using GenerateHealingTextHandler = Handler<int32_t, int32_t>;
// Amount first, as with damage. It is not checked, so zero goes out like other values and a
// handler that wants no text for it has to filter it.
inline constinit Event<GenerateHealingTextHandler> GenerateHealingText;
inline void FireGenerateHealingText(int32_t amount, int32_t unitId) {
  GenerateHealingText.Raise(amount, unitId);
}

using GenerateEffectTextHandler = Handler<const Ptr<BattleEffect>&, int32_t>;
// The effect comes before the unit, the reverse of TriggerAddEffectVfx. The types differ, so a
// wrong order normally fails to compile.
inline constinit Event<GenerateEffectTextHandler> GenerateEffectText;
inline void FireGenerateEffectText(const Ptr<BattleEffect>& effect, int32_t unitId) {
  GenerateEffectText.Raise(effect, unitId);
}

using GenerateSpeedBarTextHandler = Handler<SpeedBarTrigger, int32_t>;
inline constinit Event<GenerateSpeedBarTextHandler> GenerateSpeedBarText;
inline void FireGenerateSpeedBarText(SpeedBarTrigger trigger, int32_t unitId) {
  GenerateSpeedBarText.Raise(trigger, unitId);
}

using GenerateSwapTextHandler = Handler<int32_t>;
// Neither this nor GenerateNoRevengeText brings a text along: the handler picks the words by the
// event it is attached to.
inline constinit Event<GenerateSwapTextHandler> GenerateSwapText;
inline void FireGenerateSwapText(int32_t unitId) { GenerateSwapText.Raise(unitId); }

using GenerateNoRevengeTextHandler = Handler<int32_t>;
inline constinit Event<GenerateNoRevengeTextHandler> GenerateNoRevengeText;
inline void FireGenerateNoRevengeText(int32_t unitId) { GenerateNoRevengeText.Raise(unitId); }

// --- The intro: the sides face off, then the banner. Where there is a boss, the player's side comes one after the other
using StartMatchIntroHandler = Handler<>;
// The events of the intro carry no arguments, so a handler cannot see from one that it came at the
// wrong stage. Their order rests with the code that raises them.
inline constinit Event<StartMatchIntroHandler> StartMatchIntroEvent;
inline void FireStartMatchIntroEvent() { StartMatchIntroEvent.Raise(); }

using ShowFaceOffHandler = Handler<>;
// FaceOffAnimationDone is the answer to this. Attach to the answer before asking, because a
// handler with nothing to play may reply at once.
inline constinit Event<ShowFaceOffHandler> ShowFaceOff;
inline void FireShowFaceOff() { ShowFaceOff.Raise(); }

using FaceOffAnimationDoneHandler = Handler<>;
inline constinit Event<FaceOffAnimationDoneHandler> FaceOffAnimationDone;
inline void FireFaceOffAnimationDone() { FaceOffAnimationDone.Raise(); }

using StartShowPlayerCardsHandler = Handler<>;
inline constinit Event<StartShowPlayerCardsHandler> StartShowPlayerCards;
inline void FireStartShowPlayerCards() { StartShowPlayerCards.Raise(); }

using ShowNextFaceOffPlayerCardHandler = Handler<>;
// Brings on one card per raise without saying which, so the handler has to keep its own place in
// the row.
inline constinit Event<ShowNextFaceOffPlayerCardHandler> ShowNextFaceOffPlayerCard;
inline void FireShowNextFaceOffPlayerCard() { ShowNextFaceOffPlayerCard.Raise(); }

using FaceOffPlayerCardAnimationDoneHandler = Handler<>;
// Does not name the card either. Whoever steps through them should wait for this before raising
// ShowNextFaceOffPlayerCard again, or two raises cannot be matched to their cards.
inline constinit Event<FaceOffPlayerCardAnimationDoneHandler> FaceOffPlayerCardAnimationDone;
inline void FireFaceOffPlayerCardAnimationDone() { FaceOffPlayerCardAnimationDone.Raise(); }

using IntroAnimationDoneHandler = Handler<>;
// Stands for the end of the intro, not of the face-off, which reports through
// FaceOffAnimationDone.
inline constinit Event<IntroAnimationDoneHandler> IntroAnimationDone;
inline void FireIntroAnimationDone() { IntroAnimationDone.Raise(); }

// --- The vote to surrender a raid, and the one to try it again
using ShowPlayerVoteDoneHandler = Handler<>;
// Tells neither who voted nor how; the answers to votes travel in the response events below.
inline constinit Event<ShowPlayerVoteDoneHandler> ShowPlayerVoteDoneEvent;
inline void FireShowPlayerVoteDone() { ShowPlayerVoteDoneEvent.Raise(); }

// The banner that asks for the vote is in its place.
using ShowVoteTimerBannerDoneHandler = Handler<>;
inline constinit Event<ShowVoteTimerBannerDoneHandler> ShowVoteTimerBannerDoneEvent;
inline void FireShowVoteTimerBannerDone() { ShowVoteTimerBannerDoneEvent.Raise(); }

using GetVoteInProgressResultHandler = Handler<const Ptr<GetVoteInProgress_Response>&>;
// The function drops the Get of the event's name. A search for GetVoteInProgressResultEvent finds
// the raise below, but not the callers of the wrapper.
inline constinit Event<GetVoteInProgressResultHandler> GetVoteInProgressResultEvent;
inline void FireVoteInProgressResultEvent(const Ptr<GetVoteInProgress_Response>& response) {
  GetVoteInProgressResultEvent.Raise(response);
}

using SubmitVoteResultHandler = Handler<const Ptr<SubmitVote_Response>&>;
// The three vote events differ in the type of their response, so each handler gets its own kind
// and needs no test for it. The response itself goes out unchecked, null included.
inline constinit Event<SubmitVoteResultHandler> SubmitVoteResultEvent;
inline void FireSubmitVoteResultEvent(const Ptr<SubmitVote_Response>& response) {
  SubmitVoteResultEvent.Raise(response);
}

using VoteMessageResultHandler = Handler<const Ptr<Vote_Response>&>;
inline constinit Event<VoteMessageResultHandler> VoteMessageResultEvent;
inline void FireVoteMessageResultEvent(const Ptr<Vote_Response>& response) {
  VoteMessageResultEvent.Raise(response);
}

// --- System messages within a battle
using SendBattleSystemMessageHandler = Handler<int64_t>;
// Just the message's 64-bit id goes out, without text or sender.
inline constinit Event<SendBattleSystemMessageHandler> SendBattleSystemMessageEvent;
inline void FireSendBattleSystemMessageEvent(int64_t messageId) {
  SendBattleSystemMessageEvent.Raise(messageId);
}

using ReceiveBattleSystemMessageHandler = Handler<const Ptr<ReceiveBattleSystemMessage_Response>&>;
// Messages come in by two events with different response types, this one and
// ReceiveBattleSystemMessageOnCallBackEvent. A listener that wants both kinds has to attach to
// both.
inline constinit Event<ReceiveBattleSystemMessageHandler> ReceiveBattleSystemMessageEvent;
inline void FireReceiveBattleSystemMessageEvent(const Ptr<ReceiveBattleSystemMessage_Response>& response) {
  ReceiveBattleSystemMessageEvent.Raise(response);
}

using ReceiveBattleSystemMessageOnCallBackHandler =
    Handler<const Ptr<Broadcast_BattleSystemMessage_Response>&>;
inline constinit Event<ReceiveBattleSystemMessageOnCallBackHandler> ReceiveBattleSystemMessageOnCallBackEvent;
inline void FireReceiveBattleSystemMessageOnCallBackEvent(
    const Ptr<Broadcast_BattleSystemMessage_Response>& response) {
  ReceiveBattleSystemMessageOnCallBackEvent.Raise(response);
}

}  // namespace Zal::EventDelegate
