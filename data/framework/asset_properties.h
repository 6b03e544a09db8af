// Lists of where each asset lies, and of which file holds each record. The game reads AssetsDatabaseAsset only; it finds
// the records' files by itself (data/manager/data_files.h).
#pragma once
#include "base/values/dictionary.h"
#include "data/framework/record.h"

namespace Zal {

struct AssetProperties : Record {
  std::string Path = "undef";
  std::string Id;
  std::string BundleId = "undef";

  void Describe(Fields& fields) override;
};

struct AssetsDatabaseDef : Record {
  Orvex::Dictionary<std::string, AssetProperties> Assets;  // by GUID
  Orvex::Dictionary<std::string, std::string> Scenes;      // scene name to bundle name

  void Clear();
  void Describe(Fields& fields) override;
};

// The same as it ships in a content bundle: lists of equal length, the names and what belongs to them.
struct AssetsDatabaseAsset : Record {
  std::vector<std::string> ScenesNames;
  std::vector<std::string> ScenesBundleName;
  std::vector<std::string> AssetsGUIDs;
  std::vector<AssetProperties> AssetsProperties;

  void Describe(Fields& fields) override;
};

struct DataDatabaseDef : Record {
  Orvex::Dictionary<std::string, std::string> Data;  // GUID to file path

  void Clear() { Data.clear(); }
  void Describe(Fields& fields) override;
};

void RegisterDatabaseRecords(TypeTokens& tokens);

}  // namespace Zal
