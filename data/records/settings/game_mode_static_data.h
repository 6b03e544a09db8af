// The rules of a game mode's battles, and how players are matched in it.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct GameModeStaticData : Record {
  static constexpr std::string_view DATABASE_KEY = "DB_GAME_MODE";

  // How long the phases of a battle last, in milliseconds
  int32_t HandChoicePhaseLength = 15'000;
  int32_t IntroPhaseLength = 4000;
  int32_t FaceOffLength = 4250;
  int32_t ActionPhaseLength = 15'000;
  int32_t FirstRoundChangePhaseLength = 2000;
  int32_t RoundChangePhaseLength = 2000;
  int32_t ReplacementPhaseLength = 15'000;

  int32_t MaxTurn = 50;
  int32_t CreatureLevelAdjustment = 26;
  int32_t PointsNeeded = 3;  // to win
  int32_t CreaturesInHand = 4;
  int32_t CreaturesOnBoard = 1;
  bool ShowFaceOff = false;
  bool ShowEliteArenaFaceOff = false;       // there, either of the two shows it
  int32_t VictoryPointPerDinoDefeated = 0;  // towards the daily battle incubator

  DataLink<TeamGeneratorStaticData> DefaultTeamGenerator;  // of computer opponents
  DataLink<TournamentMatchmakingList> MatchmakingRange;
  std::string MatchmakingDefaultBracket;
  bool PushCheatersAway = false;  // they meet each other only
  std::string MatchmakingDefaultCheaterBracket;
  int32_t TrophiesToEnableOptionalAi = 0;  // from which players may choose the computer

  // An easy opponent after so many defeats in a row, for players with fewer trophies than the limit
  int32_t DefeatsInARowToTriggeredEasyMode = std::numeric_limits<int32_t>::max();
  int32_t TrophyModifierEasyMode = -200;
  int32_t TrophiesToDisableEasyMode = 2000;

  void Describe(Fields& fields) override;
};
using GameModeStaticDataWrapper = AuthoredObjectWrapper<GameModeStaticData>;

}  // namespace Zal
