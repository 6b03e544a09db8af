#include "backend/servers.h"

#include <algorithm>
#include <filesystem>
#include <random>

#include "backend/administration/administration.h"
#include "backend/battle/matches.h"
#include "backend/chat/chat.h"
#include "backend/framework/game_server.h"
#include "backend/framework/web_server.h"
#include "backend/matchmaking/matchmaking.h"
#include "backend/presence/presence.h"
#include "backend/web/web_services.h"
#include "engine/files/folder_lock.h"
#include "engine/tasks/background.h"
#include "net/transport/certificate_authority.h"
#include "net/transport/socket_scheduler.h"
#include "net/transport/tls.h"

namespace Backend {

using Engine::Ptr;
using Engine::Task;

namespace {

constexpr const char* AUTHORITY = "authority.pem";
constexpr const char* CERTIFICATE = "server.pem";
constexpr const char* KEY = "server.key";

// With the names of the administration's services, too.
Engine::Folder CertificatesOf(const Settings& settings) {
  return Engine::Folder(settings.Folder.PathOf("certificates/all"));
}

bool HasCertificate(const Engine::Folder& folder) {
  const auto isOfToday = [&folder](const char* name) {
    return OrvexNet::CertificateAuthority::IsOfToday(folder.ReadIfThere(name).value_or(""));
  };
  return isOfToday(AUTHORITY) && isOfToday(CERTIFICATE) && folder.Has(KEY);
}

// A server that starts again is still the one that its clients trust, until its certificate has run out.
Ptr<OrvexNet::TlsContext> MakeCertificate(const Settings& settings) {
  Engine::Folder folder = CertificatesOf(settings);
  if (!HasCertificate(folder)) {
    const OrvexNet::CertificateAuthority authority;
    std::vector<std::string> hosts{"localhost", "127.0.0.1"};
    std::ranges::copy(Administration::Hosts(), std::back_inserter(hosts));
    const auto identity = authority.Issue(hosts);
    folder.Write(KEY, identity.Key);
    std::filesystem::permissions(folder.PathOf(KEY),
                                 std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
    folder.Write(CERTIFICATE, identity.Certificate);
    folder.Write(AUTHORITY, authority.Certificate());
  }
  return OrvexNet::TlsContext::ForServers(folder.PathOf(CERTIFICATE), folder.PathOf(KEY));
}

// What the package has beside the clients' bundles, as it is now.
Engine::Folder PackageOf(const Settings& settings) {
  if (!settings.CopiesPackage) return settings.Package;
  Engine::Folder all = settings.Folder;
  all.Delete("package");
  const std::filesystem::path copy = all.PathOf("package");
  std::filesystem::create_directories(copy);
  std::error_code isNoneThere;
  for (const auto& entry : std::filesystem::directory_iterator(settings.Package.Path()))
    if (!std::filesystem::equivalent(entry.path(), settings.Content.Path(), isNoneThere))
      std::filesystem::copy(entry.path(), copy / entry.path().filename(),
                            std::filesystem::copy_options::recursive);
  return Engine::Folder(copy);
}

CommandTable CommandsOf(const Settings& settings) {
  CommandTable commands = AllCommands();
  commands.AllowsReplacing = true;
  if (settings.AddCommands) settings.AddCommands(commands);
  return commands;
}

Task<> Begin(Ptr<OrvexNet::SocketManager> sockets, Ptr<World> world, std::string contentUrl) {
  co_await Engine::SwitchTo(*sockets->Scheduler());
  world->ContentUrl = std::move(contentUrl);
}

Task<> Wait(Ptr<OrvexNet::SocketManager> sockets, Ptr<World> world, Orvex::TimeSpan time,
            Clock::Action action) {
  co_await sockets->Delay(time);
  if (!world->HasEnded) action();
}

Task<> Advance(Ptr<OrvexNet::SocketManager> sockets, Ptr<World> world, Orvex::TimeSpan time) {
  co_await Engine::SwitchTo(*sockets->Scheduler());
  world->Clock.Advance(time);
}

Task<bool> HasPlayers(Ptr<OrvexNet::SocketManager> sockets, Ptr<World> world) {
  co_await Engine::SwitchTo(*sockets->Scheduler());
  co_return !world->Players.empty();
}

Task<> End(Ptr<OrvexNet::SocketManager> sockets, Ptr<World> world) {
  co_await Engine::SwitchTo(*sockets->Scheduler());
  world->Clock.Run([&world] { MatchesOf(*world).PlayOutAll(); });
  world->HasEnded = true;
}

Task<> PushTo(Ptr<OrvexNet::SocketManager> sockets, Ptr<World> world, int64_t account,
              Ptr<OrvexNet::SfcServerEvent> event) {
  co_await Engine::SwitchTo(*sockets->Scheduler());
  if (const Ptr<Session> player = world->FindSession(account)) player->Push(*event);
}

}  // namespace

struct Servers::Parts {
  explicit Parts(Backend::Settings settings)
      : Settings(std::move(settings)),
        Lock(this->Settings.Folder.Path(), "The game is running already: its server uses this folder."),
        Tls(MakeCertificate(this->Settings)),
        _package(this->Settings.Package = PackageOf(this->Settings)),
        World(Engine::New<Backend::World>(this->Settings.Folder, this->Settings.Package,
                                          this->Settings.Seed.value_or(std::random_device()()))),
        Game(Sockets, this->Settings.GamePort, Tls, World, this->Settings.RequestHashWord,
             CommandsOf(this->Settings)),
        Presence(Sockets, this->Settings.PresencePort, Tls, World, this->Settings.RequestHashWord,
                 PresenceCommands()),
        Chat(Sockets, this->Settings.ChatPort, Tls, World, this->Settings.RequestHashWord, ChatCommands()),
        Matchmaking(Sockets, this->Settings.MatchmakingPort, Tls, World, this->Settings.RequestHashWord,
                    MatchmakingCommands()),
        _administration(std::make_shared<Administration>(this->Settings.Folder, World)),
        Web(Sockets, this->Settings.WebPort, Tls, WebHandler(),
            [administration = _administration](const auto& head) {
              return administration->LargestBody(head);
            }) {
    World->NewPlayers = this->Settings.NewPlayers;
    World->WebOrder = this->Settings.WebOrder;
    World->IsForDevelopers = this->Settings.IsForDevelopers;
    World->BattlePace = this->Settings.BattlePace;
    _administration->TellAccess(Web.Port(), CertificatesOf(this->Settings).PathOf(AUTHORITY));
    World->Clock.Wait = [sockets = Sockets, world = World.Get()](Orvex::TimeSpan time, Clock::Action action) {
      Wait(sockets, Ptr<Backend::World>(world->shared_from_this()), time, std::move(action)).Forget();
    };
    Begin(Sockets, World, RootUrl() + "content/").Forget();
  }
  ~Parts() {
    Game.Close();
    Presence.Close();
    Chat.Close();
    Matchmaking.Close();
    Web.Close();
    End(Sockets, World).Result();
    // Ends the socket thread, and with it every connection.
    Sockets->Dispose();
  }

