// The characters and symbols that pictures are made of, each drawn once for a size and then kept.
// World::Get<Glyphs>() gives the world's ones. Without fonts on the machine, they are empty.
#pragma once
#include <memory>
#include <string>

#include "engine/painter/drawing.h"

namespace Engine {

class Glyphs {
 public:
  Glyphs();
  ~Glyphs();

  struct Style {
    float Size;  // in pixels
    bool IsBold = false, IsItalic = false;
  };
  // Set from the left end of its baseline.
  const Stencil& Character(char32_t character, const Style& style);
  // A symbol by its name in the icon font, such as "sword". Set from its middle.
  const Stencil& Symbol(const std::string& name, float size);

 private:
  struct Library;
  std::unique_ptr<Library> _library;
};

}  // namespace Engine
