#include "net/protocol/sfc_connection_controller.h"

#include "net/protocol/disconnection.h"
#include "net/protocol/messages.h"

namespace OrvexNet {

SfcConnectionController::SfcConnectionController(Engine::Ptr<SfcConnectivity> connectivity,
                                                 Engine::Ptr<SfcLimiterManager> limits,
                                                 Engine::Ptr<SfcProtocolDecorator> decorator)
    : _connectivity(std::move(connectivity)), _limits(std::move(limits)), _decorator(std::move(decorator)) {
  _listeners.Add(_decorator->StateChanged, this, &SfcConnectionController::OnStateChanged);
  _listeners.Add(_decorator->Pushed().Of<BumpResponse>(), this, &SfcConnectionController::OnBump);
  _listeners.Add(_decorator->Pushed().Of<KickResponse>(), this, &SfcConnectionController::OnKick);
}

Engine::Task<> SfcConnectionController::ConnectAsync(const std::string& hostname, int32_t port, bool secure,
                                                     Authenticate authenticate) {
  if (hostname.empty()) throw Engine::ArgumentMissing("hostname");
  if (port < 1 || port > 65535) {
    throw Engine::ArgumentError("Port " + std::to_string(port) + " is out of range. (Parameter 'port')");
  }
  if (!authenticate) throw Engine::ArgumentMissing("authenticate");
  const bool isConnecting = _connecting && !_connecting->IsDone();
  if (!isConnecting || _isBrokenOff) {
    _isBrokenOff = false;
    _connecting = Connect(shared_from_this(), hostname, port, secure, std::move(authenticate),
                          isConnecting ? _connecting : std::nullopt);
  }
  return *_connecting;
}

Engine::Task<> SfcConnectionController::Connect(std::shared_ptr<SfcConnectionController> self,
                                                std::string hostname, int32_t port, bool secure,
                                                Authenticate authenticate,
                                                std::optional<Engine::Task<>> brokenOff) {
  // An attempt that was broken off must not end this one with itself.
  try {
    if (brokenOff) co_await *brokenOff;
  } catch (...) {
  }
  std::exception_ptr failure;
  try {
    co_await self->_decorator->ConnectAsync(std::move(hostname), port, secure);
    co_await authenticate();
    co_await self->_limits->InitializeAsync();
    // The session may have ended while it waited for the last answer.
    if (self->_decorator->State() != SfcProtocolState::Connected)
      throw DisconnectionException("Disconnected.");
    self->_connectivity->Set(SfcConnectivityState::Connected, nullptr);
    co_return;
  } catch (...) {
    failure = std::current_exception();
  }
  self->_decorator->Disconnect(failure);
  std::rethrow_exception(failure);
}

void SfcConnectionController::OnStateChanged(const SfcProtocolStateArgs& args) {
  switch (args.State) {
    case SfcProtocolState::Disconnected:
    case SfcProtocolState::Zombie:
      return _connectivity->Set(SfcConnectivityState::Disconnected, args.Exception);
    case SfcProtocolState::Connecting:
    case SfcProtocolState::AwaitingSalt:
      return _connectivity->Set(SfcConnectivityState::Connecting, args.Exception);
    case SfcProtocolState::Connected:
      return _connectivity->Set(SfcConnectivityState::CommunicationEstablished, args.Exception);
  }
}

void SfcConnectionController::OnBump(const Engine::Ptr<BumpResponse>&) {
  Disconnect(std::make_exception_ptr(DisconnectionBumpException()));
}

void SfcConnectionController::OnKick(const Engine::Ptr<KickResponse>&) {
  Disconnect(std::make_exception_ptr(DisconnectionKickException()));
}

void SfcConnectionController::Disconnect(std::exception_ptr exception) {
  _isBrokenOff = true;
  _decorator->Disconnect(exception);
}

void SfcConnectionController::Dispose() {
  _listeners.Clear();
  Disconnect(std::make_exception_ptr(DisconnectionShutdownException()));
}

}  // namespace OrvexNet
