// The token that the game server gives to a session. It also opens the web services and the servers for chat,
// presence and matchmaking. Announces "Token" and "Expiration", or an empty name when both changed. Main
// thread.
#pragma once
#include <string>

#include "base/support/notify_property_changed.h"
#include "engine/core/ptr.h"
#include "net/runtime/network_time.h"

namespace OrvexNet {

class SfcToken : public Orvex::NotifyPropertyChanged {
 public:
  explicit SfcToken(Engine::Ptr<NetworkTimeProvider> time) : _time(std::move(time)) {}

  const std::string& Token() const { return _token; }
  // When the token was set, in milliseconds since 1970; it lasts for ten minutes from then.
  int64_t Expiration() const { return _expiration; }
  // A token counts as valid while the server's time isn't known.
  bool IsValid() const;

  void Set(const std::string& token);
  void Set(const std::string& token, int64_t expiration);

 private:
  const Engine::Ptr<NetworkTimeProvider> _time;
  std::string _token;
  int64_t _expiration = 0;
  std::optional<Orvex::MonotonicTime> _received;  // when the server's time was known
};

}  // namespace OrvexNet
