#include "backend/framework/login.h"

#include "backend/framework/account.h"
#include "base/values/units_of_time.h"

namespace Backend {

void Login::Describe(Engine::Fields& fields) {
  fields("visitor", VisitorName, Engine::Optional{});
  fields("secret", VisitorSecretDigest, Engine::Optional{});
  fields("sessions", SessionCount);
  fields("login", LastLogin);
  fields("before", LoginBefore, Engine::Optional{});
  fields("device", LastDevice);
  fields("language", Language, Engine::Optional{});
  fields("birth", BirthDate, Engine::Optional{});
  fields("analytics", AnalyticsSession, Engine::Optional{});
  fields("attribution", AttributionId, Engine::Optional{});
}

bool IsChild(const Account& player) {
  constexpr double LEGAL_AGE = 13 * 365.25;  // in days
  const Login* const login = player.World.States.Find<Login>(std::to_string(player.Id));
  if (!login || !login->BirthDate) return false;
  return double(player.World.Clock.Time() - *login->BirthDate) / Orvex::MS_PER_DAY < LEGAL_AGE;
}

}  // namespace Backend
