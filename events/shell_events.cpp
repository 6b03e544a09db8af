#include "events/shell_events.h"

namespace Zal::EventDelegate {

constinit Event<ShowBottomHudHandler> ShowBottomHud;
constinit Event<HideBottomHudHandler> HideBottomHud;
constinit Event<ToggleButtonBarHandler> ToggleButtonBar;
constinit Event<BottomToggleValueChangedHandler> BottomToggleValueChangedEvent;

constinit Event<ShowTopHudHandler> ShowTopHud;
constinit Event<HideTopHudHandler> HideTopHud;
constinit Event<ShowTopButtonsHandler> ShowTopButtons;
constinit Event<HideTopButtonsHandler> HideTopButtons;
constinit Event<SetTopBarLayoutHandler> SetTopBarLayout;
constinit Event<PlayCurrencyAnimHandler> PlayCurrencyAnim;

constinit Event<SnapToElementHandler> SnapToElement;
constinit Event<ScrollShopHandler> ScrollShop;

constinit Event<LockedBattleHandler> LockedBattleEvent;
constinit Event<LockedAEPsHandler> LockedAEPsEvent;

constinit Event<LoadingScreenEventHandler> OnLoadingScreenStarted;
constinit Event<LoadingScreenCompletedHandler> OnLoadingScreenCompleted;
constinit Event<BlockAllInputsChangedHandler> BlockAllInputsChangedEvent;

constinit Event<OpenPopupHandler> OpenPopup;
constinit Event<PopupLoadedHandler> PopupLoaded;
constinit Event<ClosePopupHandler> ClosePopup;
constinit Event<CloseDialogHandler> CloseDialog;
constinit Event<CloseOkCancelHandler> CloseOkCancel;
constinit Event<StartEndPopupClosedHandler> StartEndPopupClosedEvent;
constinit Event<OpenWebLinkHandler> OpenWebLink;

constinit Event<StartTypingTextHandler> StartTyping;
constinit Event<TypingEndedHandler> TypingTextEnded;

constinit Event<ShowErrorToasterHandler> ShowErrorToaster;
constinit Event<ToasterTopNotificationCompletedHandler> OnToasterTopNotificationCompleted;
constinit Event<AcceptRateThisAppHandler> AcceptRateThisApp;

constinit Event<OpenMultiUnlockPopupHandler> OpenMultiUnlockPopup;
constinit Event<CloseMultiUnlockPopupHandler> CloseMultiUnlockPopup;

constinit Event<SetScrollBarPositionHandler> SetScrollBarPositionEvent;
constinit Event<SetScrollBarVisibilityHandler> SetScrollBarVisibilityEvent;
constinit Event<EnableScrollBarOnSortingHandler> EnableScrollBarOnSortingEvent;

constinit Event<FontChangeHandler> FontChange;
constinit Event<PreloadFontHandler> PreloadFont;

constinit Event<SpriteAnimationLoopIsDoneHandler> SpriteAnimationLoopIsDone;

constinit Event<OnAssetLoadedHandler> OnAssetLoaded;

constinit ShopCategory RequestedShopCategory{};

void OnScrollShop(ShopCategory category) {
  RequestedShopCategory = category;
  ScrollShop.Raise(category);
}

}  // namespace Zal::EventDelegate
