// Decides what becomes of requests when they fail, and when the session comes or goes, as the configuration
// says: sent again, kept, or ended; and whether a failure ends the session. Main thread.
#pragma once
#include "net/protocol/sfc_connection_controller.h"

namespace OrvexNet {

class SfcBehaviorMediator {
 public:
  SfcBehaviorMediator(Engine::Ptr<NetworkBehaviorInformation> behavior,
                      Engine::Ptr<SfcConnectivity> connectivity,
                      Engine::Ptr<SfcConnectionController> controller, Engine::Ptr<SfcLimiter> limiter,
                      Engine::Ptr<SfcLimiterList> limited, Engine::Ptr<SfcOfflineList> offline,
                      Engine::Ptr<SfcPendingList> pending, Engine::Ptr<SfcProtocolDecorator> decorator,
                      Engine::Ptr<SfcRequestManager> requests);

 private:
  void OnConnectivityChanged(const SfcConnectivityStateArgs& args);
  void OnDisconnected(std::exception_ptr reason);
  void OnLost(const Engine::Ptr<PendingRequest>& pending, std::exception_ptr reason);
  bool IsUsedUp(const PendingRequest& pending) const;
  void OnUnrecoverableException(const SfcProtocolExceptionArgs& args);
  void RetryRequest(const Engine::Ptr<PendingRequest>& pending, std::exception_ptr failure);
  void SendAgain(const Engine::Ptr<PendingRequest>& pending);
  // Nobody waits for an answer to this transmission any more.
  void Forget(const PendingRequest& pending);
  void TerminateRequest(const Engine::Ptr<PendingRequest>& pending, std::exception_ptr failure);

  const Engine::Ptr<NetworkBehaviorInformation> _behavior;
  const Engine::Ptr<SfcConnectionController> _controller;
  const Engine::Ptr<SfcLimiter> _limiter;
  const Engine::Ptr<SfcLimiterList> _limited;
  const Engine::Ptr<SfcOfflineList> _offline;
  const Engine::Ptr<SfcPendingList> _pending;
  const Engine::Ptr<SfcRequestManager> _requests;
  Engine::Listeners _listeners;
};

}  // namespace OrvexNet
