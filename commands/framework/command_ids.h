// The ids by which the game's commands are raised, sent and answered, each once. The networking framework's own services
// keep theirs beside their messages, in net/.
#pragma once

namespace Zal {

struct CommandIds {
  // Achievements
  static constexpr const char* GET_ACHIEVEMENT_LIST = "j.cagal";
  static constexpr const char* CLAIM_ACHIEVEMENT = "j.caca";
  static constexpr const char* UPDATE_ACHIEVEMENT = "j.saua";
  static constexpr const char* GET_ACHIEVEMENTV2_LIST = "j.ca2gal";
  static constexpr const char* CLAIM_ACHIEVEMENTV2 = "j.ca2ca";
  static constexpr const char* UPDATE_ACHIEVEMENTV2 = "j.sa2ua";
  static constexpr const char* CHEAT_ACHIEVEMENTV2_PROGRESS = "j.ca2cap";

  // Progress of the alliance
  static constexpr const char* REQUEST_ALLIANCE_INFO = "j.cgmrai";
  static constexpr const char* ADD_ALLIANCE_POINTS = "j.cgmaap";
  static constexpr const char* COLLECT_ALLIANCE_REWARD = "j.cgmcar";
  static constexpr const char* GET_ALLIANCE_SAVE = "j.cgmgas";
  static constexpr const char* REMOVE_GUILD_MEMBER_SCORE = "j.cgrgms";
  static constexpr const char* JOIN_GUILD = "j.cgjg";
  static constexpr const char* POST_COLLECT_ALLIANCE_REWARD = "j.sapcar";
  static constexpr const char* LEAVING_PLAYER_REMOVED_FROM_GUILD_SCORE = "j.slprfgs";

  // Augmented reality
  static constexpr const char* SET_AR_INVITATION = "j.sari";

  // Battles: matches, replays, incubators, tournaments
  static constexpr const char* JOIN_MATCH = "j.clmj";
  static constexpr const char* PLAYER_READY = "j.clmpr";
  static constexpr const char* MATCH_IN_PROGRESS = "j.cmip";
  static constexpr const char* GET_REPLAY_LIST = "j.cmgrl";
  static constexpr const char* GET_REPLAY = "j.cmgr";
  static constexpr const char* GET_BATTLE_INCUBATOR_LIST = "j.cmgil";
  static constexpr const char* READ_BATTLE_INCUBATOR = "j.cmri";
  static constexpr const char* UNLOCK_BATTLE_INCUBATOR = "j.cmui";
  static constexpr const char* OPEN_BATTLE_INCUBATOR = "j.cmoi";
  static constexpr const char* GET_ARENA_UNLOCKED_REWARD = "j.cmaul";
  static constexpr const char* CREATE_MATCH = "j.cmc";
  static constexpr const char* MATCH_CREATION_CANCELED = "j.smcc";
  static constexpr const char* UNIT_SPECIAL_ABILITY = "j.clmusa";
  static constexpr const char* BATTLE_EMOTE = "j.cmbe";
  static constexpr const char* OPPONENT_BATTLE_EMOTE = "j.cmobe";
  static constexpr const char* FORCE_RELOAD = "j.cfr";
  static constexpr const char* CHEAT_SET_ABILITY = "j.ccmsa";
  static constexpr const char* CHEAT_SET_DECK = "j.ccmsd";
  static constexpr const char* CHEAT_GET_DECK = "j.ccmgd";
  static constexpr const char* CHEAT_COMBAT_MUL = "j.cccmul";
  static constexpr const char* CHEAT_END_MATCH = "j.clcem";
  static constexpr const char* CHEAT_SPEED_TIE = "j.ccst";
  static constexpr const char* ACTION_CHOICE = "j.clmac";
  static constexpr const char* END_ACTION_CHOICE = "j.clmeac";
  static constexpr const char* REPLACEMENT_CHOICE = "j.clmrc";
  static constexpr const char* READ_MATCH_END = "j.cmrme";
  static constexpr const char* KEEP_MATCH_ALIVE = "j.clmka";
  static constexpr const char* GET_DAILY_BATTLE_INCUBATOR_LIST = "j.cmgdil";
  static constexpr const char* READ_DAILY_BATTLE_INCUBATOR = "j.cmrdi";
  static constexpr const char* OPEN_DAILY_BATTLE_INCUBATOR = "j.cmodi";
  static constexpr const char* SET_DAILY_BATTLE_INCUBATOR = "j.cmsdi";
  static constexpr const char* SUBSCRIBE_TO_TOURNAMENT = "j.cmstt";
  static constexpr const char* GET_TOURNAMENT = "j.cmgt";
  static constexpr const char* END_TOURNAMENT = "j.cmet";
  static constexpr const char* EDIT_TOURNAMENT_PROGRESSION = "j.cmcet";
  static constexpr const char* GET_RAID = "j.cmgrs";
  static constexpr const char* EDIT_RAID_SAVE = "j.ccer";
  static constexpr const char* BROADCAST_BATTLE_SYSTEM_MESSAGE = "j.cmbsm";
  static constexpr const char* RECEIVE_BATTLE_SYSTEM_MESSAGE = "j.cmobsm";
  static constexpr const char* BRAWL_CREST_CONVERSION = "j.cbcc";
  static constexpr const char* JOIN_MATCH_REQUEST = "j.smjr";
  static constexpr const char* MATCH_UPDATE = "j.smus";
  static constexpr const char* TOURNAMENT_POSTED = "j.sptm";
  static constexpr const char* GET_GUILD_TOTAL_SCORE_FOR_FACE_OFF = "j.saguts";

