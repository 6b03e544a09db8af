// The game's event hub. Who wants to know subscribes, who has news raises, and neither has to know the other:
//
//   _listeners.Add(EventDelegate::CurrenciesChanged, [this](const auto&) { Refresh(); });
//   EventDelegate::OnCurrenciesChanged(changedResourceTypes);
//
// Events are raised at their moment, also where nobody listens yet: a feature can be hung on it without touching who
// raises it. What goes with each answer to a command is named beside the command (RaiseWithAnswers, in
// commands/framework/define_command.h), what goes with the outcome of a call to a web service in the setup of who asks
// (RaiseWithOutcome, in net/webservices/outcome_events.h).
//
// The events stand in a header per family, each with the type of its handlers and the operation that raises
// it. They are raised on the main thread.
#pragma once
#include <any>
#include <cstdint>
#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "base/values/dictionary.h"
#include "engine/core/event.h"
#include "engine/core/ptr.h"
#include "engine/scene/forward.h"

namespace Zal::EventDelegate {

using Engine::Handler;
using Engine::Ptr;
using Engine::Ref;
using Orvex::Dictionary;

// What analytics is told about something, by the name of each property.
using Properties = Dictionary<std::string, std::any>;

// Ends all subscriptions, and takes back whatever else the hub was given. The end of a world does this, so
// that nothing of it is heard in the next one.
void Reset();

extern Engine::EventGroup AllEvents;

template <class HandlerType>
class Event;
template <class... Arguments>
class Event<Handler<Arguments...>> : public Engine::LastingEvent<Arguments...> {
 public:
  constexpr Event() : Engine::LastingEvent<Arguments...>(AllEvents) {}
};

}  // namespace Zal::EventDelegate
