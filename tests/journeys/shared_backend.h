// For journeys of several players, or of one whose game ends while the server goes on: a backend of the test's own. Other
// players are processes of their own (tests/session/second_process.h), which play the same test:
//
//   if (const auto told = SecondProcess::Told()) return PlayAsOther(*told);
//   SecondProcess other(Words("other"));
#pragma once
#include "app/two_processes.h"
#include "backend/servers.h"
#include "tests/journeys/game_fixture.h"
#include "tests/session/second_process.h"

namespace Zal {

class SharedBackendFixture : public GameFixture {
 protected:
  using Told = std::vector<std::string>;

  void StartBackend(const Backend::Beginning& beginning) {
    Backend::Settings settings =
        BackendSettings(Engine::Directories::Below("assets", Engine::Folder(_home.PathOf("server"))));
    settings.NewPlayers = beginning;
    settings.BattlePace = 0;
    settings.Seed = 7;
    _backend = std::make_unique<Backend::Servers>(settings);
  }
  // What a player must be told to play here. His home has this name.
  Told Words(const std::string& name) const {
    return {_home.PathOf(name), "localhost:" + std::to_string(_backend->WebPort()),
            _backend->AuthorityFile()};
  }
  void StartGameAs(const Told& told) {
    _world.reset();
    _world = std::make_unique<Engine::World>();
    Options options;
    options.Home = told[0];
    options.Server = told[1];
    options.Trust = told[2];
    options.Frames = 1;
    Zal::StartGame(*_world, options);
  }

  std::unique_ptr<Backend::Servers> _backend;
};

}  // namespace Zal
