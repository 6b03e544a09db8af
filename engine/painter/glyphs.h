// The characters and symbols that pictures are made of, each drawn once for a size and then kept.
// World::Get<Glyphs>() gives the world's ones. Without fonts on the machine, they are empty.
#pragma once
#include <map>
#include <string>
#include <tuple>

#include "engine/painter/drawing.h"

namespace Engine {

class Glyphs {
 public:
  struct Style {
    float Size;  // in pixels
    bool IsBold = false, IsItalic = false;
    int32_t Font = 0;
    float Edge = 0;  // thicker by so many pixels all around: what lies behind a character as its edge
  };
  // Set from the left end of its baseline.
  const Stencil& Character(char32_t character, const Style& style);
  // A symbol by its name in the icon font, such as "sword". Set from its middle.
  const Stencil& Symbol(const std::string& name, float size, float edge = 0);

 private:
  std::map<std::tuple<char32_t, int, bool, bool, int32_t, int>, Stencil> _characters;
  std::map<std::tuple<std::string, int, int>, Stencil> _symbols;
};

}  // namespace Engine
