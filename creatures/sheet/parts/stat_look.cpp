#include "creatures/sheet/parts/stat_look.h"

#include <algorithm>
#include <cmath>

#include "base/values/numbers.h"
#include "base/values/text.h"
#include "core/util/percent.h"
#include "data/records/creatures/creature_max_level_config.h"
#include "engine/core/error.h"

namespace Zal {

namespace {

constexpr StatLook LOOKS[] = {
    {EAttributeType::Health, "IDS_STAT_HEALTH", "Icon_Health", false,
     [](const CreatureMaxLevelConfig& config) { return static_cast<float>(config.MaxHealth); }},
    {EAttributeType::Attack, "IDS_STAT_ATTACK", "Icon_Attack", false,
     [](const CreatureMaxLevelConfig& config) { return static_cast<float>(config.MaxAttack); }},
    {EAttributeType::Speed, "IDS_STAT_SPEED", "Icon_Speed", false,
     [](const CreatureMaxLevelConfig& config) { return static_cast<float>(config.MaxSpeed); }},
    {EAttributeType::Defense, "IDS_STAT_ARMOR", "Icon_Armor", true,
     [](const CreatureMaxLevelConfig& config) { return config.MaxDefense * 100; }},
    {EAttributeType::CriticalHitChance, "IDS_STAT_CRITICAL", "Icon_Crit", true,
     [](const CreatureMaxLevelConfig& config) { return config.MaxCriticalHitChance * 100; }},
    {EAttributeType::CriticalHitMultiplier, "IDS_STAT_CRITICAL_DAMAGE", "Icon_Crush", true,
     [](const CreatureMaxLevelConfig& config) { return config.MaxCriticalHitMultiplier * 100; }},
};

}  // namespace

std::span<const StatLook> StatLook::All() { return LOOKS; }

const StatLook& StatLook::Of(EAttributeType stat) {
  const auto* const look = std::ranges::find(LOOKS, stat, &StatLook::Stat);
  if (look == std::end(LOOKS)) throw Engine::ArgumentError("Tokens don't raise this stat.");
  return *look;
}

int32_t StatLook::NumberOf(float value) const {
  if (IsPercentage) return Orvex::ToInteger<int32_t>(Orvex::RoundHalfToEven(value * 100));
  const double whole = Stat == EAttributeType::Speed ? Orvex::RoundHalfToEven(value) : std::floor(value);
  return Orvex::ToInteger<int32_t>(whole);
}

std::string StatLook::TextOf(int32_t number) const {
  return IsPercentage ? InPercent(number) : Orvex::ToText(number);
}

}  // namespace Zal
