#include "engine/scene/world.h"

#include <algorithm>
#include <chrono>

#include "engine/core/contains.h"
#include "engine/core/log.h"
#include "engine/core/machine_date.h"
#include "engine/core/main_thread.h"
#include "engine/scene/delays.h"

namespace Engine {

namespace {

World* TheWorld = nullptr;

std::vector<void (*)()>& EndCalls() {
  static std::vector<void (*)()> calls;
  return calls;
}

// A handler that throws ends neither its phase nor the frame.
void Run(const Event<>& phase) {
  try {
    phase.Raise();
  } catch (...) {
    LogCaught("Engine", "A phase of the frame broke off: ");
  }
}

// The first active object that is wanted, at this one or below it.
template <class Condition>
SceneObject* FindActive(SceneObject& object, const Condition& isWanted) {
  if (!object.IsActive()) return nullptr;
  if (isWanted(object)) return &object;
  for (SceneObject* child : object.Children()) {
    if (SceneObject* found = FindActive(*child, isWanted)) return found;
  }
  return nullptr;
}

// A frame that comes late doesn't make physics run for ever to catch up.
constexpr int MOST_FIXED_STEPS = 8;

}  // namespace

Clock::Clock()
    : _startDate(std::chrono::floor<std::chrono::milliseconds>(MachineDate()).time_since_epoch().count()) {}

World& World::Current() {
  if (!TheWorld) throw InvalidOperation("There is no world.");
  return *TheWorld;
}
bool World::Exists() { return TheWorld != nullptr; }

World::World() : Routines(Clock), Scenes((AdoptMainThread(), TheWorld = this, *this)) {}

World::~World() {
  ForEachRunning([](Component& component) { component.Call(&Component::OnQuit); });
  _isEnding = true;
  for (Scene* scene : Scenes.AllWithKept()) {
    for (SceneObject* root : scene->Roots()) DestroyNow(*root);
  }
  while (!_servicesInOrder.empty()) {
    _services.clear();
    _servicesInOrder.pop_back();
  }
  // One may add another.
  for (size_t i = 0; i < EndCalls().size(); i++) EndCalls()[i]();
  _buried.clear();
  ReplacedHandlerLists::FreeThoseOfOtherThreads();
  TheWorld = nullptr;
}

void* World::FindService(std::type_index type) const {
  const auto place = _services.find(type);
  return place == _services.end() ? nullptr : place->second.get();
}

void World::KeepService(std::type_index type, std::shared_ptr<void> service) {
  _services[type] = service;
  _servicesInOrder.push_back(std::move(service));
}

void World::AtEnd(void (*clear)()) {
  auto& calls = EndCalls();
  if (!Contains(calls, clear)) calls.push_back(clear);
}

// Written out, not by Component::Call: this is the loop that every component passes in every frame.
template <class Hook>
void World::CallEach(FrameHook list, Hook hook) {
  Hooks(list).ForEach([&](Component& component) {
    try {
      hook(component);
    } catch (...) {
      component.LogFailure(std::current_exception());
    }
  });
}

void World::Step(float seconds) {
  Clock.Advance(seconds);
  Run(During(FramePhase::Input));
  Get<Delays>().EndThoseDue();
  MainThread.RunOneTurn();
  Scenes.FinishLoads();
  Hooks(FrameHook::FirstFrame).ForEach([](Component& component) { component.BeginFrames(); });
  RunFixedSteps();
  CallEach(FrameHook::Frame, [](Component& component) { component.OnFrame(); });
  Routines.ResumeForFrame();
  Run(During(FramePhase::Tweens));
  Run(During(FramePhase::Animation));
  CallEach(FrameHook::LateFrame, [](Component& component) { component.OnLateFrame(); });
  Run(During(FramePhase::Layout));
  Routines.ResumeForFrameEnd();
  Run(During(FramePhase::FrameEnd));
  DestroyDoomed();
  ReplacedHandlerLists::FreeThoseOfOtherThreads();
}

void World::RunFixedSteps() {
  // A game that slows down to a stop may take the length of the steps along.
  if (Clock.FixedDelta <= 0) return;
  _fixedTimeLeft = std::min(_fixedTimeLeft + Clock.Delta(), MOST_FIXED_STEPS * Clock.FixedDelta);
  while (_fixedTimeLeft >= Clock.FixedDelta) {
    _fixedTimeLeft -= Clock.FixedDelta;
    Hooks(FrameHook::FixedStep).ForEach([](Component& component) {
      component.Call(&Component::OnFixedStep);
    });
    Run(During(FramePhase::FixedStep));
    Routines.ResumeForFixedStep();
  }
}

// --- Finding

Ref<SceneObject> World::FindObject(std::string_view nameOrPath) const {
  if (nameOrPath.starts_with('/')) nameOrPath.remove_prefix(1);
  const auto hasName = [&](const SceneObject& object) { return object.Name() == nameOrPath; };
  const size_t slash = nameOrPath.find('/');
  for (Scene* scene : Scenes.AllWithKept()) {
    for (SceneObject* root : scene->Roots()) {
      if (slash == nameOrPath.npos) {
        if (SceneObject* found = FindActive(*root, hasName)) return found;
      } else if (root->Name() == nameOrPath.substr(0, slash)) {
        SceneObject* found = root->FindChild(nameOrPath.substr(slash + 1));
        if (found && found->IsActive()) return found;
      }
    }
  }
  return nullptr;
}

// --- Destruction

void World::DestroyDoomed() {
  // What OnDisabled and OnDestroyed doom goes with the others.
  for (size_t i = 0; i < _doomed.size(); i++) {
    if (_doomed[i].Due > Clock.Time()) continue;
    const Ref<WorldObject> target = std::exchange(_doomed[i].Target, nullptr);
    if (target) DestroyNow(*target);
  }
  std::erase_if(_doomed, [](const Doomed& doomed) { return !doomed.Target; });
  std::vector<std::unique_ptr<WorldObject>> buried;
  buried.swap(_buried);
  buried.clear();
  _buriedScenes.clear();
}

// Hooks that run on the way may ask for the same once more, and change the object and what lies around it.
void World::DestroyNow(WorldObject& target) {
  if (std::exchange(target._isEnding, true)) return;
  target._destroyed = true;
  if (auto* object = dynamic_cast<SceneObject*>(&target)) {
    object->SetActive(false);
    EndObject(*object);
    Bury(object->TakeFromSiblings());
    return;
  }
  auto& component = static_cast<Component&>(target);
  component.SetEnabled(false);
  component.StopRoutines();
  Kill(component);
  auto& siblings = component.Owner()._components;
  const auto isIt = [&](const auto& sibling) { return sibling.get() == &component; };
  const auto place = std::find_if(siblings.begin(), siblings.end(), isIt);
  Bury(std::move(*place));
  siblings.erase(place);
}

void World::EndObject(SceneObject& object) {
  object._isEnding = true;
  std::vector<Component*> components;
  for (const auto& component : object._components) components.push_back(component.get());
  for (Component* component : components) Kill(*component);
  for (SceneObject* child : object.Children()) {
    // What a hook has moved elsewhere lives on.
    if (child->_parent == &object) EndObject(*child);
  }
  object.EndLife();
}

void World::Kill(Component& component) {
  component._isEnding = true;
  component._listeners.Clear();
  if (std::exchange(component._created, false)) component.Call(&Component::OnDestroyed);
  component.EndLife();
}

// --- The application's life

template <class Visit>
void World::ForEachRunning(Visit visit) {
  for (const Ref<Component>& component : FindAll<Component>()) {
    if (component && component->IsActiveAndEnabled()) visit(*component);
  }
}

void World::SetFocus(bool hasFocus) {
  if (_hasFocus == hasFocus) return;
  _hasFocus = hasFocus;
  ForEachRunning([&](Component& component) { component.Call(&Component::OnFocusChanged, hasFocus); });
}

void World::SetPaused(bool isPaused) {
  if (_isPaused == isPaused) return;
  _isPaused = isPaused;
  ForEachRunning([&](Component& component) { component.Call(&Component::OnPauseChanged, isPaused); });
}

}  // namespace Engine
