/*
 * Turns a guid's text into upper-case digits without dashes.
 */
#include "sdk/analytics/records/values.h"

#include <cctype>

namespace Kestova::Analytics {

std::string Uuid::ToText() const {
  std::string text;
  if (!_value) return text;
  for (const char digit : _value->ToText()) {
    // std::toupper is undefined for negative values, hence the cast.
    if (digit != '-') text += char(std::toupper(static_cast<unsigned char>(digit)));
  }
  return text;
}

}  // namespace Kestova::Analytics
