// What a slot of the player's team asks of the creature in it. Authored battles and live events have such
// constraints; the battle's set-up judges creatures by them.
#pragma once
#include "data/records/creatures/creature_interface.h"

namespace Zal {

class IConstraint {
 public:
  virtual ~IConstraint() = default;
  virtual bool IsValid(const std::string& errorPrefix) const = 0;
  virtual bool IsCreatureValidForConstraint(const ICreature& creature) const = 0;
  // The finished text, in the player's language.
  virtual std::string GetConstraintTextLocalizedKey() const = 0;
};

struct ITeamSelectSlotData {
  virtual ~ITeamSelectSlotData() = default;
  virtual std::vector<Ptr<IConstraint>> GetConstraints() const = 0;
  // Shown as advice only.
  virtual std::vector<Ptr<IConstraint>> GetRecommendations() const = 0;
};

}  // namespace Zal
