#include "store/free_items/free_item_card.h"

#include "core/util/localize.h"
#include "store/free_items/free_item.h"
#include "store/free_items/popup_free_incubator_ad_choice.h"

namespace Zal {

void FreeItemCard::Refresh() {
  StoreItemUiController::Refresh();
  if (_item->IsForAdvertisement()) _buyButton->SetText(Localize("IDS_WATCH_SPRITE"));
}

void FreeItemCard::OnBuyButtonClicked() {
  if (_item->IsForAdvertisement())
    return TakeForAdvertisement(_item->Object, TrackingSubContextType::Darts).Forget();
  if (CanWatchFor(*_item->Object)) {
    PopupFreeIncubatorAdChoice::Open(_item->Object);
  } else {
    const std::string& id = _item->Object->ItemId;
    if (id == "TimedFreeIncubator") _origin.SubContext = TrackingSubContextType::DailyIncubator;
    if (id == "TimedFreeDarts") _origin.SubContext = TrackingSubContextType::Darts;
    StoreItemUiController::OnBuyButtonClicked();
  }
}

}  // namespace Zal
