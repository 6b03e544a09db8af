#include <gtest/gtest.h>
#include <map>
#include <set>

#include "base/json/json_value.h"
#include "data/framework/assets_manager.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/raid_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/features/unlockable_data.h"
#include "data/records/map/isle_data.h"
#include "data/records/map/isle_node_data.h"
#include "data/records/resources/resource_kinds.h"
#include "engine/core/contains.h"
#include "engine/files/directories.h"
#include "engine/scene/world.h"

// Finds goods that players can't get, or can do nothing with, and features that open on nothing.
namespace Zal {
namespace {

using Orvex::JsonValue;

class GoodsTest : public testing::Test {
 protected:
  using Guids = std::set<std::string>;

  GoodsTest() {
    DataManager::Instance().InitializeLocalData(DataLoad::Full);
    for (const auto& [guid, _] : _files.Database()) FindLinks(JsonValue::Parse(_files.Read(guid)), guid);
    for (const char* const folder : {"live_events", "mails"})
      for (const std::string& path : _package.List(folder))
        FindNames(JsonValue::Parse(_package.Read(path)), path);
    FindNames(JsonValue::Parse(_package.Read("reward_codes.json")), "reward_codes.json");
    // Only what leads to a reward pays it.
    for (size_t before = SIZE_MAX; before != _given.size();) {
      before = _given.size();
      for (const auto& [target, sources] : _linkedBy) {
        if (FolderOf(target) != "RewardData") continue;
        for (const std::string& source : sources)
          if (FolderOf(source) != "RewardData" || _given.contains(source)) _given.insert(target);
      }
    }
  }

  std::string FolderOf(const std::string& guid) const {
    const std::string* const path = _files.Database().Find(guid);
    return path ? path->substr(0, path->find('/')) : "";
  }
  bool CanBeHad(const std::string& resource) const {
    return std::ranges::any_of(LinksTo(resource), [this](const std::string& source) {
      return _given.contains(source) || FolderOf(source) == "StoreItemData";
    });
  }
  // Something costs it.
  bool CanBeSpent(const std::string& resource) const { return Engine::Contains(_costs, resource); }
  Guids LinksTo(const std::string& guid) const {
    const auto place = _linkedBy.find(guid);
    return place == _linkedBy.end() ? Guids() : place->second;
  }

  Engine::World _world;
  const Engine::Folder _package = _world.Get<Engine::Directories>().Package;
  const DataFiles _files{_package};

 private:
  void FindLinks(const JsonValue& json, const std::string& source) {
    if (const auto* const items = json.As<JsonValue::Array>())
      for (const JsonValue& item : *items) FindLinks(item, source);
    const auto* const members = json.As<JsonValue::Object>();
    if (!members) return;
    // What is paid has its amount beside it; a product isn't a price.
    const JsonValue *const resource = json.Find("rt"), *const amount = json.Find("a"),
                           *const type = json.Find("$type");
    const bool isProduct = type && type->ToText() == "ResPr";
    if (resource && resource->Find("guid") && amount && !isProduct)
      _costs.insert(resource->Find("guid")->ToText());
    for (const char* const ticket : {"iotir", "Currency"})
      if (const JsonValue* const paid = json.Find(ticket); paid && paid->Find("guid"))
        _costs.insert(paid->Find("guid")->ToText());
    for (const auto& [name, value] : *members) {
      if (name == "guid") _linkedBy[value.ToText()].insert(source);
      FindLinks(value, source);
    }
  }
  // Live events and mails name records without a link.
  void FindNames(const JsonValue& json, const std::string& source) {
    if (const auto* const text = json.As<std::string>(); text && _files.Has(*text))
      _linkedBy[*text].insert(source);
    if (const auto* const items = json.As<JsonValue::Array>())
      for (const JsonValue& item : *items) FindNames(item, source);
    if (const auto* const members = json.As<JsonValue::Object>())
      for (const auto& [_, value] : *members) FindNames(value, source);
  }

  std::map<std::string, Guids> _linkedBy;
  Guids _given, _costs;
};

TEST_F(GoodsTest, EveryResourceCanBeHadAndCurrenciesBuySomething) {
  // The rules count these, and throw darts.
  const Guids counted = {"trophies", "victory_points", "vip_points"}, thrown = {"darts", "premium_darts"};
  for (const auto& [guid, resource] : DataManager::Instance().Data.ResourceTypeData.Dictionary()) {
    if (counted.contains(guid)) continue;
    if (!resource.As<CreatureDNAResource>()) EXPECT_TRUE(CanBeHad(guid)) << "nothing brings " << guid;
    if (resource.As<CurrencyResourceData>() && !thrown.contains(guid))
      EXPECT_TRUE(CanBeSpent(guid)) << "nothing costs " << guid;
  }
}

TEST_F(GoodsTest, EveryCreatureCanBeHad) {
  for (const auto& [guid, species] : DataManager::Instance().Data.CreatureStaticData.Dictionary()) {
    if (!species->IsPlayable() || species->DnaResourceData.IsEmpty()) continue;
    const Guids sources = LinksTo(guid);
    const bool isFound = std::ranges::any_of(sources, [this](const std::string& source) {
      return FolderOf(source) == "RadarBucket" || FolderOf(source) == "Recipe";
    });
    EXPECT_TRUE(isFound || CanBeHad(species->DnaResourceData.Guid)) << "nothing brings " << guid;
  }
}

TEST_F(GoodsTest, RaidsOpenWithABossToFight) {
  AuthoredData& data = DataManager::Instance().Data;
  std::map<Unlockable, int> bosses;
  int32_t first = INT32_MAX;
  for (const std::string& guid : _files.RecordsOf(data.RaidDataDB.About)) {
    const Ptr<RaidData> raid = DataLink<RaidData>(guid).Get();
    EXPECT_FALSE(LinksTo(guid).empty()) << guid << " is on no day";
    const auto rarity = UnlockableOfRaids(raid->GetBossStaticData()->Rarity()->DevName);
    ASSERT_TRUE(rarity) << guid;
    bosses[*rarity]++;
    first = std::min(first, data.UnlockableConfig->GetUnlockableRequiredLevel(*rarity));
  }
  for (const auto& item : data.UnlockableConfig->GetUnlockableListItems()) {
    const bool isOfRaids =
        NameOf(item->FeatureUnlocked).ends_with("Raid") && item->FeatureUnlocked != Unlockable::Raid;
    if (isOfRaids) EXPECT_GT(bosses[item->FeatureUnlocked], 0) << NameOf(item->FeatureUnlocked);
  }
  EXPECT_EQ(data.UnlockableConfig->GetUnlockableRequiredLevel(Unlockable::Raid), first);
}

// Each victory costs a ticket. Whoever has enough free ones needs no other.
TEST_F(GoodsTest, IslesTakeMoreTicketsThanADayBrings) {
  for (const auto& [guid, isle] : DataManager::Instance().Data.IsleData.Dictionary()) {
    std::set<std::string> places;
    std::vector<std::string> ahead{isle->RootNode.Guid};
    int32_t victories = 0;
    while (!ahead.empty()) {
      const DataLink<IsleNodeData> link(ahead.back());
      ahead.pop_back();
      if (!places.insert(link.Guid).second) continue;
      const Ptr<IsleNodeData> node = link.Get();
      victories += !node.As<ReviveIsleNodeData>();
      for (const auto& child : node->Children) ahead.push_back(child.Guid);
    }
    EXPECT_GT(victories, isle->TicketCount) << guid;
  }
}

}  // namespace
}  // namespace Zal
