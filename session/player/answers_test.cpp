// What the answers about the player's status, resources, collectibles and news change.
#include <gmock/gmock.h>

#include "commands/account/collectible_commands.h"
#include "commands/account/get_player_status.h"
#include "commands/account/get_resources.h"
#include "commands/framework/ask.h"
#include "commands/framework/fake_session.h"
#include "commands/news/news_commands.h"
#include "data/manager/data_manager_fixture.h"
#include "events/player_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"

namespace Zal {
namespace {

using OrvexNet::GameServerMap;
using testing::ElementsAre;

class AnswersTest : public DataManagerFixture {
 protected:
  template <class Response>
  static Ptr<Response> Accepted(const char* result = CommandResults::OK) {
    const auto response = New<Response>();
    response->Ok = true;
    response->Result = result;
    return response;
  }
  template <class Request>
  void Send(const Ptr<typename Request::ResponseType>& answer) {
    Ask(Request()).Forget();
    _session.Server->Answer(answer);
  }

  const FakeSession _session = FakeSession::AfterSetups(_world);
  Engine::Listeners _listeners;
};

TEST_F(AnswersTest, ThePlayersStatusTellsHowFarHeCame) {
  std::pair<int32_t, int32_t> highest;
  _listeners.Add(EventDelegate::PlayerHighestTrophiesChangedEvent,
                 [&highest](int32_t before, int32_t now) { highest = {before, now}; });
  PlayerSave::Instance().PlayerStatus->HighestTrophies = 10;
  const auto response = Accepted<GetPlayerStatus_Response>();
  response->PlayerStatus = New<PlayerStatus>();
  response->PlayerStatus->HighestTrophies = 30;
  Send<GetPlayerStatus_Request>(response);
  EXPECT_EQ(PlayerSave::Instance().PlayerStatus, response->PlayerStatus);
  EXPECT_EQ(highest, std::pair(10, 30));
  Send<GetPlayerStatus_Request>(New<GetPlayerStatus_Response>());
  EXPECT_EQ(PlayerSave::Instance().PlayerStatus->HighestTrophies, 30) << "a refusal changes nothing";
}

TEST_F(AnswersTest, FetchedResourcesReplaceAllOthers) {
  TypeAmount darts, coins;
  darts.ResourceType = 5;
  darts.ResourceAmount = 3;
  coins.ResourceType = 2;
  coins.ResourceAmount = 100;
  ResourceManager::Instance().SetCurrencies({darts});
  int ended = 0;
  _listeners.Add(EventDelegate::ResourcesRetrieved, [&ended] { ended++; });

  const auto response = New<GetResources_Response>();
  response->Resources = {coins};
  for (const bool isAccepted : {false, true}) {
    response->Ok = true;
    response->Result = isAccepted ? CommandResults::OK : CommandResults::UNKNOWN;
    Send<GetResources_Request>(response);
    EXPECT_EQ(ResourceManager::Instance().GetCurrencyAmount(5), isAccepted ? 0 : 3);
    EXPECT_EQ(ResourceManager::Instance().GetCurrencyAmount(2), isAccepted ? 100 : 0);
  }
  EXPECT_EQ(ended, 2);
}

TEST_F(AnswersTest, ARefusedListOfCollectiblesChangesNothing) {
  Ship("CollectibleData/hello", R"({"$type": "EmDa", "clid": "hello"})");
  Ship("CollectibleData/good_day", R"({"$type": "EmDa", "clid": "good_day", "tem": "t"})");
  LoadPackage();
  const auto told = [](const char* result) {
    const auto response = Accepted<GetCollectiblesList_Response>(result);
    for (const std::string id : {"hello", "good_day"})
      response->OwnedCollectibles.push_back(New<GameServerMap>(GameServerMap{{"clid", id}, {"clbt", "emt"}}));
    return response;
  };
  Send<GetCollectiblesList_Request>(told(CommandResults::OK));
  const CollectibleSave& save = PlayerSave::Instance().CollectibleSave;
  EXPECT_TRUE(save.IsCollectibleOwned("hello"));
  EXPECT_THAT(PlayerSave::Instance().Get<EmoteDeck>().EmoteIdList, ElementsAre("hello"))
      << "pictures join the deck, and words don't";
  Send<GetCollectiblesList_Request>(Accepted<GetCollectiblesList_Response>(CommandResults::FAILED));
  EXPECT_TRUE(save.IsCollectibleOwned("hello"));
  Send<GetCollectiblesList_Request>(Accepted<GetCollectiblesList_Response>());
  EXPECT_FALSE(save.IsCollectibleOwned("hello"));
}

// Newer data have none any more, or hide one.
TEST_F(AnswersTest, AnEmoteThatIsGoneLeavesItsPlaceInTheDeckToAnother) {
  for (const std::string id : {"hello", "good_bye"})
    Ship("CollectibleData/" + id, R"({"$type": "EmDa", "hfr": false, "clid": ")" + id + "\"}");
  Ship("CollectibleData/hidden", R"({"$type": "EmDa", "clid": "hidden"})");
  LoadPackage();
  const auto response = Accepted<GetEmoteDeck_Response>();
  response->EmoteDeck.EmoteIdList = {"good_bye", "gone", "hidden", "hello"};
  Send<GetEmoteDeck_Request>(response);
  EXPECT_THAT(PlayerSave::Instance().Get<EmoteDeck>().EmoteIdList, ElementsAre("good_bye", "hello"));
}

TEST_F(AnswersTest, TheServersListOfReadNewsReplacesTheOldOne) {
  PlayerSave::Instance().PlayerStatus->ReadEventList = {"old"};
  const auto read = [this](const char* result, std::vector<std::string> all) {
    const auto answer = Accepted<AddReadEvent_Response>(result);
    answer->EventIds = std::move(all);
    Send<AddReadEvent_Request>(answer);
    return PlayerSave::Instance().PlayerStatus->ReadEventList;
  };
  EXPECT_THAT(read(CommandResults::INPUT_INVALID, {"cup"}), ElementsAre("old"));
  EXPECT_THAT(read(CommandResults::OK, {}), ElementsAre("old"));
  EXPECT_THAT(read(CommandResults::OK, {"old", "cup"}), ElementsAre("old", "cup"));
}

}  // namespace
}  // namespace Zal
