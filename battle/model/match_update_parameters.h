// The keys under which the events of match updates hold what happened.
#pragma once
#include <string_view>

namespace Zal::MatchUpdateParameters {

using Key = std::string_view;

// --- The kinds of updates
constexpr Key MATCH_CREATED = "mc";
constexpr Key MATCH_STARTED = "ms";
constexpr Key MATCH_ENDED = "me";
constexpr Key PLAYER_CONNECTED = "pc";
constexpr Key PLAYER_DISCONNECTED = "pd";
constexpr Key PLAYER_CHOSE_ACTION = "pca";
constexpr Key PLAYER_READY = "pr";
constexpr Key MATCH_PHASE_CHANGED = "mpc";

// --- In every event
constexpr Key ID = "id";  // the account
constexpr Key FRAME_NUMBER = "fts";

// --- Set-up and players
constexpr Key CREATION_TIME = "ct";
constexpr Key FRAME_LENGTH = "fl";
constexpr Key MATCH_ID = "mid";
constexpr Key START_TIME = "st";
constexpr Key PROFILE_NAME = "ppn";
constexpr Key PROFILE_PICTURE_URL = "ppu";
constexpr Key GAMER_ICON = "pgi";
constexpr Key TITLE = "title";
constexpr Key GUILD_ID = "gldid";
constexpr Key GUILD_ALIAS = "pga";
constexpr Key GUILD_ICON_ID = "pgii";
constexpr Key FROM = "from";
constexpr Key TO = "to";
constexpr Key ACTION = "a";

// --- Phases
constexpr Key CURRENT_MATCH_PHASE = "cp";
constexpr Key PREVIOUS_MATCH_PHASE = "pp";
constexpr Key PHASE_END = "phase_end";
constexpr Key PHASE_ACTIONS = "pa";
constexpr Key UNITS = "units";

// --- The end
constexpr Key END_TIME = "et";
constexpr Key WINNER_ID = "wid";
constexpr Key PLAYER_TEAM = "pt";
constexpr Key MATCH_ACCOUNT = "ma";
constexpr Key TIME_OUT = "tmo";
constexpr Key MATCH_REWARD = "mrd";
constexpr Key SLOTS_FULL = "rf";
constexpr Key TROPHIES_INIT = "ti";
constexpr Key TROPHIES_CHANGED = "tc";
constexpr Key POINTS = "pts";
constexpr Key AI_NAME = "ain";
constexpr Key TURN_COUNTER = "turnc";
constexpr Key ACTION_COUNTER = "actc";
constexpr Key PVE_CHALLENGE_PROGRESSION = "pvecpk";
constexpr Key CAMPAIGN_PROGRESSION = "cpk";
constexpr Key TOUR_MATCH_RESULT = "ttemr";
constexpr Key IOT_MATCH_RESULT = "iotmr";
constexpr Key DISCOVERED_LIST = "dvl";
constexpr Key DAILY_BATTLE_INCUBATOR_LIST = "dil";
constexpr Key VICTORY_POINTS = "vp";
constexpr Key TOURNAMENT_EVENT_ID = "teid";
constexpr Key RAID_ID = "ruid";
constexpr Key CHAMPIONSHIP_EVENT_ID = "ceid";
constexpr Key BRAWL_EVENT_ID = "beid";
constexpr Key IOT_EVENT_ID = "ioteid";
constexpr Key ISLE_GUID = "iguid";
constexpr Key ALLIANCE_POINTS = "ap";
constexpr Key PLAYER_POWER_SCORE = "pps";
constexpr Key OPPONENT_POWER_SCORE = "ops";
constexpr Key CAMPAIGN_MISSION_ID = "cmid";
constexpr Key PLAYERS_PROFILE_NAME = "pspn";
constexpr Key PLAYERS_GAMER_ICON = "psgi";
constexpr Key OPTIONAL_AI = "opai";
constexpr Key MERCY_AI = "easy";
constexpr Key PLAYER_LIFETIME_SCORE = "twcp";
constexpr Key OPPONENT_LIFETIME_SCORE = "twco";
constexpr Key GAME_MODE = "gm";
constexpr Key MATCH_OWNER_ID = "moid";
constexpr Key MATCH_RESULT_UNITS = "mru";
constexpr Key RETRY_VOTE_END_TIME = "rvet";
constexpr Key HAS_SURRENDER = "hsur";
constexpr Key CAN_RETRY = "cret";
constexpr Key SLOT_POINTS = "tsp";
constexpr Key UPI_PVP_MATCH_UUID = "upmu";
constexpr Key FIRST_MOVE_PLAYER = "fmp";
constexpr Key BRAWL_DAILY_VICTORY_COUNT_LIST = "bdVicCnt";
constexpr Key ARENA_FLOOR_HIT = "afh";
// True when the result is shown later than it was decided: everything in it has been granted.
constexpr Key RECOVERY_RESULT_RECAP = "rrr";

}  // namespace Zal::MatchUpdateParameters
