#include "content/fonts/font_manager.h"

#include <set>

#include "content/localization/localization_loader.h"
#include "data/records/settings/font_style_data.h"
#include "engine/assets/asset_catalogue.h"
#include "events/session_events.h"
#include "events/shell_events.h"

namespace Zal {

using Engine::Ptr;

namespace {

std::optional<AssetIdentifier> FontOf(const FontStyleObjectData& style) {
  const FontStyleEntry* entry = style.FindStyleForLanguage(static_cast<int32_t>(FontManager::FontLanguage()));
  const Ptr<FontStyleData> data = entry ? entry->FontStyleData.Get() : nullptr;
  return data ? data->Font.GetNoWarning() : std::nullopt;
}

}  // namespace

DeviceLanguage FontManager::FontLanguage() {
  if (!LocalizationLoader::IsValid()) return DeviceLanguage::English;
  const LocalizationLoader& loader = LocalizationLoader::Instance();
  const DeviceLanguage current = loader.GetCurrentLanguage();
  return loader.IsLanguageUsedInFonts(current) ? current : loader.GetDefaultLanguage();
}

void FontManager::OnEnabled() {
  _listeners.Add(EventDelegate::PreloadFont, this, &FontManager::OnPreloadFont);
  _listeners.Add(EventDelegate::ReloadingGame, this, &FontManager::ReloadMinimalFont);
  if (LocalizationLoader::IsValid()) {
    LocalizationLoader& loader = LocalizationLoader::Instance();
    _listeners.Add(loader.OnLocalizationReloaded,
                   [](Orvex::LocalizationManager&) { EventDelegate::FireFontChanged(); });
    // The texts of a new language may come later than the language.
    _listeners.Add(loader.TableLoaded, &EventDelegate::FireFontChanged);
  }
}

std::vector<std::string> FontManager::GetCurrentLanguageFontBundles() const {
  std::set<std::string> bundles{"fontbundle"};
  const auto config = DataLink<FontStyleConfigData>(FontStyleConfigData::GUID).GetNoWarning();
  for (const auto& link : config ? config->FontStyles : std::vector<DataLink<FontStyleObjectData>>()) {
    const Ptr<FontStyleObjectData> style = link.Get();
    if (const auto font = style ? FontOf(*style) : std::nullopt) bundles.insert(font->BundleName());
  }
  return {bundles.begin(), bundles.end()};
}

// Those who asked before were given none.
void FontManager::OnPreloadFont() {
  if (std::exchange(_areFontsThere, true)) return;
  EventDelegate::FireFontChanged();
}

void FontManager::ReloadMinimalFont() {
  _areFontsThere = false;
  _loadedFonts.clear();
}

Ptr<Engine::Font> FontManager::RequestFontStyle(const std::string& fontStyleGuid) {
  const auto style = _areFontsThere ? DataLink<FontStyleObjectData>(fontStyleGuid).GetNoWarning() : nullptr;
  const std::optional<AssetIdentifier> asset = style ? FontOf(*style) : std::nullopt;
  if (!asset) return nullptr;
  const auto [font, isNew] = _loadedFonts.try_emplace(asset->BundleName() + "/" + asset->NameWithinBundle());
  // Its letters are those of the font that the device has under this name.
  if (isNew)
    font->second = GetWorld().Get<Engine::AssetCatalogue>().Make<Engine::Font>(asset->NameWithinBundle());
  return font->second;
}

}  // namespace Zal
