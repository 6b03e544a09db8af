/*
 * Describes the aim that behaviours have in common and decides when a row or column counts. That
 * depends on the running game as well as on the record, so one record can have different target
 * counts before and after a brawl starts.
 */
#include "data/records/abilities/behavior_data.h"

#include "data/framework/running_game.h"

namespace Zal {

EnumerationNames NamesOf(BehaviorData::TargetRuleType) {
  static constexpr auto NAMES = NumberedNames(
      "None", "Random", "LowestHP", "HighestHP", "LowestDamage", "HighestDamage", "LowestSpeed",
      "HighestSpeed", "LowestCrit", "HighestCrit", "MostBuffed", "MostDebuffed", "LowestHPIgnoringMaxHP");
  return NAMES;
}

EnumerationNames NamesOf(BehaviorData::TargetGroupType) {
  static constexpr auto NAMES = NumberedNames("Self", "Contextual", "Enemy", "Ally", "Everyone");
  return NAMES;
}

EnumerationNames NamesOf(BehaviorData::TargetLineType) {
  static constexpr auto NAMES = NumberedNames("None", "Row", "Column");
  return NAMES;
}

void BehaviorData::Describe(Fields& fields) {
  fields("tr", TargetRule);
  fields("tg", TargetGroup);
  fields("tc", TargetCount);
  fields("tlt", TargetLine);
  fields("tli", TargetLineIndex);
  fields("tlg", TargetLineGroup);
}

bool BehaviorData::IsTargetingRowOrColumn(TargetLineType line) {
  // The line is tested first, so the running game is asked only for records that have one.
  return line != TargetLineType::None && RunningGame::Current().IsBrawlStarted();
}

int32_t BehaviorData::GetMaxTargetCount(TargetLineType line) {
  // With a line in a started brawl the limit is 2; in other cases it is the team of 4, even if the
  // record names a line.
  return IsTargetingRowOrColumn(line) ? ROW_UNIT_COUNT : MAX_TEAM_SIZE;
}

}  // namespace Zal
