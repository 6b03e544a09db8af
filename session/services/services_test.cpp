#include <gmock/gmock.h>

#include "commands/framework/ask.h"
#include "commands/framework/fake_session.h"
#include "commands/session/new_session.h"
#include "engine/scene/world.h"
#include "events/start_up_events.h"
#include "session/player/player_save.h"
#include "session/services/kill_switch_manager.h"
#include "session/services/zal_rate_limiter.h"

namespace Zal {
namespace {

class RateLimiterTest : public testing::Test {
 protected:
  RateLimiterTest() { _limiter.Init(3, 6); }
  void CallAt(float time) {
    _world.Step(1, time - float(_world.Clock.Time()));
    _limiter.RateLimit([this] { _calls += "o"; }, [this](int64_t wait) { _calls += std::to_string(wait); });
    _calls += " ";
  }
  Engine::World _world;
  ZALRateLimiter& _limiter = _world.AddObject("Limiter").Add<ZALRateLimiter>();
  std::string _calls;
};

TEST_F(RateLimiterTest, TooManyCallsHaveToWaitForTheFirstOneToBeForgotten) {
  std::vector<float> waits;
  int resets = 0;
  _limiter.RateLimitReachedEvent.Add([&waits](float seconds) { waits.push_back(seconds); });
  _limiter.RateLimitResetEvent.Add([&resets] { resets++; });
  for (const float time : {10.1f, 11.1f, 12.1f, 13.1f, 14.1f}) CallAt(time);
  EXPECT_EQ(_calls, "o o o 15 14 ");
  EXPECT_THAT(waits, testing::ElementsAre(15));
  CallAt(29.2f);
  EXPECT_EQ(resets, 1);
  EXPECT_EQ(_calls, "o o o 15 14 o ") << "two of the others still count";
}

TEST(KillSwitchManagerTest, AFailedAnswerSwitchesNothing) {
  Engine::World world;
  world.AddObject("Switches").Add<KillSwitchManager>();
  int ready = 0;
  EventDelegate::KillSwitchReadyEvent.Add([&ready] { ready++; });
  const auto response = New<GetKillSwitch_Response>();
  response->Config.GenericDna = true;
  EventDelegate::FireKillSwitchReceivedEvent(nullptr);
  EventDelegate::FireKillSwitchReceivedEvent(response);
  EXPECT_FALSE(KillSwitchManager::Instance().GetConfig().GenericDna);
  response->Ok = true;
  EventDelegate::FireKillSwitchReceivedEvent(response);
  EXPECT_TRUE(KillSwitchManager::Instance().GetConfig().GenericDna);
  EXPECT_EQ(ready, 3);
}

TEST(PlaySessionsTest, ASessionIsCountedOnlyWhenTheServerAcceptsIt) {
  Engine::World world;
  const FakeSession session = FakeSession::AfterSetups(world);
  Engine::Listeners listeners;
  int accepted = 0;
  listeners.Add(EventDelegate::onNewSessionResponse, [&accepted] { accepted++; });
  for (const char* result : {"f", "o"}) {
    Ask(NewSession_Request()).Forget();
    const auto response = New<NewSession_Response>();
    response->Ok = true;
    response->Result = result;
    response->SessionCount = 12;
    session.Server->Answer(response);
  }
  EXPECT_EQ(accepted, 1);
  EXPECT_EQ(PlayerSave::Instance().SessionCount, 12);
}

}  // namespace
}  // namespace Zal