  // Battle pass
  static constexpr const char* BATTLE_PASS_BOOTSTRAP = "j.cbpb";
  static constexpr const char* GET_BATTLE_PASS_SAVE = "j.cbps";
  static constexpr const char* PURCHASE_BATTLE_PASS_STEP = "j.cbppbs";
  static constexpr const char* COLLECT_BATTLE_PASS_REWARD = "j.cbpcr";
  static constexpr const char* SET_BATTLE_PASS_LAST_STEP_SEEN = "j.cbplss";
  static constexpr const char* SET_HAS_SEEN_INTRO_POPUP = "j.cbphsip";
  static constexpr const char* SET_HAS_SEEN_ENDING_SOON_POPUP = "j.cbphsesp";
  static constexpr const char* SET_END_POPUP_SEEN_TIMESTAMP = "j.cbpepst";
  static constexpr const char* SETUP_BATTLE_PASS = "j.cbpsbp";
  static constexpr const char* CHEAT_ADJUST_BATTLE_PASS_PROGRESS = "j.cabpp";
  static constexpr const char* CHEAT_RESET_BATTLE_PASS = "j.crbpp";
  static constexpr const char* CHEAT_SET_PAID_BATTLE_PASS_OWNERSHIP = "j.cspbpo";
  static constexpr const char* CHEAT_SET_GRAND_PREMIUM_BATTLE_PASS_OWNERSHIP = "j.csgpbpo";

  // Campaign
  static constexpr const char* GET_CAMPAIGN_PROGRESSION = "j.ccgcp";
  static constexpr const char* SET_CAMPAIGN_PROGRESSION = "j.ccscp";
  static constexpr const char* RESET_CAMPAIGN_MISSION_SPECIAL_OBJECTIVES = "j.ccrmso";
  static constexpr const char* SET_COMPLETE_MISSION_SPECIAL_OBJECTIVES = "j.ccscso";
  static constexpr const char* CHEAT_COMPLETE_SPECIAL_OBJECTIVES = "j.ccso";

  // Offers
  static constexpr const char* GET_CONDITIONAL_UPSELLS = "j.csgcu";
  static constexpr const char* GET_CONTEXTUAL_OFFERS_SAVE = "j.cgcos";
  static constexpr const char* CONTEXTUAL_OFFER_TRIGGERED = "j.ccot";
  static constexpr const char* CHEAT_CONTEXTUAL_OFFER = "j.cco";

  // Stat points of creatures
  static constexpr const char* SET_CREATURE_STATS_LEVEL = "j.cscsl";
  static constexpr const char* SET_CREATURE_AUTO_ASSIGN = "j.cscaa";
  static constexpr const char* RESET_CREATURE_STAT_LEVELS = "j.crcsl";

  // Daily login and news
  static constexpr const char* GET_DAILY_LOGIN_SAVE = "j.cgdls";
  static constexpr const char* DAILY_LOGIN_REWARD_COLLECT = "j.cdlrc";
  static constexpr const char* GET_DAILY_LOGIN_DAILY_RESET = "j.cgdldr";
  static constexpr const char* CHEAT_SET_DAILY_ADS_LIMITS = "j.ccdal";
  static constexpr const char* ADD_READ_EVENT = "j.cdare";
  static constexpr const char* UPDATE_SEEN_NEWS_TIMESTAMP = "j.usnt";

