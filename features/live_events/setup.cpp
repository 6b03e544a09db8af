#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "data/records/events/brawl_event.h"
#include "data/records/events/creature_events.h"
#include "events/battle_tab_events.h"
#include "features/live_events/dummy_tournament_manager.h"
#include "features/live_events/event_renewal.h"
#include "features/live_events/glimra_event_manager.h"
#include "features/live_events/leaderboard_module.h"
#include "features/live_events/live_event_module.h"
#include "features/live_events/live_events.h"
#include "session/player/game_answers.h"
#include "session/start_up/bootstrap_modules.h"

namespace Zal {

namespace {

using Creatures = std::vector<Ptr<CreatureStaticData>>;

class BrawlNews : public Engine::Component {
  void OnCreated() override {
    const auto tell = &EventDelegate::FireBrawlEventChanged;
    LiveEvents<BrawlEvent>::FollowStartAndEnd(_listeners, tell, tell);
  }
};

std::optional<Creatures> RequiredCreatures() {
  for (const auto& event : LiveEvents<PostFTUERequiredDinosEvent>::Running()) {
    if (event->IsDinoEventValid()) return event->RequiredDinos();
  }
  return std::nullopt;
}

}  // namespace

const Setup LIVE_EVENTS([](Engine::World& world) {
  DefineManager<GlimraEventManager>(world);
  DefineManager<EventRenewal>(world);
  DefineStartUpModule<GlimraEventBootstrapModule>(world);
  DefineStartUpModule<LeaderboardBootstrapModule>(world);
  DefineManager<DummyTournamentManager>(world);
  DefineManager<BrawlNews>(world);
  Answer<&RunningGame::RequiredCreaturesOfEvent>(&RequiredCreatures);
});

}  // namespace Zal
