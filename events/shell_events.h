// The interface around all screens: bars, loading screen, popups and typed texts.
#pragma once
#include "core/forward.h"
#include "data/records/forward.h"
#include "engine/core/object.h"
#include "events/event.h"
#include "events/forward.h"
#include "ui/forward.h"

namespace Zal::EventDelegate {

// The section to which the shop scrolls when its screen next opens; 0 when none was asked for.
extern ShopCategory RequestedShopCategory;

// --- The bottom bar
// Whoever hides it gives an id of its own, and shows it again with the same one.
using ShowBottomHudHandler = Handler<const std::string&>;
extern Event<ShowBottomHudHandler> ShowBottomHud;
inline void OnShowBottomHud(const std::string& blockerId = {}) { ShowBottomHud.Raise(blockerId); }

using HideBottomHudHandler = Handler<const std::string&>;
extern Event<HideBottomHudHandler> HideBottomHud;
inline void OnHideBottomHud(const std::string& blockerId = {}) { HideBottomHud.Raise(blockerId); }

using ToggleButtonBarHandler = Handler<bool>;
extern Event<ToggleButtonBarHandler> ToggleButtonBar;
inline void OnToggleButtonBar(bool state) { ToggleButtonBar.Raise(state); }

using BottomToggleValueChangedHandler = Handler<bool>;
extern Event<BottomToggleValueChangedHandler> BottomToggleValueChangedEvent;
inline void FireBottomToggleValueChangedEvent(bool isOn) { BottomToggleValueChangedEvent.Raise(isOn); }

// --- The top bar, its buttons and the currencies in it
using ShowTopHudHandler = Handler<>;
extern Event<ShowTopHudHandler> ShowTopHud;
inline void OnShowTopHud() { ShowTopHud.Raise(); }

using HideTopHudHandler = Handler<>;
extern Event<HideTopHudHandler> HideTopHud;
inline void OnHideTopHud() { HideTopHud.Raise(); }

using ShowTopButtonsHandler = Handler<>;
extern Event<ShowTopButtonsHandler> ShowTopButtons;
inline void FireShowTopButtons() { ShowTopButtons.Raise(); }

using HideTopButtonsHandler = Handler<>;
extern Event<HideTopButtonsHandler> HideTopButtons;
inline void FireHideTopButtons() { HideTopButtons.Raise(); }

using SetTopBarLayoutHandler = Handler<TopBarLayout, const Ptr<CreatureStaticData>&>;
extern Event<SetTopBarLayoutHandler> SetTopBarLayout;
inline void FireSetTopBarLayout(TopBarLayout layout, const Ptr<CreatureStaticData>& creature) {
  SetTopBarLayout.Raise(layout, creature);
}

using PlayCurrencyAnimHandler = Handler<const Ptr<CurrencyResourceData>&>;
extern Event<PlayCurrencyAnimHandler> PlayCurrencyAnim;
inline void FirePlayCurrencyAnim(const Ptr<CurrencyResourceData>& currency) {
  PlayCurrencyAnim.Raise(currency);
}

// --- To another screen of the main menu, or to a section of the shop
using SnapToElementHandler = Handler<int32_t, const std::string&>;
extern Event<SnapToElementHandler> SnapToElement;
inline void OnSnapToElement(int32_t index, const std::string& entryPointName) {
  SnapToElement.Raise(index, entryPointName);
}

using ScrollShopHandler = Handler<ShopCategory>;
extern Event<ScrollShopHandler> ScrollShop;
// Also remembered for a shop that is yet to open, see above.
void OnScrollShop(ShopCategory category);

// --- Features that are still locked, asked for all the same
using LockedBattleHandler = Handler<>;
extern Event<LockedBattleHandler> LockedBattleEvent;
inline void FireLockedBattleEvent() { LockedBattleEvent.Raise(); }

using LockedAEPsHandler = Handler<>;
extern Event<LockedAEPsHandler> LockedAEPsEvent;
inline void FireLockAEPsEvent() { LockedAEPsEvent.Raise(); }

// --- The loading screen, and input that is blocked everywhere
using LoadingScreenEventHandler = Handler<GameState>;
extern Event<LoadingScreenEventHandler> OnLoadingScreenStarted;
inline void FireLoadingScreenStarted(GameState state) { OnLoadingScreenStarted.Raise(state); }

using LoadingScreenCompletedHandler = Handler<>;
extern Event<LoadingScreenCompletedHandler> OnLoadingScreenCompleted;
inline void FireLoadingScreenCompleted() { OnLoadingScreenCompleted.Raise(); }

using BlockAllInputsChangedHandler = Handler<>;
extern Event<BlockAllInputsChangedHandler> BlockAllInputsChangedEvent;
inline void FireBlockAllInputsChanged() { BlockAllInputsChangedEvent.Raise(); }

// --- Popups by their id
using OpenPopupHandler = Handler<const std::string&>;
extern Event<OpenPopupHandler> OpenPopup;
inline void OnOpenPopup(const std::string& popupId) { OpenPopup.Raise(popupId); }

using PopupLoadedHandler = Handler<const std::string&>;
extern Event<PopupLoadedHandler> PopupLoaded;
inline void FirePopupLoaded(const std::string& popupId) { PopupLoaded.Raise(popupId); }

using ClosePopupHandler = Handler<const std::string&>;
extern Event<ClosePopupHandler> ClosePopup;
inline void OnClosePopup(const std::string& popupId) { ClosePopup.Raise(popupId); }

using CloseDialogHandler = Handler<>;
extern Event<CloseDialogHandler> CloseDialog;
inline void FireCloseDialog() { CloseDialog.Raise(); }

using CloseOkCancelHandler = Handler<>;
extern Event<CloseOkCancelHandler> CloseOkCancel;
inline void FireCloseOkCancel() { CloseOkCancel.Raise(); }

using StartEndPopupClosedHandler = Handler<>;
extern Event<StartEndPopupClosedHandler> StartEndPopupClosedEvent;
inline void FireStartEndPopupClosedEvent() { StartEndPopupClosedEvent.Raise(); }

using OpenWebLinkHandler = Handler<const Ptr<Parameters>&>;
extern Event<OpenWebLinkHandler> OpenWebLink;
inline void OnOpenWebLink(const Ptr<Parameters>& parameters) { OpenWebLink.Raise(parameters); }

// --- Dialogs whose text is typed letter by letter
using StartTypingTextHandler = Handler<const std::string&>;
extern Event<StartTypingTextHandler> StartTyping;
inline void FireStartTypingText(const std::string& text) { StartTyping.Raise(text); }

using TypingEndedHandler = Handler<>;
extern Event<TypingEndedHandler> TypingTextEnded;
inline void FireTypingEnded() { TypingTextEnded.Raise(); }

// --- Toasters at the top, and the player's answer to the question how the game pleases
// Tells the player that something failed, by the key of its text: for code that stands below the interface.
using ShowErrorToasterHandler = Handler<const std::string&>;
extern Event<ShowErrorToasterHandler> ShowErrorToaster;
inline void FireShowErrorToaster(const std::string& textKey) { ShowErrorToaster.Raise(textKey); }

using ToasterTopNotificationCompletedHandler = Handler<>;
extern Event<ToasterTopNotificationCompletedHandler> OnToasterTopNotificationCompleted;
inline void FireToasterTopNotificationCompleted() { OnToasterTopNotificationCompleted.Raise(); }

using AcceptRateThisAppHandler = Handler<RateAnswer>;
extern Event<AcceptRateThisAppHandler> AcceptRateThisApp;
inline void FireAcceptRateThisAppEvent(RateAnswer answer) { AcceptRateThisApp.Raise(answer); }

// --- Several features unlocked at once
using OpenMultiUnlockPopupHandler = Handler<>;
extern Event<OpenMultiUnlockPopupHandler> OpenMultiUnlockPopup;
inline void FireOpenMultiUnlockPopup() { OpenMultiUnlockPopup.Raise(); }

using CloseMultiUnlockPopupHandler = Handler<>;
extern Event<CloseMultiUnlockPopupHandler> CloseMultiUnlockPopup;
inline void FireCloseMultiUnlockPopup() { CloseMultiUnlockPopup.Raise(); }

// --- Scroll views within scroll views, and the scroll bar beside them
using SetScrollBarPositionHandler = Handler<>;
extern Event<SetScrollBarPositionHandler> SetScrollBarPositionEvent;
inline void FireSetScrollBarPositionEvent() { SetScrollBarPositionEvent.Raise(); }

using SetScrollBarVisibilityHandler = Handler<bool>;
extern Event<SetScrollBarVisibilityHandler> SetScrollBarVisibilityEvent;
inline void FireSetScrollBarVisibilityEvent(bool isVisible) { SetScrollBarVisibilityEvent.Raise(isVisible); }

using EnableScrollBarOnSortingHandler = Handler<bool>;
extern Event<EnableScrollBarOnSortingHandler> EnableScrollBarOnSortingEvent;
inline void FireEnableScrollBarOnSortingEvent(bool enable) { EnableScrollBarOnSortingEvent.Raise(enable); }

// --- Fonts follow the language
using FontChangeHandler = Handler<>;
extern Event<FontChangeHandler> FontChange;
inline void FireFontChanged() { FontChange.Raise(); }

using PreloadFontHandler = Handler<>;
extern Event<PreloadFontHandler> PreloadFont;
inline void FirePreloadFont() { PreloadFont.Raise(); }

// --- Sprite sheets that have played all their loops
using SpriteAnimationLoopIsDoneHandler = Handler<>;
extern Event<SpriteAnimationLoopIsDoneHandler> SpriteAnimationLoopIsDone;
inline void FireSpriteAnimationLoopIsDone() { SpriteAnimationLoopIsDone.Raise(); }

// --- A file from the content network, or the failure to get it
// Each listener looks for its own file name.
using OnAssetLoadedHandler = Handler<bool, const std::string&, const Ptr<Engine::Object>&>;
extern Event<OnAssetLoadedHandler> OnAssetLoaded;
inline void FireOnAssetLoaded(bool success, const std::string& fileName, const Ptr<Engine::Object>& asset) {
  OnAssetLoaded.Raise(success, fileName, asset);
}

}  // namespace Zal::EventDelegate
