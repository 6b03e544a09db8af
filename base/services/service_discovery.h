// Chooses among the declared services of all modules those that this build runs with.
#pragma once
#include <optional>
#include <vector>

#include "base/services/service.h"

namespace Orvex {

// A service to make, and a type under which it is known; without one it can't be looked up. A service that is
// known under several types has a definition for each, and is still made once.
struct ServiceDefinition {
  const ServiceImplementation* Implementation;
  std::optional<ServiceInterface> Interface;
};

struct ServiceDiscovery {
  // For each type the wanted service of the highest priority; services without a type first, then by the
  // type's name. Throws InvalidOperation when two services tie at the top.
  static std::vector<ServiceDefinition> GetServiceDefinitions(const std::vector<ServiceModule>& modules);
};

}  // namespace Orvex
