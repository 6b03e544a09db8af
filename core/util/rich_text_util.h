// Tags of rich texts: colours, as they are written, and texts without them.
#pragma once
#include <string>

#include "engine/math/vector.h"

namespace Zal {

struct RichTextUtil {
  // "FF8800FF", as in "<color=#FF8800FF>Fire</color>".
  static std::string HexOf(const Engine::Colour& colour);
  static std::string Colourise(const std::string& text, const Engine::Colour& colour) {
    return "<color=#" + HexOf(colour) + ">" + text + "</color>";
  }
  // Takes out the short colour tags, as in "<#FF8800>Fire</color>".
  static std::string RemoveColorFromText(const std::string& text);
};

}  // namespace Zal
