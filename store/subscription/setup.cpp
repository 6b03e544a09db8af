#include "core/setup/setup.h"

#include "analytics/reports/reports.h"
#include "core/setup/definitions.h"
#include "events/store_events.h"
#include "session/player/game_answers.h"
#include "session/player/player_save.h"
#include "store/subscription/membership_section.h"
#include "store/subscription/membership_upsell.h"
#include "store/subscription/popup_restore.h"
#include "store/subscription/popup_vip_subscription.h"
#include "store/subscription/subscription_manager.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

namespace {

void OfferMembership() {
  PopupVipSubscription::Open();
  if (const auto product = SubscriptionManager::FindProduct())
    EventDelegate::FireShopProductInspected(product->Object);
}

}  // namespace

const Setup SUBSCRIPTION([](Engine::World& world) {
  DefineManager<SubscriptionManager>(world);
  DefineManager<MembershipUpsell>(world);
  DefinePopup<PopupRestore>(world);
  DefinePopup<PopupVipSubscription>(world);
  DefineStoreSection<MembershipSection>(world, StoreSectionType::NonVIP);
  world.Get<StoreRules>().OfferMembership = &OfferMembership;
  DefinePlayerFact(world, "user_status", [] {
    const bool isTrying =
        PlayerSave::Instance().PlayerStatus->CurrentSubscriptionType == int32_t(SubscriptionType::FreeTrial);
    return std::string(isTrying                              ? "subscriber_trial"
                       : SubscriptionManager::IsSubscribed() ? "subscriber"
                                                             : "regular");
  });
  Answer<&RunningGame::HasActiveSubscription>(&SubscriptionManager::IsSubscribed);
});

}  // namespace Zal
