// What a creature resists, and how far, for screens that list it.
#pragma once
#include <optional>
#include <string_view>
#include <vector>

#include "data/framework/asset_identifier.h"
#include "data/records/creatures/creature_static_data.h"

namespace Zal {

class Creature;

// Fractions: 1 and more is immunity.
struct ShownResistance {
  std::string_view Name;  // as CreatureAttributesData has it, such as "Stun"
  float InitialValue = 0;
  float BuffedValue = 0;  // in a running battle; the initial one anywhere else
  bool IsBoostedByPrestige = false;
};

struct ResistanceUIHelper {
  // Those of the player's creature, or of the species as it begins.
  static std::vector<ShownResistance> GetResistances(const CreatureStaticData& species);
  static std::vector<ShownResistance> GetResistances(const Creature& creature);  // anybody's
  // With both values in whole percents; none when there is nothing to show.
  static std::optional<ShownResistance> Round(ShownResistance resistance);
  static AssetIdentifier GetIcon(std::string_view resistanceName, float value);
};

}  // namespace Zal
