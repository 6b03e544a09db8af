// The titles within an ability's description: whom it is aimed at, whether it acts before or after others, and
// how long it waits.
#pragma once
#include "creatures/abilities/ability_description_model.h"
#include "creatures/abilities/description_groups.h"
#include "data/records/abilities/ability_static_data.h"
#include "data/records/abilities/localization_segment_data.h"

namespace Zal {

struct TargetLocProcessor {
  // Stands in the description for targets that no text is meant for.
  static constexpr const char* TARGET_ERROR = "{target_error}";

  // Sets the block's title. In a battle of one against one, there is nobody else to pick.
  static void ProcessTargetDescGroup(DescriptionBlockElement& block, const TargetDescGroup& targets,
                                     const std::string& debugAbilityName, bool isOneVsOne);
  // The key of the text; none where there is none.
  static const std::string* GetTargetLocInfo(const TargetLocData& texts, const TargetDescGroup& targets,
                                             bool isOneVsOne);
};

// Both append a title, or nothing when there is nothing to tell.
struct PriorityLocProcessor {
  static void ProcessPriority(AbilityDescriptionModel& description, ActionPriority priority);
};
struct CooldownLocProcessor {
  static void Process(AbilityDescriptionModel& description, const AbilityStaticData& ability);
};

}  // namespace Zal
