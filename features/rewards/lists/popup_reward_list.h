// Shows all that is in a bundle: to buy it, or only to look at it. RewardPreview opens it to look.
#pragma once
#include "data/records/resources/reward_list.h"
#include "ui/popups/popup.h"
#include "ui/shell/input_block.h"
#include "ui/widgets/previews/big_offer_pictures.h"
#include "ui/widgets/price_button.h"
#include "ui/widgets/timer.h"

namespace Zal {

class PopupRewardList : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupRewardList";
  using Rewards = std::vector<Ptr<RewardData>>;

  // --- What callers pass
  static constexpr Key<bool> IS_PURCHASABLE = "purchasable";
  static constexpr Key<std::string> POPUP_TITLE = "popup_title";              // a localisation key
  static constexpr Key<std::string> POPUP_DESCRIPTION = "popup_description";  // the same, may be missing
  static constexpr Key<std::string> BANNER_IMAGE_PATH =
      "banner_image_path";                                           // of the content network, or none
  static constexpr Key<Rewards> REWARD_ITEMS_LIST = "reward_items";  // to look at
  // Only to buy it
  static constexpr Key<Ptr<RewardList>> STORE_BUNDLE = "bundle";
  static constexpr Key<Callback<>> CALLBACK_OK = "ok_callback", CALLBACK_CANCEL = "cancel_callback";
  static constexpr Key<std::string> LOWER_BUTTON_TEXT = "lower_button_text";  // the price
  static constexpr Key<std::function<bool()>> CAN_PAY = "can_pay";            // may be missing
  static constexpr Key<bool> IS_REALMONEY_COST = "isRealmoneyCost";           // may be missing
  static constexpr Key<float> TIMER = "timer";                                // seconds; may be missing
  static constexpr Key<std::string> TIMER_TEXT =
      "timer_text";  // a localisation key: what stands before it, or nothing
  // Of a special offer; all three may be missing
  static constexpr Key<int64_t> REMAINING_PURCHASES = "remaining";
  // A big offer has a look of its own in place of a banner.
  static constexpr Key<Ptr<BigOfferLayoutObject>> BIG_OFFER = "special_offer";
  static constexpr Key<std::string> OFFER_TEXT = "offer_text";  // what is special about it
  // How an incubator in it is called, a localisation key.
  static constexpr Key<std::string> NAME_OVERRIDE = "incubator_name_override";

  // Nothing opens, and the log tells why, without what is needed.
  static void OpenPopup(const Engine::Ptr<Parameters>& parameters);
  static void OpenPreview(const std::string& title, const Rewards& rewards);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;

 private:
  void ShowRewards(const Parameters& parameters);
  void ShowOffer(const Parameters& parameters);

  Ref<Text> _title;
  Ref<PreviewImageLoader> _bannerImage;
  Ref<BigOfferPictures> _bigOffer;
  Ref<Text> _description, _offerText;
  Ref<Timer> _timerText;
  Ref<Text> _remainingCount;
  Ref<Engine::SceneObject> _rewards;
  Ref<Text> _disclosure;
  Ref<PriceButton> _buyButton;
  Ref<Button> _closeButton;
  Action _cancel;
  InputBlock _topBar;
};

}  // namespace Zal
