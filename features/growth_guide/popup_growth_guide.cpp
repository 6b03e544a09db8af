#include "features/growth_guide/popup_growth_guide.h"

#include <algorithm>
#include <ranges>

#include "commands/framework/ask.h"
#include "commands/growth_guide/guide_messages.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "events/mission_events.h"
#include "events/reward_events.h"
#include "events/shell_events.h"
#include "events/store_events.h"
#include "features/growth_guide/growth_guide_manager.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/movements.h"
#include "ui/widgets/template_parts.h"
#include "ui/widgets/toaster.h"
#include "ui/widgets/tooltip.h"

namespace Zal {

namespace {

using State = MissionProgress::State;

// The latest day on which there is something to collect; else to do; else that has begun.
int32_t CurrentDay(const GGTrackData& track, const GrowthGuideTrackSave& save) {
  const int64_t now = NetworkTimer::GetServerTime();
  int32_t begun = 0, toDo = -1, toCollect = -1;
  for (int32_t i = 0; std::cmp_less(i, track.DayList.size()); i++) {
    const auto* const day = save.GrowthGuideDaySaves.Find(track.DayList[size_t(i)].Guid);
    if (!day || !day->IsUnlocked(now)) continue;
    begun = i;
    if (!day->IsComplete()) toDo = i;
    if (day->CountMissions(State::ReadyToCollect) > 0) toCollect = i;
  }
  return toCollect >= 0 ? toCollect : toDo >= 0 ? toDo : begun;
}

// What can be collected comes first. What was collected is gone.
std::vector<std::string> MissionsInOrder(const GrowthGuideDaySave& day) {
  std::vector<std::string> missions;
  for (const State state : {State::ReadyToCollect, State::InProgress})
    for (const auto& [guid, mission] : day.GrowthGuideMissionProgresses)
      if (mission.Is(state)) missions.push_back(guid);
  return missions;
}

}  // namespace

void PopupGrowthGuide::Open() { PopupManager::Instance().Show(POPUP_ID); }

void PopupGrowthGuide::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_progressText", _progressText);
  fields("_milestones", _milestones);
  fields("_weeks", _weeks);
  fields("_days", _days);
  fields("_dayText", _dayText);
  fields("_nextGoal", _nextGoal);
  fields("_timerText", _timer);
  fields("_missions", _missions);
  fields("_offerList", _offers);
  fields("_infoButton", _infoButton);
  fields("_closeButton", _closeButton);
  fields("_flyingReward", _flyingReward);
}

void PopupGrowthGuide::ArrangeTemplate() {
  constexpr float SIZE = 90;
  PutPart(_flyingReward->Owner(), {}, {SIZE, SIZE});
  auto& star = _flyingReward->Owner().Add<Text>();
  star.SetText("<sprite=star>");
  star.FontSize = 80;
  star.Alignment = Engine::TextAlignment::Centre;
  star.IsRaycastTarget = false;
  constexpr float LINE = 820;  // the dialog's width within its margins
  _dayText->Owner().Add<Engine::LayoutElement>().PreferredWidth = LINE;
  _dayText->Alignment = Engine::TextAlignment::Centre;
  _flyingReward->EndPosition = _progressText->Owner();
  _flyingReward->Owner().SetActive(false);
}