  // Events that all players bring forward together
  static constexpr const char* GET_COMMUNITY_EVENTS_SAVE = "j.cgces";
  static constexpr const char* COMMUNITY_EVENT_ACTION = "j.ccea";
  static constexpr const char* COLLECT_COMMUNITY_EVENT_REWARD = "j.ccecr";
  static constexpr const char* COMMUNITY_EVENT_COMPLETED = "j.cepc";
  static constexpr const char* CHEAT_COMMUNITY_EVENT_PROGRESS = "j.ccceup";

  // The map: drone, supply drops, sanctuaries, pheromones, lobbies
  static constexpr const char* DRONE_COMPLETED = "j.cgdc";
  static constexpr const char* DRONE_EXITED = "j.cgde";
  static constexpr const char* DRONE_START = "j.cgds";
  static constexpr const char* DRONE_GET_LOCK_TIME = "j.cgglt";
  static constexpr const char* SUPPLY_DROP_COLLECT = "j.cgsdcs";
  static constexpr const char* GEO_GET_SUPPLY_DROP = "j.cggsd";
  static constexpr const char* RADAR_DINO_FOCUS = "j.cgrdf";
  static constexpr const char* RESET_SUPPLY_DROP_COOLDOWN = "j.cgrcs";
  static constexpr const char* GET_DRONE_SESSION_LIMIT = "j.cgdgsl";
  static constexpr const char* GET_DAILY_LIMITS = "j.cggdl";
  static constexpr const char* GET_BRAWL_DAILY_VICTORY_LIMIT = "j.cggbl";
  static constexpr const char* BUY_CONTINUE = "j.cgbc";
  static constexpr const char* BUY_ENTER = "j.cgbe";
  static constexpr const char* SANCTUARY_ADD_DINO_SEND = "j.csad";
  static constexpr const char* SANCTUARY_REQUEST_STORAGE = "j.csrs";
  static constexpr const char* SANCTUARY_REQUEST_BATCH_STORAGE = "j.csrbs";
  static constexpr const char* SANCTUARY_GET_PLAYER_SAVE = "j.csgps";
  static constexpr const char* SANCTUARY_COLLECT_RETURNED_DINOS = "j.cscds";
  static constexpr const char* SANCTUARY_TUTORIAL_DONE = "j.cssstd";
  static constexpr const char* GET_ACTIVATED_PHEROMONE = "j.cggap";
  static constexpr const char* CONSUME_PHEROMONE = "j.cgcp";
  static constexpr const char* UPDATE_ACTIVATED_PHEROMONE = "j.cguap";
  static constexpr const char* COLLECT_MISSED_REWARDS = "j.crcm";
  static constexpr const char* GET_MISSED_REWARDS = "j.crgm";
  static constexpr const char* COLLECT_WEBSTORE_PURCHASES = "j.ccwp";
  static constexpr const char* GET_WEBSTORE_PURCHASES = "j.cgwp";
  static constexpr const char* DRONE_START_VERIFIED = "j.sgds";
  static constexpr const char* SANCTUARY_STORAGE_RECEIVED = "j.sspo";
  static constexpr const char* SANCTUARY_BATCH_STORAGE_RECEIVED = "j.sbspo";
  static constexpr const char* GET_DINO_RARITY_DAILY_CATCH = "j.cgdrdc";
  static constexpr const char* GET_DRONE_HIGH_SCORES = "j.cgdhs";
  static constexpr const char* REWARD_FTUE_GIFT = "j.ccir";
  static constexpr const char* SANCTUARY_TAKE_CARE_CREATURE = "j.cstcc";
  static constexpr const char* SANCTUARY_TAKE_CARE_CREATURE_RESULT = "j.csstccr";
  static constexpr const char* LOBBY_CREATE_OR_JOIN = "j.cglbc";
  static constexpr const char* LOBBY_STORAGE_RECEIVED = "j.sglbc";
  static constexpr const char* LOBBY_LOOP_UPDATE = "j.cglbl";
  static constexpr const char* LOBBY_INVITE = "j.cglbi";
  static constexpr const char* LOBBY_REMOVE_INVITE = "j.cglri";
  static constexpr const char* LOBBY_ADD_CREATURE = "j.cglba";
  static constexpr const char* LOBBY_ADD_MESSAGE = "j.cglbm";
  static constexpr const char* LOBBY_START_RAID = "j.cglbs";
  static constexpr const char* LOBBY_LOOP_QUIT_OR_KICK = "j.cglbq";
  static constexpr const char* LOBBY_LOOP_TRANSFER_PLAYERS = "j.cgltp";
  static constexpr const char* LOBBY_CHEAT_FILL = "j.cclbf";
  static constexpr const char* RAID_TUTORIAL_DONE = "j.cglrtd";
  static constexpr const char* RAID_INVITE_MUTED_PLAYERS = "j.cglma";
  static constexpr const char* RAID_INVITE_UNMUTE_PLAYER = "j.cgluma";
  static constexpr const char* RAID_OFFLINE_NOTIFICATION_TOGGLE = "j.cnsorin";
  static constexpr const char* CHEAT_DRONE_HIGH_SCORE = "j.cgcdhs";

