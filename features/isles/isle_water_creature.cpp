#include "features/isles/isle_water_creature.h"

#include <cmath>

#include "creatures/figure/figure.h"
#include "engine/rendering/mesh_builder.h"
#include "engine/scene/world.h"

namespace Zal {

using Engine::Hex;
using Engine::MeshBuilder;
using Engine::SceneObject;
using Engine::Vector3;

namespace {

constexpr float SEA_LEVEL = -0.5f, DEPTH = 3.4f, SIZE = 1.7f, AFLOAT = 0.5f;  // metres
constexpr float OFF_SHORE = 10, ASIDE = -2.2f;
// Seconds, in one coming and going.
constexpr float RISE = 4, DIVE = 9, END = 14, WAY = 0.8f, SPLASH = 1.4f;

SceneObject& AddWater(SceneObject& parent, const char* name, MeshBuilder& builder) {
  SceneObject& part = parent.AddChild(name);
  part.Add<Engine::MeshRenderer>().Mesh = builder.Build(name);
  return part;
}

SceneObject& AddRipple(SceneObject& parent) {
  MeshBuilder builder;
  builder.AddDisc({0, 0.06f, 0}, 1, Hex(0xFFFFFF, 0), Hex(0xFFFFFF, 0.75f), 24);
  return AddWater(parent, "Ripple", builder);
}

// A ring of them, which is thrown up as one.
SceneObject& AddDrops(SceneObject& parent) {
  constexpr int COUNT = 12;
  MeshBuilder builder;
  for (int i = 0; i < COUNT; i++) {
    const float angle = 6.2832f * float(i) / COUNT, size = 0.05f + 0.03f * float(i % 3);
    builder.AddBall({std::cos(angle), 0.3f * float(i % 4), std::sin(angle)}, Vector3(1, 1, 1) * size,
                    Hex(0xE6FAFF), 5);
  }
  return AddWater(parent, "Drops", builder);
}

}  // namespace

void IsleWaterCreature::PlaceBeside(SceneObject& land, const NodeMapPlan& plan,
                                    const CreatureStaticData& species) {
  SceneObject& place = land.AddChild("WaterCreature");
  place.LocalPosition = plan.Places.front() + Vector3(ASIDE, SEA_LEVEL, -OFF_SHORE);
  auto& self = place.Add<IsleWaterCreature>();
  SceneObject& creature = place.AddChild("Creature");
  creature.LocalScale = Vector3(1, 1, 1) * SIZE;
  creature.LocalRotation = Engine::Quaternion::FromEuler(0, 205, 0);
  creature.LocalPosition = {0, -DEPTH, 0};
  self._animator = AddFigure(creature, species).Get<Engine::Animator>();
  self._creature = creature;
  self._ripple = AddRipple(place);
  self._drops = AddDrops(place);
  self.ShowSplash(SPLASH);
}

void IsleWaterCreature::OnFrame() {
  _time += GetWorld().Clock.Delta();
  if (_time >= END) {
    _time = 0;
    _hasGreeted = false;
  }
  const float up = Engine::Clamp01((_time - RISE) / WAY) - Engine::Clamp01((_time - DIVE) / WAY);
  const float smooth = up * up * (3 - 2 * up);
  _creature->LocalPosition = {0, -DEPTH * (1 - smooth) - AFLOAT, 0};
  ShowSplash(_time < DIVE ? _time - RISE : _time - DIVE);
  if (_time > RISE + WAY && !std::exchange(_hasGreeted, true) && _animator)
    _animator->SetTrigger("Interaction");
}

void IsleWaterCreature::ShowSplash(float seconds) {
  const float progress = seconds / SPLASH;
  const bool isThere = progress > 0 && progress < 1;
  _ripple->SetActive(isThere);
  _drops->SetActive(isThere);
  if (!isThere) return;
  const float wide = 0.6f + 1.5f * progress, high = 5 * progress * (1 - progress);
  _ripple->LocalScale = {wide, 1, wide};
  _drops->LocalScale = {0.5f + progress, 1, 0.5f + progress};
  _drops->LocalPosition = {0, high * 2 - progress, 0};
}

}  // namespace Zal