void PopupGrowthGuide::OnEnabled() {
  Popup::OnEnabled();
  EventDelegate::OnHideBottomHud(std::string(POPUP_ID));
  const auto track = GrowthGuideManager::Track();
  const auto* const save = GrowthGuideManager::TrackSave();
  if (!track || !save) return ClosePopup();
  _day = CurrentDay(*track, *save);
  _week = _day / GuideWeeks::DAYS;
  _wasComplete = GrowthGuideManager::IsComplete();
  _wasDayComplete = IsDayComplete();
  _counted = save->GGMissionsCompleted;
  _listeners.Add(_flyingReward->DestinationReachedEvent,
                 [this] { Start(Pulse(_progressText->Owner(), 0.4f, 0.3f)); });
  _listeners.Add(_flyingReward->AnimationDoneEvent, [this] { _flyingReward->Owner().SetActive(false); });
  _title->SetText(Localize("IDS_GUIDE"));
  CloseOnClick(_closeButton);
  _weeks->WhenTurned = [this](int32_t week) {
    _week = week;
    Refresh();
  };
  _listeners.Add(_infoButton->Clicked,
                 [this] { Tooltip::Show(*_infoButton, Localize("IDS_GUIDE"), Localize("IDS_GUIDE_HOW")); });
  _listeners.Add(EventDelegate::GrowthGuideSaveUpdatedEvent, this, &PopupGrowthGuide::Refresh);
  _listeners.Add(EventDelegate::RewardCollectFinished, this, &PopupGrowthGuide::GoOn);
  _listeners.Add(EventDelegate::OnBuyTransactionDoneEvent,
                 [](const auto&) { Ask(GetGrowthGuideSave_Request()).Forget(); });
  Refresh();
  EventDelegate::FireSetActiveGrowthGuideEvent(true);
}

void PopupGrowthGuide::OnDisabled() {
  EventDelegate::OnShowBottomHud(std::string(POPUP_ID));
  EventDelegate::FireSetActiveGrowthGuideEvent(false);
}

void PopupGrowthGuide::Refresh() {
  const auto track = GrowthGuideManager::Track();
  const auto* const save = GrowthGuideManager::TrackSave();
  if (!track || !save) return ClosePopup();
  _progressText->SetText(Localize("IDS_GUIDE_PROGRESS", {save->GGMissionsCompleted}));
  if (const auto milestones = track->MilestoneData.GetNoWarning()) {
    const auto places = std::views::iota(0, int32_t(milestones->MilestoneNodeList.size()));
    _milestoneRows.Show(places, [&](GuideMilestone& row, int32_t i) { row.Show(*milestones, i, *save); });
  }
  const auto dayCount = int32_t(track->DayList.size()), firstDay = _week * GuideWeeks::DAYS;
  _weeks->Show(_week, dayCount);
  const auto days = std::views::iota(firstDay, std::min(firstDay + GuideWeeks::DAYS, dayCount));
  _dayTabs.Show(days, [&](GuideDayTab& tab, int32_t i) {
    const auto* const day = save->GrowthGuideDaySaves.Find(track->DayList[size_t(i)].Guid);
    tab.WhenTapped = [this, i] { ChooseDay(i); };
    tab.Show(i + 1, day ? *day : GrowthGuideDaySave(), i == _day);
  });
  // The tutorial leads to the first mission: nothing is sold on the way.
  const bool isOffered = RunningGame::Current().IsTutorialComplete();
  size_t place = 0;
  _offerCards.Show(isOffered ? track->GetActiveOffers(*save) : decltype(track->GetActiveOffers(*save))(),
                   [this, &place](GuideOfferCard& card, const GGOfferInfo& offer) {
                     card.WhenOver = [this] { Refresh(); };
                     card.Show(offer, place++);
                   });
  _offers->SetActive(_offerCards.Count() > 0);
  ShowDay(*track, *save);
}

void PopupGrowthGuide::ShowDay(const GGTrackData& track, const GrowthGuideTrackSave& save) {
  const std::string& guid = track.DayList[size_t(_day)].Guid;
  const auto* const day = save.GrowthGuideDaySaves.Find(guid);
  const auto missions = day ? MissionsInOrder(*day) : std::vector<std::string>();
  _dayText->Owner().SetActive(missions.empty());
  _dayText->SetText(missions.empty() ? Localize("IDS_GUIDE_DAY_COMPLETE", {_day + 1}) : "");
  const bool isFree = missions.empty() && RunningGame::Current().IsTutorialComplete();
  _nextGoal->Owner().SetActive(isFree);
  if (isFree) _nextGoal->Show();
  _missions->SetActive(!missions.empty());
  _missionRows.Show(missions, [&](GuideMissionRow& row, const std::string& mission) {
    row.Show(guid, mission, *day->GrowthGuideMissionProgresses.Find(mission));
  });
  const int64_t now = NetworkTimer::GetServerTime();
  const auto next = std::ranges::find_if(save.GrowthGuideDaySaves,
                                         [now](const auto& later) { return !later.second.IsUnlocked(now); });
  const bool isLastDay = next == save.GrowthGuideDaySaves.end();
  _timer->Owner().SetActive(!isLastDay);
  if (isLastDay) return;
  _timer->SetPreTextLocId("IDS_GUIDE_NEXT_DAY");
  _timer->NetTimer = NetworkTimer::CreateFromTimestamp(next->second.DayUnlockTimer);
  _timer->StartTimer();
}

