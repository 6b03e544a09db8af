// The lighting that a whole scene shares: sky, sun, ambient light, fog and how far shadows reach.
#pragma once
#include "engine/core/ptr.h"
#include "engine/math/vector.h"
#include "engine/rendering/material.h"

namespace Engine {

enum class AmbientMode { Skybox = 0, Gradient = 1, Flat = 3, Custom = 4 };
enum class FogMode { Linear = 1, Exponential = 2, ExponentialSquared = 3 };

struct RenderSettings {
  Ptr<Material> Skybox;
  AmbientMode Ambient = AmbientMode::Skybox;
  Colour AmbientSky{0.2f, 0.2f, 0.2f, 1}, AmbientEquator{0.1f, 0.1f, 0.1f, 1}, AmbientGround{0, 0, 0, 1};
  Colour AmbientLight{0.2f, 0.2f, 0.2f, 1};
  float AmbientIntensity = 1;

  bool HasFog = false;
  FogMode Fog = FogMode::ExponentialSquared;
  Colour FogColour{0.5f, 0.5f, 0.5f, 1};
  float FogDensity = 0.01f, FogStart = 0, FogEnd = 300;

  // Towards the sun. Usually it stands behind the left shoulder of whoever looks along Z.
  Vector3 Sun{-0.45f, 0.8f, -0.4f};
  Colour SunLight;  // its colour, and how bright it is
  float ShadowDistance = 150;
};

}  // namespace Engine
