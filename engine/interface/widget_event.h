// The event of a widget. Besides its listeners it calls operations that the template wired to it; those are
// copied with the template, point into the copy, and stay when all listeners are removed.
//
//   void PopupOk::ArrangeTemplate() { _okButton->Clicked.Wire(*this, &PopupOk::Ok); }
//   _switch->Changed.Wire(*this, [](Settings& self, bool isOn) { self.SetSound(isOn); });
//
// Raise calls the wired operations first, then the listeners. Clear removes the listeners only.
#pragma once
#include <functional>
#include <vector>

#include "engine/core/event.h"
#include "engine/scene/component.h"

namespace Engine {

template <class... Arguments>
struct WiredCall {
  using Function = std::function<void(Component&, Arguments...)>;
  void Describe(Fields& fields) {
    fields("_target", Target);
    fields("_operation", Operation);
  }
  Ref<Component> Target;
  Function Operation;
};
template <class... Arguments>
struct ValueTypeFor<std::function<void(Component&, Arguments...)>> {
  static constexpr PlainValueType<std::function<void(Component&, Arguments...)>, ValueKind::Other> TYPE{};
};

template <class... Arguments>
class WidgetEvent : public Event<Arguments...> {
 public:
  // An operation of the target, with or without the event's arguments.
  template <class T, class Operation>
  void Wire(T& target, Operation operation) {
    _wired.push_back({Ref<Component>(target), [operation](Component& self, Arguments... arguments) {
                        if constexpr (std::is_invocable_v<Operation, T&, Arguments...>) {
                          std::invoke(operation, static_cast<T&>(self), arguments...);
                        } else {
                          std::invoke(operation, static_cast<T&>(self));
                        }
                      }});
  }
  bool IsWired() const { return !_wired.empty(); }

  void Raise(Arguments... arguments) const {
    const std::vector<WiredCall<Arguments...>> wired = _wired;
    for (const auto& call : wired) {
      if (Component* target = call.Target.Get()) call.Operation(*target, arguments...);
    }
    Event<Arguments...>::Raise(static_cast<Arguments&&>(arguments)...);
  }

  // The widget lists this in its own Describe.
  void Describe(std::string_view name, Fields& fields) { fields(name, _wired); }

 private:
  std::vector<WiredCall<Arguments...>> _wired;
};

}  // namespace Engine
