#include "app/scenario_report.h"

#include <cstdio>
#include <utility>

#include "engine/core/log.h"

namespace Zal {

ScenarioReport::ScenarioReport() {
  Engine::SetMistakeHandler([this](std::string_view) { _mistakes++; });
}
ScenarioReport::~ScenarioReport() { Engine::SetMistakeHandler(nullptr); }

bool ScenarioReport::Print(Engine::TestLab& laboratory) {
  for (const std::string& line : std::exchange(laboratory.Results, {})) std::puts(line.c_str());
  std::fflush(stdout);
  return laboratory.IsComplete;
}

int ScenarioReport::Conclude(const Engine::TestLab& laboratory) const {
  const int mistakes = _mistakes;
  if (!laboratory.IsComplete) std::fputs("The scenario didn't come to its end.\n", stderr);
  if (laboratory.Failures > 0)
    std::fprintf(stderr, "%d steps of the scenario failed.\n", laboratory.Failures);
  if (mistakes > 0) std::fprintf(stderr, "%d mistakes were logged.\n", mistakes);
  return laboratory.IsComplete && laboratory.Failures == 0 && mistakes == 0 ? 0 : 1;
}

}  // namespace Zal
