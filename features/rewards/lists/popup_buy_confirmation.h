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
  static constexpr std::string_view IS_PURCHASABLE = "purchasable";  // bool
  static constexpr std::string_view TIMER = "timer";                 // float, seconds; may be missing
  // To buy it
  static constexpr std::string_view STORE_ITEM = "store_item";  // Ptr<StoreItemObject>
  static constexpr std::string_view CALLBACK_OK = "ok_callback",
                                    CALLBACK_CANCEL = "cancel_callback";  // Callback<>
  // Of a special offer; both may be missing
  static constexpr std::string_view OFFER_TEXT = "offer_text";  // std::string: what is special about it
  static constexpr std::string_view REMAINING_PURCHASES =
      "remaining";  // int64_t: how many the player can have
  // To look at it
  static constexpr std::string_view FREE_REWARD = "free_reward";  // std::optional<RewardItemValue>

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
