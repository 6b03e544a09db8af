#include "engine/interface/automatic_layout.h"

#include <algorithm>
#include <map>

#include "engine/interface/canvas.h"
#include "engine/interface/interface_system.h"
#include "engine/interface/layout_element.h"
#include "engine/interface/raw_image.h"
#include "engine/interface/scroll_view.h"
#include "engine/interface/selectable.h"
#include "engine/interface/slider.h"
#include "engine/interface/text.h"
#include "engine/scene/world.h"

namespace Engine {

namespace {

constexpr float GAP = 12;
constexpr float HEADER = 30;        // above the children, for the name of the group
constexpr float LABEL_MARGIN = 52;  // room for a check mark or an arrow beside the label
constexpr float MOST_SCROLLED_HEIGHT = 700;
constexpr Vector2 TOP_LEFT{0, 1}, MIDDLE{0.5f, 0.5f};

// Whether code has left the rectangle where it was put, or never placed it.
bool MayPlace(const RectTransform& rectangle) {
  const Ref<LayoutElement> element = rectangle.Owner().Get<LayoutElement>();
  if (element && element->IgnoresLayout) return false;
  const AutomaticPlace& place = rectangle.Automatic;
  const Vector2 anchor = place.IsPlaced ? TOP_LEFT : MIDDLE;
  if (rectangle.AnchorMin() != anchor || rectangle.AnchorMax() != anchor) return false;
  const Vector2 position = rectangle.AnchoredPosition();
  return position == Vector2() || (place.IsPlaced && position == place.Position);
}

bool MaySize(const RectTransform& rectangle) {
  return !rectangle.Automatic.IsPlaced || rectangle.SizeDelta() == rectangle.Automatic.Size;
}

void SetSize(RectTransform& rectangle, Vector2 size) {
  if (!MaySize(rectangle)) return;
  rectangle.SetSizeDelta(size);
  rectangle.Automatic.Size = size;
}

// Puts the upper left corner at a point below and right of the parent's.
void Place(RectTransform& rectangle, Vector2 corner, float scale = 1) {
  AutomaticPlace& place = rectangle.Automatic;
  Vector3& ownScale = rectangle.Owner().LocalScale;
  // Otherwise code has scaled it.
  if (ownScale == Vector3(place.Scale, place.Scale, 1)) ownScale = {scale, scale, 1};
  const Vector2 size = rectangle.Size() * scale, pivot = rectangle.Pivot();
  place.Scale = scale;
  place.IsPlaced = true;
  place.Position = {corner.X + size.X * pivot.X, -corner.Y - size.Y * (1 - pivot.Y)};
  rectangle.SetAnchors(TOP_LEFT, TOP_LEFT);
  rectangle.SetAnchoredPosition(place.Position);
}

Vector2 SizeOfPart(const SceneObject& object, float width) {
  if (const Ref<Text> text = object.Get<Text>()) {
    const float nameWidth =
        LayOutText(ReadableName(object.Name()), {.Size = text->FontSize}, {UNLIMITED, UNLIMITED}).Size.X;
    const float preferred = std::max(text->PreferredSize().X, nameWidth);
    const float taken = std::min(std::ceil(preferred / 20) * 20, width);
    return {taken, std::max(text->PreferredSize(taken).Y, text->FontSize * 1.2f)};
  }
  if (object.Get<Slider>()) return {std::min(width, 340.0f), 60};
  if (object.Get<Selectable>()) {
    const Ref<Text> label = object.GetBelow<Text>(Search::All);
    return {Clamp((label ? label->PreferredSize().X : 0) + 2 * LABEL_MARGIN, 160, std::max(width, 160.0f)),
            76};
  }
  if (object.Get<RawImage>()) return {160, 160};
  if (object.Get<Graphic>()) return {96, 96};
  return {24, 24};
}

Vector2 Arrange(RectTransform& rectangle, float width);
Vector2 ArrangeInside(RectTransform& rectangle, float width);

struct Placed {
  RectTransform* Part;
  Vector2 Corner;
};

// Finds places in rows for the parts that code doesn't place, and answers how much room they take.
Vector2 FindPlaces(const std::vector<RectTransform*>& parts, float width, float top,
                   std::vector<Placed>& placed) {
  Vector2 next{GAP, top}, taken;
  float rowHeight = 0;
  for (RectTransform* part : parts) {
    if (!part->Owner().IsActiveSelf() || part->IsDestroyed()) continue;
    if (!MayPlace(*part)) {
      if (part->Automatic.ArrangesChildren) ArrangeInside(*part, part->Width());
      continue;
    }
    const Vector2 size = Arrange(*part, width - 2 * GAP);
    if (next.X > GAP && next.X + size.X + GAP > width) {
      next = {GAP, next.Y + rowHeight + GAP};
      rowHeight = 0;
    }
    placed.push_back({part, next});
    next.X += size.X + GAP;
    rowHeight = std::max(rowHeight, size.Y);
    taken = {std::max(taken.X, next.X), next.Y + rowHeight + GAP};
  }
  return taken;
}

std::vector<RectTransform*> ChildrenOf(const SceneObject& parent) {
  std::vector<RectTransform*> children;
  for (SceneObject* child : parent.Children()) children.push_back(&RectOf(*child));
  return children;
}

// Arranges the children, and answers how much room they take.
Vector2 ArrangeInside(RectTransform& rectangle, float width) {
  const SceneObject& object = rectangle.Owner();
  std::vector<Placed> placed;
  const float top = object.Get<Graphic>() ? GAP : HEADER;
  const Vector2 taken = FindPlaces(ChildrenOf(object), width, top, placed);
  if (const Ref<LayoutController> group = object.Get<LayoutController>()) {
    return {Layout::PreferredSize(rectangle, Axis::Horizontal),
            Layout::PreferredSize(rectangle, Axis::Vertical)};
  }
  for (const Placed& child : placed) Place(*child.Part, child.Corner);
  return taken;
}

// What scrolls begins in the upper left corner of its viewport.
Vector2 ArrangeScrolled(RectTransform& viewport, RectTransform& content, float width) {
  const bool isNew = !content.Automatic.IsPlaced && MayPlace(content);
  const Vector2 size = Arrange(content, width);
  if (isNew) {
    content.SetPivot(TOP_LEFT);
    Place(content, {0, 0});
  }
  SetSize(viewport, {width, Clamp(size.Y, 120, MOST_SCROLLED_HEIGHT)});
  return viewport.SizeDelta();
}

// The content that scrolls within this object, or none.
RectTransform* ScrolledIn(const SceneObject& object) {
  Ref<ScrollView> view = object.Get<ScrollView>();
  if (!view && object.Parent() && object.Get<Mask>()) view = object.Parent()->Get<ScrollView>();
  const bool isWithin = view && view->Content && view->Content->Owner().Parent() == &object;
  return isWithin ? view->Content.Get() : nullptr;
}

// Sizes a rectangle, and everything within it.
Vector2 Arrange(RectTransform& rectangle, float width) {
  const SceneObject& object = rectangle.Owner();
  if (RectTransform* content = ScrolledIn(object)) return ArrangeScrolled(rectangle, *content, width);
  Vector2 size = SizeOfPart(object, width);
  if (rectangle.Automatic.ArrangesChildren) {
    const Vector2 taken = ArrangeInside(rectangle, width);
    size = {std::max(size.X, taken.X), std::max(size.Y, taken.Y)};
  }
  SetSize(rectangle, size);
  return rectangle.SizeDelta();
}

// --- Whole screens

// The part of the screen that a canvas of this layer has for itself, from the top down.
std::pair<float, float> BandOf(const std::string& layer) {
  if (layer == "TopBar") return {0, 0.12f};
  if (layer == "BottomBar") return {0.88f, 1};
  return {0.12f, 0.88f};
}

struct Band {
  float Top, Height, Width;
};

// Makes the parts smaller until they fit into their band of the screen.
void ArrangeInBand(const std::vector<RectTransform*>& parts, const Band& band) {
  std::vector<Placed> placed;
  float scale = 1;
  Vector2 taken = FindPlaces(parts, band.Width, HEADER, placed);
  while (taken.Y * scale > band.Height && scale > 0.05f) {
    scale *= 0.85f;
    placed.clear();
    taken = FindPlaces(parts, band.Width / scale, HEADER, placed);
  }
  const Vector2 margin{(band.Width - taken.X * scale) / 2,
                       band.Top + std::max((band.Height - taken.Y * scale) / 2, 0.0f)};
  for (const Placed& part : placed) Place(*part.Part, margin + part.Corner * scale, scale);
}

// What is arranged together: the parts of canvases that lie in the same plane, and those of one parent.
class Groups {
 public:
  explicit Groups(World& world) : _screen(InterfaceSystem::Of(world).ScreenSize) {
    std::vector<SceneObject*> topmost;
    for (RectTransform* rectangle : InterfaceSystem::Of(world).Rectangles.All()) {
      const RectTransform* parent = rectangle->Parent();
      if (!rectangle->Automatic.TakesPart || (parent && parent->Automatic.ArrangesChildren)) continue;
      topmost.push_back(&rectangle->Owner());
    }
    SortAsInScene(topmost);
    for (SceneObject* object : topmost) Add(*object);
  }

