#include "map/habitats/bucket_manager.h"

#include <algorithm>

#include "base/values/text.h"
#include "core/logging/log_wrapper.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/daily_rarity_limiter_data.h"
#include "data/records/map/expedition_drone_config.h"
#include "data/records/map/radar_setting.h"
#include "engine/core/contains.h"
#include "events/start_up_events.h"
#include "map/geo/seeded_shuffle.h"
#include "map/habitats/continental_creatures_manager.h"
#include "session/player/dino_rarity_daily_catch_cache.h"

namespace Zal {

void BucketManager::OnInitialize() {
  // A new login may bring other data.
  _listeners.Add(EventDelegate::DataInitializedEvent, [this] {
    _activeInGeo.clear(), _activeInExpeditionDrone.clear();
    BuildTypes();
  });
  BuildTypes();
}

// --- Types of places

void BucketManager::BuildTypes() {
  _types.clear();
  for (const auto& [_, record] : DataManager::Instance().Data.RadarTypeBucket.Dictionary()) {
    for (const std::string& type : Orvex::Split(record->Type, ',')) {
      _types.Add(type, {record->GetBucketList(), record->TypeWeight, record->GetTotalWeight()});
    }
  }
  if (!FindEventTypes) return;
  for (const Ptr<IRadarTypeBucket>& type : FindEventTypes()) Replace(*type);
}

void BucketManager::Replace(const IRadarTypeBucket& typeBucket) {
  _types[typeBucket.GetType()] = {typeBucket.GetBucketList(), typeBucket.GetTypeWeight(),
                                  typeBucket.GetTotalWeight()};
}

int32_t BucketManager::GetTypeWeight(const std::string& type) const {
  const PlaceType* known = _types.Find(type);
  return known ? known->Weight : 100;
}

const CellProminenceData* BucketManager::GetCellProminenceData(int32_t playableLocationsCount) {
  const auto settings = DataManager::Instance().Data.RadarSettings.Get();
  const auto prominence = settings ? settings->CellProminenceData.Get() : nullptr;
  return prominence ? prominence->GetProminenceDataByPlayableLocationsCount(playableLocationsCount) : nullptr;
}

// --- Draws

BucketManager::Species BucketManager::GetDinoFromBuckets(const std::string& type, Random& random) const {
  const Ptr<IRadarBucket> bucket = GetRadarBucket(type, random);
  return bucket ? Draw(bucket, type, random) : nullptr;
}

BucketManager::Species BucketManager::GetRandomDinoFromBuckets(Random& random) const {
  std::vector<std::string> types;
  for (const auto& [type, _] : _types) types.push_back(type);
  Shuffle(types, random);
  return types.empty() ? nullptr : GetDinoFromBuckets(types.front(), random);
}

Ptr<IRadarBucket> BucketManager::GetRadarBucket(const std::string& type, Random& random) const {
  const PlaceType* known = _types.Find(type);
  if (!known) return LogWrapper::LogError("Bucket Type not supported : " + type), nullptr;
  int32_t left = random.Next(0, known->TotalOdds);
  for (const Ptr<IBucketOdds>& odds : known->Buckets) {
    if (left >= odds->GetWeight()) {
      left -= odds->GetWeight();
      continue;
    }
    const Ptr<IRadarBucket> bucket = odds->GetBucket();
    const Ptr<IRadarBucket> event =
        bucket && FindEventBucket ? FindEventBucket(bucket->GetBucketName()) : nullptr;
    return event ? event : bucket;
  }
  return nullptr;
}

BucketManager::Species BucketManager::GetGuaranteedDino(const std::string& type,
                                                        const std::vector<GuaranteedBucket>& buckets,
                                                        Random& random) {
  Ptr<IRadarBucket> bucket;
  for (const GuaranteedBucket& guaranteed : buckets) {
    const std::vector<std::string> types = Orvex::Split(guaranteed.Type, ',');
    if (Engine::Contains(types, type)) bucket = guaranteed.Bucket.Get();
  }
  return bucket ? Draw(bucket, type, random) : nullptr;
}

// Of a species that the player has caught often enough, the next bucket's stands in.
BucketManager::Species BucketManager::Draw(Ptr<IRadarBucket> bucket, const std::string& type,
                                           Random& random) {
  const Continent continent = ContinentalCreaturesManager::Instance().GetPlayerContinent();
  // Buckets whose fallbacks lead in a circle end here.
  for (int tries = 0; bucket && tries < 100; tries++) {
    const DayMoment moment = RunningGame::Current().CurrentDayMoment();
    int32_t total = bucket->GetTotalDinoWeight(moment, continent);
    if (total == 0) {
      bucket = bucket->GetFallBackBucket();
      if (!bucket) return nullptr;
      total = bucket->GetTotalDinoWeight(moment, continent);
    }
    const int32_t number = random.Next(0, total);
    const Ptr<IBucketWeight> entry = bucket->GetDino(number, moment, continent);
    if (!entry) {
      constexpr const char* MOMENTS[] = {"Dawn", "Day", "Dusk", "Night"};
      LogWrapper::LogError("Dino spawn Error Invalid Dino from bucket : " + bucket->GetBucketName() +
                           " and period " + MOMENTS[static_cast<size_t>(moment)] +
                           " with random : " + std::to_string(number));
      return nullptr;
    }
    const Species species = entry->GetDino();
    if (!species || species->Deprecated || !species->EnabledInGeo || !species->IsReleased()) return nullptr;
    if (MayBeCaught(*species, type)) return species;
    bucket = bucket->GetFallBackBucket();
  }
  return nullptr;
}

bool BucketManager::MayBeCaught(const CreatureStaticData& species, const std::string& type) {
  using enum DinoRarityDailyCatchCache::Period;
  const std::string& rarity = species.RarityData.Guid;
  if (rarity.empty()) return true;
  const RarityLimits limits = DataManager::Instance().GetMaxRarityForRadarTypeAndLevel(
      type, rarity, RunningGame::Current().PlayerLevel());
  const DinoRarityDailyCatchCache& catches = DinoRarityDailyCatchCache::Instance();
  const std::string guid = DataManager::Instance().GetGuid(species);
  return catches.GetCatchesForRadarTypeAndRarity(type, rarity, Week) < limits.WeeklyLimit &&
         catches.GetIndividualCatchesForRadarType(type, guid, Week) < limits.WeeklyIndividualLimit &&
         catches.GetCatchesForRadarTypeAndRarity(type, rarity, Day) < limits.DailyLimit &&
         catches.GetIndividualCatchesForRadarType(type, guid, Day) < limits.DailyIndividualLimit;
}

// --- When species are mostly to be met

BucketManager::Periods BucketManager::FindPeriods(const std::vector<DataLink<RadarBucket>>& buckets,
                                                  Continent continent) {
  Periods periods;
  for (const DataLink<RadarBucket>& link : buckets) {
    const Ptr<RadarBucket> bucket = link.Get();
    if (!bucket) continue;
    const auto& weights = bucket->GetBucketWeights(continent);
    if (weights.empty()) {
      LogWrapper::LogWarning("BucketManager.InitializeCreaturesAvailableWithBuckets - Radar Bucket: " +
                             bucket->BucketName + " doesn't have any weights, it will be skipped");
    }
    for (const Ptr<IBucketWeight>& weight : weights) {
      const Species species = weight->GetDino();
      if (!species) continue;
      const TimePeriodInGeo period = weight->GetTimePeriodInGeo();
      if (!periods.Add(species, period)) periods[species] = std::min(periods[species], period);
    }
  }
  if (const auto settings = ContinentalCreaturesManager::GetContinentSettings()) {
    for (const auto& link : settings->GetContinentalCreatures(continent)) {
      if (const Species species = link.GetNoWarning()) periods[species] = TimePeriodInGeo::AllTimes;
    }
  }
  return periods;
}

namespace {

template <class Periods>
TimePeriodInGeo Find(const Periods& periods, const CreatureStaticData& species) {
  const auto isSame = [&species](const auto& entry) { return entry.first.Get() == &species; };
  const auto found = std::ranges::find_if(periods, isSame);
  return found == periods.end() ? TimePeriodInGeo::Undefined : found->second;
}

}  // namespace

// The player's continent is known only when the device has found him, and he may fly to another one.
void BucketManager::ForgetOtherContinent(Continent continent) {
  if (std::exchange(_continent, continent) != continent)
    _activeInGeo.clear(), _activeInExpeditionDrone.clear();
}

TimePeriodInGeo BucketManager::GetCreatureMostActivePeriodInGeo(const CreatureStaticData& species,
                                                                Continent continent) {
  ForgetOtherContinent(continent);
  const auto config = DataManager::Instance().Data.CreatureTrackerConfig.Get();
  if (_activeInGeo.empty() && config) _activeInGeo = FindPeriods(config->EligibleRadarBuckets, continent);
  return Find(_activeInGeo, species);
}

TimePeriodInGeo BucketManager::GetCreatureMostActivePeriodInExpeditionDrone(const CreatureStaticData& species,
                                                                            Continent continent) {
  ForgetOtherContinent(continent);
  const auto config = DataManager::Instance().Data.ExpeditionDroneConfig.Get();
  if (_activeInExpeditionDrone.empty() && config)
    _activeInExpeditionDrone = FindPeriods(config->EligibleExpeditionBuckets, continent);
  return Find(_activeInExpeditionDrone, species);
}

BucketManager::SpawnTypes BucketManager::GetDinoSpawnTypes(const CreatureStaticData& species,
                                                           const std::vector<std::string>& bucketNames,
                                                           std::optional<Continent> continent) {
  const auto findIn = [&](const std::string& name) -> Ptr<IBucketWeight> {
    for (const auto& [_, bucket] : DataManager::Instance().Data.RadarBucket.Dictionary()) {
      if (!Engine::Contains(Orvex::ToLower(bucket->BucketName), Orvex::ToLower(name))) continue;
      const auto weights = continent ? bucket->GetBucketWeights(*continent) : bucket->GetBucketWeights();
      for (const Ptr<IBucketWeight>& weight : weights)
        if (weight->GetDino().Get() == &species) return weight;
    }
    return nullptr;
  };
  SpawnTypes types;
  for (const std::string& name : bucketNames) {
    const Ptr<IBucketWeight> weight = findIn(name);
    if (!weight) continue;
    if (name == "Everywhere") return {{name, weight->GetHighestPeriods()}};
    types.emplace_back(name, weight->GetHighestPeriods());
  }
  return types;
}

}  // namespace Zal
