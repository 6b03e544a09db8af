/*
 * Describes a species in a sanctuary and resolves its templates, the player level it asks for and
 * its favourite care. The lookups cope with missing data by a fallback, an empty optional or an
 * empty list, so callers have to expect these.
 */
#include "data/records/creatures/sanctuary_creature_static_data.h"

#include "data/framework/running_game.h"

namespace Zal {

void SanctuaryCreatureStaticData::Describe(Fields& fields) {
  fields("ass", Asset);
  fields("ast", AssetTracker);
  fields("avfxl", AssetVfxList);
  fields("issar", IsSanctuaryReady);
  fields("cbap", CanBeAddedByPlayer);
  fields("idpc", IsDPGCreature);
  fields("pll", LevelInteraction);
  fields("pe1", PropEat01);
  fields("pe2", PropEat02);
  fields("pp1", PropPlay01);
  fields("pp2", PropPlay02);
  fields("cpr", CaringPreference);
}

AssetIdentifier SanctuaryCreatureStaticData::SanctuaryTemplate() const {
  return Asset.GetOr(
      {"creature000fallbacksanctuary", "Creature_Fallback_Sanctuary.object", BundleSource::StreamingAssets});
}

std::optional<AssetIdentifier> SanctuaryCreatureStaticData::GetVfxTemplate(int32_t index) const {
  // The test for a negative index comes first, so that the casts only see values from 0 up.
  if (index < 0 || static_cast<size_t>(index) >= AssetVfxList.size()) return std::nullopt;
  return AssetVfxList[static_cast<size_t>(index)].GetNoWarning();
}

bool SanctuaryCreatureStaticData::IsPlayerLevelHighEnoughToInteract() const {
  // Reads the running game at each call, so the answer can change when the player levels up.
  return RunningGame::Current().PlayerLevel() >= LevelInteraction;
}

std::vector<CaringType> SanctuaryCreatureStaticData::GetHighestCaringPreference() const {
  // A species without preference data gives the same empty list as one without a favourite.
  return CaringPreference ? CaringPreference->GetHighestPreferences() : std::vector<CaringType>();
}

}  // namespace Zal
