// The corners of a frame around the middle of the view, in which the floor is looked for: they come together as the player
// looks down, and are wide apart when he looks away from it.
#pragma once
#include "engine/interface/mesh_graphic.h"

namespace Zal {

class ScanImageFeedback : public Engine::MeshGraphic {
 public:
  // How large it is for a way to look.
  static float ScaleFor(Engine::Vector3 forward);

 private:
  void OnCreated() override;
  void OnFrame() override;
};

}  // namespace Zal
