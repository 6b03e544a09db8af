#include "creatures/stats/attributes.h"

#include <algorithm>

namespace Zal {

using Data = CreatureAttributesData;

const std::array<ResistanceField, 13> RESISTANCES = {{
    {Data::STUN, EAttributeType::ResistanceStun, &Attributes::ResistanceStun, &Data::ResistanceStun},
    {Data::SWAP_PREVENTION, EAttributeType::ResistanceSwapPrevention, &Attributes::ResistanceSwapPrevention,
     &Data::ResistanceSwapPrevention},
    {Data::TAUNT, EAttributeType::ResistanceTaunt, &Attributes::ResistanceTaunt, &Data::ResistanceTaunt},
    {Data::REND, EAttributeType::ResistanceRend, &Attributes::ResistanceRend, &Data::ResistanceRend},
    {Data::DISTRACTION, EAttributeType::ResistanceDistraction, &Attributes::ResistanceDistraction,
     &Data::ResistanceDistraction},
    {Data::DOT, EAttributeType::ResistanceDot, &Attributes::ResistanceDot, &Data::ResistanceDOT},
    {Data::VULNERABILITY, EAttributeType::ResistanceVulnerability, &Attributes::ResistanceVulnerability,
     &Data::ResistanceVulnerability},
    {Data::SPEED_DEBUFF, EAttributeType::ResistanceDeceleration, &Attributes::ResistanceDeceleration,
     &Data::ResistanceDeceleration},
    {Data::CRIT_DEBUFF, EAttributeType::ResistanceCritical, &Attributes::ResistanceCritical,
     &Data::ResistanceCrit},
    {Data::ARMOR_DEBUFF, EAttributeType::ResistanceArmor, &Attributes::ResistanceArmor,
     &Data::ResistanceArmor},
    {Data::AFFLICTION, EAttributeType::ResistanceAffliction, &Attributes::ResistanceAffliction,
     &Data::ResistanceAffliction},
    {Data::HEAL_DEBUFF, EAttributeType::ResistanceHealDebuff, &Attributes::ResistanceHealDebuff,
     &Data::ResistanceHealDebuff},
    {Data::DAZE, EAttributeType::ResistanceDaze, &Attributes::ResistanceDaze, &Data::ResistanceDaze},
}};

Attributes Attributes::operator+(const Attributes& other) const {
  Attributes sum = *this;
  sum.Health += other.Health;
  sum.Attack += other.Attack;
  sum.Speed += other.Speed;
  sum.Defense += other.Defense;
  sum.CriticalHitChance += other.CriticalHitChance;
  sum.CriticalHitMultiplier += other.CriticalHitMultiplier;
  for (const ResistanceField& resistance : RESISTANCES) sum.*resistance.Value += other.*resistance.Value;
  return sum;
}

float Attributes::ValueOf(EAttributeType type) const {
  switch (type) {
    case EAttributeType::Health:
      return static_cast<float>(Health);
    case EAttributeType::Attack:
      return static_cast<float>(Attack);
    case EAttributeType::Speed:
      return static_cast<float>(Speed);
    case EAttributeType::Defense:
      return Defense;
    case EAttributeType::CriticalHitChance:
      return CriticalHitChance;
    case EAttributeType::CriticalHitMultiplier:
      return CriticalHitMultiplier;
    default:
      const auto resistance = std::ranges::find(RESISTANCES, type, &ResistanceField::Type);
      return resistance == RESISTANCES.end() ? 0 : this->*resistance->Value;
  }
}

}  // namespace Zal
