// Tells clients which live events there are.
#include "backend/framework/live_events.h"

#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/framework/world.h"
#include "base/values/units_of_time.h"

namespace Backend {

namespace {

// Far more than the game asks for. Nobody keeps the server busy with centuries.
constexpr int64_t LONGEST = 60 * Orvex::MS_PER_DAY;
constexpr int64_t LATEST = 4'102'444'800'000;  // in the year 2100

}  // namespace

const Area LIVE_EVENTS([](CommandTable& commands) {
  commands.Add<OrvexNet::GlimraEventFilterRequest>([](Session& session,
                                                      const OrvexNet::GlimraEventFilterRequest& request,
                                                      OrvexNet::GlimraEventFilterResponse& answer) {
    const int64_t from = request.DateStart;
    if (from < 0 || request.DateEnd < from || request.DateEnd > LATEST || request.DateEnd - from > LONGEST)
      throw BadRequest("No such time.");
    answer.Events = session.World->Data.Schedule().During(from, request.DateEnd);
    if (session.Player) session.Player->Did(LiveEventsAsked{from, request.DateEnd, answer.Events});
  });
});

}  // namespace Backend
