// How often a creature can be brought back that has fallen in a tour or on a trial isle, and for what: each time costs the
// next price of a list. Client and server go by it alike.
#pragma once
#include "creatures/stats/creature_health.h"
#include "data/records/map/rarity_costs.h"

namespace Zal {

using RestoreCosts = std::vector<Ptr<TteRestoreCost>>;

// 0 for a rarity that no price knows.
int32_t MostRestores(const RestoreCosts& costs, const RarityStaticData& rarity);
// None for a creature that isn't dead, or has come back too often.
Ptr<TteRestoreCost> NextRestoreCost(const RestoreCosts& costs, const CreatureHpState& state,
                                    const RarityStaticData& rarity);
// It is there again, as healthy as ever, and has come back once more.
void Heal(CreatureHpState& state);

}  // namespace Zal
