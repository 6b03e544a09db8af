#include "features/live_events/live_event_module.h"

#include "events/start_up_events.h"
#include "features/live_events/dummy_tournament_manager.h"
#include "features/live_events/glimra_event_manager.h"
#include "session/start_up/player_modules.h"
#include "session/start_up/session_modules.h"

namespace Zal {

auto GlimraEventBootstrapModule::GetDependencies() const -> Modules {
  return {typeid(KillSwitchBootstrapModule), typeid(SavesBootstrapModule)};
}

void GlimraEventBootstrapModule::OnEnter() {
  ShowProgress("IDS_DOWNLOAD_MESSAGE14");
  After(GlimraEventManager::Instance().StartFetchEvents(), [this](const GlimraEventManager::Events&) {
    DummyTournamentManager::Instance().SetupTournament();
    EventDelegate::FireGlimraEventsFetched();
    Done();
  });
}

}  // namespace Zal
