/*
 * Gives the record types of creatures their text tokens, one Add for each type. The type is the
 * template argument and the token a plain string, so the compiler can't notice a wrong or repeated
 * token. The tokens in this list differ from one another, and a new one has to keep it that way.
 * The lines are sorted by type name, ignoring case, not by token. A wrapper gets a token only
 * through a line of its own, separate from the type that it wraps.
 */
#include "data/records/tokens.h"

#include "data/framework/type_tokens.h"
#include "data/records/creatures/ai_name_generator_data.h"
#include "data/records/creatures/caring_preference_config.h"
#include "data/records/creatures/character_sheet_static_data.h"
#include "data/records/creatures/creature_attributes_data.h"
#include "data/records/creatures/creature_attributes_distribution_data.h"
#include "data/records/creatures/creature_bookmark.h"
#include "data/records/creatures/creature_class.h"
#include "data/records/creatures/creature_max_level_config.h"
#include "data/records/creatures/creature_milestone_data.h"
#include "data/records/creatures/creature_prestige_config_data.h"
#include "data/records/creatures/creature_skin_data.h"
#include "data/records/creatures/creature_sounds.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/creature_tracker_config.h"
#include "data/records/creatures/daily_rarity_limiter_data.h"
#include "data/records/creatures/drone_configuration.h"
#include "data/records/creatures/drone_creature_static_data.h"
#include "data/records/creatures/drone_rarity_data.h"
#include "data/records/creatures/family_static_data.h"
#include "data/records/creatures/localization_data.h"
#include "data/records/creatures/multi_fusion_configuration.h"
#include "data/records/creatures/player_experience.h"
#include "data/records/creatures/prestige_benefits.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/creatures/recipe.h"
#include "data/records/creatures/reliable_direct_message_configuration.h"
#include "data/records/creatures/sanctuary_creature_static_data.h"
#include "data/records/creatures/size.h"
#include "data/records/creatures/win_tier_table.h"

