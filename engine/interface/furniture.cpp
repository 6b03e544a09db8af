#include "engine/interface/furniture.h"

#include "engine/core/name_words.h"
#include "engine/interface/automatic_layout.h"
#include "engine/interface/button.h"
#include "engine/interface/canvas.h"
#include "engine/interface/dialog_body.h"
#include "engine/interface/dropdown.h"
#include "engine/interface/image.h"
#include "engine/interface/input_field.h"
#include "engine/interface/layout.h"
#include "engine/interface/scroll_view.h"
#include "engine/interface/slider.h"
#include "engine/interface/text.h"
#include "engine/interface/things.h"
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

Text& AddLabel(SceneObject& widget, std::string text) {
  Text& label = widget.AddChild("Text").Add<Text>();
  label.SetText(std::move(text));
  label.Alignment = TextAlignment::Centre;
  label.FontSize = widget.Parent() && IsThing(*widget.Parent()) ? 34 : 40;
  label.IsBold = true;
  constexpr float MARGIN = 22;  // or long words would touch the edges
  label.Rect().Stretch();
  label.Rect().SetOffsetMin({MARGIN, 0});
  label.Rect().SetOffsetMax({-MARGIN, 0});
  return label;
}

void AddLabel(SceneObject& widget) {
  const PartRole role = RectOf(widget).Automatic.Role;
  // What has a symbol of its own says nothing, until code gives it a text.
  Text& label = AddLabel(widget, role == PartRole::Corner ? "" : LabelFor(widget.Name()));
  if (role != PartRole::Choice) return;
  label.Alignment = widget.Get<Slider>() ? TextAlignment::TopLeft : TextAlignment::Left;
  label.Rect().SetOffsetMin({28, 0});
  if (const Ref<InputField> field = widget.Get<InputField>()) {
    field->TextComponent = label;
    Text& placeholder = AddLabel(widget, label.GetText());
    placeholder.Alignment = TextAlignment::Left;
    placeholder.SetAlpha(0.5f);
    placeholder.Rect().SetOffsetMin({28, 0});
    field->Placeholder = placeholder;
  }
}

// What code has set stays. Left is both the usual alignment and one to ask for: whoever has set the text means it.
void StyleText(Text& text, PartRole role) {
  constexpr TextStyle USUAL;
  const bool isInside = text.Owner().Parent() && IsThing(*text.Owner().Parent());
  const bool isTitle = role == PartRole::Title;
  const bool isSmall = role == PartRole::Badge || role == PartRole::Caption;
  if (text.FontSize == USUAL.Size && isSmall) text.FontSize = 28;
  if (text.FontSize == USUAL.Size) text.FontSize = isInside ? (isTitle ? 38 : 32) : (isTitle ? 60 : 38);
  if (text.Alignment == USUAL.Alignment && !text.WasSet()) text.Alignment = TextAlignment::Centre;
  text.IsBold |= role != PartRole::Text;
}

