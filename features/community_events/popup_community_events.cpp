#include "features/community_events/popup_community_events.h"

#include <ranges>

#include "analytics/hub/tracking_words.h"
#include "commands/framework/ask.h"
#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "core/util/short_number.h"
#include "engine/interface/layout_element.h"
#include "engine/interface/layout_group.h"
#include "events/live_event_events.h"
#include "features/community_events/community_events.h"
#include "features/community_events/popup_community_event_info.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/scrolled_list.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr float WIDTH = 260, HEIGHT = 540, GAP = 12, LINE = 3 * (WIDTH + GAP) - GAP;
constexpr float COUNTING = 2, BEFORE_COUNTING = 0.35f, BEFORE_CELEBRATION = 1;  // seconds

float PartOf(int64_t amount, int64_t whole) {
  return static_cast<float>(std::clamp(double(amount) / double(std::max<int64_t>(whole, 1)), 0.0, 1.0));
}

int64_t Between(int64_t from, int64_t to, float part) {
  return from + static_cast<int64_t>(double(to - from) * double(part));
}

using State = CommunityEventRewardState::CommunityRewardState;

}  // namespace

void CommunityMilestone::Describe(Fields& fields) {
  fields("_goal", _goal);
  fields("_progressBar", _progressBar);
  fields("_reward", _reward);
}

void CommunityMilestone::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({WIDTH, HEIGHT});
  PutPart(_goal->Owner(), {0, HEIGHT / 2 - 28}, {WIDTH, 48});
  PutPart(_progressBar->Owner(), {0, HEIGHT / 2 - 72}, {WIDTH - 20, 24});
  PutPart(_reward->Owner(), {0, -48}, {WIDTH, HEIGHT - 100});
  _reward->SetWidth(WIDTH);
  _goal->IsBold = true;
}

void CommunityMilestone::Show(const CommunityEvent& event, size_t index) {
  const CommunityMilestoneObject& milestone = *event.CommunityEventObject->MilestoneSteps[index];
  const std::string id = std::to_string(index);
  _from = index > 0 ? event.CommunityEventObject->MilestoneSteps[index - 1]->MilestoneGoalAmount : 0;
  _to = milestone.MilestoneGoalAmount;
  _goal->SetText(Localize("IDS_COMMUNITY_GOAL", {TextOfShortNumber(_to)}));
  if (std::exchange(_shown, event.CounterId() + id) != event.CounterId() + id)
    _reward->Show(RewardItemValue(New<FixedQuantity>(1), milestone.RewardItem->RewardData.Get()),
                  {.Place = {TrackingContextType::CommunityEvent,
                             TrackingSubContextType::CommunityEventCollectReward}});
  const CommunityEventProgress& progress = *CommunityEventsManager::ProgressOf(event);
  const bool isShareMissing = progress.CommunityProgress >= _to && !progress.PlayerEligibleForRewards;
  _reward->AheadText = isShareMissing ? "IDS_COMM_EVENT_MIN_NOT_REACHED" : "IDS_COMMUNITY_AHEAD";
  _reward->OnCollect([counter = event.CounterId(), id] {
    CommunityEventCollectReward_Request request;
    request.CounterUniqueId = counter;
    request.RewardId = id;
    return request;
  });
  const auto* const reward = progress.RewardsMap.Find(id);
  const State state = reward ? reward->RewardState : State::Unavailable;
  const bool isReady = state == State::ReadyToCollect && progress.PlayerEligibleForRewards;
  _state = state == State::Collected ? CollectableReward::RewardState::Collected
           : isReady                 ? CollectableReward::RewardState::ReadyToCollect
                                     : CollectableReward::RewardState::Available;
}

void CommunityMilestone::SetTotal(int64_t total) {
  using enum CollectableReward::RewardState;
  _progressBar->SetValueSilently(PartOf(total - _from, _to - _from));
  const auto state = _state == ReadyToCollect && total < _to ? Available : _state;
  if (_reward->GetState() != state) _reward->SetState(state);
}

void PopupCommunityEvents::Open() { PopupManager::Instance().Show(POPUP_ID); }

void PopupCommunityEvents::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_banner", _banner);
  fields("_description", _description);
  fields("_timerText", _timerText);
  fields("_total", _total);
  fields("_share", _share);
  fields("_shareBar", _shareBar);
  fields("_milestones", _milestones);
  fields("_rulesButton", _rulesButton);
  fields("_infoButton", _infoButton);
  fields("_closeButton", _closeButton);
  fields("_confetti", _confetti);
}

void PopupCommunityEvents::ArrangeTemplate() {
  _banner->FitWidth(LINE);
  PutPart(_confetti->Owner(), {}, {1000, 1400});
  for (Engine::SceneObject* const line : {&_description->Owner(), &_total->Owner(), &_share->Owner()})
    line->Add<Engine::LayoutElement>().PreferredWidth = LINE;
}

void PopupCommunityEvents::OnCreated() {
  _container = BeginAtLeft(*_milestones, HEIGHT);
  _container->Add<Engine::HorizontalLayoutGroup>().Spacing = GAP;
}

