#include "data/records/creatures/creature_attributes_data.h"

#include <algorithm>

namespace Zal {

void CreatureAttributesData::Describe(Fields& fields) {
  fields("pts", PointValue);
  fields("st", SpawnTimer);
  fields("hp", HealthPoint);
  fields("miap", MinAttackPower);
  fields("maap", MaxAttackPower);
  fields("s", Speed);
  fields("def", Defence);
  fields("is", InitialSpeed);
  fields("chc", CriticalHitChance);
  fields("chm", CriticalHitMultiplier);
  fields("rs", ResistanceStun);
  fields("rsp", ResistanceSwapPrevention);
  fields("rt", ResistanceTaunt);
  fields("rr", ResistanceRend);
  fields("rd", ResistanceDistraction);
  fields("rdot", ResistanceDOT);
  fields("rv", ResistanceVulnerability);
  fields("rdec", ResistanceDeceleration);
  fields("rcrit", ResistanceCrit);
  fields("rarm", ResistanceArmor);
  fields("raff", ResistanceAffliction);
  fields("rhd", ResistanceHealDebuff);
  fields("rdaze", ResistanceDaze);
  fields("bp1t", Basic_Phase_One_Timer);
  fields("bp2t", Basic_Phase_Two_Timer);
  fields("sp1t", Special_Ability_Phase_One_Timer);
  fields("sp2t", Special_Ability_Phase_Two_Timer);
}

// Some keys of the resistances differ from those of CreatureAttributesData.
void CreatureAttributesCapData::Describe(Fields& fields) {
  fields("hp", Health);
  fields("ap", Attack);
  fields("sp", Speed);
  fields("def", Defense);
  fields("chc", CriticalHitChance);
  fields("chm", CriticalHitMultiplier);
  fields("rs", ResistanceStun);
  fields("rsp", ResistanceSwapPrevention);
  fields("rt", ResistanceTaunt);
  fields("rr", ResistanceRend);
  fields("rd", ResistanceDistraction);
  fields("rdt", ResistanceDOT);
  fields("rv", ResistanceVulnerability);
  fields("rdc", ResistanceDeceleration);
  fields("rcr", ResistanceCritical);
  fields("ram", ResistanceArmor);
  fields("raf", ResistanceAffliction);
  fields("rhd", ResistanceHealDebuff);
  fields("rdaze", ResistanceDaze);
}

Ptr<CreatureAttributesData> CreatureAttributesData::GetDefault() {
  auto attributes = New<CreatureAttributesData>();
  attributes->HealthPoint = 3200;
  attributes->MinAttackPower = 300;
  attributes->MaxAttackPower = 450;
  attributes->Speed = 300;
  attributes->InitialSpeed = 300;
  attributes->CriticalHitChance = 0.15f;
  attributes->CriticalHitMultiplier = 2.5f;
  attributes->PointValue = 1;
  return attributes;
}

std::vector<std::pair<std::string_view, float>> CreatureAttributesData::GetResistances() const {
  std::vector<std::pair<std::string_view, float>> resistances = {{STUN, ResistanceStun},
                                                                 {SWAP_PREVENTION, ResistanceSwapPrevention},
                                                                 {TAUNT, ResistanceTaunt},
                                                                 {REND, ResistanceRend},
                                                                 {DISTRACTION, ResistanceDistraction},
                                                                 {DOT, ResistanceDOT},
                                                                 {VULNERABILITY, ResistanceVulnerability},
                                                                 {SPEED_DEBUFF, ResistanceDeceleration},
                                                                 {CRIT_DEBUFF, ResistanceCrit},
                                                                 {ARMOR_DEBUFF, ResistanceArmor},
                                                                 {AFFLICTION, ResistanceAffliction},
                                                                 {HEAL_DEBUFF, ResistanceHealDebuff},
                                                                 {DAZE, ResistanceDaze}};
  std::erase_if(resistances, [](const auto& resistance) { return !(resistance.second > 0); });
  return resistances;
}

std::vector<std::pair<std::string_view, float>> CreatureAttributesCapData::GetResistances() const {
  using Data = CreatureAttributesData;
  return {{Data::STUN, ResistanceStun},
          {Data::SWAP_PREVENTION, ResistanceSwapPrevention},
          {Data::TAUNT, ResistanceTaunt},
          {Data::REND, ResistanceRend},
          {Data::DISTRACTION, ResistanceDistraction},
          {Data::DOT, ResistanceDOT},
          {Data::VULNERABILITY, ResistanceVulnerability},
          {Data::SPEED_DEBUFF, ResistanceDeceleration},
          {Data::CRIT_DEBUFF, ResistanceCritical},
          {Data::ARMOR_DEBUFF, ResistanceArmor},
          {Data::AFFLICTION, ResistanceAffliction},
          {Data::HEAL_DEBUFF, ResistanceHealDebuff},
          {Data::DAZE, ResistanceDaze}};
}

}  // namespace Zal
