// What a scenario that plays the game tells of it: line by line while it runs, and at its end whether all went well. Mistakes
// that the game or its backend logs while this lives count as well, on any thread.
#pragma once
#include <atomic>

#include "engine/device/device.h"

namespace Zal {

class ScenarioReport {
 public:
  ScenarioReport();
  ~ScenarioReport();

  // Prints what it has told since the last time. Answers whether it is over.
  static bool Print(Engine::TestLab& laboratory);
  // Answers the exit code of the process.
  int Conclude(const Engine::TestLab& laboratory) const;

 private:
  std::atomic<int> _mistakes = 0;
};

}  // namespace Zal
