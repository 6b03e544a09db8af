// A queue that keeps the latest elements only: one that is full drops its oldest to take a new one.
#pragma once
#include <cstdint>
#include <vector>

#include "engine/core/error.h"
#include "engine/fields/type_of.h"

namespace Orvex {

template <class T>
class LimitedQueue {
 public:
  explicit LimitedQueue(int32_t maxCapacity) : MaxCapacity(maxCapacity) {
    if (maxCapacity < 1)
      throw Engine::ArgumentError("The capacity must be at least 1. (Parameter 'maxCapacity')");
  }

  void Add(T element) {
    if (Count() >= MaxCapacity) _elements.erase(_elements.begin());
    _elements.push_back(std::move(element));
  }
  template <class Elements>
  void AddRange(const Elements& elements) {
    for (const T& element : elements) Add(element);
  }
  void Clear() { _elements.clear(); }

  int32_t Count() const { return static_cast<int32_t>(_elements.size()); }
  // From the oldest to the newest.
  auto begin() const { return _elements.begin(); }
  auto end() const { return _elements.end(); }

  int32_t MaxCapacity;

 private:
  template <class U>
  friend class LimitedQueueListType;
  std::vector<T> _elements;
};

// Lets request bodies list such a queue among their fields.
template <class T>
class LimitedQueueListType : public Engine::ValueTypeOf<LimitedQueue<T>, Engine::ListType> {
 public:
  const Engine::ValueType& Element() const final { return Engine::TypeOf<T>(); }
  size_t Count(const void* queue) const final { return this->Of(queue)._elements.size(); }
  Engine::Value At(void* queue, size_t index) const final {
    return {&this->Of(queue)._elements.at(index), Engine::TypeOf<T>()};
  }
  // What is read may be longer than the queue would let itself grow.
  size_t Append(void* queue, size_t count) const final {
    std::vector<T>& elements = this->Of(queue)._elements;
    elements.resize(elements.size() + count);
    return elements.size() - count;
  }
  void Clear(void* queue) const final { this->Of(queue).Clear(); }
};

}  // namespace Orvex

template <class T>
struct Engine::ValueTypeFor<Orvex::LimitedQueue<T>> {
  static constexpr Orvex::LimitedQueueListType<T> TYPE{};
};
