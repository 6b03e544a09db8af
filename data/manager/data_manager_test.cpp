#include "data/manager/data_manager.h"

#include <gmock/gmock.h>

#include "core/logging/log_handler.h"
#include "data/framework/authored_json.h"
#include "data/manager/authored_units.h"
#include "data/manager/data_manager_fixture.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/creatures/creature_max_level_config.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/recipe.h"
#include "data/records/creatures/size.h"
#include "engine/core/listeners.h"
#include "engine/testing/expected_mistake.h"
#include "events/start_up_events.h"

namespace Zal {
namespace {

// The server's data set differs from the package's.
class DataManagerTest : public DataManagerFixture {
 protected:
  DataManagerTest() {
    _listeners.Add(LogHandler::OnLogError, this, &DataManagerTest::NoteError);
    _listeners.Add(EventDelegate::DataInitializedEvent, this, &DataManagerTest::NoteInitialized);
  }
  ~DataManagerTest() override { _listeners.Clear(); }

  void NoteError(const std::string&, const std::string& message) { _errors += message + "\n"; }
  void NoteInitialized() { _initialized++; }

  void Serve(const std::string& path, const std::string& json) { Write(_server, path, json); }

  std::vector<AuthoredDataUnit> Units() { return MakeAuthoredUnits(DataFiles(_server)); }
  DataManager& Load(std::vector<AuthoredDataUnit> units, DataLoad load = DataLoad::Full) {
    DataManager::Instance().InitializeFromServer(
        DataManagerRequiredData(std::move(units)), [this] { _done++; }, load);
    return DataManager::Instance();
  }
  DataManager& Load() { return Load(Units()); }

