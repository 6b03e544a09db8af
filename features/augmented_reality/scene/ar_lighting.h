// Lights the creature as the player's surroundings are lit, which the camera tells with each picture.
#pragma once
#include "engine/core/listeners.h"
#include "engine/rendering/render_settings.h"
#include "engine/scene/component.h"
#include "platform/ar/ar_service.h"

namespace Zal {

class ARLighting : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

  float RemappedAmbient = 0;  // added to every estimate
  float LightingMultiplier = 1;
  // How bright it is, around 1. Below half of that, the player is told that it's too dark.
  float AmbientIntensity() const { return _ambientIntensity; }

  // Helps where the estimate is too dark for the player.
  void ToggleBrightMode() { _isBright = !_isBright; }

  // Of a picture with this average brightness, where 0.18 is usual.
  static float BrightnessColorScale(float averageBrightness);

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void Follow(const LightEstimate& estimate);

  float _brightModeValue = 0.25f;
  bool _isBright = false;
  float _ambientIntensity = 1;
  Engine::RenderSettings _before;
  Engine::Listeners _listeners;
};

}  // namespace Zal
