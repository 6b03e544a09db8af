#include <gmock/gmock.h>

#include "commands/account/account_commands.h"
#include "commands/framework/ask.h"
#include "commands/framework/fake_session.h"
#include "commands/mail/mail_commands.h"
#include "events/reward_events.h"
#include "features/mailbox/mail_request_manager.h"
#include "features/mailbox/mailbox_controller.h"
#include "session/services/facebook_connectivity_manager.h"
#include "session/time/time_util.h"
#include "ui/shell/ui_manager.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/toaster.h"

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

std::vector<Ptr<OrvexNet::InGameMessage>> Letters(const std::vector<int64_t>& ids) {
  std::vector<Ptr<OrvexNet::InGameMessage>> letters;
  for (const int64_t id : ids) {
    letters.push_back(New<OrvexNet::InGameMessage>());
    letters.back()->MsgId = id;
    letters.back()->Status = "ur";
    letters.back()->DatePosted = 1;
    letters.back()->DateExpires = std::numeric_limits<int64_t>::max();
    letters.back()->Content["type"] = static_cast<int32_t>(MailboxItemType::NoAction);
  }
  return letters;
}

TEST(MailboxTest, ALetterThatIsGoneHasNoBadgeAnyMore) {
  Engine::World world;
  const FakeSession session = FakeSession::AfterSetups(world);
  world.AddObject("Links").Add<FacebookConnectivityManager>();
  world.AddObject("Mailbox").Add<MailboxController>();
  const auto badges = [] { return CallToActionHelper::GetUnreadCount(CallToActionId::MessageCenter); };
  MailboxController::Instance().RefreshMailBox(Letters({7, 8, 9}));
  const int32_t before = badges();
  MailboxController::Instance().RefreshMailBox(Letters({8}));
  EXPECT_EQ(badges(), before - 2);

  for (const Ptr<MailboxItemData>& letter : MailboxController::Instance().MailboxItemList())
    letter->ExpireDate = TimeUtil::GetCurrentTime();
  world.Step();
  EXPECT_EQ(badges(), before - 3) << "its time is over, and only what the game itself offers stays";
}

TEST(MailboxTest, ABrokenLineTakesNoLettersAway) {
  Engine::World world;
  const FakeSession session = FakeSession::AfterSetups(world);
  world.AddObject("Links").Add<FacebookConnectivityManager>();
  const MailboxController& mailbox = world.AddObject("Mailbox").Add<MailboxController>();
  const auto letters = New<GetMail_Response>();
  letters->Ok = true;
  letters->Messages = Letters({7});
  for (const Ptr<SfcResponse>& answer : {Ptr<SfcResponse>(letters), Ptr<SfcResponse>()}) {
    Ask(GetMail_Request()).Forget();
    session.Server->Answer(answer);
    EXPECT_EQ(mailbox.MailboxItemList().size(), 1u);
  }
}

TEST(MailboxTest, WhoCollectsTooLateReadsSo) {
  Engine::World world;
  const FakeSession session = FakeSession::AfterSetups(world);
  world.AddObject("Interface").Add<UIManager>();
  world.AddObject("Toasters").Add<ToasterNotificationCenter>();
  auto& mailbox = world.AddObject("Mailbox").Add<MailboxController>();
  world.AddObject("Mails").Add<MailRequestManager>();
  // One whose answer was lost has been paid, and has time left.
  for (const bool isLate : {false, true}) {
    const auto mail = New<MailboxItemData>();
    mail->ExpireDate = TimeUtil::GetCurrentTime() + (isLate ? -1 : TimeUtil::DayInMs);
    bool isGone = false;
    mailbox.Process(mail, [&isGone](const auto& answer) { isGone = bool(answer); });
    const auto answer = New<ProcessMail_Response>();
    answer->Ok = true;
    answer->Result = CommandResults::DOES_NOT_EXIST;
    session.Server->Answer(answer);
    world.Step();
    EXPECT_TRUE(isGone);
    EXPECT_EQ(bool(world.Find<ToasterNotification>()), isLate);
  }
}

}  // namespace
}  // namespace Zal
