// Looks services up by the type under which they are known.
#pragma once
#include <memory>
#include <typeindex>

#include "base/values/time.h"
#include "engine/core/ptr.h"

namespace Orvex {

class IServiceProvider {
 public:
  virtual ~IServiceProvider() = default;

  // The service known as a T, or none.
  template <class T>
  Engine::Ptr<T> GetService() const {
    return std::static_pointer_cast<T>(Find(typeid(T)));
  }
  std::shared_ptr<void> GetService(std::type_index type) const { return Find(type); }

 protected:
  // Whatever this answers must be exactly of the type that is asked for.
  virtual std::shared_ptr<void> Find(std::type_index type) const = 0;
};

// A service that wants a call each frame.
class ITickable {
 public:
  virtual ~ITickable() = default;
  virtual void Tick(TimeSpan elapsed) = 0;
};

// A service that has something to end before it is freed, while others may still refer to it.
class IDisposable {
 public:
  virtual ~IDisposable() = default;
  virtual void Dispose() = 0;
};

// Asks its parent, which may be none.
class DelegatingServiceProvider : public IServiceProvider {
 public:
  explicit DelegatingServiceProvider(Engine::Ptr<IServiceProvider> parent) : _parent(std::move(parent)) {}

 protected:
  std::shared_ptr<void> Find(std::type_index type) const override {
    return _parent ? _parent->GetService(type) : nullptr;
  }

 private:
  Engine::Ptr<IServiceProvider> _parent;
};

// Puts one service in front of its parent's.
template <class T>
class DelegatingServiceProviderOf : public DelegatingServiceProvider {
 public:
  DelegatingServiceProviderOf(Engine::Ptr<IServiceProvider> parent, Engine::Ptr<T> service)
      : DelegatingServiceProvider(std::move(parent)), _service(std::move(service)) {}

 protected:
  std::shared_ptr<void> Find(std::type_index type) const override {
    return type == typeid(T) ? _service.Shared() : DelegatingServiceProvider::Find(type);
  }

 private:
  Engine::Ptr<T> _service;
};

}  // namespace Orvex
