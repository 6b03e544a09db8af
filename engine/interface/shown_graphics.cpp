#include "engine/interface/shown_graphics.h"

#include <algorithm>

#include "engine/interface/canvas.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/interface_system.h"
#include "engine/interface/layout.h"
#include "engine/interface/scroll_view.h"
#include "engine/interface/selectable.h"
#include "engine/interface/text.h"
#include "engine/rendering/camera.h"
#include "engine/scene/world.h"

namespace Engine {

namespace {

Rectangle Common(const Rectangle& one, const Rectangle& other) {
  const float left = std::max(one.Left(), other.Left()), right = std::min(one.Right(), other.Right());
  const float bottom = std::max(one.Bottom(), other.Bottom()), top = std::min(one.Top(), other.Top());
  return {left, bottom, std::max(right - left, 0.0f), std::max(top - bottom, 0.0f)};
}

// What an object takes over from those above it.
struct Surroundings {
  Rectangle Clip;
  Ref<Canvas> World;
  float Alpha = 1;
  bool BlocksRaycasts = true;

  void Join(const CanvasGroup& group) {
    if (group.IgnoresParentGroups) {
      Alpha = 1;
      BlocksRaycasts = true;
    }
    Alpha *= group.Alpha;
    BlocksRaycasts &= group.BlocksRaycasts;
  }
};

// Objects that are drawn together: a canvas with what lies in it, up to the canvases with a sorting of their
// own.
struct Plane {
  bool IsInWorld = false;  // behind the whole screen
  int32_t Layer = 0, Order = 0;
  std::vector<ShownGraphic> Graphics;
};

class Collector {
 public:
  explicit Collector(World& world) {
    const Vector2 screen = InterfaceSystem::Of(world).ScreenSize;
    const Surroundings none{{0, 0, screen.X, screen.Y}};
    for (SceneObject* root : TopmostObjects(world)) {
      _planes.emplace_back();
      Visit(*root, none, _planes.size() - 1, true);
    }
  }

  std::vector<ShownGraphic> Take() {
    std::stable_sort(_planes.begin(), _planes.end(), [](const Plane& one, const Plane& other) {
      return std::tuple(!one.IsInWorld, one.Layer, one.Order) <
             std::tuple(!other.IsInWorld, other.Layer, other.Order);
    });
    std::vector<ShownGraphic> all;
    for (Plane& plane : _planes) all.insert(all.end(), plane.Graphics.begin(), plane.Graphics.end());
    return all;
  }

 private:
  // Objects with a rectangle that have none above them, in the order of the scene.
  static std::vector<SceneObject*> TopmostObjects(World& world) {
    std::vector<SceneObject*> objects;
    for (const RectTransform* rectangle : InterfaceSystem::Of(world).Rectangles.All()) {
      if (rectangle->Parent()) continue;
      SceneObject& object = rectangle->Owner();
      if (!object.Parent() || !object.Parent()->GetAbove<RectTransform>()) objects.push_back(&object);
    }
    SortAsInScene(objects);
    return objects;
  }

