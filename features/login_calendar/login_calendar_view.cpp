#include "features/login_calendar/login_calendar_view.h"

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
#include "features/login_calendar/login_calendar_manager.h"
#include "features/rewards/overflow/overflow_popups.h"
#include "ui/shell/input_block.h"
#include "ui/widgets/scrolled_list.h"

namespace Zal {

namespace {

constexpr int32_t COLUMNS = 7;
constexpr float GAP_IN_ROW = 8;

using State = CalendarProgress::SegmentState;

CalendarCell::Look LookOf(State state) {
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

// What he has reached in one that is over can't be collected here any more.
CalendarCell::Look LookAfterEnd(State state) {
  return state == State::Collected     ? CalendarCell::Look::Collected
         : state == State::RewardReady ? CalendarCell::Look::Ahead
                                       : CalendarCell::Look::Missed;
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

void LoginCalendarView::Describe(Engine::Fields& fields) {
  fields("_memberFrame", _memberFrame);
  fields("_banner", _banner);
  fields("_endTimerText", _endTimer);
  fields("_days", _days);
  fields("_row", _row);
  fields("_nextTimerText", _nextTimer);
  fields("_completeText", _completeText);
}

void LoginCalendarView::ArrangeTemplate() {
  constexpr float BANNER = 180, LINE = 44, GAP = 12;
  Owner().Add<Engine::Image>().SetAlpha(
      0);  // seven days are as wide as a popup: there is no room for a frame
  auto& column = Owner().Add<Engine::VerticalLayoutGroup>();
  column.Spacing = GAP;
  column.ChildAlignment = Engine::TextAlignment::Centre;
  column.ControlsChildHeight = column.ControlsChildWidth = column.ExpandsChildWidth = true;
  _memberFrame->Owner().Add<Engine::LayoutElement>().IgnoresLayout = true;
  Engine::RectOf(*_memberFrame).Stretch(-GAP);
  _memberFrame->IsRaycastTarget = false;
  _banner->Owner().Add<Engine::LayoutElement>().PreferredHeight = BANNER;
  for (const auto& line : {_endTimer->Text, _nextTimer->Text, _completeText})
    line->Owner().Add<Engine::LayoutElement>().PreferredHeight = LINE;
  _row->Owner().Add<Engine::LayoutElement>().PreferredHeight = CalendarCell::HEIGHT;
  Engine::GridLayoutGroup::AddTo(*_days, {CalendarCell::WIDTH, CalendarCell::HEIGHT}, {8, 8}, COLUMNS,
                                 Engine::TextAlignment::Centre);
}

void LoginCalendarView::OnCreated() {
  _rowDays = BeginAtLeft(*_row, CalendarCell::HEIGHT);
  _rowDays->Add<Engine::HorizontalLayoutGroup>().Spacing = GAP_IN_ROW;
}

void LoginCalendarView::OnEnabled() {
  _listeners.Add(EventDelegate::LoginCalendarSaveUpdated, this, &LoginCalendarView::Refresh);
  _listeners.Add(EventDelegate::SubscriptionStatusChanged, [this](auto) { Refresh(); });
  _listeners.Add(_endTimer->Callback, this, &LoginCalendarView::Refresh);
  Refresh();
  Start(GoToNextDay());
}

void LoginCalendarView::Show(const Ptr<LoginCalendarEvent>& calendar) {
  const bool isOther = std::exchange(_calendar, calendar) != calendar;
  if (isOther) _progress.reset();
  if (!IsActiveAndEnabled()) return;
  Refresh();
  if (isOther) Start(GoToNextDay());
}

Engine::Routine LoginCalendarView::GoToNextDay() {
  co_await Engine::NextFrame();  // the row has its layout then
  if (!_calendar || !_calendar->ForceListLayout) co_return;
  const auto count = _rowCells.Count();
  SetRowWidth(*_row, float(count) * (CalendarCell::WIDTH + GAP_IN_ROW) - GAP_IN_ROW);
  size_t next = 0;
  while (next + 1 < count && _rowCells[next].GetLook() == CalendarCell::Look::Collected) next++;
  if (count > 0) _row->ScrollToElement(static_cast<int32_t>(next));
}

void LoginCalendarView::Refresh() {
  // The server forgets it once the calendar is over.
  const CalendarProgress* const known = _calendar ? LoginCalendarManager::Save().Find(*_calendar) : nullptr;
  if (known) _progress = *known;
  _memberFrame->Owner().SetActive(_calendar && RunningGame::Current().HasActiveSubscription());
  const std::string banner = _calendar ? _calendar->BannerImageCdnPath : "";
  _banner->Owner().SetActive(!banner.empty());
  if (!banner.empty()) _banner->LoadFromCdn(banner);
  ShowEnd();
  ShowNextReward();
  if (!_calendar) return;
  const bool isRow = _calendar->ForceListLayout;
  _days->SetActive(!isRow), _row->Owner().SetActive(isRow);
  (isRow ? _rowCells : _cells)
      .Show(std::views::iota(0, int32_t(GetSegmentCount(*_calendar))),
            [this](CalendarCell& cell, int32_t segment) { ShowSegment(cell, segment); });
}

void LoginCalendarView::ShowEnd() {
  _endTimer->SetPreTextLocId("IDS_LOGINCALENDAR_ENDS");
  _endTimer->CountDownTo(_calendar);
  if (!_calendar || !GlimraEventExtensions::HasEnded(*_calendar)) return;
  _endTimer->StopTimer();
  const bool hasRest = _progress && !_progress->UncollectedSegmentIndexes.empty();
  _endTimer->Text->SetText(Localize(hasRest ? "IDS_LOGINCALENDAR_OVER_REST" : "IDS_LOGINCALENDAR_OVER"));
}

void LoginCalendarView::ShowNextReward() {
  const bool isComplete = _progress && _progress->IsComplete(*_calendar);
  const bool hasNext = _progress && !_progress->IsAllOpen(*_calendar) &&
                       _progress->HasTimeForMore(*_calendar) && !GlimraEventExtensions::HasEnded(*_calendar);
  _completeText->Owner().SetActive(isComplete);
  _completeText->SetText(Localize("IDS_LOGINCALENDAR_COMPLETE"));
  _nextTimer->Owner().SetActive(hasNext);
  if (!hasNext) return;
  _nextTimer->SetPreTextLocId("IDS_LOGINCALENDAR_NEXT");
  _nextTimer->NetTimer.SetEndTimestamp(_progress->TimeOfNextSegment(*_calendar));
  _nextTimer->StartTimer();
}

void LoginCalendarView::ShowSegment(CalendarCell& cell, int32_t segment) {
  const bool isOver = GlimraEventExtensions::HasEnded(*_calendar);
  const State state = _progress ? _progress->StateOf(segment) : State::NotCollected;
  const auto& data = _calendar->CalendarSegments->SegmentList[size_t(segment)];
  if (const auto reward = GetSegmentReward(*_calendar, segment)) {
    if (reward->Type == ResourceOrReferenceRewardObject::RewardType::Reference)
      cell.Show(reward->RewardData.Get(), reward->Amount);
    else if (const auto resource = reward->ResourceTypeData.Get())
      cell.Show(*resource, reward->Amount);
  }
  cell.SetCaption(CaptionOf(*_calendar, segment));
  cell.SetLook(isOver ? LookAfterEnd(state) : LookOf(state),
               data->CalendarReward && data->CalendarReward->HighValue);
  cell.SetFits(isOver || !IsOverflow(OverflowOf(*_calendar, segment)));
  cell.OnCollect = [this, segment] { OnSegment(segment); };
}

// Who has no room for it decides himself.
void LoginCalendarView::OnSegment(int32_t segment) {
  ClaimLoginCalendarReward_Request request;
  request.SegmentIndex = segment;
  request.EventIdList = {_calendar->TrackingId};
  const auto overflow = OverflowOf(*_calendar, segment);
  if (!IsOverflow(overflow)) {
    Start(Collect(request));
    return;
  }
  request.ClaimIfOverflow = true;
  PopupLoginCalendarRewardOverflowSpecific::OpenPopup({overflow},
                                                      {this, [this, request] {
                                                         EventDelegate::FireLoginCalendarCollectNowEvent();
                                                         Start(Collect(request));
                                                       }});
  if (LoginCalendarManager::IsAutomaticFlow())
    LoginCalendarManager::Instance().SetOverflowSeen(_calendar->TrackingId, segment);
}

Engine::Routine LoginCalendarView::Collect(ClaimLoginCalendarReward_Request request) {
  const InputBlock wait("Calendar's reward being collected");
  const auto asked = Ask(request);
  EventDelegate::FireClaimLoginCalendarRewardStarted();
  const auto answer = co_await asked;
  if (HasSucceeded(answer)) co_return;
  EventDelegate::TellFailure();
  LoginCalendarManager::Instance().Renew();
}

}  // namespace Zal
