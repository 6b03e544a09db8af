// Turns the type of a place into a creature: draws one of the type's buckets, and from it a species, by the time of
// day, the player's continent and what the player may still catch. The draws come from the caller's generator, so
// that all players meet the same creatures. Also knows when a species is mostly to be met. Main thread only.
#pragma once
#include "base/values/dictionary.h"
#include "base/values/seeded_random.h"
#include "core/singleton/singleton.h"
#include "data/records/creatures/creature_tracker_config.h"
#include "data/records/map/cell_prominence.h"
#include "data/records/map/radar_bucket.h"
#include "engine/core/listeners.h"

namespace Zal {

class BucketManager : public Singleton<BucketManager> {
 public:
  using Random = Orvex::SeededRandom;
  using Species = Ptr<CreatureStaticData>;

  // --- Types of places
  bool isSuportedType(const std::string& type) const { return _types.Contains(type); }
  // How often a place is of this type when it has several; 100 for a type without buckets.
  int32_t GetTypeWeight(const std::string& type) const;
  // What a running event says of a type counts in place of what is authored, until the types are built anew.
  void Replace(const IRadarTypeBucket& typeBucket);
  void BuildTypes();
  // What running events put in place of a bucket of this name; none without such events. The folder of the live
  // events brings it.
  static inline std::function<Ptr<IRadarBucket>(const std::string& bucketName)> FindEventBucket;
  // The types that running events bring, and which count in place of authored ones.
  static inline std::function<std::vector<Ptr<IRadarTypeBucket>>()> FindEventTypes;

  // --- Draws. None when there is no creature to be had, and the place stays empty.
  Species GetDinoFromBuckets(const std::string& type, Random& random) const;
  // At a place of any type.
  Species GetRandomDinoFromBuckets(Random& random) const;
  // From the last of these buckets that is for the type.
  static Species GetGuaranteedDino(const std::string& type, const std::vector<GuaranteedBucket>& buckets,
                                   Random& random);
  // The player may still catch some more of the species at such places.
  static bool MayBeCaught(const CreatureStaticData& species, const std::string& type);
  // How a cell with so many places is filled; or none.
  static const CellProminenceData* GetCellProminenceData(int32_t playableLocationsCount);

  // --- When a species is mostly to be met; Undefined for one that isn't among those that can be tracked, or to which
  // expedition drones fly.
  TimePeriodInGeo GetCreatureMostActivePeriodInGeo(const CreatureStaticData& species, Continent continent);
  TimePeriodInGeo GetCreatureMostActivePeriodInExpeditionDrone(const CreatureStaticData& species,
                                                               Continent continent);
  // By parts of the buckets' names: the times of day at which the species is likeliest there. "Everywhere" stands in for
  // all others. Without a continent, the creatures of all of them count.
  using SpawnTypes = std::vector<std::pair<std::string, std::vector<DayMoment>>>;
  static SpawnTypes GetDinoSpawnTypes(const CreatureStaticData& species,
                                      const std::vector<std::string>& bucketNames,
                                      std::optional<Continent> continent = std::nullopt);

 private:
  struct PlaceType {
    std::vector<Ptr<IBucketOdds>> Buckets;
    int32_t Weight = 0, TotalOdds = 0;
  };
  using Periods = Orvex::Dictionary<Ptr<CreatureStaticData>, TimePeriodInGeo>;

  void OnInitialize() override;
  void OnShutDown() override { _listeners.Clear(); }

  Ptr<IRadarBucket> GetRadarBucket(const std::string& type, Random& random) const;
  static Species Draw(Ptr<IRadarBucket> bucket, const std::string& type, Random& random);
  void ForgetOtherContinent(Continent continent);
  static Periods FindPeriods(const std::vector<DataLink<RadarBucket>>& buckets, Continent continent);

  Orvex::Dictionary<std::string, PlaceType> _types;
  Periods _activeInGeo, _activeInExpeditionDrone;  // on this continent
  std::optional<Continent> _continent;
  Engine::Listeners _listeners;
};

}  // namespace Zal
