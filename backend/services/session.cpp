// What every client asks once it is logged in.
#include "backend/framework/area.h"
#include "backend/framework/service_table.h"

namespace Backend {

using Orvex::JsonValue;

const Area SESSION([](ServiceTable& services) {
  // Pauses after a call (ServiceTable::SetPause) last for seconds: there is nothing to tell after a login.
  services.Add("GET", "rateLimiterStateEntries", [](Account&, const ServiceTable::Call&) {
    return JsonValue::Object{{"collectionData", JsonValue::Array()}};
  });
  // Nobody is in the club yet.
  services.Add("GET", "vip",
               [](Account&, const ServiceTable::Call&) { return JsonValue::Object{{"isVip", false}}; });
  // Nobody is taken for a cheater.
  services.Add("GET", "cheater",
               [](Account&, const ServiceTable::Call&) { return JsonValue::Object{{"isCheater", false}}; });
});

}  // namespace Backend
