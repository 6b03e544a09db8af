#include <gmock/gmock.h>

#include "backend/command_fixture.h"
#include "net/auth/go_to_same_server_messages.h"

namespace Backend {
namespace {

using namespace OrvexNet;

class SameServerTest : public CommandFixture {
 protected:
  template <class Message>
  Message LastPushed(const std::string& name) {
    Message message;
    SfcSerializer::InitializeObject(message, *Pushed[name].back().second);
    return message;
  }
};

TEST_F(SameServerTest, EverybodyHearsWhatAllHaveAnswered) {
  const auto bob = Join("bob"), cid = Join("cid");
  GtssRequestOut request;
  request.AccountIds = {bob->Player->Id, cid->Player->Id};
  request.State = "raid";
  const GtssRequestIn asked = Ask(request);
  EXPECT_EQ(LastPushed<GtssRequestForward>("bob").State, "raid");

  GtssResponseOut answer;
  answer.RequestMaker = Player->Player->Id;
  answer.Uuid = asked.Uuid;
  answer.State = "raid";
  answer.Answer = GtssResponseOut::YES;
  Ask(answer, bob);
  Ask(answer, bob);
  EXPECT_NE(Pushed["ann"].back().first, "c.jrf") << "one of them is still thinking";
  World->Clock.Advance(Orvex::TimeSpan::FromMinutes(1));
  const auto all = LastPushed<GtssResponseForward>("ann");
  EXPECT_EQ(all.Token, "") << "they are on one server already";
  ASSERT_EQ(all.Answers.size(), 2u);
  EXPECT_EQ(all.Answers[0].Answer, GtssResponseOut::YES);
  EXPECT_EQ(all.Answers[1].Answer, GtssResponseOut::NO) << "who says nothing declines";
}

}  // namespace
}  // namespace Backend
