// Light in the graphic's colour that turns slowly behind something precious:
//
//   fields("_light", _light);          // before what it shines around
//   _light->Colour = rarity->TextColor;
#pragma once
#include "engine/interface/mesh_graphic.h"

namespace Zal {

class LightRays : public Engine::MeshGraphic {
 private:
  void OnCreated() override { IsRaycastTarget = false; }
  void OnFrame() override;
  void AddFan(float radius, int from, int to, int all, float turn, float alpha);
};

}  // namespace Zal
