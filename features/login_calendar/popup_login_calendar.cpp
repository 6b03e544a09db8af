#include "features/login_calendar/popup_login_calendar.h"

#include <algorithm>

#include "commands/framework/ask.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "engine/painter/theme.h"
#include "events/reward_events.h"
#include "events/shell_events.h"
#include "events/store_events.h"
#include "features/live_events/glimra_event_extensions.h"
#include "features/rewards/overflow/overflow_popups.h"
#include "store/subscription/popup_vip_subscription.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/input_block.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

constexpr const char* BLOCKER_ID = "PopupLoginCalendar active";

}  // namespace

void PopupLoginCalendar::Open() {
  PopupManager& popups = PopupManager::Instance();
  if (popups.IsPopupOpen(POPUP_ID)) return;
  const auto parameters = New<Parameters>();
  parameters->addParam(PopupParameters::OVERRIDE_SORTING_LAYER, "MenuOverlay");
  popups.Show(POPUP_ID, parameters);
}

void PopupLoginCalendar::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_memberBanner", _memberBanner);
  fields("_calendarTab", _tabs, Engine::Count{MOST_CALENDARS});
  fields("_tabBadge", _tabBadges, Engine::Count{MOST_CALENDARS});
  fields("_view", _view);
  fields("_collectButton", _collectButton);
  fields("_vipButton", _vipButton);
  fields("_closeButton", _closeButton);
}

void PopupLoginCalendar::ArrangeTemplate() {
  for (size_t i = 0; i < MOST_CALENDARS; i++) _tabBadges[i]->PutOn(*_tabs[i], {});
}

void PopupLoginCalendar::OnEnabled() {
  Popup::OnEnabled();
  EventDelegate::OnHideBottomHud(BLOCKER_ID);
  EventDelegate::OnHideTopHud();
  SetLabel(*_collectButton, Localize("IDS_COLLECT"));
  _listeners.Add(_collectButton->Clicked, [this] { Leave(WhenRefused::Stays); });
  _memberBanner->SetText(Localize("IDS_LOGINCALENDAR_MEMBER"));
  SetLabel(*_vipButton, Localize("IDS_DAILYLOGIN_VIP"));
  _listeners.Add(_vipButton->Clicked, [] {
    PopupVipSubscription::Open(
        {.Leads = MembershipPerk::DailyGifts, .Context = TrackingContextType::LoginCalendar});
  });
  _listeners.Add(_closeButton->Clicked, [this] { Leave(WhenRefused::Leaves); });
  SetBackAction([this] { Leave(WhenRefused::Leaves); });
  _listeners.Add(EventDelegate::LoginCalendarSaveUpdated, this, &PopupLoginCalendar::Refresh);
  _listeners.Add(EventDelegate::RewardCollectFinished, this, &PopupLoginCalendar::OnRewardsSeen);
  _listeners.Add(EventDelegate::SubscriptionStatusChanged, [this](auto) { Refresh(); });
  _listeners.Add(EventDelegate::LoginCalendarCollectLaterEvent, [this] {
    if (LoginCalendarManager::IsAutomaticFlow()) ShowNextReward(Among::Others);
  });
  _calendars = LoginCalendarManager::VisibleCalendars();
  ShowTabs();
  ShowCalendar(0);
  ShowNextReward(Among::All);
}

void PopupLoginCalendar::OnDisabled() {
  EventDelegate::OnShowBottomHud(BLOCKER_ID);
  // What had no room may still be listed, and brings the bar back when it closes.
  if (!PopupManager::IsValid() ||
      !PopupManager::Instance().IsPopupOpen(PopupLoginCalendarRewardOverflowSummary::POPUP_ID))
    EventDelegate::OnShowTopHud();
}

// --- Which calendar

void PopupLoginCalendar::ShowTabs() {
  for (size_t i = 0; i < _tabs.size(); i++) {
    _tabs[i]->Owner().SetActive(_calendars.size() > 1 && i < _calendars.size());
    if (i >= _calendars.size()) continue;
    SetLabel(*_tabs[i], Localize(_calendars[i]->NameLoc));
    _tabBadges[i]->Ids = {{CallToActionId::LoginCalendar, _calendars[i]->TrackingId}};
    _tabBadges[i]->Refresh();
    _listeners.Add(_tabs[i]->Changed, [this, i](bool) { ShowCalendar(i); });
  }
}

