#include "store/purchases/offered_choice.h"

#include "analytics/hub/analytics_utilities.h"
#include "analytics/live_events/live_event_facts.h"
#include "engine/core/listeners.h"
#include "events/store_events.h"
#include "store/catalogue/store_manager.h"
#include "store/purchases/platform_store.h"

namespace Zal {

namespace {

std::string TextOf(std::optional<ErrorStore> outcome) {
  constexpr const char* NAMES[] = {"Purchase successful",
                                   "Unknown",
                                   "InvalidCommand",
                                   "NotEnoughResources",
                                   "NotEnoughPurchases",
                                   "OperationAlreadyProcessed",
                                   "ThirdPartyValidation",
                                   "InvalidOnlineOptions",
                                   "Failed"};
  if (!outcome) return "No Purchase Attempt";
  const char* const name = NAMES[size_t(*outcome)];
  // The reports are read with this prefix.
  return outcome == ErrorStore::None ? name : std::string("Fenrix.StoreManager.ErrorStore : ") + name;
}
std::string TextOf(const IPurchaseError& failure) {
  return "Fenrix.PurchaseErrorReason : " + failure.PlainReason().Name;
}

}  // namespace

void ReportChoice(const OfferedChoice& choice, std::optional<ErrorStore> outcome, const std::string& payment,
                  const Ptr<IPurchaseError>& failure) {
  const bool isBought = outcome == ErrorStore::None;
  Properties report = {{"popup_name", std::string(choice.Popup)},
                       {"popup_type", std::string(choice.Kind)},
                       {"game_context", choice.Origin.Context},
                       {"game_sub_context", choice.Origin.SubContext},
                       {"store_specific_identifier", payment.empty() ? std::string(NOT_AVAILABLE) : payment},
                       {"resource_transformation_id", std::string(outcome ? "md" : "na")},
                       {"result", failure ? TextOf(*failure) : TextOf(outcome)},
                       {"converted", isBought},
                       {"transaction_type", NOT_AVAILABLE}};
  if (choice.Item) {
    const bool isForMoney = choice.Item->ItemCost && choice.Item->ItemCost->RealMoneyCost;
    report["product_offered"] = choice.Item->ItemGUID;
    if (isBought) report["transaction_type"] = std::string(isForMoney ? "real_money" : "in_game_currency");
    const auto item =
        StoreManager::IsValid() ? StoreManager::Instance().GetStoreItem(choice.Item->ItemGUID) : nullptr;
    if (item && item->SpecialOffer) AddLiveEvent(report, *item->SpecialOffer->Event);
  }
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::ChoicePopupClosed, std::move(report));
  const auto& bought = choice.Bought();
  EventDelegate::FireChoicePopupClosedEvent(
      choice, outcome ? PurchaseParameters::Make(bought ? bought->ItemGUID : "", *outcome) : nullptr);
}

Engine::Task<ErrorStore> BuyOffered(OfferedChoice choice) {
  std::string payment;
  Ptr<IPurchaseError> failure;
  Engine::Listeners listeners;
  const auto note = [&](const Ptr<IRegisterTransactionInformation>& paid, const Ptr<IPurchaseError>& error) {
    if (paid) payment = paid->Paid.Id;
    failure = error;
  };
  listeners.Add(EventDelegate::InAppPurchaseDoneEvent, note);
  const ErrorStore error = co_await Buy(choice.Bought(), choice.BoughtFrom());
  ReportChoice(choice, error, payment, failure);
  co_return error;
}

}  // namespace Zal
