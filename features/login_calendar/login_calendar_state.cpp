#include "features/login_calendar/login_calendar_state.h"

#include "events/shell_events.h"
#include "features/login_calendar/popup_login_calendar.h"
#include "features/rewards/reward_collect_controller.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void LoginCalendarState::Begin() {
  if (!LoginCalendarManager::OpensByItself()) return Done();
  _listeners.Add(EventDelegate::ClosePopup,
                 [this](const std::string& popup) { _isClosed |= popup == PopupLoginCalendar::POPUP_ID; });
  PopupLoginCalendar::Open();
}

// What he has collected may want words of its own, such as that there is no room for all.
void LoginCalendarState::OnUpdate() {
  constexpr int32_t BETWEEN_TWO = 5;
  if (!_isClosed) return;
  const bool isBusy =
      PopupManager::Instance().IsPopupOpen() || RewardCollectController::Instance().IsCollecting();
  _freeFrames = isBusy ? 0 : _freeFrames + 1;
  if (_freeFrames > BETWEEN_TWO) Done();
}

}  // namespace Zal
