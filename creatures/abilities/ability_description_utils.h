// Generates the descriptions of abilities from what the abilities do: behaviours in a row that have the same
// targets stand below one title, and those that read alike share a line. Main thread only.
#pragma once
#include "creatures/abilities/ability_model.h"
#include "creatures/abilities/loc_processor_utils.h"

namespace Zal {

struct AbilityDescriptionUtils {
  static constexpr std::string_view KEY_DAMAGE = "damage", KEY_HEAL = "heal", KEY_THRESHOLD = "threshold";
  static constexpr std::string_view KEY_METABOLIZE_HEAL = "devourheal",
                                    KEY_METABOLIZE_PERCENT = "devourpercent",
                                    KEY_METABOLIZE_DURATION = "devourduration";
  static constexpr std::string_view KEY_COOLDOWN = "cooldown", KEY_COOLDOWN_ON_DEPLOY = "cooldownondeploy";
  static constexpr std::string_view DISABLED = "IDS_DISABLED";
  // The half of an ability that doesn't count now.
  static constexpr const char* GRAYED_OUT_TEXT_COLOR = "<#AAAAAA>";

  // In a battle of one against one, targets are told differently: there is nobody to pick from. Behaviours
  // that the data lacks are reported and left out.
  static Ptr<AbilityDescriptionModel> GenerateAbilityDescription(const AbilityModel& model, bool isOneVsOne);

  // The numbers of an ability for its authored description, for a creature of this attack and health.
  static LocValues CreateLookupTable(const AbilityStaticData& ability, float attackAmount,
                                     float healthAmount);
};

}  // namespace Zal
