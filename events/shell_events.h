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
// Whoever hides it gives an id of its own, and shows it again with the same one. Without an id, anybody's showing ends it.
using ShowBottomHudHandler = Handler<const std::string&>;
inline constinit Event<ShowBottomHudHandler> ShowBottomHud;
inline void OnShowBottomHud(const std::string& blockerId = {}) { ShowBottomHud.Raise(blockerId); }

using HideBottomHudHandler = Handler<const std::string&>;
inline constinit Event<HideBottomHudHandler> HideBottomHud;
inline void OnHideBottomHud(const std::string& blockerId = {}) { HideBottomHud.Raise(blockerId); }

using ToggleButtonBarHandler = Handler<bool>;
inline constinit Event<ToggleButtonBarHandler> ToggleButtonBar;
inline void OnToggleButtonBar(bool state) { ToggleButtonBar.Raise(state); }

using BottomToggleValueChangedHandler = Handler<bool>;
inline constinit Event<BottomToggleValueChangedHandler> BottomToggleValueChangedEvent;
inline void FireBottomToggleValueChangedEvent(bool isOn) { BottomToggleValueChangedEvent.Raise(isOn); }

// --- The top bar, its buttons and the currencies in it
using ShowTopHudHandler = Handler<>;
inline constinit Event<ShowTopHudHandler> ShowTopHud;
inline void OnShowTopHud() { ShowTopHud.Raise(); }

using HideTopHudHandler = Handler<>;
inline constinit Event<HideTopHudHandler> HideTopHud;
inline void OnHideTopHud() { HideTopHud.Raise(); }

using ShowTopButtonsHandler = Handler<>;
inline constinit Event<ShowTopButtonsHandler> ShowTopButtons;
inline void FireShowTopButtons() { ShowTopButtons.Raise(); }

using HideTopButtonsHandler = Handler<>;
inline constinit Event<HideTopButtonsHandler> HideTopButtons;
inline void FireHideTopButtons() { HideTopButtons.Raise(); }

using SetTopBarLayoutHandler = Handler<TopBarLayout, const Ptr<CreatureStaticData>&>;
inline constinit Event<SetTopBarLayoutHandler> SetTopBarLayout;
inline void FireSetTopBarLayout(TopBarLayout layout, const Ptr<CreatureStaticData>& creature) {
  SetTopBarLayout.Raise(layout, creature);
}

using PlayCurrencyAnimHandler = Handler<const Ptr<CurrencyResourceData>&>;
inline constinit Event<PlayCurrencyAnimHandler> PlayCurrencyAnim;
inline void FirePlayCurrencyAnim(const Ptr<CurrencyResourceData>& currency) {
  PlayCurrencyAnim.Raise(currency);
}

// --- To another screen of the main menu, or to a section of the shop
using SnapToElementHandler = Handler<int32_t, const std::string&>;
inline constinit Event<SnapToElementHandler> SnapToElement;
inline void OnSnapToElement(int32_t index, const std::string& entryPointName) {
  SnapToElement.Raise(index, entryPointName);
}

using ScrollShopHandler = Handler<ShopCategory>;
inline constinit Event<ScrollShopHandler> ScrollShop;
// Also remembered for a shop that is yet to open, see above.
void OnScrollShop(ShopCategory category);

// --- Features that are still locked, asked for all the same
using LockedBattleHandler = Handler<>;
inline constinit Event<LockedBattleHandler> LockedBattleEvent;
inline void FireLockedBattleEvent() { LockedBattleEvent.Raise(); }

using LockedAEPsHandler = Handler<>;
inline constinit Event<LockedAEPsHandler> LockedAEPsEvent;
inline void FireLockAEPsEvent() { LockedAEPsEvent.Raise(); }

// --- The loading screen, and input that is blocked everywhere
using LoadingScreenEventHandler = Handler<GameState>;
inline constinit Event<LoadingScreenEventHandler> OnLoadingScreenStarted;
inline void FireLoadingScreenStarted(GameState state) { OnLoadingScreenStarted.Raise(state); }

using LoadingScreenCompletedHandler = Handler<>;
inline constinit Event<LoadingScreenCompletedHandler> OnLoadingScreenCompleted;
inline void FireLoadingScreenCompleted() { OnLoadingScreenCompleted.Raise(); }

using BlockAllInputsChangedHandler = Handler<>;
inline constinit Event<BlockAllInputsChangedHandler> BlockAllInputsChangedEvent;
inline void FireBlockAllInputsChanged() { BlockAllInputsChangedEvent.Raise(); }

// --- Popups by their id
using OpenPopupHandler = Handler<const std::string&>;
inline constinit Event<OpenPopupHandler> OpenPopup;
inline void OnOpenPopup(const std::string& popupId) { OpenPopup.Raise(popupId); }

