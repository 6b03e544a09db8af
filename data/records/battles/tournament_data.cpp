#include "data/records/battles/tournament_data.h"

namespace Zal {

void StartingPointBracket::Describe(Fields& fields) {
  fields("a", ArenaLevel);
  fields("ss", StartingScore);
}

void TeamGeneratorRow::Describe(Fields& fields) {
  fields("mnt", MinTrophies);
  fields("ie", IsElite);
  fields("tr", TargetRarity);
  fields("mnl", MinLevel);
  fields("mxl", MaxLevel);
  fields("mnpl", MinPrestigeLevel);
  fields("mxpl", MaxPrestigeLevel);
  fields("mxml", MaxMilestoneLevel);
  fields("aepmn", AEPMin);
  fields("aepmx", AEPMax);
}

void TeamGeneratorItem::Describe(Fields& fields) {
  TeamGeneratorRow::Describe(fields);
  fields("pdm", PercentOfDifferenceInMetascores);
}

void TeamGeneratorStaticData::Describe(Fields& fields) { fields("tgl", TeamGeneratorValues); }

void TournamentData::Describe(Fields& fields) {
  fields("icon", MedalIcon);
  fields("mm", MatchmakingRules);
  fields("mmc", MatchmakingCalculation);
  fields("rem", RewardEndMatchRules);
  fields("brk", PrizeBrackets);
  fields("eabrk", EliteArenaPrizeBrackets);
  fields("are", Arena);
  fields("tr", TournamentRules);
  fields("tmg", TeamGenerator);
  fields("cost", Cost);
  fields("stb", StartingPointBracket);
}

}  // namespace Zal
