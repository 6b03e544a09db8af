// Finds what links lead to. Each record is built once, when it is first asked for, and kept: every link to it
// answers the same object. Records may be asked for on any thread, assets on the main thread only.
#pragma once
#include <mutex>
#include <optional>
#include <string>
#include <unordered_map>

#include "data/framework/asset_identifier.h"
#include "data/framework/record_table.h"

namespace Zal {

// Where records and assets come from: the data manager in the game, records in memory in tests.
class AuthoredDataSource {
 public:
  virtual ~AuthoredDataSource() = default;
  // A record that the server delivered, or none. It isn't kept here.
  virtual Engine::Ptr<Record> GetServerRecord(const std::string& guid, const AuthoredType& type) = 0;
  // The JSON text of a record that ships with the game. Throws when there is none.
  virtual std::string ReadRecord(const std::string& guid) = 0;
  virtual const AssetProperties* GetAsset(const std::string& guid) = 0;
  // The bundle that holds a scene, or none.
  virtual const std::string* GetSceneBundle(const std::string& /*sceneName*/) const { return nullptr; }
  // The name of a record's file without its extension; "na" when it has none.
  virtual std::string GetNameFor(const std::string& guid) = 0;
  // The game's one record of a class that exists once, such as its settings; or none.
  virtual Engine::Ptr<Record> GetConfiguration(const AuthoredType& type) = 0;
  // The table with all records of a class, or none.
  virtual const RecordTable* GetTable(const AuthoredType& /*type*/) { return nullptr; }
};

class AssetsManager {
 public:
  static AssetsManager& Instance();

  // The source must outlive its use. Without one, only records that are kept already are found.
  void SetSource(AuthoredDataSource* source) { _source = source; }
  AuthoredDataSource* Source() const { return _source; }

  Engine::Ptr<Record> GetData(const std::string& guid, const AuthoredType& type);
  // The same, but silent about an empty GUID.
  Engine::Ptr<Record> GetDataNoWarning(const std::string& guid, const AuthoredType& type);
  // Assets that the list of assets lacks may be named by their files instead of a GUID, as "Icon_Coin.png".
  std::optional<AssetIdentifier> GetAssetIdentifier(const std::string& guid);
  std::string GetNameFor(const std::string& guid) const { return _source ? _source->GetNameFor(guid) : "na"; }

  // Forgets the records, so that they are built anew.
  void ClearDataObjects();
  // Tells whether the record was there.
  bool ClearDataObjects(const std::string& guid);

 private:
  Engine::Ptr<Record> GetValidData(const std::string& guid, const AuthoredType& type);
  Engine::Ptr<Record> FindBuilt(const std::string& guid);

  AuthoredDataSource* _source = nullptr;
  std::mutex _lock;
  std::unordered_map<std::string, Engine::Ptr<Record>> _records;
};

// The game's one record of a class that exists once; none before the data is loaded.
template <class T>
Engine::Ptr<T> GetConfiguration() {
  AuthoredDataSource* const source = AssetsManager::Instance().Source();
  if (!source) return nullptr;
  return CastRecord<T>(source->GetConfiguration(AUTHORED_TYPE<T>));
}

// All records of a class that has a table; none before the data is loaded. To be walked over at once, since
// loading data anew replaces the table.
//
//   for (const auto& [guid, recipe] : GetTable<Recipe>()) ...
template <class T>
auto GetTable() {
  static const RecordTable NO_RECORDS;
  AuthoredDataSource* const source = AssetsManager::Instance().Source();
  const RecordTable* const table = source ? source->GetTable(AUTHORED_TYPE<T>) : nullptr;
  return RecordsIn<T>(table ? *table : NO_RECORDS);
}

}  // namespace Zal
