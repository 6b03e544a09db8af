#include "core/setup/setup.h"

#include <vector>

namespace Zal {

namespace {

// Made by the first setup, since no order holds among the constants of different files.
std::vector<Setup::Function>& AllSetups() {
  static std::vector<Setup::Function> setups;
  return setups;
}

}  // namespace

Setup::Setup(Function define) { AllSetups().push_back(define); }

void Setup::RunAll(Engine::World& world) {
  for (const Function define : AllSetups()) define(world);
}

}  // namespace Zal
