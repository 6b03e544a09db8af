// The services of the other kits, which stand on the common one and end with it. A kit says once what its service is
// made of, and anybody finds it by its type:
//
//   ScopedService::InitService<MovoService>([](ICommonService& common) {
//     return std::make_shared<MovoService>(common.ApplicationDataPath,
//                                          Engine::World::Current().Get<Engine::Preferences>());
//   });
//   ScopedService::GetService<MovoService>().GetIdentifier();
#pragma once
#include "sdk/common/common_service.h"

namespace Kestova {

// Makes a service when it is first asked for.
template <class T>
using ServiceInjector = std::function<std::shared_ptr<T>(ICommonService&)>;

class ScopedService {
 public:
  // Changes nothing when this kit has begun already.
  template <class T>
  static void InitService(ServiceInjector<T> injector) {
    ICommonService& common = EngineCommonService::Service();
    common._scoped.try_emplace(
        typeid(T), ICommonService::ScopedEntry{[injector, &common] { return injector(common); }, nullptr});
  }

  // Whether this kit has begun.
  template <class T>
  static bool Has() {
    return EngineCommonService::Service()._scoped.contains(typeid(T));
  }

  template <class T>
  static T& GetService() {
    auto& services = EngineCommonService::Service()._scoped;
    const auto found = services.find(typeid(T));
    if (found == services.end()) {
      throw Engine::InvalidOperation(Engine::ReadableTypeName(typeid(T).name()) +
                                     ".Init() has not yet been called!");
    }
    ICommonService::ScopedEntry& entry = found->second;
    if (!entry.Service) entry.Service = entry.Make();
    return *static_cast<T*>(entry.Service.get());
  }
};

}  // namespace Kestova
