// The keys of the bags that announce each hit, heal and effect of an ability before it is seen (EventDelegate::PushVfx).
#pragma once
#include <string_view>

namespace Zal::ResultParameters {

using Key = std::string_view;

// --- In every bag
constexpr Key VFX_KEY = "vfx_key";          // int32_t
constexpr Key RESULT_TYPE = "result_type";  // std::string, such as Result::DAMAGE
constexpr Key TARGETED_UNIT_ID = "targeted_unit_id";
constexpr Key ATTACKER_DESCRIPTION = "attacker_desc";  // Ptr<UnitDescriptor>
constexpr Key UNIT_DESCRIPTION = "unit_description";   // Ptr<UnitDescriptor>: the target before it

// --- Of hits and heals
constexpr Key FROM_AMOUNT = "from_amount";  // int32_t: the target's health before it
constexpr Key AMOUNT = "a";                 // int32_t, negative for damage
constexpr Key IS_CRITICAL = "is_critical";
constexpr Key IS_SACRIFICE = "is_sacrifice";
constexpr Key IS_REINFORCEMENT = "is_reinforcement";
constexpr Key SPECIAL_EFFECTS = "special_effects";  // std::vector<std::string>
constexpr Key HIT_REACT_TYPE = "hit_react_type";
constexpr Key SHOULD_SHOW_BLOOD = "should_show_blood";

// --- Of effects
constexpr Key EFFECT_ID = "efid";
constexpr Key EFFECT_TYPE = "effect_type";
constexpr Key BATTLE_EFFECT = "battle_effect";  // Ptr<BattleEffect>

// --- Of the strikes of an animation (EventDelegate::ApplyVisualForAttack), and of all else that it shows
constexpr Key VFX_NAMES = "vfxArray";  // std::vector<std::string>: effects of the battle's list
constexpr Key HIT_REACT = "hr";        // std::string: to which side the target staggers
// For what the camera itself gets of a strike. The playback adds whether there is blood, and of which kind.
constexpr Key HIT_BLOOD_CAM = "hit_blood_cam";
constexpr Key COLOR_BLOOD = "color_blood";  // BloodType

}  // namespace Zal::ResultParameters
