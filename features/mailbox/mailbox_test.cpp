#include <gmock/gmock.h>

#include "commands/account/account_commands.h"
#include "commands/framework/ask.h"
#include "commands/framework/fake_session.h"
#include "commands/mail/mail_commands.h"
#include "events/reward_events.h"

namespace Zal {
namespace {

TEST(MailboxTest, WhoeverWaitsForMailsHearsOfAFailureToo) {
  Engine::World world;
  const FakeSession session = FakeSession::AfterSetups(world);
  const auto send = [&session](auto request, const Ptr<SfcResponse>& answer) {
    Ask(request).Forget();
    session.Server->Answer(answer);
  };
  Engine::Listeners listeners;
  std::vector<size_t> received;
  listeners.Add(EventDelegate::MailReceived,
                [&received](const auto& mails) { received.push_back(mails.size()); });
  int processed = 0;
  listeners.Add(EventDelegate::MailProcessed, [&processed](const auto& response) { processed += !response; });
  const auto mails = New<GetMail_Response>();
  mails->Ok = true;
  mails->Result = CommandResults::OK;
  mails->Messages = {New<OrvexNet::InGameMessage>()};
  send(GetMail_Request(), mails);
  send(GetMail_Request(), nullptr);
  send(ProcessMail_Request(), nullptr);
  EXPECT_THAT(received, testing::ElementsAre(1, 0));
  EXPECT_EQ(processed, 1);

  const auto connected = New<FacebookConnect_Response>();
  connected->Ok = true;
  connected->Result = CommandResults::OK;
  send(FacebookConnect_Request(), connected);
  EXPECT_EQ(session.Server->Latest<GetMail_Request>().NumMax, 100) << "the reward comes by mail";
}

}  // namespace
}  // namespace Zal
