#include "features/login_calendar/popup_login_calendar.h"

#include <algorithm>
#include <ranges>

#include "commands/framework/ask.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/records/resources/resource_type_data.h"
#include "engine/interface/layout_element.h"
#include "engine/interface/layout_group.h"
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
constexpr int32_t COLUMNS = 7;

CalendarCell::Look LookOf(CalendarProgress::SegmentState state) {
  using State = CalendarProgress::SegmentState;
  switch (state) {
    case State::PendingReward:
      return CalendarCell::Look::Next;
    case State::RewardReady:
      return CalendarCell::Look::Ready;
    case State::Collected:
      return CalendarCell::Look::Collected;
    default:
      return CalendarCell::Look::Ahead;
  }
}

// On which day or in which hour a segment opens at the earliest.
std::string CaptionOf(const LoginCalendarEvent& calendar, int32_t segment) {
  int32_t logins = 0;
  for (int32_t i = 0; i <= segment; i++)
    logins += calendar.CalendarSegments->SegmentList[size_t(i)]->LoginCount;
  const bool isInDays = calendar.TimeframeUnit == LoginCalendarEvent::TimeUnit::Days;
  return Localize(isInDays ? "IDS_DAILYLOGIN_DAY" : "IDS_DAILYLOGIN_HOUR",
                  {(logins - 1) * calendar.TimeframeLength + 1});
}

Ptr<OverflowModel> OverflowOf(const LoginCalendarEvent& calendar, int32_t segment) {
  const auto reward = GetSegmentReward(calendar, segment);
  return reward ? MakeOverflowModel(*reward) : nullptr;
}

}  // namespace

void PopupLoginCalendar::Open() {
  PopupManager& popups = PopupManager::Instance();
  if (popups.IsPopupOpen(POPUP_ID)) return;
  const auto parameters = New<Parameters>();
  parameters->addParam(PopupParameters::OVERRIDE_SORTING_LAYER, std::string("MenuOverlay"));
  popups.Show(POPUP_ID, parameters);
}

void PopupLoginCalendar::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_banner", _banner);
  fields("_calendarTab", _tabs, Engine::Count{MOST_CALENDARS});
  fields("_tabBadge", _tabBadges, Engine::Count{MOST_CALENDARS});
  fields("_endTimerText", _endTimer);
  fields("_days", _days);
  fields("_nextTimerText", _nextTimer);
  fields("_completeText", _completeText);
  fields("_collectButton", _collectButton);
  fields("_vipButton", _vipButton);
  fields("_closeButton", _closeButton);
}

void PopupLoginCalendar::ArrangeTemplate() {
  auto& banner = _banner->Owner().Add<Engine::LayoutElement>();
  banner.PreferredWidth = banner.PreferredHeight = 180;
  for (size_t i = 0; i < MOST_CALENDARS; i++) _tabBadges[i]->PutOn(*_tabs[i], {});
  auto& grid = _days->Add<Engine::GridLayoutGroup>();
  grid.CellSize = {CalendarCell::WIDTH, CalendarCell::HEIGHT};
  grid.Spacing = {8, 8};
  grid.Constraint = Engine::GridConstraint::FixedColumnCount;
  grid.ConstraintCount = COLUMNS;
}

void PopupLoginCalendar::OnEnabled() {
  Popup::OnEnabled();
  EventDelegate::OnHideBottomHud(BLOCKER_ID);
  EventDelegate::OnHideTopHud();
  SetLabel(_collectButton, Localize("IDS_COLLECT"));
  _listeners.Add(_collectButton->Clicked, this, &PopupLoginCalendar::Leave);
  SetLabel(_vipButton, Localize("IDS_DAILYLOGIN_VIP"));
  _listeners.Add(_vipButton->Clicked,
                 [] { PopupVipSubscription::Open({.Leads = MembershipPerk::DailyGifts}); });
  _listeners.Add(_closeButton->Clicked, this, &PopupLoginCalendar::Leave);
  SetBackAction([this] { Leave(); });
  _listeners.Add(EventDelegate::LoginCalendarSaveUpdated, this, &PopupLoginCalendar::Refresh);
  _listeners.Add(EventDelegate::RewardCollectFinished, this, &PopupLoginCalendar::OnRewardsSeen);
  _listeners.Add(EventDelegate::SubscriptionStatusChanged, [this](auto) { Refresh(); });
  _listeners.Add(EventDelegate::LoginCalendarCollectLaterEvent, [this] {
    if (LoginCalendarManager::IsAutomaticFlow()) GoToNextReward();
  });
  _calendars = LoginCalendarManager::VisibleCalendars();
  ShowTabs();
  ShowCalendar(0);
  GoToNextReward();
}

