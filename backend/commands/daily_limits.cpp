// How much players have used up today of what is limited by day.
#include "commands/map/daily_limits.h"

#include "backend/area.h"
#include "backend/command_table.h"
#include "backend/player/beginning.h"
#include "backend/player/daily_limits.h"

namespace Backend {

using namespace Zal;

namespace {

// Both requests read the limits through here, so they see the same record, taken at the time of
// the world's clock.
DailyLimitsSave Today(Session& session) {
  return DailyLimits::Of(*session.Player, session.World->Clock.Time());
}

}  // namespace

const Area DAILY_LIMITS([](CommandTable& commands) {
  commands.Add<GetDailyLimits_Request>(
      [](Session& session, const GetDailyLimits_Request&, GetDailyLimits_Response& answer) {
        answer.DailyLimitsSave = Today(session);
      });
  // The answer carries the whole save, just like GetDailyLimits, and not only the part about
  // brawls.
  commands.Add<GetBrawlDailyVictoryLimit_Request>(
      [](Session& session, const GetBrawlDailyVictoryLimit_Request&,
         GetBrawlDailyVictoryLimit_Response& answer) { answer.DailyLimitsSave = Today(session); });
});
// Dropping the record on a reset lets the new profile start without the old one's use.
const Area DAILY_LIMIT_DEEDS([](Deeds& deeds) {
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<DailyLimits>(); });
});

}  // namespace Backend
