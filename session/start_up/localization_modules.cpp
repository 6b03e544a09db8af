#include "session/start_up/localization_modules.h"

#include <set>

#include "base/values/text.h"
#include "content/localization/localization_loader.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/localization_data.h"
#include "events/start_up_events.h"
#include "session/start_up/authored_data_module.h"

namespace Zal {

void SystemLocalizationBootstrapModule::OnEnter() {
  LocalizationLoader::Instance().LoadFromStreamingAssets(std::string(LocalizationConfig::SYSTEM_FOLDER),
                                                         std::string(LocalizationConfig::SYSTEM_PREFIX));
  Done();
}

void SystemLocalizationBootstrapModule::CleanupWhenFinished() {
  EventDelegate::FireLocalizationBundleLoaded();
}

auto LocalizationBootstrapModule::GetDependencies() const -> Modules {
  return {typeid(AuthoredDataV2BootstrapModule)};
}

void LocalizationBootstrapModule::OnEnter() {
  ShowProgress("IDS_DOWNLOAD_MESSAGE5");
  LocalizationLoader& loader = LocalizationLoader::Instance();
  std::vector<std::string> prefixes = loader.Config.FilePrefixes;
  std::string main;
  if (const auto authored = DataManager::Instance().Data.LocalizationData.Get()) {
    if (!authored->FilePrefixes.empty()) prefixes = authored->FilePrefixes;
    main = authored->MainLocalizationPrefix;
  }
  _mainFile = loader.Config.GetFileName(main, loader.GetCurrentLanguage());

  // The loader answers once for a table, however often it is asked.
  const std::set<std::string> tables(prefixes.begin(), prefixes.end());
  if (!tables.contains(main))
    Logger.LogWarning("The main localization file: " + main +
                      " is not in the list of files to grab from the CDN");
  _nbBundlesToLoad = tables.size();
  if (tables.empty()) return Done();
  for (const std::string& table : tables) {
    loader.LoadFromCDN(table, [this, module = weak_from_this()](const std::string& filename, bool success) {
      if (const auto waiting = module.lock()) Attempt([&] { OnLoaded(filename, success); });
    });
  }
}

void LocalizationBootstrapModule::OnLoaded(const std::string& filename, bool success) {
  _nbBundlesToLoad--;
  if (!success) {
    if (Orvex::EqualsIgnoringCase(filename, _mainFile))
      return Failure(New<BootstrapException>(
          std::make_exception_ptr(Engine::Error("LocalizationBootstrapModule error"))));
    Logger.LogWarning("The localization file: " + filename + " is missing from the CDN");
  }
  if (_nbBundlesToLoad == 0) Done();
}

}  // namespace Zal
