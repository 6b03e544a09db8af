/*
 * Names the data fields of the cell settings, checks spawn periods, and picks the settings that
 * fit a cell by its number of places.
 */
#include "data/records/map/cell_prominence.h"

#include "core/logging/log_wrapper.h"

namespace Zal {

void SpawnData::Describe(Fields& fields) {
  fields("csp", SpawnPeriodDuration);
  fields("cdp", DinoAgePercentage);
}

void CellProminenceData::Describe(Fields& fields) {
  fields("min", MinPointAmount);
  fields("max", MaxPointAmount);
  fields("srdp", ShortRangeDinoPercentage);
  fields("minsr", MinShortRangeDinoAmount);
  fields("csq", ActivePointContainingMapObject);
  fields("mra", MaxRaidAmount);
}

void CellProminence::Describe(Fields& fields) {
  fields("cpl", CellProminenceList);
  fields("lrsd", LongRangeSpawnData);
  fields("srsd", ShortRangeSpawnData);
}

// The prefix lets the caller say in the log which data is wrong. A period of 0 is valid.
bool SpawnData::IsValid(const std::string& errorPrefix) const {
  if (SpawnPeriodDuration >= 0) return true;
  LogWrapper::LogError(errorPrefix + " SpawnData: SpawnPeriodDuration is less than 0.");
  return false;
}

// Takes the first band that fits, so order matters where bands overlap. With bands 0 to 5 and 6 to
// 10, a count of 6 gives the second. The pointer leads into CellProminenceList and holds only
// while that list is unchanged.
const CellProminenceData* CellProminence::GetProminenceDataByPlayableLocationsCount(
    int32_t playableLocationsCount) const {
  for (const CellProminenceData& band : CellProminenceList) {
    if (band.MinPointAmount <= playableLocationsCount && playableLocationsCount <= band.MaxPointAmount) {
      return &band;
    }
  }
  LogWrapper::LogErrorFormat(
      "CellProminence.GetProminenceDataByPlayableLocationsCount - No entry with suitable range found for "
      "given amount: {0} - Will return last entry as a fallback",
      playableLocationsCount);
  // The check comes first because back() must not be called on an empty list.
  return CellProminenceList.empty() ? nullptr : &CellProminenceList.back();
}

}  // namespace Zal
