// A creature of a spawn bucket, with how likely it is at each time of day.
#pragma once
#include "data/framework/running_game.h"
#include "data/records/record.h"

namespace Zal {

enum class TimePeriodInGeo;

struct DayWeights {
  int32_t Dawn = 0;
  int32_t Day = 0;
  int32_t Dusk = 0;
  int32_t Night = 0;

  int32_t At(DayMoment moment) const;
  // The keys stand beside the owner's others.
  void Describe(Fields& fields);
};

// Authored data and live events have such entries.
struct IBucketWeight {
  // Players are told that a creature without a best time appears rarely when one of its weights is smaller.
  static constexpr int32_t ALL_TIMES_MINIMUM_WEIGHT = 2;

  virtual ~IBucketWeight() = default;
  virtual bool IsValid(const std::string& errorPrefix) const = 0;
  virtual Ptr<CreatureStaticData> GetDino() const = 0;
  virtual DayWeights GetWeights() const = 0;

  // The times of day that share the highest weight.
  std::vector<DayMoment> GetHighestPeriods() const;
  // When players are told to look for the creature.
  TimePeriodInGeo GetTimePeriodInGeo() const;
};

struct BucketWeight : Record, IBucketWeight {
  DataLink<CreatureStaticData> Dino;
  DayWeights Weights;

  BucketWeight() = default;
  BucketWeight(DataLink<CreatureStaticData> dino, const DayWeights& weights)
      : Dino(std::move(dino)), Weights(weights) {}

  bool IsValid(const std::string&) const override { return true; }
  Ptr<CreatureStaticData> GetDino() const override { return Dino.GetNoWarning(); }
  DayWeights GetWeights() const override { return Weights; }

  void Describe(Fields& fields) override;
};

}  // namespace Zal
