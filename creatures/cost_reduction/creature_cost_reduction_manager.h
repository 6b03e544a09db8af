// What a running live event takes off the prices of creatures: of their next levels, and of fusing them. The
// server's prices follow the same event. There once, and in every scene; main thread only.
#pragma once
#include <string>
#include <vector>

#include "core/singleton/component_singleton.h"
#include "data/records/events/creature_events.h"
#include "engine/core/event.h"

namespace Zal {

class CreatureCostReductionManager : public ComponentSingleton<CreatureCostReductionManager> {
 public:
  // What a banner says of an event.
  struct DiscountStats {
    int32_t HighestDiscount = 0;                  // in percent
    std::vector<std::string> DiscountedRarities;  // in the player's language
    bool IsValid() const { return HighestDiscount > 0 && !DiscountedRarities.empty(); }
  };

  // Raised when such an event is fetched, begins or ends, and at the first-time tutorial's end, with what applies from then on.
  Engine::Event<const DiscountStats&> OnCreatureCostReductionUpdate;

  // The event that applies, or none.
  static Ptr<CreatureCostReductionEvent> GetEvent();
  static DiscountStats GetDiscountStats(const Ptr<CreatureCostReductionEvent>& event);
  // What applies to the player: nothing before the first-time tutorial is complete.
  static DiscountStats GetUpdate();
  static std::string GetLocalisedString(const DiscountStats& stats);
  // None for a species that costs as much as ever, and before the first-time tutorial is complete.
  static Ptr<CreatureCostReductionObject> GetReduction(const CreatureStaticData& species);

 private:
  void OnCreated() override;
};

}  // namespace Zal
