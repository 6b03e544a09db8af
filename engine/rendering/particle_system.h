// A particle effect as plain state: whether it plays, for how long, and how many of its particles live.
#pragma once
#include "engine/rendering/renderer.h"

namespace Engine {

class ParticleSystem final : public Renderer {
 public:
  void Describe(Fields& fields) override;

  float Duration = 1;  // seconds; a looping effect begins again
  bool Loops = false;
  bool PlaysOnEnable = true;
  bool Emits = true;
  float Rate = 10;  // particles a second
  float Lifetime = 1;
  Engine::Colour Colour;
  Vector3 ShapeScale{1, 1, 1};
  Vector3 Drift{0, 1, 0};  // how far a particle gets in its life, in the shape's sizes
  Vector3 Flip;            // 1 on an axis: all of it is mirrored there
  Ref<SceneObject> Floor;  // no particle falls lower; may be none
  float SpeedFactor = 1;

  void Play();
  void Pause() { _plays = false; }
  // Stops giving off; particles that live go on to their end, unless they are cleared.
  void Stop(bool clear = false);
  void Clear() { _living = 0; }
  void Emit(int count) { _living += float(count); }

  bool IsPlaying() const { return _plays; }
  // Whether anything of it can still be seen.
  bool IsAlive() const { return _plays || _living >= 1; }
  int ParticleCount() const { return int(_living); }
  float Time() const { return _time; }

 protected:
  void OnEnabled() override {
    if (PlaysOnEnable) Play();
  }
  void OnFrame() override;
  void OnDisabled() override { Stop(true); }

 private:
  bool _plays = false;
  float _time = 0;
  float _living = 0;
};

}  // namespace Engine
