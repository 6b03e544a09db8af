#include "engine/painter/glyphs.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include <algorithm>
#include <cmath>

#include "engine/fonts/fonts.h"

namespace Engine {

namespace {

int ToPixels(float size) { return std::clamp(static_cast<int>(std::lround(size)), 1, 2000); }
// FreeType counts in these, and edges are kept by them.
int ToPartsOfPixels(float width) {
  return static_cast<int>(std::lround(std::clamp(width, 0.0f, 100.0f) * 64));
}

void Thicken(FT_Glyph& shape, int edge) {
  FT_Stroker stroker;
  if (FT_Stroker_New(shape->library, &stroker) != 0) return;
  FT_Stroker_Set(stroker, edge, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
  FT_Glyph_StrokeBorder(&shape, stroker, false, true);
  FT_Stroker_Done(stroker);
}

void Render(Stencil& stencil, const FontGlyph& glyph, int size, bool isItalic, int edge) {
  const FT_Face face = glyph.Face;
  if (!face) return;
  FT_Set_Pixel_Sizes(face, 0, static_cast<FT_UInt>(size));
  FT_Matrix slant{0x10000, isItalic ? 0x3600 : 0, 0, 0x10000};
  FT_Set_Transform(face, &slant, nullptr);
  if (FT_Load_Glyph(face, glyph.Index, FT_LOAD_NO_BITMAP | FT_LOAD_NO_HINTING) != 0) return;
  if (glyph.IsThin) FT_Outline_Embolden(&face->glyph->outline, size * 64 / 24);
  FT_Glyph shape;
  if (FT_Get_Glyph(face->glyph, &shape) != 0) return;
  if (edge > 0) Thicken(shape, edge);
  if (FT_Glyph_To_Bitmap(&shape, FT_RENDER_MODE_NORMAL, nullptr, true) == 0) {
    const auto* const drawn = reinterpret_cast<FT_BitmapGlyph>(shape);
    const FT_Bitmap& bitmap = drawn->bitmap;
    stencil.Left = drawn->left;
    stencil.Top = drawn->top;
    stencil.Width = static_cast<int>(bitmap.width);
    stencil.Height = static_cast<int>(bitmap.rows);
    for (int y = 0; y < stencil.Height; y++) {
      const uint8_t* row = bitmap.buffer + y * bitmap.pitch;
      stencil.Coverage.insert(stencil.Coverage.end(), row, row + stencil.Width);
    }
  }
  FT_Done_Glyph(shape);
}

}  // namespace

const Stencil& Glyphs::Character(char32_t character, const Style& style) {
  const int size = ToPixels(style.Size), edge = ToPartsOfPixels(style.Edge);
  const auto [place, isNew] =
      _characters.try_emplace({character, size, style.IsBold, style.IsItalic, style.Font, edge});
  if (isNew) {
    Render(place->second, FindGlyph(character, style.IsBold, style.Font), size, style.IsItalic, edge);
  }
  return place->second;
}

const Stencil& Glyphs::Symbol(const std::string& name, float size, float edge) {
  const auto [place, isNew] = _symbols.try_emplace({name, ToPixels(size), ToPartsOfPixels(edge)});
  Stencil& stencil = place->second;
  if (isNew) {
    Render(stencil, FindSymbol(name), ToPixels(size), false, ToPartsOfPixels(edge));
    stencil.Left = -stencil.Width / 2;
    stencil.Top = stencil.Height / 2;
  }
  return stencil;
}

}  // namespace Engine