using PopupLoadedHandler = Handler<const std::string&>;
inline constinit Event<PopupLoadedHandler> PopupLoaded;
inline void FirePopupLoaded(const std::string& popupId) { PopupLoaded.Raise(popupId); }

using ClosePopupHandler = Handler<const std::string&>;
inline constinit Event<ClosePopupHandler> ClosePopup;
inline void OnClosePopup(const std::string& popupId) { ClosePopup.Raise(popupId); }

using StartEndPopupClosedHandler = Handler<>;
inline constinit Event<StartEndPopupClosedHandler> StartEndPopupClosedEvent;
inline void FireStartEndPopupClosedEvent() { StartEndPopupClosedEvent.Raise(); }

// --- Dialogs whose text is typed letter by letter
using StartTypingTextHandler = Handler<const std::string&>;
inline constinit Event<StartTypingTextHandler> StartTyping;
inline void FireStartTypingText(const std::string& text) { StartTyping.Raise(text); }

using TypingEndedHandler = Handler<>;
inline constinit Event<TypingEndedHandler> TypingTextEnded;
inline void FireTypingEnded() { TypingTextEnded.Raise(); }

// --- Toasters at the top, and the player's answer to the question how the game pleases
// Tells the player that something failed, by the key of its text: for code that stands below the interface.
using ShowErrorToasterHandler = Handler<const std::string&>;
inline constinit Event<ShowErrorToasterHandler> ShowErrorToaster;
inline void FireShowErrorToaster(const std::string& textKey) { ShowErrorToaster.Raise(textKey); }
// "That didn't work. Please try again."
inline void TellFailure() { FireShowErrorToaster("IDS_GENERIC_FAIL_ERROR"); }

using ToasterTopNotificationCompletedHandler = Handler<>;
inline constinit Event<ToasterTopNotificationCompletedHandler> OnToasterTopNotificationCompleted;
inline void FireToasterTopNotificationCompleted() { OnToasterTopNotificationCompleted.Raise(); }

using AcceptRateThisAppHandler = Handler<RateAnswer>;
inline constinit Event<AcceptRateThisAppHandler> AcceptRateThisApp;
inline void FireAcceptRateThisAppEvent(RateAnswer answer) { AcceptRateThisApp.Raise(answer); }

// --- Several features unlocked at once
using OpenMultiUnlockPopupHandler = Handler<>;
inline constinit Event<OpenMultiUnlockPopupHandler> OpenMultiUnlockPopup;
inline void FireOpenMultiUnlockPopup() { OpenMultiUnlockPopup.Raise(); }

using CloseMultiUnlockPopupHandler = Handler<>;
inline constinit Event<CloseMultiUnlockPopupHandler> CloseMultiUnlockPopup;
inline void FireCloseMultiUnlockPopup() { CloseMultiUnlockPopup.Raise(); }

// --- Scroll views within scroll views, and the scroll bar beside them
using SetScrollBarPositionHandler = Handler<>;
inline constinit Event<SetScrollBarPositionHandler> SetScrollBarPositionEvent;
inline void FireSetScrollBarPositionEvent() { SetScrollBarPositionEvent.Raise(); }

using SetScrollBarVisibilityHandler = Handler<bool>;
inline constinit Event<SetScrollBarVisibilityHandler> SetScrollBarVisibilityEvent;
inline void FireSetScrollBarVisibilityEvent(bool isVisible) { SetScrollBarVisibilityEvent.Raise(isVisible); }

using EnableScrollBarOnSortingHandler = Handler<bool>;
inline constinit Event<EnableScrollBarOnSortingHandler> EnableScrollBarOnSortingEvent;
inline void FireEnableScrollBarOnSortingEvent(bool enable) { EnableScrollBarOnSortingEvent.Raise(enable); }

// --- Fonts follow the language
using FontChangeHandler = Handler<>;
inline constinit Event<FontChangeHandler> FontChange;
inline void FireFontChanged() { FontChange.Raise(); }

using PreloadFontHandler = Handler<>;
inline constinit Event<PreloadFontHandler> PreloadFont;
inline void FirePreloadFont() { PreloadFont.Raise(); }

// --- Sprite sheets that have played all their loops
using SpriteAnimationLoopIsDoneHandler = Handler<>;
inline constinit Event<SpriteAnimationLoopIsDoneHandler> SpriteAnimationLoopIsDone;
inline void FireSpriteAnimationLoopIsDone() { SpriteAnimationLoopIsDone.Raise(); }

// --- A file from the content network, or the failure to get it
// Each listener looks for its own file name.
using OnAssetLoadedHandler = Handler<bool, const std::string&, const Ptr<Engine::Object>&>;
inline constinit Event<OnAssetLoadedHandler> OnAssetLoaded;
inline void FireOnAssetLoaded(bool success, const std::string& fileName, const Ptr<Engine::Object>& asset) {
  OnAssetLoaded.Raise(success, fileName, asset);
}

}  // namespace Zal::EventDelegate
