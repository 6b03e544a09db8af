/*
 * Describes and checks what a live event spawns, which is a tree: the feature has place types,
 * these have odds for buckets, and a bucket has weighted creatures. IsValid goes down the tree,
 * handing the same errorPrefix to each level, where the checkers add their own type's name. The
 * names and the total weight of the place types are worked out from the same list on each call.
 */
#include "commands/live_events/spawner_objects.h"

#include "base/values/numbers.h"
#include "base/values/text.h"
#include "data/framework/record_check.h"

namespace Zal {

void BucketWeightObject::Describe(Fields& fields) {
  fields("dino", Dino);
  // Takes the same Fields, so the weights lie beside "dino" and not in an object of their own.
  Weights.Describe(fields);
}

void RadarBucketObject::Describe(Fields& fields) {
  fields("bgn", BucketName);
  fields("dinow", DinoWeights);
}

void BucketOddsObject::Describe(Fields& fields) {
  fields("bucket", Bucket);
  fields("weight", Weight);
}

void RadarTypeBucketObject::Describe(Fields& fields) {
  fields("rtbn", Type);
  fields("rtbw", TypeWeight);
  fields("rtbb", BucketList);
}

void SpawnObject::Describe(Fields& fields) {
  fields("csp", SpawnPeriodDuration);
  fields("cdp", DinoAgePercentage);
}

void DinoSpawnerFeatureObject::Describe(Fields& fields) {
  fields("guid", Guid);
  fields("spd", Spawn);
  fields("plt", PlaceTypes);
  fields("ipo", IsDinoPosOffset);
  fields("hhl", HasHuntLimit);
  fields("hlc", HuntLimitCap);
}

std::string DinoSpawnerFeatureObject::GetPlaceTypes() const {
  std::vector<std::string> types;
  // An empty entry becomes an empty name to keep the positions: park, an empty entry and Generic1
  // give "park,,Generic1".
  for (const auto& bucket : PlaceTypes) types.push_back(bucket ? bucket->Type : "");
  return Orvex::Join(types, ",");
}

int32_t DinoSpawnerFeatureObject::GetTotalTypeWeight() const {
  int32_t total = 0;
  for (const auto& bucket : PlaceTypes) {
    // Two entries of 1000 and an empty one make 2000. A sum beyond the range of int32_t wraps
    // around, where a plain + would be undefined.
    if (bucket) total = Orvex::AddWrapping(total, bucket->TypeWeight);
  }
  return total;
}

// Checks

bool RadarBucketObject::IsValid(const std::string& errorPrefix) const {
  RecordCheck checker(errorPrefix + " RadarBucketObject: ");
  // Goes through the whole list and doesn't stop at the first empty entry. A bucket without any
  // entries passes.
  for (const auto& weight : DinoWeights)
    checker.Check(bool(weight), "one of the DinoWeights in the list is null.");
  return checker.IsValid();
}

bool RadarTypeBucketObject::IsValid(const std::string& errorPrefix) const {
  RecordCheck checker(errorPrefix + " RadarTypeBucketObject: ");
  for (const auto& odds : BucketList) {
    checker.Check(bool(odds), "one of the buckets in the BucketList is null.");
    // The test for null comes first because the line above only records the problem and the loop
    // goes on. Without it an empty entry would be dereferenced.
    checker.Include(odds && odds->IsValid(errorPrefix));
  }
  return checker.IsValid();
}

// The map needs the time for which a creature stays.
bool DinoSpawnerFeatureObject::IsValid(const std::string& errorPrefix) const {
  RecordCheck checker(errorPrefix + " DinoSpawnerFeatureObject: ");
  checker.Check(bool(Spawn), "Spawn is null.");
  // An empty list passes: only entries that are there get checked, each with all that lies below
  // it.
  for (const auto& bucket : PlaceTypes) {
    checker.Check(bool(bucket), "one of the Place Type Glimra Objects is null.");
    checker.Include(bucket && bucket->IsValid(errorPrefix));
  }
  return checker.IsValid();
}

}  // namespace Zal
