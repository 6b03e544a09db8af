// The keys of the bags that announce each hit, heal and effect of an ability before it is seen (EventDelegate::PushVfx).
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "battle/forward.h"
#include "core/params/parameter_key.h"
#include "data/forward.h"

namespace Zal::ResultParameters {

// --- In every bag, except the last one when the match doesn't have the target
constexpr Key<int32_t> VFX_KEY = "vfx_key";
constexpr Key<std::string> RESULT_TYPE = "result_type";  // such as Result::DAMAGE
constexpr Key<int32_t> TARGETED_UNIT_ID = "targeted_unit_id";
constexpr Key<Engine::Ptr<UnitDescriptor>> ATTACKER_DESCRIPTION = "attacker_desc";
constexpr Key<Engine::Ptr<UnitDescriptor>> UNIT_DESCRIPTION = "unit_description";  // the target before it

// --- Of hits and heals
constexpr Key<int32_t> FROM_AMOUNT = "from_amount";  // the target's health before it
constexpr Key<int32_t> AMOUNT = "a";                 // negative for damage
constexpr Key<bool> IS_CRITICAL = "is_critical";
constexpr Key<bool> IS_SACRIFICE = "is_sacrifice";
constexpr Key<bool> IS_REINFORCEMENT = "is_reinforcement";
constexpr Key<std::vector<std::string>> SPECIAL_EFFECTS = "special_effects";
constexpr Key<std::string> HIT_REACT_TYPE = "hit_react_type";
constexpr Key<bool> SHOULD_SHOW_BLOOD = "should_show_blood";  // only of strikes, see below

// --- Of effects
constexpr Key<int32_t> EFFECT_ID = "efid";
constexpr Key<std::string> EFFECT_TYPE = "effect_type";
constexpr Key<Engine::Ptr<BattleEffect>> BATTLE_EFFECT = "battle_effect";

// --- Of the strikes of an animation (EventDelegate::ApplyVisualForAttack), and of all else that it shows
constexpr Key<std::vector<std::string>> VFX_NAMES = "vfxArray";  // effects of the battle's list
constexpr Key<std::string> HIT_REACT = "hr";                     // from which side the target is struck
// For what the camera itself gets of a strike. The playback adds whether there is blood, and of which kind.
constexpr Key<bool> HIT_BLOOD_CAM = "hit_blood_cam";
constexpr Key<BloodType> COLOR_BLOOD = "color_blood";

}  // namespace Zal::ResultParameters
