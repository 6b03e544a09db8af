// The growth guide, which leads new players through their first days: whether they have it, and how far they are. Fetches the
// next day when it begins; its badge follows what can be collected.
#pragma once
#include "core/singleton/component_singleton.h"
#include "data/records/features/growth_guide_data.h"
#include "session/time/network_timer.h"

namespace Zal {

class GrowthGuideManager : public ComponentSingleton<GrowthGuideManager> {
 public:
  // The player has it, and something is left to do or to collect, if only on a later day.
  static bool IsOpen();
  static bool IsSwitchedOff();
  static std::string TrackGuid();
  // None without a guide.
  static Ptr<GGTrackData> Track();
  // None before the player has it.
  static GrowthGuideTrackSave* TrackSave();
  static bool IsComplete();
  // At least one, ever.
  static bool HasCollectedMission();

  // What the server has told takes the place of what the player has: EventDelegate::GrowthGuideSaveUpdatedEvent. An answer
  // without a save changes nothing.
  static void Replace(const std::optional<GrowthGuideSave>& save);

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void Refresh();

  std::optional<NetworkTimer> _untilNextDay;
};

}  // namespace Zal
