// Whether the backends can be reached. Clients with live connections report theirs; the state of a backend
// follows from those that it can't do without. A lost game session counts as connected while it is being brought
// back: SfcConnectivity tells that. Main thread only.
#pragma once
#include <array>
#include <cstdint>

#include "base/support/notify_property_changed.h"
#include "engine/core/event.h"
#include "net/runtime/backend.h"

namespace OrvexNet {

// The order counts: a backend takes the highest state of the sources that it needs, or the lowest while one
// of them isn't connected.
enum class ConnectivityState : uint32_t {
  Disconnected,
  DisconnectedRefreshable,
  Connected,
  EarlyRampDown,
  RampDown,
};

// Who reports.
enum class ConnectivityTags : uint8_t { GameServer, Chat, Presence, Sorvel2, WebSocket, Verezi };

class Connectivity : public Orvex::NotifyPropertyChanged {
 public:
  // Raised after PropertyChanged, which names the backend.
  Engine::Event<Backend, ConnectivityState> ConnectivityChanged;

  ConnectivityState Sorvel1() const { return StateOf(Backend::Sorvel1); }
  ConnectivityState Sorvel2() const { return StateOf(Backend::Sorvel2); }
  ConnectivityState Verezi() const { return StateOf(Backend::Verezi); }
  ConnectivityState StateOf(Backend backend) const { return _backends[size_t(backend)]; }

  void Trigger(ConnectivityTags source, ConnectivityState state);

 private:
  ConnectivityState Combine(Backend backend, ConnectivityState triggered) const;
  void Set(Backend backend, ConnectivityState state);

  std::array<ConnectivityState, 6> _sources{};
  std::array<ConnectivityState, 3> _backends{};
};

}  // namespace OrvexNet
