/*
 * Holds a finished set of services and answers for them by type, turning to the parent for the
 * rest. The factory turns the wanted declarations into definitions, has the injector make them all
 * and hands the result to a new provider. Lookup, ticking and both ways of ending work on the same
 * set, which is empty after disposal.
 */
#include "base/services/master_service_provider.h"

#include "engine/core/log.h"

namespace Orvex {

MasterServiceProvider::MasterServiceProvider(Engine::Ptr<IServiceProvider> parent,
                                             InstantiatedServices services)
    : DelegatingServiceProvider(std::move(parent)), _services(std::move(services)) {}

MasterServiceProvider::~MasterServiceProvider() {
  // A destructor can't let an exception out, so the failure is logged. After an explicit Dispose
  // the set is empty, and nothing ends twice.
  if (const std::exception_ptr failure = _services.Dispose()) {
    Engine::LogError("Orvex.Services", Engine::Describe(failure));
  }
}

void MasterServiceProvider::Tick(TimeSpan elapsed) {
  // A service may end the provider.
  for (size_t i = 0; i < _services.InOrderOfCreation.size(); i++) {
    // This reference keeps the service alive through its own Tick, even if that call empties the
    // list. The size is read anew on each turn, so the loop then stops.
    const Engine::Ptr<ITickable> tickable = _services.InOrderOfCreation[i].Tickable;
    if (tickable) tickable->Tick(elapsed);
  }
}

void MasterServiceProvider::Dispose() {
  // Emptied before anything ends, so a service that looks something up or disposes the provider
  // again meanwhile finds no half-ended services.
  InstantiatedServices ending = std::exchange(_services, {});
  if (const std::exception_ptr failure = ending.Dispose()) std::rethrow_exception(failure);
}

std::shared_ptr<void> MasterServiceProvider::Find(std::type_index type) const {
  const auto service = _services.ByInterface.find(type);
  return service != _services.ByInterface.end() ? service->second : DelegatingServiceProvider::Find(type);
}

namespace {

// Doesn't keep the provider alive: the provider keeps it.
class Accessor : public IServiceProvider {
 public:
  Engine::WeakPtr<IServiceProvider> Provider;

 protected:
  std::shared_ptr<void> Find(std::type_index type) const override {
    const Engine::Ptr<IServiceProvider> provider = Provider.Lock();
    return provider ? provider->GetService(type) : nullptr;
  }
};

}  // namespace

Engine::Ptr<MasterServiceProvider> ServiceProviderFactory::Make(ServiceModule services,
                                                                const Engine::Ptr<IServiceProvider>& parent) {
  services.push_back(Service<Accessor>().As<IServiceProvider>());
  std::vector<ServiceDefinition> definitions;
  for (const ServiceDeclaration& service : services) {
    // Priorities play no part here: each wanted declaration passes on all its types.
    if (service.IsWanted && !service.IsWanted()) continue;
    if (service.Interfaces.empty()) definitions.push_back({service.Implementation, std::nullopt});
    for (const ServiceInterface& known : service.Interfaces)
      definitions.push_back({service.Implementation, known});
  }
  const auto provider = Engine::New<MasterServiceProvider>(
      parent, Injector::Instantiate(Injector::CreateDescriptors(definitions, parent)));
  // The accessor had to exist before the provider that holds it. Until this line its reference is
  // empty and its lookups answer none.
  static_cast<Accessor&>(*provider->GetService<IServiceProvider>()).Provider = provider;
  return provider;
}

}  // namespace Orvex
