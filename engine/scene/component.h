// A component gives a scene object behaviour. It overrides the hooks that it needs; the world calls them on
// the main thread, and a hook that throws is logged with its path while the frame goes on.
//
// A component's life: OnCreated once, when its object is first active; OnEnabled whenever it becomes active
// and enabled; OnFirstFrame once, before its first OnFrame; OnDisabled; OnDestroyed once, if it was ever
// created. Instantiating a template runs all OnCreated, then all OnEnabled, within the call; in a scene that is
// being built, once that is done. An object that was never active runs no hook.
//
// What it subscribes to through its _listeners ends by itself: what OnEnabled has added before OnDisabled, the
// rest before OnDestroyed.
#pragma once
#include <functional>
#include <string>

#include "engine/core/listeners.h"
#include "engine/fields/fields.h"
#include "engine/scene/forward.h"
#include "engine/scene/ref.h"
#include "engine/scene/routine.h"
#include "engine/scene/world_object.h"

namespace Engine {

class HookList;

// How copies and templates make another component of the same class.
struct ComponentType {
  const std::type_info& Id;
  Component* (*New)();
};

class Component : public WorldObject {
 public:
  const std::string& Name() const override;
  std::string Path() const override;

  // The scene object that carries this component.
  SceneObject& Owner() const { return *_owner; }

  // Enabled on its own, whatever its object is.
  bool IsEnabled() const { return _enabled; }
  void SetEnabled(bool enabled);
  // Enabled on an active object: its hooks run.
  bool IsActiveAndEnabled() const { return _running; }

  // The component of this type on the same object; added when there is none yet.
  template <class T>
  T& Sibling() const;
  // The component of this type on the same object, or none.
  template <class T>
  Ref<T> FindSibling() const;

  // Runs a routine until it ends, is stopped, or this component's object is deactivated or destroyed.
  // Disabling the component alone doesn't end it.
  RoutineHandle Start(Routine routine);
  void StopRoutines();

  // Completes a template that was built from the fields: what is found by name or tag, counts that must
  // agree, operations wired to buttons. Runs on the template, not on its copies.
  virtual void ArrangeTemplate() {}

 protected:
  Component();

  Listeners _listeners;

 private:
  virtual void OnCreated() {}
  virtual void OnEnabled() {}
  virtual void OnFirstFrame() {}
  virtual void OnFixedStep();
  virtual void OnFrame();
  virtual void OnLateFrame();
  virtual void OnDisabled() {}
  virtual void OnDestroyed() {}
  virtual void OnFocusChanged(bool /*hasFocus*/) {}
  virtual void OnPauseChanged(bool /*isPaused*/) {}
  virtual void OnQuit() {}

  friend class Copier;
  friend class HookList;
  friend class SceneObject;
  friend class World;

  // Calls a hook; what it throws is logged and goes no further.
  template <class Hook, class... Arguments>
  void Call(Hook hook, Arguments... arguments) {
    try {
      (this->*hook)(arguments...);
    } catch (...) {
      LogFailure(std::current_exception());
    }
  }
  void LogFailure(std::exception_ptr failure) const;

  void UpdateRunning();
  void BeginFrames();
  void JoinFrames();
  void Create();

  bool _enabled = true;
  bool _created = false;
  bool _running = false;  // OnEnabled was called and OnDisabled wasn't yet
  bool _hadFirstFrame = false;
  // The lists of the world that hold this component, a place each; -1 when it isn't there.
  static constexpr int LISTS = 4;
  int32_t _places[LISTS] = {-1, -1, -1, -1};
  uint8_t _unusedHooks = 0;
  SceneObject* _owner = nullptr;
  const ComponentType* _type = nullptr;
};

}  // namespace Engine

#include "engine/scene/scene_object.h"