namespace Zal {

void RegisterCreatureRecords(TypeTokens& tokens) {
  // Most tokens take the first letters of each word in the type name, here Ab, Sw, Be and Da. That
  // is a habit and not a rule: look a token up here instead of working it out. Changing one breaks
  // the match with whatever still holds the old text.
  tokens.Add<AbilitySwapBenefitData>("AbSwBeDa");
  tokens.Add<AepPointBenefitData>("AepPoBeDa");
  // The St in this token has no counterpart in the type name.
  tokens.Add<AiNameGeneratorData>("AiNaGeStDa");
  tokens.Add<AttributesPerStatLevelData>("AtPPtRat");
  tokens.Add<CaringDiminishingValueEntry>("CrDimVeEn");
  tokens.Add<CaringDiminishingValuesConfig>("CrDimVeCg");
  // A wrapper's token is usually that of its type with Wr at the end.
  tokens.Add<CaringDiminishingValuesConfigWrapper>("CrDimVeCgWr");
  tokens.Add<CaringNeedData>("CrNdDa");
  // This token and the wrapper's below it don't begin with the Ca of the other caring preference
  // types.
  tokens.Add<CaringPreferenceConfig>("PrDaBa");
  tokens.Add<CaringPreferenceConfigWrapper>("PrDaBaWr");
  // Only the s sets this token apart from CaPrEnDa on the next line, which belongs to a single
  // entry.
  tokens.Add<CaringPreferenceEntriesData>("CaPrEnsDa");
  tokens.Add<CaringPreferenceEntryData>("CaPrEnDa");
  tokens.Add<CaringPreferenceRowEntryData>("CaPrRwEnDa");
  tokens.Add<CaringPreferenceRowEntryDataWrapper>("CaPrRwEnDaWr");
  tokens.Add<CaringStaticData>("CaStDa");
  tokens.Add<CaringStaticDataWrapper>("CaStDaWr");
  tokens.Add<CatalystPerLevel>("CaPeLe");
  tokens.Add<CharacterSheetStaticData>("ChShStDa");
  tokens.Add<ClassElement>("ClEl");
  tokens.Add<CostStepInfo>("CsSpIn");
  tokens.Add<CountryCode>("Coc");
  tokens.Add<CountryEntry>("Coe");
  // Cap and Dis are spelled out in the two tokens that begin with CAt, while
  // CreatureAttributesData follows the usual pattern with CrAtDa.
  tokens.Add<CreatureAttributesCapData>("CAtCap");
  tokens.Add<CreatureAttributesData>("CrAtDa");
  tokens.Add<CreatureAttributesDataWrapper>("CrAtDaWr");
  tokens.Add<CreatureAttributesDistributionData>("CAtDis");
  tokens.Add<CreatureBookmark>("CrBo");
  tokens.Add<CreatureBookmarkConfig>("CrBoCf");
  tokens.Add<CreatureClass>("CrCl");
  tokens.Add<CreatureMaxLevelConfig>("CMLCfg");
  // Stands apart from the other milestone types, whose tokens begin with MiN.
  tokens.Add<CreatureMilestoneData>("MiCd");
  tokens.Add<CreaturePrestigeConfigData>("CrPrCo");
  tokens.Add<CreaturePrestigeLevelData>("CrPrLeDa");
  tokens.Add<CreatureSfxData>("CrSfDa");
  // Shorter than its neighbour's CrSfDa, and without a part for the footsteps.
  tokens.Add<CreatureSfxFootstepData>("CSDa");
  tokens.Add<CreatureSkinData>("CrSkDa");
  tokens.Add<CreatureSkinDataWrapper>("CrSkDaWr");
  tokens.Add<CreatureStaticData>("CrStDa");
  tokens.Add<CreatureStatsResetEntry>("CrStReEn");
  tokens.Add<CreatureTrackerConfig>("CrTrCo");
  tokens.Add<CreatureTrackerSlotData>("CrTrSl");
  tokens.Add<DailyRarityLimiterData>("DaRaLiDa");
  // Ends in Wa, unlike the other wrappers with a longer token, so adding Wr to DaRaLiDa doesn't
  // lead here.
  tokens.Add<DailyRarityLimiterDataWrapper>("DaRaLiDaWa");
  tokens.Add<DroneConfigMode>("DrMco");
  tokens.Add<DroneConfigModeWrapper>("DrMcw");
  tokens.Add<DroneConfigSetting>("DrCoS");
  // DrCo is also the beginning of DrCoS and DrCoM, so tokens have to be compared as a whole and
  // never by their beginning.
  tokens.Add<DroneConfiguration>("DrCo");
  tokens.Add<DroneConfigurationManager>("DrCoM");
  tokens.Add<DroneCreatureStaticData>("DrCrStDa");
  tokens.Add<DronePlayerLevelData>("DrPlLeDa");
  tokens.Add<DroneRarityData>("DrRaDa");
  tokens.Add<ExperienceEntryData>("ExEnDa");
  tokens.Add<ExperienceValuesDB>("ExVaDB");
  tokens.Add<FamilyCharacterSheetData>("FaChShDa");
  tokens.Add<FamilyMovementData>("FaMoDa");
  tokens.Add<FamilySfxData>("FaSfDa");
  tokens.Add<FamilyStaticData>("FaStDa");
  // The token is the full type name, not a short form.
  tokens.Add<FusionDnaCostByRarity>("FusionDnaCostByRarity");
  tokens.Add<GeolocBattery>("GeBa");
  tokens.Add<LabEvolutionTable>("LaEvTa");
  tokens.Add<LevelDailyLimitKeyValue>("LeDaLiKeVa");
  tokens.Add<LevelEntryData>("LeEnDa");
  tokens.Add<LocalizationData>("LocDa");
  tokens.Add<MilestoneAbility>("MiNbADa");
  tokens.Add<MilestoneBaseNode>("MiNbDa");
  tokens.Add<MilestoneFloatAttribute>("MiNbFlStDa");
  tokens.Add<MilestoneIntAttribute>("MiNbInStDa");
  // The node itself has MiNDa, without the b that the base node and the kinds of node around it
  // have.
  tokens.Add<MilestoneNode>("MiNDa");
  tokens.Add<MilestoneOnOpponentEscape>("MiNbOeDa");
  tokens.Add<MilestonePassive>("MiNbPaDa");
  // Reactive and Response both begin with Re, so their tokens use Ra and Rp to stay apart.
  tokens.Add<MilestoneReactive>("MiNbRaDa");
  tokens.Add<MilestoneResponse>("MiNbRpDa");
  tokens.Add<MilestoneSwapIn>("MiNbSwDa");
  tokens.Add<MultiFusionConfiguration>("MuFuCo");
  tokens.Add<MultiFusionConfigWrapper>("MuFuCoWr");
  tokens.Add<NewPassiveBenefitData>("NePaBeDa");
  tokens.Add<NewReactivePassiveBenefitData>("NeRePaBeDa");
  tokens.Add<NominalCaringData>("NoCarDa");
  tokens.Add<NominalCaringDataWrapper>("NoCarDaWr");
  tokens.Add<NominalCaringEntry>("NoCarEn");
  tokens.Add<PlayerExperienceCurveDB>("PlExDB");
  // Follows the token of CaringPreferenceEntriesData, CaPrEnsDa, with Wr added, though the type's
  // own name puts it among those with P.
  tokens.Add<PreferenceFactorBySanctuaryLevelWrapper>("CaPrEnsDaWr");
  tokens.Add<RarityLimiterData>("RaLiDa");
  tokens.Add<RarityStaticData>("RaStDa");
  tokens.Add<RarityStaticDataWrapper>("RaStDaWr");
  tokens.Add<Recipe>("Rec");
  tokens.Add<ReliableDirectMessageConfiguration>("RDMsgCfg");
  tokens.Add<ResetCreatureStatsConfig>("RcsCfg");
  tokens.Add<ResistanceBenefitData>("ReBeDa");
  tokens.Add<RoundData>("RoDa");
  tokens.Add<SanctuaryCreatureStaticData>("ScCsD");
  tokens.Add<Size>("Si");
  tokens.Add<StatsEnhanceBenefitData>("StEnBeDa");
  tokens.Add<StatTokensCostData>("PtCPPtSp");
  tokens.Add<StatTokensPerCreatureLevelData>("PtPLvl");
  // The token begins like those of the drone types and shows nothing of the word Unlimited.
  tokens.Add<UnlimitedDroneConfig>("DrCuC");
  tokens.Add<WinTierTable>("WiTiTa");
}

}  // namespace Zal