void PopupLoginCalendar::ShowCalendar(size_t place) {
  if (place >= _calendars.size()) return;
  _calendar = _calendars[place];
  _view->Show(_calendar);
  for (size_t i = 0; i < _tabs.size(); i++) _tabs[i]->SetIsOnSilently(i == place);
  Refresh();
}

void PopupLoginCalendar::ShowNextReward(Among among) {
  const auto isReady = [](const auto& calendar) { return LoginCalendarManager::HasRewardReady(*calendar); };
  const auto fits = [](const auto& calendar) { return LoginCalendarManager::HasFittingReward(*calendar); };
  // From the one that is shown on, in a circle.
  auto order = _calendars;
  if (const auto shown = std::ranges::find(order, _calendar); shown != order.end())
    std::ranges::rotate(order, shown);
  auto next = std::ranges::find_if(order, fits);
  if (next == order.end()) {
    if (among == Among::Others) std::erase(order, _calendar);
    next = std::ranges::find_if(order, isReady);
  }
  if (next != order.end()) ShowCalendar(size_t(std::ranges::find(_calendars, *next) - _calendars.begin()));
}

// --- What is in it

void PopupLoginCalendar::Refresh() {
  // Those that have begun meanwhile aren't here.
  const bool canCollect = std::ranges::any_of(
      _calendars, [](const auto& calendar) { return LoginCalendarManager::HasRewardReady(*calendar); });
  _collectButton->Owner().SetActive(canCollect);
  _title->SetText(Localize(_calendar ? _calendar->NameLoc : "IDS_LOGINCALENDAR_BUTTON"));
  const bool isMember = RunningGame::Current().HasActiveSubscription();
  _title->Colour = _memberBanner->Colour = isMember ? Engine::Theme::ACCENT : Engine::Colour();
  _memberBanner->Owner().SetActive(isMember);
  const bool isOver = _calendar && GlimraEventExtensions::HasEnded(*_calendar);
  _vipButton->Owner().SetActive(!isMember && !isOver);
}

void PopupLoginCalendar::OnRewardsSeen() {
  if (_isLeaving) return ClosePopup();
  const CalendarProgress* const progress =
      _calendar ? LoginCalendarManager::Save().Find(*_calendar) : nullptr;
  const bool isComplete = progress && progress->IsComplete(*_calendar);
  if (isComplete || LoginCalendarManager::IsAutomaticFlow()) ShowNextReward(Among::Others);
}

// --- Leaving

// Only who leaves it himself has seen today's.
void PopupLoginCalendar::ClosePopup() {
  LoginCalendarManager::ConsumeAutomaticFlow();
  Popup::ClosePopup();
}

void PopupLoginCalendar::Leave(WhenRefused refused) {
  ClaimLoginCalendarReward_Request request;
  request.ClaimAllRewards = true;
  for (const auto& calendar : _calendars) {
    if (LoginCalendarManager::HasRewardReady(*calendar)) request.EventIdList.push_back(calendar->TrackingId);
  }
  if (request.EventIdList.empty()) return ClosePopup();
  Start(CollectAllAndLeave(request, refused));
}

// It closes once he has seen what he got. When that failed, or he has no room for anything, it stays ready for him.
Engine::Routine PopupLoginCalendar::CollectAllAndLeave(ClaimLoginCalendarReward_Request request,
                                                       WhenRefused refused) {
  const InputBlock wait("Calendars' rewards being collected");
  _isLeaving = true;
  const auto answer = co_await Ask(request);
  const bool isCollected = HasSucceeded(answer);
  // The first time each day, all that has no room is listed.
  const bool isKept = isCollected && answer->Rewards.empty() && !answer->OverflowSegmentIndexes.empty() &&
                      !LoginCalendarManager::IsAutomaticFlow();
  if (!isCollected) EventDelegate::TellFailure();
  if ((!isCollected || isKept) && refused == WhenRefused::Stays) {
    if (isKept) ToasterNotificationCenter::Instance().Post("IDS_OVERFLOW_KEPT");
    _isLeaving = false;
  } else if (!isCollected || answer->Rewards.empty()) {
    ClosePopup();
  }
}

}  // namespace Zal
