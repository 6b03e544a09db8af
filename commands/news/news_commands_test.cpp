#include "commands/news/news_commands.h"

#include <gmock/gmock.h>

#include "commands/framework/ask.h"
#include "commands/framework/fake_session.h"
#include "core/setup/setup.h"
#include "session/player/player_save.h"

namespace Zal {
namespace {

using testing::ElementsAre;

TEST(NewsCommandsTest, TheServersListOfReadNewsReplacesTheOldOne) {
  Engine::World world;
  Setup::RunAll(world);
  const FakeSession session(world);
  PlayerSave::Instance().PlayerStatus->ReadEventList = {"old"};
  const auto read = [&](const std::string& result, std::vector<std::string> all) {
    Ask(AddReadEvent_Request()).Forget();
    const auto answer = New<AddReadEvent_Response>();
    answer->Ok = true, answer->Result = result;
    answer->EventIds = std::move(all);
    session.Server->Answer(answer);
    return PlayerSave::Instance().PlayerStatus->ReadEventList;
  };
  EXPECT_THAT(read(CommandResults::INPUT_INVALID, {"cup"}), ElementsAre("old"));
  EXPECT_THAT(read(CommandResults::OK, {}), ElementsAre("old"));
  EXPECT_THAT(read(CommandResults::OK, {"old", "cup"}), ElementsAre("old", "cup"));
}

}  // namespace
}  // namespace Zal
