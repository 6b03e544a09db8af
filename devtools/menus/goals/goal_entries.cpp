#include "devtools/menus/goals/goal_entries.h"

#include <algorithm>

namespace Zal {

void ListProgress(DebugMenu& menu, const RequirementData& asked, const OrvexNet::GameServerMap& progress,
                  const std::function<void(const std::string& adjustment, int64_t amount)>& change) {
  const int64_t target = asked.GetTargetAmount(), tenth = std::max<int64_t>(target / 10, 1);
  menu.Value("Counted", asked.GetProgressStringRepresentation(progress));
  menu.Value("Target", std::to_string(target));
  const auto set = [target, change](int64_t amount) {
    if (amount < target) {
      change("", std::max<int64_t>(amount, 0));
    } else {
      change(GoalAdjustment::COMPLETE, target);
    }
  };
  menu.Number("Progress", asked.GetCurrentAmount(progress), set,
              tenth > 1 ? std::vector{-tenth, int64_t{-1}, int64_t{1}, tenth} : std::vector<int64_t>{-1, 1});
  menu.Buttons({{"Complete", [=] { change(GoalAdjustment::COMPLETE, target); }},
                {"Nearly complete", [=] { change(GoalAdjustment::NEARLY_COMPLETE, target - 1); }},
                {"Reset", [=] { change(GoalAdjustment::RESET, 0); }}});
}

}  // namespace Zal
