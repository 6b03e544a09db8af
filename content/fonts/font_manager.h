// Knows which font each kind of text is set in, in the player's language. Texts without a style, and characters
// that their font lacks, are set in the fonts that the device has for all languages (engine/fonts). Main thread
// only.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "content/localization/device_language.h"
#include "core/singleton/component_singleton.h"
#include "engine/core/listeners.h"
#include "engine/rendering/font.h"

namespace Zal {

struct FontStyleObjectData;

class FontManager : public ComponentSingleton<FontManager> {
 public:
  // Languages without fonts of their own share those of the default one.
  static DeviceLanguage FontLanguage();

  // The content bundles that hold the fonts of this language.
  std::vector<std::string> GetCurrentLanguageFontBundles() const;
  // The font of a style, by its record's GUID. None until the fonts are downloaded, and for a style without an
  // entry for the language.
  Engine::Ptr<Engine::Font> RequestFontStyle(const std::string& fontStyleGuid);
  // Forgets all fonts until they are downloaded anew: the game is reloaded.
  void ReloadMinimalFont();

 private:
  void OnEnabled() override;
  void OnDisabled() override { _listeners.Clear(); }
  void OnPreloadFont();

  bool _areFontsThere = false;
  std::map<std::string, Engine::Ptr<Engine::Font>> _loadedFonts;  // by bundle and name
  Engine::Listeners _listeners;
};

}  // namespace Zal
