/*
 * Ties a game mode's phase lengths, battle rules, easy mode and matchmaking to their data keys.
 */
#include "data/records/settings/game_mode_static_data.h"

namespace Zal {

void GameModeStaticData::Describe(Fields& fields) {
  // Phase keys such as this one spell it "lenght", and FaceOffLength is just "fol". The strings
  // have to match the data letter by letter, so they cannot be tidied here alone.
  fields("hcplenght", HandChoicePhaseLength);
  fields("ilenght", IntroPhaseLength);
  fields("fol", FaceOffLength);
  fields("acplenght", ActionPhaseLength);
  fields("frcplenght", FirstRoundChangePhaseLength);
  fields("rcplenght", RoundChangePhaseLength);
  fields("arplenght", ReplacementPhaseLength);
  fields("matu", MaxTurn);
  fields("cla", CreatureLevelAdjustment);
  fields("pointsneeded", PointsNeeded);
  fields("creaturesinhand", CreaturesInHand);
  fields("creaturesonboard", CreaturesOnBoard);
  fields("pca", PushCheatersAway);
  // Until data sets this, it is the largest int32_t, 2147483647, so no real run of defeats reaches
  // it.
  fields("lirtem", DefeatsInARowToTriggeredEasyMode);
  fields("tmem", TrophyModifierEasyMode);
  fields("tdem", TrophiesToDisableEasyMode);
  fields("tmg", DefaultTeamGenerator);
  fields("vpdd", VictoryPointPerDinoDefeated);
  fields("shfa", ShowFaceOff);
  fields("sheafa", ShowEliteArenaFaceOff);
  fields("mmr", MatchmakingRange);
  fields("mmdb", MatchmakingDefaultBracket);
  fields("mmdcb", MatchmakingDefaultCheaterBracket);
  fields("tteoai", TrophiesToEnableOptionalAi);
}

}  // namespace Zal
