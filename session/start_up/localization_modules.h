// The two modules that load texts: those that the loading screen needs, and all others.
#pragma once
#include "session/start_up/bootstrap_module.h"

namespace Zal {

class SystemLocalizationBootstrapModule : public BaseStateBootstrapModule {
 public:
  explicit SystemLocalizationBootstrapModule(UserBootstrap& owner)
      : BaseStateBootstrapModule(owner, "SystemLocalization") {}

 private:
  void OnEnter() override;
  void CleanupWhenFinished() override;
};

// Fails only without the main table. The game can be played without the others.
class LocalizationBootstrapModule : public BaseStateBootstrapModule {
 public:
  explicit LocalizationBootstrapModule(UserBootstrap& owner)
      : BaseStateBootstrapModule(owner, "Localization") {}

  Modules GetDependencies() const override;

 private:
  void OnEnter() override;
  void OnLoaded(const std::string& filename, bool success);

  std::string _mainFile;
  size_t _nbBundlesToLoad = 0;
};

}  // namespace Zal