  // Creature tracker and expedition drones
  static constexpr const char* GET_CREATURE_TRACKER_SAVE = "j.ccts";
  static constexpr const char* PURCHASE_CREATURE_TRACKER_SLOT = "j.cpcts";
  static constexpr const char* MODIFY_CREATURE_TRACKER_SLOTS = "j.cmcts";
  static constexpr const char* GET_EXPEDITION_DRONE_SAVE = "j.ceds";
  static constexpr const char* SEND_EXPEDITION_DRONE = "j.csed";
  static constexpr const char* COLLECT_EXPEDITION_DRONE = "j.cced";
  static constexpr const char* SET_HAS_SEEN_ED_INFO = "j.cssedi";
  static constexpr const char* UPDATE_ED_EVENT = "j.cuede";
  static constexpr const char* PURCHASE_ED_SLOT = "j.cpeds";
  static constexpr const char* CHEAT_RESET_SESSION_WITHOUT_MERCY = "j.ccrsm";
  static constexpr const char* CHEAT_ACCELERATE_ED = "j.ccaed";
  static constexpr const char* CHEAT_RESET_ED_TRAINING_DONE = "j.ccrtd";

  // The session
  static constexpr const char* PING = "j.cpg";
  static constexpr const char* GET_SERVER_VERSION = "j.csv";
  static constexpr const char* AUTHORED_DATA = "j.cad";
  static constexpr const char* HAVE_LOOP_IN_PROGRESS = "j.chlp";
  static constexpr const char* HAVE_LOOP_IN_PROGRESS_RECEIVED = "j.schlp";
  static constexpr const char* START_BOOTSTRAP = "j.csb";
  static constexpr const char* NEW_SESSION = "j.cns";
  static constexpr const char* DIRECT_TRACKING = "j.st";
  static constexpr const char* RELIABLE_MESSAGE = "j.rdma";
  static constexpr const char* GET_RELIABLE_MESSAGES = "j.rdm";
  static constexpr const char* EMULATE_RELIABLE_MESSAGE = "j.erdm";
  static constexpr const char* GET_PREDOWNLOAD_STATE = "j.cgpds";
  static constexpr const char* SET_PREDOWNLOAD_STATE = "j.cspds";
  static constexpr const char* MATCHMAKING_SCORE = "j.cmms";
  static constexpr const char* UPDATE_PVP_SEASONAL_RANK = "j.upsr";
  static constexpr const char* UPDATE_PVP_SEASONAL_WIN_LOSS_SCORE = "j.upswls";
  static constexpr const char* SET_RAID_MATCHMAKING_ONOFF = "j.cmmronoff";
  static constexpr const char* RAID_MATCHMAKING_MATCH_FOUND = "j.cmmrmf";
  static constexpr const char* RAID_MATCHMAKING_STATUS_RECEIVED = "j.cmmrs";
  static constexpr const char* GET_KILL_SWITCH = "j.gks";
  static constexpr const char* SET_TOTAL_SPENT = "j.cstsp";
  static constexpr const char* WELCOMEBACK_BOOTSTRAP = "j.cwbb";
  static constexpr const char* CHEAT_GET_WBTIMEDIVIDER = "j.cgwbtd";
  static constexpr const char* CHEAT_SET_WBTIMEDIVIDER = "j.cswbtd";
  static constexpr const char* UPDATE_AD_LIMIT = "j.ual";
  static constexpr const char* CHEAT_SET_DAILY_VICTORY_COUNT = "j.csdvc";
  static constexpr const char* CHEAT_RESET_LAST_PLAYED_TIMESTAMPS = "j.clrlpt";
  static constexpr const char* CHEAT_SET_BRAWL_TROPHIES = "j.clsbtro";
  static constexpr const char* CHEAT_SET_WIN_LOSS_DRAW_RECORD = "j.cswldr";

