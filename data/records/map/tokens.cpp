/*
 * Gives each map record listed here a short token in the TypeTokens table that the caller passes
 * in. RegisterMapRecords is the entry point; it hands the same table to six helpers, grouped by
 * subject, which add their types one by one. The tokens are literals written beside the types, not
 * derived from them, so renaming a C++ type leaves its token as it was. They differ from one
 * another across all six groups, which matters because the groups fill one table.
 */
#include "data/records/tokens.h"

#include "data/framework/type_tokens.h"
#include "data/records/map/battle_objectives.h"
#include "data/records/map/campaign_data.h"
#include "data/records/map/campaign_presentation.h"
#include "data/records/map/cell_prominence.h"
#include "data/records/map/expedition_drone_config.h"
#include "data/records/map/isle_battle_data.h"
#include "data/records/map/isle_config.h"
#include "data/records/map/isle_data.h"
#include "data/records/map/isle_node_data.h"
#include "data/records/map/location_zone.h"
#include "data/records/map/map_layer_data.h"
#include "data/records/map/map_object_config.h"
#include "data/records/map/map_object_override.h"
#include "data/records/map/narrative_data.h"
#include "data/records/map/pheromone_data.h"
#include "data/records/map/radar_creature_static_data.h"
#include "data/records/map/radar_setting.h"
#include "data/records/map/raid_schedule.h"
#include "data/records/map/required_creatures.h"
#include "data/records/map/sanctuary_config.h"
#include "data/records/map/tour_config.h"
#include "data/records/map/tutorial_battle_data.h"

