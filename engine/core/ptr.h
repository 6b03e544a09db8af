// Ptr<T> shares a plain object: copies refer to the same object, which lives as long as one of them does.
// Following an empty one throws MissingReference instead of crashing. Scene things are held by Ref<T>
// instead.
#pragma once
#include <memory>
#include <typeinfo>
#include <utility>

#include "engine/core/error.h"

namespace Engine {

template <class T>
class Ptr {
 public:
  using Type = T;

  Ptr() = default;
  Ptr(std::nullptr_t) {}
  Ptr(std::shared_ptr<T> shared) : _shared(std::move(shared)) {}
  template <class U>
  requires std::is_convertible_v<U*, T*> Ptr(const Ptr<U>& other) : _shared(other.Shared()) {}
  template <class U>
  requires std::is_convertible_v<U*, T*> Ptr(Ptr<U>&& other) : _shared(std::move(other).Shared()) {}

  explicit operator bool() const { return _shared != nullptr; }
  T* operator->() const { return &Checked(); }
  T& operator*() const { return Checked(); }
  T* Get() const { return _shared.get(); }
  const std::shared_ptr<T>& Shared() const& { return _shared; }
  std::shared_ptr<T>&& Shared() && { return std::move(_shared); }

  // The same object as a U, or none when it isn't one.
  template <class U>
  Ptr<U> As() const {
    return std::dynamic_pointer_cast<U>(_shared);
  }

  bool operator==(std::nullptr_t) const { return _shared == nullptr; }
  template <class U>
  bool operator==(const Ptr<U>& other) const {
    return _shared == other.Shared();
  }

 private:
  T& Checked() const {
    if (!_shared) [[unlikely]]
      throw MissingReference(typeid(T).name());
    return *_shared;
  }

  std::shared_ptr<T> _shared;
};

// A reference back to a plain object that doesn't keep it alive.
template <class T>
class WeakPtr {
 public:
  WeakPtr() = default;
  template <class U>
  WeakPtr(const Ptr<U>& shared) : _weak(shared.Shared()) {}
  Ptr<T> Lock() const { return _weak.lock(); }

 private:
  std::weak_ptr<T> _weak;
};

template <class T, class... Arguments>
Ptr<T> New(Arguments&&... arguments) {
  return std::make_shared<T>(std::forward<Arguments>(arguments)...);
}

}  // namespace Engine

template <class T>
struct std::hash<Engine::Ptr<T>> {
  size_t operator()(const Engine::Ptr<T>& pointer) const { return std::hash<T*>()(pointer.Get()); }
};
