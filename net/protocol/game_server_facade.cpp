#include "net/protocol/game_server_facade.h"

#include <algorithm>

#include "engine/tasks/background.h"
#include "net/protocol/errors.h"

namespace OrvexNet {

using Engine::Ptr;
using Engine::Task;
using Orvex::TimeSpan;

namespace {

// The first attempt follows at once; each further one waits twice as long as the one before it. A player sits in front of
// it: once the line is back, so is he.
constexpr TimeSpan FIRST_PAUSE = TimeSpan::FromMilliseconds(500);
constexpr int32_t MOST_DOUBLINGS = 3;  // four seconds

}  // namespace

GameServer::GameServer(Ptr<NetworkBehaviorInformation> behavior, Ptr<Connectivity> backends,
                       Ptr<SfcConnectivity> connectivity, Ptr<SfcConnectionController> controller,
                       Ptr<SessionOpener> opener, Ptr<SfcCriticalRetry> critical,
                       Ptr<SfcProtocolDecorator> decorator, Ptr<SfcRequestManager> requests,
                       Ptr<SocketManager> sockets, Ptr<ISfcConnectionService> reconnection)
    : _behavior(std::move(behavior)),
      _backends(std::move(backends)),
      _connectivity(std::move(connectivity)),
      _controller(std::move(controller)),
      _opener(std::move(opener)),
      _critical(std::move(critical)),
      _decorator(std::move(decorator)),
      _requests(std::move(requests)),
      _sockets(std::move(sockets)),
      _reconnection(std::move(reconnection)) {
  _listeners.Add(_connectivity->ConnectivityChanged, this, &GameServer::OnConnectivityChanged);
  _listeners.Add(_decorator->ResponseReceived, this, &GameServer::OnResponseReceived);
  _listeners.Add(_critical->CriticalRetriesSent, this, &GameServer::OnCriticalRetriesSent);
}

void GameServer::Dispose() {
  _listeners.Clear();
  _reconnecting.Cancel();
}

Task<> GameServer::ConnectAsync(Ptr<SfcRequest> login, std::string hostname, int32_t port, bool secure) {
  const Ptr<BaseLoginRequest> request = login.As<BaseLoginRequest>();
  if (!request) throw Engine::ArgumentError("The request is no login. (Parameter 'login')");
  return Connect(shared_from_this(), request, std::move(hostname), port, secure);
}

Task<> GameServer::Connect(Self self, Ptr<BaseLoginRequest> login, std::string hostname, int32_t port,
                           bool secure) {
  std::exception_ptr failure;
  try {
    co_await self->_controller->ConnectAsync(
        hostname, port, secure, [opener = self->_opener, login] { return opener->OpenAsync(login); });
    co_await self->_critical->RetryAsync();
    co_return;
  } catch (...) {
    failure = std::current_exception();
  }
  const char* message =
      Is<Engine::Cancelled>(failure) ? "Connection process was cancelled." : "Connection task failed.";
  login->FailWith(std::make_exception_ptr(Engine::Error(message, failure)));
  std::rethrow_exception(failure);
}

Task<Ptr<SfcResponse>> GameServer::SendAsync(Ptr<SfcRequest> request,
                                             Engine::CancellationToken cancellation) {
  // The answer could end only one of the two.
  if (request->IsRunning) throw Engine::InvalidOperation("Cannot launch a task already running");
  _critical->Save(request);
  const Task<Ptr<SfcResponse>> answer = _requests->SendAsync(request, cancellation);
  answer.WhenDone([critical = _critical, request, answer] { critical->OnEnded(request, answer); });
  return answer;
}

void GameServer::Send(Ptr<SfcRequest> request, std::function<void(const Ptr<SfcResponse>&)> callback) {
  const Task<Ptr<SfcResponse>> answer = SendAsync(std::move(request), {});
  answer.WhenDone([answer, callback = std::move(callback)] {
    if (callback) callback(answer.IsSuccessful() ? answer.Result() : Ptr<SfcResponse>());
  });
}

void GameServer::Abort(const Ptr<SfcRequest>& request) {
  _requests->Abort(request);
  _critical->Remove(request);
}

void GameServer::Disconnect(std::exception_ptr reason) {
  // A lost session that is about to come back has no connection to end.
  const bool isAway = _hadSession && _connectivity->State() == SfcConnectivityState::Disconnected;
  if (isAway && !ComesBack(reason)) return OnDisconnected(reason);
  _controller->Disconnect(reason);
}

void GameServer::OnConnectivityChanged(const SfcConnectivityStateArgs& args) {
  switch (args.State) {
    case SfcConnectivityState::Connected:
      _hadSession = true;
      break;
    case SfcConnectivityState::CommunicationEstablished:
      _backends->Trigger(ConnectivityTags::GameServer, ConnectivityState::Connected);
      break;
    case SfcConnectivityState::Disconnected:
      OnDisconnected(args.Exception);
      break;
    default:
      break;
  }
}

void GameServer::OnResponseReceived(const SfcProtocolResponseArgs&) {
  if (IsConnected()) _fruitlessLosses = 0;
}

bool GameServer::ComesBack(const std::exception_ptr& reason) const {
  return _reconnection && _hadSession &&
         _behavior->SfcErrorHandling == SfcErrorHandlingBehavior::RecoverAndReconnect && reason &&
         !Is<DisconnectionManualException>(reason) && !Is<DisconnectionShutdownException>(reason) &&
         !Is<DisconnectionManualAccountSwitchException>(reason) && !Is<DisconnectionBumpException>(reason) &&
         !Is<DisconnectionLoginFailedException>(reason) && !Is<LoginException>(reason);
}

void GameServer::OnDisconnected(std::exception_ptr reason) {
  _reconnecting.Cancel();
  if (ComesBack(reason)) {
    const int32_t earlier = _fruitlessLosses++;
    const int32_t doublings = std::min(earlier - 1, MOST_DOUBLINGS);
    _reconnecting = Engine::CancellationSource();
    const TimeSpan pause = earlier == 0 ? TimeSpan() : TimeSpan{FIRST_PAUSE.Ticks << doublings};
    Reconnect(shared_from_this(), pause).WhenDone([] {});
    return;
  }
  _hadSession = false;
  _backends->Trigger(ConnectivityTags::GameServer, ConnectivityState::Disconnected);
  if (reason && !Is<DisconnectionException>(reason)) {
    reason = std::make_exception_ptr(DisconnectionException(reason));
  }
  Disconnected.Raise(reason);
}

Task<> GameServer::Reconnect(Self self, TimeSpan pause) {
  const Engine::CancellationToken end = self->_reconnecting.Token();
  const Task<> paused = self->_sockets->Delay(pause, end);
  // Also without a pause, everybody hears of the loss first, and may end the session for good.
  co_await Engine::SwitchTo(*Engine::Dispatcher::Current());
  co_await paused;
  end.ThrowIfCancelled();
  const auto isAway = [&] { return self->_connectivity->State() == SfcConnectivityState::Disconnected; };
  // Somebody else may have connected meanwhile.
  if (!isAway()) co_return;
  std::exception_ptr failure;
  try {
    co_await self->_reconnection->ConnectAsync();
  } catch (...) {
    failure = std::current_exception();
  }
  // A failed connection has shown as the next disconnection. One that never began counts as such.
  if (failure && !end.IsCancelled() && isAway()) self->OnDisconnected(failure);
  if (!failure && self->IsConnected()) self->Returned.Raise();
}

}  // namespace OrvexNet
