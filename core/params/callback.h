// A function that is passed on and called later, as by a popup once the player has answered. Whoever passed it may be
// gone by then. So a closure that uses an object comes with it, and isn't called any more once that is destroyed:
//
//   question.Confirm = {this, [this] { Leave(); }};
//
// One that captures nothing is passed as it is. One that holds values only, or minds for itself what has gone, says so:
//
//   question.Confirm = [] { LoginManager::Instance().ReloadGame(); };
//   question.Confirm = Always([item] { Buy(item); });
#pragma once
#include <concepts>
#include <functional>
#include <type_traits>

#include "engine/scene/ref.h"

namespace Zal {

template <class Closure>
struct Always {
  explicit Always(Closure closure) : Call(std::move(closure)) {}
  Closure Call;
};

template <class Function>
concept CapturesNothing = std::is_empty_v<Function> || std::is_function_v<std::remove_pointer_t<Function>>;

template <class... Arguments>
class Callback {
 public:
  Callback() = default;
  Callback(std::nullptr_t) {}

  template <class Closure>
  Callback(const Engine::WorldObject* owner, Closure closure)
      : _call([life = Engine::Ref(owner), closure = std::move(closure)](Arguments... arguments) {
          if (life) closure(arguments...);
        }) {}

  template <std::invocable<Arguments...> Function>
    requires CapturesNothing<Function>
  Callback(Function function) : _call(function) {}

  template <class Closure>
  Callback(Always<Closure> closure) : _call(std::move(closure.Call)) {}

  template <std::invocable<Arguments...> Closure>
    requires(!CapturesNothing<Closure>)
  Callback(Closure) = delete;  // {owner, closure} or Always(closure)

  explicit operator bool() const { return bool(_call); }
  // Does nothing when there is none.
  void operator()(Arguments... arguments) const {
    if (_call) _call(arguments...);
  }

 private:
  std::function<void(Arguments...)> _call;
};

}  // namespace Zal
