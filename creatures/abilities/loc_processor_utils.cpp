#include "creatures/abilities/loc_processor_utils.h"

#include <cmath>

#include "base/values/numbers.h"
#include "base/values/text.h"
#include "content/localization/localization_loader.h"
#include "core/util/localize.h"
#include "core/util/percent.h"
#include "data/framework/assets_manager.h"

namespace Zal {

using Texts = LocalizationSegmentData;

Ptr<LocalizationSegmentConfig> LocProcessorUtils::GetConfig() {
  const auto config = GetConfiguration<LocalizationSegmentConfig>();
  return config ? config : New<LocalizationSegmentConfig>();
}

std::string LocProcessorUtils::Fill(const std::string& locId, const LocValues& values) {
  return LocalizationLoader::ReplaceLocKeysWithData(Localize(locId), values);
}

void LocProcessorUtils::AppendEffect(std::string& effects, const std::string& effectLocId) {
  AppendLocalizedEffect(effects, Localize(effectLocId));
}

void LocProcessorUtils::AppendLocalizedEffect(std::string& effects, const std::string& effect) {
  if (!effects.empty()) effects += ", ";
  effects += effect;
}

std::string LocProcessorUtils::FormatPercent(float percent) {
  return Orvex::Format("{0:N0}", std::abs(percent * 100));
}

std::string LocProcessorUtils::FormatMultiplier(float multiplier) {
  return "x" + WithDecimalSign(Orvex::Format("{0:0.##}", multiplier));
}

int32_t LocProcessorUtils::GetDamage(const BehaviorDamageBasicData& damage, float attackAmount) {
  return Orvex::ToInteger<int32_t>(std::floor(std::floor(attackAmount) * damage.DamageMultiplier));
}

// --- Durations

std::string LocProcessorUtils::GenerateDurationText(const BehaviorEffectDurationData& behavior) {
  const int32_t turns = behavior.Duration;
  LocValues values{{std::string(Texts::TURN_COUNT_KEY), Orvex::ToText(turns)}};
  if (const auto* const activated = dynamic_cast<const BehaviorEffectActivationCountData*>(&behavior)) {
    values.emplace(Texts::ACTIVATION_COUNT_KEY, Orvex::ToText(activated->ActivationCount));
    return Fill(GetTurnAndActivationDurationLoc(turns, activated->ActivationCount), values);
  }
  const auto* const counted = dynamic_cast<const BehaviorEffectAttackCountData*>(&behavior);
  const int32_t attacks = counted ? counted->AttackCount : 0;
  values.emplace(Texts::ATTACK_COUNT_KEY, Orvex::ToText(attacks));
  return Fill(GetTurnAndAttackDurationLoc(turns, attacks), values);
}

std::string LocProcessorUtils::GetTurnAndAttackDurationLoc(int32_t turnCount, int32_t attackCount) {
  const auto texts = GetText(&LocalizationSegmentConfig::DurationLocData);
  const bool isOneTurn = turnCount == 1, isOneAttack = attackCount == 1;
  if (turnCount >= 1 && attackCount >= 1) {
    if (isOneTurn) {
      return isOneAttack ? texts->TurnCountOneAttackCountOne : texts->TurnCountOneAttackCountMulti;
    }
    return isOneAttack ? texts->TurnCountMultiAttackCountOne : texts->TurnCountMultiAttackCountMulti;
  }
  if (turnCount >= 1) return isOneTurn ? texts->TurnCountOne : texts->TurnCountMulti;
  if (attackCount >= 1) return isOneAttack ? texts->AttackCountOne : texts->AttackCountMulti;
  return std::string(INVALID_STRING_LOC_ID);
}

std::string LocProcessorUtils::GetTurnAndActivationDurationLoc(int32_t turnCount, int32_t activationCount) {
  if (activationCount < 1) return GetTurnAndAttackDurationLoc(turnCount, 0);
  const auto texts = GetText(&LocalizationSegmentConfig::DurationLocData);
  if (turnCount < 1) return texts->ActivationCountMulti;
  return turnCount == 1 ? texts->TurnCountOneActivationCountMulti : texts->TurnCountMultiActivationCountMulti;
}

// --- Damage

std::string LocProcessorUtils::GenerateDamageText(const BehaviorDamageBasicData& behavior,
                                                  const BehaviorDamageLocData& texts, int32_t attackCount,
                                                  LocValues values) {
  std::string effects, bypasses;
  if (behavior.AutomaticCriticalHit) AppendEffect(effects, texts.IsAutoCriticalHit);
  if (behavior.DefenceBypass) AppendEffect(bypasses, texts.BypassArmor);
  if (behavior.DodgeBypass) AppendEffect(bypasses, texts.BypassDodge);
  if (behavior.IsTinyTresholdBypass) AppendEffect(bypasses, texts.BypassThreshold);
  if (!bypasses.empty()) {
    AppendLocalizedEffect(effects, Fill(texts.BypassLoc, {{std::string(Texts::BYPASS_KEY), bypasses}}));
  }

  const bool isMultiple = attackCount > 1;
  if (isMultiple) values.emplace(Texts::ATTACK_COUNT_KEY, Orvex::ToText(attackCount));
  if (effects.empty()) return Fill(isMultiple ? texts.OnlyDamageMultipleLoc : texts.OnlyDamageLoc, values);
  values.emplace(Texts::EFFECTS_KEY, effects);
  return Fill(isMultiple ? texts.WithEffectsMultipleLoc : texts.WithEffectsLoc, values);
}

}  // namespace Zal
