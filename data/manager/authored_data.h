// All game data that the data manager holds, a member for each table and each configuration. The line of a
// member says all about it: the class of its records, its name in the data set, the unit in which the server
// delivers it, and its key in the local data set.
#pragma once
#include "data/manager/authored_table.h"
#include "data/records/forward.h"

namespace Zal {

class AuthoredData {
 public:
  AuthoredData();
  ~AuthoredData();

  // In the order in which they are loaded.
  const std::vector<AuthoredTable*>& Tables() const { return _tables; }
  const std::vector<AuthoredSingle*>& Configurations() const { return _configurations; }
  // None when no table, or no configuration, has records of this class.
  AuthoredTable* FindTable(const AuthoredType& type) const;
  AuthoredSingle* FindConfiguration(const AuthoredType& type) const;

 private:
  std::vector<AuthoredTable*> _tables;
  std::vector<AuthoredSingle*> _configurations;

  template <class T>
  struct Table : AuthoredDictionary<T> {
    Table(AuthoredData* owner, const char* name, const char* unit, const char* local)
        : AuthoredDictionary<T>({AUTHORED_TYPE<T>, name, unit, local}) {
      owner->_tables.push_back(this);
    }
  };
  template <class T>
  struct Single : AuthoredConfiguration<T> {
    Single(AuthoredData* owner, const char* name, const char* unit, const char* local)
        : AuthoredConfiguration<T>({AUTHORED_TYPE<T>, name, unit, local}) {
      owner->_configurations.push_back(this);
    }
  };

