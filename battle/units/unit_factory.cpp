#include "battle/units/unit_factory.h"

#include "creatures/figure/figure.h"
#include "engine/scene/world.h"
#include "events/battle_animation_events.h"

namespace Zal {

void UnitFactory::CreateUnit(const Ptr<UnitDescriptor>& descriptor, const Ptr<CreatureStaticData>& creature,
                             Loaded loaded) {
  SceneObject& object = Engine::World::Current().AddObject(creature->DevName);
  const bool isSkinned{creature->GetCreatureSkin(descriptor->SkinId)};
  AddFigure(object, *creature, isSkinned ? FigureLook::Skin : FigureLook::Usual);
  Unit& unit = object.Add<Unit>();
  unit.InitValues(*descriptor, creature);
  unit.Initialize();
  EventDelegate::OnUnitSetEnable(unit.Id, false);
  loaded(&unit, descriptor);
}

}  // namespace Zal
