#include "features/daily_login/popup_daily_login.h"

#include <ranges>

#include "base/values/units_of_time.h"
#include "commands/framework/ask.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "engine/interface/layout_group.h"
#include "events/live_event_events.h"
#include "events/shell_events.h"
#include "events/store_events.h"
#include "features/daily_login/daily_login_manager.h"
#include "features/returning/popup_welcome_back.h"
#include "store/subscription/popup_vip_subscription.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/input_block.h"

namespace Zal {

namespace {

constexpr int32_t DAYS_OF_A_WEEK = 7, BIG_GIFT_DISPLAY_COUNT = 3;
constexpr const char* BLOCKER_ID = "DailyLoginPopup active";

bool IsVip() { return RunningGame::Current().HasActiveSubscription(); }

CalendarCell::Look LookOf(DailyLoginSave::DayState state) {
  using State = DailyLoginSave::DayState;
  switch (state) {
    case State::Ready:
      return CalendarCell::Look::Ready;
    case State::Collected:
      return CalendarCell::Look::Collected;
    case State::Missed:
      return CalendarCell::Look::Missed;
    default:
      return CalendarCell::Look::Ahead;
  }
}

}  // namespace

void PopupDailyLogin::Open() {
  if (!PopupManager::Instance().IsPopupOpen(PopupWelcomeBack::POPUP_ID))
    PopupManager::Instance().Show(POPUP_ID);
}

void PopupDailyLogin::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_gridTimerText", _gridTimer);
  fields("_days", _days);
  fields("_nextGiftTimerText", _nextGiftTimer);
  fields("_bigGifts", _bigGifts);
  fields("_collectTodayButton", _collectTodayButton);
  fields("_vipButton", _vipButton);
  fields("_closeButton", _closeButton);
}

void PopupDailyLogin::ArrangeTemplate() {
  Engine::GridLayoutGroup::AddTo(*_days, {CalendarCell::WIDTH, CalendarCell::HEIGHT}, {8, 8}, DAYS_OF_A_WEEK);
  auto& row = _bigGifts->Add<Engine::HorizontalLayoutGroup>();
  row.Spacing = 24;
  row.ControlsChildWidth = row.ControlsChildHeight = true;
}

void PopupDailyLogin::OnEnabled() {
  Popup::OnEnabled();
  EventDelegate::OnHideBottomHud(BLOCKER_ID);
  EventDelegate::OnHideTopHud();
  _title->SetText(Localize("IDS_DAILYLOGIN_TITLE"));
  SetLabel(*_collectTodayButton, Localize("IDS_COLLECT"));
  _listeners.Add(_collectTodayButton->Clicked, [this] { Start(Collect()); });
  SetLabel(*_vipButton, Localize("IDS_DAILYLOGIN_VIP"));
  CloseOnClick(_closeButton);
  _listeners.Add(_vipButton->Clicked, [] {
    PopupVipSubscription::Open(
        {.Leads = MembershipPerk::DailyGifts, .Context = TrackingContextType::DailyLogin});
  });
  _listeners.Add(EventDelegate::DailyLoginSaveRefreshed, this, &PopupDailyLogin::Refresh);
  _listeners.Add(EventDelegate::SubscriptionStatusChanged, [this](auto) { Refresh(); });
  Refresh();
}

void PopupDailyLogin::OnDisabled() {
  EventDelegate::OnShowBottomHud(BLOCKER_ID);
  EventDelegate::OnShowTopHud();
  EventDelegate::FireDailyLoginPopupClosed();
}

void PopupDailyLogin::Refresh() {
  if (!DailyLoginManager::IsOpen()) return ClosePopup();
  _vipButton->Owner().SetActive(!IsVip());
  ShowGrid();
  ShowBigGifts();
}

void PopupDailyLogin::ShowGrid() {
  const DailyLoginSave& save = DailyLoginManager::Save();
  const int64_t now = NetworkTimer::GetServerTime();
  _cells.Show(std::views::iota(0, DailyLoginSave::GRID_DAY_COUNT), [&](CalendarCell& cell, int32_t day) {
    const auto gift = save.GiftOf(day, IsVip());
    gift ? cell.Show(*gift) : cell.Show(nullptr, 0);
    cell.SetCaption(Localize("IDS_DAILYLOGIN_DAY", {day + 1}));
    cell.SetLook(LookOf(save.StateOf(day, now)), (day + 1) % DAYS_OF_A_WEEK == 0);
    cell.OnCollect = [this] { Start(Collect()); };
  });
  const bool isReady = save.IsGridRewardReady(now);
  _gridTimer->SetPreTextLocId("IDS_DAILYLOGIN_GRID_ENDS");
  _gridTimer->NetTimer.SetEndTimestamp(save.GridEnd());
  _gridTimer->StartTimer();
  _collectTodayButton->Owner().SetActive(isReady);
  _nextGiftTimer->SetPreTextLocId("IDS_DAILYLOGIN_NEXT_GIFT");
  _nextGiftTimer->NetTimer.SetEndTimestamp(DailyLoginSave::GetDailyReset(now) + Orvex::MS_PER_DAY);
  _nextGiftTimer->StartTimer();
}

void PopupDailyLogin::ShowBigGifts() {
  const DailyLoginSave& save = DailyLoginManager::Save();
  const auto ahead = save.BigGiftsAhead(IsVip());
  _bigGiftCells.Show(ahead | std::views::take(BIG_GIFT_DISPLAY_COUNT),
                     [&](BigGift& cell, const auto& gift) { cell.Show(*gift, save, gift == ahead.front()); });
}

Engine::Routine PopupDailyLogin::Collect() {
  const InputBlock wait("Daily gift being collected");
  const auto answer = co_await Ask(DailyLoginReward_Request(DailyLoginReward_Request::GRID));
  if (HasSucceeded(answer)) co_return;
  EventDelegate::TellFailure();
  DailyLoginManager::Instance().Renew();
}

}  // namespace Zal
