// A rim of strokes along the edge of its rectangle, in the graphic's colour: a place that waits for something.
#pragma once
#include "engine/interface/mesh_graphic.h"

namespace Zal {

class DashedFrame : public Engine::MeshGraphic {
 private:
  void OnCreated() override { IsRaycastTarget = false; }
  void OnLateFrame() override;
  // Along a line, from one end to the other.
  void AddStrokes(Engine::Vector2 from, Engine::Vector2 to);
};

}  // namespace Zal
