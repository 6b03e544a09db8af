#include "backend/servers.h"

#include <filesystem>

#include "backend/game_server.h"
#include "backend/web_server.h"
#include "backend/web_services.h"
#include "base/values/time.h"
#include "net/transport/certificate_authority.h"
#include "net/transport/socket_scheduler.h"
#include "net/transport/tls.h"

namespace Backend {

int64_t World::Now() const { return Orvex::DateTime::UtcNow().ToUnixMilliseconds(); }

namespace {

constexpr const char* AUTHORITY = "certificates/authority.pem";
constexpr const char* CERTIFICATE = "certificates/server.pem";
constexpr const char* KEY = "certificates/server.key";

// A server that starts again is still the one that its clients trust.
Engine::Ptr<OrvexNet::TlsContext> MakeCertificate(Engine::Folder& folder) {
  if (!folder.Has(AUTHORITY) || !folder.Has(CERTIFICATE) || !folder.Has(KEY)) {
    const OrvexNet::CertificateAuthority authority;
    const auto identity = authority.Issue({"localhost", "127.0.0.1"});
    folder.Write(KEY, identity.Key);
    std::filesystem::permissions(folder.PathOf(KEY),
                                 std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
    folder.Write(CERTIFICATE, identity.Certificate);
    folder.Write(AUTHORITY, authority.Certificate());
  }
  return OrvexNet::TlsContext::ForServers(folder.PathOf(CERTIFICATE), folder.PathOf(KEY));
}

}  // namespace

struct Servers::Parts {
  explicit Parts(Backend::Settings settings)
      : Settings(std::move(settings)),
        Tls(MakeCertificate(this->Settings.Folder)),
        Accounts(Engine::Folder(this->Settings.Folder.PathOf("accounts"))),
        Game(Sockets, this->Settings.GamePort, Tls, World, this->Settings.RequestHashWord),
        Web(Sockets, this->Settings.WebPort, Tls, [this](const WebRequest& request) {
          return AnswerWebService(this->Settings, Game.Port(), request);
        }) {}
  ~Parts() {
    Game.Close();
    Web.Close();
    // Ends the socket thread, and with it every connection.
    Sockets->Dispose();
  }

  Backend::Settings Settings;
  const Engine::Ptr<OrvexNet::SocketManager> Sockets =
      Engine::New<OrvexNet::SocketManager>(Engine::New<OrvexNet::SocketScheduler>());
  const Engine::Ptr<OrvexNet::TlsContext> Tls;
  AccountStore Accounts;
  Backend::World World{Accounts};
  GameServer Game;
  WebServer Web;
};

Servers::Servers(Settings settings) : _parts(std::make_unique<Parts>(std::move(settings))) {}
Servers::~Servers() = default;

uint16_t Servers::GamePort() const { return _parts->Game.Port(); }
std::string Servers::RootUrl() const {
  return "https://localhost:" + std::to_string(_parts->Web.Port()) + "/";
}
std::string Servers::AuthorityFile() const { return _parts->Settings.Folder.PathOf(AUTHORITY); }

}  // namespace Backend
