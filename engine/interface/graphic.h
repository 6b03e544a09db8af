// Something that the interface draws and that fingers can touch: the base of Text, Image and RawImage.
#pragma once
#include "engine/core/ptr.h"
#include "engine/interface/rect_transform.h"
#include "engine/rendering/forward.h"

namespace Engine {

class Graphic : public Component {
 public:
  Graphic();
  void Describe(Fields& fields) override;

  Engine::Colour Colour;
  // Multiplied with the colour: how buttons show their state.
  Engine::Colour Tint;
  // Whether touches stop here. An invisible graphic stops them, too; a text that was set to nothing doesn't.
  bool IsRaycastTarget = true;
  Ptr<Engine::Material> Material;

  void SetAlpha(float alpha) { Colour.A = alpha; }
  RectTransform& Rect() const;

 protected:
  void OnEnabled() override;
  void OnDisabled() override {}

 private:
  mutable Ref<RectTransform> _rectangle;
};

}  // namespace Engine
