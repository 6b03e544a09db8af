// What suits an effect's particles to where they are seen. Each belongs on the object that has the particles.
#pragma once
#include "engine/rendering/particle_system.h"
#include "engine/scene/scene_object.h"

namespace Zal {

// Mirrors them: one effect serves blows from the left and from the right.
class FlipParticle : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("flipX", FlipX), fields("flipY", FlipY); }

  bool FlipX = false, FlipY = false;

 private:
  void OnFirstFrame() override;
};

// Lets what is large give off more of them.
class ParticleCountByScale : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

  Engine::Ref<Engine::SceneObject>
      TargetScale;  // its own object, with all that it is part of, when none is set
  float UnscaledAmount = 0, AmountRatioedByScale = 10;  // particles a second

 private:
  void OnEnabled() override;
};

// Fills the screen with them, whatever its shape.
class VfxAspectRatioFitter : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("_referenceHeight", ReferenceHeight); }

  float ReferenceHeight = 5;  // that the screen shows at their distance

 private:
  void OnEnabled() override;
};

// Keeps them above what their object stands on.
class FindCollisionPlane : public Engine::Component {
 private:
  void OnFirstFrame() override;
};

}  // namespace Zal
