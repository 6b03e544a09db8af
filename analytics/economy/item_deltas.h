// What a change has brought the player and taken from him, thing by thing, as the maker's analytics want it.
#pragma once
#include "analytics/hub/properties.h"
#include "sdk/analytics/records/purchase_events.h"

namespace Zal {

// To be called once for each change: what the game has yet to take over is counted in the balances that are told until it
// has.
std::vector<Kestova::Analytics::BalanceChange> CountItemDeltas(const Properties& change);
Kestova::Analytics::BalanceChange ToReported(Kestova::Analytics::Resource resource, int32_t delta,
                                             int32_t finalBalance);

}  // namespace Zal
