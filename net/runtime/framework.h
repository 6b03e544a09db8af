// The networking framework: every service that its modules declare, made once in the order of their needs,
// ticked each frame, and ended in the reverse order. Main thread only.
#pragma once
#include "base/services/master_service_provider.h"
#include "engine/tasks/task.h"
#include "net/runtime/cache_handler.h"

namespace OrvexNet {

class SceneObjectManager;

// What one module adds.
struct FrameworkModule {
  Orvex::ServiceModule Services;
  CacheModule Caching;
};

// Whoever starts the framework may supply one, to tick it by himself.
struct HostInformation {
  bool AutoTick = true;
};

// For services that need others once all are made. Constructors get what they need as arguments: until the
// framework has started, look-ups answer none.
class ServiceAccessor : public Orvex::IServiceProvider {
 public:
  // Fails when the start does.
  Engine::Task<> WhenReady() const { return _ready.GetTask(); }

 protected:
  std::shared_ptr<void> Find(std::type_index type) const override;

 private:
  friend struct Initializer;
  Engine::WeakPtr<Orvex::IServiceProvider> _provider;
  Engine::TaskSource<> _ready;
};

class Framework : public Orvex::IServiceProvider, public Orvex::ITickable, public Orvex::IDisposable {
 public:
  Framework(Engine::Ptr<SceneObjectManager> host, Engine::Ptr<Orvex::MasterServiceProvider> provider,
            const HostInformation& information);
  ~Framework() override;

  // Does nothing when the engine ticks the framework.
  void Tick(Orvex::TimeSpan elapsed) override;
  // Ends all services. Happens at the latest when this object goes, or the world.
  void Dispose() override;

 protected:
  std::shared_ptr<void> Find(std::type_index type) const override;

 private:
  Engine::Ptr<SceneObjectManager> _host;
  Engine::Ptr<Orvex::MasterServiceProvider> _provider;
  const bool _tickable;
};

struct Initializer {
  // Starts the framework. The parent, which may be none, is asked for what the modules don't provide. When a
  // service can't be made, those made before it are ended, and the failure is thrown.
  static Engine::Ptr<Framework> Initialize(const std::vector<FrameworkModule>& modules,
                                           const Engine::Ptr<Orvex::IServiceProvider>& parent = nullptr);
  // The one that was started while there was none, until it is disposed; else none.
  static Engine::Ptr<Framework> CurrentFramework();
};

// Finds services of the current framework for code that isn't a service itself.
struct Provider {
  // Throws InvalidOperation when there is no framework or no such service.
  template <class T>
  static Engine::Ptr<T> Resolve() {
    return std::static_pointer_cast<T>(Resolve(typeid(T)));
  }
  static std::shared_ptr<void> Resolve(std::type_index type);
};

}  // namespace OrvexNet
