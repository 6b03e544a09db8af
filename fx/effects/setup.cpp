// The effects that creatures can have, as templates for those who ask for them by name: `{"guid": "EffectStun.object"}`.
#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "engine/animation/animator.h"
#include "engine/files/directories.h"
#include "engine/rendering/sprite_renderer.h"
#include "fx/creatures/body_effects.h"
#include "fx/creatures/creature_material_manager.h"
#include "fx/creatures/vfx_dust_controller.h"
#include "fx/effects/blood_manager.h"
#include "fx/effects/change_blood_color.h"
#include "fx/effects/effect_shapes.h"
#include "fx/effects/look_at_main_camera.h"
#include "fx/effects/vfx_activator.h"
#include "fx/effects/vfx_parent_to_camera.h"
#include "fx/effects/vfx_particles.h"
#include "fx/effects/vfx_placement.h"

namespace Zal {

namespace {

using Engine::Colour;
using Engine::SceneObject;
using namespace EffectShapes;

// Flat ones turn to the camera, and stand so far in front of the body's middle.
constexpr float BEHIND = -1.4f, ROUND = 0, CLOSE = 0.5f, IN_FRONT = 0.9f;

struct Look {
  const char* Name;
  EffectShape Shape;
  Colour Tint;  // above 1 they glow
  const char* Motion;
  float Distance;
};

constexpr Colour RED{1.5f, 0.2f, 0.15f, 1}, BLOOD{0.95f, 0.05f, 0.08f, 1}, GREEN{0.3f, 1.6f, 0.4f, 1},
    YELLOW{1.7f, 1.35f, 0.2f, 1}, ORANGE{1.7f, 0.6f, 0.1f, 1}, BLUE{0.25f, 0.75f, 1.7f, 1},
    PURPLE{1.1f, 0.35f, 1.5f, 1}, GREY{0.75f, 0.8f, 0.85f, 1}, PALE{1.6f, 1.6f, 1.7f, 1},
    SAND{1, 0.85f, 0.6f, 0.8f};

void AddBlood(SceneObject& all, const Colour& colour) {
  AddDrops(all, {1, 1, 1, 1});
  all.Add<ChangeBloodColor>().SetBloodColor(colour);
}

// With a fine spray away from the blow, which the other side mirrors.
SceneObject& AddSplash(SceneObject& all, const Colour& colour) {
  AddDrops(all, {1, 1, 1, 1});
  auto& spray = all.AddChild("Spray").Add<Engine::ParticleSystem>();
  spray.Duration = 0.2f;
  spray.Rate = 90;
  spray.Lifetime = 0.4f;
  spray.ShapeScale = {0.5f, 0.5f, 0.5f}, spray.Drift = {2.4f, 0.3f, 0};
  all.Add<ChangeBloodColor>().SetBloodColor(colour);
  return spray.Owner();
}
void AddBloodFromLeft(SceneObject& all, const Colour& colour) { AddSplash(all, colour); }
void AddBloodFromRight(SceneObject& all, const Colour& colour) {
  AddSplash(all, colour).Add<FlipParticle>().FlipX = true;
}

// Who is healed stands in a ring of light, unless he flies. It lies on the ground while the creature moves above it.
void AddHealing(SceneObject& all, const Colour& colour) {
  AddPluses(all, colour);
  SceneObject& effect = *all.Parent()->Parent();
  SceneObject& floor = effect.AddChild("Floor");
  effect.Add<VfxMoveToGround>().Objects = {floor};
  auto& frozen = floor.Add<FreezeSceneObject>();
  frozen.TimeToFreeze = 0;
  frozen.Position.X = frozen.Position.Z = false;
  AddRing(floor.AddChild("Ground"), colour.WithAlpha(0.7f));
  auto& rule = effect.Add<VFXSceneObjectDisabler>();
  rule.BlacklistNames = {"zephyr", "stormshale", "eclipsar"};
  rule.ObjectsToDisable = {floor};
}

// Whoever uses it says between whom it flows.
void AddStream(SceneObject& all, const Colour& colour) {
  auto& line = all.Add<Engine::LineRenderer>();
  line.Width = 0.12f;
  line.Material().SetColour(Engine::Material::MAIN_COLOUR, colour);
}

Engine::Ptr<Engine::Material> MakeGlow(const Colour& colour, float distance) {
  const auto glow = Engine::New<Engine::Material>("Glow");
  glow->SetColour(Engine::Material::MAIN_COLOUR, colour);
  glow->SetFloat("_OffsetStrength", distance);
  return glow;
}

// A second skin over the creature's own, which comes and goes slowly.
void AddGlow(SceneObject& all, const Colour& colour) {
  using Layer = CreatureMaterialApplierAnimated;
  constexpr float SECONDS = 0.5f;
  const auto states = Engine::New<Engine::AnimatorController>();
  for (const char* const moment : {"TriggerIntroCheatDeath", "TriggerOutroCheatDeath"})
    states->State(moment, SECONDS);
  auto& layer = all.Parent()->Add<Layer>();
  layer.MaterialToApply = MakeGlow(colour.WithAlpha(0.45f), 0.03f);
  layer.SetAnimation(Layer::CreatureVFXMaterialType::CheatDeath, states);
}

void AddGoldenRing(SceneObject& all, const Colour& colour) { AddRing(all, colour), AddGlow(all, colour); }

// Anger that surrounds the whole creature, and rises from it.
void AddAnger(SceneObject& all, const Colour& colour) {
  AddBubbles(all, colour);
  all.Add<VfxBatRevenge>().RevengeMaterial = MakeGlow(colour.WithAlpha(0.35f), 0.1f);
}

void AddAfterImage(SceneObject& all, const Colour& colour) {
  all.Add<VfxBatEvasive>().AfterImageMaterial = MakeGlow(colour, 0);
}

void AddSplashes(SceneObject& all, const Colour& colour) {
  AddBlotches(all, {1, 1, 1, 1});
  all.Add<ChangeBloodColor>().SetBloodColor(colour);
  all.Parent()->Add<VfxParentToCamera>();
  // And fine drops all over the lens.
  SceneObject& mist = all.AddChild("Mist");
  mist.LocalPosition = {0, 0, 1.5f}, mist.LocalScale = Engine::Vector3(1, 1, 1) * 0.12f;
  auto& drops = mist.Add<Engine::ParticleSystem>();
  drops.Duration = 0.1f, drops.Rate = 400, drops.Lifetime = 0.5f, drops.Drift = {0, -0.1f, 0};
  mist.Add<VfxAspectRatioFitter>().ReferenceHeight = 9;
}

constexpr Look MOMENTS[] = {
    {"EffectStrike", AddSlashes, PALE, "Strike", IN_FRONT},
    {"EffectStrikeCritical", AddSlashes, ORANGE, "Strike", IN_FRONT},
    {"EffectHit", AddBurst, YELLOW, "Burst", IN_FRONT},
    {"EffectHitCritical", AddLargeBurst, RED, "Burst", IN_FRONT},
    {"EffectHitOfHealth", AddBurst, PURPLE, "Burst", IN_FRONT},
    {"EffectBlood", AddBlood, BLOOD, "Splash", CLOSE},
    {"EffectBloodFromLeft", AddBloodFromLeft, BLOOD, "SplashFromLeft", ROUND},
    {"EffectBloodFromRight", AddBloodFromRight, BLOOD, "SplashFromRight", ROUND},
    {"EffectBloodOnLens", AddSplashes, {0.75f, 0.03f, 0.06f, 1}, "Trickle", ROUND},
    {"EffectAfterImage", AddAfterImage, {0.6f, 0.85f, 1.3f, 0.6f}, "Slip", ROUND},
    {"EffectHeal", AddHealing, GREEN, "Rise", IN_FRONT},
    {"EffectCleanse", AddRing, PALE, "Rise", ROUND},
    {"EffectNullify", AddRing, PURPLE, "Spread", ROUND},
    {"EffectResisted", AddCross, GREY, "Flash", IN_FRONT},
    {"EffectActFirst", AddBolt, YELLOW, "Flash", IN_FRONT},
    {"EffectReturn", AddRing, BLUE, "Rise", ROUND},
    {"EffectHearts", AddHearts, {1.6f, 0.45f, 0.65f, 1}, "Rise", CLOSE},
    {"EffectGlitter", AddStars, YELLOW, "Spread", ROUND},
    {"EffectDust", AddRing, SAND, "Spread", ROUND},
    {"EffectDevour", AddStream, {0.4f, 1, 0.45f, 0.8f}, "Flow", ROUND},
    {"EffectCharge", AddRing, ORANGE, "Spread", ROUND},
    {"EffectGlory", AddRays, {1.7f, 1.4f, 0.6f, 0.9f}, "Glory", BEHIND},
    {"EffectGrowth", AddRings, YELLOW, "Ascend", ROUND},
    {"EffectCrumbs", AddCrumbs, {1, 0.8f, 0.45f, 1}, "Crumble", ROUND},
    {"EffectBounce", AddRing, SAND, "Bounce", ROUND},
    {"EffectRipple", AddRings, {1.2f, 1.4f, 1.5f, 0.5f}, "Ripple", ROUND},
};

// As long as something lasts.
constexpr Look LASTING[] = {
    {"EffectStandIn", AddRing, PALE, "Pulse", ROUND},
    {"EffectStun", AddStars, YELLOW, "Orbit", ROUND},
    {"EffectDaze", AddStars, PURPLE, "Orbit", ROUND},
    {"EffectBleeding", AddBlood, BLOOD, "Drip", ROUND},
    {"EffectAffliction", AddBubbles, {0.8f, 0.3f, 1.1f, 0.7f}, "Climb", ROUND},
    {"EffectShield25", AddDome, {0.4f, 0.8f, 1.5f, 0.1f}, "Pulse", ROUND},
    {"EffectShield50", AddDome, {0.4f, 0.8f, 1.5f, 0.18f}, "Pulse", ROUND},
    {"EffectShield75", AddDome, {0.3f, 0.7f, 1.5f, 0.26f}, "Pulse", ROUND},
    {"EffectShield100", AddDome, {1.5f, 1.2f, 0.4f, 0.3f}, "Pulse", ROUND},
    {"EffectMoreAttack", AddUpArrows, RED, "Climb", CLOSE},
    {"EffectMoreSpeed", AddUpArrows, YELLOW, "Climb", CLOSE},
    {"EffectMoreArmor", AddUpArrows, BLUE, "Climb", CLOSE},
    {"EffectMoreCritical", AddUpArrows, ORANGE, "Climb", CLOSE},
    {"EffectMoreHealing", AddUpArrows, GREEN, "Climb", CLOSE},
    {"EffectLessAttack", AddDownArrows, RED, "Sink", CLOSE},
    {"EffectLessSpeed", AddDownArrows, YELLOW, "Sink", CLOSE},
    {"EffectLessArmor", AddDownArrows, BLUE, "Sink", CLOSE},
    {"EffectLessCritical", AddDownArrows, ORANGE, "Sink", CLOSE},
    {"EffectLessHealing", AddDownArrows, GREEN, "Sink", CLOSE},
    {"EffectImmune", AddRing, PALE, "Turn", ROUND},
    {"EffectHeld", AddShackles, GREY, "Turn", ROUND},
    {"EffectTaunt", AddExclamation, RED, "Pulse", CLOSE},
    {"EffectVulnerable", AddTarget, RED, "Pulse", IN_FRONT},
    {"EffectPrevented", AddCross, RED, "Pulse", CLOSE},
    {"EffectDodge", AddRing, BLUE, "Pulse", ROUND},
    {"EffectCounter", AddRing, ORANGE, "Pulse", ROUND},
    {"EffectLeech", AddPluses, RED, "Pulse", IN_FRONT},
    {"EffectSecondLife", AddGoldenRing, YELLOW, "Pulse", ROUND},
    {"EffectRevenge", AddAnger, {1.7f, 0.5f, 0.1f, 0.8f}, "Climb", ROUND},
};

enum class Plays { Once, Repeatedly };

struct EffectMotions {
  explicit EffectMotions(Engine::World& world) {
    constexpr const char* PATH = "motions/Effects.txt";
    if (const auto text = world.Get<Engine::Directories>().Package.ReadIfThere(PATH))
      ReadMotions(*text, PATH, Known);
  }
  Engine::Motions Known;
};

Engine::Ptr<Engine::AnimatorController> MakeStates(const std::string& motion, Plays plays) {
  const Engine::Motions& motions = Engine::World::Current().Get<EffectMotions>().Known;
  const auto states = Engine::New<Engine::AnimatorController>();
  const auto add = [&](const char* state, const std::string& name) -> Engine::AnimationState& {
    const auto found = motions.find(name);
    return found == motions.end() ? states->State(state, 1) : states->State(state).Moving(found->second);
  };
  Engine::AnimationState& loop = add("Loop", motion);
  if (plays == Plays::Once) return states;
  loop.Looping();
  add("Out", "Vanish"), add("Break", "Shatter");
  return states;
}

void Build(SceneObject& effect, const Look& look, Plays plays) {
  effect.Add<Engine::Animator>().SetController(MakeStates(look.Motion, plays));
  SceneObject* parent = &effect;
  if (look.Distance != ROUND) {
    parent = &effect.AddChild("Facing");
    parent->Add<LookAtMainCamera>();
  }
  SceneObject& all = parent->AddChild("All");
  all.LocalPosition.Z = look.Distance;
  look.Shape(all, look.Tint);
}

// It stays where a foot has raised it, and there is more of it below large creatures.
void BuildFootDust(SceneObject& dust) {
  auto& particles = dust.Add<Engine::ParticleSystem>();
  particles.Loops = true;
  particles.Emits = false;
  particles.Lifetime = 0.6f;
  particles.Colour = {0.8f, 0.7f, 0.54f, 0.65f};
  particles.ShapeScale = {0.3f, 0.16f, 0.3f};
  dust.Add<ParticleCountByScale>().AmountRatioedByScale = 14;
  dust.Add<VfxDetachFromParent>();
}

}  // namespace

const Setup EFFECTS([](Engine::World& world) {
  DefineManager<BloodManager>(world);
  const auto define = [&world](const Look& look, Plays plays) {
    world.Get<Engine::Templates>().Define(
        look.Name, [&look, plays](SceneObject& effect) { Build(effect, look, plays); });
  };
  world.Get<Engine::Templates>().Define(VfxDustController::DUST, &BuildFootDust);
  for (const Look& look : MOMENTS) define(look, Plays::Once);
  for (const Look& look : LASTING) define(look, Plays::Repeatedly);
});

}  // namespace Zal
