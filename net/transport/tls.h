// TLS without a network of its own: what the peer sent goes in, what the peer must get comes out.
// Certificates are always verified by clients.
#pragma once
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/core/error.h"
#include "engine/core/ptr.h"

struct ssl_ctx_st;
struct ssl_st;

namespace OrvexNet {

// The peer could not be trusted, or broke the protocol; or certificates of this side can't be read or made.
class TlsError : public Engine::Error {
  using Error::Error;
};

// What all sessions of one kind share. Any thread.
class TlsContext {
 public:
  // Trusts servers whose certificates these authorities (a PEM file) have signed; without a file, those that
  // the system trusts.
  static Engine::Ptr<TlsContext> ForClients(const std::string& authoritiesFile = {});
  // Proves itself with a certificate, followed by those that lead to its authority, and its key (PEM files).
  static Engine::Ptr<TlsContext> ForServers(const std::string& certificateFile, const std::string& keyFile);

  explicit TlsContext(bool isServer);

 private:
  friend class TlsSession;
  const bool _isServer;
  const std::shared_ptr<ssl_ctx_st> _context;
};

// One side of one connection. One thread at a time.
class TlsSession {
 public:
  // A client verifies that the certificate belongs to this host.
  TlsSession(const TlsContext& context, const std::string& hostname);

  // False as long as it needs more from the peer.
  bool Handshake();
  // How many bytes it read, 0 at the end of what the peer sends, nothing as long as it needs more from the
  // peer.
  std::optional<size_t> Read(std::span<uint8_t> buffer);
  void Write(std::span<const uint8_t> data);
  // Tells the peer that no more will come.
  void End();

  void TakeIn(std::span<const uint8_t> received);
  std::vector<uint8_t> TakeOut();

 private:
  // Whether a call came to its end, or needs more from the peer.
  bool IsDone(int result);

  std::shared_ptr<ssl_st> _session;
};

// Whether a host is given by its numeric address, which certificates name in another way than its name.
bool IsAddress(const std::string& hostname);

}  // namespace OrvexNet
