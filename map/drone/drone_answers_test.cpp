#include "map/drone/drone_answers.h"

#include <gtest/gtest.h>

#include "commands/framework/ask.h"
#include "commands/framework/fake_session.h"
#include "commands/map/drone_messages.h"
#include "commands/map/drone_scores.h"
#include "events/map_events.h"
#include "features/rewards/reward_collect_controller.h"
#include "map/drone/drone_session.h"
#include "map/drone/interrupted_hunt.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"

namespace Zal {
namespace {

class DroneAnswersTest : public testing::Test {
 protected:
  template <class Response>
  static Ptr<Response> Accepted() {
    const auto response = New<Response>();
    response->Ok = true;
    response->Result = CommandResults::OK;
    return response;
  }

  Engine::World _world;
  const FakeSession _session = FakeSession::AfterSetups(_world);
};

TEST_F(DroneAnswersTest, OfTwoLocksOnOnePlaceTheFirstCounts) {
  Ask(DroneGetSpawnLocationLockTime_Request()).Forget();
  const auto response = Accepted<DroneGetSpawnLocationLockTime_Response>();
  response->SpawnLocation_LockTime = {{"bench", 10}, {"bench", 20}, {"", 30}};
  _session.Server->Answer(response);
  EXPECT_EQ(PlayerSave::Instance().CollectedSpawnPoint,
            (std::unordered_map<std::string, int32_t>{{"bench", 10}}));
}

TEST_F(DroneAnswersTest, AStartNamesThePlaceAsTheServerReadsIt) {
  SpawnLocationInfo spawn;
  spawn.TypeList = {"park", "", "cafe"};
  spawn.NumericId = ~uint64_t(0);
  spawn.DinoAgePercentage = 0.5f;
  spawn.OriginalEntry.Latitude = 52.5;
  spawn.Source = SpawnSource::Pheromone;
  const DroneStart_Request request = DroneStart_Request::For(spawn);
  EXPECT_EQ(request.Types, "park,,cafe");
  EXPECT_EQ(request.NumericId, -1);
  EXPECT_EQ(request.DinoAgePercentage, 5'000'000);
  EXPECT_EQ(request.Lat, "52.5");
  EXPECT_EQ(request.Source, "Pheromone");
}

TEST_F(DroneAnswersTest, DartsThatAreYetToBeTakenDontCount) {
  Ask(DroneCompleted_Request()).Forget();
  const auto response = Accepted<DroneCompleted_Response>();
  response->Modified_Resources = {{5, 40}, {2, 100}};
  response->TotalMissedResourceDarts = 3;
  response->CreatureId = "mossback";
  response->DroneHighScore = 12;
  _session.Server->Answer(response);
  EXPECT_EQ(ResourceManager::Instance().GetCurrencyAmount(5), 37);
  EXPECT_EQ(ResourceManager::Instance().GetCurrencyAmount(2), 100);
  EXPECT_EQ(PlayerSave::Instance().Get<DroneScoreSave>().GetScoreForCreature("mossback"), 12);
}

// Also when the game was closed during the hunt, and only the next start tells of it.
TEST_F(DroneAnswersTest, WhereACreatureWasCaughtNoneIsLeft) {
  DroneCompleted_Request won;
  won.SpawnLocation = "bench";
  won.LockTime = 10;
  Ask(won).Forget();
  const auto response = Accepted<DroneCompleted_Response>();
  response->SaveLockTime = true;
  _session.Server->Answer(response);
  EXPECT_EQ(PlayerSave::Instance().CollectedSpawnPoint,
            (std::unordered_map<std::string, int32_t>{{"bench", 10}}));
}

// The server would close the earlier one with the next.
TEST_F(DroneAnswersTest, AHuntWhoseReportHasFailedIsToldBeforeTheNextOneBegins) {
  _world.AddObject("Rewards").Add<RewardCollectController>();
  DroneCompleted_Request won;
  won.SpawnLocation = "bench";
  InterruptedHunt::Keep(won);
  InterruptedHunt::OnTold(nullptr);
  PlayDrone(New<DroneLaunch>()).Forget();
  EXPECT_EQ(_session.Server->Latest<DroneCompleted_Request>().SpawnLocation, "bench");
  _session.Server->Answer(Accepted<DroneCompleted_Response>());
  _world.Step(5, 0.1f);
  EXPECT_TRUE(_session.Server->Sent.back().As<DroneStart_Request>());
}

TEST_F(DroneAnswersTest, RefusedStartsReloadTheMapOnce) {
  int reloads = 0;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::ReloadMapEvent, [&reloads] { reloads++; });
  const auto event = New<DroneStartVerified_Response>();
  event->Result = CommandResults::OK;
  _session.Server->Pushed().Raise(event);
  EXPECT_EQ(reloads, 0);
  event->Result = CommandResults::INPUT_INVALID;
  event->AnswerConst = "eip";
  _session.Server->Pushed().Raise(event);
  _session.Server->Pushed().Raise(event);
  EXPECT_EQ(reloads, 1);
  EXPECT_EQ(_world.Get<LastDroneStart>().Answer, "ERROR_INVALID_POINT");
}

}  // namespace
}  // namespace Zal
