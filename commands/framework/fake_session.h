// For tests: a session with the commands that the setups have defined, so that what is asked reaches a FakeGameServer:
//
//   const FakeSession session(_world);                      // PopupFixture has run the setups
//   const FakeSession session = FakeSession::AfterSetups(_world);   // other fixtures haven't
//   Tap("_claimButton");
//   EXPECT_EQ(session.Server->Latest<ClaimGift_Request>().Day, 3);
#pragma once
#include "commands/framework/define_command.h"
#include "commands/framework/fake_game_server.h"
#include "core/setup/setup.h"
#include "engine/scene/world.h"

namespace Zal {

class FakeSession {
 public:
  explicit FakeSession(Engine::World& world, Ptr<FakeGameServer> server = New<FakeGameServer>())
      : Server(std::move(server)),
        _commands(_services, world.Get<DefinedCommands>()),
        _checkedCommands(_services, world.Get<CheckedCommands>()) {}

  static FakeSession AfterSetups(Engine::World& world) {
    Setup::RunAll(world);
    return FakeSession(world);
  }

  const Ptr<FakeGameServer> Server;

 private:
  const CommandServices _services{.GameServer = Server,
                                  .GetServerTime = [] { return int64_t(77); },
                                  .CallAfterStartUp = [](const std::function<void()>& call) { call(); }};
  const DefinedCommandManager _commands,
      _checkedCommands;  // without asking whether the data is the present one
};

}  // namespace Zal
