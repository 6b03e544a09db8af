// Sets a rich text in lines: which character stands where, how big and in which colour, and which links there
// are.
//
// Tags: b, i, u, size, color, alpha, link, br, sprite. Other tags of the known set are left out of what is
// shown and change nothing; what is no tag is shown as it stands.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/vector.h"

namespace Engine {

enum class TextAlignment { TopLeft, Top, TopRight, Left, Centre, Right, BottomLeft, Bottom, BottomRight };

struct TextStyle {
  float Size = 36;
  TextAlignment Alignment = TextAlignment::Left;
  bool Wraps = true;
  bool HasTags = true;
  bool IsBold = false;
  float LineSpacing = 1;
  int32_t Font = 0;  // see engine/fonts/fonts.h
  bool operator==(const TextStyle&) const = default;
};

struct PlacedCharacter {
  char32_t Code = 0;
  float X = 0;         // its left edge, from the left edge of the rectangle
  float Baseline = 0;  // down from the top of the rectangle
  float Size = 0, Width = 0;
  Engine::Colour Colour;  // multiplied with the text's own colour
  bool IsBold = false, IsItalic = false, IsUnderlined = false;
  int32_t Link = -1;
  int32_t Sprite = -1;  // a symbol in place of the character
  int32_t Line = 0;
};

struct TextLink {
  std::string Id;
  int32_t FirstCharacter = 0, CharacterCount = 0;
};

struct TextLayout {
  std::vector<PlacedCharacter> Characters;
  std::vector<TextLink> Links;
  std::vector<std::string> Sprites;  // by name or number
  Vector2 Size;
  int32_t LineCount = 0;
  int32_t Font = 0;
  bool BreaksWords = false;  // since some are wider than the area
};

// Without a limit, the text is as wide as its longest line, and aligned within that.
TextLayout LayOutText(std::string_view text, const TextStyle& style, Vector2 area);
constexpr float UNLIMITED = 1e9f;

// Sets a text smaller where it would leave its area or break a word, down to this share of its size. A single line
// may be higher than its area.
constexpr float LEAST_SHARE = 0.55f;
TextLayout LayOutFittingText(std::string_view text, const TextStyle& style, Vector2 area);

}  // namespace Engine
