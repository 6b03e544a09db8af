#include "engine/painter/glyphs.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <map>
#include <vector>

#include "engine/painter/picture.h"

namespace Engine {

namespace {

// The font that the interface measures its texts with, or else any other.
std::string FindFont() {
  std::string found;
  std::error_code failure;
  for (const char* folder : {"/usr/share/fonts", "/usr/local/share/fonts", "/Library/Fonts"}) {
    std::filesystem::recursive_directory_iterator entry(folder, failure);
    for (; !failure && entry != std::filesystem::recursive_directory_iterator(); entry.increment(failure)) {
      if (entry->path().filename() == "DejaVuSans.ttf") return entry->path();
      if (found.empty() && entry->path().extension() == ".ttf") found = entry->path();
    }
  }
  return found;
}

}  // namespace

struct Glyphs::Library {
  struct Glyph {
    int Left = 0, Top = 0, Width = 0, Height = 0;
    std::vector<uint8_t> Coverage;
  };

  Library() {
    if (FT_Init_FreeType(&FreeType) != 0) return;
    if (FT_New_Face(FreeType, FindFont().c_str(), 0, &Face) != 0) Face = nullptr;
  }
  ~Library() { FT_Done_FreeType(FreeType); }

  const Glyph& Find(char32_t character, int size, bool isBold, bool isItalic) {
    const auto [place, isNew] = Known.try_emplace({character, size, isBold, isItalic});
    if (isNew && Face) Render(place->second, character, size, isBold, isItalic);
    return place->second;
  }

  void Render(Glyph& glyph, char32_t character, int size, bool isBold, bool isItalic) {
    FT_Set_Pixel_Sizes(Face, 0, static_cast<FT_UInt>(size));
    FT_Matrix slant{0x10000, isItalic ? 0x3600 : 0, 0, 0x10000};
    FT_Set_Transform(Face, &slant, nullptr);
    if (FT_Load_Char(Face, character, FT_LOAD_NO_BITMAP | FT_LOAD_NO_HINTING) != 0) return;
    if (isBold) FT_Outline_Embolden(&Face->glyph->outline, size * 64 / 24);
    if (FT_Render_Glyph(Face->glyph, FT_RENDER_MODE_NORMAL) != 0) return;
    const FT_Bitmap& bitmap = Face->glyph->bitmap;
    glyph.Left = Face->glyph->bitmap_left, glyph.Top = Face->glyph->bitmap_top;
    glyph.Width = static_cast<int>(bitmap.width), glyph.Height = static_cast<int>(bitmap.rows);
    for (int y = 0; y < glyph.Height; y++) {
      const uint8_t* row = bitmap.buffer + y * bitmap.pitch;
      glyph.Coverage.insert(glyph.Coverage.end(), row, row + glyph.Width);
    }
  }

  FT_Library FreeType = nullptr;
  FT_Face Face = nullptr;
  std::map<std::tuple<char32_t, int, bool, bool>, Glyph> Known;
};

Glyphs::Glyphs() : _library(std::make_unique<Library>()) {}
Glyphs::~Glyphs() = default;

void Glyphs::Draw(Picture& picture, const Rectangle& clip, char32_t character, Vector2 place,
                  const Style& style) {
  const int size = std::clamp(static_cast<int>(std::lround(style.Size)), 1, 2000);
  if (!_library->Face) {
    Shapes shapes(picture);
    shapes.Clip = clip;
    if (character != ' ') shapes.Fill({place, {1, 0}, {0, 1}, {size * 0.5f, size * 0.5f}}, 0, style.Colour);
    return;
  }
  const Library::Glyph& glyph = _library->Find(character, size, style.IsBold, style.IsItalic);
  const int left = static_cast<int>(std::lround(place.X)) + glyph.Left;
  const int top = static_cast<int>(std::lround(picture.Height() - place.Y)) - glyph.Top;
  for (int y = 0; y < glyph.Height; y++) {
    for (int x = 0; x < glyph.Width; x++) {
      const Vector2 point{left + x + 0.5f, picture.Height() - (top + y) - 0.5f};
      if (clip.Contains(point)) {
        picture.Blend(left + x, top + y, style.Colour, glyph.Coverage[size_t(y) * glyph.Width + x] / 255.0f);
      }
    }
  }
}

}  // namespace Engine
