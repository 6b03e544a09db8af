#include "map/world/spawns/raid_density_processor.h"

#include "base/geo/geo_cell.h"
#include "map/geo/geoloc_utils.h"
#include "map/geo/seeded_shuffle.h"

namespace Zal {

void RaidDensityProcessor::OnVisitLeafCell(uint64_t leafId) {
  const uint64_t parent = GeolocUtils::ParentId(leafId, _parentLevel);
  if (!_visitedParents.insert(parent).second) return;
  const uint32_t seed = uint32_t(GeolocUtils::LongIdToInt(parent)) + uint32_t(GeolocUtils::GetTodaySeed());
  Orvex::SeededRandom random(static_cast<int32_t>(seed));
  Raids raids = _raids;
  Shuffle(raids, random);
  Spread(parent, raids, random);
}

// Hands the raids to the cell's quarters in turn, and so on down to the leaves.
void RaidDensityProcessor::Spread(uint64_t cellId, const Raids& raids, Orvex::SeededRandom& random) {
  const Orvex::GeoCell cell(cellId);
  if (raids.empty() || !cell.IsValid()) return;
  if (cell.Level() >= _leafLevel) {
    _leafsWithRaid[cellId] = raids[static_cast<size_t>(random.Next(0, static_cast<int32_t>(raids.size())))];
    return;
  }
  constexpr int QUARTERS = 4;
  Raids quarters[QUARTERS];
  auto turn = static_cast<size_t>(random.Next(0, QUARTERS));
  for (const auto& raid : raids) {
    quarters[turn].push_back(raid);
    turn = (turn + 1) % QUARTERS;
  }
  for (int i = 0; i < QUARTERS; i++) Spread(cell.Quarter(i).Id(), quarters[i], random);
}

const DataLink<RaidData>* RaidDensityProcessor::GetRaid(uint64_t leafId) const {
  const auto found = _leafsWithRaid.find(leafId);
  return found == _leafsWithRaid.end() ? nullptr : &found->second;
}

}  // namespace Zal