  // Gifts for a purchase
  static constexpr const char* GET_FTCI_SAVE = "j.cftcis";
  static constexpr const char* COLLECT_FTCI_GIFT_REWARD = "j.cftcigr";
  static constexpr const char* SET_FTCI_COMPLETED_GIFT_SEEN = "j.csftcicgs";
  static constexpr const char* SET_FTCI_INTRO_POPUP_SEEN = "j.cftciips";

  // Playing without a position
  static constexpr const char* GPSLESS_SET_MAP_MODE = "j.cgsmm";
  static constexpr const char* GPSLESS_SET_INFO_POPUP_SEEN = "j.cgsips";

  // Growth guide
  static constexpr const char* GET_GROWTH_GUIDE_SAVE = "j.cgggs";
  static constexpr const char* COLLECT_GROWTH_GUIDE_MILESTONE_REWARD = "j.cggmr";
  static constexpr const char* UPDATE_GROWTH_GUIDE = "j.cugg";
  static constexpr const char* UPDATE_GG_MISSIONS = "j.cuggm";
  static constexpr const char* COLLECT_GROWTH_GUIDE_MISSION_REWARD = "j.cggmisr";
  static constexpr const char* CHEAT_RESET_GG = "j.crgg";
  static constexpr const char* CHEAT_UPDATE_GG_MILESTONE_PROGRESS = "j.cuggmp";
  static constexpr const char* CHEAT_ADVANCE_GG_DAYS = "j.caggd";
  static constexpr const char* CHEAT_PROGRESS_GG_MISSIONS = "j.cpggm";
  static constexpr const char* CHEAT_COMPLETE_ALL_MISSIONS = "j.ccam";

  // Missions of the alliance
  static constexpr const char* GET_GUILD_MISSION_LIST = "j.cgmgml";
  static constexpr const char* SET_GUILD_MISSION_TIER = "j.cgmsmt";
  static constexpr const char* SET_GUILD_MISSION = "j.cgmsm";
  static constexpr const char* CLAIM_GUILD_MISSION = "j.cgmcm";
  static constexpr const char* CLAIM_GUILD_MISSION_TIER = "j.cgmcmi";
  static constexpr const char* CLAIM_GUILD_MISSION_TIER_UPGRADE = "j.cgmcmt";
  static constexpr const char* UPDATE_GUILD_MISSION = "j.saugm";
  static constexpr const char* UPDATE_ALLIANCE_POINTS = "j.sauap";
  static constexpr const char* HYBRID_CREATION_ADD_CREATURE = "j.hcac";

  // Trial isles
  static constexpr const char* GET_IOT_SAVE = "j.cgiots";
  static constexpr const char* IOT_RESTORE_CREATURE = "j.circ";
  static constexpr const char* IOT_COMPLETE_REVIVE_NODE = "j.cirn";
  static constexpr const char* IOT_UPDATE_NARRATIVE = "j.ciun";
  static constexpr const char* IOT_UPDATE_TICKET_RESET_SEEN = "j.ciutrs";
  static constexpr const char* IOT_SAVE_DIALOG_PROGRESS = "j.cisdp";
  static constexpr const char* IOT_DRONE_START = "j.cids";
  static constexpr const char* IOT_DRONE_COMPLETED = "j.cidc";
  static constexpr const char* IOT_SET_POPUP_START_END_TIMER = "j.cispset";
  static constexpr const char* CHEAT_RESET_IOT_PROGRESS = "j.criotp";
  static constexpr const char* CHEAT_IOT_SET_CREATURE_DEAD_OR_ALIVE = "j.ciscdoa";
  static constexpr const char* CHEAT_IOT_SET_NODE_STATE = "j.cisns";

