// What players read of abilities, for the files in which developers look for mistakes.
#pragma once
#include "creatures/abilities/ability_model.h"
#include "data/records/battles/passive_behavior.h"

namespace Zal {

struct AbilityTexts {
  // Gives the model its description and its icon, for a creature of its attack and health.
  static void Describe(AbilityModel& model);
  // The ability's name, or that it is a reaction; then what it does.
  static std::string TextOf(const AbilityModel& model);
  // Without rich-text tags.
  static std::string PlainTextOf(const std::string& text);
  // A passive by which a creature reacts in this way, for abilities that are shown as such; or none.
  static Ptr<PassiveStaticData> SampleOf(PassiveReaction reaction);
};

}  // namespace Zal
