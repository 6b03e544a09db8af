#include "data/records/events/store_live_events.h"

namespace Zal {

void SpecialOfferEventV2::Describe(Fields& fields) { fields("so", SpecialOffer); }
void StoreConfigEventV2::Describe(Fields& fields) { fields("sc", ConfigToUse); }

}  // namespace Zal
