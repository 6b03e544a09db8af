#include "app/local_backend.h"

#include "app/two_processes.h"
#include "base/liveops/glimra_types.h"
#include "data/records/tokens.h"
#include "engine/core/log.h"
#include "engine/files/directories.h"
#include "engine/files/preferences.h"
#include "engine/scene/world.h"

namespace Zal {

namespace {

Engine::Ptr<OrvexNet::Socket> KeepWebPort(Engine::Preferences& preferences) {
  constexpr const char* KEY = "LocalBackend.WebPort";
  const auto port = OrvexNet::Socket::KeepPortOnLoopback(uint16_t(preferences.GetInteger(KEY)));
  preferences.SetInteger(KEY, port->Port());
  return port;
}

// A server does without the classes of news and the like. The game has to know those of all live events.
void CheckLiveEvents(const Engine::Folder& package) {
  RegisterAllRecords();  // most of these classes are records
  for (const std::string& path : package.List("live_events")) {
    Orvex::JsonValue event;
    try {
      event = Orvex::JsonValue::Parse(package.Read(path));
    } catch (const Engine::FormatError&) {
      continue;  // the server has told it, and goes without this event
    }
    const Orvex::JsonValue* const type = event.Find("type");
    const auto guid = Orvex::Guid::Parse(type && type->As<std::string>() ? *type->As<std::string>() : "");
    if (!guid || !Orvex::GlimraTypes::Find(*guid))
      Engine::LogMistake("Backend", "No class has the type of " + path + ".");
  }
}

}  // namespace

LocalBackend::State LocalBackend::StateOf(std::string_view name) {
  static constexpr std::pair<std::string_view, State> NAMES[] = {{"live", State::Live},
                                                                 {"offline", State::Offline},
                                                                 {"retired", State::Retired},
                                                                 {"stopped", State::Stopped}};
  for (const auto& [known, state] : NAMES) {
    if (known == name) return state;
  }
  throw Engine::ArgumentError("The backend is live, offline, retired or stopped.");
}

LocalBackend::LocalBackend(Engine::World& world)
    : _webPort(KeepWebPort(world.Get<Engine::Preferences>())),
      _settings(BackendSettings(world.Get<Engine::Directories>())) {
  _settings.GamePort = _gamePort->Port();
  _settings.WebPort = _webPort->Port();
  Switch(State::Live);
  _rootUrl = _servers->RootUrl();
  _authorityFile = _servers->AuthorityFile();
  CheckLiveEvents(_settings.Package);
}

void LocalBackend::Set(State state, Backend::Settings& settings) {
  settings.IsOnline = state != State::Offline;
  settings.State = state == State::Retired ? "RETIRED" : "LIVE";
}

void LocalBackend::Switch(State state) {
  _servers = nullptr;
  Set(state, _settings);
  if (state != State::Stopped) _servers = std::make_unique<Backend::Servers>(_settings);
}

void LocalBackend::Change(const std::function<void(Backend::Settings&)>& change) {
  change(_settings);
  Switch(State::Live);
}

void LocalBackend::LetPlayersBegin(const Backend::Beginning& beginning) {
  Change([&](Backend::Settings& settings) { settings.NewPlayers = beginning; });
}

void LocalBackend::AddCommands(std::function<void(Backend::CommandTable&)> add) {
  Change([&](Backend::Settings& settings) { settings.AddCommands = std::move(add); });
}

Engine::Ptr<OrvexNet::ConfigurationOverrides> LocalBackend::ClientSettings() const {
  const auto overrides = Engine::New<OrvexNet::ConfigurationOverrides>();
  overrides->Values = {{"RootUrl", _rootUrl},
                       {"TrustedAuthoritiesFile", _authorityFile},
                       // Without this backend, the client takes itself for offline.
                       {"ConnectivityCheckHost", "fenrix.invalid"},
                       {"GameServerUrl", nullptr},
                       {"GameServerPort", nullptr}};
  return overrides;
}

}  // namespace Zal
