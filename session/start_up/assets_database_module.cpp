#include "session/start_up/assets_database_module.h"

#include "content/bundles/asset_bundle_manager.h"
#include "data/manager/data_manager.h"

namespace Zal {

namespace {

constexpr const char* BUNDLE = "datadb_assets";
constexpr const char* DATABASE = "AssetsDatabaseSO.asset";

}  // namespace

void AssetsDatabaseBootstrapModule::OnEnter() {
  ShowProgress("IDS_DOWNLOAD_MESSAGE17");
  AssetBundleContext::Push({BUNDLE}, [this, module = weak_from_this()](bool success, const auto& context) {
    if (!module.expired() && success) return LoadDatabase(context);
    AssetBundleContext::Pop(context);
    if (!module.expired()) Failure(New<AssetsDatabaseLoadFailed>("AssetBundleContext.Push datadb_assets"));
  });
}

void AssetsDatabaseBootstrapModule::LoadDatabase(const AssetBundleContext::Context& context) {
  AssetBundleManager::Instance().LoadAssetAsync<AssetsDatabaseAsset>(
      AssetIdentifier(BUNDLE, DATABASE),
      [this, module = weak_from_this(), context](const Engine::Asset& loaded, const std::string&) {
        if (!module.expired()) OnAssetsDatabaseLoaded(loaded);
        AssetBundleContext::Pop(context);
      });
}

void AssetsDatabaseBootstrapModule::OnAssetsDatabaseLoaded(const Engine::Asset& loaded) {
  if (!loaded) return Failure(New<AssetsDatabaseLoadFailed>("LoadAssetAsync AssetsDatabaseSO.asset"));
  try {
    DataManager::Instance().InitializeAssetsDatabase(loaded.As<AssetsDatabaseAsset>());
  } catch (...) {
    return Failure(New<AssetsDatabaseLoadFailed>(std::current_exception()));
  }
  Done();
}

}  // namespace Zal
