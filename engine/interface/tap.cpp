#include "engine/interface/tap.h"

#include <optional>

#include "engine/interface/canvas_group.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/selectable.h"
#include "engine/interface/shown_graphics.h"
#include "engine/scene/world.h"

namespace Engine {

namespace {

// Why the component wouldn't react, wherever it is touched.
std::string WhatDisables(const Component& target) {
  for (const SceneObject* above = &target.Owner(); above; above = above->Parent()) {
    if (!above->IsActiveSelf()) return above->Path() + " is inactive";
  }
  if (!target.IsActiveAndEnabled()) return "it is disabled";
  const InterfaceInput& input = InterfaceInput::Of(target.GetWorld());
  if (input.IsBlocked && input.IsBlocked()) return "all input is blocked";
  const auto* selectable = dynamic_cast<const Selectable*>(&target);
  if (!selectable || selectable->IsInteractable()) return "";
  return selectable->WasMadeInteractable() ? "a canvas group above it isn't interactable"
                                           : "it isn't interactable";
}

struct Place {
  std::optional<Vector2> Free;
  std::string Blocker;
};

// Tries the middle of the rectangle first, then points all over it.
void Search(const SceneObject& target, const std::vector<ShownGraphic>& shown, const Rectangle& area,
            Place& place) {
  constexpr float STEPS[] = {0.5f, 0.25f, 0.75f, 0.08f, 0.92f};
  for (const float x : STEPS) {
    for (const float y : STEPS) {
      const Vector2 point{area.X + area.Width * x, area.Y + area.Height * y};
      const Ref<SceneObject> hit = TouchedObject(shown, point);
      SceneObject* hearer = hit.Get();
      while (hearer && hearer != &target && !hearer->Get<ClickHandler>()) hearer = hearer->Parent();
      if (hearer == &target) {
        place.Free = point;
        return;
      }
      if (hit && place.Blocker.empty()) place.Blocker = "it is covered by " + hit->Path();
    }
  }
}

Place PlaceToTap(const Component& target) {
  const std::vector<ShownGraphic> shown = ShownGraphics(target.GetWorld());
  Place place;
  Search(target.Owner(), shown, RectOf(target).WorldRectangle(), place);
  if (place.Free) return place;
  for (const Ref<Graphic>& graphic : target.Owner().GetAllBelow<Graphic>()) {
    Search(target.Owner(), shown, graphic->Rect().WorldRectangle(), place);
    if (place.Free) return place;
  }
  if (place.Blocker.empty()) {
    place.Blocker = "nothing of it can be touched: it is outside of what is shown, or has no graphic";
  }
  return place;
}

}  // namespace

void Tap(Vector2 position) {
  InterfaceInput& input = InterfaceInput::Of(World::Current());
  input.Press(position);
  input.Release();
}

void Tap(const Component& target) {
  std::string blocker = WhatDisables(target);
  Place place;
  if (blocker.empty()) {
    place = PlaceToTap(target);
    blocker = place.Blocker;
  }
  if (!place.Free) throw InvalidOperation(target.Path() + " can't be tapped: " + blocker + ".");
  InterfaceInput& input = InterfaceInput::Of(target.GetWorld());
  const auto isTooNew = std::exchange(input.IsTooNew, nullptr);
  input.Press(*place.Free);
  input.IsTooNew = isTooNew;
  input.Release();
}

std::string WhatBlocksTap(const Component& target) {
  const std::string blocker = WhatDisables(target);
  if (!blocker.empty()) return blocker;
  const Place place = PlaceToTap(target);
  return place.Free ? "" : place.Blocker;
}

void Drag(Vector2 from, Vector2 to, int frames) {
  World& world = World::Current();
  InterfaceInput& input = InterfaceInput::Of(world);
  input.Press(from);
  for (int i = 1; i <= frames; i++) {
    input.MoveTo(from + (to - from) * (float(i) / frames));
    world.Step();
  }
  input.Release();
}

void PressBackButton() { InterfaceInput::Of(World::Current()).PressBack(); }

}  // namespace Engine
