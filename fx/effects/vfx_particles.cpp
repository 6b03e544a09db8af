#include "fx/effects/vfx_particles.h"

#include "engine/rendering/camera.h"
#include "engine/scene/world.h"

namespace Zal {

using Engine::ParticleSystem;

void FlipParticle::OnFirstFrame() {
  if (const auto particles = FindSibling<ParticleSystem>())
    particles->Flip = {FlipX ? 1.0f : 0.0f, FlipY ? 1.0f : 0.0f, 0};
}

void ParticleCountByScale::Describe(Engine::Fields& fields) {
  fields("_targetScale", TargetScale, Engine::LeftEmpty{});
  fields("_unscaledAmount", UnscaledAmount);
  fields("_amountRatioedByScale", AmountRatioedByScale);
}

void ParticleCountByScale::OnEnabled() {
  const auto particles = FindSibling<ParticleSystem>();
  if (!particles) return;
  const float scale = TargetScale ? TargetScale->LocalScale.X : Owner().Scale().X;
  particles->Rate = UnscaledAmount + AmountRatioedByScale * scale;
}

void VfxAspectRatioFitter::OnEnabled() {
  const auto particles = FindSibling<ParticleSystem>();
  const auto camera = Engine::Camera::Main(GetWorld());
  if (particles && camera)
    particles->ShapeScale = {ReferenceHeight * camera->Aspect(), ReferenceHeight, particles->ShapeScale.Z};
}

void FindCollisionPlane::OnFirstFrame() {
  const auto particles = FindSibling<ParticleSystem>();
  if (particles && Owner().Parent()) particles->Floor = *Owner().Parent();
}

}  // namespace Zal
