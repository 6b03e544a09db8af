// The game's way to the networking framework: starts it when the client starts, finds its services, and makes
// the objects of the game that need them. On an object of its own, which outlives every scene. Main thread.
#pragma once
#include <vector>

#include "engine/scene/component.h"
#include "net/runtime/configuration.h"
#include "net/runtime/framework.h"

namespace Zal {

class OrvexNetWrapper : public Engine::Component {
 public:
  enum class State : uint8_t { NOT_INITIALIZED, INITIALIZED, DESTROYED };
  static State CurrentState() { return _state; }
  static bool IsUsable() { return _state == State::INITIALIZED; }

  // Throws InvalidOperation while the framework isn't there, and for a service that it doesn't have.
  template <class T>
  static Engine::Ptr<T> GetService() {
    CheckUsable();
    return OrvexNet::Provider::Resolve<T>();
  }

  struct ToSpawnElement {
    Engine::Ref<Engine::SceneObject> Template;
    Engine::Ref<Engine::SceneObject> Where = {};  // below this one, or at the root
    bool RestrictAge = false;                     // not for children
  };
  // What is made with the framework, and once the first player has logged in.
  std::vector<ToSpawnElement> GlobalToSpawn, PostLoginToSpawn;
  // Settings of this run, or none.
  Engine::Ptr<OrvexNet::ConfigurationOverrides> Settings;

 private:
  void OnFirstFrame() override;
  void OnDestroyed() override;

  static Engine::Routine StartFramework(OrvexNetWrapper* self);
  void OnPostLogin();
  void InitializePostLoginWorker();
  static void CheckUsable();
  static void SpawnElement(const ToSpawnElement& element);

  static inline State _state = State::NOT_INITIALIZED;
  Engine::Ptr<OrvexNet::Framework> _framework;
};

// A setting of the game's own in the configuration document.
struct GameConfiguration {
  // The protocol of the game's commands, which client and server must share.
  static uint32_t ServerProtocol();
};

}  // namespace Zal
