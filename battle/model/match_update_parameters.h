// The keys under which the events of match updates hold what happened.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "battle/forward.h"
#include "commands/forward.h"
#include "core/params/parameter_key.h"
#include "data/forward.h"
#include "net/protocol/forward.h"

namespace Zal::MatchUpdateParameters {

// --- The kinds of updates
constexpr std::string_view MATCH_CREATED = "mc";
// The kinds serve both directions: the table in match_update.cpp compares them with the text under
// "ut", and constructors such as that of MatchUpdate_MatchEnded store them in UpdateType, which is
// written back under "ut".
constexpr std::string_view MATCH_STARTED = "ms";
// The phase MatchEnd has the same text. They don't clash, because a kind is read from "ut" and a
// phase from "cp" or "pp".
constexpr std::string_view MATCH_ENDED = "me";
constexpr std::string_view PLAYER_CONNECTED = "pc";
constexpr std::string_view PLAYER_DISCONNECTED = "pd";
constexpr std::string_view PLAYER_CHOSE_ACTION = "pca";
constexpr std::string_view PLAYER_READY = "pr";
constexpr std::string_view MATCH_PHASE_CHANGED = "mpc";

// --- In every event
constexpr Key<int64_t> ID = "id";  // the account
// The same text as in the server's map, whereas the account goes by "to" there and by "id" here.
constexpr Key<int32_t> FRAME_NUMBER = "fts";

// --- Set-up and players
constexpr Key<int64_t> CREATION_TIME = "ct";
constexpr Key<uint32_t> FRAME_LENGTH = "fl";
constexpr Key<std::string> MATCH_ID = "mid";
constexpr Key<int64_t> START_TIME = "st";
constexpr Key<std::string> PROFILE_NAME = "ppn";
constexpr Key<std::string> PROFILE_PICTURE_URL = "ppu";
constexpr Key<int64_t> GAMER_ICON = "pgi";
constexpr Key<int32_t> TITLE = "title";
constexpr Key<int64_t> GUILD_ID = "gldid";
constexpr Key<std::string> GUILD_ALIAS = "pga";
constexpr Key<int64_t> GUILD_ICON_ID = "pgii";
constexpr Key<int64_t> FROM = "from";
constexpr Key<int64_t> TO = "to";
constexpr Key<std::string> ACTION = "a";

// --- Phases
constexpr Key<MatchPhase> CURRENT_MATCH_PHASE = "cp";
// Holds the enum, not the server's text; MatchPhaseType has translated it by then.
constexpr Key<MatchPhase> PREVIOUS_MATCH_PHASE = "pp";
constexpr Key<int64_t> PHASE_END = "phase_end";
// Holds the full list before any of the actions has run. PhaseAction is only declared here, so a
// listener that looks into the elements must include phase_action.h.
constexpr Key<std::vector<Engine::Ptr<PhaseAction>>> PHASE_ACTIONS = "pa";
constexpr Key<std::vector<Engine::Ptr<UnitDescriptor>>> UNITS = "units";

// --- The end
constexpr Key<int64_t> END_TIME = "et";
constexpr Key<int32_t> WINNER_ID = "wid";
constexpr Key<std::vector<Engine::Ptr<MatchTeam>>> PLAYER_TEAM = "pt";
constexpr Key<std::vector<Engine::Ptr<MatchAccount>>> MATCH_ACCOUNT = "ma";
constexpr Key<int64_t> TIME_OUT = "tmo";
// Takes Reward objects, while MatchReward keeps its rewards as raw maps, so they have to be
// converted on the way into the bag.
constexpr Key<std::vector<Engine::Ptr<Reward>>> MATCH_REWARD = "mrd";
constexpr Key<bool> SLOTS_FULL = "rf";
constexpr Key<int64_t> TROPHIES_INIT = "ti";
// Signed: in the test one account loses 20 as -20 and the other gains 30.
constexpr Key<int32_t> TROPHIES_CHANGED = "tc";
// Go by the Key, which is the seat, and not by position; the two agree only when the list starts
// at seat 0 and has no gaps.
constexpr Key<std::vector<Keyed<int64_t>>> POINTS = "pts";
constexpr Key<std::string> AI_NAME = "ain";
constexpr Key<int32_t> TURN_COUNTER = "turnc";
constexpr Key<std::vector<Keyed<int64_t>>> ACTION_COUNTER = "actc";
constexpr Key<Engine::Ptr<PVEChallengeProgression>> PVE_CHALLENGE_PROGRESSION = "pvecpk";
constexpr Key<Engine::Ptr<CampaignProgression>> CAMPAIGN_PROGRESSION = "cpk";
// One map, although MatchUpdate_MatchEnded holds a list with an account in each.
constexpr Key<Engine::Ptr<OrvexNet::GameServerMap>> TOUR_MATCH_RESULT = "ttemr";
constexpr Key<Engine::Ptr<OrvexNet::GameServerMap>> IOT_MATCH_RESULT = "iotmr";
constexpr Key<std::vector<Engine::Ptr<Creature>>> DISCOVERED_LIST = "dvl";
constexpr Key<std::vector<Engine::Ptr<OrvexNet::GameServerMap>>> DAILY_BATTLE_INCUBATOR_LIST = "dil";
constexpr Key<int32_t> VICTORY_POINTS = "vp";
constexpr Key<std::string> TOURNAMENT_EVENT_ID = "teid";
constexpr Key<std::string> RAID_ID = "ruid";
constexpr Key<std::string> CHAMPIONSHIP_EVENT_ID = "ceid";
constexpr Key<std::string> BRAWL_EVENT_ID = "beid";
constexpr Key<std::string> IOT_EVENT_ID = "ioteid";
constexpr Key<std::string> ISLE_GUID = "iguid";
constexpr Key<int64_t> ALLIANCE_POINTS = "ap";
// Seen from the player of this client: with 500 for side 0, 700 for side 1 and the player on side
// 1, this is 700 and the next is 500.
constexpr Key<int64_t> PLAYER_POWER_SCORE = "pps";
constexpr Key<int64_t> OPPONENT_POWER_SCORE = "ops";
constexpr Key<std::string> CAMPAIGN_MISSION_ID = "cmid";
constexpr Key<std::vector<Keyed<std::string>>> PLAYERS_PROFILE_NAME = "pspn";
// MatchUpdate_MatchEnded keys its icons by account but its profile names by side, so the two lists
// can't be matched by Key.
constexpr Key<std::vector<Keyed<int64_t>>> PLAYERS_GAMER_ICON = "psgi";
constexpr Key<bool> OPTIONAL_AI = "opai";
constexpr Key<bool> MERCY_AI = "easy";
// This and the next are single numbers, whereas MatchUpdate_MatchEnded has one list of lifetime
// scores by account.
constexpr Key<int64_t> PLAYER_LIFETIME_SCORE = "twcp";
constexpr Key<int64_t> OPPONENT_LIFETIME_SCORE = "twco";
constexpr Key<std::string> GAME_MODE = "gm";
constexpr Key<int64_t> MATCH_OWNER_ID = "moid";
constexpr Key<std::vector<Engine::Ptr<MatchResultUnit>>> MATCH_RESULT_UNITS = "mru";
constexpr Key<int64_t> RETRY_VOTE_END_TIME = "rvet";
constexpr Key<bool> HAS_SURRENDER = "hsur";
constexpr Key<bool> CAN_RETRY = "cret";
constexpr Key<int64_t> SLOT_POINTS = "tsp";
constexpr Key<std::string> UPI_PVP_MATCH_UUID = "upmu";
constexpr Key<int64_t> FIRST_MOVE_PLAYER = "fmp";
constexpr Key<std::vector<Keyed<int64_t>>> BRAWL_DAILY_VICTORY_COUNT_LIST = "bdVicCnt";
constexpr Key<bool> ARENA_FLOOR_HIT = "afh";
// True when the result is shown later than it was decided: everything in it has been granted.
constexpr Key<bool> RECOVERY_RESULT_RECAP = "rrr";

}  // namespace Zal::MatchUpdateParameters
