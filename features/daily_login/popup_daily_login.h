// The gifts of the day: a grid with one for each day, of which the player collects today's, and the next big ones.
#pragma once
#include "features/daily_login/big_gift.h"
#include "features/rewards/lists/calendar_cell.h"
#include "ui/popups/popup.h"
#include "ui/widgets/rows.h"
#include "ui/widgets/timer.h"

namespace Zal {

class PopupDailyLogin : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupDailyLogin";

  // Not over the popup that welcomes a player back.
  static void Open();

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void Refresh();
  void ShowGrid();
  void ShowBigGifts();
  Engine::Routine Collect();

  Ref<Text> _title;
  Ref<Timer> _gridTimer, _nextGiftTimer;
  Ref<Engine::SceneObject> _days, _bigGifts;
  Ref<Button> _collectTodayButton, _vipButton, _closeButton;
  Rows<CalendarCell> _cells{_days};
  Rows<BigGift> _bigGiftCells{_bigGifts};
};

}  // namespace Zal
