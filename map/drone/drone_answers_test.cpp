#include <gtest/gtest.h>

#include "commands/framework/ask.h"
#include "commands/framework/fake_session.h"
#include "commands/map/drone_scores.h"
#include "session/player/player_save.h"

namespace Zal {
namespace {

TEST(DroneAnswersTest, OfTwoLocksOnOnePlaceTheFirstCounts) {
  Engine::World world;
  const FakeSession session = FakeSession::AfterSetups(world);
  Ask(DroneGetSpawnLocationLockTime_Request()).Forget();
  const auto response = New<DroneGetSpawnLocationLockTime_Response>();
  response->Ok = true, response->Result = CommandResults::OK;
  response->SpawnLocation_LockTime = {{"bench", 10}, {"bench", 20}, {"", 30}};
  session.Server->Answer(response);
  EXPECT_EQ(PlayerSave::Instance().CollectedSpawnPoint,
            (std::unordered_map<std::string, int32_t>{{"bench", 10}}));
}

}  // namespace
}  // namespace Zal
