#include "engine/interface/arrange_part.h"

#include "engine/core/name_words.h"
#include "engine/interface/canvas.h"
#include "engine/interface/dialog_body.h"
#include "engine/interface/layout_element.h"
#include "engine/interface/part_block.h"
#include "engine/interface/scroll_view.h"
#include "engine/interface/selectable.h"
#include "engine/interface/slider.h"
#include "engine/interface/text.h"
#include "engine/interface/things.h"

namespace Engine {

namespace {

constexpr float PANEL_MARGIN = 52, PANEL_GAP = 40, PANEL_SHARE = 0.92f;
constexpr float CORNER = 88;         // the size of a small button
constexpr float LABEL_MARGIN = 104;  // room beside the label of a button
constexpr float MOST_SCROLLED_HEIGHT = 900;
constexpr Vector2 TOP_LEFT{0, 1}, MIDDLE{0.5f, 0.5f};

bool IsCorner(const RectTransform* part) { return part->Automatic.Role == PartRole::Corner; }
bool StandsOnHost(const RectTransform* part) {
  return part->Automatic.Role == PartRole::Badge || part->Automatic.Role == PartRole::Caption;
}

}  // namespace

// --- Places

bool MayPlace(const RectTransform& rectangle) {
  const Ref<LayoutElement> element = rectangle.Owner().Get<LayoutElement>();
  if (element && element->IgnoresLayout) return false;
  const AutomaticPlace& place = rectangle.Automatic;
  const Vector2 anchor = place.IsPlaced ? TOP_LEFT : MIDDLE;
  if (rectangle.AnchorMin() != anchor || rectangle.AnchorMax() != anchor) return false;
  const Vector2 position = rectangle.AnchoredPosition();
  return position == Vector2() || (place.IsPlaced && position == place.Position);
}

void SetAutomaticSize(RectTransform& rectangle, Vector2 size) {
  AutomaticPlace& place = rectangle.Automatic;
  if (place.IsPlaced && rectangle.SizeDelta() != place.Size) return;
  rectangle.SetSizeDelta(size);
  place.Size = size;
}

void PutAutomatically(RectTransform& rectangle, Vector2 corner, float scale) {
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

std::vector<RectTransform*> PartsOf(const SceneObject& parent) {
  std::vector<RectTransform*> parts;
  for (SceneObject* child : parent.Children()) parts.push_back(&RectOf(*child));
  return parts;
}

namespace {

// --- Sizes

Vector2 SizeOfText(const Text& text, PartRole role, float width) {
  const bool isCounter = role == PartRole::Counter;
  if (role == PartRole::Badge) {
    const float height = text.FontSize * 1.5f;
    return {std::max(text.PreferredSize().X + height / 2, height), height};
  }
  const float margin = isCounter ? text.FontSize * 2.4f : 0;
  const TextStyle style{.Size = text.FontSize, .IsBold = text.IsBold};
  const Vector2 preferred = text.WasSet()
                                ? text.PreferredSize()
                                : LayOutText(LabelFor(text.Name()), style, {UNLIMITED, UNLIMITED}).Size;
  const float taken = std::min(std::ceil(preferred.X / 20) * 20 + margin, width);
  const float height = text.WasSet() ? text.PreferredSize(taken).Y : preferred.Y;
  return {taken, isCounter ? std::max(height, text.FontSize * 1.7f) : height};
}

Vector2 SizeOfPart(const RectTransform& rectangle, float width) {
  const SceneObject& object = rectangle.Owner();
  const PartRole role = rectangle.Automatic.Role;
  if (const Ref<Text> text = object.Get<Text>()) return SizeOfText(*text, role, width);
  const bool isInside = object.Parent() && IsThing(*object.Parent());
  // It comes first; badges may follow.
  const Ref<Text> label = object.ChildCount() > 0 ? object.Child(0).GetBelow<Text>(Search::All) : nullptr;
  const float labelled = (label ? label->PreferredSize().X : 0) + LABEL_MARGIN;
  switch (role) {
    case PartRole::Badge:
      return {36, 36};
    case PartRole::Corner:
      return {label && !label->GetText().empty() ? labelled : CORNER, CORNER};
    case PartRole::Picture: {
      const bool isIcon = HasWord(object.Name(), {"arrow", "badge", "icon", "star", "symbol", "wheel"});
      return isIcon ? Vector2{88, 88} : Vector2{220, 220};
    }
    case PartRole::Gauge:
      return isInside ? Vector2{std::min(width, 260.0f), 36} : Vector2{std::min(width, 560.0f), 44};
    case PartRole::Tab:
      return {std::min(labelled, width), 84};
    case PartRole::Choice:
      return {std::min(width, 820.0f), object.Get<Slider>() ? 120.0f : 96.0f};
    case PartRole::Action:
      return isInside ? Vector2{Clamp(labelled, 200, width), 96} : Vector2{Clamp(labelled, 340, width), 120};
    case PartRole::Tile:
      return {170, 160};
    default:
      return {};
  }
}

// --- Parts with parts of their own

// Places what lies behind all parts, and what stands in the upper corners, closing to the right.
void PlaceAround(const PartBlock& around, Vector2 size, float margin) {
  float left = margin, right = size.X - margin;
  for (RectTransform* part : around.Parts()) {
    if (StandsOnHost(part)) continue;
    if (!IsCorner(part)) {
      SetAutomaticSize(*part, size);
      PutAutomatically(*part, {0, 0});
      continue;
    }
    const float width = ArrangePart(*part, size.X).X;
    const bool isLeft = HasWord(part->Name(), {"back", "help", "info"});
    PutAutomatically(*part, {isLeft ? left : right - width, margin});
    if (isLeft) {
      left += width + PART_GAP;
    } else {
      right -= width + PART_GAP;
    }
  }
  for (RectTransform* part : around.Parts()) {
    if (StandsOnHost(part)) PutOnHost(*part, size);
  }
}

// The row of a list: a picture, what it says, and what can be done with it, side by side.
Vector2 ArrangeRow(PartBlock& parts, float width, float margin) {
  bool hasPicture = false;
  PartBlock left = parts.TakeOut([&hasPicture](const RectTransform* part) {
    return part->Automatic.Role == PartRole::Picture && !std::exchange(hasPicture, true);
  });
  PartBlock right = parts.TakeOut([](const RectTransform* part) {
    const PartRole role = part->Automatic.Role;
    return role == PartRole::Picture || role == PartRole::Counter || role == PartRole::Action;
  });
  const float room = width - 2 * margin;
  left.Measure(room / 4), right.Measure(room / 3);
  const float beside = left.IsEmpty() ? 0 : left.Size().X + PART_GAP;
  parts.Measure(room - beside - right.Size().X - PART_GAP);
  const float height = std::max({left.Size().Y, parts.Size().Y, right.Size().Y}) + 2 * margin;
  left.Put({margin, (height - left.Size().Y) / 2});
  parts.Put({margin + beside, (height - parts.Size().Y) / 2}, 0);
  right.Put({width - margin - right.Size().X, (height - right.Size().Y) / 2});
  return {width, height};
}

// Whether a rectangle is as wide as there is room, whatever is in it.
bool FillsWidth(const SceneObject& object) {
  return object.Get<Panel>() ||
         (object.Parent() && (object.Parent()->Get<Mask>() || object.Parent()->Get<ScrollView>()));
}

}  // namespace

Vector2 ArrangeInside(RectTransform& rectangle, float width) {
  const SceneObject& object = rectangle.Owner();
  const bool isPanel = bool(object.Get<Panel>());
  const float margin = isPanel ? PANEL_MARGIN : LiesOnPlate(object) || object.Get<Graphic>() ? PART_GAP : 0;
  if (isPanel) width *= PANEL_SHARE;
  PartBlock parts;
  parts.Add(PartsOf(object));
  if (object.Get<LayoutController>()) {
    parts.Measure(width - 2 * margin);
    return {Layout::PreferredSize(rectangle, Axis::Horizontal),
            Layout::PreferredSize(rectangle, Axis::Vertical)};
  }
  if (parts.IsEmpty()) return {};
  const PartBlock around =
      parts.TakeOut([](const RectTransform* part) { return part->Automatic.Role <= PartRole::Corner; });
  if (width > 600 && IsRow(object)) {
    const Vector2 size = ArrangeRow(parts, width, margin);
    return PlaceAround(around, size, margin), size;
  }
  const float beside = around.Has(PartRole::Corner) ? CORNER + 2 * PART_GAP : 0;
  const float top = margin + (parts.Has(PartRole::Title) ? 0 : beside);
  const bool isDialog = isPanel || (object.Parent() && object.Parent()->Get<DialogBody>());
  const Vector2 taken = parts.Measure(width - 2 * margin, isDialog ? PANEL_GAP : PART_GAP, beside);
  const Vector2 size{FillsWidth(object) ? width : std::max(taken.X, 2 * beside) + 2 * margin,
                     top + taken.Y + margin};
  parts.Put({(size.X - taken.X) / 2, top});
  PlaceAround(around, size, margin);
  return size;
}

// --- What scrolls

namespace {

float HeightOfViewport(const SceneObject& viewport, float contentHeight) {
  const Ref<DialogBody> body = viewport.Get<DialogBody>();
  if (!body) return Clamp(contentHeight, 120, MOST_SCROLLED_HEIGHT);
  body->ClipsContent = contentHeight > body->MostHeight;
  return std::min(contentHeight, body->MostHeight);
}

// It begins in the upper left corner of its viewport.
Vector2 ArrangeScrolled(RectTransform& viewport, RectTransform& content, float width) {
  const bool isNew = !content.Automatic.IsPlaced && MayPlace(content);
  const Vector2 size = ArrangePart(content, width);
  if (isNew) {
    content.SetPivot(TOP_LEFT);
    PutAutomatically(content, {0, 0});
  }
  SetAutomaticSize(viewport, {width, HeightOfViewport(viewport.Owner(), size.Y)});
  return viewport.SizeDelta();
}

// The content that scrolls within this object, or none.
RectTransform* ScrolledIn(const SceneObject& object) {
  Ref<ScrollView> view = object.Get<ScrollView>();
  if (!view && object.Parent() && object.Get<Mask>()) view = object.Parent()->Get<ScrollView>();
  const bool isWithin = view && view->Content && view->Content->Owner().Parent() == &object;
  return isWithin ? view->Content.Get() : nullptr;
}

}  // namespace

Vector2 ArrangePart(RectTransform& part, float width) {
  const SceneObject& object = part.Owner();
  if (RectTransform* content = ScrolledIn(object)) return ArrangeScrolled(part, *content, width);
  Vector2 size = SizeOfPart(part, width);
  if (part.Automatic.ArrangesChildren) {
    const Vector2 taken = ArrangeInside(part, width);
    size = {std::max(size.X, taken.X), std::max(size.Y, taken.Y)};
  }
  // Whoever knows how big it is says so.
  if (const Ref<LayoutElement> element = object.Get<LayoutElement>()) {
    if (element->PreferredWidth > 0) size.X = element->PreferredWidth;
    if (element->PreferredHeight > 0) size.Y = element->PreferredHeight;
  }
  SetAutomaticSize(part, size);
  return part.SizeDelta();
}

void PutOnHost(RectTransform& part, Vector2 parentSize) {
  Vector2 corner, size = parentSize;
  if (part.Automatic.Host) {
    const RectTransform& host = RectOf(*part.Automatic.Host);
    const Vector2 pivot = host.Pivot();
    size = host.Size() * host.Automatic.Scale;
    corner = {host.AnchoredPosition().X - size.X * pivot.X,
              -host.AnchoredPosition().Y - size.Y * (1 - pivot.Y)};
  }
  const Vector2 own = ArrangePart(part, size.X);
  constexpr float INSET = 8;
  Vector2 within{size.X - own.X - INSET, INSET};
  if (part.Automatic.Role == PartRole::Caption) {
    within = (size - own) * 0.5f;
  } else if (part.Automatic.Host) {
    within = {size.X - own.X * 0.7f, own.Y * -0.3f};  // the label below stays readable
  }
  PutAutomatically(part, corner + within);
}

}  // namespace Engine
