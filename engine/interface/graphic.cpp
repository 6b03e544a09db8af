#include "engine/interface/graphic.h"

#include "engine/interface/interface_system.h"
#include "engine/rendering/material.h"

namespace Engine {

Graphic::Graphic() { InterfaceSystem::Start(GetWorld()); }

void Graphic::Describe(Fields& fields) {
  fields("_colour", Colour);
  fields("_tint", Tint);
  fields("_isRaycastTarget", IsRaycastTarget);
  fields("_material", Material);
}

void Graphic::OnEnabled() { Rect(); }

RectTransform& Graphic::Rect() const {
  if (!_rectangle) _rectangle = RectOf(*this);
  return *_rectangle;
}

}  // namespace Engine
