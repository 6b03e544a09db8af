// The card of something free that comes again after a while: a tap takes it, be it for an advertisement, or lets the player
// choose when an advertisement brings something better.
#pragma once
#include "store/screens/store_item_ui_controller.h"

namespace Zal {

class FreeItemCard : public StoreItemUiController {
 protected:
  void Refresh() override;
  void OnBuyButtonClicked() override;
};

}  // namespace Zal