  void Arrange() {
    if (!_loose.empty()) _planes[{0, 0}].push_back(_loose);
    for (const auto& [sorting, canvases] : _planes) {
      const auto [top, bottom] = BandOf(SortingLayer::Find(sorting.first).Name);
      const float height = (bottom - top) * _screen.Y / canvases.size();
      for (size_t i = 0; i < canvases.size(); i++) {
        ArrangeInBand(canvases[i], {top * _screen.Y + height * i, height, _screen.X});
      }
    }
    for (const auto& [parent, parts] : _hosted) {
      const float width = std::max(parent->Width(), 300.0f);
      std::vector<Placed> placed;
      FindPlaces(parts, width, GAP, placed);
      if (parent->Owner().Get<LayoutController>()) continue;
      for (const Placed& part : placed) Place(*part.Part, part.Corner);
    }
  }

 private:
  void Add(SceneObject& object) {
    RectTransform& rectangle = RectOf(object);
    if (rectangle.CoversScreen()) {
      const Ref<Canvas> canvas = object.Get<Canvas>();
      _planes[canvas ? std::pair(canvas->SortingLayerId(), canvas->SortingOrder) : std::pair(0, 0)].push_back(
          ChildrenOf(object));
    } else if (RectTransform* parent = rectangle.Parent()) {
      _hosted[parent].push_back(&rectangle);
    } else {
      if (object.Parent() && MayPlace(rectangle)) rectangle.SetLiesOnScreen(true);
      _loose.push_back(&rectangle);
    }
  }

