// Decides in which language the game speaks, and loads the tables of its texts: from the package, the device,
// the content network or a content bundle. Localize (core/util/localize.h) then answers every look-up.
// Main thread only.
//
// A table is known by its prefix, the name of its file up to the language. It is there once; a change of the
// language loads all of them anew.
#pragma once
#include <functional>
#include <optional>
#include <unordered_map>

#include "base/values/time.h"
#include "content/localization/localization_config.h"
#include "core/singleton/component_singleton.h"

namespace OrvexNet {
class LanguageInformation;
}
namespace Orvex {
class LocalizationManager;
}

namespace Zal {

class LocalizationLoader : public ComponentSingleton<LocalizationLoader> {
 public:
  using CdnLoaded = std::function<void(const std::string& fileName, bool success)>;
  using BundleLoaded = std::function<void(const std::string& bundleName)>;

  // --- The language: the device's at first, when the game is there in it
  LocalizationConfig Config;
  DeviceLanguage GetCurrentLanguage() const { return _currentLanguage; }
  DeviceLanguage GetDefaultLanguage() const { return DeviceLanguage::English; }
  bool IsLanguageSupported(DeviceLanguage language) const { return Config.IsLanguageSupported(language); }
  // The default one takes the place of a language that the game isn't there in. The callback hears of each
  // file that is downloaded anew; of success, without a file's name, when nothing changes.
  void SetLanguage(DeviceLanguage language, const CdnLoaded& callback = nullptr);
  // Requests to the servers name the language from now on.
  void InformServersThrough(Engine::Ptr<OrvexNet::LanguageInformation> information);

  // --- Tables
  // At once. A file that is missing or broken is logged, and the game goes on without its texts.
  void LoadFromStreamingAssets(const std::string& folder, const std::string& prefix);
  void LoadFromFile(const std::string& folder, const std::string& prefix);
  // Later. A table that is on its way isn't asked for again; the latest callback is the one that hears of it.
  void LoadFromCDN(const std::string& prefix, CdnLoaded callback = nullptr);
  // Each callback hears of it, or none when the bundle can't be had.
  void LoadFromBundle(const std::string& bundleName, const std::string& prefix,
                      BundleLoaded callback = nullptr);
  bool IsLoaded(const std::string& prefix) const;
  void Unload(const std::string& prefix);
  void UnloadAll();

  // Raised when the language has changed, before the tables are there that have to be downloaded.
  Engine::Event<Orvex::LocalizationManager&> OnLocalizationReloaded;
  static void FireOnLocalizationReloaded();
  // Raised whenever a table is there, and with it other texts.
  Engine::Event<> TableLoaded;

  // --- Texts with places to fill. What can't be filled shows INVALID_STRING.
  static constexpr const char* INVALID_STRING = "INVALID_STRING";
  static constexpr std::string_view IDS_SHORT_DATE_FORMAT = "IDS_SHORT_DATE_FORMAT";
  // Fills "${Name}" with the value under the lower-case name. Values may have places themselves where the
  // text has several.
  static std::string ReplaceLocKeysWithData(std::string text,
                                            const std::unordered_map<std::string, std::string>& dataLookup);
  // The text of a key, with "{0}" and so on filled; as it is without variables. Variables that are keys
  // themselves are looked up, too.
  static std::string ReplaceLocArgWithVariables(const std::string& locKey,
                                                const std::optional<std::vector<std::string>>& variables);
  // Whether the key has a text; logs the message when it hasn't.
  static bool ValidateLocalizedString(const std::string& key, const std::string& errorMsg);
  static std::string GetLocalizedShortDate(Orvex::DateTime date);

 private:
  enum class Source { Package, Device, ContentNetwork, Bundle };
  struct LoadedLocalization {
    int32_t LocalizationId;
    std::string Location;  // the folder or the bundle; empty for the content network
    std::string Prefix;
    Source From;
  };
  struct LoadingFromCdn {
    std::string Prefix;
    std::string FileName;
    CdnLoaded Callback;
  };

  void OnCreated() override;
  void OnEnabled() override;

  void UseLanguage(DeviceLanguage language);
  void ReloadAll(const CdnLoaded& callback);
  void Load(const LoadedLocalization& table, const CdnLoaded& callback);
  void LoadFile(Source source, const std::string& folder, const std::string& prefix);
  void OnLoaded(bool success, const std::string& fileName, const Engine::Ptr<Engine::Object>& asset);
  void OnBundleLoaded(const std::string& bundleName, const std::string& prefix);
  // Answers whether the text is a table.
  bool Add(const std::string& json, const LoadedLocalization& table);
  std::string FileNameOf(const std::string& prefix) const {
    return Config.GetFileName(prefix, _currentLanguage);
  }

  DeviceLanguage _currentLanguage = DeviceLanguage::English;
  Engine::Ptr<OrvexNet::LanguageInformation> _servers;
  std::vector<LoadedLocalization> _loadedLocalization;
  std::vector<LoadingFromCdn> _loadingLocalizationFromCdn;
};

}  // namespace Zal
