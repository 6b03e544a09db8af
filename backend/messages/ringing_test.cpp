// What players want of one another waits until they are there to hear it.
#include <gmock/gmock.h>

#include "backend/command_fixture.h"
#include "backend/framework/outbox.h"
#include "backend/messages/reliable_messages.h"
#include "commands/session/reliable_direct_message.h"
#include "commands/social/friend_messages.h"

namespace Backend {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Rings for one account and listens as its game would. The account is held in a field of its own,
// because the tests end the session in Player and put a new one there.
class RingingTest : public CommandFixture {
 protected:
  // The text is both the sender's id and the text of the notice. Different texts therefore make
  // different news, equal ones the same news, and Hear can tell them by the notice.
  void Ring(const std::string& text, const std::string& about = "") {
    _ann->Act([&] {
      Zal::FriendRequestReceived news;
      news.AccountIdSender = text;
      Backend::Ring(*_ann, Zal::SocialNotification::Of(news), {"", text}, {about});
    });
  }
  // What his game is told when it asks, after it has confirmed what it was told before.
  std::vector<std::string> Hear() {
    Zal::ReliableDirectMessageRequest request;
    // Takes the ids of the last answer and leaves the list empty for those of this one.
    request.Acknowledged = std::exchange(_heard, {});
    std::vector<std::string> texts;
    for (const auto& message : Ask(request).Messages) {
      _heard.push_back(message->Id);
      Zal::SocialNotification news;
      OrvexNet::SfcSerializer::InitializeObject(news, *message->Message);
      texts.push_back(news.Notice.TextKey + (news.HasWaited ? " later" : ""));
    }
    return texts;
  }

  const Engine::Ptr<Account> _ann = Player->Player;
  std::vector<int64_t> _heard;
};

TEST_F(RingingTest, NewsWaitForWhoIsAwayAndAreToldOnce) {
  Ring("at once");
  EXPECT_THAT(Hear(), ElementsAre("at once"));
  Player->End();
  Ring("a friend");
  // Equal to the one before, so it is told once.
  Ring("a friend");
  Ring("a raid", "lobby");
  Ring("another raid", "other lobby");
  // 30 hours are well within the three days that news may wait.
  World->Clock.Advance(Orvex::TimeSpan::FromHours(30));
  _ann->Act([this] { StopRinging(*_ann, "lobby"); });
  Player = Join("ann");
  EXPECT_THAT(Hear(), ElementsAre("a friend later", "another raid later"));
  EXPECT_THAT(Hear(), IsEmpty());

  Player->End();
  Ring("an old story");
  // A day more than news may wait, so they are dropped when the game asks.
  World->Clock.Advance(Orvex::TimeSpan::FromDays(4));
  Player = Join("ann");
  EXPECT_THAT(Hear(), IsEmpty());
}

TEST_F(RingingTest, WhatIsPushedIsRepeatedUntilItIsOfNoUse) {
  const auto say = [this](const std::string& text, const Delivery& delivery = {}) {
    _ann->Act([&] {
      Zal::SocialNotification news;
      news.Notice.TextKey = text;
      Push(*_ann, news, delivery);
    });
  };
  say("a line breaks");
  say("a vote", {.About = "vote"});
  // Takes the place of "a vote", which is about the same.
  say("its end", {.About = "vote"});
  // Lasts 10 seconds, and the clock moves on by 20 before the game asks.
  say("a countdown", {.For = Orvex::TimeSpan::FromSeconds(10)});
  // What was pushed in an act that fails isn't told: the empty notification is missing below.
  EXPECT_THROW(_ann->Act([&] {
    _ann->Push(Zal::SocialNotification());
    throw BadRequest("It failed.");
  }),
               BadRequest);
  World->Clock.Advance(Orvex::TimeSpan::FromSeconds(20));
  EXPECT_THAT(Hear(), ElementsAre("a line breaks", "its end"));
  EXPECT_THAT(Hear(), IsEmpty());
}

}  // namespace
}  // namespace Backend
