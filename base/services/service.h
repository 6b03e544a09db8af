// How a module declares its services: a list in the .cpp of one function, which the application's start joins
// with those of the other modules.
//
//   ServiceModule SessionServices() {
//     return {
//         Service<GameServer, IRequests, OptionalService<IMonitor>>().As<IGameServer>(),
//         Service<NetworkTime>().As<INetworkTime>().As<INetworkTimeUpdater>(),   // one object, known as both
//         Service<PhoneStorage>().As<IStorage>().When(IsPhone),
//         Service<CrashReporter, IStorage>(),                                    // made, but not looked up
//     };
//   }
//
// A service's constructor takes a Ptr for each type listed behind the service, in that order:
//   GameServer(Ptr<IRequests> requests, Ptr<IMonitor> monitor);                  // the monitor may be none
#pragma once
#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "base/services/service_provider.h"

namespace Orvex {

// Marks what a service can do without.
template <class T>
struct OptionalService;

struct ServiceDependency {
  std::type_index Type;
  bool IsOptional;
};

// A newly made service, and what the container needs of it.
struct ServiceInstance {
  std::shared_ptr<void> Object;
  Engine::Ptr<ITickable> Tickable;
  Engine::Ptr<IDisposable> Disposable;
};

// A class that the container can make. There is one of these per class and list of dependencies.
struct ServiceImplementation {
  std::type_index Type;
  std::vector<ServiceDependency> Dependencies;
  // Takes an object for each dependency, each exactly of the type that was asked for.
  ServiceInstance (*Make)(std::span<const std::shared_ptr<void>> dependencies);
};

// A type under which a service is known.
struct ServiceInterface {
  std::type_index Type;
  int32_t Priority;
  std::shared_ptr<void> (*Convert)(const std::shared_ptr<void>& implementation);
};

struct ServiceDeclaration {
  const ServiceImplementation* Implementation;
  std::vector<ServiceInterface> Interfaces;
  // Whether the service takes part at all; asked when the services are gathered.
  bool (*IsWanted)() = nullptr;
};
using ServiceModule = std::vector<ServiceDeclaration>;

template <class T>
struct ServiceArgument {
  using Type = T;
  static constexpr bool IS_OPTIONAL = false;
};
template <class T>
struct ServiceArgument<OptionalService<T>> {
  using Type = T;
  static constexpr bool IS_OPTIONAL = true;
};

template <class Class, class... Dependencies>
class Service : public ServiceDeclaration {
 public:
  Service() : ServiceDeclaration{&Made(), {}} {}

  // Of several services that are known as the same type, ServiceDiscovery takes the one of the highest priority.
  template <class Interface>
  Service&& As(int32_t priority = 0) && {
    static_assert(std::is_convertible_v<Class*, Interface*>, "the service isn't what it is to be known as");
    Interfaces.push_back(
        {typeid(Interface), priority, [](const std::shared_ptr<void>& object) -> std::shared_ptr<void> {
           return std::shared_ptr<Interface>(std::static_pointer_cast<Class>(object));
         }});
    return std::move(*this);
  }
  // Known as the class that it is.
  Service&& AsItself() && { return std::move(*this).template As<Class>(); }
  Service&& When(bool (*isWanted)()) && {
    IsWanted = isWanted;
    return std::move(*this);
  }

 private:
  static const ServiceImplementation& Made() {
    static const ServiceImplementation IMPLEMENTATION{
        typeid(Class),
        {ServiceDependency{typeid(typename ServiceArgument<Dependencies>::Type),
                           ServiceArgument<Dependencies>::IS_OPTIONAL}...},
        [](std::span<const std::shared_ptr<void>> dependencies) {
          return Make(dependencies, std::index_sequence_for<Dependencies...>());
        }};
    return IMPLEMENTATION;
  }

  template <size_t... INDEX>
  static ServiceInstance Make([[maybe_unused]] std::span<const std::shared_ptr<void>> dependencies,
                              std::index_sequence<INDEX...>) {
    const auto object = std::make_shared<Class>(Engine::Ptr<typename ServiceArgument<Dependencies>::Type>(
        std::static_pointer_cast<typename ServiceArgument<Dependencies>::Type>(dependencies[INDEX]))...);
    ServiceInstance made{object, nullptr, nullptr};
    if constexpr (std::is_convertible_v<Class*, ITickable*>)
      made.Tickable = std::shared_ptr<ITickable>(object);
    if constexpr (std::is_convertible_v<Class*, IDisposable*>)
      made.Disposable = std::shared_ptr<IDisposable>(object);
    return made;
  }
};

}  // namespace Orvex
