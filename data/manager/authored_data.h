// All game data that the data manager holds, a member for each table and each configuration. The line of a
// member says all about it: the class of its records, its name in the data set, the unit in which the server
// delivers it, and its key in the local data set.
#pragma once
#include "data/manager/authored_table.h"
#include "data/records/forward.h"

namespace Zal {

// Typed code names a member directly, as in Data.AchievementV2Data.Find(guid), while code that has
// a class only as an AuthoredType goes through the two lists and the Find methods. Both ways reach
// the same objects: a member receives its list as the first argument and enters itself there while
// it is built. The lists therefore point into this object, and their pointers hold only as long as
// it lives and stays at its address.
class AuthoredData {
 public:
  // Both are defaulted in the source file and not here. The constructor builds the members from
  // top to bottom and the destructor takes them down from the bottom up, so the code for all these
  // templates is made in that one place and not in each file that includes this header.
  AuthoredData();
  ~AuthoredData();

  // In the order in which they are loaded.
  const std::vector<AuthoredTable*>& Tables() const { return _tables; }
  // A list apart from the tables, because the two are read differently: a table is asked for a
  // record by guid, a configuration has one record and is asked with Get and no key. That record
  // can be missing, so callers test for null, as GetAbilityIconConcatenationRankingList does.
  const std::vector<AuthoredSingle*>& Configurations() const { return _configurations; }
  // None when no table, or no configuration, has records of this class.
  AuthoredTable* FindTable(const AuthoredType& type) const;
  // A class alone does not say which list to ask, for a class can be in both. For StoreConfigData,
  // FindTable gives the table of that name and FindConfiguration gives StoreDefaultConfig; for
  // FTUEData they give DB_FTUE and FtueData.
  AuthoredSingle* FindConfiguration(const AuthoredType& type) const;

 private:
  // The two vectors must stay above the members. C++ initializes in the order of declaration,
  // whatever the access labels say, and the members write to these vectors while they are built; a
  // vector further down would not exist yet at that time. At the end the members are destroyed
  // first and the vectors after them.
  std::vector<AuthoredTable*> _tables;
  // The pointers own nothing, since they lead to members of this same object; nobody may delete
  // them. The accessors give the list itself as const but not its entries, so a caller can fill or
  // change a table through it but cannot add or remove one.
  std::vector<AuthoredSingle*> _configurations;

  // Tables of different record classes fit into one list because each AuthoredDictionary is also
  // an AuthoredTable. The record classes need only be declared for the lines below; a file that
  // reads the fields of a record has to include the header of its class as well, as the lookups of
  // the data manager do.
  template <class T>
  using Table = AuthoredDictionary<T>;
  // The counterpart for a single record, to be given _configurations and not _tables. The vectors
  // hold different pointer types, so the lists can't be mixed up unnoticed.
  template <class T>
  using Single = AuthoredConfiguration<T>;

