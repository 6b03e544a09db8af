#include "features/login_calendar/login_calendar_state.h"

#include "events/shell_events.h"
#include "features/login_calendar/popup_login_calendar.h"

namespace Zal {

void LoginCalendarState::Begin() {
  if (!LoginCalendarManager::OpensByItself()) return Done();
  _listeners.Add(EventDelegate::ClosePopup, [this](const std::string& popup) {
    if (popup == PopupLoginCalendar::POPUP_ID) Done();
  });
  PopupLoginCalendar::Open();
}

}  // namespace Zal
