#include "map/tracker/creature_tracker_cache.h"

#include "core/prefs/local_data_manager.h"
#include "core/prefs/own_key.h"

namespace Zal {

namespace {

constexpr const char *HIDDEN = "CreatureTrackerHiddenSlots", *SPECIES = "CreatureTrackerRecentSpecies",
                     *TIMES = "CreatureTrackerRecentTimes", *VISITED = "CreatureTrackerVisited",
                     *TAB = "CreatureTrackerTab";

LocalDataManager& Data() { return LocalDataManager::Instance(); }

// A bit for each slot.
int32_t BitOf(int32_t slotIndex) {
  return slotIndex >= 0 && slotIndex < CreatureTrackerCache::MAX_SLOTS ? 1 << slotIndex : 0;
}

}  // namespace

bool CreatureTrackerCache::IsSlotVisible(int32_t slotIndex) {
  return (Data().LoadIntEntry(OwnKey(HIDDEN), 0) & BitOf(slotIndex)) == 0;
}

void CreatureTrackerCache::SetSlotVisibility(int32_t slotIndex, bool isVisible) {
  const int32_t hidden = Data().LoadIntEntry(OwnKey(HIDDEN), 0), slot = BitOf(slotIndex);
  const int32_t changed = isVisible ? hidden & ~slot : hidden | slot;
  if (changed != hidden) Data().SaveSingleEntry(OwnKey(HIDDEN), changed);
}

std::vector<RecentlyTrackedCreature> CreatureTrackerCache::GetRecentlyTrackedCreatures() {
  const std::vector<std::string> species = Data().LoadStringListEntry(OwnKey(SPECIES));
  const std::vector<int64_t> times = Data().LoadLongListEntry(OwnKey(TIMES));
  std::vector<RecentlyTrackedCreature> creatures;
  if (species.size() != times.size()) return creatures;
  for (size_t i = 0; i < species.size(); i++) creatures.push_back({species[i], times[i]});
  return creatures;
}

void CreatureTrackerCache::SetRecentlyTrackedCreatures(
    const std::vector<RecentlyTrackedCreature>& creatures) {
  std::vector<std::string> species;
  std::vector<int64_t> times;
  for (const RecentlyTrackedCreature& creature : creatures) {
    species.push_back(creature.Species);
    times.push_back(creature.LastTrackedTimestamp);
  }
  Data().SaveListEntry(OwnKey(SPECIES), species);
  Data().SaveListEntry(OwnKey(TIMES), times);
}

bool CreatureTrackerCache::HasFeatureBeenVisited() { return Data().LoadBoolEntry(OwnKey(VISITED), false); }
void CreatureTrackerCache::SetFeatureVisited() { Data().SaveSingleEntry(OwnKey(VISITED), true); }

CreatureTrackerTab CreatureTrackerCache::GetTab() {
  const int32_t tab =
      Data().LoadIntEntry(OwnKey(TAB), static_cast<int32_t>(CreatureTrackerTab::CreatureTracker));
  const bool isKnown = tab >= 0 && tab <= static_cast<int32_t>(CreatureTrackerTab::ExpeditionDrone);
  return isKnown ? static_cast<CreatureTrackerTab>(tab) : CreatureTrackerTab::CreatureTracker;
}

void CreatureTrackerCache::SetTab(CreatureTrackerTab tab) {
  if (GetTab() != tab) Data().SaveSingleEntry(OwnKey(TAB), static_cast<int32_t>(tab));
}

}  // namespace Zal
