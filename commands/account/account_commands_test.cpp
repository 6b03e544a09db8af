// What the answers about the player's account, his features, collectibles and mails change.
#include "commands/account/account_commands.h"

#include <gmock/gmock.h>

#include "commands/account/collectible_commands.h"
#include "commands/account/emote_deck.h"
#include "commands/account/unlock_commands.h"
#include "commands/framework/ask.h"
#include "commands/framework/fake_session.h"
#include "commands/mail/mail_commands.h"
#include "commands/roster/augmented_reality.h"
#include "core/setup/setup.h"
#include "data/manager/data_manager_fixture.h"
#include "data/records/features/unlockable_data.h"
#include "events/collection_events.h"
#include "events/player_events.h"
#include "events/reward_events.h"
#include "session/player/player_save.h"

namespace Zal {
namespace {

using OrvexNet::GameServerMap;

// Runs requests against a fake server: a test sends a request with a prepared answer and then
// looks at PlayerSave or at the events raised.
class AccountCommandsTest : public DataManagerFixture {
 protected:
  // Ok and Result are separate: with CommandResults::FAILED the answer still has Ok set, and only
  // its result tells of the refusal.
  template <class Response>
  static Ptr<Response> Accepted(const char* result = CommandResults::OK) {
    const auto response = New<Response>();
    response->Ok = true;
    response->Result = result;
    return response;
  }
  // The request must be under way before the server can answer it, hence the order. Nobody awaits
  // the task, so it is forgotten; the tests look at its effects instead. A null answer plays a
  // failure.
  template <class Request>
  void Send(const Ptr<typename Request::ResponseType>& answer) {
    Ask(Request()).Forget();
    _session.Server->Answer(answer);
  }

  // Returns the world it was given, so that the setups can run inside the initializer of _session,
  // before the session is constructed.
  static Engine::World& AfterSetups(Engine::World& world) {
    Setup::RunAll(world);
    return world;
  }

  // Declared before _listeners, so the listeners are gone before the session is destroyed.
  const FakeSession _session{AfterSetups(_world)};
  Engine::Listeners _listeners;
};

TEST_F(AccountCommandsTest, AnInvitationIsOverOnceItIsTaken) {
  PlayerSave::Instance().PlayerStatus->Level = 7;
  const auto answer = Accepted<PlayerTriedAR_Response>();
  answer->PlayerStatus = New<PlayerStatus>();
  // Only this flag is set in the answer's status. That the level stays 7 shows that the status
  // isn't taken over as a whole.
  answer->PlayerStatus->ReadARInvitation = true;
  Send<PlayerTriedAR_Request>(answer);
  EXPECT_TRUE(PlayerSave::Instance().PlayerStatus->ReadARInvitation);
  EXPECT_EQ(PlayerSave::Instance().PlayerStatus->Level, 7) << "the rest is as it was";
}

TEST_F(AccountCommandsTest, AFeatureOpensWhenTheServerSaysSince) {
  std::vector<Unlockable> opened;
  _listeners.Add(EventDelegate::UnlockedEvent, [&opened](Unlockable feature) { opened.push_back(feature); });
  // The id can be chosen, but the map inside always speaks of "Raid"; a time of 0 means that it is
  // still shut.
  const auto answer = [](const std::string& id, int64_t time) {
    const auto response = Accepted<SetUnlockable_Response>();
    response->UnlockableId = id;
    response->UnlockSave = {{"unlock", New<GameServerMap>(GameServerMap{{"Raid", time}})}};
    return response;
  };
  // Neither raises the event: the first has the time 0, and the second is about "Everything",
  // although its map holds a time for Raid.
  Send<SetUnlockable_Request>(answer("Raid", 0));
  Send<SetUnlockable_Request>(answer("Everything", 5));
  EXPECT_THAT(opened, testing::IsEmpty());
  // Sent twice but announced once: a feature that is already open raises no second event.
  for (int i = 0; i < 2; i++) Send<SetUnlockable_Request>(answer("Raid", 5));
  EXPECT_THAT(opened, testing::ElementsAre(Unlockable::Raid)) << "an earlier failure doesn't keep it shut";
  EXPECT_TRUE(PlayerSave::Instance().IsFeatureUnlocked("Raid"));

  Send<GetUnlockSave_Request>(Accepted<GetUnlockSave_Response>());
  EXPECT_TRUE(PlayerSave::Instance().IsFeatureUnlocked("Raid")) << "the answer holds no features";
  const auto save = Accepted<GetUnlockSave_Response>();
  // An empty "unlock" map differs from a missing one: the missing one left Raid open, while this
  // one replaces what was known and shuts it.
  save->UnlockSave = {{"unlock", New<GameServerMap>()}};
  Send<GetUnlockSave_Request>(save);
  EXPECT_FALSE(PlayerSave::Instance().IsFeatureUnlocked("Raid"));
}

TEST_F(AccountCommandsTest, ARefusedListOfCollectiblesChangesNothing) {
  // Both are emotes, but only "good_day" has a "tem". That makes it words, which is why the deck
  // later holds "hello" alone. They have to be shipped before LoadPackage reads them.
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
  // A reference, so the later checks see what the next answers do to the same object.
  const CollectibleSave& save = PlayerSave::Instance().CollectibleSave;
  EXPECT_TRUE(save.IsCollectibleOwned("hello"));
  EXPECT_THAT(PlayerSave::Instance().Get<EmoteDeck>().EmoteIdList, testing::ElementsAre("hello"))
      << "pictures join the deck, and words don't";
  // Neither this answer nor the next holds any collectibles. The refused one leaves the save
  // alone; the accepted one means that the player owns nothing, and clears it.
  Send<GetCollectiblesList_Request>(Accepted<GetCollectiblesList_Response>(CommandResults::FAILED));
  EXPECT_TRUE(save.IsCollectibleOwned("hello"));
  Send<GetCollectiblesList_Request>(Accepted<GetCollectiblesList_Response>());
  EXPECT_FALSE(save.IsCollectibleOwned("hello"));
}

TEST_F(AccountCommandsTest, WhoeverWaitsForMailsHearsOfAFailureToo) {
  std::vector<size_t> received;
  _listeners.Add(EventDelegate::MailReceived,
                 [&received](const auto& mails) { received.push_back(mails.size()); });
  int processed = 0;
  // Counts null responses only: !response adds 1 for a failure and 0 for an answer.
  _listeners.Add(EventDelegate::MailProcessed,
                 [&processed](const auto& response) { processed += !response; });
  const auto mails = Accepted<GetMail_Response>();
  mails->Messages = {New<OrvexNet::InGameMessage>()};
  Send<GetMail_Request>(mails);
  // Listeners hear of the failure as an empty list, which gives the 0 after the 1 for the single
  // mail.
  Send<GetMail_Request>(nullptr);
  Send<ProcessMail_Request>(nullptr);
  EXPECT_THAT(received, testing::ElementsAre(1, 0));
  EXPECT_EQ(processed, 1);

  // The test asks for no mails here: the success itself is expected to send the request, for up to
  // 100 of them.
  Send<FacebookConnect_Request>(Accepted<FacebookConnect_Response>());
  EXPECT_EQ(_session.Server->Latest<GetMail_Request>().NumMax, 100) << "the reward comes by mail";
}

}  // namespace
}  // namespace Zal
