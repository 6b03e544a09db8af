// A handler is an object and one of its operations, or a free function. Two handlers are equal when both are,
// so one made anew finds the one that was added earlier. It doesn't keep its object alive.
#pragma once
#include <cstring>
#include <memory>
#include <type_traits>
#include <utility>

namespace Engine {

// A handler without its signature: what lists of handlers hold, so that they are the same code for all
// events.
struct AnyHandler {
  using Function = void (*)();

  bool operator==(const AnyHandler& other) const {
    return Target == other.Target && Call == other.Call &&
           std::memcmp(Operation, other.Operation, sizeof Operation) == 0;
  }

  void* Target = nullptr;
  Function Call = nullptr;  // a void (*)(const AnyHandler&, Arguments...)
  unsigned char Operation[2 * sizeof(void*)] = {};
  std::shared_ptr<void> Closure;
};

template <class T, class... Arguments>
concept ClosureFor = std::is_class_v<T> && std::is_invocable_v<T&, Arguments...>;

template <class... Arguments>
class Handler {
 public:
  template <class Target, class Owner>
  Handler(Target* target, void (Owner::*operation)(Arguments...)) {
    using Operation = void (Owner::*)(Arguments...);
    static_assert(sizeof operation == sizeof _any.Operation);
    std::memcpy(_any.Operation, &operation, sizeof operation);
    _any.Target = static_cast<Owner*>(target);
    SetCall([](const AnyHandler& self, Arguments... arguments) {
      Operation called;
      std::memcpy(&called, self.Operation, sizeof called);
      (static_cast<Owner*>(self.Target)->*called)(arguments...);
    });
  }

  Handler(void (*function)(Arguments...)) {
    std::memcpy(_any.Operation, &function, sizeof function);
    SetCall([](const AnyHandler& self, Arguments... arguments) {
      void (*called)(Arguments...);
      std::memcpy(&called, self.Operation, sizeof called);
      called(arguments...);
    });
  }

  // A closure. Copies of this handler are equal to it; another handler of an equal closure is not. A closure
  // without captures has no identity of its own either way; it goes the road of a free function.
  template <ClosureFor<Arguments...> Closure>
  Handler(Closure closure) {
    if constexpr (std::is_convertible_v<Closure, void (*)(Arguments...)>) {
      *this = Handler(static_cast<void (*)(Arguments...)>(closure));
    } else {
      _any.Closure = std::make_shared<Closure>(std::move(closure));
      _any.Target = _any.Closure.get();
      SetCall([](const AnyHandler& self, Arguments... arguments) {
        (*static_cast<Closure*>(self.Target))(arguments...);
      });
    }
  }

  void operator()(Arguments... arguments) const { Call(_any, arguments...); }
  bool operator==(const Handler& other) const { return _any == other._any; }

  const AnyHandler& Any() const { return _any; }
  // Calls a handler of this signature.
  static void Call(const AnyHandler& handler, Arguments... arguments) {
    reinterpret_cast<Caller>(handler.Call)(handler, arguments...);
  }

 private:
  using Caller = void (*)(const AnyHandler&, Arguments...);
  void SetCall(Caller call) { _any.Call = reinterpret_cast<AnyHandler::Function>(call); }

  AnyHandler _any;
};

}  // namespace Engine
