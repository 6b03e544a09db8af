// Changes the light of a whole scene for a moment, and back again to how it was:
//
//   Engine::RenderSettings dark = lighting.Initial();
//   dark.AmbientIntensity = 0.4f;
//   lighting.ApplyLightingOvertime(dark, 0.3f);
//   lighting.RevertLighting(0.6f);
//
// A scene that ends meanwhile leaves its own light behind.
#pragma once
#include <optional>

#include "engine/rendering/render_settings.h"
#include "engine/scene/component.h"
#include "engine/scene/routine.h"

namespace Zal {

class SceneLightingController : public Engine::Component {
 public:
  // Without what was changed here.
  const Engine::RenderSettings& Initial() const { return _initial ? *_initial : Present(); }

  void ApplyLightingOnce(const Engine::RenderSettings& lighting);
  void ApplyLightingOvertime(const Engine::RenderSettings& lighting, float seconds);
  void RevertLighting(float seconds);

 private:
  void OnDisabled() override;
  Engine::RenderSettings& Present() const;
  Engine::Routine Change(Engine::RenderSettings lighting, float seconds);
  Engine::Routine Revert(float seconds);

  std::optional<Engine::RenderSettings> _initial;  // while it is changed
  Engine::RoutineHandle _change;
};

}  // namespace Zal
