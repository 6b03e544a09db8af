// What the lines of ability descriptions have in common: numbers, durations, lists of effects.
#pragma once
#include <unordered_map>

#include "data/records/abilities/behavior_duration_data.h"
#include "data/records/abilities/behavior_hp_data.h"
#include "data/records/abilities/behavior_loc_data.h"
#include "data/records/abilities/localization_segment_config.h"

namespace Zal {

// What fills the places of a text, by their lower-case names.
using LocValues = std::unordered_map<std::string, std::string>;

struct LocProcessorUtils {
  static constexpr std::string_view INVALID_STRING_LOC_ID = "IDS_INVALID_STRING";

  // One of the texts that LocalizationSegmentConfig links to; the class's default while there is none.
  template <class Text>
  static Ptr<Text> GetText(DataLink<Text> LocalizationSegmentConfig::* text) {
    return ((*GetConfig()).*text).GetOrDefault();
  }
  // The text of a key, its places filled.
  static std::string Fill(const std::string& locId, const LocValues& values);

  // Adds the name of an effect to a list of them.
  static void AppendEffect(std::string& effects, const std::string& effectLocId);
  static void AppendLocalizedEffect(std::string& effects, const std::string& effect);

  // 0.25 and -0.25 are "25".
  static std::string FormatPercent(float percent);
  // "x1.5", "x0.75"
  static std::string FormatMultiplier(float multiplier);
  // The damage of a creature with this attack, as a whole number.
  static int32_t GetDamage(const BehaviorDamageBasicData& damage, float attackAmount);

  // "for 2 turns or one attack"
  static std::string GenerateDurationText(const BehaviorEffectDurationData& behavior);
  static std::string GetTurnAndAttackDurationLoc(int32_t turnCount, int32_t attackCount);
  static std::string GetTurnAndActivationDurationLoc(int32_t turnCount, int32_t activationCount);

  // The values hold the amount already.
  static std::string GenerateDamageText(const BehaviorDamageBasicData& behavior,
                                        const BehaviorDamageLocData& texts, int32_t attackCount,
                                        LocValues values);

 private:
  static Ptr<LocalizationSegmentConfig> GetConfig();
};

}  // namespace Zal
