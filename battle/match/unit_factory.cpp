#include "battle/match/unit_factory.h"

#include <algorithm>

#include "battle/match/animation_controller.h"
#include "battle/match/battle_sfx_controller.h"
#include "battle/match/impact_sounds.h"
#include "battle/match/unit_helper.h"
#include "creatures/figure/figure.h"
#include "creatures/figure/ground_shadow.h"
#include "creatures/figure/skeleton.h"
#include "engine/scene/world.h"
#include "events/battle_animation_events.h"

namespace Zal {

namespace {

constexpr float TINY_SIZE = 0.62f;
constexpr Engine::Vector3 TINY_PLACES[TINY_CREATURE_COUNT] = {
    {0, 0, 0.5f}, {-0.75f, 0, -0.25f}, {0.75f, 0, -0.35f}};

void AddBodies(SceneObject& object, const CreatureStaticData& species, FigureLook look) {
  if (!species.IsTiny) {
    AddFigure(object, species, look).Add<GroundShadow>();
    return;
  }
  for (const Engine::Vector3 place : TINY_PLACES) {
    SceneObject& body = AddFigure(object, species, look);
    body.Add<GroundShadow>();
    body.LocalPosition = place;
    body.LocalScale = body.LocalScale * TINY_SIZE;
  }
}

}  // namespace

float UnitFactory::HealthBarHeightOf(const SceneObject& creature) {
  float height = 0;
  for (const auto& skin : creature.GetAllBelow<Engine::SkinnedRenderer>()) {
    if (!skin->Mesh) continue;
    float top = 0;
    for (size_t i = 0; i < skin->Mesh->Vertices.size(); i++) {
      const Bone bone = Bone(skin->Mesh->Bones[i]);
      if (bone != Bone::WingLeft && bone != Bone::WingRight) top = std::max(top, skin->Mesh->Vertices[i].Y);
    }
    height = std::max(height, skin->Owner().ToWorld({0, top, 0}).Y - creature.Position().Y);
  }
  return height;
}

void UnitFactory::CreateUnit(const Ptr<UnitDescriptor>& descriptor, const Ptr<CreatureStaticData>& creature,
                             Loaded loaded) {
  SceneObject& object = Engine::World::Current().AddObject(creature->DevName);
  const bool isSkinned{creature->GetCreatureSkin(descriptor->SkinId)};
  AddBodies(object, *creature, isSkinned ? FigureLook::Skin : FigureLook::Usual);
  BattleCreature& unit = object.Add<BattleCreature>();
  unit.InitValues(*descriptor, creature);
  object.AddChild(std::string(Unit::HEALTH_BAR_DUMMY_NAME)).LocalPosition.Y = HealthBarHeightOf(object);
  unit.Initialize();
  object.Add<AnimationController>();
  object.Add<BattleSfxController>();
  object.Add<ImpactSounds>();
  EventDelegate::OnUnitSetEnable(unit.Id, false);
  loaded(&unit, descriptor);
}

}  // namespace Zal
