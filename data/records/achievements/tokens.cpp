/*
 * Registers the record types of achievements, their filters and their requirements, each under a
 * short text token. A single function receives the token table and makes one Add call per type, in
 * groups that roughly follow the included headers. It keeps no state of its own and gives the
 * table nothing but the type and its token. A new concrete type needs its header included above
 * and a line in the function.
 */
#include "data/records/tokens.h"

#include "data/framework/type_tokens.h"
#include "data/records/achievements/achievement_v2_data.h"
#include "data/records/achievements/battle_requirements.h"
#include "data/records/achievements/creature_filters.h"
#include "data/records/achievements/creature_requirements.h"
#include "data/records/achievements/drone_requirements.h"
#include "data/records/achievements/legacy_achievements.h"
#include "data/records/achievements/match_filters.h"
#include "data/records/achievements/mission_filters.h"
#include "data/records/achievements/mission_requirements.h"
#include "data/records/achievements/resource_requirements.h"

namespace Zal {

// The tokens below all differ, and a new one should differ from them, too. Most resemble the
// type's name, but not by a strict rule, so look a token up here instead of deriving it from the
// name.
void RegisterAchievementRecords(TypeTokens& tokens) {
  tokens.Add<Ach2VisibilityTypeData>("ViTyDa");
  tokens.Add<AchievementV2Data>("AcV2Da");

  tokens.Add<AbstractAchievement>("AcAbDa");
  tokens.Add<AchievementGroupStaticData>("AcStDa");
  // One syllable shorter than the token of AchievementGroupStaticData above; the two are easy to
  // mix up.
  tokens.Add<AchievementStaticData>("AcDa");
  tokens.Add<ArenaUnlockAchievementData>("AcArUnDa");
  tokens.Add<BattleWinsAchievementData>("AcBaWiDa");
  tokens.Add<CollectCoinsAchievementData>("AcCoCoDa");
  tokens.Add<CollectDinosAchievementData>("AcCoDiDa");
  // Epic and rare differ in a single letter, the e or r after Dn.
  tokens.Add<CollectDnaEpicAchievementData>("AcCoDneDa");
  tokens.Add<CollectDnaRareAchievementData>("AcCoDnrDa");
  tokens.Add<CreateHybridsAchievementData>("AcCrHyDa");
  tokens.Add<DirectHitsAchievementData>("AcDiHiDa");
  tokens.Add<EvolveDinosAchievementData>("AcEvDiDa");
  tokens.Add<TutorialCompleteAchievementData>("AcTuComDa");

  tokens.Add<CreatureCategoryClass>("CrCaCl");
  // A list of filters is registered like the single filters, under a token of its own. Abilities,
  // matches, incubators and missions have such lists as well.
  tokens.Add<CreatureCategoryFilterList>("CrCaFiLi");
  tokens.Add<CreatureCategoryHasAbility>("CrCaAb");
  tokens.Add<CreatureCategoryHybridType>("CrCaHy");
  tokens.Add<CreatureCategoryIsTiny>("CrCaTi");
  tokens.Add<CreatureCategoryIsTracked>("CrCaTr");
  tokens.Add<CreatureCategoryRarity>("CrCaRa");
  tokens.Add<CreatureCategorySpecific>("CrCaSp");

  tokens.Add<AbilityFilterList>("AbFiLi");
  tokens.Add<AbilityFilterSpecific>("AbFiSp");
  tokens.Add<MatchFilterList>("MaFiLi");
  tokens.Add<MatchGameModeFilter>("MaGaMoFi");
  tokens.Add<MatchOpponentFilter>("MaOpFi");
  tokens.Add<MatchResultFilter>("MaReFi");

  tokens.Add<IncubatorCategoryFilterList>("InCaFiLi");
  // Rarity exists for creatures and for incubators. The first syllable, Cr or In, keeps the two
  // tokens apart.
  tokens.Add<IncubatorCategoryRarity>("InCaRa");
  // Spelled with Vt, while the three mission filters below use V2.
  tokens.Add<MissionV2FilterList>("MiVtFiLi");
  tokens.Add<MissionV2IsSpecialFilter>("MiV2IsSp");
  tokens.Add<MissionV2TimePeriodDurationFilter>("MiV2Du");
  tokens.Add<MissionV2TypeFilter>("MiV2Ty");

  tokens.Add<AlliancePointsCollectedRequirement>("AlPoCoRe");
  tokens.Add<ArenaReachedRequirement>("ArReRe");
  tokens.Add<EmotesUsesRequirement>("EmUsRe");
  tokens.Add<EndMatchRequirement>("EnMaRe");
  tokens.Add<HaveCreatureInTeamRequirement>("HaCrTeRe");
  tokens.Add<PVETowerRequirement>("PvToRe");
  tokens.Add<TourRequirement>("ToRe");
  // This token doesn't resemble the type's name. Data that uses it depends on the exact spelling,
  // so renaming the type is no reason to change it.
  tokens.Add<UseAbilityRequirement>("DeCrRe");
  tokens.Add<UseSwapRequirement>("UsSwRe");
  tokens.Add<WinTrophisRequirement>("WiTrRe");

  tokens.Add<CaringInSanctuariesRequirement>("CaSaRe");
  // Distinct from CoDnRe on the next line, which stands for the requirement without the different
  // creatures.
  tokens.Add<CollectDnaDifferentCreaturesRequirement>("CoDnDiCrRe");
  tokens.Add<CollectDnaRequirement>("CoDnRe");
  tokens.Add<CreatureAtLevelRequirement>("CrAtLeRe");
  tokens.Add<CreatureDiscoveredRequirement>("CrDiRe");
  tokens.Add<CreatureOwnedRequirement>("CrOwRe");
  tokens.Add<CreatureSkinAcquiredRequirement>("CrSkAcRe");
  tokens.Add<FuseDnaRequirement>("FuDnaRe");
  tokens.Add<GiveDonationRequirement>("GiDoRe");
  tokens.Add<HaveBoostOnCreatureRequirement>("HaBoRe");
  tokens.Add<PlaceSanctuaryCreaturesRequirement>("PlSaCrRe");
  tokens.Add<RequestDonationRequirement>("ReDoRe");

  tokens.Add<CollectExpeditionDroneDnaRequirement>("CoEdRe");
  tokens.Add<DartThrowRequirement>("DaThRe");
  tokens.Add<DroneHighScoreRequirement>("DrHiScRe");
  tokens.Add<DroneScoreRequirement>("DrScRe");
  tokens.Add<DroneSessionRequirement>("DrSeRe");
  tokens.Add<SendExpeditionDroneRequirement>("SeEdRe");

  tokens.Add<CampaignProgressionRequirement>("CaPrRe");
  // Both versions are registered side by side, so a record can be of either type.
  tokens.Add<CampaignProgressionV2Requirement>("CaPrV2Re");
  tokens.Add<CollectBattlePassExperienceRequirement>("CoBpXpRe");
  // Begins with Cp, unlike the neighbours that begin with Co.
  tokens.Add<CollectMissionV2BonusRewardRequirement>("CpMiBrRe");
  tokens.Add<CompleteBattlePassNodesRequirement>("CoBpNoRe");
  tokens.Add<CompleteBattlePassRequirement>("CoBpRe");
  tokens.Add<CompleteGGMissionForTheDayRequirement>("CoGgMiDaRe");
  // The type's name lacks an i in Misson, and the token leaves out the V2. Both spellings are in
  // use as they stand.
  tokens.Add<CompleteMissonV2Requirement>("CoMiRe");
  tokens.Add<ContributeToAllianceMissionRequirement>("CoAlMiRe");
  tokens.Add<DailyLoginRequirement>("DaLoRe");
  tokens.Add<FTUECompleteRequirement>("FtCoRe");
  tokens.Add<JoinGuildRequirement>("JoGuRe");
  tokens.Add<PlayerLevelRequirement>("PlLvRe");
  tokens.Add<ReachMissionV2StreakRequirement>("ReMiStRe");
  tokens.Add<ReferredFriendProgressRequirement>("ReFrPrRe");
  // Only the missing St separates it from the streak requirement's ReMiStRe.
  tokens.Add<RerollMissionV2Requirement>("ReMiRe");

  // The concrete types of resource_requirements.h. IncubatorRequirement is absent because its
  // constructor is protected: only the three types derived from it can be created.
  tokens.Add<ActivateIncubatorRequirement>("AcInRe");
  tokens.Add<CollectResourceRequirement>("CoReRe");
  tokens.Add<CollectingIncubatorRequirement>("CoInRe");
  tokens.Add<ScentsUseRequirement>("ScUsRe");
  tokens.Add<SpeedupIncubatorRequirement>("SpInRe");
  tokens.Add<SupplyDepotCollectionRequirement>("SuDeCoRe");
}

}  // namespace Zal
