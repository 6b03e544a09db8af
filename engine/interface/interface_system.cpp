#include "engine/interface/interface_system.h"

#include <algorithm>

#include "engine/device/device.h"
#include "engine/interface/furniture.h"
#include "engine/interface/layout.h"
#include "engine/interface/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"

namespace Engine {

namespace {
// Of the present world: asked for so often that looking it up would show.
InterfaceSystem* Present = nullptr;
}  // namespace

InterfaceSystem::InterfaceSystem(World& world) : _world(world) {
  Present = this;
  FollowScreen();
  _listeners.Add(world.During(FramePhase::Layout), this, &InterfaceSystem::OnLayout);
  _listeners.Add(world.Get<Templates>().Built, &FurnishTemplate);
}

InterfaceSystem::~InterfaceSystem() {
  if (Present == this) Present = nullptr;
}

InterfaceSystem& InterfaceSystem::Of(World& world) {
  return Present && &Present->_world == &world ? *Present : world.Get<InterfaceSystem>();
}

void InterfaceSystem::Start(World& world) { Of(world); }

void InterfaceSystem::FollowScreen() {
  const PixelSize size = _world.Get<Device>().Screen.Size();
  if (size.Width <= 0 || size.Height <= 0) return;
  const Vector2 units{WIDTH, WIDTH * float(size.Height) / float(size.Width)};
  if (units == ScreenSize) return;
  ScreenSize = units;
  HasChanged = true;
}

void InterfaceSystem::OnLayout() {
  FollowScreen();
  Layout::RebuildAll(_world);
}

void SortAsInScene(std::vector<SceneObject*>& objects) {
  std::vector<std::pair<std::vector<size_t>, SceneObject*>> places;
  for (SceneObject* object : objects) {
    std::vector<size_t>& place = places.emplace_back(std::vector<size_t>(), object).first;
    for (const SceneObject* above = object; above; above = above->Parent()) {
      place.push_back(above->SiblingIndex());
    }
    std::reverse(place.begin(), place.end());
  }
  std::stable_sort(places.begin(), places.end(),
                   [](const auto& one, const auto& other) { return one.first < other.first; });
  std::transform(places.begin(), places.end(), objects.begin(), [](const auto& one) { return one.second; });
}

}  // namespace Engine
