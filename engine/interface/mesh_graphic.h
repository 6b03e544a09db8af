// Triangles in the interface: for whoever shows a model there, or a shape that no image has.
#pragma once
#include <vector>

#include "engine/interface/graphic.h"

namespace Engine {

class MeshGraphic : public Graphic {
 public:
  struct Vertex {
    Vector3 Place;  // from the rectangle's pivot, in its units; what has the smaller Z lies before the rest
    Engine::Colour Shade;
  };
  std::vector<Vertex> Vertices;
  std::vector<int32_t> Triangles;  // three vertices each
  bool HasSmoothEdges = false;     // for what is worth the time, as creatures are

  // Called whenever it is about to be painted, for shapes that cost much and change all the time.
  virtual void TakeShape() {}
};

}  // namespace Engine
