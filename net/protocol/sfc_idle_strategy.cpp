#include "net/protocol/sfc_idle_strategy.h"

#include "net/protocol/messages.h"

namespace OrvexNet {

SfcIdleStrategy::SfcIdleStrategy(Engine::Ptr<NetworkBehaviorInformation> behavior,
                                 Engine::Ptr<SequenceCounter> counter,
                                 Engine::Ptr<SfcProtocolDecorator> decorator)
    : _behavior(std::move(behavior)), _counter(std::move(counter)), _decorator(std::move(decorator)) {
  _listeners.Add(_decorator->Idle, this, &SfcIdleStrategy::Invoke);
}

void SfcIdleStrategy::Invoke() {
  const auto request = Engine::New<KeepAliveRequest>();
  request->SequenceId = _counter->GetNextId();
  request->TimeOut = _behavior->SfcKeepAliveTimeout;
  _decorator->EnqueueRequest(Engine::New<PendingRequest>(request));
}

}  // namespace OrvexNet
