// Payments for real money, as the maker's analytics want them.
#pragma once
#include "analytics/reports/reports.h"
#include "sdk/analytics/records/purchase_events.h"
#include "store/purchases/platform_store.h"

namespace Zal {

Kestova::Analytics::Transaction ToReported(const IRegisterTransactionInformation& payment);
// Where in the game it was made, what for, and in which live event.
CustomData PurchaseFacts(const IRegisterTransactionInformation& payment);

}  // namespace Zal
