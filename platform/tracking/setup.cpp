#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "commands/session/direct_tracking.h"
#include "core/setup/definitions.h"
#include "platform/tracking/achievement_mirror.h"
#include "platform/tracking/attribution_reports.h"
#include "platform/tracking/crash_reporter.h"
#include "platform/tracking/game_reports.h"
#include "platform/tracking/session_reports.h"
#include "session/framework/login_gates.h"

namespace Zal {

const Setup TRACKING([](Engine::World& world) {
  DefinePush<DirectTracking_Response>(world, [](const DirectTracking_Response&) {});
  DefineManager<CrashReporter>(world);
  DefineManager<SessionReports>(world);
  DefineManager<AttributionReports>(world);
  DefineManager<AchievementMirror>(world);
  DefineManager<GameReports>(world);
  world.Get<LoginGates>().AddIdentifiers = &AttributionReports::AddIdentifiers;
});

}  // namespace Zal