  WebServer::Handler WebHandler() {
    WebServer::Handler services =
        MakeWebServices(Settings, {Game.Port(), Presence.Port(), Chat.Port(), Matchmaking.Port()}, World);
    World->Data.Options.emplace(Engine::Folder(Settings.Folder.PathOf("options")));
    return [services, administration = _administration](const WebRequest& request) {
      return Administration::IsFor(request) ? administration->Answer(request) : services(request);
    };
  }
  std::string RootUrl() const { return "https://localhost:" + std::to_string(Web.Port()) + "/"; }

  Backend::Settings Settings;
  const Engine::FolderLock Lock;
  const Ptr<OrvexNet::SocketManager> Sockets =
      Engine::New<OrvexNet::SocketManager>(Engine::New<OrvexNet::SocketScheduler>());
  const Ptr<OrvexNet::TlsContext> Tls;
  const Engine::Folder _package;  // nobody reads it, but making it turns Settings.Package to the copy
  const Ptr<Backend::World> World;
  GameServer Game, Presence, Chat, Matchmaking;
  const std::shared_ptr<Administration> _administration;
  WebServer Web;
};

Servers::Servers(Settings settings) : _parts(std::make_unique<Parts>(std::move(settings))) {}
Servers::~Servers() = default;

uint16_t Servers::GamePort() const { return _parts->Game.Port(); }
uint16_t Servers::WebPort() const { return _parts->Web.Port(); }
std::string Servers::RootUrl() const { return _parts->RootUrl(); }
std::string Servers::AuthorityFile() const { return CertificatesOf(_parts->Settings).PathOf(AUTHORITY); }

void Servers::Push(int64_t account, Ptr<OrvexNet::SfcServerEvent> event) {
  PushTo(_parts->Sockets, _parts->World, account, std::move(event)).Forget();
}

void Servers::Advance(Orvex::TimeSpan time) {
  ::Backend::Advance(_parts->Sockets, _parts->World, time).Result();
}

bool Servers::IsAnybodyThere() { return HasPlayers(_parts->Sockets, _parts->World).Result(); }

}  // namespace Backend
