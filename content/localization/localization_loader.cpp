/*
 * Keeps the tables of texts in step with the chosen language. Files are read at once, while
 * downloads and bundles are answered later; all of them end in Add, which hands the JSON to the
 * LocalizationManager and notes the id, the prefix and the source. A change of the language
 * empties both lists, of tables loaded and of downloads on their way, and asks for each entry
 * again from where it came. The names of files are made from the current language, so it has to be
 * set before anything is loaded.
 */
#include "content/localization/localization_loader.h"

#include <algorithm>

#include "base/localisation/localization_manager.h"
#include "content/bundles/asset_bundle_manager.h"
#include "content/cdn/cdn_asset_downloader.h"
#include "engine/assets/text_asset.h"
#include "engine/core/contains.h"
#include "engine/device/device.h"
#include "engine/files/directories.h"
#include "events/shell_events.h"
#include "net/runtime/language_information.h"

namespace Zal {

using Engine::Ptr;
using Engine::TextAsset;
using Orvex::LocalizationManager;

namespace {
constexpr const char* FOLDER_OF_TEXTS = "Localization/";  // on the content network
}

// --- The language

void LocalizationLoader::OnCreated() {
  GetWorld().Scenes.KeepAcrossScenes(Owner());
  if (!LocalizationManager::GetInstance()) Owner().Add<LocalizationManager>();
  // Has to come before the language is chosen, since IsLanguageSupported reads it.
  Config = LocalizationConfig::OfPackage(GetWorld().Get<Engine::Directories>().Package);
  const DeviceLanguage device = GetWorld().Get<Engine::Device>().Locale.Language();
  UseLanguage(IsLanguageSupported(device) ? device : GetDefaultLanguage());
}

void LocalizationLoader::OnEnabled() {
  _listeners.Add(EventDelegate::OnAssetLoaded, this, &LocalizationLoader::OnLoaded);
}

void LocalizationLoader::SetLanguage(DeviceLanguage language, const CdnLoaded& callback) {
  const DeviceLanguage wanted = IsLanguageSupported(language) ? language : GetDefaultLanguage();
  // Compares what is really going to be used: asking for an unsupported language while the default
  // one is on reloads nothing and counts as a success.
  if (wanted == _currentLanguage) {
    if (callback) callback("", true);
    return;
  }
  UseLanguage(wanted);
  ReloadAll(callback);
}

void LocalizationLoader::UseLanguage(DeviceLanguage language) {
  _currentLanguage = language;
  if (_servers) _servers->UpdateLanguage(OrvexNet::ToLanguage(language));
}

void LocalizationLoader::InformServersThrough(Ptr<OrvexNet::LanguageInformation> information) {
  _servers = std::move(information);
  // The language was chosen before there was anyone to tell, so it is passed on now.
  UseLanguage(_currentLanguage);
}

void LocalizationLoader::ReloadAll(const CdnLoaded& callback) {
  LocalizationManager::GetInstance()->UnloadAll();
  // The list must be empty before loading starts: LoadFile and LoadFromBundle skip a prefix that
  // is still in it, and Add appends to it, which would upset the loop below.
  const auto loaded = std::exchange(_loadedLocalization, {});
  // What is still on its way would come in the old language.
  const auto loading = std::exchange(_loadingLocalizationFromCdn, {});
  for (const LoadedLocalization& table : loaded) Load(table, callback);
  // These keep the callbacks they came with; only the tables that were already loaded report to
  // the new one.
  for (const LoadingFromCdn& table : loading) LoadFromCDN(table.Prefix, table.Callback);
  FireOnLocalizationReloaded();
}

void LocalizationLoader::FireOnLocalizationReloaded() {
  Instance().OnLocalizationReloaded.Raise(*LocalizationManager::GetInstance());
}

// --- Tables

void LocalizationLoader::Load(const LoadedLocalization& table, const CdnLoaded& callback) {
  // Only downloads report to the callback; files and bundles have no use for it here.
  switch (table.From) {
    case Source::ContentNetwork:
      return LoadFromCDN(table.Prefix, callback);
    case Source::Bundle:
      return LoadFromBundle(table.Location, table.Prefix);
    default:
      return LoadFile(table.From, table.Location, table.Prefix);
  }
}

void LocalizationLoader::LoadFromStreamingAssets(const std::string& folder, const std::string& prefix) {
  LoadFile(Source::Package, folder, prefix);
}

void LocalizationLoader::LoadFromFile(const std::string& folder, const std::string& prefix) {
  LoadFile(Source::Device, folder, prefix);
}

void LocalizationLoader::LoadFile(Source source, const std::string& folder, const std::string& prefix) {
  if (IsLoaded(prefix)) return;
  const Engine::Directories& directories = GetWorld().Get<Engine::Directories>();
  const Engine::Folder& root = source == Source::Package ? directories.Package : directories.Persistent;
  try {
    // The id 0 only fills the field until Add knows the real one. A missing file is caught here, a
    // broken one already in Add.
    Add(root.Read(folder + "/" + FileNameOf(prefix)), {0, folder, prefix, source});
  } catch (const Engine::Error&) {
    LogWrapper::LogException();
  }
}

void LocalizationLoader::LoadFromCDN(const std::string& prefix, CdnLoaded callback) {
  const auto known = std::ranges::find(_loadingLocalizationFromCdn, prefix, &LoadingFromCdn::Prefix);
  if (known != _loadingLocalizationFromCdn.end()) {
    // A call without a callback leaves the earlier one in place.
    if (callback) known->Callback = std::move(callback);
    return;
  }
  const std::string fileName = FileNameOf(prefix);
  // Noted before the request, so that OnLoaded finds the entry however soon the answer comes.
  _loadingLocalizationFromCdn.push_back({prefix, fileName, std::move(callback)});
  CdnAssetDownloader::Instance().LoadTextAsync(FOLDER_OF_TEXTS + fileName);
}

void LocalizationLoader::OnLoaded(bool success, const std::string& fileName,
                                  const Ptr<Engine::Object>& asset) {
  const auto found = std::ranges::find(_loadingLocalizationFromCdn, fileName, &LoadingFromCdn::FileName);
  // The event tells of other assets, too. As the name includes the language, "Main_English.json"
  // no longer matches once the list waits for "Main_French.json".
  if (found == _loadingLocalizationFromCdn.end()) return;
  // Taken out of the list before anyone is told, because a listener or the callback may call
  // LoadFromCDN, which searches and extends the same list.
  const LoadingFromCdn loading = std::move(*found);
  _loadingLocalizationFromCdn.erase(found);
  const Ptr<TextAsset> text = asset.As<TextAsset>();
  const bool isLoaded = success && text && Add(text->Text, {0, "", loading.Prefix, Source::ContentNetwork});
  // The file came but gave no table. The event names it without its folder, which the downloader
  // needs.
  if (success && !isLoaded) CdnAssetDownloader::Instance().Forget(FOLDER_OF_TEXTS + fileName);
  if (loading.Callback) loading.Callback(fileName, isLoaded);
}

void LocalizationLoader::LoadFromBundle(const std::string& bundleName, const std::string& prefix,
                                        BundleLoaded callback) {
  if (IsLoaded(prefix)) {
    if (callback) callback(bundleName);
    return;
  }
  // This object may be gone when the bundle comes; self is empty then, and nothing more happens.
  // The callback is called even if the bundle lacks the file.
  AssetBundleManager::Instance().LoadBundleAsync(
      bundleName, [self = Engine::Ref(this), prefix, callback](bool success, const std::string& bundle) {
        if (!success || !self) return;
        self->OnBundleLoaded(bundle, prefix);
        if (callback) callback(bundle);
      });
}

void LocalizationLoader::OnBundleLoaded(const std::string& bundleName, const std::string& prefix) {
  // The language may have changed meanwhile.
  const std::string fileName = FileNameOf(prefix);
  const auto bundle = AssetBundleManager::Instance().GetManagedBundle(bundleName);
  if (const Ptr<TextAsset> text = bundle->LoadNow<TextAsset>(fileName)) {
    Add(text->Text, {0, bundleName, prefix, Source::Bundle});
  } else {
    LogWrapper::LogErrorFormat("The bundle {0} has no texts {1}.", bundleName, fileName);
  }
}

bool LocalizationLoader::Add(const std::string& json, const LoadedLocalization& table) {
  try {
    // Loaded before the old table of that prefix is dropped: broken JSON throws here and leaves
    // the old one in use.
    const int32_t id = LocalizationManager::GetInstance()->Load(json);
    // Must come before the new entry is added, or it could find that one by its prefix.
    Unload(table.Prefix);
    _loadedLocalization.push_back(table);
    _loadedLocalization.back().LocalizationId = id;
  } catch (const Engine::Error&) {
    LogWrapper::LogErrorFormat("The texts {0} can't be read.", table.Prefix);
    LogWrapper::LogException();
    return false;
  }
  // Raised after the entry is complete, so listeners can already look up the new texts, and
  // outside the try, so their errors aren't logged here as a broken table.
  TableLoaded.Raise();
  return true;
}

bool LocalizationLoader::IsLoaded(const std::string& prefix) const {
  return Engine::Contains(_loadedLocalization, prefix, &LoadedLocalization::Prefix);
}

void LocalizationLoader::Unload(const std::string& prefix) {
  const auto table = std::ranges::find(_loadedLocalization, prefix, &LoadedLocalization::Prefix);
  if (table == _loadedLocalization.end()) return;
  // The id is read from the entry, so this has to happen before it is erased.
  LocalizationManager::GetInstance()->Unload(table->LocalizationId);
  _loadedLocalization.erase(table);
}

void LocalizationLoader::UnloadAll() {
  // Downloads on their way aren't called off; their tables still come in afterwards.
  LocalizationManager::GetInstance()->UnloadAll();
  _loadedLocalization.clear();
}

}  // namespace Zal
