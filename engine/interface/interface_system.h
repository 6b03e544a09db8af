// What the interface kit keeps for a world: the active rectangles and layouts, and the size of the screen in
// reference units, which is all that screens need of it. It starts by itself with the first interface component.
#pragma once
#include <vector>

#include "engine/core/listeners.h"
#include "engine/interface/forward.h"
#include "engine/math/vector.h"
#include "engine/scene/forward.h"

namespace Engine {

class LayoutController;

// Active components that are visited every frame. The order isn't kept.
template <class T>
class ActiveList {
 public:
  void Add(T& component) {
    if (component.ActivePlace >= 0) return;
    component.ActivePlace = static_cast<int32_t>(_components.size());
    _components.push_back(&component);
  }
  void Remove(T& component) {
    if (component.ActivePlace < 0) return;
    _components.back()->ActivePlace = component.ActivePlace;
    _components[component.ActivePlace] = _components.back();
    _components.pop_back();
    component.ActivePlace = -1;
  }
  const std::vector<T*>& All() const { return _components; }

 private:
  std::vector<T*> _components;
};

class InterfaceSystem {
 public:
  explicit InterfaceSystem(World& world);
  ~InterfaceSystem();
  static InterfaceSystem& Of(World& world);
  // Makes sure that the world has one, before its first template is built.
  static void Start(World& world);

  // In reference units: always this wide, and as high as the device's screen is in proportion.
  static constexpr float WIDTH = 1080;
  Vector2 ScreenSize{WIDTH, 1920};
  void FollowScreen();

  ActiveList<RectTransform> Rectangles;
  // Counts the passes over all rectangles, each of which visits a rectangle once.
  uint32_t Pass = 0;
  ActiveList<LayoutController> Layouts;
  // Something appeared, went, moved to another parent or needs more room since the last layout.
  bool HasChanged = false;

 private:
  void OnLayout();
  World& _world;
  Listeners _listeners;
};

// Puts objects in the order in which the scene lists them.
void SortAsInScene(std::vector<SceneObject*>& objects);

}  // namespace Engine
