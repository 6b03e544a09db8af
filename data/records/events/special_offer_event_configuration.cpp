#include "data/records/events/special_offer_event_configuration.h"

namespace Zal {

void SpecialOfferEventConfiguration::Describe(Fields& fields) {
  fields("ps", PrefabSmallOffer);
  fields("pb", PrefabBigOffer);
  fields("wbo", PrefabWelcomeBackExclusiveOffer);
  fields("wbf", PrefabWelcomeBackFreeOffer);
}

}  // namespace Zal
