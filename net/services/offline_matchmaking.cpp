#include "net/services/offline_matchmaking.h"

#include "engine/core/log.h"

namespace OrvexNet {

using Engine::Ptr;

OfflineMatchmaking::OfflineMatchmaking(Ptr<SideClientServices> services)
    : SideClient(std::move(services), {"OFFLINEMATCHMAKING", &NetworkInformation::Matchmaking, {}}) {
  _listeners.Add(
      Protocol().Pushed().Of<MatchmakingOfflineAnswerReceived>(),
      [this](const Ptr<MatchmakingOfflineAnswerReceived>& answer) { AnswerReceived.Raise(answer); });
}

void OfflineMatchmaking::OnConnected() {
  const auto request = Engine::New<MatchmakingCreateNotificationQueueRequest>();
  Send(request, [request, weak = weak_from_this()] {
    const auto self = std::static_pointer_cast<OfflineMatchmaking>(weak.lock());
    if (self && !request->IsError()) self->_isOpen = true;
    if (request->IsError())
      Engine::LogWarning("OrvexNet.Matchmaking.Offline",
                         "Couldn't create the message queues. " + request->ErrorString());
  });
}

}  // namespace OrvexNet
