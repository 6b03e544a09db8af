// The backend on this machine, against which the client plays: world.Get<LocalBackend>(). A world in which the game begins
// anew goes on with that of the last one. It can be switched to what may happen to a real one, also while the game runs.
#pragma once
#include <functional>
#include <memory>
#include <string_view>

#include "backend/servers.h"
#include "engine/scene/forward.h"
#include "net/runtime/configuration.h"
#include "net/transport/socket.h"

namespace Zal {

class LocalBackend {
 public:
  enum class State {
    Live,
    Offline,  // tells players to come back later
    Retired,  // turns this build away
    Stopped   // doesn't answer
  };
  // Throws ArgumentError for a name that isn't one of "live", "offline", "retired" and "stopped".
  static State StateOf(std::string_view name);
  // Has servers that start with these settings be live, offline or retired. It stops none.
  static void Set(State state, Backend::Settings& settings);

  // Starts it.
  explicit LocalBackend(Engine::World& world);
  void Switch(State state);
  // Starts it again, live, with other settings, or with more commands than the game's own.
  void Change(const std::function<void(Backend::Settings&)>& change);
  void AddCommands(std::function<void(Backend::CommandTable&)> add);
  // Starts it again, live, so that new players begin like this.
  void LetPlayersBegin(const Backend::Beginning& beginning);
  // None while it is stopped.
  Backend::Servers* Servers() const { return _servers.get(); }
  // With these a client finds and trusts it.
  Engine::Ptr<OrvexNet::ConfigurationOverrides> ClientSettings() const;

 private:
  // Whoever knows its address finds it there again, and nobody else meanwhile. That of the web services is known
  // beyond the end of the game, by what clients remember of them.
  const Engine::Ptr<OrvexNet::Socket> _gamePort = OrvexNet::Socket::KeepPortOnLoopback(), _webPort;
  Backend::Settings _settings;
  std::unique_ptr<Backend::Servers> _servers;
  std::string _rootUrl, _authorityFile;
};

}  // namespace Zal
