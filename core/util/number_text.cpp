/*
 * Writes a number out and puts the language's separator between groups of three digits, working
 * from the end.
 */
#include "core/util/number_text.h"

#include "core/util/localize.h"

namespace Zal {

std::string TextOfNumber(int64_t number) {
  constexpr int64_t LEAST = 10'000;
  std::string text = std::to_string(number);
  if (number > -LEAST && number < LEAST) return text;
  const std::string separator = Localize("IDS_THOUSANDS_SEPARATOR");
  // A key without a text reads as "[KEY]", which is no separator.
  if (separator.size() != 1) return text;
  const size_t first = number < 0 ? 1 : 0;
  // Stops short of the sign: -1234567 gets separators at 5 and then 2, which gives -1,234,567.
  for (size_t place = text.size(); place > first + 3;) text.insert(place -= 3, separator);
  return text;
}

}  // namespace Zal
