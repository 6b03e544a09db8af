// The sounds of creatures: a whole set for a family, another for species that sound different, and footsteps.
// Sounds that aren't set are empty links.
#pragma once
#include <array>

#include "data/records/record.h"

namespace Zal {

struct CreatureSounds : Record {
  // A sound with three alternatives.
  using Variants = std::array<SoundLink, 4>;

  SoundLink BattleIdle;
  SoundLink BattleHitReactLeft;
  SoundLink BattleHitReactRight;
  SoundLink BattleMinionSpawn;
  SoundLink BattlePlayerSpawn;
  SoundLink BattleSwitchIn;
  SoundLink BattleSIAbilitySwitch;
  SoundLink BattleStunReact;
  SoundLink BattleDeath;
  SoundLink BattleDeathIdle;
  SoundLink BattleRaidDeath;
  SoundLink BattleRaidDeathIdle;
  SoundLink BattleBreakIdle;
  SoundLink BattleVictory;
  SoundLink BattleVictoryIdle;
  SoundLink BattleRaidVictory;
  SoundLink BattleRaidVictoryIdle;
  SoundLink BattleRaidNextRound;
  SoundLink BattleBasicAbility;
  Variants BattleSpecialPhysical;
  Variants BattleSpecialCast;
  Variants BattleSpecialAoe;
  SoundLink BattleSwapAbility;
  SoundLink BattleReinforcementAbility;
  SoundLink LabIdle;
  SoundLink LabInteract;
  SoundLink LabLevelup;
  SoundLink RadarIdle;
  SoundLink RadarWalk;
  SoundLink DroneDinoStartMoving;
  SoundLink DroneDinoAccelerate;
  SoundLink SanctuaryEat;
  SoundLink SanctuaryPlay;

  // Alternative 1, 2 or 3; the sound itself for every other number.
  const SoundLink& GetBattleSpecialPhysical(int32_t alternative) const {
    return GetVariant(BattleSpecialPhysical, alternative);
  }
  const SoundLink& GetBattleSpecialCast(int32_t alternative) const {
    return GetVariant(BattleSpecialCast, alternative);
  }
  const SoundLink& GetBattleSpecialAoe(int32_t alternative) const {
    return GetVariant(BattleSpecialAoe, alternative);
  }

  void Describe(Fields& fields) override;

 protected:
  CreatureSounds() = default;

 private:
  static const SoundLink& GetVariant(const Variants& variants, int32_t alternative);
};

struct CreatureSfxData : CreatureSounds {};
using CreatureUniqueSfxDataWrapper = AuthoredObjectWrapper<CreatureSfxData>;

struct FamilySfxData : CreatureSounds {};
using FamilySfxDataWrapper = AuthoredObjectWrapper<FamilySfxData>;

// What a species has no sound of its own for, it says as its family does. Empty when it is silent.
SoundLink SoundOf(const CreatureStaticData& species, SoundLink CreatureSounds::* sound);
// What families share has no recording but a name, such as "Sfx_Battle_Idle.asset". Each creature makes it in the voice
// of its family and size.
SoundLink InVoiceOf(const CreatureStaticData& species, const SoundLink& sound);

struct CreatureSfxFootstepData : Record {
  SoundLink SfxFootstep;

  void Describe(Fields& fields) override;
};
using CreatureSfxFootstepWrapper = AuthoredObjectWrapper<CreatureSfxFootstepData>;

}  // namespace Zal
