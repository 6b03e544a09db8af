// The clerk deletes an account only after two confirmations in one conversation, and then nothing is left of it.
#include "backend/alliances/alliance.h"
#include "backend/command_fixture.h"
#include "backend/player/friendships.h"
#include "commands/support/support_messages.h"

namespace Backend {
namespace {

using namespace Zal;

class SupportTest : public CommandFixture {
 protected:
  SupportConversation_Response Write(const std::string& text, const std::string& answer = "",
                                     const std::string& topic = "") {
    WriteToSupport_Request request;
    request.Text = text;
    request.Answer = answer;
    request.Topic = topic;
    return Ask(request);
  }
  SupportConversation_Response Open() {
    GetSupportConversation_Request request;
    request.IsOpened = true;
    return Ask(request);
  }
  void AskForDeletion() {
    Write("Please delete it.", "", WriteToSupport_Request::DELETE_ACCOUNT);
    Write("Delete my account", SupportAnswers::DELETE_ACCOUNT);
  }
};

TEST_F(SupportTest, AnAccountGoesAfterTwoConfirmations) {
  const auto ben = Join("ben");
  const int64_t account = Player->Player->Id;
  int64_t alliance = 0;
  Look([&](Account& ann) {
    alliance = FoundAlliance(ann, {.Name = "Packs"}).Id;
    JoinAlliance(*ben->Player, *FindAlliance(*World, alliance), ben->Player->Id);
    const auto befriend = [](Account& one, const Account& other) {
      one.Get<Friendships>().Set(other.Id, Friendships::Status::Confirmed, 1, Friendships::Source::InGame);
    };
    befriend(ann, *ben->Player), befriend(*ben->Player, ann);
  });
  AskForDeletion();
  EXPECT_FALSE(Write("next").IsAccountDeleted);
  EXPECT_TRUE(Write("NEXT").IsAccountDeleted);
  EXPECT_FALSE(Player->Player) << "his session has ended";
  World->Act([&] {
    EXPECT_FALSE(World->FindAccount(account));
    EXPECT_FALSE(ben->Player->Get<Friendships>().Knows(account));
    const Alliance& left = *FindAlliance(*World, alliance);
    EXPECT_FALSE(left.Has(account));
    EXPECT_EQ(left.Leader(), ben->Player->Id);
    EXPECT_NE(LogInWith(*World, {Claim::VISITOR, "ann", "key"})->Id, account);
  });
}

TEST_F(SupportTest, AMessageThatComesAgainStandsThereOnce) {
  WriteToSupport_Request request;
  request.Text = "Where are my gems?";
  request.OperationUID = 7;
  const size_t count = Ask(request).Messages.size();
  Player = Join("ann");
  EXPECT_EQ(Ask(request).Messages.size(), count);
  EXPECT_EQ(Ask(GetSupportConversation_Request()).Messages.size(), count);
}

TEST_F(SupportTest, HalfADeletionIsForgotten) {
  EXPECT_FALSE(Write("NEXT").IsAccountDeleted);
  AskForDeletion();
  Write("I keep it", SupportAnswers::KEEP_ACCOUNT);
  EXPECT_FALSE(Write("NEXT").IsAccountDeleted);
  AskForDeletion();
  EXPECT_EQ(Open().Messages.back().Text, "IDS_SUPPORT_KEPT") << "nobody wants the word any more";
  EXPECT_FALSE(Write("NEXT").IsAccountDeleted);
  const size_t count = Open().Messages.size();
  EXPECT_EQ(Open().Messages.size(), count);
}

TEST_F(SupportTest, TheClerkAnswersLater) {
  Write("Where are my gems?");
  EXPECT_EQ(Ask(GetSupportConversation_Request()).UnreadCount, 0);
  World->Clock.Advance(Orvex::TimeSpan::FromHours(1));
  EXPECT_EQ(Ask(GetSupportConversation_Request()).UnreadCount, 1);
  Open();
  EXPECT_EQ(Ask(GetSupportConversation_Request()).UnreadCount, 0);

  // It may come while he is about something else, with which he goes on.
  Write("And my coins?");
  AskForDeletion();
  World->Clock.Advance(Orvex::TimeSpan::FromHours(1));
  GetSupportConversation_Request reading;
  reading.IsRead = true;
  EXPECT_EQ(Ask(reading).UnreadCount, 0);
  EXPECT_TRUE(Write("NEXT").IsAccountDeleted);
}

}  // namespace
}  // namespace Backend
