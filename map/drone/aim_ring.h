// The ring in the middle of the view: it fills while a dart is charged, and turns green once it is ready.
#pragma once
#include "engine/interface/mesh_graphic.h"

namespace Zal {

class AimRing : public Engine::MeshGraphic {
 public:
  // From 0 to 1.
  void ShowCharge(float charge);
  // Of the dot in its middle.
  void SetDotScale(float scale);
  void OnCreated() override { ShowCharge(0); }

 private:
  void AddArc(float inner, float outer, float share, Engine::Colour colour);
  float _charge = 0, _dotScale = 1;
};

// Points up until it is turned.
class WayArrow : public Engine::MeshGraphic {
  void OnCreated() override;
};

}  // namespace Zal
