// Holds the game's authored data: what the server delivers, completed with what ships with the game. Records
// find each other through it.
//
//   for (const auto& [guid, recipe] : DataManager::Instance().Data.Recipe.Dictionary()) ...
//   const Ptr<RewardData> reward = DataManager::Instance().Data.RewardData.Find(guid);
//   DataManager::Instance().Data.BattleConfiguration->EliteArena
//
// The game's is for the main thread only, but links may be followed on any thread.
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
class StoreItemObject;
enum class GameMode : int32_t;
enum class Unlockable : int32_t;
struct AuthoredDataUnit;
struct IMapObjectConfig;
struct IPveChallengeData;
struct LocalAuthoredData;
struct MapPlace;
struct RarityLimits;

// A partial load takes what arrives, and only three configurations from the package.
enum class DataLoad { Partial, Full };

class DataManager : public Singleton<DataManager>, public AuthoredDataSource {
 public:
  AuthoredData Data;

  // The game's, or the one that this thread has for itself (data/framework/own_data.h).
  static DataManager& Instance();
  DataManager();
  // For a server, which has no world.
  explicit DataManager(const Engine::Folder& package) : _files(package) {}

  // Replaces the list of content assets and scenes. Throws InvalidOperation for none.
  void InitializeAssetsDatabase(const Ptr<AssetsDatabaseAsset>& database);
  // Takes over what the server delivered, completes it, tells the game, and then calls `done`. What didn't
  // change since the last load, or isn't delivered, stays as it is, with all that has been read of it.
  void InitializeFromServer(const DataManagerRequiredData& delivered, const std::function<void()>& done,
                            DataLoad load);
  // Fills what is still missing from the records that ship with the game.
  void InitializeLocalData(DataLoad load);

  // Forgets all tables, so that the next load brings them anew. Configurations stay.
  void Reset();

  // A record that the server delivered; none for any other.
  template <class T>
  Ptr<T> GetData(const std::string& guid) {
    return CastRecord<T>(GetServerRecord(guid, AUTHORED_TYPE<T>));
  }
  // The GUID of a table's record; empty for any other.
  std::string GetGuid(const Record& record);

  // --- Resources, by the backend's id: GetResource<CurrencyResourceData>(2).
  template <class T>
  Ptr<T> GetResource(int32_t typeId) {
    return CastRecord<T>(FindResource(typeId, AUTHORED_TYPE<T>));
  }
  template <class T>
  std::vector<Ptr<T>> GetResources() {
    std::vector<Ptr<T>> resources;
    for (const auto& [_, record] : Data.ResourceTypeData.AllRecords()) {
      if (Ptr<T> resource = CastRecord<T>(record)) resources.push_back(std::move(resource));
    }
    return resources;
  }
  std::string GetResourceGuidFromResourceId(int32_t typeId);
  // Developers' names match in any case.
  Ptr<ResourceTypeData> GetResourceDataWithDevName(const std::string& devName);
  Ptr<PheromoneResourceData> GetPheromoneResourceByDevName(const std::string& devName);
  // The id of the resource for a pheromone; 0 when there is none.
  int32_t GetPheromoneResourceType(const std::string& pheromoneGuid);
  Ptr<InventoryItem> GetInventoryItemFromPheromoneGuid(const std::string& pheromoneGuid);
  Ptr<GenericDNAResourceData> GetGenericDnaResourceForRarity(const RarityStaticData& rarity);

  // --- Creatures
  // The default record for a species that doesn't exist.
  Ptr<CreatureStaticData> GetCreatureData(const std::string& guid);
  Ptr<CreatureStaticData> GetCreatureDataByDevName(const std::string& devName);
  // The species that has this DNA.
  Ptr<CreatureStaticData> GetCreatureFromResource(int64_t dnaTypeId);
  Ptr<CreatureStaticData> GetCreatureFromSkin(const CreatureSkinData& skin);
  // The recipes that make a species, and those that take it.
  std::vector<Ptr<Recipe>> GetRecipeFor(const CreatureStaticData& result);
  std::vector<Ptr<Recipe>> GetRecipeFrom(const CreatureStaticData& ingredient);
  // By rising MilestoneFlooringOrder.
  std::vector<Ptr<RarityStaticData>> GetAllRarityDataOrdered();

