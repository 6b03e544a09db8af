// Offers the pack that brings what the player lacks, wherever he is: he buys it, and goes on. When the pack is too dear as
// well, its price is offered in the same way. UpSale::Offer (ui/popups/generic/up_sale.h) opens it.
#pragma once
#include "store/catalogue/store_item.h"
#include "store/purchases/offered_choice.h"
#include "ui/popups/generic/up_sale.h"
#include "ui/popups/popup.h"
#include "ui/widgets/previews/resource_preview_loader.h"
#include "ui/widgets/price_button.h"

namespace Zal {

class PopupUpSale : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupUpsale";

  // Besides what UpSale tells it; may be missing.
  static constexpr Key<Callback<>> CALLBACK_OK = "ok_callback", CALLBACK_CANCEL = "cancel_callback";

  void Describe(Fields& fields) override;

 private:
  void SetPopupParameters(const Parameters& parameters) override;
  void ShowItem(const ResourceTypeData& resource, int64_t missing);
  // What he answers, also for the popup in which he began.
  OfferedChoice Choice() const;
  void Confirm();

  Ref<Text> _title;
  Ref<RewardPreviewLoader> _icon;
  Ref<Text> _rewardAmount;
  Ref<Text> _rewardName;
  Ref<Text> _disclosure;
  Ref<PriceButton> _buyButton;
  Ref<Button> _closeButton;
  Ptr<StoreItem> _item;
  UpSaleOrigin _origin;
  Action _buyCallback;
};

// Nothing in the store brings it. Leads there all the same: something else may help.
class PopupNoUpsaleAvailable : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupNoUpsaleAvailable";
  static constexpr Key<std::string> MESSAGE = "message";

  void Describe(Fields& fields) override;

 private:
  void SetPopupParameters(const Parameters& parameters) override;

  Ref<Text> _title;
  Ref<Text> _message;
  Ref<Button> _storeButton;
  Ref<Button> _cancelButton;
};

}  // namespace Zal
