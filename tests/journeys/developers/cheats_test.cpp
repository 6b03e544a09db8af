// What developers may do, nobody else may, whatever client he has.
#include "backend/command_fixture.h"
#include "core/setup/setup.h"
#include "devtools/framework/cheat.h"
#include "net/protocol/message_registry.h"

namespace Zal {
namespace {

class CheatTest : public Backend::CommandFixture {};

TEST_F(CheatTest, APlayersServerRefusesEveryOne) {
  const DeveloperMode developer;
  Engine::World client;
  Setup::RunAll(client);
  const std::vector<std::string>& cheats = client.Get<DefinedCheats>().Ids;
  ASSERT_GT(cheats.size(), 20u);
  for (const std::string& id : cheats) {
    const auto request = OrvexNet::MessageRegistry::Instance().FindRequest(id)->New();
    const auto answer = Commands.Run(*Player, id, *OrvexNet::SfcSerializer::ToMap(*request));
    EXPECT_EQ(answer->Get<std::string>("r"), CommandResults::FEATURE_DISABLED) << id;
  }
}

}  // namespace
}  // namespace Zal
