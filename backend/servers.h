// The stand-in backend: a game server and its web services on this machine, for play and for tests. It gives
// clients only what any server would. Runs on a thread of its own; everything that it knows of players is in
// its folder.
#pragma once
#include <memory>
#include <string>

#include "backend/framework/settings.h"
#include "base/values/time.h"
#include "net/protocol/sfc_response.h"

namespace Backend {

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

  // Moves the server's clock, and does all that is due by then. Clients learn the time when they log in, and every
  // half minute.
  void Advance(Orvex::TimeSpan time);
  // Whether it has a session with any player. One whose line ends is there until the server notices.
  bool IsAnybodyThere();
  // Sends a message to a player of the server's own accord, if he is there.
  void Push(int64_t account, Engine::Ptr<OrvexNet::SfcServerEvent> event);

 private:
  struct Parts;
  std::unique_ptr<Parts> _parts;
};

}  // namespace Backend
