// Records, assets and facts in memory, in place of the data manager and the session: what a record's test
// stands on.
//
//   class RecipeTest : public testing::Test {
//    protected:
//     MemoryData _data{RegisterCreatureRecords};
//   };
//
//   _data.Add("rare", rarity);                                    // a record made in code
//   _data.AddText<CreatureStaticData>("rex", R"({"dn":"Rex"})");  // a record as its file holds it
#pragma once
#include <map>
#include <set>

#include "data/framework/asset_properties.h"
#include "data/framework/assets_manager.h"
#include "data/framework/authored_json.h"
#include "data/framework/content.h"
#include "data/framework/running_game.h"
#include "data/framework/type_tokens.h"

namespace Zal {

class MemoryData : public AuthoredDataSource, public RunningGame {
 public:
  template <class... Registers>
  explicit MemoryData(Registers... registers) {
    (registers(TypeTokens::Instance()), ...);
    Install();
  }
  ~MemoryData() override;
  MemoryData(const MemoryData&) = delete;
  MemoryData& operator=(const MemoryData&) = delete;

  // Links with this GUID lead to the record from now on.
  template <class T>
  Ptr<T> Add(const std::string& guid, Ptr<T> record) {
    _records[guid] = record;
    return record;
  }
  // The same for a record as its file holds it, which is read when a link is first followed.
  template <class T>
  DataLink<T> AddText(const std::string& guid, std::string json) {
    _texts[guid] = std::move(json);
    AssetsManager::Instance().ClearDataObjects(guid);
    return DataLink<T>(guid);
  }
  // Asset links with this GUID lead to a file of this name in a bundle named "bundle".
  void AddAsset(const std::string& guid, const std::string& fileName);
  // The game's one record of its class.
  template <class T>
  void Configure(Ptr<T> record) {
    _configurations[&AUTHORED_TYPE<T>] = record;
  }

  // The facts that records ask for.
  int64_t Account = 1;
  int32_t Level = 1;
  std::map<int32_t, int64_t> Amounts;  // by resource id
  int64_t Time = 0;
  std::map<const CreatureStaticData*, std::string> Skins;
  bool InBrawl = false;
  bool Subscribed = false;
  std::set<std::string> Collectibles;         // the player's, by GUID
  std::set<std::string> Species;              // of the player's creatures, by GUID
  std::map<std::string, std::string> Prices;  // of the products that the store sells
  bool PurchasesAllowed = true;
  DayMoment Moment = DayMoment::Day;
  std::map<std::string, int64_t> Wins;  // by raid id
  std::optional<int32_t> TeamSize;      // in the running match
  bool TutorialComplete = false;
  int32_t DroneGames = 0;
  std::string DroneMode;  // its GUID
  bool SkinsSwitchedOff = false;
  bool ReleaseDatesSwitchedOff = false;
  std::set<std::string, std::less<>> SwitchedOff;  // further parts, by name
  bool Child = false;
  int64_t Trophies = 0;  // the most that the player ever had
  int32_t RewardArena = 0;
  std::set<std::string> ClearedChapters;  // by GUID
  std::set<std::string> Achievements;     // the unlocked ones, by GUID
  bool WithoutGps = false;
  int32_t LargeCellLevel = 13;
  int32_t Month = 1;                           // since 1970
  mutable int32_t PlayableLocationResets = 0;  // counted here
  std::optional<std::vector<Ptr<CreatureStaticData>>> EventCreatures;
  bool CampaignUnasked = false;
  std::map<std::string, int64_t> OfferPurchases;                        // by the event's tracking id
  mutable std::vector<std::pair<std::string, Ptr<Parameters>>> Popups;  // those shown, by id

 private:
  void Install();

  Ptr<Record> GetServerRecord(const std::string& guid, const AuthoredType& type) override;
  std::string ReadRecord(const std::string& guid) override;
  const AssetProperties* GetAsset(const std::string& guid) override;
  std::string GetNameFor(const std::string& guid) override;
  Ptr<Record> GetConfiguration(const AuthoredType& type) override;
  const RecordTable* GetTable(const AuthoredType&) override { return &_records; }