void PopupGrowthGuide::ChooseDay(int32_t day) {
  const auto track = GrowthGuideManager::Track();
  const auto* const save = GrowthGuideManager::TrackSave();
  const auto* const chosen =
      save ? save->GrowthGuideDaySaves.Find(track->DayList[size_t(day)].Guid) : nullptr;
  if (chosen && !chosen->GrowthGuideMissionProgresses.empty()) {
    _day = day;
    _week = day / GuideWeeks::DAYS;
    _wasDayComplete = chosen->IsComplete();
    EventDelegate::FireGrowthGuideDaySelectedChangedEvent(day);
  } else {
    const int64_t left = chosen ? chosen->DayUnlockTimer - NetworkTimer::GetServerTime() : 0;
    const auto time = Orvex::TimeSpan::FromMilliseconds(std::max<int64_t>(left, 0));
    ToasterNotificationCenter::Instance().PostLocalizedText(
        Localize("IDS_GUIDE_DAY_LOCKED", {day + 1, Timer::GetFormattedString(time)}));
  }
  Refresh();
}

// --- What is done

bool PopupGrowthGuide::IsDayComplete() const {
  const auto track = GrowthGuideManager::Track();
  const auto* const save = GrowthGuideManager::TrackSave();
  const auto* const day =
      track && save ? save->GrowthGuideDaySaves.Find(track->DayList[size_t(_day)].Guid) : nullptr;
  return day && day->IsComplete();
}

void PopupGrowthGuide::LetRewardFly() {
  const auto* const save = GrowthGuideManager::TrackSave();
  if (!save || std::exchange(_counted, save->GGMissionsCompleted) >= save->GGMissionsCompleted) return;
  _flyingReward->Owner().SetActive(false);
  _flyingReward->StartPosition = _missions->Position();
  _flyingReward->Owner().SetActive(true);
}

void PopupGrowthGuide::GoOn() {
  LetRewardFly();
  const bool wasDayComplete = std::exchange(_wasDayComplete, IsDayComplete());
  const bool isDayDone = _wasDayComplete && !wasDayComplete;
  if (isDayDone)
    EventDelegate::FireOnGrowthGuideDayComplete(PlayerSave::Instance().Get<GrowthGuideSave>(),
                                                GrowthGuideManager::Track()->DayList[size_t(_day)].Guid);
  if (!_wasComplete && GrowthGuideManager::IsComplete()) return Celebrate();
  if (!isDayDone) return;
  const int32_t next = CurrentDay(*GrowthGuideManager::Track(), *GrowthGuideManager::TrackSave());
  if (next == _day) return;
  ToasterNotificationCenter::Instance().PostLocalizedText(Localize("IDS_GUIDE_DAY_COMPLETE", {_day + 1}));
  ChooseDay(next);
}

void PopupGrowthGuide::Celebrate() {
  _wasComplete = true;
  EventDelegate::FireOnGrowthGuideTrackComplete(PlayerSave::Instance().Get<GrowthGuideSave>());
  const Callback<> close = {this, [this] { ClosePopup(); }};
  PopupConfirmation::Ask({.Title = Localize("IDS_GUIDE_FINISHED"),
                          .Message = Localize("IDS_GUIDE_FINISHED_DESC"),
                          .Confirm = close,
                          .Deny = close,
                          .ConfirmText = Localize("IDS_OK"),
                          .Buttons = PopupConfirmation::Mode::Confirm});
}

}  // namespace Zal
