// The keys under which screens hand their arguments to the battle commands. What the running match knows, such as its
// loop and frame, the commands add themselves.
#pragma once
#include <string_view>

namespace Zal::BattleInputCommandParameters {

using Key = std::string_view;

// --- The match
constexpr Key PLAYER_IDS = "players";       // Sides
constexpr Key NEXT_SEQUENCE_ID = "seq_id";  // std::function<uint32_t()>, to be asked when a choice is sent
constexpr Key FRAME_NUMBER = "fts";
constexpr Key MATCH_ID = "mid";
constexpr Key LOOP_UUID = "lu";
constexpr Key FROM = "from";
constexpr Key PLAYER_SEAT_ID = "sid";

// --- Choices
constexpr Key ACTION = "a";
constexpr Key UNIT_ID = "uid";
constexpr Key SWAP_FROM = "swap_from";
constexpr Key SWAP_TO = "swap_to";
constexpr Key ABILITY_ID = "ab_id";
constexpr Key ABILITY_UNIT_ID = "ab_unit";

// --- A new match, as its mode needs it
constexpr Key PVE_EVENT_ID = "eid";
constexpr Key PVE_TIMER_ID = "tid";
constexpr Key PVE_DINO_PLAYER = "pdp";  // std::vector<std::string>
constexpr Key TOURNAMENT_EVENT_ID = "teid";
constexpr Key CAMPAIGN_MISSION_ID = "cmid";
constexpr Key RAID_DATA_ID = "rdid";
constexpr Key TOUR_EVENT_ID = "tteid";
constexpr Key TOUR_NODE_INDEX = "tteni";
constexpr Key BRAWL_EVENT_ID = "beid";
constexpr Key IOT_EVENT_ID = "ioteid";
constexpr Key IOT_NODE_GUID = "iotnguid";
constexpr Key IOT_ISLE_GUID = "iguid";
constexpr Key LOOP_ACCESS_TOKEN = "loopat";
constexpr Key PLAYER_CHOOSE_FIGHT_AI = "bot";

// --- The player, as others see him
constexpr Key PLAYER_PROFILE_NAME = "ppn";
constexpr Key PLAYER_PICTURE_URL = "ppu";
constexpr Key PLAYER_GAMER_ICON = "pgi";
constexpr Key PLAYER_TITLE = "title";
constexpr Key PLAYER_GUILD_ID = "gldid";
constexpr Key PLAYER_GUILD_ALIAS = "pga";
constexpr Key PLAYER_GUILD_ICON_ID = "pgii";

}  // namespace Zal::BattleInputCommandParameters
