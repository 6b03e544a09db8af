// A camera of the scene. Canvases are drawn through one.
#pragma once
#include "engine/scene/component.h"

namespace Engine {

class Camera : public Component {
 public:
  void Describe(Fields& fields) override { fields("_fieldOfView", FieldOfView); }

  float FieldOfView = 60;
};

}  // namespace Engine