  int64_t AccountId() const override { return Account; }
  int32_t PlayerLevel() const override { return Level; }
  int64_t ResourceAmount(int32_t typeId) const override;
  bool HasActiveSubscription() const override { return Subscribed; }
  bool OwnsCollectible(const std::string& guid) const override { return Collectibles.contains(guid); }
  bool OwnsCreature(const std::string& speciesGuid) const override { return Species.contains(speciesGuid); }
  std::string LocalizedPrice(const std::string& productId) const override;
  bool IsProductAvailable(const std::string& productId) const override { return Prices.contains(productId); }
  bool CanMakePurchases() const override { return PurchasesAllowed; }
  int64_t ServerTime() const override { return Time; }
  std::string ChosenSkin(const CreatureStaticData& species) const override;
  bool IsBrawlStarted() const override { return InBrawl; }
  DayMoment CurrentDayMoment() const override { return Moment; }
  bool IsTutorialComplete() const override { return TutorialComplete; }
  int32_t FinishedDroneGames() const override { return DroneGames; }
  std::string DroneModeGuid() const override { return DroneMode; }
  int64_t RaidWins(const std::string& raidId) const override;
  std::optional<int32_t> TeamSizeInMatch() const override { return TeamSize; }
  bool AreSkinsSwitchedOff() const override { return SkinsSwitchedOff; }
  bool AreReleaseDatesSwitchedOff() const override { return ReleaseDatesSwitchedOff; }
  bool IsSwitchedOff(std::string_view part) const override { return SwitchedOff.contains(part); }
  bool IsChild() const override { return Child; }
  int64_t HighestTrophies() const override { return Trophies; }
  int32_t UnlockedRewardArena() const override { return RewardArena; }
  bool IsChapterCleared(const std::string& guid) const override { return ClearedChapters.contains(guid); }
  bool IsAchievementUnlocked(const std::string& guid) const override { return Achievements.contains(guid); }
  bool IsPlayedWithoutGps() const override { return WithoutGps; }
  int32_t LongRangeCellLevel() const override { return LargeCellLevel; }
  int32_t MonthSince1970() const override { return Month; }
  void ResetPlayableLocations() const override { PlayableLocationResets++; }
  std::optional<std::vector<Ptr<CreatureStaticData>>> RequiredCreaturesOfEvent() const override {
    return EventCreatures;
  }
  void ShowPopup(std::string_view popupId, const Ptr<Parameters>& parameters) const override {
    Popups.emplace_back(popupId, parameters);
  }
  bool GoesToCampaignUnasked() const override { return CampaignUnasked; }
  int64_t SpecialOfferPurchases(const std::string& trackingId) const override;

  template <class Map>
  static typename Map::mapped_type FindOr(const Map& map, const typename Map::key_type& key,
                                          typename Map::mapped_type otherwise) {
    const auto place = map.find(key);
    return place == map.end() ? otherwise : place->second;
  }

  RecordTable _records;
  std::map<std::string, std::string> _texts;
  std::map<std::string, AssetProperties> _assets;
  std::map<const AuthoredType*, Ptr<Record>> _configurations;
};

inline void MemoryData::Install() {
  RegisterContentTypes(TypeTokens::Instance());
  RegisterDatabaseRecords(TypeTokens::Instance());
  AssetsManager::Instance().ClearDataObjects();
  AssetsManager::Instance().SetSource(this);
  RunningGame::SetCurrent(this);
}

inline MemoryData::~MemoryData() {
  AssetsManager::Instance().ClearDataObjects();
  AssetsManager::Instance().SetSource(nullptr);
  RunningGame::SetCurrent(nullptr);
}

inline void MemoryData::AddAsset(const std::string& guid, const std::string& fileName) {
  _assets[guid].Path = "Assets/" + fileName;
  _assets[guid].BundleId = "bundle";
}

inline Ptr<Record> MemoryData::GetServerRecord(const std::string& guid, const AuthoredType&) {
  const Ptr<Record>* const record = _records.Find(guid);
  return record ? *record : nullptr;
}

inline std::string MemoryData::ReadRecord(const std::string& guid) {
  if (const auto text = _texts.find(guid); text != _texts.end()) return text->second;
  throw Engine::InvalidOperation("GUID \"" + guid + "\" not present in the DataDatabase.");
}

inline const AssetProperties* MemoryData::GetAsset(const std::string& guid) {
  const auto place = _assets.find(guid);
  return place == _assets.end() ? nullptr : &place->second;
}

inline std::string MemoryData::GetNameFor(const std::string& guid) {
  return _records.Contains(guid) ? guid : "na";
}

inline Ptr<Record> MemoryData::GetConfiguration(const AuthoredType& type) {
  return FindOr(_configurations, &type, nullptr);
}

inline int64_t MemoryData::ResourceAmount(int32_t typeId) const { return FindOr(Amounts, typeId, 0); }

inline int64_t MemoryData::RaidWins(const std::string& raidId) const { return FindOr(Wins, raidId, 0); }

inline int64_t MemoryData::SpecialOfferPurchases(const std::string& trackingId) const {
  return FindOr(OfferPurchases, trackingId, 0);
}

inline std::string MemoryData::LocalizedPrice(const std::string& productId) const {
  return FindOr(Prices, productId, "");
}

inline std::string MemoryData::ChosenSkin(const CreatureStaticData& species) const {
  return FindOr(Skins, &species, "");
}

}  // namespace Zal
