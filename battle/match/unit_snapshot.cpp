#include "battle/match/unit_snapshot.h"

namespace Zal {

namespace {

void CopyAttributes(const Unit& unit, UnitDescriptor& snapshot) {
  snapshot.AttackMin = unit.AttackMin;
  snapshot.AttackMax = unit.AttackMax;
  snapshot.AttackBuffed = unit.AttackBuffed;
  snapshot.Defence = unit.Defence;
  snapshot.ArmorBuffed = unit.ArmorBuffed;
  snapshot.Speed = unit.SpeedAttribute;
  snapshot.SpeedBuffed = unit.SpeedBuffed;
  snapshot.CriticalHit = unit.CriticalHit;
  snapshot.CriticalMultiplier = unit.CriticalMultiplier;
  snapshot.CriticalHitBuffed = unit.CriticalBuffed;
  snapshot.AttackAepLvl = unit.AttackAepLvl;
  snapshot.HealthAepLvl = unit.HealthAepLvl;
  snapshot.SpeedAepLvl = unit.SpeedAepLvl;
}

}  // namespace

Ptr<UnitDescriptor> SnapshotOf(const Unit& unit) {
  const auto snapshot = Engine::New<UnitDescriptor>();
  snapshot->State = unit.State;
  snapshot->UnitId = unit.Id;
  snapshot->OwnerId = unit.PlayerId;
  snapshot->OwnerSeatId = unit.PlayerSeatId;
  snapshot->Level = unit.Level;
  snapshot->MilestoneLevel = unit.MilestoneLevel;
  snapshot->Hp = unit.CurrentHp;
  snapshot->MaxHp = unit.BaseHp;
  snapshot->HpRoundLowerLimit = unit.HpRoundLowerLimit;
  snapshot->CurrentRoundMaxHp = unit.CurrentRoundMaxHp;
  snapshot->RoundIndex = unit.CurrentRound;
  snapshot->CreatureId = unit.CreatureId;
  snapshot->CreatureUniqueId = unit.CreatureUniqueId;
  snapshot->Points = unit.InitialPoints;
  snapshot->SkinId = unit.SkinId;
  snapshot->PrestigeAbilitySwapIndex = unit.PrestigeAbilitySwapIndex;
  snapshot->CreaturePrestigeLevel = unit.CreaturePrestigeLevel;
  snapshot->UnitTeamIndexBattleStart = unit.UnitTeamIndexBattleStart;
  snapshot->UnitTeamIndexBattleEnd = unit.UnitTeamIndexBattleEnd;
  snapshot->AbilityCooldowns = unit.AbilityCooldowns;
  snapshot->Resistances = unit.Resistances;
  snapshot->StatusEffects = unit.Effects;
  for (const auto& effect : unit.GetEffects<BattleEffectDuration>()) {
    if (!effect->IsPassive) snapshot->StatusEffectsDuration.push_back(effect);
  }
  CopyAttributes(unit, *snapshot);
  return snapshot;
}

}  // namespace Zal
