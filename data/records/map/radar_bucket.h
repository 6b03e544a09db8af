// Decides which creature appears at a place on the map. The map draws one of the place's types, then one of
// the type's buckets, then one of the bucket's creatures, each by its weight.
#pragma once
#include "data/records/map/continental_bucket.h"

namespace Zal {

// Authored data and live events have such buckets. A bucket keeps ready the creatures of the player's
// continent, and makes them anew when it is asked for another one.
class IRadarBucket {
 public:
  using CreatureWeights = std::vector<Ptr<IBucketWeight>>;

  virtual ~IRadarBucket() = default;
  virtual bool IsValid(const std::string& errorPrefix) const = 0;
  // Live events replace a bucket by its name.
  virtual std::string GetBucketName() const = 0;
  // The bucket's own creatures.
  virtual CreatureWeights GetDinoWeights() const = 0;
  // To draw from when this one yields nothing; or none.
  virtual Ptr<RadarBucket> GetFallBackBucket() const = 0;
  virtual Ptr<ContinentalBucket> GetContinentalCreaturesBucket() const = 0;

  // Makes the bucket ready for a continent. One that was filled by Add keeps its creatures when the
  // continental ones are ignored.
  void Init(Continent continent, bool ignoreContinentalCreatures = false);
  // The creature counts once the bucket is made ready without the continental ones.
  void Add(Ptr<IBucketWeight> bucketWeight) { _bucketWeights.push_back(std::move(bucketWeight)); }

  const CreatureWeights& GetBucketWeights(Continent continent);
  // The creatures of all continents.
  CreatureWeights GetBucketWeights() const;
  int32_t GetTotalDinoWeight(DayMoment moment, Continent continent);
  // The creature at a number drawn from 0 up to the total weight, which is excluded; none beyond it.
  Ptr<IBucketWeight> GetDino(int32_t weight, DayMoment moment, Continent continent);

 private:
  void MakeReadyFor(Continent continent);

  CreatureWeights _bucketWeights;
  DayWeights _totals;
  std::optional<Continent> _cachedContinent;  // none before the first use
};

struct RadarBucket : Record, IRadarBucket {
  static constexpr std::string_view DATABASE_KEY = "DB_RADAR_BUCKET";

  std::string BucketName;
  std::vector<Ptr<BucketWeight>> DinoWeights;
  DataLink<RadarBucket> FallBackBucket;
  DataLink<ContinentalBucket> ContinentalCreaturesBucket;

  bool IsValid(const std::string&) const override { return true; }
  std::string GetBucketName() const override { return BucketName; }
  CreatureWeights GetDinoWeights() const override { return {DinoWeights.begin(), DinoWeights.end()}; }
  Ptr<RadarBucket> GetFallBackBucket() const override;
  Ptr<ContinentalBucket> GetContinentalCreaturesBucket() const override {
    return ContinentalCreaturesBucket.GetNoWarning();
  }

  void Describe(Fields& fields) override;
};
using RadarBucketWrapper = AuthoredObjectWrapper<RadarBucket>;

// A bucket of a place type.
struct IBucketOdds {
  virtual ~IBucketOdds() = default;
  virtual bool IsValid(const std::string& errorPrefix) const = 0;
  virtual Ptr<IRadarBucket> GetBucket() const = 0;
  virtual int32_t GetWeight() const = 0;
};

struct BucketOdds : Record, IBucketOdds {
  DataLink<RadarBucket> Bucket;
  int32_t Weight = 0;

  bool IsValid(const std::string&) const override { return true; }
  Ptr<IRadarBucket> GetBucket() const override { return Bucket.Get(); }
  int32_t GetWeight() const override { return Weight; }

  void Describe(Fields& fields) override;
};

struct IRadarTypeBucket {
  virtual ~IRadarTypeBucket() = default;
  virtual bool IsValid(const std::string& errorPrefix) const = 0;
  virtual std::string GetType() const = 0;
  virtual int32_t GetTypeWeight() const = 0;
  virtual std::vector<Ptr<IBucketOdds>> GetBucketList() const = 0;

  // Of all buckets together.
  int32_t GetTotalWeight() const;
};

struct RadarTypeBucket : Record, IRadarTypeBucket {
  static constexpr std::string_view DATABASE_KEY = "DB_RADAR_TYPE";

  // A type that the provider of the places or a scent knows, "Generic1" and so on for plain terrain, or a day
  // of the week, as "dweek_Monday". Several are separated by ",".
  std::string Type;
  int32_t TypeWeight = 100;
  std::vector<Ptr<BucketOdds>> BucketList;

  bool IsValid(const std::string&) const override { return true; }
  std::string GetType() const override { return Type; }
  int32_t GetTypeWeight() const override { return TypeWeight; }
  std::vector<Ptr<IBucketOdds>> GetBucketList() const override {
    return {BucketList.begin(), BucketList.end()};
  }

  void Describe(Fields& fields) override;
};
using RadarTypeBucketWrapper = AuthoredObjectWrapper<RadarTypeBucket>;

// The bucket of a guaranteed creature at places of some types.
struct GuaranteedBucket : Record {
  std::string Type;  // several are separated by ","
  DataLink<RadarBucket> Bucket;

  void Describe(Fields& fields) override;
};

}  // namespace Zal
