// Creatures as the world shows them: on the map, in the arena and in the laboratory. Their looks come from
// the species' data, and they do what their animator is told:
//
//   SceneObject& model = AddFigure(unit, *species);
//   model.Get<Animator>()->SetTrigger("HitReactLeft");
//   icon->Sprite = world.Get<Portraits>().Of(*species);
#pragma once
#include <unordered_map>

#include "creatures/figure/figure_plan.h"
#include "engine/rendering/sprite.h"
#include "engine/scene/scene_object.h"

namespace Zal {

// Those that are seen from afar, as on the map, lose detail with the distance.
enum class FigureSight { Near, Far };

// Adds the model as a child, with an animator whose states FigureStates lists. It looks along Z; one unit is
// a metre. The parts below it are called as skeleton.cpp says.
Engine::SceneObject& AddFigure(Engine::SceneObject& parent, const CreatureStaticData& species,
                               FigureLook look = FigureLook::Usual, FigureSight sight = FigureSight::Near);
Engine::SceneObject& AddFigure(Engine::SceneObject& parent, const FigurePlan& plan, const std::string& name,
                               FigureSight sight = FigureSight::Near);

// The heads of species on nothing, each made when it is first asked for.
class Portraits {
 public:
  Engine::Ptr<Engine::Sprite> Of(const CreatureStaticData& species, FigureLook look = FigureLook::Usual);

 private:
  std::unordered_map<std::string, Engine::Ptr<Engine::Sprite>> _known[2];  // by look and the species' name
};

}  // namespace Zal
