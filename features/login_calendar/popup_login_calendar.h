// The login calendars, one at a time: what each brings, and what the player can collect, one by one or all at once. Who
// closes it collects what is left, too.
#pragma once
#include "engine/interface/toggle.h"
#include "features/login_calendar/login_calendar_manager.h"
#include "features/login_calendar/login_calendar_view.h"
#include "ui/popups/popup.h"
#include "ui/widgets/badges/call_to_action_notification.h"

namespace Zal {

class PopupLoginCalendar : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupLoginCalendar";
  static constexpr size_t MOST_CALENDARS = 3;

  // Not while it is open.
  static void Open();

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnDisabled() override;

  // --- Which calendar
  void ShowTabs();
  void ShowCalendar(size_t place);
  // The next one with a reward, which he has room for if possible.
  enum class Among { All, Others };  // the one that is shown only if he has room for its reward
  void ShowNextReward(Among among);

  // --- What is in it
  void Refresh();
  void OnRewardsSeen();

  // --- Leaving
  void ClosePopup() override;
  enum class WhenRefused { Stays, Leaves };
  void Leave(WhenRefused refused);
  Engine::Routine CollectAllAndLeave(ClaimLoginCalendarReward_Request request, WhenRefused refused);

  Ref<Text> _title;
  Ref<Text> _memberBanner;
  std::vector<Ref<Engine::Toggle>> _tabs;
  std::vector<Ref<CallToActionNotification>> _tabBadges;
  Ref<LoginCalendarView> _view;
  Ref<Button> _collectButton, _vipButton, _closeButton;
  LoginCalendarManager::Calendars _calendars;  // as they were when it was opened
  Ptr<LoginCalendarEvent> _calendar;           // the one that is shown
  bool _isLeaving = false;
};

}  // namespace Zal
