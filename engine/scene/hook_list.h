// The components that have one per-frame hook, in the order in which they became active. Components come and
// go while it is walked: one that leaves isn't called any more, one that joins is called from the next time on.
#pragma once
#include <vector>

#include "engine/scene/component.h"

namespace Engine {

enum class FrameHook { FixedStep, Frame, LateFrame, FirstFrame };

class HookList {
 public:
  explicit HookList(FrameHook hook) : _index(static_cast<int>(hook)) {}

  void Add(Component& component) {
    if (component._places[_index] >= 0) return;
    component._places[_index] = static_cast<int32_t>(_components.size());
    _components.push_back(&component);
  }
  void Remove(Component& component) {
    const int32_t place = std::exchange(component._places[_index], -1);
    if (place >= 0) {
      _components[place] = nullptr;
      _hasGaps = true;
    }
  }

  template <class Visit>
  void ForEach(Visit visit) {
    CloseGaps();
    const size_t count = _components.size();
    for (size_t i = 0; i < count; i++) {
      if (Component* component = _components[i]) visit(*component);
    }
  }

 private:
  void CloseGaps() {
    if (!_hasGaps) return;
    _hasGaps = false;
    size_t used = 0;
    for (Component* component : _components) {
      if (!component) continue;
      component->_places[_index] = static_cast<int32_t>(used);
      _components[used++] = component;
    }
    _components.resize(used);
  }

  const int _index;
  std::vector<Component*> _components;
  bool _hasGaps = false;
};

}  // namespace Engine
