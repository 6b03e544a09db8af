// Makes services, each once, after those that its constructor needs.
#pragma once
#include <optional>
#include <unordered_map>
#include <vector>

#include "base/services/service_discovery.h"
#include "engine/core/error.h"

namespace Orvex {

// A service can't be made; says which and why.
class InjectionException : public Engine::Error {
 public:
  // The format's {0} is the interface's name, {1} the implementation's.
  InjectionException(std::string_view format, std::optional<std::type_index> interface,
                     std::optional<std::type_index> implementation, std::exception_ptr cause = nullptr);
  const std::optional<std::type_index> Interface;
  const std::optional<std::type_index> Implementation;
};

struct InstantiatedServices {
  std::unordered_map<std::type_index, std::shared_ptr<void>> ByInterface;
  std::vector<ServiceInstance> InOrderOfCreation;

  // Ends the services, the latest first; a failing one doesn't keep the others from it. Answers the first
  // failure.
  std::exception_ptr Dispose();
};

class Injector {
 public:
  class Instance;
  struct Descriptor {
    std::optional<ServiceInterface> Interface;
    std::shared_ptr<Instance> Made;
  };

  // One for each definition. Finds out who supplies each dependency: another definition, else the parent,
  // which may be none. Makes nothing yet, and may run on any thread.
  static std::vector<Descriptor> CreateDescriptors(const std::vector<ServiceDefinition>& services,
                                                   const Engine::Ptr<IServiceProvider>& parent);

  // Makes everything on the calling thread. When one service fails, those made before it are disposed.
  static InstantiatedServices Instantiate(const std::vector<Descriptor>& descriptors);
};

}  // namespace Orvex
