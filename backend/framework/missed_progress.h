// Whose game doesn't know what his other device has done since. One whose player logs in looks for that itself, but one whose
// session came back unseen goes on with what it knew: it is told to load itself anew.
#pragma once
#include <map>
#include <string>

#include "backend/framework/session.h"

namespace Backend {

class MissedProgress {
 public:
  // He has logged in on another device than last time.
  void Begin(int64_t account, const std::string& lastDevice) { _devices[account] = lastDevice; }
  // The game does more than to come back: it asks with what the account is reached.
  void End(int64_t account) { _devices.erase(account); }
  // On which he has done what his game doesn't know; none when it knows all.
  const std::string* DeviceOf(int64_t account) const {
    const auto device = _devices.find(account);
    return device == _devices.end() ? nullptr : &device->second;
  }
  // Before anything that a client asks.
  void TellBefore(Session& session, const std::string& command, const GameServerMap& request) const;

 private:
  std::map<int64_t, std::string> _devices;  // by account
};

}  // namespace Backend