 public:
  // Zal:: is needed because the member and the class share a name. From this line on,
  // CreatureStaticData alone means the member within AuthoredData, and C++ does not let a class
  // use one name first for a type and then for a member. It matters for later lines too:
  // StoreDefaultConfig would find the table StoreConfigData where it needs the class.
  Table<Zal::CreatureStaticData> CreatureStaticData{_tables, "CreatureStaticData", "cr", "DB_CREATURE"};
  // The first string repeats the name of the member, not that of the class, and the two can
  // differ: CreatureClasses holds CreatureClass. The string is what the data set uses, so renaming
  // the member in C++ must leave it as it is.
  Table<Zal::CreatureClass> CreatureClasses{_tables, "CreatureClasses", "crcl", ""};
  Table<Zal::ClassElement> ClassElements{_tables, "ClassElements", "clel", ""};
  Table<Zal::EmoteTrayData> EmoteTrayData{_tables, "EmoteTrayData", "emotr", "DB_EMOTE_TRAY"};
  Table<Zal::RarityStaticData> RarityStaticData{_tables, "RarityStaticData", "rare", "DB_RARITY"};
  Table<Zal::Recipe> Recipe{_tables, "Recipe", "rec", "DB_RECIPES"};
  // The key of a table is the guid. A question about anything else, such as the description in
  // GetAbilityStaticDataWithDescription, has to go through the whole table and takes longer the
  // more abilities there are.
  Table<Zal::AbilityStaticData> AbilityStaticData{_tables, "AbilityStaticData", "ab", "DB_ABILITIES"};
  // Copy the unit letter for letter, case included: Bd has a capital where the units around it
  // have none.
  Table<Zal::BehaviorData> BehaviorData{_tables, "BehaviorData", "Bd", ""};
  Table<Zal::CreatureAttributesData> CreatureAttributesData{_tables, "CreatureAttributesData", "attr",
                                                            "DB_CREATURE_ATTRIB"};
  Table<Zal::ResourceTypeData> ResourceTypeData{_tables, "ResourceTypeData", "res", "DB_RESOURCES"};
  // Records of several classes derived from RewardData live here together, told apart by their own
  // "$type": reward lists and rewards of a collectible are both in this table. Code that needs one
  // of these classes asks the record with As and must expect null for the others.
  Table<Zal::RewardData> RewardData{_tables, "RewardData", "rew", "DB_REWARDS"};
  // DB_STR is also the beginning of DB_STR_SECTION and DB_STR_CONFIG on the next two lines. Local
  // keys are therefore distinct only as whole strings, and a search by prefix would mix up these
  // three tables.
  Table<Zal::StoreItemData> StoreItemData{_tables, "StoreItemData", "sis", "DB_STR"};
  Table<Zal::StoreSectionData> StoreSectionData{_tables, "StoreSectionData", "sss", "DB_STR_SECTION"};
  Table<Zal::StoreConfigData> StoreConfigData{_tables, "StoreConfigData", "scs", "DB_STR_CONFIG"};
  Table<Zal::ByPlayerLevel> ByPlayerLevel{_tables, "ByPlayerLevel", "bpl", "DB_BY_LEVEL_TABLE"};
  // Not the table behind GetAchievementV2DataFromGuid and GetAchievementAwardCollectible. Those
  // read AchievementV2Data, which has its own class and its own unit, ach2 where this one has arc.
  Table<Zal::AbstractAchievement> AbstractAchievement{_tables, "AbstractAchievement", "arc",
                                                      "DB_ACHIEVEMENT"};
  Table<Zal::AchievementGroupStaticData> AchievementGroupStaticData{_tables, "AchievementGroupStaticData",
                                                                    "arcg", "DB_ACHIEVEMENT_GROUP"};
  // To find this table by class, ask for ArenaBasicStaticData, as it stands between the angle
  // brackets. The member's name plays no part in FindTable.
  Table<Zal::ArenaBasicStaticData> ArenaStaticData{_tables, "ArenaStaticData", "are", "DB_ARENA"};
  Table<Zal::DroneRarityData> DroneRarityData{_tables, "DroneRarityData", "drar", "DB_DRONE_RARITY"};
  Table<Zal::TutorialData> TutorialData{_tables, "TutorialData", "tut", "DB_TUTORIALS"};
  Table<Zal::TutorialStepData> TutorialStepData{_tables, "TutorialStepData", "tutst", "DB_TUTORIAL_STEP"};
  Table<Zal::TutorialBattleData> TutorialBattleData{_tables, "TutorialBattleData", "tubadb",
                                                    "DB_TUTORIAL_BATTLE"};
  // This unit, tubadidb, is two letters longer than tubadb of the table before it, while the local
  // keys shorten their words in another way. No string of a line can be worked out from the
  // others, so each has to be taken from the data.
  Table<Zal::TutorialDialogData> TutorialDialogData{_tables, "TutorialDialogData", "tubadidb",
                                                    "DB_TUTO_BAT_DIALOG"};
  Table<Zal::ConditionalUpsellDataListContainer> ConditionalUpsellDataListContainer{
      _tables, "ConditionalUpsellDataListContainer", "cul", "DB_CUL"};
  Table<Zal::SocialResourceData> SocialResourceData{_tables, "SocialResourceData", "so", "DB_SOCIAL"};
  Table<Zal::ResourceLimitPerLevel> ResourceLimitPerLevel{_tables, "ResourceLimitPerLevel", "rll",
                                                          "DB_RES_LIMIT"};
  Table<Zal::TournamentData> TournamentData{_tables, "TournamentData", "trn", "DB_TOUR"};
  Table<Zal::TournamentMatchmakingList> TournamentMatchmaking{_tables, "TournamentMatchmaking", "tmm",
                                                              "DB_TOUR_MATCHMAKING"};
  Table<Zal::PrizeBracketList> PrizeBracketList{_tables, "PrizeBracketList", "pbs", "DB_TOUR_PRIZE"};
  Table<Zal::CellProminence> CellProminence{_tables, "CellProminence", "cpdb", "DB_PROMINENCE"};
  Table<Zal::RadarBucket> RadarBucket{_tables, "RadarBucket", "rbdb", "DB_RADAR_BUCKET"};
  Table<Zal::ContinentalBucket> ContinentalBucket{_tables, "ContinentalBucket", "cbdb", ""};
  // Easily confused with the configuration DroneConfigurationManager. This table has the unit
  // dbdrc and the key DB_DRONE_CONFIG, the configuration has dcfg and DRONE_CFG.
  Table<Zal::DroneConfigMode> DroneConfigsDB{_tables, "DroneConfigsDB", "dbdrc", "DB_DRONE_CONFIG"};
  Table<Zal::RadarTypeBucket> RadarTypeBucket{_tables, "RadarTypeBucket", "rtbdb", "DB_RADAR_TYPE"};
  Table<Zal::MapObjectFeatureBase> MapObjectFeatureBase{_tables, "MapObjectFeatureBase", "mofdb",
                                                        "DB_MOFEATURE"};
  Table<Zal::MapObjectConfig> MapObjectConfig{_tables, "MapObjectConfig", "mocdb", "DB_MOCONFIG"};
  Table<Zal::PVEChallengeData> PVEChallengeData{_tables, "PVEChallengeData", "pvechadb", "DB_PVE_CHALLENGES"};
  Table<Zal::InventoryItem> InventoryItems{_tables, "InventoryItems", "ivoim", "DB_INV"};
  Table<Zal::PheromoneData> PheromoneData{_tables, "PheromoneData", "phdb", "DB_PHEROMONE"};
  Table<Zal::PartnerTypeData> PartnerType{_tables, "PartnerType", "pt", "DB_PARTNER_TYPES"};
  // A caller that holds a class derived from BaseCreatureFilter must ask FindTable for
  // BaseCreatureFilter itself. The search doesn't climb to base classes and would give null for
  // the derived one.
  Table<Zal::BaseCreatureFilter> CreatureFilter{_tables, "CreatureFilter", "crfl", ""};
  // The name in the data set is also the folder of a shipped record: the badge with the guid star
  // comes from CollectibleData/star, although its class descends from CollectibleTypeData. Find
  // goes by that guid, whereas GetAchievementAwardCollectible compares the Id within the record.
  Table<Zal::CollectibleTypeData> CollectibleData{_tables, "CollectibleData", "col", "DB_COLLECTIBLES"};
  // An achievement links to a reward list in RewardData, and the rewards there link on to
  // CollectibleData. GetAchievementAwardCollectible follows both steps, so its answer is complete
  // only when all three tables are loaded.
  Table<Zal::AchievementV2Data> AchievementV2Data{_tables, "AchievementV2Data", "ach2", ""};
  Table<Zal::TierTrackData> TierTrackData{_tables, "TierTrackData", "ttdb", "DB_TIER_TRACKS"};
  // The unit tdb differs by one letter from ttdb of the table above. Swapping them would ask for
  // the records of one class in the unit of the other.
  Table<Zal::TierData> TierData{_tables, "TierData", "tdb", "DB_TIERS"};
  Table<Zal::LayoutPatternData> LayoutPatternData{_tables, "LayoutPatternData", "lpdb", "DB_LAYOUT_PATTERN"};
  Table<Zal::SocialGifting> SocialGiftingData{_tables, "SocialGiftingData", "sgdb", "DB_SOCIAL_GIFTING"};
  Table<Zal::AepTier> AepTierData{_tables, "AepTierData", "aeptidb", "DB_AEP_TIERS"};
  Table<Zal::TeamGeneratorStaticData> TeamGenerator{_tables, "TeamGenerator", "tg", "DB_TEAM_GENERATOR"};
  Table<Zal::SanctuaryCreatureStaticData> SanctuaryCreatureDatabase{_tables, "SanctuaryCreatureDatabase",
                                                                    "stycrdb", "DB_SANC_CREATURES"};
  Table<Zal::RadarRangeData> RadarRangeDatabase{_tables, "RadarRangeDatabase", "rrdb", ""};
  Table<Zal::CampaignChapterData> CampaignChapterData{_tables, "CampaignChapterData", "chptrdb", ""};
  Table<Zal::CampaignMissionData> CampaignMissionData{_tables, "CampaignMissionData", "cmpnmsdb", ""};
  Table<Zal::PVEBattleData> PVEBattleData{_tables, "PVEBattleData", "pvebtdb", ""};
  Table<Zal::NarrativeData> NarrativeData{_tables, "NarrativeData", "cndb", ""};
  Table<Zal::AbilityRestrictionData> AbilityRestrictionData{_tables, "AbilityRestrictionData", "ardb", ""};
  Table<Zal::AllianceChampionshipData> AllianceChampionshipData{_tables, "AllianceChampionshipData", "acdb",
                                                                ""};
  Table<Zal::RaidData> RaidDataDB{_tables, "RaidDataDB", "rddb", ""};
  Table<Zal::RaidWeeklyData> RaidWeeklyDB{_tables, "RaidWeeklyDB", "rwdb", ""};
  Table<Zal::DailyRarityLimiterData> DailyRarityLimiterData{_tables, "DailyRarityLimiterData", "dgdl",
                                                            "DB_GEO_DAILY_LIMIT"};
  Table<Zal::BrawlData> BrawlDataDB{_tables, "BrawlDataDB", "bddb", ""};
  Table<Zal::GameModeStaticData> GameModeStaticData{_tables, "GameModeStaticData", "gm", "DB_GAME_MODE"};
  Table<Zal::FTUEStep> FTUEStep{_tables, "FTUEStep", "ftue_step", "FTUE_STEPS"};
  // The class is plain Condition, without the prefix that the member and the data set have, so
  // FindTable must be asked for Condition.
  Table<Zal::Condition> FTUECondition{_tables, "FTUECondition", "ftue_cond", "FTUE_COND"};
  // Both strings that read DB_CAMPAIGN stand in the places of the name and the unit. They look
  // like the local keys of other tables, but the local key is the third string here as everywhere.
  Table<Zal::CampaignData> DB_CAMPAIGN{_tables, "DB_CAMPAIGN", "DB_CAMPAIGN", ""};
  // Shares its class with the configuration FtueData near the end. They are separate objects in
  // separate lists, and filling one leaves the other as it was.
  Table<Zal::FTUEData> DB_FTUE{_tables, "DB_FTUE", "DB_FTUE", ""};
  Table<Zal::CreatureBookmark> CreatureBookmarks{_tables, "CreatureBookmarks", "crbo", ""};
  Table<Zal::StoreItemsPurchaseLimit> StoreItemsPurchaseLimit{_tables, "StoreItemsPurchaseLimit", "sipl",
                                                              "DB_SIPL"};
  // The units of this family are close to each other: dloggd, dlogbgd and dloggrd for the three
  // tables here, dloggcd and dlogbgld for the two configurations further down. Compare the whole
  // string when one of these lines is changed or copied.
  Table<Zal::DailyLoginGridData> DailyLoginGridData{_tables, "DailyLoginGridData", "dloggd", "DB_DLOG_GD"};
  Table<Zal::DailyLoginBigGiftData> DailyLoginBigGiftData{_tables, "DailyLoginBigGiftData", "dlogbgd",
                                                          "DB_DLOG_BGD"};
  Table<Zal::DailyLoginGridRewardData> DailyLoginGridRewardData{_tables, "DailyLoginGridRewardData",
                                                                "dloggrd", "DB_DLOG_GRD"};
  Table<Zal::AEPResetTokenStaticData> AEPResetTokenStaticData{_tables, "AEPResetTokenStaticData",
                                                              "aepretostda", "DB_AEP_RESET_TOKEN"};
  Table<Zal::MissionV2Data> MissionV2Data{_tables, "MissionV2Data", "mv2db", "DB_MISSIONS_V2"};
  // GetMissionV2TimePeriodDataFromGuid looks here and in no other mission table, so the guid of a
  // MissionV2Data record is of no use to it.
  Table<Zal::MissionV2TimePeriodData> MissionV2TimePeriodData{_tables, "MissionV2TimePeriodData", "mv2tpdb",
                                                              "DB_MISSIONS_V2_TP"};
  Table<Zal::MissionV2SelectionBucketData> MissionV2SelectionBucketData{
      _tables, "MissionV2SelectionBucketData", "mv2sbdb", "DB_MISSIONS_V2_SB"};
  Table<Zal::PerkData> PerkData{_tables, "PerkData", "perk", "DB_PERKS"};
  // RePaStDa has the look of a token from TypeTokens, but it stands in the place of the unit.
  // These are two sets of names: CreatureStaticData has the token CrStDa in a text, while its unit
  // is cr.
  Table<Zal::ReactivePassiveStaticData> ReactivePassiveStaticData{_tables, "ReactivePassiveStaticData",
                                                                  "RePaStDa", ""};
  Table<Zal::PassiveStaticData> PassiveStaticData{_tables, "PassiveStaticData", "PaStDa", ""};
  Table<Zal::CreaturePrestigeLevelData> CreaturePrestigeLevelData{_tables, "CreaturePrestigeLevelData",
                                                                  "CrPrLeDa", ""};
  Table<Zal::CreaturePrestigeConfigData> CreaturePrestigeConfigData{_tables, "CreaturePrestigeConfigData",
                                                                    "CrPrCo", ""};
  // The member and the data set say Attribute, the class says Attributes. The table after this one
  // has the same difference, so a search for one spelling misses the other.
  Table<Zal::CreatureAttributesDistributionData> CreatureAttributeDistributionData{
      _tables, "CreatureAttributeDistributionData", "CAtDis", ""};
  Table<Zal::CreatureAttributesCapData> CreatureAttributeCapData{_tables, "CreatureAttributeCapData",
                                                                 "CAtCap", ""};
  Table<Zal::AttributesPerStatLevelData> AttributesPerStatLevelData{_tables, "AttributesPerStatLevelData",
                                                                    "AtPPtRat", ""};
  Table<Zal::StatTokensPerCreatureLevelData> StatTokensPerCreatureLevelData{
      _tables, "StatTokensPerCreatureLevelData", "PtPLvl", ""};
  Table<Zal::StatTokensCostData> StatTokensCostData{_tables, "StatTokensCostData", "PtCPPtSp", ""};
  Table<Zal::CreatureMilestoneData> CreatureMilestoneData{_tables, "CreatureMilestoneData", "MiCd", ""};
  Table<Zal::ContextualOfferData> ContextualOfferDataDB{_tables, "ContextualOfferDataDB", "coof",
                                                        "DB_CTX_OFFER"};
  Table<Zal::LocalizationSegmentData> LocalizationSegmentDataDB{_tables, "LocalizationSegmentDataDB",
                                                                "loseda", "DB_LOC_SEG"};
  // Two lookups read this table. The icon ranking finds its icons here by guid, and
  // GetDestroyShieldIconData goes through the records for one of a derived class,
  // BehaviorDestroyShieldIconData. The table must therefore keep taking icons of derived classes.
  Table<Zal::BehaviorIconData> BehaviorIconDataDB{_tables, "BehaviorIconDataDB", "beicda", "DB_BE_ICON"};
  Table<Zal::GpsLessLocationData> GpsLessLocationDataDB{_tables, "GpsLessLocationDataDB", "gplo",
                                                        "DB_GPSLESS_LOC"};
  Table<Zal::GGMissionData> GGMissionData{_tables, "GGMissionData", "ggmid", "DB_GG_MISSIONS"};
  Table<Zal::GGMissionFallbackListData> GGMissionFallbackListData{_tables, "GGMissionFallbackListData",
                                                                  "ggmifd", "DB_GG_MISSION_FB"};
  Table<Zal::GGOfferData> GGOfferData{_tables, "GGOfferData", "ggod", "DB_GG_OFFER"};
  Table<Zal::GGDayData> GGDayData{_tables, "GGDayData", "ggdd", "DB_GG_DAY"};
  Table<Zal::GGTrackData> GGTrackData{_tables, "GGTrackData", "ggtd", "DB_GG_TRACK"};
  Table<Zal::GGMilestoneData> GGMilestoneData{_tables, "GGMilestoneData", "ggmistda", "DB_GG_MILESTONE"};
  Table<Zal::GGMilestoneNodeData> GGMilestoneNodeData{_tables, "GGMilestoneNodeData", "ggmistnoda",
                                                      "DB_GG_MILESTONE_NODE"};
  Table<Zal::FtciConfigData> FtciConfigData{_tables, "FtciConfigData", "ftcoda", "DB_FTCI_CONFIG"};
  Table<Zal::FtciGiftData> FtciGiftData{_tables, "FtciGiftData", "ftgida", "DB_FTCI_GIFT"};
  Table<Zal::IsleData> IsleData{_tables, "IsleData", "isda", "DB_ISLE_DATA"};
  Table<Zal::IsleBattleData> IsleBattleData{_tables, "IsleBattleData", "isbada", "DB_ISLE_BATTLE_DATA"};
  // The local key has no ISLE in it, unlike those of the two tables before.
  Table<Zal::IsleNodeData> IsleNodeData{_tables, "IsleNodeData", "isnoda", "DB_NODE_DATA"};
  Table<Zal::OpponentScalingData> OpponentScalingData{_tables, "OpponentScalingData", "opscdb",
                                                      "DB_OPPO_SCALING"};
  Table<Zal::CreatureListData> CreatureListData{_tables, "CreatureListData", "crlidb", "DB_CR_LIST"};
  Table<Zal::DroneNodeTierData> DroneNodeTierData{_tables, "DroneNodeTierData", "drnotida", "DB_DR_NO_TI"};
  Table<Zal::BattleCreatureStaticData> BattleCreatureStaticData{_tables, "BattleCreatureStaticData", "",
                                                                "DB_BATTLE_CREATURE"};
  Table<Zal::CharacterSheetStaticData> CharacterSheetStaticData{_tables, "CharacterSheetStaticData", "",
                                                                "DB_CS_CREATURE"};
  Table<Zal::TipsGroupData> TipsGroupData{_tables, "TipsGroupData", "", "DB_TIPS_GROUPS"};
  // The last of the tables. One added below it loads after the others and leaves their order
  // alone; one put in between moves all that follow it one place back in Tables().
  Table<Zal::Ach2VisibilityTypeData> Ach2VisibilityTypeData{_tables, "Ach2VisibilityTypeData", "",
                                                            "DB_ACH2VISIBILITY"};

