#include "engine/rendering/particle_system.h"

#include <algorithm>

#include "engine/scene/world.h"

namespace Engine {

void ParticleSystem::Describe(Fields& fields) {
  fields("_duration", Duration);
  fields("_loops", Loops);
  fields("_playOnAwake", PlaysOnEnable);
  fields("_emits", Emits);
  fields("_rate", Rate);
  fields("_lifetime", Lifetime);
  fields("_color", Colour);
  fields("_shapeScale", ShapeScale);
  fields("_drift", Drift);
  fields("_flip", Flip);
  fields("_speed", SpeedFactor);
  Renderer::Describe(fields);
}

void ParticleSystem::Play() {
  _plays = true;
  if (_time >= Duration) _time = 0;
}

void ParticleSystem::Stop(bool clear) {
  _plays = false;
  _time = 0;
  if (clear) Clear();
}

void ParticleSystem::OnFrame() {
  const float seconds = GetWorld().Clock.Delta() * SpeedFactor;
  // As many die as lived a lifetime's share; enough to know when an effect has faded.
  if (Lifetime > 0) _living = std::max(0.0f, _living - std::max(_living, 1.0f) * seconds / Lifetime);
  if (!_plays) return;
  _time += seconds;
  if (Emits) _living += Rate * seconds;
  if (_time < Duration) return;
  if (Loops) {
    _time = Duration > 0 ? std::fmod(_time, Duration) : 0;
  } else {
    _plays = false;
  }
}

}  // namespace Engine
