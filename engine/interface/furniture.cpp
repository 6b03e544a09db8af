#include "engine/interface/furniture.h"

#include "engine/interface/automatic_layout.h"
#include "engine/interface/button.h"
#include "engine/interface/canvas.h"
#include "engine/interface/dropdown.h"
#include "engine/interface/image.h"
#include "engine/interface/input_field.h"
#include "engine/interface/layout.h"
#include "engine/interface/scroll_view.h"
#include "engine/interface/text.h"
#include "engine/interface/toggle.h"
#include "engine/rendering/camera.h"
#include "engine/rendering/light.h"
#include "engine/rendering/renderer.h"

namespace Engine {

namespace {

template <class... T>
bool HasAny(const SceneObject& object) {
  return (object.Get<T>() || ...);
}
template <class... T>
bool HasAnyBelow(const SceneObject& object) {
  return (object.GetBelow<T>(Search::All) || ...);
}

bool IsPartOfInterface(const SceneObject& object) {
  return HasAny<RectTransform, Graphic, Selectable, Canvas, ScrollView, LayoutController>(object);
}
bool HasInterface(const SceneObject& root) {
  return HasAnyBelow<RectTransform, Graphic, Selectable, Canvas, ScrollView, LayoutController>(root);
}
bool HasBody(const SceneObject& root) { return HasAnyBelow<Renderer, Camera, Light>(root); }

void AddLabel(SceneObject& widget) {
  Text& label = widget.AddChild("Text").Add<Text>();
  label.SetText(ReadableName(widget.Name()));
  label.Alignment = TextAlignment::Centre;
  label.FontSize = 30;
  label.Rect().Stretch();
  // Beside the check mark.
  if (widget.Get<Toggle>()) label.Rect().SetOffsetMin({52, 0});
}

// Touches beside the items reach the view through its background. Parts of the screen that aren't scrolled
// stay outside of the viewport.
void FurnishScrollView(ScrollView& view) {
  SceneObject& object = view.Owner();
  if (!object.Get<Graphic>()) object.Add<Image>().Colour.A = 0.15f;
  if (!view.Content || view.Content->Owner().Parent() != &object || object.ChildCount() == 1) return;
  SceneObject& viewport = object.AddChild("Viewport");
  viewport.Add<Mask>();
  viewport.Add<Image>().Colour.A = 0.15f;
  view.Content->Owner().SetParent(&viewport, KeepPlace::Local);
  view.ClipsContent = false;
}

// Makes an object visible and usable, and everything below it.
void Furnish(SceneObject& object) {
  RectTransform& rectangle = RectOf(object);
  rectangle.Automatic.TakesPart = true;
  if (const Ref<Canvas> canvas = object.Get<Canvas>()) canvas->Rect();
  if (const Ref<ScrollView> view = object.Get<ScrollView>()) FurnishScrollView(*view);
  if (object.Get<Selectable>()) {
    if (!object.Get<Graphic>()) object.Add<Image>();
    if (object.ChildCount() == 0) {
      if (HasAny<Button, Toggle, Dropdown, InputField>(object)) AddLabel(object);
      return;
    }
  }
  rectangle.Automatic.ArrangesChildren = true;
  for (SceneObject* child : object.Children()) Furnish(*child);
}

void FurnishParts(SceneObject& object) {
  if (IsPartOfInterface(object)) {
    Furnish(object);
    ArrangeTemplate(object);
    return;
  }
  for (SceneObject* child : object.Children()) FurnishParts(*child);
}

}  // namespace

void FurnishTemplate(SceneObject& root) {
  if (!HasInterface(root)) return;
  if (!IsPartOfInterface(root) && HasBody(root)) return FurnishParts(root);
  Furnish(root);
  ArrangeTemplate(root);
}

}  // namespace Engine
