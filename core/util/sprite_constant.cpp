/*
 * Puts the index and the amount into the shared tag format, in that order.
 */
#include "core/util/sprite_constant.h"

#include "base/values/text.h"

namespace Zal {

std::string SpriteConstant::GetSpriteString(int32_t spriteIndex, std::string_view amount) {
  return Orvex::Format(SPRITE_FORMAT, spriteIndex, amount);
}

}  // namespace Zal
