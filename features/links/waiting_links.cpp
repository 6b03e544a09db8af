#include "features/links/waiting_links.h"

#include "data/framework/running_game.h"
#include "engine/scene/world.h"
#include "events/player_events.h"
#include "features/links/in_app_link.h"

namespace Zal {

void WaitingLinks::OnCreated() {
  _listeners.Add(EventDelegate::PlayerStatusRetrieved,
                 [this](const Ptr<GetPlayerStatus_Response>&) { OnPlayerThere(); });
}

// Whoever logs in first is the one for whom a new link has come.
void WaitingLinks::OnPlayerThere() {
  InAppLink& link = GetWorld().Get<InAppLink>();
  const int64_t account = RunningGame::Current().AccountId();
  if (account == link.Account) return;
  _links.Load(account);
  if (link.Account == 0 && !link.Address.empty()) {
    std::erase(_links.Items, link.Address);
    _links.Items.insert(_links.Items.begin(), link.Address);
    _links.Save();
  }
  link = {_links.Items.empty() ? "" : _links.Items.front(), account};
}

void WaitingLinks::Forget() {
  std::string& present = GetWorld().Get<InAppLink>().Address;
  if (std::erase(_links.Items, std::exchange(present, "")) > 0) _links.Save();
}

}  // namespace Zal
