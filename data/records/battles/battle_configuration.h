// The settings of all battles, and the battle models of species. Times are in milliseconds unless they say
// otherwise.
#pragma once
#include "data/records/battles/ai_name.h"
#include "data/records/record.h"

namespace Zal {

struct BattleConfiguration : Record {
  static constexpr std::string_view CONFIG_KEY = "BATTLE_CFG";

  int64_t TournamentStartTime = 0;  // time stamps
  int64_t TournamentEndTime = 0;
  int32_t TournamentModeTrophyThreshold = 0;  // players below it don't meet the others
  int32_t TrophiesCap = 3000;
  bool UseContextualDeck = false;
  int32_t ArenaFloorOpenMatchCount = 0;  // matches at the start of a season during which arenas have no floor
  int32_t TrophiesStepPerBonusPoint = 40;  // between the two players
  int32_t MaxBonusPoint = 10;
  Zal::MatchmakingCalculation MatchmakingCalculation = Zal::MatchmakingCalculation::classicTrophies;
  int32_t MillisecondesPerAdditionalEffects = 0;
  int32_t MillisecondsBeforeExecutingAbility = 2000;
  int32_t MatchWaitingForReadyTimeout = 30'000;
  int64_t MillisecondsShortDelaySpeedPhaseAction = 0;
  int64_t MillisecondsLongDelaySpeedPhaseAction = 0;
  int32_t MillisecondsRaidCameraAbilityDelay = 2000;
  int32_t MillisecondsRaidPreCameraAbilityDelay = 1000;
  int32_t MillisecondsKnockedOutPlayerFocus = 2000;
  bool UseGlobalMatchmaking = false;
  DataLink<ArenaStaticData> EliteArena;
  int32_t EliteArenaPlayerCount = 0;             // ranked in the elite arena
  int32_t EliteArenaLeaderboardPlayerCount = 0;  // on the first page of the ranking that they see
  int32_t OldestHallOfChampionsSeasonTimestamp = 0;
  int32_t HallOfChampionsSeasonsToShow = 0;

  void Describe(Fields& fields) override;
};
using BattleConfigurationWrapper = AuthoredObjectWrapper<BattleConfiguration>;

struct BattleCreatureStaticData : Record {
  static constexpr std::string_view DATABASE_KEY = "DB_BATTLE_CREATURE";

  TemplateLink Template;

  // The model, or the packaged one that stands in for a missing one.
  AssetIdentifier BattleTemplate() const;

  void Describe(Fields& fields) override;
};
using BattleCreatureStaticDataWrapper = AuthoredObjectWrapper<BattleCreatureStaticData>;

}  // namespace Zal
