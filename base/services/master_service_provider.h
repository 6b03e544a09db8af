// Keeps the services that were made together: looks them up, ticks them, and ends them in the reverse order
// of their creation, at the latest with itself.
#pragma once
#include "base/services/injector.h"

namespace Orvex {

class MasterServiceProvider : public DelegatingServiceProvider, public ITickable, public IDisposable {
 public:
  // The parent, which may be none, is asked for what these services don't provide.
  MasterServiceProvider(Engine::Ptr<IServiceProvider> parent, InstantiatedServices services);
  ~MasterServiceProvider() override;

  // Ticks in the order of creation. A failure ends the pass.
  void Tick(TimeSpan elapsed) override;
  // Afterwards only the parent is asked. Every service is disposed, and the first failure thrown.
  void Dispose() override;

 protected:
  std::shared_ptr<void> Find(std::type_index type) const override;

 private:
  InstantiatedServices _services;
};

struct ServiceProviderFactory {
  // Makes the services of one list at once. Those that ask for an IServiceProvider get one that answers with
  // the new provider as soon as all constructors have run.
  static Engine::Ptr<MasterServiceProvider> Make(ServiceModule services,
                                                 const Engine::Ptr<IServiceProvider>& parent);
};

}  // namespace Orvex
