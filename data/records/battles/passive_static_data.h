// A passive: a behaviour that is always in force, with a name and a text. The perks of a brawl are passives,
// too.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct PassiveStaticData : Record {
  std::string Name;  // localisation keys
  std::string Description;
  ImageLink Icon;
  DataLink<BehaviorData> Behavior;

  AssetIdentifier GetAbilityIcon() const {
    return Icon.GetOr({"creatureabilitycard", "Img_Fallback_Ability.png"});
  }

  void Describe(Fields& fields) override;
};
using PassiveStaticDataWrapper = AuthoredObjectWrapper<PassiveStaticData>;

}  // namespace Zal