 public:
  Table<Zal::CreatureStaticData> CreatureStaticData{this, "CreatureStaticData", "cr", "DB_CREATURE"};
  Table<Zal::CreatureClass> CreatureClasses{this, "CreatureClasses", "crcl", ""};
  Table<Zal::ClassElement> ClassElements{this, "ClassElements", "clel", ""};
  Table<Zal::EmoteTrayData> EmoteTrayData{this, "EmoteTrayData", "emotr", "DB_EMOTE_TRAY"};
  Table<Zal::RarityStaticData> RarityStaticData{this, "RarityStaticData", "rare", "DB_RARITY"};
  Table<Zal::Recipe> Recipe{this, "Recipe", "rec", "DB_RECIPES"};
  Table<Zal::AbilityStaticData> AbilityStaticData{this, "AbilityStaticData", "ab", "DB_ABILITIES"};
  Table<Zal::BehaviorData> BehaviorData{this, "BehaviorData", "Bd", ""};
  Table<Zal::CreatureAttributesData> CreatureAttributesData{this, "CreatureAttributesData", "attr",
                                                            "DB_CREATURE_ATTRIB"};
  Table<Zal::ResourceTypeData> ResourceTypeData{this, "ResourceTypeData", "res", "DB_RESOURCES"};
  Table<Zal::RewardData> RewardData{this, "RewardData", "rew", "DB_REWARDS"};
  Table<Zal::StoreItemData> StoreItemData{this, "StoreItemData", "sis", "DB_STR"};
  Table<Zal::StoreSectionData> StoreSectionData{this, "StoreSectionData", "sss", "DB_STR_SECTION"};
  Table<Zal::StoreConfigData> StoreConfigData{this, "StoreConfigData", "scs", "DB_STR_CONFIG"};
  Table<Zal::ByPlayerLevel> ByPlayerLevel{this, "ByPlayerLevel", "bpl", "DB_BY_LEVEL_TABLE"};
  Table<Zal::AbstractAchievement> AbstractAchievement{this, "AbstractAchievement", "arc", "DB_ACHIEVEMENT"};
  Table<Zal::AchievementGroupStaticData> AchievementGroupStaticData{this, "AchievementGroupStaticData",
                                                                    "arcg", "DB_ACHIEVEMENT_GROUP"};
  Table<Zal::ArenaBasicStaticData> ArenaStaticData{this, "ArenaStaticData", "are", "DB_ARENA"};
  Table<Zal::DroneRarityData> DroneRarityData{this, "DroneRarityData", "drar", "DB_DRONE_RARITY"};
  Table<Zal::TutorialData> TutorialData{this, "TutorialData", "tut", "DB_TUTORIALS"};
  Table<Zal::TutorialStepData> TutorialStepData{this, "TutorialStepData", "tutst", "DB_TUTORIAL_STEP"};
  Table<Zal::TutorialBattleData> TutorialBattleData{this, "TutorialBattleData", "tubadb",
                                                    "DB_TUTORIAL_BATTLE"};
  Table<Zal::TutorialDialogData> TutorialDialogData{this, "TutorialDialogData", "tubadidb",
                                                    "DB_TUTO_BAT_DIALOG"};
  Table<Zal::ConditionalUpsellDataListContainer> ConditionalUpsellDataListContainer{
      this, "ConditionalUpsellDataListContainer", "cul", "DB_CUL"};
  Table<Zal::SocialResourceData> SocialResourceData{this, "SocialResourceData", "so", "DB_SOCIAL"};
  Table<Zal::ResourceLimitPerLevel> ResourceLimitPerLevel{this, "ResourceLimitPerLevel", "rll",
                                                          "DB_RES_LIMIT"};
  Table<Zal::TournamentData> TournamentData{this, "TournamentData", "trn", "DB_TOUR"};
  Table<Zal::TournamentMatchmakingList> TournamentMatchmaking{this, "TournamentMatchmaking", "tmm",
                                                              "DB_TOUR_MATCHMAKING"};
  Table<Zal::PrizeBracketList> PrizeBracketList{this, "PrizeBracketList", "pbs", "DB_TOUR_PRIZE"};
  Table<Zal::CellProminence> CellProminence{this, "CellProminence", "cpdb", "DB_PROMINENCE"};
  Table<Zal::RadarBucket> RadarBucket{this, "RadarBucket", "rbdb", "DB_RADAR_BUCKET"};
  Table<Zal::ContinentalBucket> ContinentalBucket{this, "ContinentalBucket", "cbdb", ""};
  Table<Zal::DroneConfigMode> DroneConfigsDB{this, "DroneConfigsDB", "dbdrc", "DB_DRONE_CONFIG"};
  Table<Zal::RadarTypeBucket> RadarTypeBucket{this, "RadarTypeBucket", "rtbdb", "DB_RADAR_TYPE"};
  Table<Zal::MapObjectFeatureBase> MapObjectFeatureBase{this, "MapObjectFeatureBase", "mofdb",
                                                        "DB_MOFEATURE"};
  Table<Zal::MapObjectConfig> MapObjectConfig{this, "MapObjectConfig", "mocdb", "DB_MOCONFIG"};
  Table<Zal::PVEChallengeData> PVEChallengeData{this, "PVEChallengeData", "pvechadb", "DB_PVE_CHALLENGES"};
  Table<Zal::InventoryItem> InventoryItems{this, "InventoryItems", "ivoim", "DB_INV"};
  Table<Zal::PheromoneData> PheromoneData{this, "PheromoneData", "phdb", "DB_PHEROMONE"};
  Table<Zal::PartnerTypeData> PartnerType{this, "PartnerType", "pt", "DB_PARTNER_TYPES"};
  Table<Zal::BaseCreatureFilter> CreatureFilter{this, "CreatureFilter", "crfl", ""};
  Table<Zal::CollectibleTypeData> CollectibleData{this, "CollectibleData", "col", "DB_COLLECTIBLES"};
  Table<Zal::AchievementV2Data> AchievementV2Data{this, "AchievementV2Data", "ach2", ""};
  Table<Zal::TierTrackData> TierTrackData{this, "TierTrackData", "ttdb", "DB_TIER_TRACKS"};
  Table<Zal::TierData> TierData{this, "TierData", "tdb", "DB_TIERS"};
  Table<Zal::LayoutPatternData> LayoutPatternData{this, "LayoutPatternData", "lpdb", "DB_LAYOUT_PATTERN"};
  Table<Zal::SocialGifting> SocialGiftingData{this, "SocialGiftingData", "sgdb", "DB_SOCIAL_GIFTING"};
  Table<Zal::AepTier> AepTierData{this, "AepTierData", "aeptidb", "DB_AEP_TIERS"};
  Table<Zal::TeamGeneratorStaticData> TeamGenerator{this, "TeamGenerator", "tg", "DB_TEAM_GENERATOR"};
  Table<Zal::SanctuaryCreatureStaticData> SanctuaryCreatureDatabase{this, "SanctuaryCreatureDatabase",
                                                                    "stycrdb", "DB_SANC_CREATURES"};
  Table<Zal::RadarRangeData> RadarRangeDatabase{this, "RadarRangeDatabase", "rrdb", ""};
  Table<Zal::CampaignChapterData> CampaignChapterData{this, "CampaignChapterData", "chptrdb", ""};
  Table<Zal::CampaignMissionData> CampaignMissionData{this, "CampaignMissionData", "cmpnmsdb", ""};
  Table<Zal::PVEBattleData> PVEBattleData{this, "PVEBattleData", "pvebtdb", ""};
  Table<Zal::NarrativeData> NarrativeData{this, "NarrativeData", "cndb", ""};
  Table<Zal::AbilityRestrictionData> AbilityRestrictionData{this, "AbilityRestrictionData", "ardb", ""};
  Table<Zal::AllianceChampionshipData> AllianceChampionshipData{this, "AllianceChampionshipData", "acdb", ""};
  Table<Zal::RaidData> RaidDataDB{this, "RaidDataDB", "rddb", ""};
  Table<Zal::RaidWeeklyData> RaidWeeklyDB{this, "RaidWeeklyDB", "rwdb", ""};
  Table<Zal::DailyRarityLimiterData> DailyRarityLimiterData{this, "DailyRarityLimiterData", "dgdl",
                                                            "DB_GEO_DAILY_LIMIT"};
  Table<Zal::BrawlData> BrawlDataDB{this, "BrawlDataDB", "bddb", ""};
  Table<Zal::GameModeStaticData> GameModeStaticData{this, "GameModeStaticData", "gm", "DB_GAME_MODE"};
  Table<Zal::FTUEStep> FTUEStep{this, "FTUEStep", "ftue_step", "FTUE_STEPS"};
  Table<Zal::Condition> FTUECondition{this, "FTUECondition", "ftue_cond", "FTUE_COND"};
  Table<Zal::CampaignData> DB_CAMPAIGN{this, "DB_CAMPAIGN", "DB_CAMPAIGN", ""};
  Table<Zal::FTUEData> DB_FTUE{this, "DB_FTUE", "DB_FTUE", ""};
  Table<Zal::CreatureBookmark> CreatureBookmarks{this, "CreatureBookmarks", "crbo", ""};
  Table<Zal::StoreItemsPurchaseLimit> StoreItemsPurchaseLimit{this, "StoreItemsPurchaseLimit", "sipl",
                                                              "DB_SIPL"};
  Table<Zal::DailyLoginGridData> DailyLoginGridData{this, "DailyLoginGridData", "dloggd", "DB_DLOG_GD"};
  Table<Zal::DailyLoginBigGiftData> DailyLoginBigGiftData{this, "DailyLoginBigGiftData", "dlogbgd",
                                                          "DB_DLOG_BGD"};
  Table<Zal::DailyLoginGridRewardData> DailyLoginGridRewardData{this, "DailyLoginGridRewardData", "dloggrd",
                                                                "DB_DLOG_GRD"};
  Table<Zal::AEPResetTokenStaticData> AEPResetTokenStaticData{this, "AEPResetTokenStaticData", "aepretostda",
                                                              "DB_AEP_RESET_TOKEN"};
  Table<Zal::MissionV2Data> MissionV2Data{this, "MissionV2Data", "mv2db", "DB_MISSIONS_V2"};
  Table<Zal::MissionV2TimePeriodData> MissionV2TimePeriodData{this, "MissionV2TimePeriodData", "mv2tpdb",
                                                              "DB_MISSIONS_V2_TP"};
  Table<Zal::MissionV2SelectionBucketData> MissionV2SelectionBucketData{this, "MissionV2SelectionBucketData",
                                                                        "mv2sbdb", "DB_MISSIONS_V2_SB"};
  Table<Zal::PerkData> PerkData{this, "PerkData", "perk", "DB_PERKS"};
  Table<Zal::ReactivePassiveStaticData> ReactivePassiveStaticData{this, "ReactivePassiveStaticData",
                                                                  "RePaStDa", ""};
  Table<Zal::PassiveStaticData> PassiveStaticData{this, "PassiveStaticData", "PaStDa", ""};
  Table<Zal::CreaturePrestigeLevelData> CreaturePrestigeLevelData{this, "CreaturePrestigeLevelData",
                                                                  "CrPrLeDa", ""};
  Table<Zal::CreaturePrestigeConfigData> CreaturePrestigeConfigData{this, "CreaturePrestigeConfigData",
                                                                    "CrPrCo", ""};
  Table<Zal::CreatureAttributesDistributionData> CreatureAttributeDistributionData{
      this, "CreatureAttributeDistributionData", "CAtDis", ""};
  Table<Zal::CreatureAttributesCapData> CreatureAttributeCapData{this, "CreatureAttributeCapData", "CAtCap",
                                                                 ""};
  Table<Zal::AttributesPerStatLevelData> AttributesPerStatLevelData{this, "AttributesPerStatLevelData",
                                                                    "AtPPtRat", ""};
  Table<Zal::StatTokensPerCreatureLevelData> StatTokensPerCreatureLevelData{
      this, "StatTokensPerCreatureLevelData", "PtPLvl", ""};
  Table<Zal::StatTokensCostData> StatTokensCostData{this, "StatTokensCostData", "PtCPPtSp", ""};
  Table<Zal::CreatureMilestoneData> CreatureMilestoneData{this, "CreatureMilestoneData", "MiCd", ""};
  Table<Zal::ContextualOfferData> ContextualOfferDataDB{this, "ContextualOfferDataDB", "coof",
                                                        "DB_CTX_OFFER"};
  Table<Zal::LocalizationSegmentData> LocalizationSegmentDataDB{this, "LocalizationSegmentDataDB", "loseda",
                                                                "DB_LOC_SEG"};
  Table<Zal::BehaviorIconData> BehaviorIconDataDB{this, "BehaviorIconDataDB", "beicda", "DB_BE_ICON"};
  Table<Zal::GpsLessLocationData> GpsLessLocationDataDB{this, "GpsLessLocationDataDB", "gplo",
                                                        "DB_GPSLESS_LOC"};
  Table<Zal::GGMissionData> GGMissionData{this, "GGMissionData", "ggmid", "DB_GG_MISSIONS"};
  Table<Zal::GGMissionFallbackListData> GGMissionFallbackListData{this, "GGMissionFallbackListData", "ggmifd",
                                                                  "DB_GG_MISSION_FB"};
  Table<Zal::GGOfferData> GGOfferData{this, "GGOfferData", "ggod", "DB_GG_OFFER"};
  Table<Zal::GGDayData> GGDayData{this, "GGDayData", "ggdd", "DB_GG_DAY"};
  Table<Zal::GGTrackData> GGTrackData{this, "GGTrackData", "ggtd", "DB_GG_TRACK"};
  Table<Zal::GGMilestoneData> GGMilestoneData{this, "GGMilestoneData", "ggmistda", "DB_GG_MILESTONE"};
  Table<Zal::GGMilestoneNodeData> GGMilestoneNodeData{this, "GGMilestoneNodeData", "ggmistnoda",
                                                      "DB_GG_MILESTONE_NODE"};
  Table<Zal::FtciConfigData> FtciConfigData{this, "FtciConfigData", "ftcoda", "DB_FTCI_CONFIG"};
  Table<Zal::FtciGiftData> FtciGiftData{this, "FtciGiftData", "ftgida", "DB_FTCI_GIFT"};
  Table<Zal::IsleData> IsleData{this, "IsleData", "isda", "DB_ISLE_DATA"};
  Table<Zal::IsleBattleData> IsleBattleData{this, "IsleBattleData", "isbada", "DB_ISLE_BATTLE_DATA"};
  Table<Zal::IsleNodeData> IsleNodeData{this, "IsleNodeData", "isnoda", "DB_NODE_DATA"};
  Table<Zal::OpponentScalingData> OpponentScalingData{this, "OpponentScalingData", "opscdb",
                                                      "DB_OPPO_SCALING"};
  Table<Zal::CreatureListData> CreatureListData{this, "CreatureListData", "crlidb", "DB_CR_LIST"};
  Table<Zal::DroneNodeTierData> DroneNodeTierData{this, "DroneNodeTierData", "drnotida", "DB_DR_NO_TI"};
  Table<Zal::BattleCreatureStaticData> BattleCreatureStaticData{this, "BattleCreatureStaticData", "",
                                                                "DB_BATTLE_CREATURE"};
  Table<Zal::CharacterSheetStaticData> CharacterSheetStaticData{this, "CharacterSheetStaticData", "",
                                                                "DB_CS_CREATURE"};
  Table<Zal::TipsGroupData> TipsGroupData{this, "TipsGroupData", "", "DB_TIPS_GROUPS"};
  Table<Zal::Ach2VisibilityTypeData> Ach2VisibilityTypeData{this, "Ach2VisibilityTypeData", "",
                                                            "DB_ACH2VISIBILITY"};

