// Layout: groups place their children, fitters size their own object, both from the sizes that texts, images
// and layout elements ask for. Runs at the end of every frame; code that needs the result at once asks for a
// rebuild.
#pragma once
#include "engine/interface/rect_transform.h"

namespace Engine {

// What an object asks for along one axis. Flexible says how big its share of left-over space is.
struct LayoutSizes {
  float Min = 0, Preferred = 0, Flexible = 0;
};

// A component that knows how big its object wants to be. Sizes below zero are no opinion.
class LayoutSource {
 public:
  virtual LayoutSizes SizesAlong(Axis axis) const = 0;

 protected:
  ~LayoutSource() = default;
};

// A component that places or sizes rectangles. Subclasses that override OnEnabled or OnDisabled call these.
class LayoutController : public Component {
 public:
  LayoutController();
  virtual void Arrange(Axis axis) = 0;
  // Those that size their own object come before those that place its children.
  virtual bool SizesItself() const { return false; }

  int32_t ActivePlace = -1;  // in the list of active ones

 protected:
  void OnEnabled() override;
  void OnDisabled() override;
};

class Layout {
 public:
  // Has the groups and fitters on an object and below it do their work now.
  static void Rebuild(SceneObject& root);
  static void Rebuild(const Component& root) { Rebuild(root.Owner()); }
  // Lays out everything that is active, now.
  static void RebuildAll(World& world);

  // What an object asks for; its present size when nothing on it has an opinion.
  static LayoutSizes SizesOf(const RectTransform& rectangle, Axis axis);
  static float PreferredSize(const RectTransform& rectangle, Axis axis) {
    return SizesOf(rectangle, axis).Preferred;
  }
};

inline float Along(Vector2 vector, Axis axis) { return axis == Axis::Horizontal ? vector.X : vector.Y; }

}  // namespace Engine
