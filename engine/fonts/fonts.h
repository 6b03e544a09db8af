// The fonts that the interface is set in, as they are installed on the machine. A character comes from the
// first font that has it, so that a text may mix all scripts. Main thread only.
#pragma once
#include <cstdint>
#include <string>

struct FT_FaceRec_;

namespace Engine {

struct FontGlyph {
  FT_FaceRec_* Face = nullptr;  // none when no font has the character
  uint32_t Index = 0;
  bool IsThin = false;  // beside the letters of the other fonts, unless it is thickened
};
FontGlyph FindGlyph(char32_t character, bool isBold);
// A symbol by its name in the icon font, such as "sword".
FontGlyph FindSymbol(const std::string& name);

// In fractions of the font size.
float CharacterWidth(char32_t character, bool isBold);

}  // namespace Engine
