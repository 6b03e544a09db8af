/*
 * Shortens numbers by cutting digits off rather than rounding, then words them in the player's
 * language.
 */
#include "core/util/short_number.h"

#include "core/util/percent.h"

namespace Zal {

std::string TextOfHundredths(int64_t hundredths) {
  std::string text = std::to_string(hundredths / 100);
  const int64_t rest = hundredths % 100;
  if (rest == 0) return text;
  text += WithDecimalSign(".");
  text += char('0' + rest / 10);
  // 205 becomes 2.05, but 250 becomes 2.5, without the last zero.
  if (rest % 10 != 0) text += char('0' + rest % 10);
  return text;
}

std::string TextOfShortNumber(int64_t number) {
  if (number < 10'000) return std::to_string(number);
  // Thousands keep one decimal: 12,345 gives 1230 hundredths, so 12.3. Millions keep two:
  // 1,259,999 gives 125, so 1.25.
  return number < 1'000'000 ? Localize("IDS_SHORT_THOUSANDS", {TextOfHundredths(number / 100 * 10)})
                            : Localize("IDS_SHORT_MILLIONS", {TextOfHundredths(number / 10'000)});
}

}  // namespace Zal
