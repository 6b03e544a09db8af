// The stand-in backend: a game server and its web services on this machine, for play and for tests. It gives
// clients only what any server would. Runs on a thread of its own; everything that it knows of players is in
// its folder.
#pragma once
#include <functional>
#include <memory>
#include <string>

#include "backend/framework/forward.h"
#include "backend/player/beginning.h"
#include "base/values/time.h"
#include "engine/files/folder.h"
#include "net/protocol/sfc_response.h"

namespace Backend {

struct Settings {
  // Where it keeps its accounts and its certificate.
  Engine::Folder Folder;
  // Where the game's data is, which it delivers.
  Engine::Folder Package = Engine::Folder("assets");
  // What clients download as bundles, a folder each.
  Engine::Folder Content = Engine::Folder("assets/content");
  // 0 takes free ones.
  uint16_t GamePort = 0;
  uint16_t WebPort = 0;
  uint16_t PresencePort = 0;
  uint16_t ChatPort = 0;
  // The words that sign requests to the game server and to the web services, the same as the clients'.
  std::string RequestHashWord = {};
  std::string RequestSigningWord = {};
  // What the status service says: "LIVE", or "RETIRED" to builds that are too old.
  std::string State = "LIVE";
  bool IsOnline = true;
  // Where it sees its players. Some countries have them asked for their age (assets/consent/age-map.json), as "US" and
  // "DE" do.
  std::string Country = "CA";
  Beginning NewPlayers = {};
  // An item of the store that somebody has ordered outside of the game: the first player who begins gets it.
  std::string WebOrder = {};
  // What the collector of events answers instead of taking them: a status, or 0 for no answer at all.
  std::optional<int32_t> CollectorStatus = {};
  // Services that clients leave alone, by their names.
  std::vector<std::string> DisabledServices = {};
  // Players may change their state at will (backend/framework/developers.h).
  bool IsForDevelopers = false;
  // How long battles wait for what players see of them; 0 for tests that don't look.
  float BattlePace = 1;
  // Gives the same luck each time.
  std::optional<int32_t> Seed = {};
  // Adds commands to the game's own, or replaces some, for tests that need it.
  std::function<void(CommandTable&)> AddCommands = {};
};

class Servers {
 public:
  // Makes the folder, and the certificate that clients must trust, when they aren't there yet. Throws FolderInUse while
  // another server runs on it.
  explicit Servers(Settings settings);
  // When this returns, the ports are free, and all that was answered is in the folder.
  ~Servers();
  Servers(const Servers&) = delete;
  Servers& operator=(const Servers&) = delete;

  uint16_t GamePort() const;
  uint16_t WebPort() const;
  // "https://localhost:PORT/"
  std::string RootUrl() const;
  // The authority that signs its certificate, in PEM.
  std::string AuthorityFile() const;

  // Moves the server's clock, and does all that is due by then. Clients learn the time when they log in.
  void Advance(Orvex::TimeSpan time);
  // Whether it has a session with any player. One whose line ends is there until the server notices.
  bool IsAnybodyThere();
  // Sends a message to a player of the server's own accord, if he is there.
  void Push(int64_t account, std::string command, Engine::Ptr<OrvexNet::SfcServerEvent> event);

 private:
  struct Parts;
  std::unique_ptr<Parts> _parts;
};

}  // namespace Backend
