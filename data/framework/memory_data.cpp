/*
 * Answers the questions of AssetsManager and RunningGame from maps that a test fills. Install
 * makes the object the current source of both, and the destructor withdraws it, so only one should
 * live at a time.
 */
#include "data/framework/memory_data.h"

#include "data/framework/content.h"

namespace Zal {
namespace {

// Looks up without inserting, unlike operator[], so it works on const maps and asking leaves no
// entry behind.
template <class Map>
typename Map::mapped_type FindOr(const Map& map, const typename Map::key_type& key,
                                 typename Map::mapped_type otherwise) {
  const auto place = map.find(key);
  return place == map.end() ? otherwise : place->second;
}

}  // namespace

void MemoryData::Install() {
  RegisterContentTypes(TypeTokens::Instance());
  RegisterDatabaseRecords(TypeTokens::Instance());
  // Records cached from an earlier source are dropped, or links could still lead to them.
  AssetsManager::Instance().ClearDataObjects();
  AssetsManager::Instance().SetSource(this);
  RunningGame::SetCurrent(this);
}

MemoryData::~MemoryData() {
  AssetsManager::Instance().ClearDataObjects();
  // Both hold a plain pointer to this object, which would dangle after its end.
  AssetsManager::Instance().SetSource(nullptr);
  RunningGame::SetCurrent(nullptr);
}

void MemoryData::AddAsset(const std::string& guid, const std::string& fileName) {
  // A file name "a.png" gives the path "Assets/a.png". Adding the same GUID again replaces both
  // values.
  _assets[guid].Path = "Assets/" + fileName;
  _assets[guid].BundleId = "bundle";
}

Ptr<Record> MemoryData::GetServerRecord(const std::string& guid, const AuthoredType&) {
  const Ptr<Record>* const record = _records.Find(guid);
  return record ? *record : nullptr;
}

std::string MemoryData::ReadRecord(const std::string& guid) {
  if (const auto text = _texts.find(guid); text != _texts.end()) return text->second;
  throw Engine::InvalidOperation("GUID \"" + guid + "\" not present in the DataDatabase.");
}

const AssetProperties* MemoryData::GetAsset(const std::string& guid) {
  const auto place = _assets.find(guid);
  return place == _assets.end() ? nullptr : &place->second;
}

// A record made in code is named by its GUID. One added only as text isn't looked for here and
// yields "na".
std::string MemoryData::GetNameFor(const std::string& guid) { return _records.Contains(guid) ? guid : "na"; }

Ptr<Record> MemoryData::GetConfiguration(const AuthoredType& type) {
  return FindOr(_configurations, &type, nullptr);
}

int64_t MemoryData::ResourceAmount(int32_t typeId) const { return FindOr(Amounts, typeId, 0); }

int64_t MemoryData::RaidWins(const std::string& raidId) const { return FindOr(Wins, raidId, 0); }

int64_t MemoryData::SpecialOfferPurchases(const std::string& trackingId) const {
  return FindOr(OfferPurchases, trackingId, 0);
}

std::string MemoryData::LocalizedPrice(const std::string& productId) const {
  return FindOr(Prices, productId, "");
}

std::string MemoryData::ChosenSkin(const CreatureStaticData& species) const {
  // The key is the record's address, so a copy of the species with equal contents finds no skin.
  return FindOr(Skins, &species, "");
}

}  // namespace Zal
