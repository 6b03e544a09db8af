/*
 * Writes colours as hexadecimal codes and strips short colour tags from texts.
 */
#include "core/util/rich_text_util.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

#include "base/values/text.h"

namespace Zal {

std::string RichTextUtil::HexOf(const Engine::Colour& colour) {
  const auto byte = [](float part) { return static_cast<unsigned>(std::lround(part * 255)); };
  // Eight digits and the closing zero; this counts on parts from 0 to 1, where 0.5 becomes 128,
  // written 80.
  char code[9];
  std::snprintf(code, sizeof code, "%02X%02X%02X%02X", byte(colour.R), byte(colour.G), byte(colour.B),
                byte(colour.A));
  return code;
}

std::string RichTextUtil::RemoveColorFromText(const std::string& text) {
  std::string plain = Orvex::Replace(text, "</color>", "");
  for (size_t start = plain.find("<#"); start != plain.npos; start = plain.find("<#", start)) {
    // A tag that is never closed takes the rest of the text with it.
    const size_t end = std::min(plain.find('>', start), plain.size() - 1);
    plain.erase(start, end - start + 1);
  }
  return plain;
}

}  // namespace Zal
