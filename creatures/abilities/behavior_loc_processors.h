// Words the behaviours of an ability: each kind has a processor, which picks the text and fills in the numbers.
#pragma once
#include "creatures/abilities/ability_description_model.h"
#include "creatures/abilities/description_groups.h"

namespace Zal {

struct BehaviorLocProcessorDispatcher {
  // Appends the line about a group of behaviours. One that has no processor is reported, and left out.
  static void ProcessBehaviorDescGroup(DescriptionBlockElement& block, const BehaviorDescGroup& group,
                                       float attackAmount);
};

// Appends one line, or none when there is no text for it. One that fills in numbers throws ArgumentError for behaviours of
// another kind.
using BehaviorLocProcessor = void(DescriptionBlockElement& block, const BehaviorDescGroup& group,
                                  float attackAmount);

BehaviorLocProcessor BehaviorBuffDebuffLocProcessor, BehaviorCheatDeathLocProcessor,
    BehaviorCleanseLocProcessor, BehaviorDamageBasicLocProcessor, BehaviorDamageHpLocProcessor,
    BehaviorDamageMetabolizeLocProcessor, BehaviorDazeLocProcessor, BehaviorDestroyShieldLocProcessor,
    BehaviorDodgeLocProcessor, BehaviorDotLocProcessor, BehaviorHealOnAttackLocProcessor,
    BehaviorHealPercentLocProcessor, BehaviorImmuneLocProcessor, BehaviorInvisibleLocProcessor,
    BehaviorLifeLeechLocProcessor, BehaviorLockdownLocProcessor, BehaviorNullifyLocProcessor,
    BehaviorRemoveDebuffDamageLocProcessor, BehaviorResistanceBuffDebuffLocProcessor,
    BehaviorReturnHandLocProcessor, BehaviorScrubbedLocProcessor, BehaviorShieldLocProcessor,
    BehaviorStunLocProcessor, BehaviorSwapPreventionLocProcessor, BehaviorTauntLocProcessor,
    BehaviorVulnerableLocProcessor;

}  // namespace Zal
