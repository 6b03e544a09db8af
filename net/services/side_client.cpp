#include "net/services/side_client.h"

#include "base/values/units_of_time.h"
#include "engine/core/log.h"

namespace OrvexNet {

using Engine::Ptr;
using Engine::Task;
using Orvex::TimeSpan;

namespace {

const TimeSpan FIRST_PAUSE = TimeSpan::FromMilliseconds(1000),
               LONGEST_PAUSE = TimeSpan::FromMilliseconds(Orvex::MS_PER_MINUTE);

}  // namespace

SideClient::SideClient(Ptr<SideClientServices> services, const Server& server, KeepAlive keepAlive)
    : _services(std::move(services)),
      _server(server),
      _endpoint(Engine::New<SfcEndpoint>(*_services->Endpoint, keepAlive)),
      _pause(FIRST_PAUSE) {
  _listeners.Add(Protocol().StateChanged, this, &SideClient::OnStateChanged);
}

void SideClient::Dispose() {
  _listeners.Clear();
  Rest();
}

void SideClient::Rest() {
  _isWanted = false;
  _endpoint->Disconnect();
  _untilNextTry = {};
  _pause = FIRST_PAUSE;
}

bool SideClient::IsDisabled() const {
  const auto& address = (*_services->Network).*_server.Address;
  const Ptr<IDisabledServices>& disabled = _services->Endpoint->DisabledServices;
  return !address || !address->IsValid() || (disabled && disabled->IsDisabled(_server.Name));
}

void SideClient::Tick(TimeSpan elapsed) {
  FollowAccount();
  _endpoint->Tick(elapsed);
  if (!_isWanted) return;
  if (_services->GameServer->IsConnected()) {
    _alone = {};
    if (!_isConnected && !_isConnecting) return ConnectWhenDue(elapsed);
  } else {
    _alone = _alone + elapsed;
    // Back at once with the game's session.
    _untilNextTry = {};
    if (_isConnected && _alone >= Patience) _endpoint->Disconnect();
  }
  _connectedFor = _isConnected ? _connectedFor + elapsed : TimeSpan();
  // One that holds for less than the next pause was no good connection.
  if (_connectedFor >= _pause) _pause = FIRST_PAUSE;
}

void SideClient::FollowAccount() {
  const std::optional<int64_t> account = _services->Endpoint->Account->Identifier();
  if (!account || std::exchange(_account, account).value_or(*account) == *account) return;
  _endpoint->Disconnect();
  OnAccountChanged();
}

void SideClient::ConnectWhenDue(TimeSpan elapsed) {
  _untilNextTry = _untilNextTry - elapsed;
  if (_untilNextTry > TimeSpan() || IsDisabled() || !_services->Token->IsValid()) return;
  _untilNextTry = _pause;
  _pause = std::min(_pause + _pause, LONGEST_PAUSE);
  _isConnecting = true;
  Connect(shared_from_this()).Forget();
}

Task<> SideClient::Connect(std::shared_ptr<SideClient> self) {
  const SideClientServices& services = *self->_services;
  const SfcConnectionController::Authenticate logIn = [account = services.Endpoint->Account,
                                                       endpoint = self->_endpoint, token = services.Token] {
    return LoginWithToken(account, endpoint, token);
  };
  try {
    co_await self->_endpoint->ConnectAsync((*services.Network).*self->_server.Address, logIn);
    self->_isConnected = self->_endpoint->State() == SfcConnectivityState::Connected;
  } catch (...) {
    // Who has left meanwhile misses nothing.
    if (self->_isWanted)
      Engine::LogWarning("OrvexNet.Social", std::string("No connection to ") + self->_server.Name + ": " +
                                                Engine::Describe(std::current_exception()));
  }
  self->_isConnecting = false;
  if (!self->_isConnected) {
    // The first time, the whole line may have broken.
    const bool hasFailedBefore = self->_pause > FIRST_PAUSE + FIRST_PAUSE;
    if (self->_isWanted && hasFailedBefore && services.GameServer->IsConnected()) self->OnUnreachable();
    co_return;
  }
  self->Report(ConnectivityState::Connected);
  self->OnConnected();
}

void SideClient::OnStateChanged(const SfcProtocolStateArgs& args) {
  if (args.State != SfcProtocolState::Disconnected || !std::exchange(_isConnected, false)) return;
  Report(ConnectivityState::Disconnected);
  OnLost();
}

void SideClient::Report(ConnectivityState state) {
  if (_server.Tag) _services->Backends->Trigger(*_server.Tag, state);
}

void SideClient::Send(const Ptr<SfcRequest>& request, std::function<void()> ended) {
  if (!_isConnected) {
    request->SetNotConnected();
    if (ended) ended();
    return;
  }
  request->NbRetries = 0;
  _endpoint->Requests().Send(request, [ended = std::move(ended)](const Ptr<SfcResponse>&) {
    if (ended) ended();
  });
}

}  // namespace OrvexNet
