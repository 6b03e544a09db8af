// Where ability descriptions find their wording: a record for nearly each kind of behaviour, and a few for the rest.
#pragma once
#include "data/records/record.h"

namespace Zal {

// Holds links rather than the records themselves; a link names its record by guid. A new kind of
// wording needs a member here, a line in Describe and a token for its record type in
// RegisterAbilityRecords.
struct LocalizationSegmentConfig : Record {
  // The type is qualified because the member has the same name: unqualified, the name would mean
  // the type first and the member afterwards within one class, which C++ doesn't allow.
  DataLink<Zal::TargetLocData> TargetLocData;
  DataLink<Zal::PriorityLocData> PriorityLocData;
  DataLink<Zal::SpecialLocData> SpecialLocData;
  DataLink<Zal::DurationLocData> DurationLocData;
  DataLink<BehaviorBuffDebuffLocData> BuffDebuff;
  DataLink<BehaviorCleanseLocData> Cleanse;
  DataLink<BehaviorDamageBasicLocData> DamageBasic;
  DataLink<BehaviorDamageHpLocData> DamageHp;
  DataLink<BehaviorDamageMetabolizeLocData> DamageMetabolize;
  DataLink<BehaviorDestroyShieldLocData> DestroyShield;
  DataLink<BehaviorDodgeLocData> Dodge;
  DataLink<BehaviorDotLocData> DoT;
  DataLink<BehaviorHealOnAttackLocData> HealOnAttack;
  DataLink<BehaviorHealPercentLocData> HealPercent;
  // One record serves immunity as a whole, although immunity to stun, DoT and swap prevention, for
  // instance, are separate behaviour types.
  DataLink<BehaviorImmuneLocData> Immune;
  DataLink<BehaviorInvisibleLocData> Invisible;
  DataLink<BehaviorLifeLeechLocData> LifeLeech;
  DataLink<BehaviorLockdownLocData> Lockdown;
  DataLink<BehaviorNullifyLocData> Nullify;
  DataLink<BehaviorRemoveDebuffDamageLocData> RemoveDebuffDamage;
  DataLink<BehaviorResistanceBuffDebuffLocData> ResistanceBuffDebuff;
  DataLink<BehaviorReturnHandLocData> ReturnHand;
  DataLink<BehaviorScrubbedLocData> Scrubbed;
  DataLink<BehaviorShieldLocData> Shield;
  DataLink<BehaviorStunLocData> Stun;
  DataLink<BehaviorSwapPreventionLocData> SwapPrevention;
  DataLink<BehaviorTauntLocData> Taunt;
  DataLink<BehaviorVulnerableLocData> Vulnerable;
  DataLink<BehaviorCheatDeathLocData> CheatDeath;
  DataLink<BehaviorDazeLocData> Daze;

  void Describe(Fields& fields) override;
};

}  // namespace Zal
