// The keys under which screens hand their arguments to the battle commands. What the running match knows, such as its
// loop and frame, BattleInterfaceManager adds to all of them.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "core/params/parameter_key.h"

namespace Zal::BattleInputCommandParameters {

// --- The match
constexpr Key<std::vector<std::vector<int64_t>>> PLAYER_IDS = "players";
constexpr Key<uint32_t> FRAME_NUMBER = "fts";
constexpr Key<std::string> MATCH_ID = "mid";
constexpr Key<std::string> LOOP_UUID = "lu";
constexpr Key<int64_t> FROM = "from";
constexpr Key<int64_t> PLAYER_SEAT_ID = "sid";

// --- Choices
constexpr Key<std::string> ACTION = "a";
constexpr Key<int32_t> UNIT_ID = "uid";
constexpr Key<int32_t> SWAP_FROM = "swap_from";
constexpr Key<int32_t> SWAP_TO = "swap_to";
constexpr Key<int32_t> ABILITY_ID = "ab_id";
constexpr Key<int32_t> ABILITY_UNIT_ID = "ab_unit";

// --- A new match, as its mode needs it
constexpr Key<std::string> PVE_EVENT_ID = "eid";
constexpr Key<int64_t> PVE_TIMER_ID = "tid";
constexpr Key<std::vector<std::string>> PVE_DINO_PLAYER = "pdp";
constexpr Key<std::string> TOURNAMENT_EVENT_ID = "teid";
constexpr Key<std::string> CAMPAIGN_MISSION_ID = "cmid";
constexpr Key<std::string> RAID_DATA_ID = "rdid";
constexpr Key<std::string> TOUR_EVENT_ID = "tteid";
constexpr Key<int64_t> TOUR_NODE_INDEX = "tteni";
constexpr Key<std::string> BRAWL_EVENT_ID = "beid";
constexpr Key<std::string> IOT_EVENT_ID = "ioteid";
constexpr Key<std::string> IOT_NODE_GUID = "iotnguid";
constexpr Key<std::string> IOT_ISLE_GUID = "iguid";
constexpr Key<std::string> LOOP_ACCESS_TOKEN = "loopat";
constexpr Key<bool> PLAYER_CHOOSE_FIGHT_AI = "bot";

// --- The player, as others see him
constexpr Key<std::string> PLAYER_PROFILE_NAME = "ppn";
constexpr Key<std::string> PLAYER_PICTURE_URL = "ppu";
constexpr Key<int64_t> PLAYER_GAMER_ICON = "pgi";
constexpr Key<int32_t> PLAYER_TITLE = "title";
constexpr Key<int64_t> PLAYER_GUILD_ID = "gldid";
constexpr Key<std::string> PLAYER_GUILD_ALIAS = "pga";
constexpr Key<int64_t> PLAYER_GUILD_ICON_ID = "pgii";

}  // namespace Zal::BattleInputCommandParameters
