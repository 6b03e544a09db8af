// What the folders add to the map around the player. Each part is an object of its own, which is there as long as the
// map, and active while the player looks at it. The folder's setup.cpp says so:
//
//   DefineMapPart<PlayableLocationManager>(world);
#pragma once
#include <functional>
#include <vector>

#include "engine/scene/template.h"
#include "engine/scene/world.h"

namespace Zal {

struct MapParts {
  std::vector<std::function<void(Engine::SceneObject& map)>> Add;
};

template <class T>
void DefineMapPart(Engine::World& world) {
  world.Get<MapParts>().Add.push_back(
      [](Engine::SceneObject& map) { Engine::Instantiate(Engine::Template<T>(), &map); });
}

}  // namespace Zal