  // Resources
  static constexpr const char* GET_RESOURCES = "j.crg";
  static constexpr const char* RESOURCE_TRANSFORMATION = "j.crt";

  // Creatures, decks and the player
  static constexpr const char* GET_CREATURE_LIST = "j.clcgl";
  static constexpr const char* GET_CREATURE_DATA_LIST = "j.clcgdl";
  static constexpr const char* EVOLVE_CREATURE = "j.clce";
  static constexpr const char* FUSION_CREATURE = "j.clcf";
  static constexpr const char* MULTI_FUSION_CREATURE = "j.clcmf";
  static constexpr const char* UNLOCK_CREATURE = "j.cluc";
  static constexpr const char* COLLECT_REWARD = "j.ccr";
  static constexpr const char* REDEEM_REWARD = "j.crrr";
  static constexpr const char* GET_PLAYER_STATUS = "j.clgps";
  static constexpr const char* SET_PLAYER_LEVEL = "j.clspl";
  static constexpr const char* SET_PLAYER_TITLE = "j.clspt";
  static constexpr const char* GET_PLAYER_TITLE = "j.clgpt";
  static constexpr const char* SET_TROPHIES = "j.clstro";
  static constexpr const char* SET_MATCHMAKING = "j.clsms";
  static constexpr const char* GET_DECK_LIST = "j.clgdl";
  static constexpr const char* UPDATE_DECK_LIST = "j.cludl";
  static constexpr const char* DEBUG_REMOVE_CREATURE = "j.cldrc";
  static constexpr const char* DEBUG_SET_CREATURE_LVL = "j.cllvl";
  static constexpr const char* DEBUG_DISCOVER_CREATURE = "j.cldc";
  static constexpr const char* DEBUG_UNLOCK_CREATURE = "j.cluacb";
  static constexpr const char* DEBUG_SET_MILESTONE_LEVEL = "j.clsml";
  static constexpr const char* DEBUG_BYPASS_CREATURE_RELEASE_DATE = "j.cldbcrd";
  static constexpr const char* GET_DISCOVERED = "j.clgdvl";

  // Mail, account, first steps
  static constexpr const char* GET_MAIL = "j.clgml";
  static constexpr const char* PROCESS_MAIL = "j.clpm";
  static constexpr const char* GET_ACCOUNT_DETAILS = "j.clgai";
  static constexpr const char* FACEBOOK_CONNECT = "j.clfbc";
  static constexpr const char* SET_TUTORIAL_STATE = "j.csts";
  static constexpr const char* GET_TUTORIALS = "j.cgt";
  static constexpr const char* GET_FTUE = "j.cgftue";
  static constexpr const char* FTUE_COMPLETE_STEP = "j.cgftuecs";
  static constexpr const char* FTUE_COMPLETE = "j.cftuef";
  static constexpr const char* FTUE_START = "j.cftues";
  static constexpr const char* SET_UNLOCKABLE = "j.clsu";
  static constexpr const char* RESET_PROFILE = "j.clrsp";
  static constexpr const char* GET_PVE_CHALLENGE_PROGRESSIONS = "j.clgpvecp";
  static constexpr const char* START_NEW_DAY = "j.csnd";
  static constexpr const char* SPEND_AEP_ON_CREATURE = "j.clspc";
  static constexpr const char* REFUND_AEP_FROM_CREATURE = "j.clrpc";
  static constexpr const char* DEBUG_REMOVE_AEP_FROM_CREATURE = "j.clrpfc";
  static constexpr const char* DEBUG_SET_AEP_TIER_LEVEL = "j.clsatl";
  static constexpr const char* CHEAT_ADD_PLAYER_EXPERIENCE = "j.clape";
  static constexpr const char* GET_COLLECTIBLES_LIST = "j.clgcl";
  static constexpr const char* UNLOCK_COLLECTIBLE = "j.clucl";
  static constexpr const char* DISCOVER_COLLECTIBLE = "j.cldcl";
  static constexpr const char* GET_EMOTE_DECK = "j.clged";
  static constexpr const char* UPDATE_EMOTE_DECK = "j.clued";
  static constexpr const char* REMOVE_COLLECTIBLE = "j.clrcl";
  static constexpr const char* TOGGLE_UNLOCK_PVP = "j.tupvp";
  static constexpr const char* SET_CREATURE_BOOKMARK = "j.cscrbo";
  static constexpr const char* GET_UNLOCK_SAVE = "j.cguls";
  static constexpr const char* CHANGE_CREATURE_SKIN = "j.cskccs";
  static constexpr const char* UPDATE_CREATURE_DISCOVERED_LIST = "j.sludl";
  static constexpr const char* PURCHASE_CREATURE_MILESTONE = "j.cpcm";
  static constexpr const char* CONVERT_GENERIC_DNA = "j.ccgd";

