#include "data/framework/asset_properties.h"

#include "data/framework/type_tokens.h"

namespace Zal {

void AssetProperties::Describe(Fields& fields) {
  fields("Path", Path);
  fields("Id", Id);
  fields("BundleId", BundleId);
}

void AssetsDatabaseDef::Describe(Fields& fields) {
  fields("Assets", Assets);
  fields("Scenes", Scenes);
}

void AssetsDatabaseDef::Clear() {
  Assets.clear();
  Scenes.clear();
}

void AssetsDatabaseAsset::Describe(Fields& fields) {
  fields("ScenesNames", ScenesNames);
  fields("ScenesBundleName", ScenesBundleName);
  fields("AssetsGUIDs", AssetsGUIDs);
  fields("AssetsProperties", AssetsProperties);
}

void DataDatabaseDef::Describe(Fields& fields) { fields("Data", Data); }

void RegisterDatabaseRecords(TypeTokens& tokens) {
  tokens.Add<AssetProperties>("As");
  tokens.Add<AssetsDatabaseDef>("AsDaDe");
  tokens.Add<AssetsDatabaseAsset>("AsDaSo");
  tokens.Add<DataDatabaseDef>("DaDaDe");
}

}  // namespace Zal
