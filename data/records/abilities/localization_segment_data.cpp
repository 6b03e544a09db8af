/*
 * Maps the ability texts that aren't tied to one kind of behaviour to their keys in the data.
 * Plain strings and nested LocInfo records go through the same fields call, while the texts sorted
 * by target rule describe themselves and are handed their keys as a list. The keys belong to the
 * data, so they must stay as they are when a member is renamed.
 */
#include "data/records/abilities/localization_segment_data.h"

namespace Zal {

void LocInfo::Describe(Fields& fields) {
  fields("LocId", LocId);
  fields("GenericTitleLocId", GenericTitleLocId);
  fields("GenericDescLocId", GenericDescLocId);
  fields("Icon", Icon);
}

void TargetLocData::Describe(Fields& fields) {
  fields("GenericLocInfo", GenericLocInfo);
  fields("DefaultEnemy", DefaultEnemy);
  // The names go by position, one for each rule from Random to LowestHPIgnoringMaxHP: the first is
  // the key for Random, the twelfth for LowestHPIgnoringMaxHP. They are plain strings, so two
  // swapped names would still compile and put texts under the wrong rule.
  Enemy.Describe(fields, "EnemyRandom", "EnemyLowestHp", "EnemyHighestHp", "EnemyLowestDamage",
                 "EnemyHighestDamage", "EnemyLowestSpeed", "EnemyHighestSpeed", "EnemyLowestCrit",
                 "EnemyHighestCrit", "EnemyMostBuffed", "EnemyMostDebuffed", "EnemyLowestHpIgnoringMaxHp");
  // Same order of rules as for Enemy; the prefix keeps the keys of the four sets apart, since they
  // lie side by side in one record.
  Enemies.Describe(fields, "EnemiesRandom", "EnemiesLowestHp", "EnemiesHighestHp", "EnemiesLowestDamage",
                   "EnemiesHighestDamage", "EnemiesLowestSpeed", "EnemiesHighestSpeed", "EnemiesLowestCrit",
                   "EnemiesHighestCrit", "EnemiesMostBuffed", "EnemiesMostDebuffed",
                   "EnemiesLowestHpIgnoringMaxHp");
  fields("AllEnemies", AllEnemies);
  fields("DefaultAlly", DefaultAlly);
  Ally.Describe(fields, "AllyRandom", "AllyLowestHp", "AllyHighestHp", "AllyLowestDamage",
                "AllyHighestDamage", "AllyLowestSpeed", "AllyHighestSpeed", "AllyLowestCrit",
                "AllyHighestCrit", "AllyMostBuffed", "AllyMostDebuffed", "AllyLowestHpIgnoringMaxHp");
  Allies.Describe(fields, "AlliesRandom", "AlliesLowestHp", "AlliesHighestHp", "AlliesLowestDamage",
                  "AlliesHighestDamage", "AlliesLowestSpeed", "AlliesHighestSpeed", "AlliesLowestCrit",
                  "AlliesHighestCrit", "AlliesMostBuffed", "AlliesMostDebuffed",
                  "AlliesLowestHpIgnoringMaxHp");
  fields("AllAllies", AllAllies);
  fields("Self", Self);
  fields("Everyone", Everyone);
  fields("Attacker", Attacker);
  fields("Escapee", Escapee);
}

void PriorityLocData::Describe(Fields& fields) {
  fields("ActFirst", ActFirst);
  fields("ActLast", ActLast);
}

void SpecialLocData::Describe(Fields& fields) {
  fields("Threatened", Threatened);
  fields("GenericThreatened", GenericThreatened);
  fields("Secure", Secure);
  fields("GenericSecure", GenericSecure);
  fields("Revenge", Revenge);
  fields("AfterSwapIn", AfterSwapIn);
  fields("CounterAttack", CounterAttack);
  fields("OnOpponentEscape", OnOpponentEscape);
  fields("Cooldown", Cooldown);
  fields("Delay", Delay);
}

void DurationLocData::Describe(Fields& fields) {
  fields("TurnCountMulti", TurnCountMulti);
  fields("TurnCountOne", TurnCountOne);
  fields("AttackCountMulti", AttackCountMulti);
  fields("AttackCountOne", AttackCountOne);
  fields("ActivationCountMulti", ActivationCountMulti);
  fields("TurnCountMultiAttackCountMulti", TurnCountMultiAttackCountMulti);
  fields("TurnCountOneAttackCountMulti", TurnCountOneAttackCountMulti);
  // An effect that ends after 3 turns or 1 attack, whichever comes first, has its text here.
  fields("TurnCountMultiAttackCountOne", TurnCountMultiAttackCountOne);
  fields("TurnCountOneAttackCountOne", TurnCountOneAttackCountOne);
  // No key exists for a single activation: one turn with one activation takes this text too.
  fields("TurnCountOneActivationCountMulti", TurnCountOneActivationCountMulti);
  fields("TurnCountMultiActivationCountMulti", TurnCountMultiActivationCountMulti);
}

}  // namespace Zal
