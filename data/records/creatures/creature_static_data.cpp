#include "data/records/creatures/creature_static_data.h"

#include <algorithm>

#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/abilities/ability_item.h"
#include "data/records/creatures/recipe.h"

namespace Zal {

void RoundData::Describe(Fields& fields) {
  fields("att", AttributeData);
  fields("al", AbilityListData);
  fields("sia", SwapInAbilityData);
  fields("pad", PrestigeAbilityData);
  fields("pl", PassiveListData);
  fields("ac", AbilityResponseData);
  fields("aooe", AbilityOnOpponentEscapeData);
  fields("rpl", ReactivePassiveListData);
}

void CreatureStaticData::Describe(Fields& fields) {
  fields("cls", CreatureClassLink);
  fields("r", RarityData);
  fields("s", SizeData);
  fields("dn", DevName);
  fields("lkn", LocalizedKeyName);
  fields("a", About);
  fields("i", IconData);
  fields("HoloMaterial", HoloMaterial);
  fields("dna", DnaResourceData);
  fields("fm", FamilyData);
  fields("cs", CharacterSheetData);
  fields("b", BattleData);
  fields("rc", RadarCreatureData);
  fields("dc", DroneCreatureData);
  fields("sc", SanctuaryCreatureData);
  fields("skns", SkinList);
  fields("it", IsTiny);
  fields("pll", PrestigeConfig);
  fields("mlnc", Milestone);
  fields("capd", Distribution);
  fields("rl", RoundDataList);
  fields("hrl", HitReactionLength);
  fields("drl", DeathReactionLength);
  fields("swl", SwapLength);
  fields("spl", SpawnLength);
  fields("dep", Deprecated);
  fields("eb", EnabledInBattle);
  fields("daid", DisabledInAIDeckCreation);
  fields("tnfaid", TrophiesNeededForAIDeckCreation);
  fields("tsaaid", TrophiesStopAddingInAIDeckCreation);
  fields("el", EnabledInLab);
  fields("eg", EnabledInGeo);
  fields("rdt", ReleaseDateTimestamp);
  fields("rs", RealScale);
  fields("ad", AccessDifficulty);
  fields("so", SortingOrder);
  fields("sfx", SfxData);
  fields("sfxf", SfxDroneFootstepData);
  fields("lcc", LinkedCollectibleCreature);
}

bool CreatureStaticData::IsHybrid() const {
  return std::ranges::any_of(GetTable<Recipe>(), [this](const auto& row) {
    return row.second->Result.GetNoWarning().Get() == this;
  });
}

bool CreatureStaticData::IsReleased() const {
  const RunningGame& game = RunningGame::Current();
  return game.ServerTime() >= ReleaseDateTimestamp || game.AreReleaseDatesSwitchedOff();
}

}  // namespace Zal
