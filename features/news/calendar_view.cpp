#include "features/news/calendar_view.h"

#include "core/util/localize.h"
#include "engine/interface/label.h"
#include "engine/interface/layout_element.h"
#include "events/live_event_events.h"
#include "session/time/network_timer.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {
constexpr size_t DAYS = 7;
const Engine::Colour TODAY = Engine::Hex(0xFFC94D);
}  // namespace

// --- A day's button

void NewsCalendarDayItem::Describe(Fields& fields) { fields("_dayButton", _dayButton); }

void NewsCalendarDayItem::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({WIDTH, HEIGHT});
  PlaceFromTop(*_dayButton, 0, 0, {WIDTH, HEIGHT});
}

void NewsCalendarDayItem::SetDayInfo(const CalendarDayObject& day) {
  SetLabel(*_dayButton, Localize(day.DayLocId) + "\n" + std::to_string(day.CalDayNum));
}

void NewsCalendarDayItem::SetHighlighted(bool isHighlighted) {
  _dayButton->Owner().GetBelow<Engine::Text>()->Colour = isHighlighted ? TODAY : Engine::Colour();
}

// --- The week

void NewsCalendarView::Describe(Fields& fields) {
  fields("_dayButtons", _dayButtons, Engine::Count{DAYS});
  fields("_dayNews", _dayNews);
}

void NewsCalendarView::ArrangeTemplate() {
  constexpr float GAP = (NEWS_WIDTH - DAYS * NewsCalendarDayItem::WIDTH) / (DAYS - 1);
  MakeColumn(Owner());
  MakeColumn(*_dayNews);
  Engine::SceneObject& row = Owner().AddChild("Days");
  row.SetSiblingIndex(0);
  row.Add<Engine::LayoutElement>().Prefer({NEWS_WIDTH, NewsCalendarDayItem::HEIGHT});
  for (size_t i = 0; i < DAYS; i++) {
    _dayButtons[i]->Owner().SetParent(&row, Engine::KeepPlace::Local);
    PlaceFromTop(*_dayButtons[i], float(i) * (NewsCalendarDayItem::WIDTH + GAP), 0,
                 {NewsCalendarDayItem::WIDTH, NewsCalendarDayItem::HEIGHT});
  }
}

void NewsCalendarView::Show(const GlimraComponentWeeklyCalendar& calendar) {
  _listeners.Clear();
  _days.clear();
  for (size_t i = 0; i < DAYS; i++) {
    const auto& day = calendar.Days[(WEDNESDAY + i) % DAYS];
    _days.push_back(day ? day : Engine::New<CalendarDayObject>());
    _dayButtons[i]->SetDayInfo(*_days[i]);
    _listeners.Add(_dayButtons[i]->Button().Clicked, [this, i] {
      if (i != _shownDay) ShowDay(i);
      EventDelegate::FireWeeklyDayItemPressed(static_cast<int32_t>(i));
    });
  }
  ShowDay(GetCurrentDay());
}

size_t NewsCalendarView::GetCurrentDay() {
  constexpr size_t FROM_SUNDAY = WEDNESDAY + 1;
  const auto now = Orvex::DateTime::FromUnixMilliseconds(NetworkTimer::GetServerTime()).ToLocal();
  return (size_t(now.DayOfWeek()) + DAYS - FROM_SUNDAY) % DAYS;
}

void NewsCalendarView::ShowDay(size_t day) {
  _shownDay = day;
  for (size_t i = 0; i < DAYS; i++) _dayButtons[i]->SetHighlighted(i == day);
  ShowBlocks(*_dayNews, _days[day]->GetDailyNewsInfo());
  EventDelegate::FireUpdateNewsDetailedViewSize();
}

void GlimraComponentWeeklyCalendar::SetupComponent(Engine::SceneObject& view) const {
  view.GetBelow<NewsCalendarView>()->Show(*this);
}

}  // namespace Zal
