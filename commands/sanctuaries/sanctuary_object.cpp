#include "commands/sanctuaries/sanctuary_object.h"

#include <algorithm>
#include <cmath>

#include "base/json/json_mapper.h"
#include "base/values/numbers.h"
#include "base/values/text.h"
#include "base/values/units_of_time.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/caring_preference_config.h"
#include "data/records/map/sanctuary_config.h"
#include "engine/core/log.h"
#include "map/geo/geoloc_utils.h"
#include "net/services/geolocation.h"

namespace Zal {

using Engine::Fields;
using Engine::New;
using Engine::Optional;
using Engine::Ptr;

namespace {

int64_t Now() { return RunningGame::Current().ServerTime() / 1000; }

// What is yet to begin was kept while the clock was wrong.
bool IsAhead(int64_t time) { return time > Now() + Orvex::SECONDS_PER_HOUR; }

// Sanctuaries are there only once the data is loaded; a missing file has the defaults.
Ptr<SanctuaryConfig> Settings() {
  const Ptr<SanctuaryConfig> settings = GetConfiguration<SanctuaryConfig>();
  return settings ? settings : New<SanctuaryConfig>();
}

}  // namespace

// --- A creature

void SanctuaryDinoObject::Describe(Fields& fields) {
  fields("cid", CreatureId);
  fields("csi", StorageId);
  fields("cat", CreaturePlacementTimeSeconds);
  fields("sct", SanctuaryActivationTime);
  fields("slt", CreatureSanctuaryLat);
  fields("sln", CreatureSanctuaryLng);
  fields("cic", IsCollected);
  fields("clv", CreatureLevel);
  fields("coi", CreatureOwnerId);
  fields("cms", CreatureMetaScore, Optional{});
  fields("skn", SkinId, Optional{});
}

int64_t SanctuaryDinoObject::GetReleaseTime() const {
  const Ptr<SanctuaryConfig> settings = Settings();
  return std::min(SanctuaryActivationTime + settings->SanctuaryActiveDurationSecond,
                  CreaturePlacementTimeSeconds + settings->DinoMaxTimeToStaySecond);
}

bool SanctuaryDinoObject::IsReleased() const {
  return Now() >= GetReleaseTime() || IsAhead(CreaturePlacementTimeSeconds);
}

int32_t SanctuaryDinoObject::GetEndOfDurationDnaRewardAmount() const {
  const Ptr<CreatureStaticData> species = Species();
  const auto preferences = GetConfiguration<CaringPreferenceConfig>();
  const auto nominal = preferences ? preferences->GlobalNominalDNAPreferenceTable : nullptr;
  const auto* entry =
      species && nominal ? nominal->GetNominalEntryByRarityGuid(species->RarityData.Guid) : nullptr;
  const Ptr<SanctuaryConfig> settings = Settings();
  if (!entry || settings->DinoMaxTimeToStaySecond < 1) return 0;
  const float ratio = std::min(float(GetStayTimeInSecond()) / float(settings->DinoMaxTimeToStaySecond), 1.0f);
  return Orvex::ToInteger<int32_t>(
      std::ceil(settings->SanctuaryEndOfDurationCoef * (ratio * float(entry->Score))));
}

bool SanctuaryDinoObject::IsOwnedByMe() const {
  return CreatureOwnerId == RunningGame::Current().AccountId();
}

Ptr<CreatureStaticData> SanctuaryDinoObject::Species() const {
  return DataLink<CreatureStaticData>(CreatureId).GetNoWarning();
}

// --- An enclosure

void SanctuaryEnclosureObject::Describe(Fields& fields) {
  fields("eci", EnclosureIndex);
  fields("edl", _dinosList);
}

std::vector<Ptr<SanctuaryDinoObject>>& SanctuaryEnclosureObject::DinosList() {
  std::erase_if(_dinosList, [](const auto& dino) { return !dino || dino->IsReleased(); });
  return _dinosList;
}

// --- A sanctuary

SanctuaryObject::SanctuaryObject(double latitude, double longitude)
    : SanctuaryObject(Orvex::ToText(latitude), Orvex::ToText(longitude)) {}

SanctuaryObject::SanctuaryObject(const OrvexNet::Geoloc::StorageItemEntry& entry) {
  if (entry.content.IsNull()) return;
  try {
    Orvex::JsonMapper().ReadObject(entry.content, *this);
  } catch (const Engine::Error& error) {
    Engine::LogWarning("Sanctuaries", std::string("A sanctuary of the map can't be read: ") + error.what());
  }
  std::erase(EnclosuresList, nullptr);
}

void SanctuaryObject::Describe(Fields& fields) {
  fields("sct", SanctuaryActivationTime);
  fields("slv", SanctuaryPoints);
  fields("slt", SanctuaryLat);
  fields("sln", SanctuaryLng);
  fields("sel", EnclosuresList);
}

OrvLatLng SanctuaryObject::Where() const {
  return {Orvex::ParseReal(SanctuaryLat).value_or(0), Orvex::ParseReal(SanctuaryLng).value_or(0)};
}
uint64_t SanctuaryObject::PointIdAsUlong() const { return GeolocUtils::PointId(Where().Lat, Where().Lng); }
uint64_t SanctuaryObject::CellId() const { return GeolocUtils::LongRangeCellId(PointIdAsUlong()); }

int64_t SanctuaryObject::GetDeactivationTime() const {
  return SanctuaryActivationTime + Settings()->SanctuaryActiveDurationSecond;
}
bool SanctuaryObject::IsActive() const {
  return Now() < GetDeactivationTime() && !IsAhead(SanctuaryActivationTime);
}
float SanctuaryObject::GetRemainingActiveTime() const {
  return float(std::max<int64_t>(GetDeactivationTime() - Now(), 0));
}

std::vector<Ptr<SanctuaryDinoObject>> SanctuaryObject::GetDinoList() const {
  std::vector<Ptr<SanctuaryDinoObject>> dinos;
  for (const auto& enclosure : EnclosuresList)
    std::ranges::copy(enclosure->DinosList(), std::back_inserter(dinos));
  return dinos;
}

int32_t SanctuaryObject::GetCurrentPlayerCreatureCount() const {
  return static_cast<int32_t>(
      std::ranges::count_if(GetDinoList(), [](const auto& dino) { return dino->IsOwnedByMe(); }));
}

int32_t SanctuaryObject::GetEnclosureDinoCount(int32_t enclosureIndex) const {
  if (enclosureIndex < 0 || enclosureIndex >= std::ssize(EnclosuresList)) return 0;
  return static_cast<int32_t>(EnclosuresList[static_cast<size_t>(enclosureIndex)]->DinosList().size());
}

// --- The player's own

SanctuarySave::Dinos SanctuarySave::SanctuaryDinos() const {
  Dinos away;
  std::ranges::copy_if(All, std::back_inserter(away),
                       [](const auto& dino) { return dino && !dino->IsCollected; });
  return away;
}

Ptr<SanctuaryDinoObject> SanctuarySave::Find(const std::string& species) const {
  const Dinos away = SanctuaryDinos();
  const auto found = std::ranges::find(away, species, [](const auto& dino) { return dino->CreatureId; });
  return found == away.end() ? nullptr : *found;
}

}  // namespace Zal
