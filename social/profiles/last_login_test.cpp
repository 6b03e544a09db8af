#include <gtest/gtest.h>

#include "commands/framework/command_results.h"
#include "commands/framework/fake_session.h"
#include "commands/social/profile_messages.h"
#include "events/line_events.h"
#include "social/profiles/last_login_provider.h"

namespace Zal {
namespace {

TEST(LastLoginTest, WhoHasPlayedWhileTheLineWasAwayIsKnownToHaveBeenThere) {
  Engine::World world;
  const FakeSession session = FakeSession::AfterSetups(world);
  const LastLoginProvider& logins = world.AddObject("Logins").Add<LastLoginProvider>();
  const auto tell = [&](int64_t time) {
    EXPECT_EQ(session.Server->Latest<GetLastLogin_Request>().AccountIds, std::vector<int64_t>{7});
    const auto answer = New<GetLastLogin_Response>();
    answer->Ok = true;
    answer->Result = CommandResults::OK;
    answer->LastLogins["7"] = time;
    session.Server->Answer(answer);
    world.Step();
  };
  LastLoginProvider::Request({7}).Forget();
  tell(1000);
  LastLoginProvider::Request({7}).Forget();
  EXPECT_EQ(session.Server->Sent.size(), 1u) << "once";
  EventDelegate::FireLineReturned();
  EXPECT_EQ(logins.GetLastLogin(7), 1000) << "until the server has answered";
  tell(2000);
  EXPECT_EQ(logins.GetLastLogin(7), 2000);
}

}  // namespace
}  // namespace Zal
