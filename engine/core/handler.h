// A handler is an object and one of its operations, or a free function. Two handlers are equal when both are,
// so one made anew finds the one that was added earlier. It doesn't keep its object alive.
#pragma once
#include <cstring>
#include <functional>
#include <memory>
#include <type_traits>

namespace Engine {

template <class... Arguments>
class Handler {
 public:
  template <class Target, class Owner>
  Handler(Target* target, void (Owner::*operation)(Arguments...)) : _target(static_cast<Owner*>(target)) {
    using Operation = void (Owner::*)(Arguments...);
    static_assert(sizeof(Operation) == sizeof(_operation));
    std::memcpy(_operation, &operation, sizeof operation);
    _call = [](const Handler& self, Arguments... arguments) {
      Operation called;
      std::memcpy(&called, self._operation, sizeof called);
      (static_cast<Owner*>(self._target)->*called)(static_cast<Arguments>(arguments)...);
    };
  }

  Handler(void (*function)(Arguments...)) {
    std::memcpy(_operation, &function, sizeof function);
    _call = [](const Handler& self, Arguments... arguments) {
      void (*called)(Arguments...);
      std::memcpy(&called, self._operation, sizeof called);
      called(static_cast<Arguments>(arguments)...);
    };
  }

  // A closure. Copies of this handler are equal to it; another handler of an equal closure is not.
  template <class Closure>
  requires(std::is_invocable_v<Closure&, Arguments...> &&
           !std::is_convertible_v<Closure, void (*)(Arguments...)> &&
           !std::is_same_v<std::decay_t<Closure>, Handler>) Handler(Closure closure)
      : _closure(std::make_shared<std::function<void(Arguments...)>>(std::move(closure))) {
    _target = _closure.get();
    _call = [](const Handler& self, Arguments... arguments) {
      (*static_cast<std::function<void(Arguments...)>*>(self._target))(static_cast<Arguments>(arguments)...);
    };
  }
  // A closure without captures has no identity of its own either way; it goes the road of a free function.
  template <class Closure>
  requires(std::is_invocable_v<Closure&, Arguments...>&&
               std::is_convertible_v<Closure, void (*)(Arguments...)>&& std::is_class_v<Closure> &&
           !std::is_same_v<std::decay_t<Closure>, Handler>) Handler(Closure closure)
      : Handler(static_cast<void (*)(Arguments...)>(closure)) {}

  void operator()(Arguments... arguments) const { _call(*this, static_cast<Arguments>(arguments)...); }

  bool operator==(const Handler& other) const {
    return _target == other._target && _call == other._call &&
           std::memcmp(_operation, other._operation, sizeof _operation) == 0;
  }

 private:
  void* _target = nullptr;
  void (*_call)(const Handler&, Arguments...) = nullptr;
  unsigned char _operation[2 * sizeof(void*)] = {};
  std::shared_ptr<std::function<void(Arguments...)>> _closure;
};

}  // namespace Engine