  // --- Abilities
  // Descriptions are localisation keys, and match in any case.
  Ptr<AbilityStaticData> GetAbilityStaticDataWithDescription(const std::string& description);
  // By falling importance for the icon of an ability.
  std::vector<Ptr<BehaviorIconData>> GetAbilityIconConcatenationRankingList();
  Ptr<BehaviorDestroyShieldIconData> GetDestroyShieldIconData();

  // --- The store, and places for playing without GPS
  std::string GetStoreItemGUID(const std::string& storeItemId);
  // The item as the store works with it, a new one each time; none for an unknown id.
  Ptr<StoreItemObject> GetStoreItemObjectForId(const std::string& storeItemId);
  Ptr<StoreItemsPurchaseLimit> GetStoreItemsPurchaseLimitFromStoreItemGuid(const std::string& storeItemGuid);
  Orvex::Dictionary<std::string, Ptr<GpsLessLocationData>> GetAllValidGpsLessLocations();

  // --- Collectibles. All but the first two leave out those that aren't released yet.
  std::vector<std::string> GetBattleStartEmoteGUID();
  std::vector<std::string> GetBattleEndEmoteGUID();
  std::vector<Ptr<EmoteData>> GetValidImageEmotes();
  std::vector<Ptr<CreatureSkinData>> GetValidCreatureSkins();
  std::vector<Ptr<PlayerBadgeData>> GetBadges();
  std::vector<Ptr<PlayerBadgeData>> GetLegacyPlayerIcons();
  std::vector<Ptr<PlayerTitleData>> GetTitles();
  // By the numbers under which players' choices are saved. The last one in the table counts.
  Ptr<PlayerBadgeData> GetPlayerBadgeDataFromIconIndex(int32_t index);
  Ptr<PlayerTitleData> GetPlayerTitleDataFromTitleIndex(int32_t index);

  // --- Achievements and missions
  std::vector<Ptr<AchievementGroupStaticData>> GetAllAchievementGroupDatas();
  Ptr<AchievementV2Data> GetAchievementV2DataFromGuid(const std::string& guid);
  // Those that have the collectible among their rewards, by GUID.
  Orvex::Dictionary<std::string, Ptr<AchievementV2Data>> GetAchievementAwardCollectible(
      const CollectibleTypeData& collectible);
  Ptr<MissionV2TimePeriodData> GetMissionV2TimePeriodDataFromGuid(const std::string& guid);

  // --- Arenas. The elite arena is above the others, and only for the best players.
  Ptr<ArenaBasicStaticData> GetArenaData(int32_t arenaId);
  // Those that players climb by their trophies.
  std::vector<Ptr<ArenaStaticData>> GetAllArenaStaticDatas();
  // The highest that these trophies reach, without the elite arena; or none.
  Ptr<ArenaStaticData> GetArenaDataByTrophies(int64_t trophies);
  Ptr<ArenaStaticData> GetArenaDataByTrophiesAndRank(int64_t trophies, int64_t rank);
  bool MeetsEliteArenaRequirements(int64_t trophies, int64_t rank);
  Ptr<ArenaStaticData> GetMyAccountCurrentArenaData();
  Ptr<ArenaStaticData> GetMyAccountCurrentArenaData(int64_t trophies, int64_t rank);
  // The arena below which the player can't fall.
  Ptr<ArenaStaticData> GetCurrentFloorArenaData();
  // The neighbour above for a direction above 0, that below for one below 0; or none.
  Ptr<ArenaStaticData> GetNextArenaData(int32_t fromArenaId, int32_t direction);
  bool IsInHighestSeasonalArena(int64_t trophies);
  // The arena whose number is the player's level that opens tournaments.
  Ptr<ArenaBasicStaticData> GetTournamentUnlockArenaData();
  Ptr<GeolocArenaData> GetGeolocArenaData();
  Ptr<RaidArenaData> GetRaidArenaData();
  Ptr<BrawlArenaData> GetBrawlArenaData();

