#include "core/setup/setup.h"

#include "commands/creatures/cost_reduction.h"
#include "core/setup/definitions.h"
#include "creatures/cost_reduction/creature_cost_reduction_manager.h"
#include "session/player/game_answers.h"

namespace Zal {

// Prices in DNA are asked for by records, too.
const Setup COST_REDUCTION([](Engine::World& world) {
  DefineManager<CreatureCostReductionManager>(world);
  CostReduction::OfGame = &CreatureCostReductionManager::GetReduction;
  Answer<&RunningGame::EvolveDnaDiscount>([](const CreatureStaticData& species) {
    const auto reduction = CreatureCostReductionManager::GetReduction(species);
    return reduction ? reduction->EvolutionDnaCostReductionPercentage : 0;
  });
});

}  // namespace Zal
