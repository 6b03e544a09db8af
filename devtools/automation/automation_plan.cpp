/*
 * Turns the text of a scenario into a plan, line by line. Interval and Timeout set numbers of the
 * plan, and other lines become steps in their order.
 */
#include "devtools/automation/automation_plan.h"

#include <algorithm>

#include "base/values/numbers.h"
#include "base/values/text.h"
#include "base/values/units_of_time.h"
#include "engine/core/error.h"

namespace Zal {

namespace {

// Allows 0 up to a whole day, which also makes sure that the number fits the int32_t.
int32_t SecondsOf(const AutomationStep& line) {
  const auto seconds = Orvex::ParseInteger(line.Command);
  if (!seconds || *seconds < 0 || *seconds > Orvex::SECONDS_PER_DAY)
    throw Engine::FormatError(line.AutomationId + " needs a number of seconds, not \"" + line.Command +
                              "\".");
  return static_cast<int32_t>(*seconds);
}

}  // namespace

AutomationPlan AutomationPlan::Parse(std::string_view text) {
  AutomationPlan plan;
  for (const std::string& whole : Orvex::Split(text, '\n')) {
    // A # ends the line wherever it stands. Without one, find gives npos and substr keeps
    // everything.
    const std::string_view line = Orvex::Trim(std::string_view(whole).substr(0, whole.find('#')));
    if (line.empty()) continue;
    const size_t end = std::min(line.find(' '), line.size());
    // "Tap Shop _buyButton" becomes "Tap" and "Shop _buyButton"; a single word gets an empty
    // Command.
    AutomationStep step{std::string(line.substr(0, end)), std::string(Orvex::Trim(line.substr(end)))};
    if (step.AutomationId == "Interval") {
      // Holds for the whole plan wherever the line stands, and a later one replaces it.
      plan.StepIntervalSeconds = SecondsOf(step);
    } else if (step.AutomationId == "Timeout") {
      plan.StepTimeoutSeconds = SecondsOf(step);
    } else {
      plan.Steps.push_back(std::move(step));
    }
  }
  return plan;
}

}  // namespace Zal
