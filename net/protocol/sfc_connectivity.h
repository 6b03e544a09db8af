// Whether the game can talk to its server, and why that changes. Main thread.
#pragma once
#include <exception>

#include "engine/core/event.h"

namespace OrvexNet {

enum class SfcConnectivityState : int32_t {
  Disconnected,
  Connecting,
  CommunicationEstablished,  // logged in
  Connected                  // and told the rate limits
};

struct SfcConnectivityStateArgs {
  SfcConnectivityState State;
  std::exception_ptr Exception;
};

class SfcConnectivity {
 public:
  Engine::Event<const SfcConnectivityStateArgs&> ConnectivityChanged;

  SfcConnectivityState State() const { return _state; }
  // Announces a change with its cause; the same state again is none.
  void Set(SfcConnectivityState state, std::exception_ptr exception) {
    if (state == _state) return;
    _state = state;
    ConnectivityChanged.Raise({state, exception});
  }

 private:
  SfcConnectivityState _state = SfcConnectivityState::Disconnected;
};

}  // namespace OrvexNet
