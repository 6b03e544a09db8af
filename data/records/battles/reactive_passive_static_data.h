// A reactive passive: an ability that the creature uses by itself when a trigger's condition holds.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct PassiveAbilityTriggerData;

struct ReactivePassiveStaticData : Record {
  // Screens show every reactive passive under this name.
  static constexpr std::string_view REACITVE_PASSIVE_NAME_LOC = "IDS_REACTIVE";
  // Where the custom animations begin among all ability animations.
  static constexpr int32_t REACTIVE_PASSIVE_INDEX_OFFSET = 41;

  std::string Name;
  std::string DebugName;
  std::string Description;
  ImageLink Icon;
  Ptr<AbilityItem> Ability;
  std::vector<Ptr<PassiveAbilityTriggerData>> PassiveTriggerList;  // the first one is shown
  int32_t AnimationAbilityIndex = 1;
  bool UseCustomAbilityIndex = false;
  int32_t CustomAbilityIndex = 0;

  int32_t GetAnimationAbilityIndex() const;
  // When the creature reacts, in the player's language, with a blank at the end; empty without a trigger.
  std::string GetReactivePassiveConditionText() const;
  // When and how it reacts, for a creature of this attack and health; empty without an ability.
  std::string GetReactivePassiveDescription(float attackAmount, float healthAmount) const;

  void Describe(Fields& fields) override;
};
using ReactivePassiveStaticDataWrapper = AuthoredObjectWrapper<ReactivePassiveStaticData>;

}  // namespace Zal
