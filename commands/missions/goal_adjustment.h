// How developers change what a player has done for a goal: the words in which their commands say it. Without one of them, the
// goal has the amount that stands beside.
#pragma once

namespace Zal::GoalAdjustment {

constexpr const char *COMPLETE = "complete", *NEARLY_COMPLETE = "targetMinusOne", *RESET = "reset";

}  // namespace Zal::GoalAdjustment