  Engine::TemporaryFolder _server;
  Engine::Listeners _listeners;
  std::string _errors;
  int _initialized = 0, _done = 0;
};

std::string Species(const std::string& name) { return R"({"$type": "CrStDa", "dn": ")" + name + "\"}"; }

TEST_F(DataManagerTest, WhatTheServerDeliversComesFirstAndThePackageFillsTheRest) {
  Serve("CreatureStaticData/rex", Species("New Rex"));
  Serve("CreatureStaticData/ant", Species("Ant"));
  Serve("configuration/CreatureMaxLevelConfig", R"({"$type": "CMLCfg", "cml": 20})");
  Ship("CreatureStaticData/rex", Species("Old Rex"));
  Ship("CreatureStaticData/gone", Species("Gone"));
  Ship("Recipe/fusion", R"({"$type": "Rec", "Result": {"guid": "rex"}})");
  Ship("Size/small", R"({"$type": "Si", "devName": "Small"})");
  // A link may have been followed before the server's data is there.
  DataManager::Instance();
  EXPECT_EQ(DataLink<CreatureStaticData>("rex").Get()->DevName, "Old Rex");

  DataManager& manager = Load();
  AuthoredData& data = manager.Data;
  EXPECT_EQ(data.CreatureStaticData.Guids(), (std::vector<std::string>{"ant", "rex"}));
  const Ptr<CreatureStaticData> rex = data.CreatureStaticData.Find("rex");
  EXPECT_EQ(rex->DevName, "New Rex");
  EXPECT_EQ(data.Recipe.Find("fusion")->Result.Get(), rex) << "Links and tables share their records.";
  EXPECT_EQ(manager.GetGuid(*rex), "rex");
  EXPECT_FALSE(data.CreatureStaticData.Find("gone"));
  EXPECT_EQ(data.CreatureMaxLevelConfig->CreatureMaxLevel, 20);
  EXPECT_EQ(GetConfiguration<CreatureMaxLevelConfig>(), data.CreatureMaxLevelConfig.Get());
  EXPECT_EQ(std::ranges::distance(GetTable<Recipe>()), 1);
  {
    const Engine::ExpectedMistake mistake("No table is one of ArenaStaticData");
    GetTable<ArenaStaticData>();  // but of the class from which it derives
  }
  EXPECT_EQ(DataLink<Size>("small").Get()->DevName, "Small");
  EXPECT_EQ(_initialized, 1);
  EXPECT_EQ(_done, 1);
}

TEST_F(DataManagerTest, WhatIsReportedIsKnownFromTheStart) {
  Ship("configuration/TrackingConfiguration", R"({"$type": "TrConf"})");
  Serve("configuration/TrackingConfiguration", R"({"$type": "TrConf"})");
  const auto packaged = DataManager::Instance().Data.TrackingConfiguration.Get();
  ASSERT_TRUE(packaged);
  EXPECT_NE(Load().Data.TrackingConfiguration.Get(), packaged) << "the server's comes later";
}

TEST_F(DataManagerTest, OnlyWhatChangedIsReadAnew) {
  Serve("CreatureStaticData/rex", Species("Rex"));
  Serve("Recipe/fusion", R"({"$type": "Rec"})");
  Serve("configuration/CreatureMaxLevelConfig", R"({"$type": "CMLCfg", "cml": 20})");
  AuthoredData& data = Load().Data;
  const auto rex = data.CreatureStaticData.Find("rex");
  const auto recipe = data.Recipe.Find("fusion");
  const auto level = data.CreatureMaxLevelConfig.Get();
  Serve("CreatureStaticData/rex", Species("Better Rex"));
  Load();
  EXPECT_EQ(data.CreatureStaticData.Find("rex")->DevName, "Better Rex");
  EXPECT_EQ(DataLink<CreatureStaticData>("rex").Get()->DevName, "Better Rex");
  EXPECT_EQ(data.Recipe.Find("fusion"), recipe);
  EXPECT_EQ(data.CreatureMaxLevelConfig.Get(), level);

  DataManager::Instance().Reset();
  EXPECT_FALSE(data.Recipe.IsLoaded());
  Load();
  EXPECT_EQ(data.Recipe.Count(), 1u);
  EXPECT_TRUE(data.Recipe.Find("fusion"));
  _errors.clear();
  Load({}, DataLoad::Partial);
  EXPECT_EQ(data.Recipe.Count(), 1u) << "A partial load leaves out what didn't come.";
  EXPECT_THAT(_errors, testing::HasSubstr("The server didn't deliver the unit rec.\n"));
}

TEST_F(DataManagerTest, DamagedUnitsAndRecordsSpoilNothingElse) {
  Serve("CreatureStaticData/ant", Species("Ant"));
  Serve("CreatureStaticData/bee", Species("Bee"));
  Serve("CreatureStaticData/cow", Species("Cow"));
  Serve("configuration/CreatureMaxLevelConfig", R"({"$type": "CMLCfg", "cml": 20})");
  Ship("CreatureStaticData/cow", Species("Packaged Cow"));
  Ship("configuration/CreatureMaxLevelConfig", R"({"$type": "CMLCfg", "cml": 5})");
  std::vector<AuthoredDataUnit> units = Units();
  for (AuthoredDataUnit& unit : units) {
    if (unit.Name == "cmlcfg") (*unit.Data)["data"] = OrvexNet::SessionList{"????"};
    if (unit.Name != "cr") continue;
    (*unit.Data)["ant"] = New<OrvexNet::GameServerMap>();
    (*unit.Data)["cow"] = OrvexNet::SessionList{"AAAA"};
  }
  AuthoredData& data = Load(units).Data;
  std::string names;
  for (const auto& [guid, species] : data.CreatureStaticData.Dictionary()) names += species->DevName + ",";
  EXPECT_EQ(names, "Bee,Packaged Cow,");
  EXPECT_EQ(data.CreatureMaxLevelConfig->CreatureMaxLevel, 5);
  EXPECT_THAT(_errors, testing::HasSubstr("Error with cmlcfg"));
  EXPECT_EQ(_done, 1);
}

TEST_F(DataManagerTest, ATableLeavesOutWhatIsOfAnotherClass) {
  Ship("Recipe/fusion", R"({"$type": "Rec"})");
  Ship("Recipe/small", R"({"$type": "Si"})");
  AuthoredData& data = LoadPackage().Data;
  EXPECT_TRUE(DataLink<Size>("small").Get());
  EXPECT_EQ(data.Recipe.Records(), std::vector{DataLink<Recipe>("fusion").Get()});
  EXPECT_EQ(_errors, "small in Recipe is no Recipe.\n");
}

TEST_F(DataManagerTest, LargeTablesComeInPieces) {
  for (int i = 0; i < 600; i++) Serve("CreatureStaticData/c" + std::to_string(1000 + i), Species("x"));
  std::vector<AuthoredDataUnit> units = Units();
  EXPECT_EQ(std::ranges::count(units, true, [](const auto& unit) { return unit.Name.starts_with("cr_chk"); }),
            3);
  const std::vector<std::string> guids = Load(units).Data.CreatureStaticData.Guids();
  EXPECT_EQ(guids.size(), 600u);
  EXPECT_TRUE(std::ranges::is_sorted(guids));

  auto map = New<OrvexNet::GameServerMap>();
  (*map)["rex"] = OrvexNet::SessionList{};
  const DataManagerRequiredData joined({{"cr_chk1", "a", map}, {"cr_chk2", "b", nullptr}});
  EXPECT_EQ(joined.GetAuthoredUnit("cr")->Checksum, "187ef4436122d1cc2f40dc2b92f0eba0");  // MD5 of "ab"
  _errors.clear();
  EXPECT_TRUE(DataManagerRequiredData({{"cr_chk1", "a", map}, {"cr_chk2", "b", map}}).GetAuthoredUnit("cr"));
  EXPECT_EQ(_errors, "cr has rex twice.\n");
}

TEST_F(DataManagerTest, ADataSetMayBringItsOwnLists) {
  Ship("DataDatabase",
       R"({"$type": "DaDaDe, x", "Data": {"77f0": "creatures/Rex.json", "77f1": "max.json"}})");
  Ship("LOCAL_AUTHORED_DATA",
       R"({"ldata": {"DB_CREATURE": [{"guid": "77f0"}], "CML_CONFIG": {"guid": "77f1"}, "INVS": null}})");
  Ship("creatures/Rex", Species("Rex"));
  Ship("max", R"({"cml": 7})");
  DataManager& manager = LoadPackage();
  EXPECT_EQ(manager.Data.CreatureStaticData.Find("77f0")->DevName, "Rex");
  EXPECT_EQ(manager.GetNameFor("77f0"), "Rex");
  EXPECT_EQ(manager.GetNameFor("77f2"), "na");
  EXPECT_EQ(manager.Data.CreatureMaxLevelConfig->CreatureMaxLevel, 7);
}

TEST_F(DataManagerTest, TheListOfContentTellsWhereAssetsAndScenesAre) {
  DataManager& manager = DataManager::Instance();
  const auto database = New<AssetsDatabaseAsset>();
  database->AssetsGUIDs = {"icon", "icon", "without"};
  database->AssetsProperties.resize(2);
  database->AssetsProperties[0].Path = "Assets/icon.png";
  database->ScenesNames = {"Map"};
  database->ScenesBundleName = {"maps"};
  manager.InitializeAssetsDatabase(database);
  EXPECT_EQ(manager.GetAsset("icon")->Path, "Assets/icon.png");
  EXPECT_FALSE(manager.GetAsset("without"));
  EXPECT_EQ(manager.GetSceneBundleName("Map"), "maps");
  EXPECT_THROW(manager.GetSceneBundleName("Moon"), Engine::RangeError);
  EXPECT_THROW(manager.InitializeAssetsDatabase(nullptr), Engine::InvalidOperation);
}

}  // namespace
}  // namespace Zal
