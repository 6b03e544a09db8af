#include "core/setup/setup.h"

#include <algorithm>

#include "events/shell_events.h"
#include "features/notifications/reminders.h"
#include "platform/ads/advertisements.h"
#include "store/catalogue/store_manager.h"
#include "store/free_items/free_item_card.h"
#include "store/free_items/offerwall_card.h"
#include "store/free_items/popup_free_incubator_ad_choice.h"
#include "store/screens/store_parts.h"
#include "ui/popups/popup_templates.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

namespace {

// Until the first thing can be had again that costs nothing.
std::optional<int64_t> SecondsUntilFreeItem() {
  std::optional<int64_t> soonest;
  for (const StoreSection& section : StoreManager::Instance().GetStoreSections(StoreFront::Base)) {
    for (const Ptr<StoreItem>& item : section.Items) {
      if (!item->IsTimed() || !item->IsForFree() || item->PurchasesLeft() == 0) continue;
      const auto left = item->Countdown().GetTimeRemaining(TimeUnit::Second);
      if (left > 0) soonest = std::min(left, soonest.value_or(left));
    }
  }
  return soonest;
}

void OpenStore() { EventDelegate::OnSnapToElement(MainMenuIndexes::STORE_INDEX, "reminder"); }

}  // namespace

const Setup FREE_ITEMS([](Engine::World& world) {
  DefinePopup<PopupFreeIncubatorAdChoice>(world);
  DefineReminder(
      world, {NotificationId::FreeStoreItem, "IDS_REMINDER_FREE_ITEM", &SecondsUntilFreeItem, &OpenStore});
  DefineStoreCard<FreeItemCard>(world, [](const StoreItem& item) { return item.IsTimed(); });
  DefineStoreCard<OfferwallCard>(
      world, [](const StoreItem& item) { return item.Object->ItemId == OfferwallCard::ITEM_ID; });
  world.Get<StoreRules>().CanWatchAdvertisement = [](const AdPlacementStoreObject& placement) {
    return Advertisements::CanWatch(placement.AdPlacementName);
  };
});

}  // namespace Zal
