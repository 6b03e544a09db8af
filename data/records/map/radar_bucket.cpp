/*
 * Fills a bucket with the creatures of one continent and picks one of them by its weight at a
 * moment of the day. The calls that take a continent go through MakeReadyFor, which runs Init when
 * the continent differs from the last one. Init then makes the totals from the list.
 */
#include "data/records/map/radar_bucket.h"

#include "base/values/numbers.h"
#include "core/logging/log_wrapper.h"

namespace Zal {

void RadarBucket::Describe(Fields& fields) {
  fields("bgn", BucketName);
  fields("dinow", DinoWeights);
  fields("falbck", FallBackBucket);
  fields("conbck", ContinentalCreaturesBucket);
}

void BucketOdds::Describe(Fields& fields) {
  fields("bucket", Bucket);
  fields("weight", Weight);
}

void RadarTypeBucket::Describe(Fields& fields) {
  fields("rtbn", Type);
  fields("rtbw", TypeWeight);
  fields("rtbb", BucketList);
}

void GuaranteedBucket::Describe(Fields& fields) {
  fields("grbt", Type);
  fields("grbb", Bucket);
}

Ptr<RadarBucket> RadarBucket::GetFallBackBucket() const {
  if (FallBackBucket.IsEmpty()) LogWrapper::LogErrorFormat("Missing FallBackBucket for {0}.", BucketName);
  return FallBackBucket.GetNoWarning();
}

int32_t IRadarTypeBucket::GetTotalWeight() const {
  int32_t total = 0;
  for (const Ptr<IBucketOdds>& odds : GetBucketList()) {
    if (odds) total = Orvex::AddWrapping(total, odds->GetWeight());
  }
  return total;
}

// The creatures of a bucket

namespace {

void Append(IRadarBucket::CreatureWeights& weights, const IRadarBucket::CreatureWeights& more) {
  weights.insert(weights.end(), more.begin(), more.end());
}

}  // namespace

// When the continental creatures are ignored, the list filled by Add stays and only the totals are
// made anew. The continent is remembered either way, so later calls for the same one leave the
// list alone.
void IRadarBucket::Init(Continent continent, bool ignoreContinentalCreatures) {
  _cachedContinent = continent;
  if (!ignoreContinentalCreatures) {
    _bucketWeights = GetDinoWeights();
    if (const auto continental = GetContinentalCreaturesBucket()) {
      Append(_bucketWeights, continental->GetCreaturesWeight(continent));
    }
  }
  // Init can run again for another continent, and the old sums must not be counted in.
  _totals = {};
  for (const Ptr<IBucketWeight>& entry : _bucketWeights) {
    if (!entry) continue;
    const DayWeights weights = entry->GetWeights();
    _totals.Dawn = Orvex::AddWrapping(_totals.Dawn, weights.Dawn);
    _totals.Day = Orvex::AddWrapping(_totals.Day, weights.Day);
    _totals.Dusk = Orvex::AddWrapping(_totals.Dusk, weights.Dusk);
    _totals.Night = Orvex::AddWrapping(_totals.Night, weights.Night);
  }
}

void IRadarBucket::MakeReadyFor(Continent continent) {
  if (_cachedContinent != continent) Init(continent);
}

// The reference is to the bucket's own list, which a later call for another continent rewrites.
const IRadarBucket::CreatureWeights& IRadarBucket::GetBucketWeights(Continent continent) {
  MakeReadyFor(continent);
  return _bucketWeights;
}

IRadarBucket::CreatureWeights IRadarBucket::GetBucketWeights() const {
  CreatureWeights weights = GetDinoWeights();
  if (const auto continental = GetContinentalCreaturesBucket()) {
    Append(weights, continental->GetCreaturesWeight());
  }
  return weights;
}

int32_t IRadarBucket::GetTotalDinoWeight(DayMoment moment, Continent continent) {
  MakeReadyFor(continent);
  return _totals.At(moment);
}

// Walks the list with a running sum. With weights 30, 0 and 20, the number 29 gives the first
// entry, 30 to 49 give the third, and 50 gives none. Null entries count as 0.
Ptr<IBucketWeight> IRadarBucket::GetDino(int32_t weight, DayMoment moment, Continent continent) {
  MakeReadyFor(continent);
  int32_t sum = 0;
  for (const Ptr<IBucketWeight>& entry : _bucketWeights) {
    const int32_t own = entry ? entry->GetWeights().At(moment) : 0;
    sum = Orvex::AddWrapping(sum, own);
    if (own > 0 && weight < sum) return entry;
  }
  return nullptr;
}

}  // namespace Zal
