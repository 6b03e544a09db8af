// A creature's stats in numbers: what it starts from, or what raises it. Fractions are parts of 1.
#pragma once
#include <array>
#include <string_view>

#include "data/records/creatures/creature_attributes_data.h"
#include "data/records/creatures/creature_interface.h"

namespace Zal {

struct Attributes {
  int32_t Health = 0;
  int32_t Attack = 0;
  int32_t Speed = 0;
  float Defense = 0;
  float CriticalHitChance = 0;
  float CriticalHitMultiplier = 0;
  float ResistanceStun = 0;
  float ResistanceSwapPrevention = 0;
  float ResistanceTaunt = 0;
  float ResistanceRend = 0;
  float ResistanceDistraction = 0;
  float ResistanceDot = 0;
  float ResistanceVulnerability = 0;
  float ResistanceDeceleration = 0;
  float ResistanceCritical = 0;
  float ResistanceArmor = 0;
  float ResistanceAffliction = 0;
  float ResistanceHealDebuff = 0;
  float ResistanceDaze = 0;

  Attributes operator+(const Attributes& other) const;
  // One of them by its kind; 0 for a kind that is none.
  float ValueOf(EAttributeType type) const;
};

// Where the different records keep each resistance.
struct ResistanceField {
  std::string_view Name;
  EAttributeType Type;
  float Attributes::* Value;
  float CreatureAttributesData::* Base;
};
// In the order of FloatAttributeType.
extern const std::array<ResistanceField, 13> RESISTANCES;

}  // namespace Zal
