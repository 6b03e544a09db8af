// Holds the game's authored data: what the server delivers, completed with what ships with the game. Records
// find each other through it.
//
//   for (const auto& [guid, recipe] : DataManager::Instance().Data.Recipe.Dictionary()) ...
//   DataManager::Instance().Data.BattleConfiguration->EliteArena
//
// Main thread only, but links may be followed on any thread.
#pragma once
#include <functional>

#include "base/values/dictionary.h"
#include "core/singleton/singleton.h"
#include "data/framework/asset_properties.h"
#include "data/framework/assets_manager.h"
#include "data/manager/authored_data.h"
#include "data/manager/data_files.h"
#include "data/manager/server_records.h"

namespace Zal {

class DataManagerRequiredData;
struct AuthoredDataUnit;

// A partial load takes what arrives and leaves the rest as it is.
enum class DataLoad { Partial, Full };

class DataManager : public Singleton<DataManager>, public AuthoredDataSource {
 public:
  AuthoredData Data;

  DataManager();

  // Replaces the list of content assets and scenes. Throws InvalidOperation for none.
  void InitializeAssetsDatabase(const Ptr<AssetsDatabaseAsset>& database);
  // Takes over what the server delivered, completes it, tells the game, and then calls `done`. What didn't
  // change since the last load, or isn't delivered, stays as it is, with all that has been read of it.
  void InitializeFromServer(const DataManagerRequiredData& delivered, const std::function<void()>& done,
                            DataLoad load);
  // Fills what is still missing from the records that ship with the game.
  void InitializeLocalData(DataLoad load);

  // Forgets all tables, so that the next load brings them anew. Configurations stay: the way to the login
  // needs them.
  void Reset();

  // A record that the server delivered; none for any other.
  template <class T>
  Ptr<T> GetData(const std::string& guid) {
    return CastRecord<T>(GetServerRecord(guid, AUTHORED_TYPE<T>));
  }
  // The GUID of a table's record; empty for any other.
  std::string GetGuid(const Record& record) const;

  // The bundle that holds a scene. Throws RangeError for an unknown scene.
  const std::string& GetSceneBundleName(const std::string& sceneName) const { return _scenes.At(sceneName); }
  const AssetProperties* GetAsset(const std::string& guid) override { return _assets.Find(guid); }
  std::string GetNameFor(const std::string& guid) override { return _files.NameOf(guid); }

 private:
  void OnInitialize() override;
  void OnShutDown() override;

  void FillTable(AuthoredTable& table, const AuthoredDataUnit& unit);
  void FillSingle(AuthoredSingle& single, const AuthoredDataUnit& unit);
  void Forget(AuthoredTable& table);

  Ptr<Record> GetServerRecord(const std::string& guid, const AuthoredType& type) override {
    return _serverRecords.Get(guid, type);
  }
  std::string ReadRecord(const std::string& guid) override { return _files.Read(guid); }
  Ptr<Record> GetConfiguration(const AuthoredType& type) override;
  std::vector<std::pair<std::string, Ptr<Record>>> GetTable(const AuthoredType& type) override;

  const DataFiles _files;
  ServerRecords _serverRecords;
  Orvex::Dictionary<std::string, AssetProperties> _assets;
  Orvex::Dictionary<std::string, std::string> _scenes;
};

}  // namespace Zal
