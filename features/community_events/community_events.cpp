#include "features/community_events/community_events.h"

#include "base/values/units_of_time.h"
#include "commands/framework/ask.h"
#include "core/logging/log_wrapper.h"
#include "data/framework/assets_manager.h"
#include "data/records/events/event_settings.h"
#include "engine/device/device.h"
#include "events/live_event_events.h"
#include "features/community_events/community_reports.h"
#include "features/community_events/popup_community_event_communication.h"
#include "features/live_events/live_events.h"
#include "features/unlocks/free_screen.h"
#include "session/player/player_save.h"
#include "ui/main_menu/main_menu_step.h"
#include "ui/popups/once_read.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

using Orvex::MS_PER_HOUR;

Ptr<CommunityEvent> CommunityEventsManager::Current() {
  Ptr<CommunityEvent> current;
  if (!IsValid()) return current;
  const auto orderOf = [](const CommunityEvent& event) {
    const int64_t left = TimeLeftOf(event);
    const bool isDone = left == 0 && ProgressOf(event)->GetReadyToCollectRewardsCount() == 0;
    return std::pair(isDone, left);
  };
  for (const auto& event : LiveEvents<CommunityEvent>::Running()) {
    if (!ProgressOf(*event) || !Instance().IsSound(*event)) continue;
    if (!current || orderOf(*event) < orderOf(*current)) current = event;
  }
  return current;
}

// What its author has mixed up is said once.
bool CommunityEventsManager::IsSound(const CommunityEvent& event) {
  const auto [known, isNew] = _areValid.try_emplace(event.TrackingId, false);
  if (!isNew) return known->second;
  const int64_t end = event.Actual.UtcEndAt.ToUnixMilliseconds();
  const int64_t counterEnd = ProgressOf(event)->CounterEndTimestamp;
  if (end < counterEnd)
    LogWrapper::LogError("The community event " + event.TrackingId + " ends before its counter closes.");
  return known->second = event.IsValid() && end >= counterEnd;
}

const CommunityEventProgress* CommunityEventsManager::ProgressOf(const CommunityEvent& event) {
  return PlayerSave::Instance().Get<CommunityEventsSave>().Find(event.CounterId());
}

int64_t CommunityEventsManager::TimeLeftOf(const CommunityEvent& event) {
  const auto* const progress = ProgressOf(event);
  return progress ? std::max<int64_t>(progress->CounterEndTimestamp - NetworkTimer::GetServerTime(), 0) : 0;
}

void CommunityEventsManager::Replace(const CommunityEventsSave& save) {
  for (const auto& event : LiveEvents<CommunityEvent>::Running()) {
    const auto *const before = ProgressOf(*event), *const now = save.Find(event->CounterId());
    if (before && now && IsValid() && Instance().IsSound(*event)) ReportCommunityEvent(*event, *before, *now);
  }
  const auto former = PlayerSave::Instance().Get<CommunityEventsSave>();
  PlayerSave::Instance().Set(save);
  EventDelegate::FireCommunityEventsSaveRetrieved(former, save);
  if (!IsValid()) return;
  Instance().ShowBadges();
  Instance().Changed.Raise();
}

void CommunityEventsManager::SetPreviouslySeenCommunityProgress(int64_t progress) {
  const auto event = Current();
  if (!event || progress < 0 || progress == ProgressOf(*event)->PreviouslySeenCommunityProgress) return;
  CommunityEventAction_Request seen;
  seen.CounterUniqueId = event->CounterId();
  seen.PreviouslySeenCommunityProgress = progress;
  Ask(seen).Forget();
}

void CommunityEventsManager::OnCreated() {
  // One that has just begun is asked for at once.
  LiveEvents<CommunityEvent>::Follow(_listeners, [] {
    if (LiveEvents<CommunityEvent>::Current()) Ask(GetCommunityEventsSave_Request()).Forget();
  });
  Start(KeepUpToDate());
  Start(TellOfEvents());
}

Engine::Routine CommunityEventsManager::KeepUpToDate() {
  while (true) {
    const auto settings = GetConfiguration<CommunityEventsConfiguration>();
    co_await Engine::UnscaledSeconds(std::max(settings ? settings->AutoSaveFetchInterval : 30, 5));
    const auto event = Current();
    if (!event || ProgressOf(*event)->EventState != CommunityEventProgress::CommunityEventState::Active)
      continue;
    co_await Ask(GetCommunityEventsSave_Request());
  }
}

// --- What the player is told

Engine::Routine CommunityEventsManager::TellOfEvents() {
  while (GetWorld().Get<Engine::Device>().IsPlayerThere()) {
    co_await WaitForFreeScreen(FIRST_LOOK, &IsMapFree);
    const bool isLed = GetWorld().Get<MainMenuSteps>().IsPlayerLed();
    // In his first hour, enough else is new to him.
    const int64_t here = NetworkTimer::GetServerTime() - PlayerSave::Instance().PlayerStatus->FirstLoginDate;
    if (!isLed && here >= MS_PER_HOUR && Current()) TellOfEvent();
    co_await Engine::Seconds(5);
  }
}

bool CommunityEventsManager::TellOfEvent() {
  using Layout = PopupCommunityEventCommunication::LayoutType;
  const auto event = Current();
  const auto settings = GetConfiguration<CommunityEventsConfiguration>();
  if (!event || !settings) return false;
  const CommunityEventProgress& progress = *ProgressOf(*event);
  const int64_t now = NetworkTimer::GetServerTime(), left = TimeLeftOf(*event);
  CommunityEventAction_Request seen;
  seen.CounterUniqueId = event->CounterId();
  Layout layout = Layout::NewEvent;
  if (left == 0) {
    if (progress.EventEndedPopupSeen || !progress.HubEntered) return false;
    layout = Layout::Ended;
    seen.EventEndedPopupSeen = seen.EventFinished = true;
  } else if (progress.HubEntered) {
    const int64_t next =
        progress.TimeRunningOutPopupLastSeen + settings->TimeRunningOutPopupCooldown * MS_PER_HOUR;
    if (now < next || left > settings->TimeRunningOutPopupTimeRemaining * MS_PER_HOUR) return false;
    layout = Layout::EndingSoon;
    seen.TimeRunningOutPopupSeen = true;
  } else {
    const int64_t next = progress.NewEventPopupLastSeen + settings->NewEventPopupCooldown * MS_PER_HOUR;
    if (now < next || progress.NewEventPopupSeenCount >= settings->NewEventPopupMaxSeenTimes) return false;
    seen.NewEventPopupSeen = true;
  }
  PopupCommunityEventCommunication::Open(layout, event, left);
  OnceRead(PopupCommunityEventCommunication::POPUP_ID, [seen] { Ask(seen).Forget(); });
  return true;
}

void CommunityEventsManager::ShowBadges() const {
  using Cta = CallToActionHelper;
  Cta::RemoveCommunityEventCTA(CallToActionId::CommunityEventRewardReady, Cta::LevelType::Collectable);
  const auto event = Current();
  if (!event || ProgressOf(*event)->GetReadyToCollectRewardsCount() == 0) return;
  for (const auto& [id, reward] : ProgressOf(*event)->RewardsMap) {
    if (reward.RewardState == CommunityEventRewardState::CommunityRewardState::ReadyToCollect)
      Cta::DispatchCommunityEventCTA("reward" + id, CallToActionId::CommunityEventRewardReady,
                                     Cta::InteractionType::Nothing, Cta::LevelType::Collectable);
  }
}

}  // namespace Zal
