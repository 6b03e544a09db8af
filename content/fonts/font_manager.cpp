#include "content/fonts/font_manager.h"

#include <set>

#include "content/fonts/font_styles.h"
#include "content/localization/localization_loader.h"
#include "data/framework/assets_manager.h"
#include "data/records/settings/font_style_data.h"
#include "data/records/settings/minimal_font_data.h"
#include "engine/assets/asset_catalogue.h"
#include "events/shell_events.h"

namespace Zal {

using Engine::Ptr;

namespace {

// Languages without fonts of their own share those of the default one.
Ptr<FontStyleData> EntryOf(const FontStyleObjectData& style) {
  std::vector<DeviceLanguage> languages{DeviceLanguage::English};
  if (LocalizationLoader::IsValid()) {
    const LocalizationLoader& loader = LocalizationLoader::Instance();
    languages = {loader.GetCurrentLanguage(), loader.GetDefaultLanguage()};
  }
  for (const DeviceLanguage language : languages) {
    const FontStyleEntry* const entry = style.FindStyleForLanguage(static_cast<int32_t>(language));
    if (entry) return entry->FontStyleData.Get();
  }
  return nullptr;
}

// Each is made once, whichever styles name it.
template <class T>
Ptr<T> Load(const AssetLink<T>& link, std::map<std::string, Ptr<T>>& loaded) {
  const std::optional<AssetIdentifier> asset = link.GetNoWarning();
  if (!asset) return nullptr;
  const auto [known, isNew] = loaded.try_emplace(asset->BundleName() + "/" + asset->NameWithinBundle());
  // A font's letters are those of the one that the device has under this name.
  if (isNew)
    known->second = Engine::World::Current().Get<Engine::AssetCatalogue>().Make<T>(asset->NameWithinBundle());
  return known->second;
}

}  // namespace

void FontManager::OnEnabled() {
  _listeners.Add(EventDelegate::PreloadFont, this, &FontManager::OnPreloadFont);
  if (LocalizationLoader::IsValid()) {
    LocalizationLoader& loader = LocalizationLoader::Instance();
    _listeners.Add(loader.OnLocalizationReloaded, [this](Orvex::LocalizationManager&) { TellOfChange(); });
    // The texts of a new language may come later than the language.
    _listeners.Add(loader.TableLoaded, &EventDelegate::FireFontChanged);
  }
  GetWorld().Get<FontStyles>().Refresh();
}

void FontManager::TellOfChange() const {
  GetWorld().Get<FontStyles>().Refresh();
  EventDelegate::FireFontChanged();
}

std::vector<std::string> FontManager::GetCurrentLanguageFontBundles() const {
  std::set<std::string> bundles{"fontbundle"};
  const auto config = DataLink<FontStyleConfigData>(FontStyleConfigData::GUID).GetNoWarning();
  for (const auto& link : config ? config->FontStyles : std::vector<DataLink<FontStyleObjectData>>()) {
    const Ptr<FontStyleObjectData> style = link.Get();
    const Ptr<FontStyleData> entry = style ? EntryOf(*style) : nullptr;
    if (!entry) continue;
    if (const auto font = entry->Font.GetNoWarning()) bundles.insert(font->BundleName());
    if (const auto material = entry->FontMaterial.GetNoWarning()) bundles.insert(material->BundleName());
  }
  return {bundles.begin(), bundles.end()};
}

void FontManager::OnPreloadFont() {
  if (!std::exchange(_areFontsThere, true)) TellOfChange();
}

FontManager::FontAssetLinks FontManager::RequestFontStyle(const std::string& fontStyleGuid) {
  const auto style = _areFontsThere ? DataLink<FontStyleObjectData>(fontStyleGuid).GetNoWarning() : nullptr;
  const Ptr<FontStyleData> entry = style ? EntryOf(*style) : nullptr;
  if (!entry) return {};
  return {Load(entry->Font, _loadedFonts), Load(entry->FontMaterial, _loadedFontMaterials)};
}

Ptr<Engine::Font> FontManager::RequestMinimalFont() const {
  if (!AssetsManager::Instance().Source()) return nullptr;  // the very first texts come before any data
  const auto config = DataLink<MinimalFontConfigData>(MinimalFontConfigData::GUID).GetNoWarning();
  if (!config || !LocalizationLoader::IsValid()) return nullptr;
  const LocalizationLoader& loader = LocalizationLoader::Instance();
  Ptr<MinimalFontData> font = config->FindFor(static_cast<int32_t>(loader.GetCurrentLanguage()));
  if (!font) font = config->FindFor(static_cast<int32_t>(loader.GetDefaultLanguage()));
  return font ? Engine::New<Engine::Font>(font->FontName) : nullptr;
}

}  // namespace Zal
