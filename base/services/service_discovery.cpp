/*
 * Picks one service for each type in two steps. First the wanted declarations are flattened into
 * candidates, one for each type, and sorted by type name with the highest priority in front. Then
 * a single walk keeps the first candidate of each type, and needs to compare only with the last
 * one kept because the sort has put rivals side by side.
 */
#include "base/services/service_discovery.h"

#include <algorithm>
#include <cxxabi.h>
#include <tuple>

#include "base/values/text.h"
#include "engine/core/error.h"

namespace Orvex {

namespace {

struct Candidate {
  ServiceDefinition Definition;
  std::string InterfaceName;
  std::string ImplementationName;

  // The negated priority puts the higher first: of 1 and 0, -1 sorts before 0. Names are compared
  // because the order of type_index may differ between runs.
  bool operator<(const Candidate& other) const {
    return std::forward_as_tuple(InterfaceName, -Priority(), ImplementationName) <
           std::forward_as_tuple(other.InterfaceName, -other.Priority(), other.ImplementationName);
  }
  // Wider than the stored priority, so that negating the lowest int32_t can't overflow.
  int64_t Priority() const { return Definition.Interface ? Definition.Interface->Priority : 0; }
};

std::string FullName(std::type_index type) {
  // The demangler allocates with malloc, hence free. It answers null for a name it can't read, and
  // the raw name serves instead.
  const std::unique_ptr<char, decltype(&free)> name(
      abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), &free);
  return name ? name.get() : type.name();
}

std::vector<Candidate> Candidates(const std::vector<ServiceModule>& modules) {
  std::vector<Candidate> candidates;
  for (const ServiceModule& module : modules) {
    for (const ServiceDeclaration& service : module) {
      if (service.IsWanted && !service.IsWanted()) continue;
      const std::string name = FullName(service.Implementation->Type);
      if (service.Interfaces.empty())
        candidates.push_back({{service.Implementation, std::nullopt}, "", name});
      for (const ServiceInterface& known : service.Interfaces) {
        candidates.push_back({{service.Implementation, known}, FullName(known.Type), name});
      }
    }
  }
  std::stable_sort(candidates.begin(), candidates.end());
  return candidates;
}

}  // namespace

std::vector<ServiceDefinition> ServiceDiscovery::GetServiceDefinitions(
    const std::vector<ServiceModule>& modules) {
  std::vector<ServiceDefinition> chosen;
  for (const Candidate& candidate : Candidates(modules)) {
    const auto& interface = candidate.Definition.Interface;
    const ServiceDefinition* best = chosen.empty() ? nullptr : &chosen.back();
    // Definitions without a type are never rivals, so all are kept.
    if (!interface || !best || !best->Interface || best->Interface->Type != interface->Type) {
      // Later candidates are measured against this one only. With priorities 1, 0 and 0 the first
      // is kept and the two zeros are dropped without a clash; with 1 and 1 the second throws.
      chosen.push_back(candidate.Definition);
    } else if (best->Interface->Priority == interface->Priority) {
      throw Engine::InvalidOperation(Format(
          "Duplicate implementations of interface \"{0}\" with same priority {1} (\"{2}\" and \"{3}\").",
          Engine::ReadableTypeName(interface->Type.name()), interface->Priority,
          Engine::ReadableTypeName(best->Implementation->Type.name()),
          Engine::ReadableTypeName(candidate.Definition.Implementation->Type.name())));
    }
  }
  return chosen;
}

}  // namespace Orvex
