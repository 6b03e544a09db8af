#include "net/runtime/framework.h"

#include "base/values/text.h"
#include "engine/core/log.h"
#include "net/runtime/engine_host.h"

namespace OrvexNet {

namespace {

// Doesn't keep it alive: it belongs to whoever started it.
Engine::WeakPtr<Framework>& Published() {
  static Engine::WeakPtr<Framework> published;
  return published;
}

template <class T>
void Provide(Orvex::InstantiatedServices& services, const Engine::Ptr<T>& service) {
  services.ByInterface[typeid(T)] = service.Shared();
}

// What services can ask for besides each other.
Engine::Ptr<Orvex::IServiceProvider> ProvideOwn(const std::vector<FrameworkModule>& modules,
                                                const Engine::Ptr<ServiceAccessor>& accessor,
                                                const Engine::Ptr<Orvex::IServiceProvider>& parent) {
  std::vector<CacheModule> caching;
  for (const FrameworkModule& module : modules) caching.push_back(module.Caching);

  Orvex::InstantiatedServices own;
  Provide(own, accessor);
  Provide<Orvex::IServiceProvider>(own, accessor);
  Provide(own, Engine::New<CacheDeclarations>(caching));
  Provide(own, Engine::New<SceneObjectManager>());
  if (!parent || !parent->GetService<HostInformation>()) Provide(own, Engine::New<HostInformation>());
  return Engine::New<Orvex::MasterServiceProvider>(parent, std::move(own));
}

Engine::Ptr<Framework> Build(const std::vector<FrameworkModule>& modules,
                             const Engine::Ptr<Orvex::IServiceProvider>& own) {
  std::vector<Orvex::ServiceModule> services;
  for (const FrameworkModule& module : modules) services.push_back(module.Services);

  const auto definitions = Orvex::ServiceDiscovery::GetServiceDefinitions(services);
  const auto provider = Engine::New<Orvex::MasterServiceProvider>(
      own, Orvex::Injector::Instantiate(Orvex::Injector::CreateDescriptors(definitions, own)));
  return Engine::New<Framework>(own->GetService<SceneObjectManager>(), provider,
                                *own->GetService<HostInformation>());
}

}  // namespace

std::shared_ptr<void> ServiceAccessor::Find(std::type_index type) const {
  const Engine::Ptr<Orvex::IServiceProvider> provider = _provider.Lock();
  return provider ? provider->GetService(type) : nullptr;
}

Engine::Ptr<Framework> Initializer::Initialize(const std::vector<FrameworkModule>& modules,
                                               const Engine::Ptr<Orvex::IServiceProvider>& parent) {
  const auto accessor = Engine::New<ServiceAccessor>();
  try {
    Engine::Ptr<Framework> framework = Build(modules, ProvideOwn(modules, accessor, parent));
    if (!CurrentFramework()) Published() = framework;
    accessor->_provider = framework;
    accessor->_ready.SetResult();
    return framework;
  } catch (...) {
    accessor->_ready.SetFailure(std::current_exception());
    throw;
  }
}

Engine::Ptr<Framework> Initializer::CurrentFramework() { return Published().Lock(); }

Framework::Framework(Engine::Ptr<SceneObjectManager> host, Engine::Ptr<Orvex::MasterServiceProvider> provider,
                     const HostInformation& information)
    : _host(std::move(host)), _provider(std::move(provider)), _tickable(!information.AutoTick) {
  if (information.AutoTick) _host->Object().Add<TickComponent>().Tickable = _provider;
  _host->Object().Add<DisposeComponent>().Disposable = _provider;
}

Framework::~Framework() {
  try {
    Dispose();
  } catch (...) {
    Engine::LogError("OrvexNet.Framework", Engine::Describe(std::current_exception()));
  }
}

void Framework::Tick(Orvex::TimeSpan elapsed) {
  if (_tickable && _provider) _provider->Tick(elapsed);
}

void Framework::Dispose() {
  const auto ending = std::exchange(_provider, nullptr);
  if (!ending) return;
  if (Published().Lock().Get() == this) Published() = {};
  // The object goes in any case, and ends what still runs on it.
  const auto host = std::exchange(_host, nullptr);
  try {
    ending->Dispose();
  } catch (...) {
    host->Destroy();
    throw;
  }
  host->Destroy();
}

std::shared_ptr<void> Framework::Find(std::type_index type) const {
  return _provider ? _provider->GetService(type) : nullptr;
}

std::shared_ptr<void> Provider::Resolve(std::type_index type) {
  const Engine::Ptr<Framework> framework = Initializer::CurrentFramework();
  if (!framework) throw Engine::InvalidOperation("There is no current provider.");
  if (std::shared_ptr<void> service = framework->GetService(type)) return service;
  throw Engine::InvalidOperation(
      Orvex::Format("Cannot resolve service \"{0}\".", Engine::ReadableTypeName(type.name())));
}

}  // namespace OrvexNet
