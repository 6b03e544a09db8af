// Commands that the server can't answer: they cost themselves, and neither the session nor the account.
#include <gtest/gtest.h>

#include "engine/files/temporary_folder.h"
#include "net/protocol/sfc_critical_retry.h"
#include "tests/session/gifts.h"
#include "tests/session/line.h"

namespace Backend {
namespace {

using Engine::New;

struct FatalRequest : Zal::CriticalRequest<CountedResponse> {};
struct GarbledRequest : Zal::CriticalRequest<CountedResponse> {};
const OrvexNet::SfcCommand<FatalRequest> FATAL("test.fatal", {.Critical = OrvexNet::CriticalLevel::High});
const OrvexNet::SfcCommand<GarbledRequest> GARBLED("test.garbled",
                                                   {.Critical = OrvexNet::CriticalLevel::High});

class BadCommandTest : public testing::Test {
 protected:
  Settings ServerSettings() {
    Settings settings = SettingsWithGifts(Folder);
    settings.AddCommands = [this, addGifts = settings.AddCommands](CommandTable& commands) {
      addGifts(commands);
      commands.Add<FatalRequest>([this](Session&, const FatalRequest&, CountedResponse&) {
        Deaths++;
        Way.Cut();
        throw Engine::InvalidOperation("It takes the server down before it is done.");
      });
      commands.Add("test.garbled", [](Session&, const OrvexNet::GameServerMap&) {
        return OrvexNet::GameServerMap{{"n", "many"}};
      });
    };
    return settings;
  }

  std::atomic<int> Deaths = 0;
  const Engine::TemporaryFolder Home, Folder;
  const Servers Backend{ServerSettings()};
  Line Way{Backend.GamePort()};
};

TEST_F(BadCommandTest, OneThatWasSavedDoesntLockThePlayerOut) {
  {
    TestClient client(Home, {Backend, Way.Port()});
    ASSERT_EQ(client.LogIn(), "in");
    client.Get<OrvexNet::SfcCriticalRetry>()->Save(New<FatalRequest>());
    client.Get<OrvexNet::SfcCriticalRetry>()->Save(New<GiftRequest<0>>());
  }
  for (const int64_t gifts : {2, 3}) {
    TestClient client(Home, {Backend, Way.Port()});
    ASSERT_EQ(client.LogIn(), "in");
    EXPECT_EQ(Give(client, gifts), gifts);
  }
  EXPECT_EQ(Deaths, 4) << "as often as requests are sent at most";
}

TEST_F(BadCommandTest, OneWithAnUnreadableAnswerLeavesTheOthersAlone) {
  TestClient client(Home, {Backend, Way.Port()});
  ASSERT_EQ(client.LogIn(), "in");
  EXPECT_EQ(client.Send(New<GarbledRequest>()), nullptr);
  EXPECT_EQ(Give(client, 1), 1);
  TestClient next(Home, {Backend, Way.Port()});
  ASSERT_EQ(next.LogIn(), "in");
  EXPECT_EQ(Give(next, 2), 2);
}

}  // namespace
}  // namespace Backend
