#include "engine/interface/layout.h"

#include <algorithm>

#include "engine/interface/automatic_layout.h"
#include "engine/interface/interface_system.h"
#include "engine/interface/layout_element.h"
#include "engine/scene/world.h"

namespace Engine {

LayoutController::LayoutController() { InterfaceSystem::Start(GetWorld()); }
void LayoutController::OnEnabled() { InterfaceSystem::Of(GetWorld()).Layouts.Add(*this); }
void LayoutController::OnDisabled() { InterfaceSystem::Of(GetWorld()).Layouts.Remove(*this); }

namespace {

int DepthOf(const Component& component) {
  int depth = 0;
  for (const SceneObject* above = &component.Owner(); above; above = above->Parent()) depth++;
  return depth;
}

// Widths first, since the height of a text follows from its width; from the outside to the inside.
void ArrangeAll(const std::vector<LayoutController*>& controllers) {
  std::vector<std::pair<int, LayoutController*>> ordered;
  for (LayoutController* controller : controllers) {
    ordered.emplace_back(2 * DepthOf(*controller) + (controller->SizesItself() ? 0 : 1), controller);
  }
  std::stable_sort(ordered.begin(), ordered.end(),
                   [](const auto& one, const auto& other) { return one.first < other.first; });
  for (const Axis axis : {Axis::Horizontal, Axis::Vertical}) {
    for (const auto& [order, controller] : ordered) controller->Arrange(axis);
  }
}

}  // namespace

void Layout::Rebuild(SceneObject& root) {
  std::vector<LayoutController*> controllers;
  for (const Ref<LayoutController>& controller : root.GetAllBelow<LayoutController>()) {
    if (controller->IsEnabled()) controllers.push_back(controller.Get());
  }
  ArrangeAll(controllers);
  for (const Ref<RectTransform>& rectangle : root.GetAllBelow<RectTransform>()) rectangle->Refresh();
}

void Layout::RebuildAll(World& world) {
  InterfaceSystem& system = InterfaceSystem::Of(world);
  if (std::exchange(system.HasChanged, false)) {
    // Twice, since groups and automatic places follow from one another's sizes.
    ArrangeAutomatically(world);
    ArrangeAll(system.Layouts.All());
    ArrangeAutomatically(world);
  }
  ArrangeAll(system.Layouts.All());
  system.Pass++;
  for (const RectTransform* rectangle : system.Rectangles.All()) rectangle->RefreshOnce(system.Pass);
}

LayoutSizes Layout::SizesOf(const RectTransform& rectangle, Axis axis) {
  LayoutSizes sizes{-1, -1, -1};
  LayoutSizes asked{-1, -1, -1};  // by a layout element, which has the last word
  for (const auto& component : rectangle.Owner().Components()) {
    const auto* source = dynamic_cast<const LayoutSource*>(component.get());
    if (!source || !component->IsEnabled()) continue;
    const LayoutSizes found = source->SizesAlong(axis);
    LayoutSizes& into = dynamic_cast<const LayoutElement*>(source) ? asked : sizes;
    into.Min = std::max(into.Min, found.Min);
    into.Preferred = std::max(into.Preferred, found.Preferred);
    into.Flexible = std::max(into.Flexible, found.Flexible);
  }
  if (asked.Min >= 0) sizes.Min = asked.Min;
  if (asked.Preferred >= 0) sizes.Preferred = asked.Preferred;
  if (asked.Flexible >= 0) sizes.Flexible = asked.Flexible;
  if (sizes.Preferred < 0) sizes.Preferred = std::max(sizes.Min, Along(rectangle.Size(), axis));
  sizes.Min = std::max(sizes.Min, 0.0f);
  sizes.Preferred = std::max(sizes.Preferred, sizes.Min);
  sizes.Flexible = std::max(sizes.Flexible, 0.0f);
  return sizes;
}

}  // namespace Engine
