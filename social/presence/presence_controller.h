// Tells the player's friends that he is there, and whether he fights, and knows the same of them. Whoever shows people asks
// here, and hears of each change by EventDelegate::PresenceStatusChanged:
//
//   cell.Show(DescribePresence(PresenceController::Instance().GetStatus(account)));
#pragma once
#include "core/singleton/component_singleton.h"
#include "engine/core/listeners.h"
#include "net/services/presence_client.h"
#include "social/presence/presence_status.h"

namespace Zal {

class PresenceController : public ComponentSingleton<PresenceController> {
 public:
  // Once the player's saves are there. From now on he is there for others, too.
  void Begin();
  // Offline for whoever is no friend.
  PresenceStatus GetStatus(int64_t account) const;

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void SetStatus(PresenceStatus status);
  void SetAvailable();
  void WatchFriends();
  static void OnStatusesChanged(const std::vector<OrvexNet::AccountStatus>& changed);

  PresenceStatus _status = PresenceStatus::Offline;
  Engine::Ptr<OrvexNet::PresenceClient> _client;
  Engine::Listeners _listeners, _clientListeners;
};

}  // namespace Zal
