#include "engine/fonts/fonts.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_ADVANCES_H

#include <filesystem>
#include <map>
#include <unordered_map>

namespace Engine {

namespace {

struct TextFont {
  const char* File;
  const char* BoldFile;
  bool IsThin = false;
};
constexpr TextFont TEXT_FONTS[] = {
    {"Lato-Bold.ttf", "Lato-Black.ttf"},             // Latin, Greek and Cyrillic
    {"DejaVuSans-Bold.ttf", "DejaVuSans-Bold.ttf"},  // Hebrew, Arabic and many signs
    {"Garuda-Bold.ttf", "Garuda-Bold.ttf"},          // Thai
    {"wqy-microhei.ttc", "wqy-microhei.ttc", true},  // Chinese, Japanese and Korean
    {"Lohit-Devanagari.ttf", "Lohit-Devanagari.ttf", true},
};
constexpr const char* SYMBOL_FONT = "materialdesignicons-webfont.ttf";
constexpr float UNKNOWN_WIDTH = 0.6f;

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

// Opened once and kept, since every text asks for them.
class OpenFonts {
 public:
  static OpenFonts& Get() {
    static OpenFonts fonts;
    return fonts;
  }

  FontGlyph Find(char32_t character, bool isBold) const {
    for (const Opened& font : _texts) {
      const FT_Face face = isBold ? font.BoldFace : font.Face;
      const FT_UInt index = face ? FT_Get_Char_Index(face, character) : 0;
      if (index != 0) return {face, index, font.IsThin};
    }
    return {};
  }

  float WidthOf(char32_t character, bool isBold) {
    const auto [width, isNew] = _widths.try_emplace(character * 2 + isBold, UNKNOWN_WIDTH);
    if (!isNew) return width->second;
    const FontGlyph glyph = Find(character, isBold);
    FT_Fixed advance = 0;
    if (glyph.Face && FT_Get_Advance(glyph.Face, glyph.Index, FT_LOAD_NO_SCALE, &advance) == 0) {
      width->second = float(advance) / float(glyph.Face->units_per_EM);
    }
    return width->second;
  }

  FT_Face Symbols = nullptr;

 private:
  struct Opened {
    FT_Face Face, BoldFace;
    bool IsThin;
  };

  OpenFonts() {
    if (FT_Init_FreeType(&_library) != 0) return;
    const std::map<std::string, std::string> files = FontFiles();
    const auto open = [&](const char* name) {
      const auto file = files.find(name);
      FT_Face face = nullptr;
      return file != files.end() && FT_New_Face(_library, file->second.c_str(), 0, &face) == 0 ? face
                                                                                               : nullptr;
    };
    for (const TextFont& font : TEXT_FONTS) {
      _texts.push_back({open(font.File), open(font.BoldFile), font.IsThin});
    }
    Symbols = open(SYMBOL_FONT);
  }
  ~OpenFonts() { FT_Done_FreeType(_library); }

  FT_Library _library = nullptr;
  std::vector<Opened> _texts;
  std::unordered_map<uint32_t, float> _widths;  // by character and weight
};

}  // namespace

FontGlyph FindGlyph(char32_t character, bool isBold) { return OpenFonts::Get().Find(character, isBold); }

FontGlyph FindSymbol(const std::string& name) {
  const FT_Face face = OpenFonts::Get().Symbols;
  const FT_UInt index = face ? FT_Get_Name_Index(face, name.c_str()) : 0;
  return index ? FontGlyph{face, index} : FontGlyph();
}

float CharacterWidth(char32_t character, bool isBold) { return OpenFonts::Get().WidthOf(character, isBold); }

}  // namespace Engine
