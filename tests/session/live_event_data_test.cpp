// The live events of the sample data, as the client reads them: those of the next three weeks, and the kinds of
// a whole year.
#include "backend/command_fixture.h"
#include "backend/framework/live_events.h"
#include "base/liveops/glimra_types.h"
#include "base/values/units_of_time.h"
#include "commands/live_events/point_of_interest_event.h"
#include "commands/tournaments/tournament_events.h"
#include "core/setup/setup.h"
#include "data/records/events/creature_events.h"
#include "data/records/events/expedition_drone_event.h"
#include "engine/scene/world.h"
#include "features/news/news_events.h"
#include "net/protocol/session_json.h"

namespace Backend {
namespace {

using namespace Zal;

class LiveEventDataTest : public CommandFixture {};

TEST_F(LiveEventDataTest, AClientCanReadThoseOfTheNextWeeks) {
  Engine::World world;
  Setup::RunAll(world);
  Look([&](Account& player) {
    const int64_t now = player.World.Clock.Time();
    for (const auto& scheduled : player.World.Data.Schedule().During(now, now + 3 * Orvex::MS_PER_WEEK)) {
      const auto type = Orvex::Guid::Parse(scheduled.Type);
      const auto event = Orvex::GlimraHelper::CreateEvent(
          type.value_or(Orvex::Guid()), scheduled.Name,
          OrvexNet::ToJson(Engine::New<OrvexNet::GameServerMap>(scheduled.Data)));
      ASSERT_TRUE(event) << scheduled.Name;
      EXPECT_EQ(event->Validate(), "") << scheduled.Name;
      if (const auto place = event.As<IPointOfInterestEvent>())
        EXPECT_TRUE(place->IsValid()) << scheduled.Name;
      if (const auto drones = event.As<ExpeditionDroneEvent>())
        EXPECT_TRUE(drones->IsValid(scheduled.Name)) << scheduled.Name;
      if (const auto costs = event.As<CreatureCostReductionEvent>())
        EXPECT_TRUE(costs->IsCreatureCostReductionEventValid()) << scheduled.Name;
      if (const auto news = event.As<CreatureNewlyAddedToTrackerEvent>()) {
        for (const auto& species : news->NewCreaturesList) EXPECT_TRUE(species.Get()) << species.Guid;
      }
    }
  });
}

// Games leave out what they don't know, and say so only in their logs.
TEST_F(LiveEventDataTest, TheKindsOfAWholeYearAreKnown) {
  Engine::World world;
  Setup::RunAll(world);
  Look([](Account& player) {
    const int64_t now = player.World.Clock.Time();
    for (const auto& scheduled : player.World.Data.Schedule().During(now, now + 53 * Orvex::MS_PER_WEEK)) {
      const auto type = Orvex::Guid::Parse(scheduled.Type);
      EXPECT_TRUE(type && Orvex::GlimraTypes::Find(*type)) << scheduled.TrackingId << ": " << scheduled.Type;
    }
  });
}

}  // namespace
}  // namespace Backend
