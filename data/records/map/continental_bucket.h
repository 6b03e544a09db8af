// Adds to a spawn bucket the continental creatures of the player's continent, all with the same weights.
#pragma once
#include <optional>

#include "data/records/map/bucket_weight.h"
#include "data/records/map/continent.h"

namespace Zal {

// Takes out of a list the creatures that don't pass.
struct CreatureFilter : Record {
  virtual void Filter(std::vector<DataLink<CreatureStaticData>>& creatures) const = 0;
};

struct RarityFilter : CreatureFilter {
  DataLink<RarityStaticData> RarityData;

  void Filter(std::vector<DataLink<CreatureStaticData>>& creatures) const override;

  void Describe(Fields& fields) override;
};

struct CreatureFilterList : CreatureFilter {
  std::vector<Ptr<CreatureFilter>> Filters;  // not part of the data

  void Filter(std::vector<DataLink<CreatureStaticData>>& creatures) const override;
};

struct ContinentalBucket : Record {
  using CreatureWeights = std::vector<Ptr<IBucketWeight>>;

  std::string DevName;
  Ptr<Zal::CreatureFilter> CreatureFilter;  // which continental creatures qualify; all without one
  DayWeights Weights;

  // Empty while the server has continental creatures switched off.
  CreatureWeights GetCreaturesWeight(Continent continent) const;
  // The same for all continents together.
  CreatureWeights GetCreaturesWeight() const;

  void Describe(Fields& fields) override;

 private:
  CreatureWeights WeighCreatures(ContinentSettings::Creatures creatures) const;
};
using ContinentalBucketWrapper = AuthoredObjectWrapper<ContinentalBucket>;

}  // namespace Zal
