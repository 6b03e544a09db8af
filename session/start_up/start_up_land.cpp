/*
 * Builds a meadow with fog, a camera and the mascot, then places the mascot anew each frame so
 * that it appears at a chosen spot on the screen. RunTo sets only the aim, and OnFrame closes the
 * gap. OnCreated fills the references that the other methods use unchecked, so it has to come
 * first.
 */
#include "session/start_up/start_up_land.h"

#include <algorithm>

#include "battle/arena/arena_model.h"
#include "creatures/figure/figure.h"
#include "creatures/figure/ground_shadow.h"
#include "engine/rendering/render_settings.h"
#include "engine/scene/world.h"

namespace Zal {

using Engine::Quaternion;
using Engine::Vector3;

namespace {

constexpr float TURN = -30, FROM_ABOVE = 2;  // degrees
constexpr Vector3 PLACE{4.1f, 2.4f, -7.1f};
constexpr float SPEED = 1.6f;  // screens a second

}  // namespace

void StartUpLand::OnCreated() {
  const ArenaColours colours = ArenaColours::Of("Meadow");
  Owner().Add<ArenaLand>().Show(colours);
  auto& settings = GetWorld().Get<Engine::RenderSettings>();
  settings = {};
  settings.HasFog = true;
  settings.FogStart = 20;
  settings.FogEnd = 160;
  settings.FogColour = colours.Haze;
  settings.AmbientSky = colours.Sky;
  AddEye();
  _runner = AddFigure(Owner(), FigurePlan::OfMascot(), "Mascot");
  _runner->Add<GroundShadow>();
  _animator = _runner->Get<Engine::Animator>();
}

void StartUpLand::AddEye() {
  Engine::SceneObject& eye = Owner().AddChild("Eye");
  eye.Tag = Engine::Camera::MAIN_TAG;
  eye.SetPosition(PLACE);
  eye.SetRotation(Quaternion::FromEuler(FROM_ABOVE, TURN, 0));
  _eye = eye.Add<Engine::Camera>();
}

void StartUpLand::ShowMascot(bool isShown) {
  if (_runner->IsActiveSelf() != isShown) _runner->SetActive(isShown);
}

void StartUpLand::OnFrame() {
  const float step = SPEED * float(GetWorld().Clock.Delta());
  const bool runs = _aim.X - _place.X > 0.001f;
  // X never goes back: at 0.5 with an aim of 0.3 it stays at 0.5. Y takes the aim's value at once.
  _place = {std::min(_place.X + step, std::max(_aim.X, _place.X)), _aim.Y};
  if (const char* const state = runs ? "Run" : "Idle"; !_animator->IsIn(state)) _animator->Play(state);
  const Engine::Ray ray = _eye->ViewRay(_place);
  // A level or rising ray doesn't meet the ground at height 0, so the mascot stays where it was.
  if (ray.Direction.Y >= 0) return;
  _runner->SetPosition(ray.Origin + ray.Direction * (-ray.Origin.Y / ray.Direction.Y));
  // A little towards who looks on.
  constexpr float ASIDE = 68;
  // Running gives -30 + 112 = 82 degrees, standing -30 + 180 = 150.
  _runner->SetRotation(Quaternion::FromEuler(0, TURN + (runs ? 90 + 90 - ASIDE : 180), 0));
}

}  // namespace Zal
