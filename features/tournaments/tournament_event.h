// What others ask of a running tournament.
#pragma once
#include <cstdint>

#include "engine/core/object.h"

namespace Zal {

class ITournamentEvent : public Engine::Object {
 public:
  // All creatures fight at the same level.
  virtual bool GetLevelRestriction() const = 0;
  // Milestones of higher levels than this don't count.
  virtual int32_t GetHighestMilestoneCreatureLevelAllowed() const = 0;
};

}  // namespace Zal
