// Amounts of a currency, and what it costs to speed something up.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct CurrencyResourceAmount : Record {
  DataLink<CurrencyResourceData> Resource;
  int32_t Amount = 0;

  void Describe(Fields& fields) override;
};
using CurrencyResourceAmountWrapper = AuthoredObjectWrapper<CurrencyResourceAmount>;

struct NeededCurrency : Record {
  DataLink<CurrencyResourceData> NeededCurrencyResource;
  int32_t NeededAmount = 0;

  void Describe(Fields& fields) override;
};

// The price is asked once for each started period of the time that remains.
struct SpeedUpResource : Record {
  static constexpr std::string_view CONFIG_KEY = "SPEED_UP";

  Ptr<NeededCurrency> NeededResource;
  int64_t TimePerNeededResource = 0;  // the period, in seconds

  // For what still takes so many seconds.
  int64_t PriceOf(int64_t secondsLeft) const;

  void Describe(Fields& fields) override;
};
using SpeedUpResourceWrapper = AuthoredObjectWrapper<SpeedUpResource>;

}  // namespace Zal
