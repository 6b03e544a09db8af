#include "net/runtime/engine_host.h"

#include <cmath>

#include "engine/scene/world.h"

namespace OrvexNet {

namespace {

class CoroutineComponent : public Engine::Component {};

// Hears from the engine what happens to the application.
class LifeCycleComponent : public Engine::Component {
 public:
  Engine::Event<bool> PauseChanged;
  Engine::Event<> Quitting;

 private:
  void OnPauseChanged(bool isPaused) override { PauseChanged.Raise(isPaused); }
  void OnQuit() override { Quitting.Raise(); }
};

}  // namespace

SceneObjectManager::SceneObjectManager() {
  Engine::World& world = Engine::World::Current();
  Engine::SceneObject& object = world.AddObject("OrvexNet");
  world.Scenes.KeepAcrossScenes(object);
  _object = &object;
}

void SceneObjectManager::Destroy() {
  if (_object) _object->GetWorld().DestroyNow(*_object);
}

void TickComponent::OnFrame() {
  const float seconds = GetWorld().Clock.UnscaledDelta();
  if (Tickable) Tickable->Tick(Orvex::TimeSpan::FromMilliseconds(std::lround(seconds * 1000)));
}

void DisposeComponent::OnDestroyed() {
  if (const auto ending = std::exchange(Disposable, nullptr)) ending->Dispose();
}

LifeCycleManager::LifeCycleManager(const Engine::Ptr<SceneObjectManager>& host) {
  auto& component = host->Object().Add<LifeCycleComponent>();
  _listeners.Add(component.PauseChanged, this, &LifeCycleManager::OnPauseChanged);
  _listeners.Add(component.Quitting, this, &LifeCycleManager::OnStop);
}

void LifeCycleManager::OnStart() {
  if (_state != ApplicationState::Stopped) return;
  _state = ApplicationState::Visible;
  Start.Raise();
}

void LifeCycleManager::OnResume() {
  OnStart();
  if (_state != ApplicationState::Visible) return;
  _state = ApplicationState::Active;
  Resume.Raise();
}

void LifeCycleManager::OnPause() {
  if (_state != ApplicationState::Active) return;
  _state = ApplicationState::Visible;
  Pause.Raise();
}

void LifeCycleManager::OnStop() {
  OnPause();
  if (_state != ApplicationState::Visible) return;
  _state = ApplicationState::Stopped;
  Stop.Raise();
}

CoroutineManager::CoroutineManager(const Engine::Ptr<SceneObjectManager>& host)
    : _component(&host->Object().Add<CoroutineComponent>()) {}

void CoroutineManager::Dispose() {
  if (_component) _component->StopRoutines();
  _component = nullptr;
}

}  // namespace OrvexNet