  Single<Zal::MapObjectConfigManager> MapObjectConfigManager{this, "MapObjectConfigManager", "mocfm",
                                                             "MO_CONFIG_MANAGER"};
  Single<Zal::RadarSetting> RadarSettings{this, "RadarSettings", "rst", "RADAR_SETTING"};
  Single<Zal::ContinentSettings> ContinentSettings{this, "ContinentSettings", "ctst", ""};
  Single<Zal::SanctuaryConfig> SanctuaryConfig{this, "SanctuaryConfig", "stc",
                                               "SANCTUARY_CONFIGSANCTUARY_CONFIG"};
  Single<Zal::SanctuaryLevelConfig> SanctuaryLevel{this, "SanctuaryLevel", "slc", "SANCTUARY_LVCONFIG"};
  Single<Zal::CountryCode> CountryCode{this, "CountryCode", "cco", "COUNTRY_CODE"};
  Single<Zal::DroneConfigurationManager> DroneConfigurationManager{this, "DroneConfigurationManager", "dcfg",
                                                                   "DRONE_CFG"};
  Single<Zal::SpeedUpResource> SpeedUpConfiguration{this, "SpeedUpConfiguration", "spu", "SPEED_UP"};
  Single<Zal::StoreConfigData> StoreDefaultConfig{this, "StoreDefaultConfig", "sdc", "DEFAULT_STR_CONFIG"};
  Single<Zal::GameSettingsConfiguration> GameSettingsConfiguration{this, "GameSettingsConfiguration", "gsc",
                                                                   "GAME_SETTINGS_CFG"};
  Single<Zal::UnlockableConfiguration> UnlockableConfig{this, "UnlockableConfig", "unco", "UNLOCK_CFG"};
  Single<Zal::TournamentRulesConfiguration> TournamentRulesConfiguration{this, "TournamentRulesConfiguration",
                                                                         "trc", "TOURNAMENT_RULES_CFG"};
  Single<Zal::BattleConfiguration> BattleConfiguration{this, "BattleConfiguration", "bcfg", "BATTLE_CFG"};
  Single<Zal::LocalizationData> LocalizationData{this, "LocalizationData", "locda", "LOC_DATA"};
  Single<Zal::SocialUrls> SocialUrl{this, "SocialUrl", "surl", "DB_SOCIAL_URL"};
  Single<Zal::InventorySlots> InventorySlots{this, "InventorySlots", "invs", "INVS"};
  Single<Zal::TrackingConfiguration> TrackingConfiguration{this, "TrackingConfiguration", "trcfg",
                                                           "TRACK_CFG"};
  Single<Zal::MultiFusionConfiguration> MultiFusionConfiguration{this, "MultiFusionConfiguration", "mfc",
                                                                 "MULTIFUSION_CONFIG"};
  Single<Zal::WeeklyMissionConfigurationData> WeeklyMissionConfiguration{this, "WeeklyMissionConfiguration",
                                                                         "wmc", "WM_CONFIG"};
  Single<Zal::AepConfigurationData> AepConfiguration{this, "AepConfiguration", "aepc", "AEP_CONFIG"};
  Single<Zal::SocialGiftingConfig> SocialGiftingConfig{this, "SocialGiftingConfig", "sgcf",
                                                       "SOCIAL_GIFTING_CFG"};
  Single<Zal::CaringPreferenceConfig> CaringPreferenceConfig{this, "CaringPreferenceConfig", "cpcf",
                                                             "CARING_PREF_CFG"};
  Single<Zal::CaringDiminishingValuesConfig> CaringDiminishingValuesConfig{
      this, "CaringDiminishingValuesConfig", "crdmcfg", "DIM_CARING_CFG"};
  Single<Zal::FreeTrialSubscriptionConfig> FreeTrialSubscriptionConfig{this, "FreeTrialSubscriptionConfig",
                                                                       "frtrsuda", "FT_CFG"};
  Single<Zal::ReliableDirectMessageConfiguration> ReliableDirectMessageConfiguration{
      this, "ReliableDirectMessageConfiguration", "rdmcfg", ""};
  Single<Zal::VoteConfiguration> VoteConfiguration{this, "VoteConfiguration", "vcfg", "VOTE_CONFIG"};
  Single<Zal::HybridCreationConfiguration> HybridCreationConfiguration{this, "HybridCreationConfiguration",
                                                                       "hycrecfg", ""};
  Single<Zal::CallToActionReturnLabConfiguration> CallToActionReturnLabConfiguration{
      this, "CallToActionReturnLabConfiguration", "aftuecfg", "AFTUE_CFG"};
  Single<Zal::FriendshipProgressTracker> FriendshipProgressTracker{this, "FriendshipProgressTracker",
                                                                   "frprtr", "FRI_PROG_TRACKER"};
  Single<Zal::ReferredFriendConfig> ReferredFriendConfig{this, "ReferredFriendConfig", "refrcf",
                                                         "REF_FRI_CONFIG"};
  Single<Zal::CreatureBookmarkConfig> CreatureBookmarkConfig{this, "CreatureBookmarkConfig", "crbocf",
                                                             "CR_BO_CONFIG"};
  Single<Zal::ReturnerPassConfig> ReturnerPassConfig{this, "ReturnerPassConfig", "repada",
                                                     "WB_RETURNER_PASS"};
  Single<Zal::DroneVIPUpsellConfig> DroneVIPUpsellConfig{this, "DroneVIPUpsellConfig", "drviupcf",
                                                         "DVIPUPS_CFG"};
  Single<Zal::DailyLoginGridConfigData> DailyLoginGridConfig{this, "DailyLoginGridConfig", "dloggcd",
                                                             "DLG_CONFIG"};
  Single<Zal::AdsConfiguration> AdsConfig{this, "AdsConfig", "adcf", "AD_CFG"};
  Single<Zal::DailyLoginBigGiftListData> DailyLoginBigGiftListConfig{this, "DailyLoginBigGiftListConfig",
                                                                     "dlogbgld", "DLBGL_CONFIG"};
  Single<Zal::CreatureMaxLevelConfig> CreatureMaxLevelConfig{this, "CreatureMaxLevelConfig", "cmlcfg",
                                                             "CML_CONFIG"};
  Single<Zal::PostFTUERequiredDinosData> PostFTUERequiredDinos{this, "PostFTUERequiredDinos", "pftuerdd",
                                                               "PFTUE_RD"};
  Single<Zal::GuildListSortConfigurationData> GuildListSortConfigurationData{
      this, "GuildListSortConfigurationData", "glscd", "GUILD_SORTING_CFG"};
  Single<Zal::RaidMatchmakingConfigData> RaidMatchmakingConfigData{this, "RaidMatchmakingConfigData", "rmc",
                                                                   "RAID_MM_CFG"};
  Single<Zal::InAppEventConfiguration> InAppEventConfiguration{this, "InAppEventConfiguration", "iaec",
                                                               "IN_APP_EVENT_CFG"};
  Single<Zal::BattlePassXpData> BattlePassXpData{this, "BattlePassXpData", "bpxpd", "BATTLE_PASS_XP"};
  Single<Zal::BattlePassConfig> BattlePassConfig{this, "BattlePassConfig", "bpc", "BATTLE_PASS_CONFIG"};
  Single<Zal::TourConfig> TourConfig{this, "TourConfig", "tc", "TOUR_CONFIG"};
  Single<Zal::MissionV2SegmentationConfigData> MissionV2SegmentationConfigData{
      this, "MissionV2SegmentationConfigData", "mv2scfg", "MISSION_V2_SEG_CFG"};
  Single<Zal::RaidLobbyChatData> RaidLobbyChatData{this, "RaidLobbyChatData", "rlcd", "LOBBY_CHAT_CFG"};
  Single<Zal::WinTierTableData> WinTierTableData{this, "WinTierTableData", "wttd", "WIN_TIER_TABLE_DATA"};
  Single<Zal::CreatureTrackerConfig> CreatureTrackerConfig{this, "CreatureTrackerConfig", "ctc",
                                                           "CREATURE_TRACKER_CFG"};
  Single<Zal::ExpeditionDroneConfig> ExpeditionDroneConfig{this, "ExpeditionDroneConfig", "edc",
                                                           "EXPEDITION_DRONE_CFG"};
  Single<Zal::PlayerExperienceCurveDB> PlayerExperienceCurveDB{this, "PlayerExperienceCurveDB", "pec",
                                                               "DB_PLY_EXP"};
  Single<Zal::RecyclingData> RecyclingDataConfig{this, "RecyclingDataConfig", "recy", "DB_RECYCLING"};
  Single<Zal::ResetCreatureStatsConfig> ResetCreatureStatsConfig{this, "ResetCreatureStatsConfig", "rcscfg",
                                                                 "RE_CR_ST_CONFIG"};
  Single<Zal::ContextualOffersConfiguration> ContextualOffersConfiguration{
      this, "ContextualOffersConfiguration", "cocfg", "CTX_OFF_CFG"};
  Single<Zal::LocalizationSegmentConfig> LocalizationSegmentConfig{this, "LocalizationSegmentConfig",
                                                                   "loseco", "LOC_SEG_CFG"};
  Single<Zal::AbilityIconConcatenationConfig> AbilityIconConcatenationConfig{
      this, "AbilityIconConcatenationConfig", "abiccocf", "AB_ICON_CONC_CFG"};
  Single<Zal::GpsLessConfiguration> GpsLessConfiguration{this, "GpsLessConfiguration", "glcfg",
                                                         "GPS_LESS_CFG"};
  Single<Zal::GrowthGuideConfig> GrowthGuideConfig{this, "GrowthGuideConfig", "ggcfg", "GROWTH_GUIDE_CFG"};
  Single<Zal::OmegaGlobalConfig> OmegaGlobalConfig{this, "OmegaGlobalConfig", "ogcfg", "OMEGA_GLOBAL_CFG"};
  Single<Zal::BrawlConfigData> BrawlConfig{this, "BrawlConfig", "bwcfg", "BRAWL_CFG"};
  Single<Zal::WelcomeBackConfigData> WelcomeBackConfig{this, "WelcomeBackConfig", "wbcfg", "WELCOMEBACK_CFG"};
  Single<Zal::CommunityEventsConfiguration> CommunityEventsConfiguration{this, "CommunityEventsConfiguration",
                                                                         "cecfg", "COM_EVE_CFG"};
  Single<Zal::FtciGlobalConfig> FtciGlobalConfig{this, "FtciGlobalConfig", "ftglco", "FTCI_GLOBAL_CFG"};
  Single<Zal::IsleConfig> IsleConfig{this, "IsleConfig", "iscfg", "ISLE_OF_TRIAL_CFG"};
  Single<Zal::MapLayerSystemConfig> MapLayerSystemConfig{this, "MapLayerSystemConfig", "mlsc",
                                                         "MAP_LAYER_SYS_CFG"};
  Single<Zal::GeolocArenasConfiguration> GeolocArenasConfiguration{this, "GeolocArenasConfiguration", "",
                                                                   "GEOLOC_ARENAS_CFG"};
  Single<Zal::RaidArenasConfiguration> RaidArenasConfiguration{this, "RaidArenasConfiguration", "",
                                                               "RAID_ARENAS_CFG"};
  Single<Zal::BrawlArenasConfiguration> BrawlArenasConfiguration{this, "BrawlArenasConfiguration", "",
                                                                 "BRAWL_ARENAS_CFG"};
  Single<Zal::CampaignScrollingConfiguration> CampaignScrollingConfig{this, "CampaignScrollingConfig", "",
                                                                      "CAMPAIGN_SCROLLCONFIG"};
  Single<Zal::CampaignSfxData> CampaignSfxData{this, "CampaignSfxData", "", "CAMPAIGN_SFX_CONFIG"};
  Single<Zal::GenericResourceTypeData> GenericResourceTypeData{this, "GenericResourceTypeData", "",
                                                               "GENERIC_RESOURCE_TYPE"};
  Single<Zal::GlobalCreatureVisualData> GlobalCreatureVisualData{this, "GlobalCreatureVisualData", "",
                                                                 "CREATURE_VISUAL_DATA"};
  Single<Zal::NewsEventConfiguration> NewsEventConfiguration{this, "NewsEventConfiguration", "",
                                                             "NEWS_EVENT_CFG"};
  Single<Zal::FTUEData> FtueData{this, "FtueData", "", "FTUE"};
  Single<Zal::SpecialOfferEventConfiguration> SpecialOfferEventConfiguration{
      this, "SpecialOfferEventConfiguration", "", "SPEC_OFF_EVENT_CFG"};
};

}  // namespace Zal
