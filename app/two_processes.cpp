#include "app/two_processes.h"

#include <csignal>
#include <cstdio>
#include <filesystem>

#include "app/local_backend.h"
#include "app/log_file.h"
#include "backend/package_check.h"
#include "base/values/text.h"
#include "core/developers/debug_options.h"
#include "engine/files/file.h"
#include "net/protocol/network_behavior.h"
#include "net/transport/socket.h"
#include "net/webservices/outside_services_protocol.h"

namespace Zal {

namespace {

// Always the same, so that clients find it again after a restart.
constexpr uint16_t GAME_PORT = 7443, PRESENCE_PORT = 7444, CHAT_PORT = 7445, MATCHMAKING_PORT = 7446,
                   WEB_PORT = 9443;

Backend::Servers StartServers(const Backend::Settings& settings) {
  try {
    return Backend::Servers(settings);
  } catch (const OrvexNet::SocketError& error) {
    if (error.Code != OrvexNet::SocketErrorCode::AddressAlreadyInUse) throw;
    throw Engine::Error("Another server of the game is running on this machine. End it first. (" +
                        std::string(error.what()) + ")");
  }
}

}  // namespace

Engine::Directories DirectoriesFor(const Options& options) {
  if (!options.Home.empty()) return Engine::Directories::Below("assets", Engine::Folder(options.Home));
  if (options.Scenario) return {};  // it begins anew each time
  // His own game goes on in a window only: without one, nobody is there whom its tutorial could teach.
  if (!options.Player && options.HasWindow()) return Engine::Directories::OfThisUser("assets", "fenrix");
  const Backend::Beginning player = options.Player.value_or(Backend::Beginning());
  std::string name = "fenrix-level-" + std::to_string(player.Level);
  if (player.Fortune == Backend::Fortune::Rich) name += "-rich";
  return Engine::Directories::OfThisUser("assets", name);
}

Backend::Settings BackendSettings(const Engine::Directories& directories) {
  const Orvex::JsonValue document =
      Orvex::JsonValue::Parse(directories.Package.Read("configuration/Configuration_Linux.json"));
  const auto* const members = document.As<Orvex::JsonValue::Object>();
  if (!members) throw Engine::FormatError("The configuration document is no JSON object.");
  const OrvexNet::Configuration configuration(*members);

  Backend::Settings settings{Engine::Folder(directories.Persistent.PathOf("backend")), directories.Package};
  settings.IsForDevelopers = DebugOptions::IsCheatEnabled();
  settings.Content = Engine::Folder(directories.Package.PathOf("content"));
  settings.RequestHashWord =
      configuration.GetObjectOrDefault<OrvexNet::SfcProtocolConfiguration>().RequestHashWord;
  settings.RequestSigningWord =
      configuration.GetObjectOrDefault<OrvexNet::WebServicesConfiguration>().RequestSigningWord;
  return settings;
}

int RunBackendAlone(const Options& options) {
  // Held back before the backend's threads begin, so that none of them is ended by it.
  sigset_t interruptions;
  sigemptyset(&interruptions);
  for (const int signal : {SIGINT, SIGTERM}) sigaddset(&interruptions, signal);
  pthread_sigmask(SIG_BLOCK, &interruptions, nullptr);

  const Engine::Directories folders = DirectoriesFor(options);
  const LogFile log(folders.Persistent);
  Backend::Settings settings = BackendSettings(folders);
  settings.GamePort = GAME_PORT;
  settings.WebPort = WEB_PORT;
  settings.PresencePort = PRESENCE_PORT;
  settings.ChatPort = CHAT_PORT;
  settings.MatchmakingPort = MATCHMAKING_PORT;
  settings.Country = options.Country;
  settings.WebOrder = options.WebOrder;
  const auto state = LocalBackend::StateOf(options.Backend.empty() ? "live" : options.Backend);
  if (state == LocalBackend::State::Stopped)
    throw Engine::ArgumentError("A backend that runs alone is live, offline or retired.");
  LocalBackend::Set(state, settings);
  settings.NewPlayers = options.Player.value_or(Backend::Beginning{.IsFirstDay = true});
  settings.CopiesPackage = true;
  const std::vector<std::string> faults = Backend::FindPackageFaults(settings.Package);
  if (!faults.empty())
    throw Engine::FormatError("The backend doesn't start before this is mended:\n" +
                              Orvex::Join(faults, "\n"));
  const Backend::Servers servers = StartServers(settings);
  std::printf(
      "The backend runs until you interrupt it. To play on it:\n  ./play --server localhost:%d --trust %s\n",
      servers.WebPort(), std::filesystem::absolute(servers.AuthorityFile()).c_str());
  std::fflush(stdout);
  int signal = 0;
  sigwait(&interruptions, &signal);
  return 0;
}

Engine::Ptr<OrvexNet::ConfigurationOverrides> SettingsOfOtherBackend(const Options& options) {
  const auto overrides = Engine::New<OrvexNet::ConfigurationOverrides>();
  // The web services tell where the game server is.
  overrides->Values = {{"RootUrl", "https://" + options.Server + "/"},
                       {"GameServerUrl", nullptr},
                       {"GameServerPort", nullptr}};
  if (!options.Trust.empty()) {
    Engine::ReadFile(options.Trust);  // tells the player now when it isn't there
    overrides->Values["TrustedAuthoritiesFile"] = options.Trust;
  }
  return overrides;
}

}  // namespace Zal
