/*
 * Lists the battle settings under the keys of the data and finds the battle model of a species.
 * The settings are only described here, not checked or converted.
 */
#include "data/records/battles/battle_configuration.h"

namespace Zal {

void BattleConfiguration::Describe(Fields& fields) {
  fields("tmst", TournamentStartTime);
  fields("tmet", TournamentEndTime);
  fields("tmt", TournamentModeTrophyThreshold);
  fields("tcap", TrophiesCap);
  // The only setting here that is described with the Optional option.
  fields("cdeck", UseContextualDeck, Engine::Optional{});
  fields("afomc", ArenaFloorOpenMatchCount);
  fields("tspbp", TrophiesStepPerBonusPoint);
  fields("max", MaxBonusPoint);
  fields("mmc", MatchmakingCalculation);
  fields("mpae", MillisecondesPerAdditionalEffects);
  fields("mbea", MillisecondsBeforeExecutingAbility);
  fields("mwfrt", MatchWaitingForReadyTimeout);
  fields("msdsa", MillisecondsShortDelaySpeedPhaseAction);
  fields("mldsa", MillisecondsLongDelaySpeedPhaseAction);
  fields("mlrcad", MillisecondsRaidCameraAbilityDelay);
  fields("mlrpcad", MillisecondsRaidPreCameraAbilityDelay);
  fields("mlkpf", MillisecondsKnockedOutPlayerFocus);
  // This key is written out, unlike the abbreviated ones around it; keys must match the data, not
  // a pattern.
  fields("useglobalmatchmaking", UseGlobalMatchmaking);
  fields("ea", EliteArena);
  fields("eapc", EliteArenaPlayerCount);
  fields("ealpc", EliteArenaLeaderboardPlayerCount);
  fields("ohcst", OldestHallOfChampionsSeasonTimestamp);
  fields("hcss", HallOfChampionsSeasonsToShow);
}

void BattleCreatureStaticData::Describe(Fields& fields) { fields("b", Template); }

// The fallback names a bundle, an object in it and the streaming assets as its source, so callers
// get an identifier even without a template.
AssetIdentifier BattleCreatureStaticData::BattleTemplate() const {
  return Template.GetOr(
      {"creature000fallbackbattle", "Creature_Fallback_Battle.object", BundleSource::StreamingAssets});
}

}  // namespace Zal
