// The creatures that live events bring to places on the map, by the types of the places.
#pragma once
#include "base/liveops/glimra_event.h"
#include "data/records/map/cell_prominence.h"
#include "data/records/map/map_object_feature.h"
#include "data/records/map/radar_bucket.h"

namespace Zal {

// One creature of a bucket, with weights that are a DayWeights and not a single number as in
// BucketOddsObject.
struct BucketWeightObject : Orvex::GlimraObject, IBucketWeight {
  DataLink<CreatureStaticData> Dino;
  DayWeights Weights;

  bool IsValid(const std::string&) const override { return true; }
  Ptr<CreatureStaticData> GetDino() const override { return Dino.GetNoWarning(); }
  DayWeights GetWeights() const override { return Weights; }
  void Describe(Fields& fields) override;
};

// The event's own counterpart to an authored bucket, behind the same interface, so that users of
// IRadarBucket needn't tell them apart.
struct RadarBucketObject : Orvex::GlimraObject, IRadarBucket {
  std::string BucketName;
  std::vector<Ptr<BucketWeightObject>> DinoWeights;

  bool IsValid(const std::string& errorPrefix) const override;
  std::string GetBucketName() const override { return BucketName; }
  CreatureWeights GetDinoWeights() const override { return {DinoWeights.begin(), DinoWeights.end()}; }
  // A bucket of a live event has neither a fallback nor creatures by continent. Both getters give
  // null whatever the data holds, so callers must be ready for that.
  Ptr<RadarBucket> GetFallBackBucket() const override { return nullptr; }
  Ptr<ContinentalBucket> GetContinentalCreaturesBucket() const override { return nullptr; }
  void Describe(Fields& fields) override;
};

struct BucketOddsObject : Orvex::GlimraObject, IBucketOdds {
  Ptr<RadarBucketObject> Bucket;
  // Starts at 0, whereas the TypeWeight of a place type starts at 1000.
  int32_t Weight = 0;

  bool IsValid(const std::string& errorPrefix) const override {
    // Odds without a bucket are invalid. The prefix goes on unchanged, since the bucket adds its
    // own name to it.
    return Bucket && Bucket->IsValid(errorPrefix);
  }
  Ptr<IRadarBucket> GetBucket() const override { return Bucket; }
  int32_t GetWeight() const override { return Weight; }
  void Describe(Fields& fields) override;
};

// Weights come on two levels: TypeWeight belongs to the place type as a whole and goes into
// GetTotalTypeWeight, while the weights in BucketList belong to the buckets within it and don't.
struct RadarTypeBucketObject : Orvex::GlimraObject, IRadarTypeBucket {
  std::string Type;  // of places, or "Generic1" and so on for plain terrain
  int32_t TypeWeight = 1000;
  std::vector<Ptr<BucketOddsObject>> BucketList;

  bool IsValid(const std::string& errorPrefix) const override;
  std::string GetType() const override { return Type; }
  int32_t GetTypeWeight() const override { return TypeWeight; }
  // A new vector of interface pointers on each call. Null entries come along, so a caller that
  // hasn't asked IsValid must test them.
  std::vector<Ptr<IBucketOdds>> GetBucketList() const override {
    return {BucketList.begin(), BucketList.end()};
  }
  void Describe(Fields& fields) override;
};

// Timing of a spawn. Its own IsValid accepts any numbers, 0 and negative ones included; the
// feature only insists that the object is there.
struct SpawnObject : Orvex::GlimraObject, ISpawnData {
  int32_t SpawnPeriodDuration = 0;  // in seconds
  int32_t DinoAgePercentage = 0;

  bool IsValid(const std::string&) const override { return true; }
  int32_t GetSpawnPeriodDuration() const override { return SpawnPeriodDuration; }
  int32_t GetDinoAgePercentage() const override { return DinoAgePercentage; }
  void Describe(Fields& fields) override;
};

// Has two interfaces: as an IMapObjectFeature it can be handed out by a holder's GetFeature along
// with other kinds, and IDinoSpawnerFeature gives the details of the spawning.
struct DinoSpawnerFeatureObject : Orvex::GlimraObject, IMapObjectFeature, IDinoSpawnerFeature {
  std::string Guid;
  // Required: IsValid fails without it. GetSpawn passes it on as it is, null included.
  Ptr<SpawnObject> Spawn;
  std::vector<Ptr<RadarTypeBucketObject>> PlaceTypes;
  bool IsDinoPosOffset = false;
  bool HasHuntLimit = false;
  // GetHuntLimitCap returns this even while HasHuntLimit is false, so ask GetHasHuntLimit first:
  // the 10 alone doesn't mean that there is a limit.
  int32_t HuntLimitCap = 10;

  bool IsValid(const std::string& errorPrefix) const override;
  std::string GetTemporaryGuid() const override { return Guid; }
  Ptr<ISpawnData> GetSpawn() const override { return Spawn; }
  // The types joined by commas, in the order of GetRadarTypeBuckets. A Type that has a comma in it
  // would read as two.
  std::string GetPlaceTypes() const override;
  bool GetIsDinoPosOffset() const override { return IsDinoPosOffset; }
  bool GetHasHuntLimit() const override { return HasHuntLimit; }
  int32_t GetHuntLimitCap() const override { return HuntLimitCap; }
  int32_t GetTotalTypeWeight() const override;
  std::vector<Ptr<IRadarTypeBucket>> GetRadarTypeBuckets() const override {
    return {PlaceTypes.begin(), PlaceTypes.end()};
  }
  void Describe(Fields& fields) override;
};

}  // namespace Zal
