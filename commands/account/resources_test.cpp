#include <gtest/gtest.h>

#include "commands/account/get_player_status.h"
#include "commands/account/get_resources.h"
#include "commands/account/lab_interface_manager.h"
#include "commands/framework/fake_game_server.h"
#include "events/command_events.h"
#include "events/player_events.h"
#include "events/session_events.h"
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
  Ptr<FakeGameServer> _server = New<FakeGameServer>();
  LabInterfaceManager _manager{{.GameServer = _server, .GetServerTime = [] { return int64_t(77); }}};
  Engine::Listeners _listeners;
};

TEST_F(ResourcesTest, ThePlayersStatusIsAskedForAgainAfterALostConnection) {
  EventDelegate::OnExecuteDefaultCommand(CommandIds::GET_PLAYER_STATUS);
  EventDelegate::FireUserReconnected();
  EXPECT_EQ(_server->Sent.size(), 1u) << "nothing was lost";
  EventDelegate::FireUserDisconnected();
  EventDelegate::FireUserReconnected();
  EventDelegate::FireUserReconnected();
  EXPECT_EQ(_server->Sent.size(), 2u);

  std::pair<int32_t, int32_t> highest;
  _listeners.Add(EventDelegate::PlayerHighestTrophiesChangedEvent, [&highest](int32_t before, int32_t now) {
    highest = {before, now};
  });
  PlayerSave::Instance().PlayerStatus->HighestTrophies = 10;
  const auto response = New<GetPlayerStatus_Response>();
  response->PlayerStatus = New<PlayerStatus>();
  response->PlayerStatus->HighestTrophies = 30;
  response->Ok = true;
  _server->Answer(response);
  EXPECT_EQ(PlayerSave::Instance().PlayerStatus, response->PlayerStatus);
  EXPECT_EQ(highest, std::pair(10, 30));
  EventDelegate::FireUserDisconnected();
  EventDelegate::FireUserReconnected();
  EXPECT_EQ(_server->Sent.size(), 2u) << "the answer has arrived";

  EventDelegate::OnExecuteDefaultCommand(CommandIds::GET_PLAYER_STATUS);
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
    EventDelegate::OnExecuteDefaultCommand(CommandIds::GET_RESOURCES);
    response->Ok = isAccepted;
    _server->Answer(response);
    EXPECT_EQ(ResourceManager::Instance().GetCurrencyAmount(5), isAccepted ? 0 : 3);
    EXPECT_EQ(ResourceManager::Instance().GetCurrencyAmount(2), isAccepted ? 100 : 0);
  }
  EXPECT_EQ(ended, 2);
}

}  // namespace
}  // namespace Zal
