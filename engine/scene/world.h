// The world owns everything the engine has: time, chance, scenes, routines, and the services that other
// folders add. There is one at a time. The application steps it with real time; a test makes one, steps it by hand
// and never sleeps.
//
// One frame, in this order:
//   Input phase; work posted to the main thread; first-frame hooks; fixed steps; OnFrame; routines; Tweens
//   phase; Animation phase; OnLateFrame; Layout phase; end-of-frame waits; FrameEnd phase; destruction.
#pragma once
#include <memory>
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "engine/core/event.h"
#include "engine/scene/clock.h"
#include "engine/scene/hook_list.h"
#include "engine/scene/random.h"
#include "engine/scene/routine.h"
#include "engine/scene/scene.h"
#include "engine/tasks/cancellation.h"
#include "engine/tasks/dispatcher.h"

namespace Engine {

enum class FramePhase { Input, FixedStep, Tweens, Animation, Layout, FrameEnd };

class World {
 public:
  World();
  ~World();
  World(const World&) = delete;
  World& operator=(const World&) = delete;

  // The one that exists now. Throws when there is none, as for a moment when the game begins anew.
  static World& Current();
  static bool Exists();

  Engine::Clock Clock;
  Engine::Random Random;
  Engine::Routines Routines;
  QueueDispatcher MainThread;
  Engine::Scenes Scenes;

  // Runs one frame of this length.
  void Step(float seconds = 1.0f / 60);
  void Step(int frames, float seconds) {
    for (int i = 0; i < frames; i++) Step(seconds);
  }
  // Other folders do their work in a phase of the frame.
  Event<>& During(FramePhase phase) { return _phases[static_cast<int>(phase)]; }

  // The world's one T, made when it is first asked for, with the world if it takes one: Device, Preferences,
  // Directories, layout, input and so on.
  template <class T>
  T& Get() {
    if (void* const service = FindService(typeid(T))) return *static_cast<T*>(service);
    if constexpr (std::is_constructible_v<T, World&>) {
      return Set(std::make_shared<T>(*this));
    } else {
      return Set(std::make_shared<T>());
    }
  }
  // Gives the world its T, made with settings of the caller's.
  template <class T>
  T& Set(std::shared_ptr<T> service) {
    T& kept = *service;
    KeepService(typeid(T), std::move(service));
    return kept;
  }
  // The world's T, for who keeps it longer than the world; none when nobody has asked for it or set it yet.
  template <class T>
  std::shared_ptr<T> Share() const {
    const auto place = _services.find(typeid(T));
    return place == _services.end() ? nullptr : std::static_pointer_cast<T>(place->second);
  }

  // --- Objects
  SceneObject& AddObject(std::string name) { return Scenes.Active().AddRoot(std::move(name)); }
  // The first active object of this name, or at this slash-separated path from a root,
  // which may begin with a slash.
  Ref<SceneObject> FindObject(std::string_view nameOrPath) const;
  // Components of active objects that are a T, disabled ones too, in all loaded scenes.
  template <class T>
  Ref<T> Find() const {
    for (Scene* scene : Scenes.AllWithKept()) {
      for (SceneObject* root : scene->Roots()) {
        if (Ref<T> found = root->GetBelow<T>()) return found;
      }
    }
    return nullptr;
  }
  template <class T>
  std::vector<Ref<T>> FindAll() const {
    std::vector<Ref<T>> found;
    for (Scene* scene : Scenes.AllWithKept()) {
      for (SceneObject* root : scene->Roots()) {
        for (Ref<T>& match : root->GetAllBelow<T>()) found.push_back(match);
      }
    }
    return found;
  }

  // The object or component goes at the end of the frame, or of the first frame after some seconds of game
  // time.
  void Destroy(WorldObject& target) { _doomed.push_back({&target, Clock.Time()}), target._destroyed = true; }
  void Destroy(WorldObject& target, double seconds) { _doomed.push_back({&target, Clock.Time() + seconds}); }
  // Goes at once; its memory stays until the frame ends.
  void DestroyNow(WorldObject& target);

  // --- The application's life
  bool IsRunning() const { return !_isEnding; }
  void SetFocus(bool hasFocus);
  void SetPaused(bool isPaused);
  bool HasFocus() const { return _hasFocus; }
  bool IsPaused() const { return _isPaused; }
  // Ends the application after the present frame.
  void Quit() { _wantsToQuit = true; }
  bool WantsToQuit() const { return _wantsToQuit; }
  // Ends this world after the present frame, and has the application go on with another one, which knows nothing of it.
  void BeginAnew() { _wantsToBeginAnew = true; }
  bool WantsToBeginAnew() const { return _wantsToBeginAnew; }

  // Called when a world ends, after all its objects are gone, so that nothing of it is seen by the next one.
  // Anybody may add one at any time; it is called at the end of every world.
  static void AtEnd(void (*clear)());

 private:
  friend class Component;
  friend class Copier;
  friend class SceneObject;
  friend class Scenes;
  struct Doomed {
    Ref<WorldObject> Target;
    double Due;
  };

  // None when nobody has asked for it or set it yet.
  void* FindService(std::type_index type) const;
  void KeepService(std::type_index type, std::shared_ptr<void> service);
  template <class Hook>
  void CallEach(FrameHook list, Hook hook);
  void RunFixedSteps();
  void DestroyDoomed();
  void EndObject(SceneObject& object);
  void Kill(Component& component);
  void Bury(std::unique_ptr<WorldObject> dead) { _buried.push_back(std::move(dead)); }
  HookList& Hooks(FrameHook hook) { return _hooks[static_cast<int>(hook)]; }
  template <class Visit>
  void ForEachRunning(Visit visit);

  Dispatcher::Scope _dispatches{&MainThread};
  Event<> _phases[6];
  HookList _hooks[4] = {HookList(FrameHook::FixedStep), HookList(FrameHook::Frame),
                        HookList(FrameHook::LateFrame), HookList(FrameHook::FirstFrame)};
  std::vector<Doomed> _doomed;
  // Destroyed things keep their memory until the frame ends, since a hook of theirs may still be running.
  std::vector<std::unique_ptr<Scene>> _buriedScenes;
  std::vector<std::unique_ptr<WorldObject>> _buried;
  std::unordered_map<std::type_index, std::shared_ptr<void>> _services;
  std::vector<std::shared_ptr<void>> _servicesInOrder;
  float _fixedTimeLeft = 0;
  bool _isEnding = false;
  bool _hasFocus = true;
  bool _isPaused = false;
  bool _wantsToQuit = false;
  bool _wantsToBeginAnew = false;
};

// Ends in the first frame after some seconds of real time, as the world's clock counts it; cancelled with its
// token.
Task<> Delay(double seconds, CancellationToken token = {});

}  // namespace Engine
