// Ref<T> refers to a scene object, a component, or an interface that a component has, without keeping it
// alive. It equals none once its target is destroyed, in lists too, and throws MissingReference when it is
// followed while empty.
#pragma once
#include <functional>
#include <type_traits>
#include <typeinfo>

#include "engine/core/error.h"
#include "engine/fields/type_of.h"
#include "engine/scene/world_object.h"

namespace Engine {

class Component;
class SceneObject;

template <class T>
class Ref {
 public:
  using Type = T;

  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* target) : _target(target) {
    if (target) Watch(AsWorldObject(target));
  }
  Ref(T& target) : Ref(&target) {}
  template <class U>
    requires(std::is_convertible_v<U*, T*> && !std::is_same_v<U, T>)
  Ref(const Ref<U>& other) : _target(other._target), _life(other._life), _lives(other._lives) {}

  explicit operator bool() const { return _life && _life->Lives == _lives; }
  T* operator->() const { return &Checked(); }
  T& operator*() const { return Checked(); }
  // The target, or none.
  T* Get() const { return *this ? _target : nullptr; }

  // The same target as a U, or none when it isn't one.
  template <class U>
  Ref<U> As() const {
    return Ref<U>(dynamic_cast<U*>(Get()));
  }

  bool operator==(std::nullptr_t) const { return !*this; }
  template <class U>
  bool operator==(const Ref<U>& other) const {
    return static_cast<const void*>(Get()) == static_cast<const void*>(other.Get());
  }

 private:
  template <class U>
  friend class Ref;

  static const WorldObject* AsWorldObject(T* target) {
    if constexpr (std::is_base_of_v<WorldObject, T>) {
      return target;
    } else {
      return dynamic_cast<const WorldObject*>(target);
    }
  }
  void Watch(const WorldObject* object) {
    if (!object) throw InvalidCast("Only scene objects and components can be referred to by Ref.");
    _life = object->_life;
    _lives = object->_livesAtStart;
  }
  T& Checked() const {
    if (!*this) [[unlikely]]
      throw MissingReference(typeid(T).name());
    return *_target;
  }

  T* _target = nullptr;
  const LifeMark* _life = nullptr;
  uint32_t _lives = 0;
};

// How templates and copies work on a Ref field.
class SceneReferenceType : public ValueType {
 public:
  constexpr SceneReferenceType() : ValueType(ValueKind::SceneReference) {}
  virtual const std::type_info& Target() const = 0;
  virtual WorldObject* Get(void* reference) const = 0;
  // Answers false when the object isn't of the declared type.
  virtual bool Set(void* reference, WorldObject* target) const = 0;
  // Gives the object what this reference can refer to: the object itself, or a new component. None for an
  // interface.
  virtual WorldObject* MakeOn(SceneObject& object) const = 0;
};

template <class T>
class ReferenceTo : public ValueTypeOf<Ref<T>, SceneReferenceType> {
 public:
  const std::type_info& Target() const final { return typeid(T); }
  WorldObject* Get(void* reference) const final {
    return dynamic_cast<WorldObject*>(this->Of(reference).Get());
  }
  bool Set(void* reference, WorldObject* target) const final {
    T* converted = dynamic_cast<T*>(target);
    if (target && !converted) return false;
    this->Of(reference) = Ref<T>(converted);
    return true;
  }
  // Needs scene_object.h where a template is described; see there.
  WorldObject* MakeOn(SceneObject& object) const final;
};
template <class T>
struct ValueTypeFor<Ref<T>> {
  static constexpr ReferenceTo<T> TYPE{};
};

}  // namespace Engine

template <class T>
struct std::hash<Engine::Ref<T>> {
  size_t operator()(const Engine::Ref<T>& reference) const {
    return std::hash<const void*>()(reference.Get());
  }
};
