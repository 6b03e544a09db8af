#include "features/augmented_reality/scene/ar_lighting.h"

#include <cmath>
#include <numbers>

#include "base/values/text.h"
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

// From how light adds up to how screens show it.
float ToScreen(float light) {
  light = Engine::Clamp01(light);
  return light <= 0.0031308f ? light * 12.92f : 1.055f * std::pow(light, 1 / 2.4f) - 0.055f;
}

std::vector<std::string> NamesOfKnown(const LightEstimate& estimate) {
  std::vector<std::string> known;
  const auto add = [&known](bool isKnown, const char* name) {
    if (isKnown) known.emplace_back(name);
  };
  add(estimate.Brightness.has_value(), "brightness");
  add(estimate.ColourTemperature.has_value(), "colour temperature");
  add(estimate.ColourCorrection.has_value(), "colour correction");
  add(estimate.MainLightDirection.has_value(), "direction");
  add(estimate.MainLightColour.has_value(), "main light's colour");
  add(estimate.MainLightLumens.has_value(), "lumens");
  add(estimate.Ambience.has_value(), "ambience");
  return known;
}

Colour ColourOfMainLight(const Colour& value) {
  constexpr float WHITE = std::numbers::pi_v<float>;
  return {ToScreen(value.R / WHITE), ToScreen(value.G / WHITE), ToScreen(value.B / WHITE), 1};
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

void ARLighting::OnDisabled() { GetWorld().Get<Engine::RenderSettings>() = _before; }

// --- What the camera tells

void ARLighting::Follow(const LightEstimate& estimate) {
  _last = estimate;
  if (_usesV2) {
    FollowAll(estimate);
  } else {
    FollowBrightness(estimate);
  }
}

float ARLighting::Strengthened(float estimate) const {
  return RemappedAmbient + (_isBright ? _brightModeValue : 0) + estimate * LightingMultiplier;
}

void ARLighting::Shine(const Colour& colour, float intensity) {
  auto& light = GetWorld().Get<Engine::RenderSettings>();
  light.SunLight = {colour.R * intensity, colour.G * intensity, colour.B * intensity, 1};
  if (_scalesAmbient) light.AmbientIntensity = _ambientIntensity = intensity;
}

void ARLighting::FollowBrightness(const LightEstimate& estimate) {
  Shine(Colour(), Strengthened(estimate.Brightness ? BrightnessColorScale(*estimate.Brightness) : 1));
}

// What knows more of the light goes before what knows less. A direction or an ambience that isn't told stays as it was.
void ARLighting::FollowAll(const LightEstimate& estimate) {
  if (NamesOfKnown(estimate).empty()) return;
  auto& light = GetWorld().Get<Engine::RenderSettings>();
  const float strength = estimate.MainLightLumens ? *estimate.MainLightLumens
                         : estimate.Brightness    ? BrightnessColorScale(*estimate.Brightness)
                                                  : 1;
  const float kelvins = estimate.ColourTemperature.value_or(0);
  const Colour colour = estimate.MainLightColour              ? ColourOfMainLight(*estimate.MainLightColour)
                        : estimate.ColourCorrection           ? *estimate.ColourCorrection
                        : kelvins >= 1000 && kelvins <= 40000 ? ColourOf(kelvins)
                                                              : Colour();
  Shine(colour, Strengthened(strength));
  if (estimate.MainLightDirection) light.Sun = -*estimate.MainLightDirection;
  if (!estimate.Ambience || !_scalesAmbient) return;
  constexpr float EVEN = 0.282095f;  // the first harmonic, in each direction
  const Engine::Vector3 around = (*estimate.Ambience)[0] * EVEN;
  light.Ambient = Engine::AmbientMode::Flat;
  light.AmbientLight = {around.X, around.Y, around.Z, 1};
}

// --- For developers

void ARLighting::RestoreAmbience() {
  auto& light = GetWorld().Get<Engine::RenderSettings>();
  light.Ambient = _before.Ambient;
  light.AmbientLight = _before.AmbientLight;
  light.AmbientIntensity = _before.AmbientIntensity;
}

void ARLighting::UseLightEstimationV2(bool isUsed) {
  _usesV2 = isUsed;
  RestoreAmbience();
}

void ARLighting::ScaleAmbient(bool isScaled) {
  _scalesAmbient = isScaled;
  RestoreAmbience();
}

std::string ARLighting::KnownOfLight() const {
  const std::vector<std::string> known = NamesOfKnown(_last);
  return known.empty() ? "nothing" : Orvex::Join(known, ", ");
}

}  // namespace Zal
