#include "engine/fonts/fonts.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_ADVANCES_H

#include <algorithm>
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
    {"Symbola_hint.ttf", "Symbola_hint.ttf"},  // emoji
};
// What is emphasised in a font that is asked for by name. All others have one weight.
constexpr std::pair<std::string_view, const char*> BOLD_OF[] = {
    {"Lato-Bold", "Lato-Black.ttf"}, {"Lato-SemiboldItalic", "Lato-BlackItalic.ttf"}};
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

  int32_t NumberOf(const std::string& name) {
    const auto [number, isNew] = _numbers.try_emplace(name, 0);
    if (!isNew) return number->second;
    for (const char* ending : {".ttf", ".otf", ".ttc"}) {
      const std::string file = name + ending;
      if (const FT_Face face = Open(file)) {
        const auto* const bold =
            std::ranges::find(BOLD_OF, name, &std::pair<std::string_view, const char*>::first);
        const FT_Face boldFace = bold == std::end(BOLD_OF) ? nullptr : Open(bold->second);
        const bool isThin = std::ranges::any_of(
            TEXT_FONTS, [&](const TextFont& font) { return font.IsThin && font.File == file; });
        _named.push_back({face, boldFace ? boldFace : face, isThin});
        return number->second = static_cast<int32_t>(_named.size());
      }
    }
    return 0;
  }

  FontGlyph Find(char32_t character, bool isBold, int32_t number) const {
    if (IsInvisible(character)) return {};
    if (number > 0) {
      const Opened& font = _named.at(size_t(number) - 1);
      const FT_Face face = isBold ? font.BoldFace : font.Face;
      if (const FT_UInt index = FT_Get_Char_Index(face, character)) return {face, index, font.IsThin};
    }
    for (const Opened& font : _texts) {
      const FT_Face face = isBold ? font.BoldFace : font.Face;
      const FT_UInt index = face ? FT_Get_Char_Index(face, character) : 0;
      if (index != 0) return {face, index, font.IsThin};
    }
    return {};
  }

  float WidthOf(char32_t character, bool isBold, int32_t number) {
    const uint64_t key = uint64_t(number) << 32 | character * 2 | uint32_t(isBold);
    const auto [width, isNew] = _widths.try_emplace(key, IsInvisible(character) ? 0 : UNKNOWN_WIDTH);
    if (!isNew) return width->second;
    const FontGlyph glyph = Find(character, isBold, number);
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
    for (const TextFont& font : TEXT_FONTS) {
      _texts.push_back({Open(font.File), Open(font.BoldFile), font.IsThin});
    }
    Symbols = Open(SYMBOL_FONT);
  }
  ~OpenFonts() { FT_Done_FreeType(_library); }

  FT_Face Open(const std::string& name) const {
    const auto file = _files.find(name);
    FT_Face face = nullptr;
    if (file == _files.end() || FT_New_Face(_library, file->second.c_str(), 0, &face) != 0) return nullptr;
    return face;
  }

  const std::map<std::string, std::string> _files = FontFiles();
  FT_Library _library = nullptr;
  std::vector<Opened> _texts;
  std::vector<Opened> _named;
  std::unordered_map<std::string, int32_t> _numbers;
  std::unordered_map<uint64_t, float> _widths;  // by font, character and weight
};

}  // namespace

bool IsInvisible(char32_t character) {
  return (character >= 0x200B && character <= 0x200F) || (character >= 0xFE00 && character <= 0xFE0F) ||
         (character >= 0x1F3FB && character <= 0x1F3FF);
}

int32_t FontNumber(const std::string& name) { return OpenFonts::Get().NumberOf(name); }

FontGlyph FindGlyph(char32_t character, bool isBold, int32_t font) {
  return OpenFonts::Get().Find(character, isBold, font);
}

FontGlyph FindSymbol(const std::string& name) {
  const FT_Face face = OpenFonts::Get().Symbols;
  const FT_UInt index = face ? FT_Get_Name_Index(face, name.c_str()) : 0;
  return index ? FontGlyph{face, index} : FontGlyph();
}

float CharacterWidth(char32_t character, bool isBold, int32_t font) {
  return OpenFonts::Get().WidthOf(character, isBold, font);
}

}  // namespace Engine
