// Why a command changes what the player has, in the words of analytics (analytics/hub/tracking_words.h).
#pragma once
#include <string>

#include "backend/framework/session.h"

namespace Backend {

struct ChangeReason {
  std::string Context, SubContext;
  std::string Api;      // what made the change, as analytics know it: mostly the command
  std::string Product;  // what was bought, or the tournament that has ended
  std::string EconomicType;
};

ChangeReason ReasonOf(const std::string& commandId, const GameServerMap& request);
ChangeReason ReasonOfPayment(const std::string& productKey);

}  // namespace Backend