  void Visit(SceneObject& object, Surroundings around, size_t plane, bool isRoot) {
    if (!object.IsActive() || object.IsDestroyed()) return;
    std::vector<Graphic*> graphics;
    bool clips = false;
    for (const auto& component : object.Components()) {
      if (!component->IsEnabled()) continue;
      // Comparing types is much quicker than casting, where no subclass is possible.
      const std::type_info& type = typeid(*component);
      if (type == typeid(RectTransform)) continue;
      if (type == typeid(Canvas)) {
        auto& canvas = static_cast<Canvas&>(*component);
        plane = PlaneOf(canvas, plane, isRoot);
        if (isRoot && canvas.Mode() == RenderMode::World) around.World = canvas;
        _planes[plane].IsInWorld = bool(around.World);
      } else if (type == typeid(CanvasGroup)) {
        around.Join(static_cast<CanvasGroup&>(*component));
      } else if (type == typeid(Mask)) {
        clips = true;
      } else if (auto* graphic = dynamic_cast<Graphic*>(component.get())) {
        graphics.push_back(graphic);
      } else {
        clips |= IsViewport(*component);
      }
    }
    std::vector<ShownGraphic>& shown = _planes[plane].Graphics;
    for (Graphic* graphic : graphics) {
      shown.push_back({graphic, nullptr, around.World, around.Clip, around.Alpha, around.BlocksRaycasts});
    }
    if (graphics.empty() && object.ChildCount() > 0 && RectOf(object).Automatic.ArrangesChildren) {
      shown.push_back({nullptr, RectOf(object), around.World, around.Clip, around.Alpha, false});
    }
    // Only the screen clips what lies in the world.
    if (clips && !around.World) around.Clip = Common(around.Clip, RectOf(object).WorldRectangle());
    for (size_t i = 0; i < object.ChildCount(); i++) Visit(object.Child(i), around, plane, false);
  }

  size_t PlaneOf(const Canvas& canvas, size_t plane, bool isRoot) {
    if (!isRoot) {
      if (!canvas.OverridesSorting) return plane;
      _planes.emplace_back();
      plane = _planes.size() - 1;
    }
    _planes[plane].Layer = canvas.SortingLayerId();
    _planes[plane].Order = canvas.SortingOrder;
    return plane;
  }

  // A scroll view without a viewport of its own clips its content itself.
  static bool IsViewport(const Component& component) {
    const auto* view = dynamic_cast<const ScrollView*>(&component);
    return view && view->ClipsContent;
  }

  std::vector<Plane> _planes;
};

// Where the main camera's way through a point of the screen meets the plane of an object in the world.
bool FindTouchedPlace(const SceneObject& object, Vector2 position, Vector3& place) {
  const Ref<Camera> camera = Camera::Main(object.GetWorld());
  if (!camera) return false;
  const Vector2 screen = InterfaceSystem::Of(object.GetWorld()).ScreenSize;
  const Ray ray = camera->ViewRay({position.X / screen.X, position.Y / screen.Y});
  const Vector3 from = object.ToLocal(ray.Origin), way = object.ToLocal(ray.Origin + ray.Direction) - from;
  const float share = -from.Z / way.Z;
  place = from + way * share;
  return std::isfinite(share) && share > 0;
}

bool IsTouched(const ShownGraphic& shown, Vector2 position) {
  if (!shown.BlocksRaycasts || !shown.Graphic->IsRaycastTarget || !shown.Clip.Contains(position))
    return false;
  const SceneObject& object = shown.Graphic->Owner();
  const Vector3 scale = object.Scale();
  if (scale.X == 0 || scale.Y == 0) return false;
  Vector3 place = object.ToLocal(position);
  if (shown.Canvas && !FindTouchedPlace(object, position, place)) return false;
  if (!shown.Graphic->Rect().LocalRectangle().Contains(place)) return false;
  // A text without words has no place in the layout, and may lie anywhere.
  const Ref<Text> text = object.Get<Text>();
  if (text && text->WasSet() && text->GetText().empty()) return false;
  // A gauge has nothing to press, but may lie on something that has.
  const Ref<Selectable> widget = object.Get<Selectable>();
  return !widget || widget->WantsPress();
}

}  // namespace

Ref<SceneObject> TouchedObject(const std::vector<ShownGraphic>& shown, Vector2 point) {
  for (auto graphic = shown.rbegin(); graphic != shown.rend(); ++graphic) {
    if (IsTouched(*graphic, point)) return graphic->Graphic->Owner();
  }
  return nullptr;
}

std::vector<ShownGraphic> ShownGraphics(World& world) {
  // What was made in this frame has its place only after a layout.
  if (InterfaceSystem::Of(world).HasChanged) Layout::RebuildAll(world);
  return Collector(world).Take();
}

}  // namespace Engine
