#include "fx/creatures/vfx_dust_controller.h"

#include "base/toolbox/scene_extensions.h"
#include "creatures/figure/skeleton.h"
#include "engine/scene/template.h"

namespace Zal {

using Engine::SceneObject;
using Engine::Vector3;

namespace {

// Metres, for a creature of size 1. In between, a foot neither lands nor leaves.
constexpr float LEAVES_GROUND = 0.095f, TOUCHES_GROUND = 0.08f;
constexpr float SLIDES = 1.4f;  // metres a second
constexpr int PARTICLES = 5;    // of a puff

// A limb that reaches the ground is a leg.
constexpr float REACH = 0.1f;

}  // namespace

VfxDustController& VfxDustController::AddTo(SceneObject& model, const FigurePlan& plan) {
  auto& dust = model.Add<VfxDustController>();
  const Skeleton skeleton = Skeleton::Of(plan);
  for (const auto& [limb, left, right] : {std::tuple(skeleton.Hind, Bone::HindFootLeft, Bone::HindFootRight),
                                          {skeleton.Fore, Bone::ForeFootLeft, Bone::ForeFootRight}}) {
    if (limb.End.Y > REACH) continue;
    const Vector3 sole(limb.End.X - limb.Joint.X, -limb.Joint.Y, limb.End.Z - limb.Joint.Z);
    for (const auto& [bone, side] : {std::pair(left, 1.0f), {right, -1.0f}})
      if (const auto foot = Orvex::FindObject(model, Skeleton::NameOf(bone)))
        dust.AddFoot(*foot, {sole.X * side, sole.Y, sole.Z});
  }
  return dust;
}

void VfxDustController::AddFoot(SceneObject& bone, Vector3 sole) {
  Foot& foot = _feet.emplace_back();
  foot.Sole = bone.AddChild("Sole");
  foot.Sole->LocalPosition = sole;
  foot.Last = foot.Sole->Position();
  if (const auto original = GetWorld().Get<Engine::Templates>().Find(DUST))
    foot.Dust = Engine::Instantiate(*original, &*foot.Sole).Get<Engine::ParticleSystem>();
}

void VfxDustController::SetShown(bool isShown) {
  if (std::exchange(_isShown, isShown) == isShown) return;
  for (const Foot& foot : _feet)
    if (foot.Dust) foot.Dust->Owner().SetActive(isShown);
}

void VfxDustController::OnEnabled() {
  for (Foot& foot : _feet) foot.Last = foot.Sole->Position();
}

void VfxDustController::OnLateFrame() {
  bool hasLanded = false;
  for (Foot& foot : _feet) hasLanded |= Follow(foot);
  if (hasLanded) Landed.Raise();
}

bool VfxDustController::Follow(Foot& foot) {
  const Vector3 place = foot.Sole->Position();
  const float size = Owner().Scale().X, height = Owner().ToLocal(place).Y;
  const float way = (place - std::exchange(foot.Last, place)).Length();
  const bool hasLanded = !foot.IsOnGround && height < TOUCHES_GROUND;
  if (hasLanded) foot.IsOnGround = true;
  if (height >= LEAVES_GROUND) foot.IsOnGround = false;
  if (!foot.Dust) return hasLanded;
  foot.Dust->Emits = foot.IsOnGround && way > SLIDES * size * GetWorld().Clock.Delta();
  if (hasLanded || foot.Dust->Emits) foot.Dust->Owner().SetPosition(place);
  if (hasLanded && _isShown) foot.Dust->Emit(PARTICLES);
  return hasLanded;
}

// The dust doesn't hang below the creature, so that it must be told.
void VfxDustController::OnDisabled() {
  for (const Foot& foot : _feet)
    if (foot.Dust) {
      foot.Dust->Emits = false;
      foot.Dust->Clear();
    }
}

void VfxDustController::OnDestroyed() {
  for (const Foot& foot : _feet)
    if (foot.Dust) GetWorld().Destroy(foot.Dust->Owner());
}

}  // namespace Zal
