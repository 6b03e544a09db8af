#include "core/setup/setup.h"

#include "base/liveops/glimra_types.h"
#include "core/setup/definitions.h"
#include "data/records/events/creature_events.h"
#include "features/live_events/dummy_tournament_manager.h"
#include "features/live_events/map/point_of_interest_event_manager.h"
#include "session/player/game_answers.h"

namespace Zal {

namespace {

using Creatures = std::vector<Ptr<CreatureStaticData>>;

std::optional<Creatures> RequiredCreatures() {
  const auto event = LiveEvents<PostFTUERequiredDinosEvent>::Current();
  return event && event->IsDinoEventValid() ? std::optional(event->RequiredDinos()) : std::nullopt;
}

}  // namespace

const Setup LIVE_EVENTS([](Engine::World& world) {
  Orvex::GlimraTypes::Add<PointOfInterestEvent>("76760B2E-EA06-4756-A642-9E9448E5AA20");
  Orvex::GlimraTypes::Add<PointOfInterestEventV2>("B13E4DDB-CB37-4EDA-BA8C-70373A1B9F05");
  DefineManager<GlimraEventManager>(world);
  DefineManager<PointOfInterestEventManager>(world);
  DefineManager<DummyTournamentManager>(world);
  Answer<&RunningGame::RequiredCreaturesOfEvent>(&RequiredCreatures);
});

}  // namespace Zal
