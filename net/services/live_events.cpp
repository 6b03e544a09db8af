#include "net/services/live_events.h"

#include "base/liveops/glimra_types.h"
#include "engine/core/log.h"
#include "engine/fields/fields.h"
#include "net/protocol/session_json.h"

namespace OrvexNet {

using Engine::New;
using Engine::Optional;
using Engine::Ptr;

namespace {

const SfcCommand<GlimraEventFilterRequest> GET_EVENTS("x.ef");

Orvex::ScheduledEvent Convert(const ScheduledEvent& scheduled) {
  Orvex::ScheduledEvent event;
  static_cast<Orvex::ScheduleTimes&>(event) = scheduled;
  static_cast<Orvex::ScheduleTracking&>(event) = scheduled;
  event.Name = scheduled.Name;
  // What is no identifier names no class.
  event.Type = Orvex::Guid::Parse(scheduled.Type).value_or(Orvex::Guid());
  event.Data = ToJson(New<GameServerMap>(scheduled.Data));
  return event;
}

}  // namespace

void ScheduledEvent::Describe(Engine::Fields& fields) {
  fields("s", Start);
  fields("e", End);
  fields("i", TrackingId);
  fields("n", Name);
  fields("t", Type);
  fields("d", Data);
  fields("r", Revision, Optional{});
  fields("p", TemporalName, Optional{});
  fields("as", AdjustedStart, Optional{});
  fields("ae", AdjustedEnd, Optional{});
  fields("aq", Acquired, Optional{});
  fields("su", SpinUp, Optional{});
  fields("dc", Decay, Optional{});
}

void GlimraEventFilterResponse::Describe(Engine::Fields& fields) {
  fields("e", Events);
  SfcResponse::Describe(fields);
}

void GlimraEventFilterRequest::Describe(Engine::Fields& fields) {
  fields("b", DateStart);
  fields("e", DateEnd);
  SfcRequestFor::Describe(fields);
}

auto ActiveEventFetcher::Fetch(Ptr<IGameServer> gameServer, Ptr<Orvex::IGlimraTimeProvider> timeProvider,
                               Orvex::DateTime utcFrom, Orvex::DateTime utcTo) -> Engine::Task<Events> {
  const auto request = New<GlimraEventFilterRequest>();
  request->DateStart = utcFrom.ToUnixMilliseconds();
  request->DateEnd = utcTo.ToUnixMilliseconds();
  Events events;
  try {
    const Ptr<SfcResponse> answer = co_await gameServer->SendAsync(request);
    const auto response = answer.As<GlimraEventFilterResponse>();
    if (!response || !response->Ok) co_return events;
    for (const ScheduledEvent& scheduled : response->Events) {
      if (const auto event = Orvex::GlimraHelper::FromScheduledEvent(Convert(scheduled), timeProvider))
        events.push_back(event);
    }
  } catch (const std::exception& failure) {
    Engine::LogWarning("OrvexNet.Glimra", std::string("The live events didn't come: ") + failure.what());
  }
  co_return events;
}

}  // namespace OrvexNet
