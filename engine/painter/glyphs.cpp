#include "engine/painter/glyphs.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include <algorithm>
#include <cmath>

#include "engine/fonts/fonts.h"

namespace Engine {

namespace {

int ToPixels(float size) { return std::clamp(static_cast<int>(std::lround(size)), 1, 2000); }

void Render(Stencil& stencil, const FontGlyph& glyph, int size, bool isItalic) {
  const FT_Face face = glyph.Face;
  if (!face) return;
  FT_Set_Pixel_Sizes(face, 0, static_cast<FT_UInt>(size));
  FT_Matrix slant{0x10000, isItalic ? 0x3600 : 0, 0, 0x10000};
  FT_Set_Transform(face, &slant, nullptr);
  if (FT_Load_Glyph(face, glyph.Index, FT_LOAD_NO_BITMAP | FT_LOAD_NO_HINTING) != 0) return;
  if (glyph.IsThin) FT_Outline_Embolden(&face->glyph->outline, size * 64 / 24);
  if (FT_Render_Glyph(face->glyph, FT_RENDER_MODE_NORMAL) != 0) return;
  const FT_Bitmap& bitmap = face->glyph->bitmap;
  stencil.Left = face->glyph->bitmap_left, stencil.Top = face->glyph->bitmap_top;
  stencil.Width = static_cast<int>(bitmap.width), stencil.Height = static_cast<int>(bitmap.rows);
  for (int y = 0; y < stencil.Height; y++) {
    const uint8_t* row = bitmap.buffer + y * bitmap.pitch;
    stencil.Coverage.insert(stencil.Coverage.end(), row, row + stencil.Width);
  }
}

}  // namespace

const Stencil& Glyphs::Character(char32_t character, const Style& style) {
  const int size = ToPixels(style.Size);
  const auto [place, isNew] =
      _characters.try_emplace({character, size, style.IsBold, style.IsItalic, style.Font});
  if (isNew) Render(place->second, FindGlyph(character, style.IsBold, style.Font), size, style.IsItalic);
  return place->second;
}

const Stencil& Glyphs::Symbol(const std::string& name, float size) {
  const auto [place, isNew] = _symbols.try_emplace({name, ToPixels(size)});
  Stencil& stencil = place->second;
  if (isNew) {
    Render(stencil, FindSymbol(name), ToPixels(size), false);
    stencil.Left = -stencil.Width / 2, stencil.Top = stencil.Height / 2;
  }
  return stencil;
}

}  // namespace Engine
