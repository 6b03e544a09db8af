// For templates of things that are no cards: their parts hang below one plain object, so that no plate is painted
// behind them.
#pragma once
#include "engine/scene/component.h"

namespace Zal {

inline Engine::SceneObject& GatherParts(const Engine::Component& thing) {
  const std::vector<Engine::SceneObject*> parts = thing.Owner().Children();
  Engine::SceneObject& plain = thing.Owner().AddChild("Parts");
  for (Engine::SceneObject* const part : parts) part->SetParent(&plain, Engine::KeepPlace::Local);
  return plain;
}

}  // namespace Zal
