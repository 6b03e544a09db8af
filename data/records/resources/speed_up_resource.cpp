/*
 * Ties currency amounts to their data keys and works out the price of speeding something up.
 */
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

int64_t SpeedUpResource::PriceOf(int64_t secondsLeft) const {
  // Without a needed resource there is no price, whatever time remains.
  if (!NeededResource) return 0;
  // A period of 0 means one flat price, which also avoids dividing by zero. Otherwise the division
  // rounds up for one second or more: at 60 seconds a period, 60 left give 59 / 60 + 1 = 1 and 61
  // give 60 / 60 + 1 = 2.
  const int64_t periods = TimePerNeededResource == 0 ? 1 : (secondsLeft - 1) / TimePerNeededResource + 1;
  return NeededResource->NeededAmount * periods;
}

void SpeedUpResource::Describe(Fields& fields) {
  fields("ndr", NeededResource);
  fields("tnr", TimePerNeededResource);
}

}  // namespace Zal
