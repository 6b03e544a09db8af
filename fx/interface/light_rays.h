// Light in the graphic's colour that turns slowly behind something precious:
//
//   fields("_light", _light);          // before what it shines around
//   _light->Colour = rarity->TextColor;
//   _light->ShineBehind(*_picture);    // and follows it; otherwise it fills its own rectangle
#pragma once
#include "engine/interface/mesh_graphic.h"

namespace Zal {

class LightRays : public Engine::MeshGraphic {
 public:
  void ShineBehind(Engine::Component& part) { _part = &part.Owner(); }

 private:
  void OnCreated() override { IsRaycastTarget = false; }
  void OnFrame() override;
  void AddFan(float radius, int from, int to, int all, float turn, float alpha);
  void FollowPart();

  Engine::Ref<Engine::SceneObject> _part;
};

}  // namespace Zal
