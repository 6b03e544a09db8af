/*
 * Ties to their data keys the settings for announcing new hybrids, with one RarityCounter entry
 * for each rarity that is listed.
 */
#include "data/records/settings/hybrid_creation_configuration.h"

namespace Zal {

void RarityCounter::Describe(Fields& fields) {
  fields("rcr", Rarity);
  fields("rcc", Count);
}

void HybridCreationConfiguration::Describe(Fields& fields) {
  fields("hcclrmv", LastRollMaxValue);
  fields("hccmr", MaxRarity);
  fields("hccrtt", RecipesToTrack);
}

}  // namespace Zal
