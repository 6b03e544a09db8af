#include "session/match/client_event.h"

#include <algorithm>
#include <functional>

namespace Zal {

void ClientEvent::Read(const OrvexNet::GameServerMap& networkMap) {
  networkMap.Read(ClientEventParameters::FROM, AccountId);
  networkMap.Read(ClientEventParameters::SEQUENCE_ID, SequenceId);
  networkMap.Read(ClientEventParameters::FRAME_NUMBER, FrameNumber);
  networkMap.Read(ClientEventParameters::EVENT_ID, EventId);
}

void ClientEvent::BuildBasicParameters(Parameters& parameters) const {
  parameters.addParam<int64_t>("id", AccountId);
  parameters.addParam<int64_t>(ClientEventParameters::SEQUENCE_ID, SequenceId);
  parameters.addParam<int64_t>(ClientEventParameters::FRAME_NUMBER, FrameNumber);
}

int64_t ClientEventDispatcher::Dispatch(ClientEvents& clientEvents, int64_t lastIdProcessed,
                                        uint32_t frameNumber) {
  std::ranges::stable_sort(clientEvents, {}, [](const auto& event) { return event->EventId; });
  const auto firstLater = std::ranges::find_if(clientEvents, [&](const auto& event) {
    return static_cast<uint32_t>(event->FrameNumber) > frameNumber;
  });
  // Taken out first: an event may add others.
  const ClientEvents due(clientEvents.begin(), firstLater);
  clientEvents.erase(clientEvents.begin(), firstLater);
  for (const Engine::Ptr<ClientEvent>& event : due) {
    if (event->EventId <= lastIdProcessed && event->EventId != DEFAULT_ID) continue;
    event->Execute();
    lastIdProcessed = std::max(lastIdProcessed, event->EventId);
  }
  return lastIdProcessed;
}

}  // namespace Zal