  const Vector2 _screen;
  std::map<std::pair<int32_t, int32_t>, std::vector<std::vector<RectTransform*>>> _planes;
  std::map<RectTransform*, std::vector<RectTransform*>> _hosted;
  std::vector<RectTransform*> _loose;
};

}  // namespace

void ArrangeAutomatically(World& world) { Groups(world).Arrange(); }

void ArrangeTemplate(SceneObject& root) {
  const Vector2 screen = InterfaceSystem::Of(root.GetWorld()).ScreenSize;
  if (root.Get<Canvas>()) {
    ArrangeInBand(ChildrenOf(root), {0, screen.Y, screen.X});
  } else {
    Arrange(RectOf(root), screen.X - 2 * GAP);
  }
}

std::string ReadableName(std::string_view name) {
  std::string words;
  for (size_t i = 0; i < name.size(); i++) {
    const char letter = name[i];
    if (letter == '_') {
      if (!words.empty()) words += ' ';
    } else if (letter >= 'A' && letter <= 'Z') {
      const bool startsWord = i > 0 && name[i - 1] >= 'a' && name[i - 1] <= 'z';
      if (startsWord) words += ' ';
      words += static_cast<char>(words.empty() ? letter : letter - 'A' + 'a');
    } else {
      words += letter;
    }
  }
  return words;
}

}  // namespace Engine
