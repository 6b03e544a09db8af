// The card of the offerwall: the player does a small task, and the server pays him.
#pragma once
#include "store/screens/store_item_ui_controller.h"

namespace Zal {

class OfferwallCard : public StoreItemUiController {
 public:
  static constexpr const char* ITEM_ID = "TapjoyOfferwallItem";

 protected:
  void Refresh() override;
  void OnBuyButtonClicked() override;
};

}  // namespace Zal
