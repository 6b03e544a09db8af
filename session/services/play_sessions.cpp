#include "session/services/play_sessions.h"

#include "commands/framework/command_ids.h"
#include "events/command_events.h"
#include "events/start_up_events.h"

namespace Zal {

void PlaySessions::OnEnabled() {
  _listeners.Add(EventDelegate::onNewSession,
                 [](float) { EventDelegate::OnExecuteDefaultCommand(CommandIds::NEW_SESSION); });
  _listeners.Add(EventDelegate::onNewSessionResponse, &EventDelegate::FireStartNewSessionEvent);
}

}  // namespace Zal
