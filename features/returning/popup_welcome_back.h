// What welcomes a player back for a while: the pass with its steps, the offers for him alone, and his calendar, a tab
// each. It closes when nothing of it is left.
#pragma once
#include "engine/interface/toggle.h"
#include "features/login_calendar/login_calendar_view.h"
#include "features/returning/returner_pass_row.h"
#include "store/screens/store_grid_section.h"
#include "ui/popups/popup.h"
#include "ui/widgets/badges/call_to_action_notification.h"
#include "ui/widgets/price_button.h"
#include "ui/widgets/rows.h"
#include "ui/widgets/tab_group.h"
#include "ui/widgets/timer.h"

namespace Zal {

enum class WelcomeBackTabId : int32_t { None, CheckIn, ReturnerPass, ExclusiveOffers };

class PopupWelcomeBack : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupWelcomeBack";
  static void Open();

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnFirstFrame() override;
  void OnFrame() override;
  void Refresh();
  void TellWhatIsOver() const;
  void ShowTabs();
  void ShowPass(const WBReturnerPass& pass);
  void ShowOffers();
  void TellSteps(const WBReturnerPass& pass);
  // To what he can collect, or else to the step that comes next.
  void GoToNextReward();
  bool SeesReward() const;
  void BuyPass();
  // Asks him first.
  void OfferStep();
  Engine::Routine BuyStep();

  Ref<Text> _title;
  Ref<Engine::Toggle> _passTab, _offersTab, _calendarTab;
  Ref<CallToActionNotification> _passBadge, _offersBadge;
  Ref<TabGroup<WelcomeBackTabId>> _tabs;
  Ref<Timer> _timerText;
  Ref<Text> _progress;
  Ref<PassHeading> _tracks;
  Ref<Engine::SceneObject> _steps;
  Ref<StoreGridSection> _offers;
  Ref<LoginCalendarView> _calendar;
  Ref<PriceButton> _unlockButton, _premiumButton;
  Ref<Button> _upButton, _downButton;
  StepShortcuts _shortcuts{_upButton, _downButton};
  Ref<Button> _infoButton, _closeButton;
  Rows<ReturnerPassRow> _rows{_steps};
  int64_t _shownPass = 0;  // by its beginning
  double _nextLook = 0;
};

}  // namespace Zal
