#include "session/services/kill_switch_manager.h"

#include "events/start_up_events.h"

namespace Zal {

// A failed answer changes nothing, but whoever waits goes on.
void KillSwitchManager::OnEnabled() {
  _listeners.Add(EventDelegate::KillSwitchReceivedEvent, [this](const Ptr<GetKillSwitch_Response>& response) {
    if (response && response->Ok) _killSwitchConfig = response->Config;
    EventDelegate::FireKillSwitchReadyEvent();
  });
}

}  // namespace Zal
