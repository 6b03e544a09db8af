#include <gtest/gtest.h>

#include "commands/framework/fake_game_server.h"
#include "commands/map/drone_scores.h"
#include "commands/map/geo_interface_manager.h"
#include "commands/map/geo_parameters.h"
#include "events/command_events.h"
#include "events/map_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"

namespace Zal {
namespace {

class DroneCommandsTest : public testing::Test {
 protected:
  ~DroneCommandsTest() override {
    PlayerSave::Destroy();
    ResourceManager::Destroy();
  }
  static TypeAmount Amount(int64_t type, int64_t amount) {
    TypeAmount held;
    held.ResourceType = type, held.ResourceAmount = amount;
    return held;
  }
  template <class Response>
  static Ptr<Response> Accepted() {
    const auto response = New<Response>();
    response->Ok = true;
    response->Result = CommandResults::OK;
    return response;
  }

  Ptr<FakeGameServer> _server = New<FakeGameServer>();
  GeoInterfaceManager _manager{{.GameServer = _server, .GetServerTime = [] { return int64_t(77); }}};
  Engine::Listeners _listeners;
};

TEST_F(DroneCommandsTest, AStartNamesThePlaceAsTheServerReadsIt) {
  const auto spawn = New<SpawnLocationInfo>();
  spawn->TypeList = {"park", "", "cafe"};
  spawn->NumericId = ~uint64_t(0);
  spawn->DinoAgePercentage = 0.5f;
  spawn->OriginalEntry.Latitude = 52.5;
  spawn->Source = SpawnSource::Pheromone;
  const auto parameters = New<Parameters>();
  parameters->addParam(GeoInputCommandParameters::SPAWN_INFO, spawn);
  EventDelegate::OnExecuteCommand(CommandIds::DRONE_START, parameters);
  const auto& request = _server->Latest<DroneStart_Request>();
  EXPECT_EQ(request.Types, "park,,cafe");
  EXPECT_EQ(request.NumericId, -1);
  EXPECT_EQ(request.DinoAgePercentage, 5'000'000);
  EXPECT_EQ(request.Lat, "52.5");
  EXPECT_EQ(request.Source, "Pheromone");
}

TEST_F(DroneCommandsTest, DartsThatAreYetToBeTakenDontCount) {
  EventDelegate::OnExecuteDefaultCommand(CommandIds::DRONE_COMPLETED);
  const auto response = Accepted<DroneCompleted_Response>();
  response->Modified_Resources = {Amount(5, 40), Amount(2, 100)};
  response->TotalMissedResourceDarts = 3;
  response->CreatureId = "mossback";
  response->DroneHighScore = 12;
  _server->Answer(response);
  EXPECT_EQ(ResourceManager::Instance().GetCurrencyAmount(5), 37);
  EXPECT_EQ(ResourceManager::Instance().GetCurrencyAmount(2), 100);
  EXPECT_EQ(PlayerSave::Instance().Get<DroneScoreSave>().GetScoreForCreature("mossback"), 12);
}

TEST_F(DroneCommandsTest, RefusedStartsReloadTheMapOnce) {
  int reloads = 0;
  _listeners.Add(EventDelegate::ReloadMapEvent, [&reloads] { reloads++; });
  const auto event = New<DroneStartVerified_Response>();
  event->Result = CommandResults::OK;
  _server->Pushed().Raise(event);
  EXPECT_EQ(reloads, 0);
  event->Result = CommandResults::INPUT_INVALID;
  _server->Pushed().Raise(event);
  _server->Pushed().Raise(event);
  EXPECT_EQ(reloads, 1);
}

}  // namespace
}  // namespace Zal
