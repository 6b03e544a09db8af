// By which action the player came to a change of what he has, as the server reports it, and why he was given a bonus.
#pragma once
#include <optional>
#include <string>

#include "analytics/hub/properties.h"
#include "sdk/analytics/records/purchase_events.h"

namespace Zal {

struct ChangeAction {
  Kestova::Analytics::Action Action = Kestova::Analytics::Action::NoChange;
  std::optional<std::string> ReasonForBonus = {};
};

// No change, and an error in the log, for a reason that nobody knows.
ChangeAction ActionOf(const Properties& change);

}  // namespace Zal
