#include "session/player/dino_rarity_daily_catch_cache.h"

namespace Zal {

void RarityCatchKeyValue::Describe(Engine::Fields& fields) {
  fields("r", Rarity);
  fields("c", CatchCount);
  fields("i", IndividualCatchCount);
}

void RadarTypeDailyCatch::Describe(Engine::Fields& fields) {
  fields("rt", RadarType);
  fields("rl", RarityList);
}

// What is listed twice: the later entry counts, but a species' catches add up.
void DinoRarityDailyCatchCache::Tally::Set(const std::optional<Catches>& catches) {
  if (!catches) return;
  ByRarity = {};
  BySpecies = {};
  for (const RadarTypeDailyCatch& place : *catches) {
    Counts rarities, species;
    for (const RarityCatchKeyValue& entry : place.RarityList) {
      rarities[entry.Rarity] = static_cast<int32_t>(entry.CatchCount);
      for (const auto& [guid, count] : entry.IndividualCatchCount) species[guid] += count;
    }
    ByRarity[place.RadarType] = std::move(rarities);
    BySpecies[place.RadarType] = std::move(species);
  }
}

namespace {

using Counts = Orvex::Dictionary<std::string, int32_t>;

int32_t Find(const Orvex::Dictionary<std::string, Counts>& places, const std::string& radarType,
             const std::string& key) {
  const Counts* counts = places.Find(radarType);
  const int32_t* count = counts ? counts->Find(key) : nullptr;
  return count ? *count : 0;
}

}  // namespace

int32_t DinoRarityDailyCatchCache::GetCatchesForRadarTypeAndRarity(const std::string& radarType,
                                                                   const std::string& rarity,
                                                                   Period period) const {
  return Find(Of(period).ByRarity, radarType, rarity);
}

int32_t DinoRarityDailyCatchCache::GetIndividualCatchesForRadarType(const std::string& radarType,
                                                                    const std::string& speciesGuid,
                                                                    Period period) const {
  return Find(Of(period).BySpecies, radarType, speciesGuid);
}

}  // namespace Zal
