#include "core/setup/setup.h"

#include "data/framework/assets_manager.h"
#include "data/records/settings/game_settings_configuration.h"
#include "events/shell_events.h"
#include "features/notifications/reminders.h"
#include "platform/ads/advertisements.h"
#include "store/catalogue/store_manager.h"
#include "store/free_items/free_item_card.h"
#include "store/free_items/free_item_timer.h"
#include "store/free_items/offerwall_card.h"
#include "store/free_items/popup_free_incubator_ad_choice.h"
#include "store/screens/store_parts.h"
#include "ui/main_menu/over_tabs.h"
#include "ui/popups/popup_templates.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

namespace {

// What comes again after a while stands among the clutches.
void OpenStore() {
  EventDelegate::OnSnapToElement(MainMenuIndexes::STORE_INDEX, "reminder");
  EventDelegate::OnScrollShop(ShopCategory::Incubator);
}

bool IsOfferwall(const StoreItem& item) { return item.Object->ItemId == OfferwallCard::ITEM_ID; }

}  // namespace

const Setup FREE_ITEMS([](Engine::World& world) {
  DefinePopup<PopupFreeIncubatorAdChoice>(world);
  DefineReminder(world, {NotificationId::FreeStoreItem, &FreeItemTimer::SecondsUntilNext, &OpenStore});
  DefineOverTab<FreeItemTimer>(world, MainMenuIndexes::STORE_INDEX);
  DefineStoreCard<FreeItemCard>(world, [](const StoreItem& item) { return item.IsTimed(); });
  DefineStoreCard<OfferwallCard>(world, &IsOfferwall);
  world.Get<StoreRules>().IsSwitchedOff = [](const StoreItem& item) {
    const auto settings = GetConfiguration<GameSettingsConfiguration>();
    return IsOfferwall(item) && settings && !settings->TapjoyAndroid;
  };
  world.Get<StoreRules>().CanWatchAdvertisement = [](const AdPlacementStoreObject& placement) {
    return Advertisements::CanWatch(placement.AdPlacementName);
  };
});

}  // namespace Zal
