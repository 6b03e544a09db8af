#include "features/augmented_reality/scene/ar_lighting.h"

#include <cmath>

#include "engine/scene/world.h"
#include "platform/ar/ar_setup.h"

namespace Zal {

using Engine::Colour;

namespace {

// The colour of a body that glows at this temperature, as its share of each part.
Colour ColourOf(float kelvins) {
  const float heat = kelvins / 100;
  const auto part = [](float value) { return Engine::Clamp01(value / 255); };
  const float red = heat <= 66 ? 255 : 329.7f * std::pow(heat - 60, -0.1332f);
  const float green =
      heat <= 66 ? 99.47f * std::log(heat) - 161.12f : 288.12f * std::pow(heat - 60, -0.0755f);
  const float blue = heat >= 66 ? 255 : heat <= 19 ? 0 : 138.52f * std::log(heat - 10) - 305.04f;
  return {part(red), part(green), part(blue), 1};
}

}  // namespace

void ARLighting::Describe(Engine::Fields& fields) {
  fields("RemappedAmbient", RemappedAmbient);
  fields("LightingMultiplier", LightingMultiplier);
  fields("_brightModeValue", _brightModeValue);
}

float ARLighting::BrightnessColorScale(float averageBrightness) {
  const float share = averageBrightness / 0.18f;
  return share < 1 ? share * 0.8f : (1 - 1 / (share + 1)) * 1.6f;
}

void ARLighting::OnEnabled() {
  _before = GetWorld().Get<Engine::RenderSettings>();
  GetWorld().Get<Engine::RenderSettings>().HasFog = false;
  if (ArService* const service = ArSetup::Instance().Service())
    _listeners.Add(service->FrameReceived, this, &ARLighting::Follow);
}

void ARLighting::OnDisabled() {
  _listeners.Clear();
  GetWorld().Get<Engine::RenderSettings>() = _before;
}

// What the camera doesn't tell stays as it was.
void ARLighting::Follow(const LightEstimate& estimate) {
  auto& light = GetWorld().Get<Engine::RenderSettings>();
  const float scale = estimate.Brightness ? BrightnessColorScale(*estimate.Brightness) : 1;
  _ambientIntensity = RemappedAmbient + (_isBright ? _brightModeValue : 0) + scale * LightingMultiplier;
  light.AmbientIntensity = _ambientIntensity;
  const float kelvins = estimate.ColourTemperature.value_or(0);
  const Colour colour = kelvins >= 1000 && kelvins <= 40000 ? ColourOf(kelvins) : Colour();
  light.SunLight = {colour.R * _ambientIntensity, colour.G * _ambientIntensity, colour.B * _ambientIntensity,
                    1};
  if (estimate.MainLightDirection) light.Sun = -*estimate.MainLightDirection;
}

}  // namespace Zal