// An object that says nothing but its name is shown while it is active: as a symbol, or as a text that nobody
// has set. Those that are there for others stay empty.
void ShowMark(SceneObject& object) {
  if (HasWord(object.Name(), {"alert", "arrow", "badge", "checkmark", "dot", "icon", "infinity", "marker",
                              "notif", "notification", "star"})) {
    object.Add<Image>();
  } else if (!HasWord(object.Name(), {"anchor", "bg", "canvas", "container", "content", "go", "grid", "group",
                                      "holder", "list", "node", "obj", "object", "parent", "pool", "root",
                                      "slot", "spawn", "template"})) {
    object.Add<Text>();
  }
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

// What belongs to another part stands on that: badges on its corner, captions in its middle.
void FindHosts(const std::vector<SceneObject*>& parts) {
  for (SceneObject* part : parts) {
    AutomaticPlace& place = RectOf(*part).Automatic;
    SceneObject* const host = HostOf(*part, parts);
    const bool marksParent = IsBadge(*part) && IsThing(*part->Parent());
    if (!host && !marksParent) continue;
    place.Host = host;
    place.Role =
        host && RectOf(*host).Automatic.Role == PartRole::Gauge ? PartRole::Caption : PartRole::Badge;
  }
}

// What closes a dialog is a small button in its corner, unless there is nothing else to press. What has no
// title is headed by a name.
void FindRoles(const std::vector<SceneObject*>& parts) {
  SceneObject *closes = nullptr, *name = nullptr;
  bool isMessage = true, hasTitle = false;
  for (SceneObject* part : parts) {
    const PartRole role = RectOf(*part).Automatic.Role = RoleOf(*part);
    isMessage &= role != PartRole::Action && role != PartRole::Group && role != PartRole::List;
    hasTitle |= role == PartRole::Title;
    if (role == PartRole::Corner && HasWord(part->Name(), {"close"})) closes = part;
    if (role == PartRole::Text && !name && HasWord(part->Name(), {"name"})) name = part;
  }
  if (closes && isMessage) RectOf(*closes).Automatic.Role = PartRole::Action;
  if (name && !hasTitle && parts[0]->Parent()->Get<Panel>()) RectOf(*name).Automatic.Role = PartRole::Title;
  FindHosts(parts);
}

// In rows, texts begin at the same place.
void AlignTexts(const std::vector<SceneObject*>& parts) {
  for (SceneObject* part : parts) {
    const Ref<Text> text = part->Get<Text>();
    const bool isLine = text && RectOf(*part).Automatic.Role != PartRole::Counter;
    if (isLine && !text->WasSet() && text->Alignment == TextAlignment::Left)
      text->Alignment = TextAlignment::TopLeft;
  }
}

// Makes an object visible and usable, and everything below it.
void Furnish(SceneObject& object) {
  RectTransform& rectangle = RectOf(object);
  rectangle.Automatic.TakesPart = true;
  if (const Ref<Canvas> canvas = object.Get<Canvas>()) canvas->Rect();
  if (const Ref<ScrollView> view = object.Get<ScrollView>()) FurnishScrollView(*view);
  if (const Ref<Text> text = object.Get<Text>()) StyleText(*text, rectangle.Automatic.Role);
  if (rectangle.Automatic.Role == PartRole::Backdrop) {
    object.SetSiblingIndex(0);
    object.Get<Graphic>()->IsRaycastTarget = IsBehindScreen(object);
  }
  if (rectangle.Automatic.Role == PartRole::Badge || rectangle.Automatic.Role == PartRole::Caption) {
    object.SetSiblingIndex(object.Parent()->ChildCount() - 1);
    if (const Ref<Graphic> graphic = object.Get<Graphic>()) graphic->IsRaycastTarget = false;
  }
  if (object.Get<Selectable>()) {
    if (!object.Get<Graphic>()) object.Add<Image>();
    if (object.ChildCount() == 0) {
      if (rectangle.Automatic.Role != PartRole::Gauge) AddLabel(object);
      return;
    }
  }
  rectangle.Automatic.ArrangesChildren = true;
  for (SceneObject* child : object.Children()) {
    if (child->ChildCount() == 0 && child->Components().empty()) ShowMark(*child);
  }
  FindRoles(object.Children());
  if (object.Get<Panel>()) DialogBody::AddTo(object);
  if (IsRow(object)) AlignTexts(object.Children());
  for (SceneObject* child : object.Children()) Furnish(*child);
}

void FurnishParts(SceneObject& object) {
  if (IsPartOfInterface(object)) {
    RectOf(object).Automatic.Role = RoleOf(object);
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
  RectOf(root).Automatic.Role = RoleOf(root);
  Furnish(root);
  if (root.Get<Canvas>()) FindRegions(root);
  ArrangeTemplate(root);
}

}  // namespace Engine
