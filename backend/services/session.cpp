// What every client asks once it is logged in.
#include "backend/framework/area.h"
#include "backend/framework/service_table.h"

namespace Backend {

using Orvex::JsonValue;

const Area SESSION([](ServiceTable& services) {
  // No command is limited, so that there is nothing to list.
  services.Add("GET", "rateLimiterStateEntries", [](Account&, const ServiceTable::Call&) {
    return JsonValue::Object{{"collectionData", JsonValue::Array()}};
  });
  // Nobody is in the club yet.
  services.Add("GET", "vip", [](Account&, const ServiceTable::Call&) {
    return JsonValue::Object{{"isVip", false}};
  });
  // Nobody can cheat here: the server decides everything.
  services.Add("GET", "cheater", [](Account&, const ServiceTable::Call&) {
    return JsonValue::Object{{"isCheater", false}};
  });
});

}  // namespace Backend
