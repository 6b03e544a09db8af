#include <gtest/gtest.h>

#include "commands/account/get_player_status.h"
#include "commands/account/get_resources.h"
#include "commands/framework/ask.h"
#include "commands/framework/fake_session.h"
#include "core/setup/setup.h"
#include "events/player_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"

namespace Zal {
namespace {

class ResourcesTest : public testing::Test {
 protected:
  ~ResourcesTest() override {
    PlayerSave::Destroy();
    ResourceManager::Destroy();
  }
  static Engine::World& AfterSetups(Engine::World& world) {
    Setup::RunAll(world);
    return world;
  }

  Engine::World _world;
  const FakeSession _session{AfterSetups(_world)};
  const Ptr<FakeGameServer> _server = _session.Server;
  Engine::Listeners _listeners;
};

TEST_F(ResourcesTest, ThePlayersStatusTellsHowFarHeCame) {
  std::pair<int32_t, int32_t> highest;
  _listeners.Add(EventDelegate::PlayerHighestTrophiesChangedEvent, [&highest](int32_t before, int32_t now) {
    highest = {before, now};
  });
  PlayerSave::Instance().PlayerStatus->HighestTrophies = 10;
  const auto response = New<GetPlayerStatus_Response>();
  response->PlayerStatus = New<PlayerStatus>();
  response->PlayerStatus->HighestTrophies = 30;
  response->Ok = true;
  Ask(GetPlayerStatus_Request()).Forget();
  _server->Answer(response);
  EXPECT_EQ(PlayerSave::Instance().PlayerStatus, response->PlayerStatus);
  EXPECT_EQ(highest, std::pair(10, 30));
  Ask(GetPlayerStatus_Request()).Forget();
  _server->Answer(New<GetPlayerStatus_Response>());
  EXPECT_EQ(PlayerSave::Instance().PlayerStatus->HighestTrophies, 30) << "a refusal changes nothing";
}

TEST_F(ResourcesTest, FetchedResourcesReplaceAllOthers) {
  TypeAmount darts, coins;
  darts.ResourceType = 5, darts.ResourceAmount = 3;
  coins.ResourceType = 2, coins.ResourceAmount = 100;
  ResourceManager::Instance().SetCurrencies({darts});
  int ended = 0;
  _listeners.Add(EventDelegate::ResourcesRetrieved, [&ended] { ended++; });

  const auto response = New<GetResources_Response>();
  response->Resources = {coins};
  for (const bool isAccepted : {false, true}) {
    Ask(GetResources_Request()).Forget();
    response->Ok = isAccepted;
    _server->Answer(response);
    EXPECT_EQ(ResourceManager::Instance().GetCurrencyAmount(5), isAccepted ? 0 : 3);
    EXPECT_EQ(ResourceManager::Instance().GetCurrencyAmount(2), isAccepted ? 100 : 0);
  }
  EXPECT_EQ(ended, 2);
}

}  // namespace
}  // namespace Zal
