/*
 * Binds the short keys of the server to the fields of one creature's result.
 */
#include "battle/model/match_result_unit.h"

namespace Zal {

void MatchResultUnit::Describe(Fields& fields) {
  fields("us", State);
  fields("owid", OwnerSeatId);
  fields("oai", OwnerAccountId);
  fields("level", Level);
  fields("hp", Hp);
  fields("cid", CreatureId);
  fields("cuid", CreatureUniqueId);
  fields("lvlclam", LevelBeenClamped);
  fields("untd", NbTakedowns);
  // This total and the next stay in the server's scale, so 25000000 means 2.5 points and has to be
  // divided before it is shown.
  fields("utda", TotalDamage);
  fields("uthe", TotalHealing);
  fields("usit", SwapInTriggered);
  fields("uoet", OnEscapeTriggered);
  fields("usc", SwitchCount);
  fields("ulat", LastAliveTurn);
  fields("utie", UnitPositionIndexBattleEnd);
  fields("urhs", ReturnToHandBySelf);
  fields("urho", ReturnToHandByOther);
}

}  // namespace Zal
