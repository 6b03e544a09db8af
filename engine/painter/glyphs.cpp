#include "engine/painter/glyphs.h"

#include <ft2build.h>
#include FT_FREETYPE_H

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <map>
#include <vector>

namespace Engine {

namespace {

// The first two are those that the interface measures its texts with. The others have what these lack.
constexpr const char* TEXT_FONTS[] = {"Lato-Bold.ttf", "Lato-Black.ttf", "DejaVuSans.ttf",
                                      "DejaVuSans-Bold.ttf"};
constexpr const char* SYMBOL_FONT = "materialdesignicons-webfont.ttf";

std::map<std::string, std::string> FontFiles() {
  std::map<std::string, std::string> files;
  std::error_code failure;
  for (const char* folder : {"/usr/share/fonts", "/usr/local/share/fonts", "/Library/Fonts"}) {
    std::filesystem::recursive_directory_iterator entry(folder, failure);
    for (; !failure && entry != std::filesystem::recursive_directory_iterator(); entry.increment(failure)) {
      files.try_emplace(entry->path().filename(), entry->path());
    }
  }
  return files;
}

int ToPixels(float size) { return std::clamp(static_cast<int>(std::lround(size)), 1, 2000); }

}  // namespace

struct Glyphs::Library {
  Library() {
    if (FT_Init_FreeType(&FreeType) != 0) return;
    std::map<std::string, std::string> files = FontFiles();
    const auto open = [&](const char* name) {
      FT_Face face = nullptr;
      return FT_New_Face(FreeType, files[name].c_str(), 0, &face) == 0 ? face : nullptr;
    };
    for (const char* name : TEXT_FONTS) Texts.push_back(open(name));
    Symbols = open(SYMBOL_FONT);
  }
  ~Library() { FT_Done_FreeType(FreeType); }

  void Render(Stencil& stencil, FT_Face face, FT_UInt glyph, int size, bool isItalic) {
    FT_Set_Pixel_Sizes(face, 0, static_cast<FT_UInt>(size));
    FT_Matrix slant{0x10000, isItalic ? 0x3600 : 0, 0, 0x10000};
    FT_Set_Transform(face, &slant, nullptr);
    if (FT_Load_Glyph(face, glyph, FT_LOAD_NO_BITMAP | FT_LOAD_NO_HINTING) != 0) return;
    if (FT_Render_Glyph(face->glyph, FT_RENDER_MODE_NORMAL) != 0) return;
    const FT_Bitmap& bitmap = face->glyph->bitmap;
    stencil.Left = face->glyph->bitmap_left, stencil.Top = face->glyph->bitmap_top;
    stencil.Width = static_cast<int>(bitmap.width), stencil.Height = static_cast<int>(bitmap.rows);
    for (int y = 0; y < stencil.Height; y++) {
      const uint8_t* row = bitmap.buffer + y * bitmap.pitch;
      stencil.Coverage.insert(stencil.Coverage.end(), row, row + stencil.Width);
    }
  }

  FT_Library FreeType = nullptr;
  std::vector<FT_Face> Texts;
  FT_Face Symbols = nullptr;
  std::map<std::tuple<char32_t, int, bool, bool>, Stencil> KnownCharacters;
  std::map<std::pair<std::string, int>, Stencil> KnownSymbols;
};

Glyphs::Glyphs() : _library(std::make_unique<Library>()) {}
Glyphs::~Glyphs() = default;

const Stencil& Glyphs::Character(char32_t character, const Style& style) {
  const int size = ToPixels(style.Size);
  const auto [place, isNew] =
      _library->KnownCharacters.try_emplace({character, size, style.IsBold, style.IsItalic});
  for (size_t i = style.IsBold; isNew && i < _library->Texts.size(); i += 2) {
    const FT_Face face = _library->Texts[i];
    const FT_UInt glyph = face ? FT_Get_Char_Index(face, character) : 0;
    if (glyph == 0) continue;
    _library->Render(place->second, face, glyph, size, style.IsItalic);
    break;
  }
  return place->second;
}

const Stencil& Glyphs::Symbol(const std::string& name, float size) {
  const auto [place, isNew] = _library->KnownSymbols.try_emplace({name, ToPixels(size)});
  Stencil& stencil = place->second;
  if (isNew && _library->Symbols) {
    const FT_UInt glyph = FT_Get_Name_Index(_library->Symbols, name.c_str());
    if (glyph != 0) _library->Render(stencil, _library->Symbols, glyph, ToPixels(size), false);
    stencil.Left = -stencil.Width / 2, stencil.Top = stencil.Height / 2;
  }
  return stencil;
}

}  // namespace Engine
