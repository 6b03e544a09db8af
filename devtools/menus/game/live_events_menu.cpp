#include "devtools/menus/game/live_events_menu.h"

#include "base/values/time.h"
#include "net/services/live_events.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/time/time_util.h"

namespace Zal {

namespace {

constexpr int64_t DAY = 86'400'000;

struct Asked {
  int64_t From = TimeUtil::GetCurrentTime(), To = From + DAY;
  // Answers may come when the menu is closed.
  std::shared_ptr<std::vector<DebugMenu::Line>> Events = std::make_shared<std::vector<DebugMenu::Line>>();
  DebugMenu::TableState Table;
};

void Fetch(const Asked& asked) {
  const auto events =
      OrvexNetWrapper::GetService<OrvexNet::ActiveEventFetcher>()->GetActiveEventsForDateRange(
          Orvex::DateTime::FromUnixMilliseconds(asked.From), Orvex::DateTime::FromUnixMilliseconds(asked.To));
  events.WhenDone([events, lines = asked.Events] {
    lines->clear();
    for (const auto& event : events.Result())
      lines->push_back(
          {event->TrackingId,
           {event->TrackingId, event->Actual.UtcBeginAt.ToText(), event->Actual.UtcEndAt.ToText()}});
  });
}

}  // namespace

void ShowLiveEventsMenu(DebugMenu& menu) {
  Asked& asked = menu.Keep<Asked>();
  menu.Date("From", asked.From, [&asked](int64_t time) { asked.From = time; });
  menu.Date("To", asked.To, [&asked](int64_t time) { asked.To = time; });
  menu.Button("Get events", [&asked] { Fetch(asked); });
  menu.Table(asked.Table, {"Event", "Begins", "Ends"}, *asked.Events);
}

}  // namespace Zal