void PopupCommunityEvents::OnEnabled() {
  Popup::OnEnabled();
  CloseOnClick(_closeButton);
  _isCounting = _isCelebrating = false;
  SetLabel(*_rulesButton, Localize("IDS_COMMUNITY_RULES"));
  _listeners.Add(_infoButton->Clicked, [] { PopupCommunityEventInfo::Open(false); });
  _listeners.Add(_rulesButton->Clicked, [] { PopupCommunityEventInfo::Open(true); });
  _listeners.Add(CommunityEventsManager::Instance().Changed, this, &PopupCommunityEvents::Refresh);
  _listeners.Add(_timerText->Callback, this, &PopupCommunityEvents::Refresh);
  Refresh();
  const auto event = CommunityEventsManager::Current();
  if (!event) return;
  Start(ScrollToPresentMilestone());
  CommunityEventAction_Request seen;  // which brings the newest state, too
  seen.CounterUniqueId = event->CounterId();
  seen.HubEntered = true;
  Ask(seen).Forget();
}

Engine::Routine PopupCommunityEvents::ScrollToPresentMilestone() {
  co_await Engine::NextFrame();  // the row has its layout then
  const auto event = CommunityEventsManager::Current();
  if (!event) co_return;
  const auto& steps = event->CommunityEventObject->MilestoneSteps;
  SetRowWidth(*_milestones, float(steps.size()) * (WIDTH + GAP) - GAP);
  const int64_t total = CommunityEventsManager::ProgressOf(*event)->CommunityProgress;
  size_t present = 0;
  while (present + 1 < steps.size() && steps[present]->MilestoneGoalAmount < total) present++;
  _milestones->ScrollToElement(static_cast<int32_t>(present));
}

void PopupCommunityEvents::OnDisabled() {
  StopRoutines();
  EventDelegate::FireCommunityEventsHubClosed();
}

void PopupCommunityEvents::Refresh() {
  const auto event = CommunityEventsManager::Current();
  if (!event) return ClosePopup();
  const CommunityEventObject& what = *event->CommunityEventObject;
  const CommunityEventProgress& progress = *CommunityEventsManager::ProgressOf(*event);
  _title->SetText(Localize(what.TitleLocId));
  _banner->Owner().SetActive(!what.BannerImageCDN.empty());
  _banner->ShowPicture(what.BannerImageCDN);
  _description->SetText(Localize(what.DescriptionLocId));
  _rulesButton->Owner().SetActive(what.HasRestrictions());
  ShowTime(*event);
  ShowShare(*event);
  _goalTotal = std::max<int64_t>(progress.CommunityProgressGoal, 1);
  _rows.Show(std::views::iota(size_t{0}, what.MilestoneSteps.size()),
             [&event](CommunityMilestone& milestone, size_t index) { milestone.Show(*event, index); });
  if (_isCounting) return ShowTotal(_shownTotal);
  const int64_t seen = progress.PreviouslySeenCommunityProgress;
  ShowTotal(std::min(seen, progress.CommunityProgress));
  if (seen < progress.CommunityProgress) Start(CountUp(seen, progress.CommunityProgress));
}

void PopupCommunityEvents::ShowTime(const CommunityEvent& event) {
  const int64_t end = CommunityEventsManager::ProgressOf(event)->CounterEndTimestamp;
  const bool isOpen = NetworkTimer::GetServerTime() < end;
  _timerText->SetPreTextLocId(isOpen ? "IDS_COMMUNITY_ENDS" : "IDS_COMMUNITY_COLLECT");
  _timerText->NetTimer.EndTimeStamp = isOpen ? end : event.Actual.UtcEndAt.ToUnixMilliseconds();
  if (!_timerText->NetTimer.IsDone()) _timerText->StartTimer();
}

void PopupCommunityEvents::ShowShare(const CommunityEvent& event) {
  const CommunityEventProgress& progress = *CommunityEventsManager::ProgressOf(event);
  const int64_t asked = event.CommunityEventObject->PlayerMinimumRequirement;
  const std::string given = TextOfNumber(progress.PlayerProgress);
  const bool isEnough = progress.PlayerEligibleForRewards;
  _share->SetText(isEnough ? Localize("IDS_COMMUNITY_SHARE_DONE", {given})
                           : Localize("IDS_COMMUNITY_SHARE", {given, TextOfNumber(asked)}));
  _shareBar->SetValueSilently(isEnough ? 1 : PartOf(progress.PlayerProgress, asked));
  _shareBar->Owner().SetActive(!isEnough || !progress.MinimumProgressionSeen);
  if (isEnough && !progress.MinimumProgressionSeen && !std::exchange(_isCelebrating, true))
    Start(CelebrateShare());
}

void PopupCommunityEvents::ShowTotal(int64_t total) {
  _shownTotal = total;
  _total->SetText(Localize("IDS_COMMUNITY_TOTAL", {TextOfShortNumber(total), TextOfShortNumber(_goalTotal)}));
  for (size_t i = 0; i < _rows.Count(); i++) _rows[i].SetTotal(total);
}

Engine::Routine PopupCommunityEvents::CountUp(int64_t from, int64_t to) {
  _isCounting = true;
  co_await Engine::UnscaledSeconds(BEFORE_COUNTING);
  for (float passed = 0; passed < COUNTING; passed += GetWorld().Clock.UnscaledDelta()) {
    ShowTotal(Between(from, to, passed / COUNTING));
    co_await Engine::NextFrame();
  }
  ShowTotal(to);
  _isCounting = false;
  CommunityEventsManager::SetPreviouslySeenCommunityProgress(to);
}

Engine::Routine PopupCommunityEvents::CelebrateShare() {
  co_await Engine::UnscaledSeconds(BEFORE_CELEBRATION);
  _confetti->Throw();
  const auto event = CommunityEventsManager::Current();
  if (!event) co_return;
  CommunityEventAction_Request seen;
  seen.CounterUniqueId = event->CounterId();
  seen.MinimumProgressionSeen = true;
  Ask(seen).Forget();
}

}  // namespace Zal
