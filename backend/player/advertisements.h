// Advertisements. Nobody can prove that a player has watched one: the server takes his client's word, up to the limit of
// the day. Whoever gives something for one counts it first.
#pragma once
#include "backend/framework/account.h"
#include "backend/framework/refused.h"
#include "commands/store/advertisement_messages.h"

namespace Backend {

// Answers how many he has watched today for this purpose. Refuses the command where none are shown, and once he has
// watched all of the day there.
int64_t CountAdvertisement(Account& player, const std::string& placement, const std::string& purpose,
                           const char* refusal = CommandResults::DAILY_REQUEST_LIMIT);

// A deed: he has watched one so that he needn't wait so long. Who knows what he waits for shortens that, and says so.
struct WaitShortened {
  const std::string& Placement;
  const std::string& Purpose;
  Zal::UpdateAdLimit_Response& Answer;
  bool& IsKnown;
};

}  // namespace Backend
