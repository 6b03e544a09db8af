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
// The number of a font by the name of its file, as "Lato-Black"; 0, for the usual ones, when there is none.
int32_t FontNumber(const std::string& name);
// What that font lacks comes from the usual ones.
FontGlyph FindGlyph(char32_t character, bool isBold, int32_t font = 0);
// A symbol by its name in the icon font, such as "sword".
FontGlyph FindSymbol(const std::string& name);

// What only says how its neighbours are to look, such as that several emoji are one. Some fonts have signs for it.
bool IsInvisible(char32_t character);

// In fractions of the font size.
float CharacterWidth(char32_t character, bool isBold, int32_t font = 0);

}  // namespace Engine