  // Login calendar
  static constexpr const char* UPDATE_LOGIN_CALENDAR_SAVE = "j.culcs";
  static constexpr const char* CLAIM_LOGIN_CALENDAR_REWARD = "j.cclcs";
  static constexpr const char* CHEAT_MODIFY_LOGIN_CALENDAR_SAVE = "j.ccmlcs";

  // Missions
  static constexpr const char* GET_MISSIONV2_SAVE = "j.cgmv2s";
  static constexpr const char* UPDATE_MISSIONV2 = "j.sumv2";
  static constexpr const char* CLAIM_MISSIONV2_REWARD = "j.cmv2cr";
  static constexpr const char* CLAIM_MISSIONV2_BONUS = "j.cmv2cb";
  static constexpr const char* REROLL_MISSIONV2 = "j.cmv2rm";
  static constexpr const char* CLAIM_MISSIONV2_ALL_REWARDS = "j.cmv2ar";
  static constexpr const char* CHEAT_MISSIONV2_PROGRESS = "j.cm2cmp";
  static constexpr const char* CHEAT_MISSIONV2_TIME_PERIOD_REFRESH = "j.cm2tpr";
  static constexpr const char* CHEAT_MISSIONV2_RESET_REROLLS = "j.cm2crr";
  static constexpr const char* CHEAT_MISSIONV2_ADJUST_STREAK_STEP = "j.cm2cass";

  // Prestige and recycling
  static constexpr const char* PRESTIGE_ABILITY_SWAP = "j.cpas";
  static constexpr const char* PURCHASE_PRESTIGE_LEVEL = "j.cplp";
  static constexpr const char* DEBUG_SET_PRESTIGE_LEVEL = "j.cpdsl";
  static constexpr const char* SET_HAS_SEEN_PRESTIGE_POPUP = "j.cshspp";
  static constexpr const char* RECYCLING = "j.crecy";
  static constexpr const char* SET_HAS_SEEN_RECYCLING_POPUP = "j.crechsrp";
  static constexpr const char* GET_RECYCLING_SAVE = "j.crecys";
  static constexpr const char* BUY_EXTRA_RECYCLING = "j.cberec";

  // Settings
  static constexpr const char* GET_GAME_SETTING = "j.cgsgs";
  static constexpr const char* SET_GAME_SETTING = "j.cgsss";
  static constexpr const char* NOTIFICATION_PERMISSION_HAS_BEEN_ASKED = "j.cnphba";

  // Friends, gifts and referrals
  static constexpr const char* GET_SOCIAL_RESOURCES = "j.csfgsr";
  static constexpr const char* ACQUIRE_SOCIAL_RESOURCE = "j.csfasr";
  static constexpr const char* CONSUME_SOCIAL_RESOURCE = "j.csfcsr";
  static constexpr const char* GET_PROFILES = "j.csfgpi";
  static constexpr const char* SOCIAL_NOTIFICATION = "j.spn";
  static constexpr const char* GET_DONATION_INFO = "j.csfgdi";
  static constexpr const char* CREATE_GIFT = "j.csfcg";
  static constexpr const char* DONATE_GIFT = "j.csfdg";
  static constexpr const char* COLLECT_GIFT = "j.csfclg";
  static constexpr const char* EDIT_GIFT = "j.csfeg";
  static constexpr const char* GET_LAST_LOGIN = "j.csgllog";
  static constexpr const char* SET_LAST_LANGUAGE = "j.csfslul";
  static constexpr const char* CHECK_GUILD_SORTING_VALUES = "j.csclgs";
  static constexpr const char* GIFT_CREATED = "j.sggc";
  static constexpr const char* GET_SHARED_SANCTUARY_LIST = "j.csgsl";
  static constexpr const char* UPDATE_SANCTUARY_LIST = "j.ssusl";
  static constexpr const char* SANCTUARY_IS_SHARED = "j.sssis";
  static constexpr const char* RESET_WEEKLY_GIFT_SAVE = "j.srwgs";
  static constexpr const char* GET_REFERRED_FRIEND_SAVE = "j.sgrfs";
  static constexpr const char* ADD_OR_UPDATE_REFERRED_FRIEND = "j.saurf";
  static constexpr const char* START_AUTO_ACCEPT_REFERRED_FRIEND = "j.ssaarf";
  static constexpr const char* FORCE_CLEAN_REFERRED_FRIEND_SAVE = "j.sfcrfs";
  static constexpr const char* DEBUG_ADD_MENTOR_OR_MENTEE = "j.sdam";
  static constexpr const char* DEBUG_SEND_RAF_ERROR_MAIL = "j.ssrem";
  static constexpr const char* DEBUG_WIPE_MENTOR_OR_MENTEES = "j.swmm";
  static constexpr const char* DEBUG_CHANGE_RECRUIT_PROGRESS = "j.scrp";
  static constexpr const char* GET_TRACKING_SAVE = "j.sgts";
  static constexpr const char* CLAIM_REFERRED_FRIEND_REWARD = "j.scrfr";
  static constexpr const char* UPDATE_REFERRED_FRIEND_FLAGS = "j.surff";
  static constexpr const char* REMOVE_RECRUIT = "j.srr";
  static constexpr const char* RAF_TOKEN_CREATED = "j.stc";

