#include "fx/lighting/scene_lighting_controller.h"

#include "core/tween/animate.h"
#include "engine/scene/world.h"

namespace Zal {

using Engine::Lerp;
using Engine::RenderSettings;

namespace {

// What isn't listed here is as in the second one from the start.
RenderSettings Blend(const RenderSettings& from, const RenderSettings& to, float share) {
  RenderSettings blend = to;
  blend.AmbientSky = Lerp(from.AmbientSky, to.AmbientSky, share);
  blend.AmbientEquator = Lerp(from.AmbientEquator, to.AmbientEquator, share);
  blend.AmbientGround = Lerp(from.AmbientGround, to.AmbientGround, share);
  blend.AmbientLight = Lerp(from.AmbientLight, to.AmbientLight, share);
  blend.AmbientIntensity = Lerp(from.AmbientIntensity, to.AmbientIntensity, share);
  blend.FogColour = Lerp(from.FogColour, to.FogColour, share);
  blend.FogDensity = Lerp(from.FogDensity, to.FogDensity, share);
  blend.FogStart = Lerp(from.FogStart, to.FogStart, share);
  blend.FogEnd = Lerp(from.FogEnd, to.FogEnd, share);
  return blend;
}

}  // namespace

RenderSettings& SceneLightingController::Present() const { return GetWorld().Get<RenderSettings>(); }

void SceneLightingController::ApplyLightingOnce(const RenderSettings& lighting) {
  _change.Stop();
  if (!_initial) _initial = Present();
  Present() = lighting;
}

void SceneLightingController::ApplyLightingOvertime(const RenderSettings& lighting, float seconds) {
  _change.Stop();
  if (!_initial) _initial = Present();
  _change = Start(Change(lighting, seconds));
}

void SceneLightingController::RevertLighting(float seconds) {
  if (!_initial) return;
  _change.Stop();
  _change = Start(Revert(seconds));
}

Engine::Routine SceneLightingController::Change(RenderSettings lighting, float seconds) {
  const std::function<void(float)> show = [this, from = Present(), to = lighting](float share) {
    Present() = Blend(from, to, share);
  };
  co_await Animate(seconds, Easing::Linear, show);
}

Engine::Routine SceneLightingController::Revert(float seconds) {
  co_await Change(*_initial, seconds);
  _initial.reset();
}

void SceneLightingController::OnDisabled() {
  _change.Stop();
  if (_initial) Present() = *_initial;
  _initial.reset();
}

}  // namespace Zal
