// The keys under which the events of phase actions hold what happened.
#pragma once
#include <string_view>

namespace Zal::PhaseActionParameters {

using Key = std::string_view;

constexpr Key PLAYERSEAT = "sid";
constexpr Key POINTS = "pts";
constexpr Key INIT = "init";
constexpr Key UNIT_ID = "uid";
constexpr Key UNIT_IDS = "uids";
constexpr Key UNIT = "unit";
constexpr Key UNIT_ROUND = "ur";
constexpr Key PLAYER_IDS = "pids";
constexpr Key SPEED_UNITS = "svcl";
constexpr Key DELAY = "d";

// --- Places
constexpr Key SWAP_FROM = "swap_from";
constexpr Key SWAP_TO = "swap_to";
constexpr Key IS_SWAPPING = "is_swapping";
constexpr Key SWITCH_FROM = "switch_from";
constexpr Key SWITCH_TO = "switch_to";
constexpr Key IS_PREVENTED = "prevented";

// --- Abilities and effects
constexpr Key ABILITY_PREVIEWS = "abprs";
constexpr Key ABILITY_RESULT = "ar";
constexpr Key ABILITY_ID = "ab_id";
constexpr Key ABILITY_UNIT_ID = "ab_unit";
constexpr Key ABILITY_COOLDOWNS = "abcds";
constexpr Key COOLDOWN = "c";
constexpr Key EFFECT_COOLDOWN = "effect_cooldown";
constexpr Key STATUS_EFFECT_RESULT = "ser";
constexpr Key HEALING_SUM = "serhs";

}  // namespace Zal::PhaseActionParameters
