// Messages that the server repeats until they have arrived.
#include "commands/framework/command_ids.h"
#include "commands/session/loop_in_progress.h"
#include "commands/session/reliable_direct_message.h"
#include "engine/device/device.h"
#include "events/match_events.h"
#include "net/protocol/sfc_serializer.h"
#include "session/login/login_manager.h"
#include "tests/journeys/fixtures/game_fixture.h"

namespace Zal {
namespace {

class DirectMessagesTest : public GameFixture {
 protected:
  void Push(int64_t id, const std::string& command) {
    HaveLoopInProgressReceived_Response content;
    content.Result = CommandResults::NO_LOOP_IN_PROGRESS;
    const auto message = New<ReliableDirectMessageData>();
    message->Id = id;
    message->Key = command;
    message->Message = MapOf(content);
    Backend().Servers()->Push(LoginManager::Instance().AccountId(), message);
  }
  static Ptr<OrvexNet::GameServerMap> MapOf(const Engine::Object& content) {
    return OrvexNet::SfcSerializer::ToMap(content);
  }
};

TEST_F(DirectMessagesTest, AMessageIsHandledOnceHoweverOftenItComes) {
  StartGame(Player::IsAbsent);
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  // The client has looked for its settings before they were there, and does so again now.
  _world->Step(10);
  int handled = 0;
  EventDelegate::MatchResumed.Add([&](bool, const Ptr<MatchUpdate_MatchEnded>&, bool) { handled++; });

  Push(7, "j.unknown");
  Push(8, CommandIds::HAVE_LOOP_IN_PROGRESS_RECEIVED);
  Push(8, CommandIds::HAVE_LOOP_IN_PROGRESS_RECEIVED);
  Push(9, CommandIds::HAVE_LOOP_IN_PROGRESS_RECEIVED);
  EXPECT_TRUE(RunUntil([&] { return handled >= 2; }));
  EXPECT_EQ(handled, 2);

  // Once the server has the confirmation, the id is free again.
  EXPECT_TRUE(RunUntil([&] {
    Push(8, CommandIds::HAVE_LOOP_IN_PROGRESS_RECEIVED);
    return handled >= 3;
  }));
}

}  // namespace
}  // namespace Zal