  // --- Game modes
  // None for a mode without a record of its own.
  Ptr<GameModeStaticData> GetGameModeStaticData(GameMode mode);
  int32_t GetMaxUnitOnBoardPerPlayer(GameMode mode);
  int32_t GetGameModeHandSize(GameMode mode);
  // Never reached when the mode doesn't make battles easier.
  int32_t GetDefeatsInRowToTriggeredEasyMode(GameMode mode);
  int32_t GetTrophiesCountToDisableEasyMode(GameMode mode);
  bool GetIsShowFaceOff(GameMode mode);
  bool GetIsShowEliteArenaFaceOff(GameMode mode);
  bool HasEnoughCreatureToFightInMode(GameMode mode);

  // --- What the player can do
  bool CanUnlock(Unlockable unlockable);
  bool IsValidPartnerType(const std::string& type);
  RarityLimits GetMaxRarityForRadarTypeAndLevel(const std::string& radarType, const std::string& rarityGuid,
                                                int32_t level);
  // None for nodes without a battle.
  Ptr<IsleBattleData> GetIsleBattleDataByNodeId(const std::string& isleNodeId);

  // --- Tutorials
  std::vector<Ptr<TutorialData>> GetAllTutorials();
  // Empty for records that aren't in their table.
  std::string GetTutorialId(const TutorialData& tutorial);
  std::string GetTutorialStepId(const TutorialStepData& step);
  Ptr<TutorialBattleData> GetBattleTutorial(const std::string& guid);
  Ptr<TutorialDialogData> GetTutorialBattleDialog(const std::string& guid);

  // --- Objects on the map: authored ones, and those that running live events bring
  Ptr<IMapObjectConfig> GetMapObjectConfig(const std::string& guid);
  Ptr<IPveChallengeData> GetPVEChallenge(const std::string& guid);
  // By GUID. Whoever runs the live events adds theirs, and takes them out when the event ends.
  Orvex::Dictionary<std::string, Ptr<IMapObjectConfig>> EventMapObjectConfigs;
  struct MapObjectChoice {
    std::string Guid;
    Ptr<MapObjectConfig> Config;
  };
  // What stands at a place without any event; none when nothing fits. The function counts the objects of a
  // configuration, by its GUID, that the place's map cell has already.
  MapObjectChoice GetDefaultConfigForPlaces(const MapPlace& place,
                                            const std::function<int32_t(const std::string&)>& countInCell);

  // --- Tips of the search for an opponent: it takes the first one, and asks for new ones when there is none left.
  std::vector<Ptr<LoadingTipsData>> PlayerTipList;
  void ResetPlayerTipList();

  const std::string* GetSceneBundle(const std::string& sceneName) const override {
    return _scenes.Find(sceneName);
  }
  // The same. Throws RangeError for an unknown scene.
  const std::string& GetSceneBundleName(const std::string& sceneName) const { return _scenes.At(sceneName); }
  const AssetProperties* GetAsset(const std::string& guid) override { return _assets.Find(guid); }
  std::string GetNameFor(const std::string& guid) override { return _files.NameOf(guid); }

 private:
  void OnInitialize() override;
  void OnShutDown() override;

  void FillTable(AuthoredTable& table, const AuthoredDataUnit& unit);
  void FillSingle(AuthoredSingle& single, const AuthoredDataUnit& unit);
  void Forget(AuthoredTable& table);
  static void FillFromPackage(AuthoredSingle& single, const LocalAuthoredData& local);
  Ptr<Record> FindResource(int32_t typeId, const AuthoredType& kind);
  template <class T>
  std::vector<Ptr<T>> GetCollectibles();
  Ptr<ArenaStaticData> GetEliteArena();

  Ptr<Record> GetServerRecord(const std::string& guid, const AuthoredType& type) override {
    return _serverRecords.Get(guid, type);
  }
  std::string ReadRecord(const std::string& guid) override { return _files.Read(guid); }
  Ptr<Record> GetConfiguration(const AuthoredType& type) override;
  const RecordTable* GetTable(const AuthoredType& type) override;

  const DataFiles _files;
  ServerRecords _serverRecords;
  Orvex::Dictionary<std::string, AssetProperties> _assets;
  Orvex::Dictionary<std::string, std::string> _scenes;
};

}  // namespace Zal
