// The one door through which the game talks to its server: connects with a login, sends requests and hands
// back their responses, passes on what the server pushes, and tells when the session is lost for good. Main
// thread.
#pragma once
#include <functional>
#include <string>

#include "engine/core/event.h"
#include "engine/tasks/cancellation.h"
#include "engine/tasks/task.h"
#include "net/protocol/disconnection.h"
#include "net/protocol/forward.h"
#include "net/protocol/server_events.h"
#include "net/protocol/sfc_request.h"

namespace OrvexNet {

class IGameServer {
 public:
  virtual ~IGameServer() = default;

  // The session has ended, also on purpose, or a login has failed; nothing comes back by itself. The reason may be none.
  Engine::Event<std::exception_ptr> Disconnected;
  // After a connection: the saved critical requests that have an answer now, and those that still have none.
  Engine::Event<const SfcCriticalRetryArgs&> CriticalRetriesSent;
  virtual ServerEvents& Pushed() = 0;

  virtual bool IsConnected() const = 0;
  virtual Engine::Task<> ConnectAsync(Engine::Ptr<SfcRequest> login, std::string hostname, int32_t port,
                                      bool secure) = 0;
  virtual void Disconnect(std::exception_ptr reason = nullptr) = 0;

  // A failure or a cancellation fails the task; a critical request that was cancelled, but not by Abort, or whose time
  // was up, stays saved and is sent again later. Both ways to send throw InvalidOperation for a request that is still
  // running.
  virtual Engine::Task<Engine::Ptr<SfcResponse>> SendAsync(Engine::Ptr<SfcRequest> request,
                                                           Engine::CancellationToken cancellation = {}) = 0;
  // Calls back once, with none when no response came. The request tells why.
  virtual void Send(Engine::Ptr<SfcRequest> request,
                    std::function<void(const Engine::Ptr<SfcResponse>&)> callback) = 0;
  virtual void Abort(const Engine::Ptr<SfcRequest>& request) = 0;
};

}  // namespace OrvexNet
