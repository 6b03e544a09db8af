// Composes the icons of abilities from pictures of what they do. The authored ranking says which behaviour gets
// the main picture, unless the ability says so itself. Main thread only.
#pragma once
#include "creatures/abilities/ability_model.h"
#include "data/records/abilities/ability_static_data.h"
#include "data/records/abilities/behavior_icon_data.h"

namespace Zal {

struct AbilityIconUtils {
  // What there is no picture for is left out; the icon may be empty.
  static Ptr<AbilityIconVisualComponent> GenerateAbilityIcon(const AbilityModel& model);
  static Ptr<AbilityIconVisualComponent> GenerateAbilityIconForAbility(const Ptr<AbilityStaticData>& ability,
                                                                       bool isPassive);

  // Behaviours by their rank in the icon, each with the record that draws it. One record may stand for a run of
  // behaviours; then there is no single one.
  struct RankedBehavior {
    Ptr<BehaviorIconData> Icon;
    Ptr<BehaviorData> Behavior;
  };
  static std::vector<RankedBehavior> GetAndSortBehaviorIconData(const std::vector<BehaviorItem>& behaviors);
  // Whether the behaviours are the run that a packet stands for.
  static bool FindMatchBehaviorPacketData(
      const std::vector<Ptr<IndividualBehaviorWithThresholdForPacket>>& packet,
      std::span<const Ptr<BehaviorData>> behaviors);
};

}  // namespace Zal
