// The steps of a scenario, as assets/scenarios/ has them: a line each, of who does it and what he is told.
//
//   # The first words may set how long the game rests before each step, and how long a step may take.
//   Interval 1
//   Timeout 60
//   BottomBarController OpenRoster
//   Test NoUnlocalizedStrings
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace Zal {

struct AutomationStep {
  // "Wait", "Test", "Tap", "Picture", or a part of the game. "Cheat" does nothing.
  std::string AutomationId;
  std::string Command;
};

struct AutomationPlan {
  int32_t StepIntervalSeconds = 5;
  int32_t StepTimeoutSeconds = 120;
  std::vector<AutomationStep> Steps;

  // Throws FormatError for a number that is none.
  static AutomationPlan Parse(std::string_view text);
};

}  // namespace Zal
