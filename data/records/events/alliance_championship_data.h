// How many points an alliance needs for each tier of a championship.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct AllianceChampionshipData : Record {
  std::vector<int64_t> TierBracketList;  // the lowest tier first

  const std::vector<int64_t>& GetTierBracketList() const { return TierBracketList; }
  // -1 below the first tier.
  int32_t GetTierIndex(int64_t points) const;
  // The last tier stays the last one.
  int32_t GetNextTierIndex(int32_t tierIndex) const;
  // How many points the tier after the present one needs, and how much of the way there is done: all of it in the last tier.
  int64_t GetPointsOfNextTier(int64_t points) const;
  float GetShareOfNextTier(int64_t points) const;
  // Each tier needs more points than the one before.
  bool IsValid(const std::string& errorPrefix) const;

  void Describe(Fields& fields) override;
};
using AllianceChampionshipDataWrapper = AuthoredObjectWrapper<AllianceChampionshipData>;

}  // namespace Zal