  // From here on the members enter the other list. Order counts within each list by itself: moving
  // a configuration up among the tables would change neither Tables() nor Configurations().
  Single<Zal::MapObjectConfigManager> MapObjectConfigManager{_configurations, "MapObjectConfigManager",
                                                             "mocfm", "MO_CONFIG_MANAGER"};
  Single<Zal::RadarSetting> RadarSettings{_configurations, "RadarSettings", "rst", "RADAR_SETTING"};
  Single<Zal::ContinentSettings> ContinentSettings{_configurations, "ContinentSettings", "ctst", ""};
  Single<Zal::SanctuaryConfig> SanctuaryConfig{_configurations, "SanctuaryConfig", "stc",
                                               "SANCTUARY_CONFIGSANCTUARY_CONFIG"};
  Single<Zal::SanctuaryLevelConfig> SanctuaryLevel{_configurations, "SanctuaryLevel", "slc",
                                                   "SANCTUARY_LVCONFIG"};
  Single<Zal::CountryCode> CountryCode{_configurations, "CountryCode", "cco", "COUNTRY_CODE"};
  Single<Zal::DroneConfigurationManager> DroneConfigurationManager{
      _configurations, "DroneConfigurationManager", "dcfg", "DRONE_CFG"};
  // The class is SpeedUpResource, whatever the member's name suggests, and FindConfiguration
  // answers to that class.
  Single<Zal::SpeedUpResource> SpeedUpConfiguration{_configurations, "SpeedUpConfiguration", "spu",
                                                    "SPEED_UP"};
  // One record of the class whose other records fill the table StoreConfigData. It has a unit of
  // its own, sdc, next to scs of the table, so it is not looked up in the table by guid.
  Single<Zal::StoreConfigData> StoreDefaultConfig{_configurations, "StoreDefaultConfig", "sdc",
                                                  "DEFAULT_STR_CONFIG"};
  Single<Zal::GameSettingsConfiguration> GameSettingsConfiguration{
      _configurations, "GameSettingsConfiguration", "gsc", "GAME_SETTINGS_CFG"};
  Single<Zal::UnlockableConfiguration> UnlockableConfig{_configurations, "UnlockableConfig", "unco",
                                                        "UNLOCK_CFG"};
  Single<Zal::TournamentRulesConfiguration> TournamentRulesConfiguration{
      _configurations, "TournamentRulesConfiguration", "trc", "TOURNAMENT_RULES_CFG"};
  Single<Zal::BattleConfiguration> BattleConfiguration{_configurations, "BattleConfiguration", "bcfg",
                                                       "BATTLE_CFG"};
  Single<Zal::LocalizationData> LocalizationData{_configurations, "LocalizationData", "locda", "LOC_DATA"};
  // DB_ in front of a local key does not mark a table: this configuration has it, as do
  // PlayerExperienceCurveDB and RecyclingDataConfig, while the table FTUEStep has FTUE_STEPS. What
  // decides is the list given as the first argument.
  Single<Zal::SocialUrls> SocialUrl{_configurations, "SocialUrl", "surl", "DB_SOCIAL_URL"};
  Single<Zal::InventorySlots> InventorySlots{_configurations, "InventorySlots", "invs", "INVS"};
  // The unit trcfg begins with trc, which is the whole unit of TournamentRulesConfiguration. Units
  // too must be compared in full.
  Single<Zal::TrackingConfiguration> TrackingConfiguration{_configurations, "TrackingConfiguration", "trcfg",
                                                           "TRACK_CFG"};
  Single<Zal::MultiFusionConfiguration> MultiFusionConfiguration{_configurations, "MultiFusionConfiguration",
                                                                 "mfc", "MULTIFUSION_CONFIG"};
  Single<Zal::WeeklyMissionConfigurationData> WeeklyMissionConfiguration{
      _configurations, "WeeklyMissionConfiguration", "wmc", "WM_CONFIG"};
  Single<Zal::AepConfigurationData> AepConfiguration{_configurations, "AepConfiguration", "aepc",
                                                     "AEP_CONFIG"};
  Single<Zal::SocialGiftingConfig> SocialGiftingConfig{_configurations, "SocialGiftingConfig", "sgcf",
                                                       "SOCIAL_GIFTING_CFG"};
  Single<Zal::CaringPreferenceConfig> CaringPreferenceConfig{_configurations, "CaringPreferenceConfig",
                                                             "cpcf", "CARING_PREF_CFG"};
  Single<Zal::CaringDiminishingValuesConfig> CaringDiminishingValuesConfig{
      _configurations, "CaringDiminishingValuesConfig", "crdmcfg", "DIM_CARING_CFG"};
  Single<Zal::FreeTrialSubscriptionConfig> FreeTrialSubscriptionConfig{
      _configurations, "FreeTrialSubscriptionConfig", "frtrsuda", "FT_CFG"};
  Single<Zal::ReliableDirectMessageConfiguration> ReliableDirectMessageConfiguration{
      _configurations, "ReliableDirectMessageConfiguration", "rdmcfg", ""};
  Single<Zal::VoteConfiguration> VoteConfiguration{_configurations, "VoteConfiguration", "vcfg",
                                                   "VOTE_CONFIG"};
  Single<Zal::HybridCreationConfiguration> HybridCreationConfiguration{
      _configurations, "HybridCreationConfiguration", "hycrecfg", ""};
  // The unit and the local key share no word with the member's name, so whoever starts from
  // delivered data has to search this class for aftuecfg.
  Single<Zal::CallToActionReturnLabConfiguration> CallToActionReturnLabConfiguration{
      _configurations, "CallToActionReturnLabConfiguration", "aftuecfg", "AFTUE_CFG"};
  Single<Zal::FriendshipProgressTracker> FriendshipProgressTracker{
      _configurations, "FriendshipProgressTracker", "frprtr", "FRI_PROG_TRACKER"};
  Single<Zal::ReferredFriendConfig> ReferredFriendConfig{_configurations, "ReferredFriendConfig", "refrcf",
                                                         "REF_FRI_CONFIG"};
  Single<Zal::CreatureBookmarkConfig> CreatureBookmarkConfig{_configurations, "CreatureBookmarkConfig",
                                                             "crbocf", "CR_BO_CONFIG"};
  Single<Zal::ReturnerPassConfig> ReturnerPassConfig{_configurations, "ReturnerPassConfig", "repada",
                                                     "WB_RETURNER_PASS"};
  Single<Zal::DroneVIPUpsellConfig> DroneVIPUpsellConfig{_configurations, "DroneVIPUpsellConfig", "drviupcf",
                                                         "DVIPUPS_CFG"};
  Single<Zal::DailyLoginGridConfigData> DailyLoginGridConfig{_configurations, "DailyLoginGridConfig",
                                                             "dloggcd", "DLG_CONFIG"};
  Single<Zal::AdsConfiguration> AdsConfig{_configurations, "AdsConfig", "adcf", "AD_CFG"};
  Single<Zal::DailyLoginBigGiftListData> DailyLoginBigGiftListConfig{
      _configurations, "DailyLoginBigGiftListConfig", "dlogbgld", "DLBGL_CONFIG"};
  Single<Zal::CreatureMaxLevelConfig> CreatureMaxLevelConfig{_configurations, "CreatureMaxLevelConfig",
                                                             "cmlcfg", "CML_CONFIG"};
  Single<Zal::PostFTUERequiredDinosData> PostFTUERequiredDinos{_configurations, "PostFTUERequiredDinos",
                                                               "pftuerdd", "PFTUE_RD"};
  Single<Zal::GuildListSortConfigurationData> GuildListSortConfigurationData{
      _configurations, "GuildListSortConfigurationData", "glscd", "GUILD_SORTING_CFG"};
  Single<Zal::RaidMatchmakingConfigData> RaidMatchmakingConfigData{
      _configurations, "RaidMatchmakingConfigData", "rmc", "RAID_MM_CFG"};
  Single<Zal::InAppEventConfiguration> InAppEventConfiguration{_configurations, "InAppEventConfiguration",
                                                               "iaec", "IN_APP_EVENT_CFG"};
  Single<Zal::BattlePassXpData> BattlePassXpData{_configurations, "BattlePassXpData", "bpxpd",
                                                 "BATTLE_PASS_XP"};
  Single<Zal::BattlePassConfig> BattlePassConfig{_configurations, "BattlePassConfig", "bpc",
                                                 "BATTLE_PASS_CONFIG"};
  Single<Zal::TourConfig> TourConfig{_configurations, "TourConfig", "tc", "TOUR_CONFIG"};
  Single<Zal::MissionV2SegmentationConfigData> MissionV2SegmentationConfigData{
      _configurations, "MissionV2SegmentationConfigData", "mv2scfg", "MISSION_V2_SEG_CFG"};
  Single<Zal::RaidLobbyChatData> RaidLobbyChatData{_configurations, "RaidLobbyChatData", "rlcd",
                                                   "LOBBY_CHAT_CFG"};
  Single<Zal::WinTierTableData> WinTierTableData{_configurations, "WinTierTableData", "wttd",
                                                 "WIN_TIER_TABLE_DATA"};
  Single<Zal::CreatureTrackerConfig> CreatureTrackerConfig{_configurations, "CreatureTrackerConfig", "ctc",
                                                           "CREATURE_TRACKER_CFG"};
  Single<Zal::ExpeditionDroneConfig> ExpeditionDroneConfig{_configurations, "ExpeditionDroneConfig", "edc",
                                                           "EXPEDITION_DRONE_CFG"};
  Single<Zal::PlayerExperienceCurveDB> PlayerExperienceCurveDB{_configurations, "PlayerExperienceCurveDB",
                                                               "pec", "DB_PLY_EXP"};
  Single<Zal::RecyclingData> RecyclingDataConfig{_configurations, "RecyclingDataConfig", "recy",
                                                 "DB_RECYCLING"};
  Single<Zal::ResetCreatureStatsConfig> ResetCreatureStatsConfig{_configurations, "ResetCreatureStatsConfig",
                                                                 "rcscfg", "RE_CR_ST_CONFIG"};
  Single<Zal::ContextualOffersConfiguration> ContextualOffersConfiguration{
      _configurations, "ContextualOffersConfiguration", "cocfg", "CTX_OFF_CFG"};
  Single<Zal::LocalizationSegmentConfig> LocalizationSegmentConfig{
      _configurations, "LocalizationSegmentConfig", "loseco", "LOC_SEG_CFG"};
  // The order of the links in its IconRankingConfig is the order that
  // GetAbilityIconConcatenationRankingList returns. The links hold guids of BehaviorIconDataDB, so
  // this record is of use only together with that table.
  Single<Zal::AbilityIconConcatenationConfig> AbilityIconConcatenationConfig{
      _configurations, "AbilityIconConcatenationConfig", "abiccocf", "AB_ICON_CONC_CFG"};
  Single<Zal::GpsLessConfiguration> GpsLessConfiguration{_configurations, "GpsLessConfiguration", "glcfg",
                                                         "GPS_LESS_CFG"};
  Single<Zal::GrowthGuideConfig> GrowthGuideConfig{_configurations, "GrowthGuideConfig", "ggcfg",
                                                   "GROWTH_GUIDE_CFG"};
  Single<Zal::OmegaGlobalConfig> OmegaGlobalConfig{_configurations, "OmegaGlobalConfig", "ogcfg",
                                                   "OMEGA_GLOBAL_CFG"};
  Single<Zal::BrawlConfigData> BrawlConfig{_configurations, "BrawlConfig", "bwcfg", "BRAWL_CFG"};
  Single<Zal::WelcomeBackConfigData> WelcomeBackConfig{_configurations, "WelcomeBackConfig", "wbcfg",
                                                       "WELCOMEBACK_CFG"};
  Single<Zal::CommunityEventsConfiguration> CommunityEventsConfiguration{
      _configurations, "CommunityEventsConfiguration", "cecfg", "COM_EVE_CFG"};
  Single<Zal::FtciGlobalConfig> FtciGlobalConfig{_configurations, "FtciGlobalConfig", "ftglco",
                                                 "FTCI_GLOBAL_CFG"};
  Single<Zal::IsleConfig> IsleConfig{_configurations, "IsleConfig", "iscfg", "ISLE_OF_TRIAL_CFG"};
  Single<Zal::MapLayerSystemConfig> MapLayerSystemConfig{_configurations, "MapLayerSystemConfig", "mlsc",
                                                         "MAP_LAYER_SYS_CFG"};
  // The strings are told apart by their place: name, unit, local key. The middle one has to be
  // written, or GEOLOC_ARENAS_CFG would slide into the place of the unit.
  Single<Zal::GeolocArenasConfiguration> GeolocArenasConfiguration{
      _configurations, "GeolocArenasConfiguration", "", "GEOLOC_ARENAS_CFG"};
  Single<Zal::RaidArenasConfiguration> RaidArenasConfiguration{_configurations, "RaidArenasConfiguration", "",
                                                               "RAID_ARENAS_CFG"};
  Single<Zal::BrawlArenasConfiguration> BrawlArenasConfiguration{_configurations, "BrawlArenasConfiguration",
                                                                 "", "BRAWL_ARENAS_CFG"};
  Single<Zal::CampaignScrollingConfiguration> CampaignScrollingConfig{
      _configurations, "CampaignScrollingConfig", "", "CAMPAIGN_SCROLLCONFIG"};
  Single<Zal::CampaignSfxData> CampaignSfxData{_configurations, "CampaignSfxData", "", "CAMPAIGN_SFX_CONFIG"};
  Single<Zal::GenericResourceTypeData> GenericResourceTypeData{_configurations, "GenericResourceTypeData", "",
                                                               "GENERIC_RESOURCE_TYPE"};
  Single<Zal::GlobalCreatureVisualData> GlobalCreatureVisualData{_configurations, "GlobalCreatureVisualData",
                                                                 "", "CREATURE_VISUAL_DATA"};
  Single<Zal::NewsEventConfiguration> NewsEventConfiguration{_configurations, "NewsEventConfiguration", "",
                                                             "NEWS_EVENT_CFG"};
  // FTUE is the whole local key here, and also how the keys FTUE_STEPS and FTUE_COND of two tables
  // begin.
  Single<Zal::FTUEData> FtueData{_configurations, "FtueData", "", "FTUE"};
  // A new member needs nothing in this class but a line like this one. The constructor is
  // defaulted and the Find methods search the lists, so no other code of AuthoredData has to name
  // it; its record class must be declared beforehand, as by data/records/forward.h.
  Single<Zal::SpecialOfferEventConfiguration> SpecialOfferEventConfiguration{
      _configurations, "SpecialOfferEventConfiguration", "", "SPEC_OFF_EVENT_CFG"};
};

}  // namespace Zal
