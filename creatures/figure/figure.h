// The model of a species, made from its data: what stands on the map, in the arena and in the laboratory, and
// what its picture shows.
//
//   renderer.Mesh = MakeFigure(FigurePlan::Of(*species), species->DevName);
//   icon->Sprite = world.Get<Portraits>().Of(*species);
#pragma once
#include <unordered_map>

#include "creatures/figure/figure_plan.h"
#include "engine/rendering/mesh.h"
#include "engine/rendering/sprite.h"

namespace Zal {

// Looks along Z; one unit is a metre.
Engine::Ptr<Engine::Mesh> MakeFigure(const FigurePlan& plan, const std::string& name);

// The heads of species on nothing, each made when it is first asked for.
class Portraits {
 public:
  Engine::Ptr<Engine::Sprite> Of(const CreatureStaticData& species);

 private:
  std::unordered_map<std::string, Engine::Ptr<Engine::Sprite>> _known;  // by the species' name
};

}  // namespace Zal
