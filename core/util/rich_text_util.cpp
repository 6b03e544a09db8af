#include "core/util/rich_text_util.h"

#include <algorithm>

#include "base/values/text.h"

namespace Zal {

std::string RichTextUtil::RemoveColorFromText(const std::string& text) {
  std::string plain = Orvex::Replace(text, "</color>", "");
  for (size_t start = plain.find("<#"); start != plain.npos; start = plain.find("<#", start)) {
    const size_t end = std::min(plain.find('>', start), plain.size() - 1);
    plain.erase(start, end - start + 1);
  }
  return plain;
}

}  // namespace Zal
