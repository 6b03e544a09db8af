#include "creatures/figure/ground_shadow.h"

#include "creatures/figure/skeleton.h"
#include "engine/rendering/camera.h"
#include "engine/rendering/mesh_builder.h"
#include "engine/rendering/render_settings.h"
#include "engine/scene/world.h"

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
  _shadow->Owner().LocalPosition = {place.X, ABOVE_GROUND - FlyingHeight / Owner().Scale().Y, place.Z};
  _shadow->Owner().LocalRotation = _body->LocalRotation;
  _shadow->Owner().LocalScale = {size * WIDTH, 1, size * LENGTH};
  const float strength = (1 - _skin->Material().GetFloat("_Dissolve")) * ShareInReach();
  _shadow->SetEnabled(_skin->IsEnabled() && strength > 0);
  _shadow->Material().SetColour(Engine::Material::MAIN_COLOUR, {1, 1, 1, strength});
}

// Shadows reach as far as the scene says, and fade out before.
float GroundShadow::ShareInReach() const {
  constexpr float FADING = 0.25f;  // of the reach
  const auto camera = Engine::Camera::Main(GetWorld());
  if (!camera) return 1;
  const float reach = GetWorld().Get<Engine::RenderSettings>().ShadowDistance;
  const float distance = (camera->Owner().Position() - Owner().Position()).Length();
  return Engine::Clamp01((reach - distance) / std::max(reach * FADING, 0.01f));
}

}  // namespace Zal
