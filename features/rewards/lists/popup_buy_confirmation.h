// Shows one thing of the store with its price, and asks whether the player buys it; or one reward, only to look at. It
// buys nothing itself: whoever opens it does so once the player has confirmed.
#pragma once
#include "data/records/store/store_item_object.h"
#include "ui/popups/popup.h"
#include "ui/shell/input_block.h"
#include "ui/widgets/previews/resource_preview_loader.h"
#include "ui/widgets/price_button.h"
#include "ui/widgets/timer.h"

namespace Zal {

class PopupBuyConfirmation : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupResourcePreview";

  // --- What callers pass
  static constexpr Key<bool> IS_PURCHASABLE = "purchasable";
  static constexpr Key<float> TIMER = "timer";  // seconds; may be missing
  // To buy it
  static constexpr Key<Ptr<StoreItemObject>> STORE_ITEM = "store_item";
  static constexpr Key<Callback<>> CALLBACK_OK = "ok_callback", CALLBACK_CANCEL = "cancel_callback";
  // Of a special offer; both may be missing
  static constexpr Key<std::string> OFFER_TEXT = "offer_text";      // what is special about it
  static constexpr Key<int64_t> REMAINING_PURCHASES = "remaining";  // how many the player can have
  // To look at it
  static constexpr Key<std::optional<RewardItemValue>> FREE_REWARD = "free_reward";

  // Nothing opens, and the log tells why, without what is needed, or when the price can't be paid by anybody.
  static void OpenPopup(const Engine::Ptr<Parameters>& parameters);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;
  void ShowItem(const StoreItemObject& item);
  void ShowReward(const RewardItemValue& reward);

  Ref<Text> _title;
  Ref<Timer> _timerText;
  Ref<RewardPreviewLoader> _icon;
  Ref<Text> _rewardAmount;
  Ref<Text> _offerText;
  Ref<Text> _disclosure;
  Ref<PriceButton> _buyButton;
  Ref<Button> _closeButton;
  InputBlock _topBar;
};

}  // namespace Zal