void PopupLoginCalendar::OnDisabled() {
  Popup::OnDisabled();
  LoginCalendarManager::ConsumeAutomaticFlow();
  EventDelegate::OnShowBottomHud(BLOCKER_ID);
  EventDelegate::OnShowTopHud();
}

// --- Which calendar

void PopupLoginCalendar::ShowTabs() {
  for (size_t i = 0; i < _tabs.size(); i++) {
    _tabs[i]->Owner().SetActive(_calendars.size() > 1 && i < _calendars.size());
    if (i >= _calendars.size()) continue;
    _tabs[i]->Owner().GetBelow<Text>(Engine::Search::All)->SetText(Localize(_calendars[i]->NameLoc));
    _tabBadges[i]->Ids = {{CallToActionId::LoginCalendar, _calendars[i]->TrackingId}};
    _tabBadges[i]->Refresh();
    _listeners.Add(_tabs[i]->Changed, [this, i](bool) { ShowCalendar(i); });
  }
}

void PopupLoginCalendar::ShowCalendar(size_t place) {
  if (place >= _calendars.size()) return;
  _calendar = _calendars[place];
  for (size_t i = 0; i < _tabs.size(); i++) _tabs[i]->SetIsOnSilently(i == place);
  Refresh();
}

void PopupLoginCalendar::GoToNextReward() {
  const auto isReady = [](const auto& calendar) { return LoginCalendarManager::HasRewardReady(*calendar); };
  const auto fits = [](const auto& calendar) { return LoginCalendarManager::HasFittingReward(*calendar); };
  // From the one that is shown on, in a circle.
  auto order = _calendars;
  if (const auto shown = std::ranges::find(order, _calendar); shown != order.end())
    std::ranges::rotate(order, shown);
  auto next = std::ranges::find_if(order, fits);
  if (next == order.end()) next = std::ranges::find_if(order, isReady);
  if (next != order.end()) ShowCalendar(size_t(std::ranges::find(_calendars, *next) - _calendars.begin()));
}

// --- What is in it

void PopupLoginCalendar::Refresh() {
  const bool canCollect = LoginCalendarManager::HasRewardReady();
  _collectButton->Owner().SetActive(canCollect);
  _vipButton->Owner().SetActive(!canCollect && !RunningGame::Current().HasActiveSubscription());
  _title->SetText(Localize(_calendar ? _calendar->NameLoc : "IDS_LOGINCALENDAR_BUTTON"));
  const std::string banner = _calendar ? _calendar->BannerImageCdnPath : "";
  _banner->Owner().SetActive(!banner.empty());
  if (!banner.empty()) _banner->LoadFromCdn(banner);
  ShowEnd();
  ShowNextReward();
  if (!_calendar) return;
  _cells.Show(std::views::iota(0, int32_t(GetSegmentCount(*_calendar))),
              [this](CalendarCell& cell, int32_t segment) { ShowSegment(cell, segment); });
}

void PopupLoginCalendar::ShowEnd() {
  _endTimer->SetPreTextLocId("IDS_LOGINCALENDAR_ENDS");
  _endTimer->CountDownTo(_calendar);
  if (!_calendar || !GlimraEventExtensions::HasEnded(*_calendar)) return;
  _endTimer->StopTimer();
  _endTimer->Text->SetText(Localize("IDS_LOGINCALENDAR_OVER"));
}

