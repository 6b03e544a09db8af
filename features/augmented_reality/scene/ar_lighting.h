// Lights the creature as the player's surroundings are lit, which the camera tells with each picture.
#pragma once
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

  // --- For developers
  // The first way follows only how bright the picture is, the second one whatever is known.
  bool UsesLightEstimationV2() const { return _usesV2; }
  void UseLightEstimationV2(bool isUsed);
  // Otherwise only the main light follows, and the rest stays as it was before.
  bool ScalesAmbient() const { return _scalesAmbient; }
  void ScaleAmbient(bool isScaled);
  // What the last picture has told, by its names.
  std::string KnownOfLight() const;

  // Of a picture with this average brightness, where 0.18 is usual.
  static float BrightnessColorScale(float averageBrightness);

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void Follow(const LightEstimate& estimate);
  void FollowBrightness(const LightEstimate& estimate);
  void FollowAll(const LightEstimate& estimate);
  float Strengthened(float estimate) const;
  void Shine(const Engine::Colour& colour, float intensity);
  void RestoreAmbience();

  float _brightModeValue = 0.25f;
  bool _isBright = false, _usesV2 = true, _scalesAmbient = true;
  float _ambientIntensity = 1;
  LightEstimate _last;
  Engine::RenderSettings _before;
};

}  // namespace Zal
