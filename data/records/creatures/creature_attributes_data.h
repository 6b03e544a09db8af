// A creature's stats in one battle round, and the highest values to which stat tokens raise them. Fractions run
// from 0 to 1.
#pragma once
#include <utility>

#include "data/records/record.h"

namespace Zal {

struct CreatureAttributesData : Record {
  static constexpr std::string_view DATABASE_KEY = "DB_CREATURE_ATTRIB";

  // The names of the resistances in lists.
  static constexpr std::string_view STUN = "Stun";
  static constexpr std::string_view SWAP_PREVENTION = "SwapPrevention";
  static constexpr std::string_view TAUNT = "Taunt";
  static constexpr std::string_view REND = "Rend";
  static constexpr std::string_view DISTRACTION = "Distraction";
  static constexpr std::string_view DOT = "DoT";
  static constexpr std::string_view VULNERABILITY = "Vulnerability";
  static constexpr std::string_view SPEED_DEBUFF = "SpeedDebuff";
  static constexpr std::string_view CRIT_DEBUFF = "CriticalChanceDebuff";
  static constexpr std::string_view ARMOR_DEBUFF = "ArmorDebuff";
  static constexpr std::string_view AFFLICTION = "Affliction";
  static constexpr std::string_view HEAL_DEBUFF = "HealDebuff";
  static constexpr std::string_view DAZE = "Daze";

  int32_t PointValue = 0;
  int32_t SpawnTimer = 0;  // times are in milliseconds
  int32_t HealthPoint = 0;
  int32_t MinAttackPower = 0;
  int32_t MaxAttackPower = 0;
  int32_t Speed = 0;
  float Defence = 0;
  int32_t InitialSpeed = 0;
  float CriticalHitChance = 0;
  float CriticalHitMultiplier = 0;
  float ResistanceStun = 0;
  float ResistanceSwapPrevention = 0;
  float ResistanceTaunt = 0;
  float ResistanceRend = 0;
  float ResistanceDistraction = 0;
  float ResistanceDOT = 0;
  float ResistanceVulnerability = 0;
  float ResistanceDeceleration = 0;
  float ResistanceCrit = 0;
  float ResistanceArmor = 0;
  float ResistanceAffliction = 0;
  float ResistanceHealDebuff = 0;
  float ResistanceDaze = 0;
  // Not in use. Phase one lasts until an ability's first hit lands; in phase two the other hits land and the
  // creature comes to rest.
  int32_t Basic_Phase_One_Timer = 0;
  int32_t Basic_Phase_Two_Timer = 0;
  int32_t Special_Ability_Phase_One_Timer = 0;
  int32_t Special_Ability_Phase_Two_Timer = 0;

  // The stats of a creature that has none of its own.
  static Ptr<CreatureAttributesData> GetDefault();
  // Those above 0, by name.
  std::vector<std::pair<std::string_view, float>> GetResistances() const;

  void Describe(Fields& fields) override;
};
using CreatureAttributesDataWrapper = AuthoredObjectWrapper<CreatureAttributesData>;

struct CreatureAttributesCapData : Record {
  int32_t Health = 0;
  int32_t Attack = 0;
  int32_t Speed = 0;
  float Defense = 0;
  float CriticalHitChance = 0;
  float CriticalHitMultiplier = 1;
  float ResistanceStun = 0;
  float ResistanceSwapPrevention = 0;
  float ResistanceTaunt = 0;
  float ResistanceRend = 0;
  float ResistanceDistraction = 0;
  float ResistanceDOT = 0;
  float ResistanceVulnerability = 0;
  float ResistanceDeceleration = 0;
  float ResistanceCritical = 0;
  float ResistanceArmor = 0;
  float ResistanceAffliction = 0;
  float ResistanceHealDebuff = 0;
  float ResistanceDaze = 0;

  // All of them, by the names of CreatureAttributesData.
  std::vector<std::pair<std::string_view, float>> GetResistances() const;

  void Describe(Fields& fields) override;
};
using CreatureAttributesCapDataWrapper = AuthoredObjectWrapper<CreatureAttributesCapData>;

}  // namespace Zal
