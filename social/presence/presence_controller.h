// Tells the player's friends and his alliance that he is there, and whether he fights, and knows the same of them. Whoever
// shows people asks here, and hears of each change by EventDelegate::PresenceStatusChanged:
//
//   cell.Show(DescribePresence(PresenceController::Instance().GetStatus(account)));
#pragma once
#include "core/singleton/component_singleton.h"
#include "engine/core/listeners.h"
#include "events/awaited_push.h"
#include "net/services/presence_client.h"
#include "social/presence/presence_status.h"

namespace Zal {

class PresenceController : public ComponentSingleton<PresenceController> {
 public:
  // Once the player's saves are there. From now on he is there for others, too.
  void Begin();
  // Switched off by the server: nobody can be told who is there.
  bool IsDisabled() const { return _client && _client->IsDisabled(); }
  // Offline for the player himself, and for whoever is neither a friend nor in his alliance.
  PresenceStatus GetStatus(int64_t account) const;
  // While nobody can say who is there, any friend may be: the server knows better.
  PresenceStatus GetStatusForFight(int64_t account) const;
  // Who waits for the player has time for him, and for nobody else. 0 is nobody.
  void SetChallenger(int64_t account);

  // What the player does, for who knows it. During battles nobody needs to say it.
  void SetStatus(PresenceStatus status);
  // He could fight, as far as he has come.
  void SetAvailable();

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void WatchPeople();
  static void OnStatusesChanged(const std::vector<OrvexNet::AccountStatus>& changed);

  PresenceStatus _status = PresenceStatus::Offline;
  AwaitedPush _match;  // that he is to join
  int64_t _challenger = 0;
  Engine::Ptr<OrvexNet::PresenceClient> _client;
  Engine::Listeners _clientListeners;
};

}  // namespace Zal
