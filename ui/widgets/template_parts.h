// For templates whose parts have places of their own, which the automatic layout leaves alone. GatherParts is to be
// called from ArrangeTemplate, the others also later.
#pragma once
#include "engine/interface/layout_element.h"
#include "engine/scene/component.h"

namespace Zal {

// The part stands in the middle of its parent, or beside it by so much.
inline void PutPart(Engine::SceneObject& part, Engine::Vector2 place, Engine::Vector2 size) {
  const Engine::Ref<Engine::LayoutElement> element = part.Get<Engine::LayoutElement>();
  (element ? *element : part.Add<Engine::LayoutElement>()).IgnoresLayout = true;
  Engine::RectOf(part).SetSize(size);
  Engine::RectOf(part).SetAnchoredPosition(place);
}

// The part stands where its parent's layout group puts it.
inline void LeaveToGroup(Engine::SceneObject& part) { Engine::RectOf(part).SetAnchors({0, 1}, {0, 1}); }

// Hangs all parts below one plain object, which it answers: no plate is painted behind them then.
inline Engine::SceneObject& GatherParts(const Engine::Component& thing) {
  const std::vector<Engine::SceneObject*> parts = thing.Owner().Children();
  Engine::SceneObject& plain = thing.Owner().AddChild("Parts");
  for (Engine::SceneObject* const part : parts) part->SetParent(&plain, Engine::KeepPlace::Local);
  return plain;
}

}  // namespace Zal
