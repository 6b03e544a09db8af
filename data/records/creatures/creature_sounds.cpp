#include "data/records/creatures/creature_sounds.h"

#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/family_static_data.h"
#include "data/records/creatures/size.h"

namespace Zal {

void CreatureSounds::Describe(Fields& fields) {
  fields("bid", BattleIdle);
  fields("bhrl", BattleHitReactLeft);
  fields("bhrr", BattleHitReactRight);
  fields("bms", BattleMinionSpawn);
  fields("bps", BattlePlayerSpawn);
  fields("bwi", BattleSwitchIn);
  fields("bsias", BattleSIAbilitySwitch);
  fields("bsr", BattleStunReact);
  fields("bdt", BattleDeath);
  fields("bdti", BattleDeathIdle);
  fields("brd", BattleRaidDeath);
  fields("brdi", BattleRaidDeathIdle);
  fields("bbri", BattleBreakIdle);
  fields("bvt", BattleVictory);
  fields("bvti", BattleVictoryIdle);
  fields("brv", BattleRaidVictory);
  fields("brvi", BattleRaidVictoryIdle);
  fields("brnr", BattleRaidNextRound);
  fields("bba", BattleBasicAbility);
  fields("bsp", BattleSpecialPhysical[0]);
  fields("bsp1", BattleSpecialPhysical[1]);
  fields("bsp2", BattleSpecialPhysical[2]);
  fields("bsp3", BattleSpecialPhysical[3]);
  fields("bsc", BattleSpecialCast[0]);
  fields("bsc1", BattleSpecialCast[1]);
  fields("bsc2", BattleSpecialCast[2]);
  fields("bsc3", BattleSpecialCast[3]);
  fields("bsaoe", BattleSpecialAoe[0]);
  fields("bsaoe1", BattleSpecialAoe[1]);
  fields("bsaoe2", BattleSpecialAoe[2]);
  fields("bsaoe3", BattleSpecialAoe[3]);
  fields("bsa", BattleSwapAbility);
  fields("bra", BattleReinforcementAbility);
  fields("lid", LabIdle);
  fields("lin", LabInteract);
  fields("llu", LabLevelup);
  fields("rid", RadarIdle);
  fields("rwa", RadarWalk);
  fields("dssm", DroneDinoStartMoving);
  fields("dda", DroneDinoAccelerate);
  fields("sea", SanctuaryEat);
  fields("spl", SanctuaryPlay);
}

SoundLink SoundOf(const CreatureStaticData& species, SoundLink CreatureSounds::* sound) {
  const SoundLink own = *species.Sfx().*sound;
  return own.IsEmpty() ? InVoiceOf(species, *species.Family()->Sfx().*sound) : own;
}

SoundLink InVoiceOf(const CreatureStaticData& species, const SoundLink& sound) {
  if (!sound.Guid.starts_with("Sfx_")) return sound;
  return SoundLink("Voice_" + species.Family()->DevName + "_" + species.Size()->DevName + "_" + sound.Guid);
}

void CreatureSfxFootstepData::Describe(Fields& fields) { fields("sfxfa", SfxFootstep); }

const SoundLink& CreatureSounds::GetVariant(const Variants& variants, int32_t alternative) {
  const bool exists = alternative >= 0 && static_cast<size_t>(alternative) < variants.size();
  return variants[exists ? static_cast<size_t>(alternative) : 0];
}

}  // namespace Zal
