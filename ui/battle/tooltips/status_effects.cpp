#include "ui/battle/tooltips/status_effects.h"

#include <algorithm>
#include <map>

#include "core/util/localize.h"
#include "ui/battle/parts/battle_parts.h"

namespace Zal {

namespace {

using Effects = std::vector<Ptr<BattleEffectDuration>>;

// Another one of its kind lasts longer, or as long and stands before it.
bool IsOutlasted(const Effects& effects, size_t place) {
  const BattleEffectDuration& effect = *effects[place];
  for (size_t i = 0; i < effects.size(); i++) {
    if (i == place || effects[i]->Kind != effect.Kind) continue;
    if (effects[i]->Duration > effect.Duration || (effects[i]->Duration == effect.Duration && i < place))
      return true;
  }
  return false;
}

}  // namespace

Effects GetShownEffects(const std::vector<Ptr<BattleEffect>>& all) {
  Effects effects;
  for (const auto& effect : all) {
    const auto lasting = effect.As<BattleEffectDuration>();
    const bool isAbility = lasting && lasting->IsPassive && !lasting->IsBrawlPerk;
    if (lasting && !isAbility && !lasting->GetLocId().empty()) effects.push_back(lasting);
  }
  std::ranges::stable_sort(effects, std::greater(), [](const auto& effect) {
    return static_cast<int32_t>(effect->GetStatusEffectPriority());
  });
  Effects shown;
  std::map<std::pair<EffectKind, int64_t>, size_t> stacks;  // their places among those that are shown
  for (size_t i = 0; i < effects.size(); i++) {
    if (effects[i]->ShowLongestEffectOnly() && IsOutlasted(effects, i)) continue;
    const auto buff = effects[i].As<BattleEffectBuffDebuff>();
    if (!buff || !buff->IsCumulative) {
      shown.push_back(effects[i]);
      continue;
    }
    const auto [stack, isNew] =
        stacks.try_emplace({buff->Kind, std::llround(float(buff->Percentage) * 1000)}, shown.size());
    if (isNew) {
      buff->StackedEffectCount = 1;
      shown.push_back(buff);
      continue;
    }
    // The one that ends first stands for all of them.
    const auto kept = shown[stack->second].As<BattleEffectBuffDebuff>();
    const auto& next = buff->Duration < kept->Duration ? buff : kept;
    next->StackedEffectCount = kept->StackedEffectCount + 1;
    shown[stack->second] = next;
  }
  return shown;
}

std::string SymbolOf(const BattleEffect& effect) {
  using Icon = FloatingTextIcon;
  constexpr std::pair<Icon, const char*> SYMBOLS[] = {{Icon::DamageBuff, "Stronger"},
                                                      {Icon::DamageDebuff, "Weaker"},
                                                      {Icon::SpeedBuff, "Speed"},
                                                      {Icon::SpeedDebuff, "Slower"},
                                                      {Icon::CriticalBuff, "Crit"},
                                                      {Icon::CriticalDebuff, "Weaker"},
                                                      {Icon::ArmorBuff, "Armor"},
                                                      {Icon::ArmorDebuff, "Shatter"},
                                                      {Icon::HealBuff, "Heal"},
                                                      {Icon::HealDebuff, "Sacrifice"},
                                                      {Icon::SwapPrevented, "Pinned"},
                                                      {Icon::UnableSwap, "Lock"},
                                                      {Icon::Vulnerable, "Vulnerable"},
                                                      {Icon::Dodge, "Dodge"},
                                                      {Icon::Shield, "Shield"},
                                                      {Icon::Wound, "Bleeding"},
                                                      {Icon::Cloak, "Cloak"},
                                                      {Icon::Taunt, "Taunt"},
                                                      {Icon::Revenge, "Revenge"},
                                                      {Icon::Stun, "Stun"},
                                                      {Icon::Daze, "Daze"},
                                                      {Icon::Devour, "Devour"},
                                                      {Icon::CheatDeath, "Survive"},
                                                      {Icon::Affliction, "Vulnerable"}};
  const auto symbol =
      std::ranges::find(SYMBOLS, effect.GetTextIconType(), &std::pair<Icon, const char*>::first);
  const char* const other = effect.IsDebuff() ? "Weaker" : "Immunity";
  return std::string("<sprite=") + (symbol == std::end(SYMBOLS) ? other : symbol->second) + ">";
}

std::string DescribeEffect(const BattleEffectDuration& effect) {
  const std::string name =
      Localize(effect.IsBrawlPerk ? effect.GetTitleDetailedForBrawlPerk() : effect.GetLocId());
  return SymbolOf(effect) + " " + (effect.IsDebuff() ? BattleParts::HARM_TAG : BattleParts::HELP_TAG) + name +
         "</color>  " + effect.GetLocalizedDescription();
}

}  // namespace Zal
