#include "net/webservices/outcome_events.h"

#include "engine/tasks/background.h"

namespace OrvexNet {

Engine::Task<> TellOutcome(Engine::Ptr<WebServiceRequest> request, Engine::Task<> sent) {
  const auto& named = Engine::World::Current().Get<OutcomeEvents>().Of;
  const auto found = named.find(typeid(*request));
  if (found == named.end()) co_return;
  const std::vector<OutcomeEvents::Raise> events = found->second;
  co_await sent;
  // Whoever asked goes on in this turn already.
  co_await Engine::SwitchTo(Engine::World::Current().MainThread);
  for (const OutcomeEvents::Raise& raise : events) raise(request);
}

}  // namespace OrvexNet
