// Draws single characters with a font that is found on the machine.
#pragma once
#include <memory>

#include "engine/math/vector.h"

namespace Engine {

class Picture;

class Glyphs {
 public:
  Glyphs();
  ~Glyphs();

  struct Style {
    float Size;
    bool IsBold = false, IsItalic = false;
    Engine::Colour Colour;
  };
  // The place is the left end of its baseline, on the screen. Without a font on the machine, characters are
  // drawn as bars.
  void Draw(Picture& picture, const Rectangle& clip, char32_t character, Vector2 place, const Style& style);

 private:
  struct Library;
  std::unique_ptr<Library> _library;
};

}  // namespace Engine
