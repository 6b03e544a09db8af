// Spreads a day's raids evenly over the map, the same way for all players. Main thread only.
#pragma once
#include <set>
#include <unordered_map>

#include "base/values/seeded_random.h"
#include "data/records/map/raid_schedule.h"

namespace Zal {

class RaidDensityProcessor {
 public:
  using Raids = std::vector<DataLink<RaidData>>;

  // Each cell of the parent's level gets all raids, if it has as many cells of the leaves' level.
  RaidDensityProcessor(int32_t parentLevel, int32_t leafLevel, Raids raids)
      : _parentLevel(parentLevel), _leafLevel(leafLevel), _raids(std::move(raids)) {}

  // To be called for each leaf before it is asked for its raid.
  void OnVisitLeafCell(uint64_t leafId);
  // None for a cell without a raid.
  const DataLink<RaidData>* GetRaid(uint64_t leafId) const;

 private:
  void Spread(uint64_t cellId, const Raids& raids, Orvex::SeededRandom& random);

  int32_t _parentLevel, _leafLevel;
  Raids _raids;
  std::set<uint64_t> _visitedParents;
  std::unordered_map<uint64_t, DataLink<RaidData>> _leafsWithRaid;
};

}  // namespace Zal
