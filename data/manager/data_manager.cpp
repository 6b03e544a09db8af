#include "data/manager/data_manager.h"

#include <algorithm>

#include "data/manager/local_authored_data.h"
#include "data/records/tokens.h"
#include "engine/files/directories.h"
#include "engine/scene/world.h"

namespace Zal {

DataManager::DataManager() : _files(Engine::World::Current().Get<Engine::Directories>().Package) {}

void DataManager::OnInitialize() {
  RegisterAllRecords();
  AssetsManager::Instance().ClearDataObjects();
  AssetsManager::Instance().SetSource(this);
}

void DataManager::OnShutDown() {
  if (AssetsManager::Instance().Source() != this) return;
  AssetsManager::Instance().ClearDataObjects();
  AssetsManager::Instance().SetSource(nullptr);
}

void DataManager::InitializeAssetsDatabase(const Ptr<AssetsDatabaseAsset>& database) {
  if (!database) {
    throw Engine::InvalidOperation("InitializeAssetsDatabase failed, bundledAssetsDatabase is null");
  }
  _assets.clear();
  _scenes.clear();
  const auto fill = [](auto& map, const auto& keys, const auto& values) {
    for (size_t i = 0; i < std::min(keys.size(), values.size()); i++) map.Add(keys[i], values[i]);
  };
  fill(_assets, database->AssetsGUIDs, database->AssetsProperties);
  fill(_scenes, database->ScenesNames, database->ScenesBundleName);
}

void DataManager::InitializeLocalData(DataLoad load) {
  const LocalAuthoredData local = LocalAuthoredData::Assemble(_files, Data);
  const auto fillSingle = [&](AuthoredSingle& single) {
    const auto* const guids = local.Data.Find(single.About.LocalKey);
    if (single.GetRecord() || !guids || guids->empty()) return;
    single.Set(AssetsManager::Instance().GetData(guids->front(), single.About.Type), "localData");
  };
  if (load == DataLoad::Partial) {
    fillSingle(Data.GeolocArenasConfiguration);
    fillSingle(Data.RaidArenasConfiguration);
    fillSingle(Data.PlayerExperienceCurveDB);
    return;
  }
  for (AuthoredTable* const table : Data.Tables()) {
    const auto* const guids = local.Data.Find(table->About.LocalKey);
    if (guids && table->Count() == 0) table->Fill(*guids, "localData");
  }
  for (AuthoredSingle* const single : Data.Configurations()) fillSingle(*single);
}

Ptr<Record> DataManager::GetServerRecord(const std::string&, const AuthoredType&) { return nullptr; }

// Configurations that no part of the server knows are found by the name of their class.
Ptr<Record> DataManager::GetConfiguration(const AuthoredType& type) {
  if (const AuthoredSingle* const single = Data.FindConfiguration(type)) return single->GetRecord();
  const std::string name = type.Name();
  return _files.Has(name) ? AssetsManager::Instance().GetData(name, type) : nullptr;
}

std::vector<std::pair<std::string, Ptr<Record>>> DataManager::GetTable(const AuthoredType& type) {
  std::vector<std::pair<std::string, Ptr<Record>>> records;
  if (AuthoredTable* const table = Data.FindTable(type)) {
    for (const auto& [guid, record] : table->AllRecords()) {
      if (record) records.emplace_back(guid, record);
    }
  }
  return records;
}

}  // namespace Zal
