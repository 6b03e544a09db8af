#include "platform/tracking/attribution_reports.h"

#include "base/support/guid.h"
#include "data/framework/running_game.h"
#include "data/records/store/product_object.h"
#include "data/records/store/store_item_object.h"
#include "engine/device/attribution.h"
#include "engine/files/preferences.h"
#include "engine/scene/world.h"
#include "events/creature_upgrade_events.h"
#include "events/session_events.h"
#include "events/start_up_events.h"
#include "events/store_events.h"
#include "net/protocol/session_login.h"
#include "net/protocol/sfc_limiter.h"
#include "platform/consent/legislation_util.h"
#include "platform/consent/movo_service.h"
#include "session/framework/orvex_net_wrapper.h"
#include "store/purchases/in_app_purchase_controller.h"

namespace Zal {

namespace {

using Engine::Preferences;

// The name by which the service knows the device: made when it first began.
constexpr const char* DEVICE_ID = "AttributionDeviceId";

Engine::Attribution& Service() { return Engine::World::Current().Get<Engine::Attribution>(); }

}  // namespace

void AttributionReports::OnCreated() {
  _listeners.Add(EventDelegate::onNewSession, [this](float) { Start(); });
  _listeners.Add(EventDelegate::SecondCreatureUnlockedEvent, [] {
    if (IsEnabled()) Service().Track({.Name = "second_creature"});
  });
  _listeners.Add(EventDelegate::InAppPurchaseDoneEvent,
                 [](const Ptr<IRegisterTransactionInformation>& info, const Ptr<IPurchaseError>& error) {
                   if (!info || error || !IsEnabled()) return;
                   const MoneyProduct* const product =
                       InAppPurchaseController::Instance().FindProduct(info->Paid.ProductKey);
                   if (product)
                     Service().Track({"purchase", double(product->PriceInCent) / 100, info->Paid.Id});
                   if (info->Item && info->Item->ItemProduct && info->Item->ItemProduct->SubscriptionProduct)
                     Service().Track({.Name = "membership", .TransactionId = info->Paid.Id});
                 });
}

// What his age allows may change while he plays.
bool AttributionReports::IsEnabled() {
  constexpr const char* SERVICE_NAME = "ADJUST";
  const bool isOn = !OrvexNetWrapper::IsUsable() ||
                    !OrvexNetWrapper::GetService<OrvexNet::IDisabledServices>()->IsDisabled(SERVICE_NAME);
  return isOn &&
         LegislationUtil::AgeGate::CanUserSee(PermissionName::ShowIdfaConsent) == PermissionValue::Permitted;
}

void AttributionReports::AddIdentifiers(OrvexNet::LoginThirdPartyIdentifiers& identifiers) {
  const std::string id = Engine::World::Current().Get<Preferences>().GetText(DEVICE_ID);
  if (!id.empty() && IsEnabled()) identifiers.Attribution = {id};
}

void AttributionReports::TrackMapUnlocked() {
  if (IsEnabled()) Service().Track({.Name = "map_unlocked"});
}

void AttributionReports::Start() const {
  if (!IsEnabled()) return;
  Service().SetSharing(LegislationUtil::CCPAStatusSellInfo());
  Preferences& preferences = GetWorld().Get<Preferences>();
  if (preferences.GetText(DEVICE_ID).empty()) {
    preferences.SetText(DEVICE_ID, Orvex::Guid::NewGuid().ToText());
    preferences.Flush();
  }
  Service().Start(preferences.GetText(DEVICE_ID),
                  {{"accountId", std::to_string(RunningGame::Current().AccountId())},
                   {"movo", Kestova::MovoService::Service().GetIdentifier()}});
}

}  // namespace Zal