namespace Zal {
namespace {

// A token can't be worked out from the type's name: SpawnData goes by CePrSa and GuaranteedBucket
// by Pegd. Look it up here rather than build it by a pattern.
void RegisterSpawnRecords(TypeTokens& tokens) {
  tokens.Add<BucketOdds>("BuOd");
  tokens.Add<BucketWeight>("BuWe");
  tokens.Add<CellProminence>("CePr");
  tokens.Add<CellProminenceData>("CePrDa");
  tokens.Add<ContinentSettings>("CoStg");
  tokens.Add<ContinentalBucket>("CoBu");
  tokens.Add<ContinentalCreature>("CoCr");
  tokens.Add<CreatureFilterList>("CrFiLi");
  tokens.Add<GuaranteedBucket>("Pegd");
  tokens.Add<GuaranteedPick>("Pegp");
  tokens.Add<PheromoneData>("Peda");
  tokens.Add<PheromoneDistanceSpawn>("Peds");
  tokens.Add<PostFTUERequiredDinosData>("PFTUERDD");
  tokens.Add<RadarBucket>("RaBu");
  tokens.Add<RadarCreatureStaticData>("RaCrStDa");
  tokens.Add<RadarTypeBucket>("RaTyBu");
  tokens.Add<RarityFilter>("RaFi");
  tokens.Add<SpawnData>("CePrSa");
}

// Some tokens here are easily confused: MapObjectFeatureBase has MoFb and BuildingHighlightFeature
// MoFBh, while MapObjectConfig has MoCfg and TypeConfig Motcg. Mind the letter case when adding
// one.
void RegisterMapObjectRecords(TypeTokens& tokens) {
  tokens.Add<BuildingHighlightFeature>("MoFBh");
  tokens.Add<DefaultSupplyDropFeature>("MoFSdD");
  tokens.Add<DinoSpawnerFeature>("MoFDsf");
  tokens.Add<InteractionCapFeature>("MoFIC");
  tokens.Add<LocalizedNameFeature>("MoFLN");
  tokens.Add<MapObjectConfig>("MoCfg");
  tokens.Add<MapObjectConfigManager>("MoCfgMg");
  tokens.Add<MapObjectFeatureBase>("MoFb");
  tokens.Add<MapObjectItem>("MaObIt");
  tokens.Add<MapObjectOverride>("MaObOv");
  tokens.Add<MapObjectSpawnerFeature>("MoFMsf");
  tokens.Add<PvEChallengeFeature>("MoPvE");
  tokens.Add<RadarPrefabItem>("RaPrIt");
  tokens.Add<RadarPrefabOverride>("RaPrOv");
  tokens.Add<SpeedUpVideoFeature>("MoSUV");
  tokens.Add<TypeConfig>("Motcg");
  tokens.Add<VipUpsellFeature>("MoViS");
}

void RegisterMapSettings(TypeTokens& tokens) {
  tokens.Add<ExpeditionDroneConfig>("ExDrCo");
  tokens.Add<ExpeditionDroneCost>("EDCost");
  tokens.Add<ExpeditionDroneSlotData>("ExDrSl");
  tokens.Add<FixedByRarity>("FiRaQu");
  // Nested types need entries of their own, and their tokens don't carry the outer type's:
  // FixedByRarity is FiRaQu, its AmountByRarity just AmRa.
  tokens.Add<FixedByRarity::AmountByRarity>("AmRa");
  tokens.Add<GeoCoordinate>("GC");
  tokens.Add<LocationZone>("VP");
  tokens.Add<MapLayerData>("mld");
  tokens.Add<MapLayerSystemConfig>("mlsc");
  tokens.Add<PartnerTypeData>("ParTyDa");
  tokens.Add<RadarRangeData>("RaRaDa");
  tokens.Add<RadarSetting>("Rst");
  tokens.Add<RaidDailyData>("RdDaDt");
  tokens.Add<RaidWeeklyData>("RdWeDt");
  tokens.Add<RangeByRarity>("RaRaQu");
  tokens.Add<RangeByRarity::RangeAmountByRarity>("RaAmRa");
  tokens.Add<RarityRadarRange>("RaRaRa");
  tokens.Add<SanctuaryConfig>("ScDa");
  tokens.Add<SanctuaryConfigWrapper>("ScDaWr");
  // ScDa, SeDa, SlDa and SsDa differ only in their second letter. A slip still compiles, since a
  // token is just a string, and may name another record.
  tokens.Add<SanctuaryEclosureConfig>("SeDa");
  tokens.Add<SanctuaryLevelConfig>("SlDa");
  tokens.Add<SanctuarySlotConfig>("SsDa");
  tokens.Add<TourConfig>("ToCo");
  tokens.Add<TteRestoreCost>("TteRsCst");
}

void RegisterIsleRecords(TypeTokens& tokens) {
  tokens.Add<BattleIsleNodeData>("BaNoDa");
  tokens.Add<BossIsleNodeData>("BoNoDa");
  tokens.Add<CampaignMissionRewardWrapper>("cmrw");
  tokens.Add<CreatureListData>("CrLiDa");
  // The five drone objectives stand with the isles, the battle objectives with the campaign.
  // DroneRequirement, their shared base, has no token: its GetRequiredAmount is pure virtual, so
  // no object of just that type can exist.
  tokens.Add<DroneCollectDnaLimitedDartsRequirement>("DrCoDnLiDa");
  tokens.Add<DroneCollectDnaRequirement>("DrCoDnRe");
  tokens.Add<DroneConsecutiveDirectHitsRequirement>("DrCoDiHi");
  tokens.Add<DroneDirectHitsLimitedDartsRequirement>("DrDiHiLiDa");
  // DrDiHi is also the start of DrDiHiLiDa, the kind with a dart limit, so a token means something
  // only when read whole.
  tokens.Add<DroneDirectHitsRequirement>("DrDiHi");
  tokens.Add<DroneIsleNodeData>("DrNoDa");
  tokens.Add<DroneNodeTierData>("DrNoTi");
  tokens.Add<IOTSpecialObjectiveData>("IsSpOb");
  tokens.Add<IsleBattleData>("IsBaDa");
  tokens.Add<IsleConfig>("IsCoDa");
  tokens.Add<IsleData>("IsDa");
  tokens.Add<IsleEnemyBattleData>("IsEnBaDa");
  tokens.Add<IsleNodeData>("IsNoDa");
  tokens.Add<OpponentScalingData>("OpScDa");
  tokens.Add<ReviveIsleNodeData>("ReNoDa");
}

void RegisterCampaignRecords(TypeTokens& tokens) {
  tokens.Add<CampaignChapterData>("CaChDa");
  tokens.Add<CampaignChapterListData>("CaChLsDa");
  tokens.Add<CampaignCourseData>("CaCoDa");
  tokens.Add<CampaignData>("CaDa");
  tokens.Add<CampaignMissionData>("CaMiDa");
  tokens.Add<CampaignScrollingConfiguration>("CaScCo");
  tokens.Add<CampaignSfxData>("CSfxDa");
  tokens.Add<CampaignSpecialObjectiveData>("CaSpOb");
  tokens.Add<CampaignDialogAbilityWrapper>("cdaw");
  tokens.Add<CampaignNPCDialogData>("CdDa");
  tokens.Add<DamageTakenDuringBattleRequirement>("DaTaBaRe");
  tokens.Add<DealDamageDuringBattleRequirement>("DeDaBaRe");
  tokens.Add<DinoLostDuringBattleRequirement>("DiLoBaRe");
  tokens.Add<HasCreatureOfLevelInTeamRequirement>("HaCrLeRe");
  tokens.Add<HasCreaturesInTeamRequirement>("HaCrRe");
  tokens.Add<NarrativeData>("Nada");
  tokens.Add<UseAbilityDuringBattleRequirement>("UsAbBaRe");
  tokens.Add<UseExactNumberOfCreatureRequirement>("UsExCrRe");
  tokens.Add<UseOnlyCreatureOfLevelRequirement>("UsCrLeRe");
  tokens.Add<UseOnlySpecificCreaturesRequirement>("UsSpCrRe");
  tokens.Add<UseSwapDuringBattleRequirement>("UsSwBaRe");
}

void RegisterScriptedBattles(TypeTokens& tokens) {
  tokens.Add<PremadeDeckData>("PrDeDa");
  // The decks hold these by value in their two team lists, yet the nested record has its own token
  // beside theirs.
  tokens.Add<PremadeDeckData::Creature>("PrDeCre");
  tokens.Add<TutorialBattleData>("TuBaDa");
  tokens.Add<TutorialBattleStepData>("TuBaStDa");
}

}  // namespace

// The helpers are local to this source, so a new group takes effect only once it is called here.
// None of them reads what another added.
void RegisterMapRecords(TypeTokens& tokens) {
  RegisterSpawnRecords(tokens);
  RegisterMapObjectRecords(tokens);
  RegisterMapSettings(tokens);
  RegisterIsleRecords(tokens);
  RegisterCampaignRecords(tokens);
  RegisterScriptedBattles(tokens);
}

}  // namespace Zal
