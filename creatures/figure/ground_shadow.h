// The soft shadow below a creature, which makes it stand on the ground. It follows the body when that lunges or jumps, and
// goes with it. Belongs on the model that AddFigure answers.
#pragma once
#include "engine/rendering/mesh_renderer.h"

namespace Zal {

class GroundShadow : public Engine::Component {
 public:
  // Of one that flies, in metres: the ground lies that far below its place.
  float FlyingHeight = 0;

 private:
  void OnCreated() override;
  void OnLateFrame() override;
  float ShareInReach() const;

  Engine::Ref<Engine::SceneObject> _body;
  Engine::Ref<Engine::SkinnedRenderer> _skin;
  Engine::Ref<Engine::MeshRenderer> _shadow;
};

}  // namespace Zal
