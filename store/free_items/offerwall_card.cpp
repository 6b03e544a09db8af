#include "store/free_items/offerwall_card.h"

#include "core/util/localize.h"
#include "platform/ads/advertisements.h"

namespace Zal {

void OfferwallCard::Refresh() {
  StoreItemUiController::Refresh();
  _buyButton->SetText(Localize("IDS_AD_ANSWER"));
}

void OfferwallCard::OnBuyButtonClicked() { Advertisements::DoTask().Forget(); }

}  // namespace Zal
