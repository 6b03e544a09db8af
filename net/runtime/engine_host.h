// The framework's place in the engine: one scene object that outlives every scene and carries the components
// by which the framework ticks, runs routines, and ends with the world. Main thread only.
#pragma once
#include "base/services/service_provider.h"
#include "engine/scene/component.h"

namespace OrvexNet {

// The framework's object. Services that need a component of their own add it there.
class SceneObjectManager {
 public:
  SceneObjectManager();
  ~SceneObjectManager() { Destroy(); }

  Engine::SceneObject& Object() const { return *_object; }
  void Destroy();

 private:
  Engine::Ref<Engine::SceneObject> _object;
};

// Ticks something each frame, with the frame's real length in whole milliseconds.
class TickComponent : public Engine::Component {
 public:
  Engine::Ptr<Orvex::ITickable> Tickable;

 private:
  void OnFrame() override;
};

// Ends something with its object.
class DisposeComponent : public Engine::Component {
 public:
  Engine::Ptr<Orvex::IDisposable> Disposable;

 private:
  void OnDestroyed() override;
};

// Where the application stands. Its events always come in order: Start before Resume, Pause before Stop.
class LifeCycleManager {
 public:
  explicit LifeCycleManager(const Engine::Ptr<SceneObjectManager>& host);

  Engine::Event<> Start, Resume, Pause, Stop;

  void OnStart();
  void OnResume();
  void OnPause();
  void OnStop();

 private:
  enum class ApplicationState { Active, Visible, Stopped };
  // In the background the application is stopped.
  void OnPauseChanged(bool isPaused) { isPaused ? OnStop() : OnResume(); }

  ApplicationState _state = ApplicationState::Active;
  Engine::Listeners _listeners;
};

// Runs routines for as long as the framework lives.
class CoroutineManager : public Orvex::IDisposable {
 public:
  explicit CoroutineManager(const Engine::Ptr<SceneObjectManager>& host);

  // Throws MissingReference once the framework has ended.
  Engine::RoutineHandle StartCoroutine(Engine::Routine routine) {
    return _component->Start(std::move(routine));
  }
  static void StopCoroutine(Engine::RoutineHandle routine) { routine.Stop(); }
  // Stops all that run.
  void Dispose() override;

 private:
  Engine::Ref<Engine::Component> _component;
};

}  // namespace OrvexNet
