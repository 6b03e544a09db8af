// The way in which game-server requests leave, except for signs of life. A request is refused, answered from the
// cache, kept while the session is offline, held back by the rate limiter, or sent. Main thread; a token may be
// cancelled on any.
//
//   const Ptr<BuyResponse> response = co_await manager.SendAsync(request);  // of the request's own response class
//
// The task ends with the response also when the server says no: request->Continue() tells. It is cancelled
// when the request never leaves or is broken off on its way, and fails when the request got lost.
#pragma once
#include <functional>
#include <memory>

#include "base/services/service_provider.h"
#include "engine/core/listeners.h"
#include "net/protocol/sequence_counter.h"
#include "net/protocol/sfc_connectivity.h"
#include "net/protocol/sfc_limiter.h"
#include "net/protocol/sfc_protocol_decorator.h"
#include "net/runtime/account_information.h"
#include "net/runtime/cache_controller.h"

namespace OrvexNet {

class SfcRequestManager : public Orvex::ITickable, public std::enable_shared_from_this<SfcRequestManager> {
 public:
  SfcRequestManager(Engine::Ptr<AccountInformation> account, Engine::Ptr<CacheController> cache,
                    Engine::Ptr<NetworkBehaviorInformation> behavior, Engine::Ptr<SequenceCounter> counter,
                    Engine::Ptr<SfcConnectivity> connectivity, Engine::Ptr<SfcLimiter> limiter,
                    Engine::Ptr<SfcLimiterList> limited, Engine::Ptr<SfcOfflineList> offline,
                    Engine::Ptr<SfcProtocolDecorator> decorator);

  Engine::Task<Engine::Ptr<SfcResponse>> SendAsync(const Engine::Ptr<SfcRequest>& request,
                                                   const Engine::CancellationToken& token = {});
  template <class Request>
  Engine::Task<Engine::Ptr<typename Request::ResponseType>> SendAsync(
      const Engine::Ptr<Request>& request, const Engine::CancellationToken& token = {}) {
    return Typed<typename Request::ResponseType>(SendAsync(Engine::Ptr<SfcRequest>(request), token));
  }
  // Calls back once, with none when the request failed or was cancelled.
  void Send(const Engine::Ptr<SfcRequest>& request,
            std::function<void(const Engine::Ptr<SfcResponse>&)> callback);
  // Wherever the request waits, it is cancelled.
  void Abort(const Engine::Ptr<SfcRequest>& request);
  // Sends a request again, behind the rate limiter, or keeps it while the session is offline.
  void Enqueue(const Engine::Ptr<PendingRequest>& pending);

  void Tick(Orvex::TimeSpan elapsed) override;

 private:
  using Answer = Engine::Task<Engine::Ptr<SfcResponse>>;

  template <class T>
  static Engine::Task<Engine::Ptr<T>> Typed(Answer answer) {
    const Engine::Ptr<SfcResponse> response = co_await answer;
    const Engine::Ptr<T> typed = response.As<T>();
    if (response && !typed) throw Engine::InvalidCast("Response type does not match.");
    co_return typed;
  }

  bool CanLeave(const SfcRequest& request) const;
  // Whether it is kept until there is a session. What belongs to a login is asked anew by the next one.
  bool CanWaitOffline(const SfcRequest& request) const {
    return !request.BelongsToLogin() && _behavior->QueuesOffline(request.IsCritical());
  }
  std::optional<Answer> AnswerFromCache(const Engine::Ptr<SfcRequest>& request, LoadCondition condition);
  Engine::Ptr<PendingRequest> MakePending(const Engine::Ptr<SfcRequest>& request,
                                          const Engine::CancellationToken& token);
  // Gives the request its account and sequence id; false when it is over.
  bool Prepare(PendingRequest& pending);
  void Transmit(const Engine::Ptr<PendingRequest>& pending);
  void OnResponseReceived(const SfcProtocolResponseArgs& args);

  const Engine::Ptr<AccountInformation> _account;
  const Engine::Ptr<CacheController> _cache;
  const Engine::Ptr<NetworkBehaviorInformation> _behavior;
  const Engine::Ptr<SequenceCounter> _counter;
  const Engine::Ptr<SfcConnectivity> _connectivity;
  const Engine::Ptr<SfcLimiter> _limiter;
  const Engine::Ptr<SfcLimiterList> _limited;
  const Engine::Ptr<SfcOfflineList> _offline;
  const Engine::Ptr<SfcProtocolDecorator> _decorator;
  int64_t _accepted = 0;
  const Engine::Dispatcher::Address _main = Engine::Dispatcher::CurrentAddress();
  Engine::Listeners _listeners;
};

}  // namespace OrvexNet
