// Where the parts of the sanctuary's interface stand: over the world, at its edges.
#pragma once
#include "engine/interface/image.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

// Beside a point of its parent, which runs from (0, 0) at the lower left to (1, 1).
inline void PutAt(Engine::SceneObject& part, Engine::Vector2 anchor, Engine::Vector2 offset,
                  Engine::Vector2 size) {
  PutPart(part, {}, size);
  Engine::RectOf(part).SetPivot({0.5f, 0.5f});
  Engine::RectOf(part).SetAnchors(anchor, anchor);
  Engine::RectOf(part).SetAnchoredPosition(offset);
}

// As large as its parent.
inline void FillParent(Engine::SceneObject& part) {
  PutPart(part, {}, {});
  Engine::RectOf(part).Stretch();
}

}  // namespace Zal
