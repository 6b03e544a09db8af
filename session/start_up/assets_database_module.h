// Gets the list of the content, by which records find their pictures, models and sounds.
#pragma once
#include "content/bundles/asset_bundle_context.h"
#include "session/start_up/bootstrap_module.h"

namespace Engine {
class Asset;
}

namespace Zal {

class AssetsDatabaseBootstrapModule : public BaseStateBootstrapModule {
 public:
  explicit AssetsDatabaseBootstrapModule(UserBootstrap& owner)
      : BaseStateBootstrapModule(owner, "AssetsDatabase") {}

 private:
  void OnEnter() override;
  void LoadDatabase(const AssetBundleContext::Context& context);
  void OnAssetsDatabaseLoaded(const Engine::Asset& loaded);
};

}  // namespace Zal
