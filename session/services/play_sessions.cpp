#include "session/services/play_sessions.h"

#include "commands/framework/ask.h"
#include "commands/session/new_session.h"
#include "events/start_up_events.h"
#include "session/time/network_timer.h"

namespace Zal {

void PlaySessions::OnEnabled() {
  _listeners.Add(EventDelegate::onNewSession, [](float) {
    NewSession_Request request;
    request.SessionTime = NetworkTimer::GetServerTime();
    Ask(request).Forget();
  });
  _listeners.Add(EventDelegate::onNewSessionResponse, &EventDelegate::FireStartNewSessionEvent);
}

}  // namespace Zal
