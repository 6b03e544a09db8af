#include "analytics/service/transactions.h"

#include "analytics/live_events/live_event_facts.h"
#include "data/framework/running_game.h"
#include "net/webservices/status.h"
#include "sdk/common/common_service.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/player/player_save.h"
#include "store/purchases/in_app_purchase_controller.h"

namespace Zal {

namespace {

const RealMoneyCostObject* CostOf(const IRegisterTransactionInformation& payment) {
  const auto cost = payment.Item ? payment.Item->ItemCost : nullptr;
  return cost ? cost->RealMoneyCost.Get() : nullptr;
}

int64_t CentsOf(const std::string& productKey) {
  const MoneyProduct* const product = InAppPurchaseController::IsValid()
                                          ? InAppPurchaseController::Instance().FindProduct(productKey)
                                          : nullptr;
  return product ? product->PriceInCent : 0;
}

std::string OrUnknown(const std::string& text) { return text.empty() ? NOT_AVAILABLE : text; }

template <class Value>
std::string NameOf(Value value) {
  for (const auto& [number, name] : NamesOf(value))
    if (number == static_cast<int64_t>(value)) return std::string(name);
  return NOT_AVAILABLE;
}

// An offer is sold under the id of its event.
CustomData LiveEventOf(const IRegisterTransactionInformation& payment, CustomData data) {
  Properties event;
  AddLiveEvent(event, payment.Item ? payment.Item->ItemGUID : "");
  return CustomDataOf(event,
                      NamesIn("liveops_event_name, liveops_event_temporal, liveops_event_id, "
                              "liveops_campaign_id, liveops_event_category, liveops_start_event_timestamp, "
                              "liveops_end_event_timestamp"),
                      std::move(data));
}

// Where the backend sees him: his device's settings may be those of another country.
std::string CountryOfPlayer() {
  const auto& status = OrvexNetWrapper::GetService<OrvexNet::StatusInfo>()->Info();
  return status ? status->Country : Kestova::EngineCommonService::Service().CountryCode();
}

std::string SubscriptionState() {
  if (RunningGame::Current().HasActiveSubscription()) return "Subscription VIP";
  return PlayerSave::Instance().PlayerStatus->NbTimesSubscribed > 0 ? "Unsubscribed" : NOT_AVAILABLE;
}

}  // namespace

Kestova::Analytics::Transaction ToReported(const IRegisterTransactionInformation& payment) {
  const RealMoneyCostObject* const cost = CostOf(payment);
  return {.StoreTransactionId = payment.Paid.Id,
          .ProductId = payment.Paid.ProductKey,
          .ExtendedPriceThousandth = int32_t(CentsOf(payment.Paid.ProductKey) * 10),
          .IsoCurrencyCode = Kestova::Analytics::CurrencyType::USD,
          .IsoCountryCode = CountryOfPlayer(),
          .ProductBundleId = OrUnknown(cost ? cost->TrackingPackName : "")};
}

CustomData PurchaseFacts(const IRegisterTransactionInformation& payment) {
  const RealMoneyCostObject* const cost = CostOf(payment);
  CustomData data = DefaultCustomData();
  data["transformation_context"] = OrUnknown(payment.Context);
  data["transformation_subcontext"] = OrUnknown(payment.SubContext);
  data["product_category"] = cost ? NameOf(cost->TrackingCategory) : NOT_AVAILABLE;
  data["product_sub_category"] = cost ? NameOf(cost->TrackingSubCategory) : NOT_AVAILABLE;
  data["price_in_usd_cents"] = std::to_string(CentsOf(payment.Paid.ProductKey));
  data["subscription_state"] = SubscriptionState();
  return LiveEventOf(payment, std::move(data));
}

}  // namespace Zal
