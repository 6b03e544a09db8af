// Rich texts without some of their tags.
#pragma once
#include <string>

namespace Zal {

struct RichTextUtil {
  // Takes out the short colour tags, as in "<#FF8800>Fire</color>".
  static std::string RemoveColorFromText(const std::string& text);
};

}  // namespace Zal
