// The inline sprite tags of rich texts: an icon from the texts' sprite sheet.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace Zal {

struct SpriteConstant {
  static constexpr std::string_view SPRITE_0_LOCK = "<sprite=0>";
  static constexpr std::string_view SPRITE_1_HARDCASH = "<sprite=1>";
  static constexpr std::string_view SPRITE_2_SOFTCASH = "<sprite=2>";
  static constexpr std::string_view SPRITE_3_DNA_WHITE = "<sprite=3>";
  static constexpr std::string_view SPRITE_4_DNA_COLOR = "<sprite=4>";
  static constexpr std::string_view SPRITE_5_UNLOCK = "<sprite=5>";
  static constexpr std::string_view SPRITE_6_INFINITE = "<sprite=6>";
  static constexpr std::string_view SPRITE_7_TROPHY = "<sprite=7>";
  static constexpr std::string_view SPRITE_8_CLOCK = "<sprite=8>";
  static constexpr std::string_view SPRITE_9_INFINITE = "<sprite=9>";
  static constexpr std::string_view SPRITE_10_BULLET = "<sprite=10>";
  static constexpr std::string_view SPRITE_19_DART = "<sprite=19>";
  static constexpr std::string_view SPRITE_CHECKMARK = "<sprite name=\"Check\">";
  static constexpr std::string_view SPRITE_STAR = "<sprite name=\"Star\">";
  static constexpr std::string_view SPRITE_MEDAL = "<sprite name=\"Medal\">";
  static constexpr std::string_view SPRITE_FORMAT = "<sprite={0}> {1} ";

  // An icon with an amount after it, and a blank at the end.
  static std::string GetSpriteString(int32_t spriteIndex, std::string_view amount);
};

}  // namespace Zal
