#include "data/records/resources/speed_up_resource.h"

namespace Zal {

void CurrencyResourceAmount::Describe(Fields& fields) {
  fields("rt", Resource);
  fields("ra", Amount);
}

void NeededCurrency::Describe(Fields& fields) {
  fields("cur", NeededCurrencyResource);
  fields("a", NeededAmount);
}

void SpeedUpResource::Describe(Fields& fields) {
  fields("ndr", NeededResource);
  fields("tnr", TimePerNeededResource);
}

}  // namespace Zal
