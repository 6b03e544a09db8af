// Keeps things that are costly to make, such as the rows of a list, for their next use. What came back last
// goes out first, and what was destroyed meanwhile is forgotten. T is cheap to copy: a Ref or a Ptr. Main
// thread only.
#pragma once
#include <functional>
#include <vector>

#include "engine/core/contains.h"

namespace Orvex {

template <class T>
class GenericPool {
 public:
  using Action = std::function<void(const T&)>;

  // The first action is run on what goes out, the second on what comes back; either may be none.
  explicit GenericPool(std::function<T()> create, Action dePoolAction = nullptr, Action poolAction = nullptr,
                       int32_t initialCapacity = 0)
      : _create(std::move(create)),
        _dePoolAction(std::move(dePoolAction)),
        _poolAction(std::move(poolAction)) {
    for (int32_t i = 0; i < initialCapacity; i++) Pool(_create());
  }

  // One that came back, or a new one.
  T Get() {
    while (!_pool.empty() && !_pool.back()) _pool.pop_back();
    const T object = _pool.empty() ? _create() : _pool.back();
    if (!_pool.empty()) _pool.pop_back();
    if (_dePoolAction) _dePoolAction(object);
    return object;
  }

  // Takes a thing back. One that is back already stays there once, so that no two users ever get the same.
  void Pool(const T& object) {
    if (!object || Engine::Contains(_pool, object)) return;
    if (_poolAction) _poolAction(object);
    _pool.push_back(object);
  }

 private:
  std::function<T()> _create;
  Action _dePoolAction;
  Action _poolAction;
  std::vector<T> _pool;
};

// Also knows what is out.
template <class T>
class RetrievableGenericPool {
 public:
  using Action = typename GenericPool<T>::Action;

  explicit RetrievableGenericPool(std::function<T()> create, Action dePoolAction = nullptr,
                                  Action poolAction = nullptr, int32_t initialCapacity = 0)
      : _idle(std::move(create), std::move(dePoolAction), std::move(poolAction), initialCapacity) {}

  T Get() { return _unpooled.emplace_back(_idle.Get()); }
  void Pool(const T& object) {
    const T kept = object;  // the caller may refer to a place in the list of what is out
    _idle.Pool(kept);
    std::erase_if(_unpooled, [&](const T& out) { return !out || out == kept; });
  }
  // In the order in which they went out.
  const std::vector<T>& Unpooled() const { return _unpooled; }

 private:
  GenericPool<T> _idle;
  std::vector<T> _unpooled;
};

}  // namespace Orvex
