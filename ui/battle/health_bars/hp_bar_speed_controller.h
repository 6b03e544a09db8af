// Tells the health bars of a battle of one against one which creature acts first: the faster one, both when nothing
// sets them apart, or the one whose ability comes before all others.
#pragma once
#include <map>
#include <set>

#include "battle/forward.h"
#include "battle/model/speed_bar_trigger.h"
#include "engine/scene/component.h"

namespace Zal {

class HpBarSpeedController : public Engine::Component {
 public:
  enum class SpeedComparatorEnum : int32_t { Invalid = -1, PerfectlyEqual, Unit1Faster, Unit2Faster };
  // Equal speeds are decided by the level, and then by the rarity.
  static SpeedComparatorEnum AreUnitSpeedEqual(const SpeedValueCause& first, const SpeedValueCause& second);

 private:
  void OnEnabled() override;

  void OnUnitSpeedChanged(std::vector<Engine::Ptr<SpeedValueCause>> speeds);
  void OnUnitSpeedPriority(int32_t unitId);
  void ShowAgain();
  // Once for each change; who comes first has been faster all along.
  void TellOfFaster(int32_t unitId);

  std::map<int32_t, SpeedBarTrigger> _unitsBanner;  // what each bar shows
  int32_t _fastest = 0;                             // or nobody
  std::set<int32_t> _priorityUnitIds;               // that have shown it in this turn
};

}  // namespace Zal
