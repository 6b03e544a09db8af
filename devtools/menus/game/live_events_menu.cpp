#include "devtools/menus/game/live_events_menu.h"

#include <filesystem>

#include "base/json/json_value.h"
#include "base/values/time.h"
#include "base/values/units_of_time.h"
#include "engine/files/directories.h"
#include "engine/scene/world.h"
#include "net/services/live_events.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/time/time_util.h"

namespace Zal {

namespace {

struct Asked {
  int64_t From = TimeUtil::GetCurrentTime(), To = From + Orvex::MS_PER_DAY;
  // Answers may come when the menu is closed.
  std::shared_ptr<std::vector<DebugMenu::Line>> Events = std::make_shared<std::vector<DebugMenu::Line>>();
  DebugMenu::TableState Table;
  std::string Shipped;  // the file that is looked at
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

// --- Those that ship with the game, and come again and again

std::string LinesOf(std::string text) {
  constexpr size_t LONGEST = 34;
  for (size_t end = LONGEST; end < text.size(); end += LONGEST + 1) text.insert(end, "\n");
  return text;
}

void ListShipped(DebugMenu& menu, Asked& asked) {
  const Engine::Folder& package = Engine::World::Current().Get<Engine::Directories>().Package;
  const auto nameOf = [](const std::string& file) { return std::filesystem::path(file).stem().string(); };
  const auto options = [&package, nameOf] {
    std::vector<DebugOption> files;
    for (const std::string& file : package.List("live_events")) files.push_back({nameOf(file), file});
    return files;
  };
  menu.Heading("Shipped with the game");
  menu.Choice("Event", asked.Shipped.empty() ? "None" : nameOf(asked.Shipped), options,
              [&asked](const std::string& file) { asked.Shipped = file; });
  const auto text = asked.Shipped.empty() ? std::nullopt : package.ReadIfThere(asked.Shipped);
  if (!text) return;
  const Orvex::JsonValue event = Orvex::JsonValue::Parse(*text);
  if (const auto* const members = event.As<Orvex::JsonValue::Object>())
    for (const auto& [name, value] : *members) menu.Value(name, LinesOf(value.ToText()));
}

}  // namespace

void ShowLiveEventsMenu(DebugMenu& menu) {
  Asked& asked = menu.Keep<Asked>();
  menu.Date("From", asked.From, [&asked](int64_t time) { asked.From = time; });
  menu.Date("To", asked.To, [&asked](int64_t time) { asked.To = time; });
  menu.Button("Get events", [&asked] { Fetch(asked); });
  menu.Table(asked.Table, {"Event", "Begins", "Ends"}, *asked.Events);
  ListShipped(menu, asked);
}

}  // namespace Zal
