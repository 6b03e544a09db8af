/*
 * Reads the sanctuary settings and answers questions about room and growth. Lookups of enclosures
 * and slots all rest on the same bounds check, so an index outside the lists gives 0 or null.
 * Levels are derived from one list of point thresholds, in which entry 0 opens level 2; progress
 * within a level builds on that.
 */
#include "data/records/map/sanctuary_config.h"

#include <algorithm>

#include "data/framework/running_game.h"
#include "data/records/map/map_object_override.h"

namespace Zal {

void SanctuarySlotConfig::Describe(Fields& fields) {
  fields("slv", LevelUnlock);
  fields("sid", IsDPG);
}

void SanctuaryEclosureConfig::Describe(Fields& fields) { fields("ses", Slots); }

void SanctuaryConfig::Describe(Fields& fields) {
  fields("isc", IsSanctuaryActive);
  fields("op", MapAsset);
  fields("po", MapAssetOverride);
  fields("sat", SanctuaryActiveDurationSecond);
  fields("dmt", DinoMaxTimeToStaySecond);
  fields("stc", MaxSanctuaryPerCell);
  fields("szl", SanctuaryCellLevel);
  fields("spc", SanctuaryPointsCoef);
  fields("sebr", SanctuaryEndOfDurationCoef);
  fields("sel", Enclosures);
  fields("evs", EnvironementSceneName);
  fields("evn", EnclosureScenesName);
  fields("rst", ReamingSecondToDisplayTimer);
  fields("sctd", SecurityCamTimerDuration);
  fields("cbct", CaringButtonCooldownTimerDuration);
  fields("sse", SharingIsEnabled);
  fields("rsl", RefreshSharingList);
  fields("rsf", RetrySharingFailed);
  fields("sdur", SharingDuration);
  fields("slim", MaxSharingLimit);
  fields("rtim", CloseToExpireTimer);
  fields("sls", LocalSharing);
  fields("srs", RemoteSharing);
  fields("dvfxdl", DinoVfxDataList);
}

int32_t SanctuaryConfig::GetEnclosureDinoCapacity(int32_t enclosureIndex) const {
  if (enclosureIndex < 0 || enclosureIndex >= GetEnclosuresCount()) return 0;
  return static_cast<int32_t>(Enclosures[static_cast<size_t>(enclosureIndex)].Slots.size());
}

int32_t SanctuaryConfig::GetTotalCapacity() const {
  int32_t capacity = 0;
  for (int32_t i = 0; i < GetEnclosuresCount(); i++) capacity += GetEnclosureDinoCapacity(i);
  return capacity;
}

const SanctuarySlotConfig* SanctuaryConfig::FindSlot(int32_t enclosureIndex, int32_t slotIndex) const {
  // The capacity of an enclosure that doesn't exist is 0, so this one test covers both indexes.
  if (slotIndex < 0 || slotIndex >= GetEnclosureDinoCapacity(enclosureIndex)) return nullptr;
  // Points into the lists themselves, so it holds only until they are changed.
  return &Enclosures[static_cast<size_t>(enclosureIndex)].Slots[static_cast<size_t>(slotIndex)];
}

void SanctuaryLevelConfig::Describe(Fields& fields) {
  fields("slc", LevelPoints);
  fields("pll", PlayerLevel);
}

int32_t SanctuaryLevelConfig::GetLevelFromPoints(int64_t points) const {
  // Searched from the top, so the highest threshold reached decides. With thresholds 100 and 300,
  // 99 points give level 1, 100 give level 2 and 300 give level 3.
  for (size_t i = LevelPoints.size(); i > 0; i--) {
    if (LevelPoints[i - 1] <= points) return static_cast<int32_t>(i) + 1;
  }
  return 1;
}

int64_t SanctuaryLevelConfig::GetRequiredPointsForLevel(int32_t level) const {
  // With thresholds 100 and 300, level 1 gives 300 and level 2 is already past the end, which
  // gives 0.
  const bool isListed = level >= 1 && static_cast<size_t>(level) < LevelPoints.size();
  return isListed ? LevelPoints[static_cast<size_t>(level)] : 0;
}

float SanctuaryLevelConfig::GetPercentProgressionFromPoint(int64_t points) const {
  if (LevelPoints.empty()) return 0;
  const auto level = static_cast<size_t>(GetLevelFromPoints(points));
  // At the highest level there is no next threshold to read, so progress counts as complete.
  if (level > LevelPoints.size()) return 1;
  // Level 1 has no entry of its own and starts at 0. With thresholds 100 and 300, 200 points are
  // level 2 and run from 100 to 300, which gives 0.5.
  const int64_t start = level >= 2 ? LevelPoints[level - 2] : 0;
  const int64_t end = LevelPoints[level - 1];
  return end > start ? float(points - start) / float(end - start) : 1;
}

int64_t SanctuaryLevelConfig::GetAllowedCreatureCountByPlayerLevel() const {
  if (PlayerLevel.empty()) return 0;
  const auto index = static_cast<size_t>(RunningGame::Current().PlayerLevel()) - 1;
  // With three entries, player levels 3 and 40 both get the third.
  return index < PlayerLevel.size() ? PlayerLevel[index] : PlayerLevel.back();
}

}  // namespace Zal
