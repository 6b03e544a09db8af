// The skin of a creature around its skeleton, with all that grows on it.
#pragma once
#include "creatures/figure/skeleton.h"
#include "engine/rendering/mesh.h"

namespace Zal {

// A coarse one is for those who see it from afar.
enum class FigureDetail { Fine, Coarse };

// Of size 1. Looks along Z.
Engine::Ptr<Engine::Mesh> MakeFigure(const FigurePlan& plan, const Skeleton& skeleton,
                                     const std::string& name, FigureDetail detail = FigureDetail::Fine);

}  // namespace Zal
