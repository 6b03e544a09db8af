// What only this device knows of the creature tracker, for each account: which slots the map shows, which species the
// player has tracked lately, and which tab he left open. Main thread only.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace Zal {

enum class CreatureTrackerTab : int32_t { None, CreatureTracker, ExpeditionDrone };

struct RecentlyTrackedCreature {
  std::string Species;               // its GUID
  int64_t LastTrackedTimestamp = 0;  // milliseconds since 1970
};

struct CreatureTrackerCache {
  // Slots are visible until somebody says otherwise. Those that there can't be are passed over.
  static constexpr int32_t MAX_SLOTS = 16;
  static bool IsSlotVisible(int32_t slotIndex);
  static void SetSlotVisibility(int32_t slotIndex, bool isVisible);

  // In the order in which they were set.
  static std::vector<RecentlyTrackedCreature> GetRecentlyTrackedCreatures();
  static void SetRecentlyTrackedCreatures(const std::vector<RecentlyTrackedCreature>& creatures);

  // Whether the player has been told what the tracker is.
  static bool HasFeatureBeenVisited();
  static void SetFeatureVisited();

  static CreatureTrackerTab GetTab();
  static void SetTab(CreatureTrackerTab tab);
};

}  // namespace Zal
