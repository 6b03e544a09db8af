#include "core/setup/setup.h"

#include "devtools/framework/debug_factory.h"
#include "devtools/menus/store/store_menus.h"

namespace Zal {

const Setup STORE_MENUS([](Engine::World& world) {
  DefineDebugMenu(world, DebugMenuId::Store, &ShowStoreMenu);
  DefineDebugMenu(world, DebugMenuId::ContextualOffers, &ShowContextualOffersMenu);
  DefineDebugMenu(world, DebugMenuId::Ftci, &ShowPurchaseGiftMenu);
  DefineDebugMenu(world, DebugMenuId::DailyAdsLimits, &ShowDailyAdsMenu);
  DefineDebugMenu(world, DebugMenuId::Tapjoy, &ShowAdvertiserMenu);
  DefineDebugMenu(world, DebugMenuId::WelcomeBack, &ShowWelcomeBackMenu);
  DefineStoreCheats(world);
  DefineContextualOfferCheats(world);
  DefineDailyAdsCheats(world);
  DefineWelcomeBackCheats(world);
});

}  // namespace Zal
