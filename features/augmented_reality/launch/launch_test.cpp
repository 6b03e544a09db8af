#include <gtest/gtest.h>

#include "commands/framework/ask.h"
#include "commands/framework/fake_session.h"
#include "commands/roster/augmented_reality.h"
#include "features/augmented_reality/launch/va_vezerode_launch.h"
#include "session/player/player_save.h"

namespace Zal {
namespace {

TEST(LaunchTest, AnInvitationIsOverOnceItIsTaken) {
  Engine::World world;
  const FakeSession session = FakeSession::AfterSetups(world);
  PlayerSave::Instance().PlayerStatus->Level = 7;
  Ask(PlayerTriedAR_Request()).Forget();
  const auto answer = New<PlayerTriedAR_Response>();
  answer->Ok = true;
  answer->Result = CommandResults::OK;
  answer->PlayerStatus = New<PlayerStatus>();
  answer->PlayerStatus->ReadARInvitation = true;
  session.Server->Answer(answer);
  EXPECT_TRUE(PlayerSave::Instance().PlayerStatus->ReadARInvitation);
  EXPECT_EQ(PlayerSave::Instance().PlayerStatus->Level, 7) << "the rest is as it was";
}

TEST(LaunchTest, SomeDevicesCanOnlyWithALaterSystem) {
  const std::vector<ForcedUnsupportedDevice> rows{{"abc", 28}};
  const auto isRefused = [&rows](const char* model, int32_t level) {
    return VaVezerodeLaunch::IsForcedUnsupported(rows, {.Model = model, .SdkLevel = level});
  };
  EXPECT_TRUE(isRefused("XABC-1", 26));
  EXPECT_FALSE(isRefused("XABC-1", 28));
  EXPECT_FALSE(isRefused("Q-2", 26));
}

}  // namespace
}  // namespace Zal
