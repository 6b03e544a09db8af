// One login calendar: what each of its days brings, and when the next one opens. A tap collects what is ready. It follows the
// player's progress by itself. Its days stand in weeks, or in one row that can be dragged (ForceListLayout).
#pragma once
#include "commands/login_calendar/login_calendar_messages.h"
#include "features/rewards/lists/calendar_cell.h"
#include "ui/widgets/previews/preview_image_loader.h"
#include "ui/widgets/rows.h"
#include "ui/widgets/scroll_rect_snap.h"
#include "ui/widgets/timer.h"

namespace Zal {

class LoginCalendarView : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void Show(const Ptr<LoginCalendarEvent>& calendar);

 private:
  void OnCreated() override;
  void OnEnabled() override;

  void Refresh();
  Engine::Routine GoToNextDay();
  void ShowEnd();
  void ShowNextReward();
  void ShowSegment(CalendarCell& cell, int32_t segment);
  void OnSegment(int32_t segment);
  Engine::Routine Collect(ClaimLoginCalendarReward_Request request);

  Engine::Ref<Engine::Image> _memberFrame;
  Engine::Ref<PreviewImageLoader> _banner;
  Engine::Ref<Timer> _endTimer;
  Engine::Ref<Engine::SceneObject> _days;
  Engine::Ref<ScrollRectElementSnap> _row;
  Engine::Ref<Engine::SceneObject> _rowDays;
  Engine::Ref<Timer> _nextTimer;
  Engine::Ref<Engine::Text> _completeText;
  Rows<CalendarCell> _cells{_days}, _rowCells{_rowDays};
  Ptr<LoginCalendarEvent> _calendar;
  std::optional<CalendarProgress> _progress;  // none before his first login
};

}  // namespace Zal
