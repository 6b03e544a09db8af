// The week within the news: a button for each day, and below them what the chosen one brings. It opens on today.
#pragma once
#include "features/news/block_views.h"
#include "features/news/news_calendar.h"

namespace Zal {

class NewsCalendarDayItem : public Engine::Component {
 public:
  static constexpr float WIDTH = 112, HEIGHT = 130;

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  void SetDayInfo(const CalendarDayObject& day);
  void SetHighlighted(bool isHighlighted);
  Engine::Button& Button() const { return *_dayButton; }

 private:
  Engine::Ref<Engine::Button> _dayButton;
};

class NewsCalendarView : public Engine::Component {
 public:
  // The first one in the row.
  static constexpr int32_t WEDNESDAY = 2;

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  void Show(const GlimraComponentWeeklyCalendar& calendar);

 private:
  // By the server's time and the player's zone.
  static size_t GetCurrentDay();
  void ShowDay(size_t day);

  std::vector<Engine::Ref<NewsCalendarDayItem>> _dayButtons;
  Engine::Ref<Engine::SceneObject> _dayNews;
  std::vector<Ptr<CalendarDayObject>> _days;
  size_t _shownDay = 0;
};

}  // namespace Zal