void PopupLoginCalendar::ShowNextReward() {
  const CalendarProgress* const progress =
      _calendar ? LoginCalendarManager::Save().Find(*_calendar) : nullptr;
  const bool isComplete = progress && progress->IsComplete(*_calendar);
  const bool hasNext =
      progress && !progress->IsAllOpen(*_calendar) && !GlimraEventExtensions::HasEnded(*_calendar);
  _completeText->SetText(isComplete ? Localize("IDS_LOGINCALENDAR_COMPLETE") : "");
  _nextTimer->Owner().SetActive(hasNext);
  if (!hasNext) return;
  _nextTimer->SetPreTextLocId("IDS_LOGINCALENDAR_NEXT");
  _nextTimer->NetTimer.SetEndTimestamp(progress->LastLoginTimestamp);
  _nextTimer->StartTimer();
}

void PopupLoginCalendar::ShowSegment(CalendarCell& cell, int32_t segment) {
  const CalendarProgress* const progress = LoginCalendarManager::Save().Find(*_calendar);
  const auto& data = _calendar->CalendarSegments->SegmentList[size_t(segment)];
  if (const auto reward = GetSegmentReward(*_calendar, segment)) {
    if (reward->Type == ResourceOrReferenceRewardObject::RewardType::Reference)
      cell.Show(reward->RewardData.Get(), reward->Amount);
    else if (const auto resource = reward->ResourceTypeData.Get())
      cell.Show(*resource, reward->Amount);
  }
  cell.SetCaption(CaptionOf(*_calendar, segment));
  cell.SetLook(progress ? LookOf(progress->StateOf(segment)) : CalendarCell::Look::Ahead,
               data->CalendarReward && data->CalendarReward->HighValue);
  cell.SetFits(!IsOverflow(OverflowOf(*_calendar, segment)));
  cell.OnCollect = [this, segment] { OnSegment(segment); };
}

// Who has no room for it decides himself.
void PopupLoginCalendar::OnSegment(int32_t segment) {
  ClaimLoginCalendarReward_Request request;
  request.SegmentIndex = segment;
  request.EventIdList = {_calendar->TrackingId};
  const auto overflow = OverflowOf(*_calendar, segment);
  if (!IsOverflow(overflow)) {
    Start(Collect(request));
    return;
  }
  request.ClaimIfOverflow = true;
  PopupLoginCalendarRewardOverflowSpecific::OpenPopup({overflow}, [this, request] {
    EventDelegate::FireLoginCalendarCollectNowEvent();
    Start(Collect(request));
  });
  if (LoginCalendarManager::IsAutomaticFlow())
    LoginCalendarManager::Instance().SetOverflowSeen(_calendar->TrackingId, segment);
}

Engine::Routine PopupLoginCalendar::Collect(ClaimLoginCalendarReward_Request request) {
  const InputBlock wait("Calendar's reward being collected");
  const auto asked = Ask(request);
  const auto answer = co_await asked;
  if (HasSucceeded(answer)) co_return;
  ToasterNotificationCenter::Instance().Post("IDS_GENERIC_FAIL_ERROR", ToasterLevel::Error);
  LoginCalendarManager::Instance().Renew();
}

void PopupLoginCalendar::OnRewardsSeen() {
  if (_isLeaving) return ClosePopup();
  const CalendarProgress* const progress =
      _calendar ? LoginCalendarManager::Save().Find(*_calendar) : nullptr;
  const bool isComplete = progress && progress->IsComplete(*_calendar);
  if (isComplete || LoginCalendarManager::IsAutomaticFlow()) GoToNextReward();
}

// --- Leaving

void PopupLoginCalendar::Leave() {
  ClaimLoginCalendarReward_Request request;
  request.ClaimAllRewards = true;
  for (const auto& calendar : _calendars) {
    if (LoginCalendarManager::HasRewardReady(*calendar)) request.EventIdList.push_back(calendar->TrackingId);
  }
  if (request.EventIdList.empty()) return ClosePopup();
  Start(CollectAllAndLeave(request));
}

// It closes once he has seen what he got, and stays ready for him when that failed.
Engine::Routine PopupLoginCalendar::CollectAllAndLeave(ClaimLoginCalendarReward_Request request) {
  const InputBlock wait("Calendars' rewards being collected");
  _isLeaving = true;
  const auto asked = Ask(request);
  const auto answer = co_await asked;
  if (!HasSucceeded(answer) || answer->Rewards.empty()) ClosePopup();
}

}  // namespace Zal
