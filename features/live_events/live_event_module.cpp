#include "features/live_events/live_event_module.h"

#include "events/start_up_events.h"
#include "features/live_events/brawl_event_manager.h"
#include "features/live_events/dummy_tournament_manager.h"
#include "features/live_events/map/point_of_interest_event_manager.h"
#include "features/live_events/radar_event_manager.h"
#include "session/startup/player_modules.h"
#include "session/startup/session_modules.h"

namespace Zal {

auto GlimraEventBootstrapModule::GetDependencies() const -> Modules {
  return {typeid(KillSwitchBootstrapModule), typeid(SavesBootstrapModule)};
}

void GlimraEventBootstrapModule::OnEnter() {
  ShowProgress("IDS_DOWNLOAD_MESSAGE14");
  After(GlimraEventManager::Instance().StartFetchEvents(),
        [this](const GlimraEventManager::Events& active) { OnEventsFetched(active); });
}

// What stands above this folder hears of the events by GlimraEventsFetched.
void GlimraEventBootstrapModule::OnEventsFetched(const GlimraEventManager::Events& active) {
  PointOfInterestEventManager::Instance().SetActivePointOfInterestEvents(active);
  DummyTournamentManager::Instance().SetupTournament();
  RadarEventManager::Instance().UpdateRadarSettingsEvent(active);
  BrawlEventManager::Instance().LoadBrawlFromGlimraEvents(active,
                                                          GlimraEventManager::Instance().GetFutureEvents());
  EventDelegate::FireGlimraEventsFetched();
  Done();
}

}  // namespace Zal
