// Plays a scenario in a test laboratory: one step after the other, each awaited. What it does, and every error of the
// game, goes line by line to the laboratory (Engine::TestLab), which also learns how many steps and tests failed,
// and when it is over. Without a scenario it does nothing. There once, and in every scene.
#pragma once
#include <optional>

#include "core/singleton/component_singleton.h"
#include "devtools/automation/automatable.h"
#include "devtools/automation/automation_plan.h"

namespace Zal {

// The scenarios from 0 on; greater numbers are the last one.
enum class AutomationConfiguration { Bootstrap, FeatureCheck, IOTAutomation, CreatureCheck };

class AutomationManager : public ComponentSingleton<AutomationManager> {
 public:
  // For whoever takes part in a scenario and has something to tell.
  static void LogAutomation(const std::string& automationLog);

  // Instead of the authored steps; to be set before the first frame.
  std::optional<AutomationPlan> Plan;

 private:
  void OnCreated() override;
  void OnFirstFrame() override;

  // --- How long the start-up takes
  void StartBootstrapObservation();
  void EndBootstrapObservation(bool success, const std::string& error = {});

  // --- The steps
  void ReadPlan();
  void Summarize() const;
  Engine::Routine Run();
  Engine::Routine CarryOut(AutomationStep step);
  Engine::Routine Wait(std::string seconds);
  void TakePicture(const std::string& name) const;
  void ProcessTest(const std::string& testName);
  Engine::Routine Command(AutomationStep step);
  // Waits for the part to be there; ends without it when that takes too long.
  Engine::Routine FindPart(std::string id);
  // Ends with the errand, or when that takes too long.
  Engine::Routine Await(AutomationStep step, Engine::Routine errand);
  // Something of the scenario went wrong.
  void Fail(const std::string& automationLog) const;

  AutomationConfiguration _automationConfiguration = AutomationConfiguration::Bootstrap;
  const Automatable* _automatable = nullptr;  // of the present step, with its part
  Automatable::Part _part;
  std::optional<double> _bootstrapStartTime;  // while a start-up is being timed
};

}  // namespace Zal
