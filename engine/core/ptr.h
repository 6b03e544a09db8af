// Ptr<T> shares a plain object: copies refer to the same object, which lives as long as one of them does.
// Following an empty one throws MissingReference instead of crashing. Scene things are held by Ref<T>
// instead.
//
// The owner is held without its type, and New makes objects of nearly all types in one kind of block: this
// header is everywhere, and the standard library's own templates would be compiled again for each type and file.
#pragma once
#include <cstddef>
#include <memory>
#include <new>
#include <typeinfo>
#include <utility>

#include "engine/core/error.h"

namespace Engine {

template <class T>
class Ptr {
 public:
  using Type = T;
  using Owner = std::shared_ptr<const void>;

  Ptr() = default;
  Ptr(std::nullptr_t) {}
  Ptr(std::shared_ptr<T> shared) : _shared(std::move(shared)) {}
  // An object that lives as long as the owner's, such as a part of it; none makes an empty one.
  template <class U>
  Ptr(Ptr<U> owner, T* object) : Ptr(std::move(owner._shared), object) {}
  Ptr(Owner owner, T* object) {
    if (object) _shared = Owner(std::move(owner), object);
  }
  template <class U>
    requires std::is_convertible_v<U*, T*>
  Ptr(const Ptr<U>& other) : _shared(other._shared, static_cast<T*>(other.Get())) {}
  template <class U>
    requires std::is_convertible_v<U*, T*>
  Ptr(Ptr<U>&& other) {
    T* const object = other.Get();
    _shared = Owner(std::move(other._shared), object);
  }

  explicit operator bool() const { return _shared != nullptr; }
  T* operator->() const { return &Checked(); }
  T& operator*() const { return Checked(); }
  T* Get() const { return const_cast<T*>(static_cast<const T*>(_shared.get())); }
  std::shared_ptr<T> Shared() const { return {_shared, Get()}; }
  // Whether no other Ptr shares the object.
  bool IsOnlyOne() const { return _shared.use_count() == 1; }

  // The same object as a U, or none when it isn't one.
  template <class U>
  Ptr<U> As() const {
    return Ptr<U>(_shared, dynamic_cast<U*>(Get()));
  }

  bool operator==(std::nullptr_t) const { return _shared == nullptr; }
  template <class U>
  bool operator==(const Ptr<U>& other) const {
    return Get() == other.Get();
  }

 private:
  template <class U>
  friend class Ptr;
  template <class U>
  friend class WeakPtr;

  T& Checked() const {
    if (!_shared) [[unlikely]]
      throw MissingReference(typeid(T).name());
    return *Get();
  }

  Owner _shared;
};

// A reference back to a plain object that doesn't keep it alive.
template <class T>
class WeakPtr {
 public:
  WeakPtr() = default;
  template <class U>
  WeakPtr(const Ptr<U>& shared) : _weak(Ptr<T>(shared)._shared) {}
  Ptr<T> Lock() const {
    Ptr<T> shared;
    shared._shared = _weak.lock();
    return shared;
  }

 private:
  std::weak_ptr<const void> _weak;
};

// Memory for one object and the count of its owners, in one piece. Who makes an object in it says so with
// Keep; otherwise the memory goes as it came.
class SharedMemory {
 public:
  explicit SharedMemory(size_t size);
  void* Address() const { return _address; }
  std::shared_ptr<const void> Keep(void (*destroy)(void* object)) &&;

 private:
  std::shared_ptr<void> _block;
  void* _address;
};

template <class T, class... Arguments>
Ptr<T> New(Arguments&&... arguments) {
  if constexpr (requires(T& object) { object.shared_from_this(); } ||
                alignof(T) > alignof(std::max_align_t)) {
    return std::make_shared<T>(std::forward<Arguments>(arguments)...);
  } else {
    SharedMemory memory(sizeof(T));
    T* const object = ::new (memory.Address()) T(std::forward<Arguments>(arguments)...);
    return Ptr<T>(std::move(memory).Keep([](void* made) { static_cast<T*>(made)->~T(); }), object);
  }
}

}  // namespace Engine

template <class T>
struct std::hash<Engine::Ptr<T>> {
  size_t operator()(const Engine::Ptr<T>& pointer) const { return std::hash<const void*>()(pointer.Get()); }
};
