#include "data/manager/data_manager.h"

#include <algorithm>
#include <chrono>

#include "core/logging/log_wrapper.h"
#include "data/framework/online_option_compression.h"
#include "data/framework/own_data.h"
#include "data/manager/authored_units.h"
#include "data/manager/local_authored_data.h"
#include "data/records/tokens.h"
#include "engine/core/log.h"
#include "engine/files/directories.h"
#include "engine/scene/world.h"
#include "events/start_up_events.h"

namespace Zal {

DataManager& DataManager::Instance() {
  const OwnData* const own = OwnData::OfThisThread();
  return own && own->Manager ? *own->Manager : Singleton::Instance();
}

DataManager::DataManager() : _files(Engine::World::Current().Get<Engine::Directories>().Package) {}

void DataManager::OnInitialize() {
  RegisterAllRecords();
  AssetsManager::Instance().ClearDataObjects();
  AssetsManager::Instance().SetSource(this);
  // Says how to report what happens before the server's data is there.
  FillFromPackage(Data.TrackingConfiguration, LocalAuthoredData::Of(_files, Data));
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

// --- What the server delivers

void DataManager::InitializeFromServer(const DataManagerRequiredData& delivered,
                                       const std::function<void()>& done, DataLoad load) {
  const auto start = std::chrono::steady_clock::now();
  const auto unitOf = [&delivered](const AuthoredMember& member) {
    const AuthoredDataUnit* const unit = delivered.GetAuthoredUnit(member.UnitKey);
    if (!unit && !member.UnitKey.empty())
      LogWrapper::LogErrorFormat("The server didn't deliver the unit {0}.", member.UnitKey);
    return unit;
  };
  for (AuthoredTable* const table : Data.Tables()) {
    if (const auto* const unit = unitOf(table->About)) FillTable(*table, *unit);
  }
  for (AuthoredSingle* const single : Data.Configurations()) {
    if (const auto* const unit = unitOf(single->About)) FillSingle(*single, *unit);
  }
  const auto elapsed = std::chrono::steady_clock::now() - start;
  LogWrapper::LogFormat(LogGroup::All, "We did it: {0}",
                        std::chrono::duration_cast<std::chrono::milliseconds>(elapsed).count());
  InitializeLocalData(load);
  EventDelegate::FireDataInitializedEvent();
  if (done) done();
}

void DataManager::FillTable(AuthoredTable& table, const AuthoredDataUnit& unit) {
  if (table.IsLoaded() && table.Checksum() == unit.Checksum) return;
  if (!unit.Data) return LogWrapper::LogErrorFormat("The unit {0} is empty.", unit.Name);
  Forget(table);
  std::vector<std::string> guids;
  for (auto& [guid, encoded] : ReadTableUnit(*unit.Data)) {
    _serverRecords.Add(guid, std::move(encoded));
    guids.push_back(guid);
  }
  table.Fill(guids, unit.Checksum);
}

void DataManager::FillSingle(AuthoredSingle& single, const AuthoredDataUnit& unit) {
  if (single.GetRecord() && single.Checksum() == unit.Checksum) return;
  single.Clear();
  if (!unit.Data) {
    LogWrapper::LogWarningFormat(LogGroup::All, "authored data is null for {0}", unit.Name);
    return;
  }
  try {
    const Ptr<Record> record = OnlineOptionCompression::UncompressDataAndCreate(
        unit.Data->Get<EncodedRecord>("data"), single.About.Type, unit.Name);
    if (!record) throw Engine::FormatError("CreateObjectFromResponseData deserialization issue");
    record->OnDataLoaded();
    single.Set(record, unit.Checksum);
  } catch (...) {
    LogWrapper::LogErrorFormat("Error with {0}", unit.Name);
    LogWrapper::LogException();
  }
}

void DataManager::Forget(AuthoredTable& table) {
  for (const std::string& guid : table.Guids()) _serverRecords.Remove(guid);
  table.Clear();
}

void DataManager::Reset() {
  for (AuthoredTable* const table : Data.Tables()) Forget(*table);
}

std::string DataManager::GetGuid(const Record& record) {
  for (AuthoredTable* const table : Data.Tables()) {
    if (!table->About.Type.Cast || !table->About.Type.Cast(const_cast<Record&>(record))) continue;
    if (std::string guid = table->GuidOf(record); !guid.empty()) return guid;
  }
  return "";
}

// --- What ships with the game

void DataManager::FillFromPackage(AuthoredSingle& single, const LocalAuthoredData& local) {
  const auto* const guids = local.Data.Find(single.About.LocalKey);
  if (single.GetRecord() || !guids || guids->empty()) return;
  single.Set(AssetsManager::Instance().GetData(guids->front(), single.About.Type), "localData");
}

void DataManager::InitializeLocalData(DataLoad load) {
  const LocalAuthoredData local = LocalAuthoredData::Of(_files, Data);
  if (load == DataLoad::Partial) {
    FillFromPackage(Data.GeolocArenasConfiguration, local);
    FillFromPackage(Data.RaidArenasConfiguration, local);
    FillFromPackage(Data.PlayerExperienceCurveDB, local);
    return;
  }
  for (AuthoredTable* const table : Data.Tables()) {
    const auto* const guids = local.Data.Find(table->About.LocalKey);
    if (guids && table->Count() == 0) table->Fill(*guids, "localData");
  }
  for (AuthoredSingle* const single : Data.Configurations()) FillFromPackage(*single, local);
}

// Configurations that the server hasn't delivered are found in the package, by the name of their class.
Ptr<Record> DataManager::GetConfiguration(const AuthoredType& type) {
  const AuthoredSingle* const single = Data.FindConfiguration(type);
  if (single && single->GetRecord()) return single->GetRecord();
  const std::string name = type.Name();
  return _files.Has(name) ? AssetsManager::Instance().GetData(name, type) : nullptr;
}

const RecordTable* DataManager::GetTable(const AuthoredType& type) {
  AuthoredTable* const table = Data.FindTable(type);
  if (!table) Engine::LogMistake("ZAL.Data", "No table is one of " + type.Name() + ".");
  return table ? &table->AllRecords() : nullptr;
}

}  // namespace Zal
