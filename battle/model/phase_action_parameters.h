// The keys under which the events of phase actions hold what happened.
#pragma once
#include <string_view>
#include <vector>

#include "battle/forward.h"
#include "core/params/parameter_key.h"

namespace Zal::PhaseActionParameters {

// Holds 64 bits even for PhaseAction_AddUnitToBoard, whose own seat field has 32.
constexpr Key<int64_t> PLAYERSEAT = "sid";
constexpr Key<int32_t> POINTS = "pts";
constexpr Key<bool> INIT = "init";
// Has 32 bits, so PhaseActionOfUnit, which keeps a 64-bit id, casts before it adds it.
constexpr Key<int32_t> UNIT_ID = "uid";
constexpr Key<std::vector<int32_t>> UNIT_IDS = "uids";
constexpr Key<Engine::Ptr<UnitDescriptor>> UNIT = "unit";
constexpr Key<std::vector<Engine::Ptr<UnitDescriptor>>> UNIT_ROUND = "ur";
constexpr Key<std::vector<int64_t>> PLAYER_IDS = "pids";
constexpr Key<std::vector<Engine::Ptr<SpeedValueCause>>> SPEED_UNITS = "svcl";
constexpr Key<int64_t> DELAY = "d";

// --- Places
constexpr Key<int32_t> SWAP_FROM = "swap_from";
constexpr Key<int32_t> SWAP_TO = "swap_to";
// False for a plain entry or removal and true for the halves of a swap or switch. The event of a
// prevented switch lacks the key.
constexpr Key<bool> IS_SWAPPING = "is_swapping";
constexpr Key<Engine::Ptr<UnitDescriptor>> SWITCH_FROM = "switch_from";
constexpr Key<Engine::Ptr<UnitDescriptor>> SWITCH_TO = "switch_to";
constexpr Key<bool> IS_PREVENTED = "prevented";

// --- Abilities and effects
constexpr Key<std::vector<Engine::Ptr<AbilityPreview>>> ABILITY_PREVIEWS = "abprs";
constexpr Key<Engine::Ptr<AbilityResult>> ABILITY_RESULT = "ar";
constexpr Key<int32_t> ABILITY_ID = "ab_id";
constexpr Key<int32_t> ABILITY_UNIT_ID = "ab_unit";
constexpr Key<std::vector<Engine::Ptr<AbilityCooldownKeyValue>>> ABILITY_COOLDOWNS = "abcds";
// The value for a single ability, to be read together with UNIT_ID and ABILITY_ID from the same
// bag.
constexpr Key<int32_t> COOLDOWN = "c";
constexpr Key<Engine::Ptr<BattleEffect>> EFFECT_COOLDOWN = "effect_cooldown";
// Typed more narrowly than the Result that the action holds, so the sender converts it first.
constexpr Key<Engine::Ptr<Result_Effect>> STATUS_EFFECT_RESULT = "ser";
constexpr Key<int64_t> HEALING_SUM = "serhs";

}  // namespace Zal::PhaseActionParameters