  // Coming back after a while
  static constexpr const char* GET_WELCOMEBACK_SAVE = "j.sgwbs";
  static constexpr const char* COLLECT_RETURNER_PASS_REWARD = "j.ccrpr";
  static constexpr const char* PURCHASE_RETURNER_PASS_STEP = "j.cprps";
  static constexpr const char* SET_RETURNER_PASS_LAST_STEP_SEEN = "j.crpls";
  static constexpr const char* CHEAT_ADJUST_RETURNER_PASS_PROGRESS = "j.ccarp";
  static constexpr const char* CHEAT_RESET_RETURNER_PASS = "j.ccrrp";
  static constexpr const char* CHEAT_SET_PAID_PASS_STATE = "j.ccsps";
  static constexpr const char* SET_HAS_SEEN_BRAWL_INFO = "j.sshsbi";

  // Store and subscriptions
  static constexpr const char* GET_STORES_ITEMS = "j.csgsi";
  static constexpr const char* BUY_STORE_ITEM = "j.cspi";
  static constexpr const char* REAL_MONEY_PURCHASE_INTENT = "j.csrmpi";
  static constexpr const char* GET_PRODUCTS = "c.rp";
  static constexpr const char* REGISTER_PAYMENT = "j.csrp";
  static constexpr const char* FINISH_OFFERWALL_TASK = "j.cfot";
  static constexpr const char* POST_TRANSACTION = "j.spt";
  static constexpr const char* SET_TIMER_TIME = "j.csstt";
  static constexpr const char* GIVE_VIP_BONUS_DNA = "j.csgbdr";
  static constexpr const char* CHEAT_STORE = "j.csst";

  // Tours
  static constexpr const char* GET_TOUR_SAVE = "j.cgts";
  static constexpr const char* REPLAY_TOUR = "j.crpt";
  static constexpr const char* TOUR_EXPIRED = "j.ctexp";
  static constexpr const char* TOUR_RESTORE_CREATURE = "j.ctrc";
  static constexpr const char* CHEAT_SET_TOUR_PLAYER_CREATURE_HP = "j.cspchp";
  static constexpr const char* CHEAT_SET_TOUR_NODE_PROGRESS = "j.cstnp";
  static constexpr const char* CHEAT_RESET_TOUR_COMPLETION_COUNT = "j.crtcc";
  static constexpr const char* CHEAT_RESET_TOUR_REPLAY_BOUGHT_COUNT = "j.crtrbc";

  // Players' support
  static constexpr const char* GET_SUPPORT_CONVERSATION = "h.get";
  static constexpr const char* WRITE_TO_SUPPORT = "h.write";

  // Version check and votes
  static constexpr const char* VERSION_CHECK = "j.cvc";
  static constexpr const char* SUBMIT_VOTE = "j.cvsv";
  static constexpr const char* GET_VOTE_IN_PROGRESS = "j.cvvip";
  static constexpr const char* RESULT_VOTE = "j.svrv";
};

}  // namespace Zal
