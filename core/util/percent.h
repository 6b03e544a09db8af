// Shares as players read them: "16.67%" in English, "16,67 %" in German.
#pragma once
#include "base/values/numbers.h"
#include "base/values/text.h"
#include "core/util/localize.h"

namespace Zal {

// A number that is written with a point, as the player's language writes it.
inline std::string WithDecimalSign(const std::string& number) {
  return Localize("IDS_THOUSANDS_SEPARATOR") == "." ? Orvex::Replace(number, ".", ",") : number;
}

// "25%", or "25 %" in a language that sets the sign apart.
inline std::string InPercent(const Orvex::FormatArgument& number) {
  return Localize("IDS_PERCENT", {WithDecimalSign(number.Text())});
}

// The same of a share, such as 0.25, in whole numbers: halves go to the even one.
inline std::string ShareInPercent(float share) {
  return InPercent(Orvex::ToInteger<int32_t>(Orvex::RoundHalfToEven(share * 100)));
}

}  // namespace Zal
