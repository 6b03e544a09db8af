#include "creatures/figure/ground_shadow.h"

#include "creatures/figure/skeleton.h"
#include "engine/rendering/mesh_builder.h"
#include "engine/scene/scene_object.h"

namespace Zal {

void GroundShadow::OnCreated() {
  _body = Owner().FindChild(Skeleton::NameOf(Bone::Body));
  _skin = Owner().FindChild("Mesh")->Get<Engine::SkinnedRenderer>();
  Engine::MeshBuilder disc;
  disc.AddShadow({}, 1);
  _shadow = Owner().AddChild("Shadow").Add<Engine::MeshRenderer>();
  _shadow->Mesh = disc.Build("Shadow");
}

void GroundShadow::OnLateFrame() {
  constexpr float ABOVE_GROUND = 0.055f, WIDTH = 0.62f, LENGTH = 1;
  const Engine::Vector3 place = _body->LocalPosition;
  const float size = _body->LocalScale.X / (1 + std::max(place.Y, 0.0f));
  _shadow->Owner().LocalPosition = {place.X, ABOVE_GROUND, place.Z};
  _shadow->Owner().LocalRotation = _body->LocalRotation;
  _shadow->Owner().LocalScale = {size * WIDTH, 1, size * LENGTH};
  _shadow->Material().SetColour(Engine::Material::MAIN_COLOUR,
                                {1, 1, 1, 1 - _skin->Material().GetFloat("_Dissolve")});
}

}  // namespace Zal
