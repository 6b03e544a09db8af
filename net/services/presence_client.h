// Tells the backend what the player does, and hears who else is there. What a status says is the game's own matter, except
// for "offline". Main thread.
#pragma once
#include <map>

#include "net/services/presence_messages.h"
#include "net/services/side_client.h"

namespace OrvexNet {

class PresenceClient : public SideClient {
 public:
  explicit PresenceClient(Engine::Ptr<SideClientServices> services);

  // The player's own. Also told to each later connection.
  void SetStatus(const std::string& status);
  // From now on, these and nobody else.
  void Watch(const std::vector<int64_t>& accounts);
  // Empty for somebody who isn't watched.
  std::string StatusOf(int64_t account) const;
  // Of watched people. Without a connection, they all are offline.
  Engine::Event<const std::vector<AccountStatus>&> StatusesChanged;

 private:
  void OnConnected() override;
  void OnLost() override;
  void OnAccountChanged() override { _watched.clear(); }
  void OnStatuses(const Engine::Ptr<PresenceStatusChangedEvent>& event) { Take(event->Statuses); }
  void Take(const std::vector<AccountStatus>& told);
  void TellStatus(std::optional<Orvex::TimeSpan> timeOut = Orvex::TimeSpan());
  void TellWatched();

  std::string _status = PRESENCE_OFFLINE;
  std::map<int64_t, std::string> _watched;
};

}  // namespace OrvexNet
