// Keeps a quiet session alive: each time the connection has been idle for the configured time, or an answer is
// late, it asks the server for a sign of life. A server that gives none counts as lost. Main thread.
#pragma once
#include "engine/core/listeners.h"
#include "net/protocol/sequence_counter.h"
#include "net/protocol/sfc_protocol_decorator.h"

namespace OrvexNet {

class SfcIdleStrategy {
 public:
  SfcIdleStrategy(Engine::Ptr<NetworkBehaviorInformation> behavior, Engine::Ptr<SequenceCounter> counter,
                  Engine::Ptr<SfcProtocolDecorator> decorator);

  void Invoke();

 private:
  const Engine::Ptr<NetworkBehaviorInformation> _behavior;
  const Engine::Ptr<SequenceCounter> _counter;
  const Engine::Ptr<SfcProtocolDecorator> _decorator;
  Engine::Listeners _listeners;
};

}  // namespace OrvexNet
