// Knows which font each kind of text is set in, in the player's language. Texts without a style, and characters
// that their font lacks, are set in the fonts that the device has for all languages (engine/fonts). Main thread
// only.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "core/singleton/component_singleton.h"
#include "engine/rendering/font.h"
#include "engine/rendering/material.h"

namespace Zal {

class FontManager : public ComponentSingleton<FontManager> {
 public:
  // Either may be none.
  struct FontAssetLinks {
    Engine::Ptr<Engine::Font> Font;
    Engine::Ptr<Engine::Material> Material;  // as the edges of the letters
  };

  // The content bundles that hold the fonts of this language.
  std::vector<std::string> GetCurrentLanguageFontBundles() const;
  // What a style is set in, by its record's GUID. Nothing before EventDelegate::PreloadFont, and for a style
  // without an entry for the language or the default one.
  FontAssetLinks RequestFontStyle(const std::string& fontStyleGuid);
  // For the language: what all styles are set in until then.
  Engine::Ptr<Engine::Font> RequestMinimalFont() const;

 private:
  void OnEnabled() override;
  void OnPreloadFont();
  void TellOfChange() const;

  bool _areFontsThere = false;
  // By bundle and name.
  std::map<std::string, Engine::Ptr<Engine::Font>> _loadedFonts;
  std::map<std::string, Engine::Ptr<Engine::Material>> _loadedFontMaterials;
};

}  // namespace Zal
