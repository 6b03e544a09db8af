// What growing creatures costs, beside what everything costs (ui/popups/generic/up_sale.h).
#pragma once
#include "data/records/battles/aep_tier.h"
#include "ui/popups/generic/up_sale.h"

namespace Zal {

// 1 to 3, from minor to major; 0 for what is no catalyst.
int32_t RankOfCatalyst(const ResourceTypeData& resource);
// How many of each the player has, from the least to the best, with their symbols.
std::string TextOfCatalysts();

// Offers the pack of boosts that fits best: each holds twice as many as the one before.
void OfferBoosts(AepTierData::AttributeType attribute, int64_t missing);

}  // namespace Zal
