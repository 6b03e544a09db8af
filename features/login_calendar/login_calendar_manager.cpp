#include "features/login_calendar/login_calendar_manager.h"

#include <algorithm>
#include <limits>

#include "commands/framework/ask.h"
#include "commands/mail/mail_commands.h"
#include "core/prefs/local_data_manager.h"
#include "core/prefs/own_key.h"
#include "data/framework/assets_manager.h"
#include "data/records/settings/game_settings_configuration.h"
#include "engine/device/device.h"
#include "events/player_events.h"
#include "events/reward_events.h"
#include "features/live_events/live_events.h"
#include "features/login_calendar/popup_login_calendar.h"
#include "features/rewards/overflow/overflow_popups.h"
#include "features/unlocks/unlock_manager.h"
#include "session/player/player_save.h"
#include "session/states/current_state.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

namespace {

std::string KeyOfNextDay() { return OwnKey("LoginCalendar_NextDayTimestamp"); }

}  // namespace

// --- The calendars

LoginCalendarSave& LoginCalendarManager::Save() { return PlayerSave::Instance().Get<LoginCalendarSave>(); }

void LoginCalendarManager::Replace(const LoginCalendarSave& save) {
  const LoginCalendarSave former = Save();
  PlayerSave::Instance().Set(save);
  EventDelegate::FireLoginCalendarSaveUpdated();
  // What he hasn't collected of one that is over has come by mail.
  bool hasRest = false;
  for (const auto& [calendar, progress] : former.CalendarProgressDict) {
    if (save.CalendarProgressDict.contains(calendar)) continue;
    CallToActionHelper::ShowTabOfLoginCalendar(calendar, false);
    hasRest |= !progress.UncollectedSegmentIndexes.empty();
  }
  if (hasRest) Ask(GetMail_Request()).Forget();
}

bool LoginCalendarManager::IsUnlocked() {
  return UnlockManager::IsValid() && UnlockManager::Instance().IsUnlocked(Unlockable::LoginCalendar);
}

LoginCalendarManager::Calendars LoginCalendarManager::VisibleCalendars() {
  const auto settings = GetConfiguration<GameSettingsConfiguration>();
  if (!settings || !IsUnlocked()) return {};
  Calendars calendars = LiveEvents<LoginCalendarEvent>::Running();
  std::erase_if(calendars, [](const Ptr<LoginCalendarEvent>& calendar) {
    const CalendarProgress* const progress = Save().Find(*calendar);
    return progress && progress->IsComplete(*calendar);
  });
  std::ranges::stable_sort(calendars, {}, [](const Ptr<LoginCalendarEvent>& calendar) {
    return std::pair(calendar->Priority, GetSegmentCount(*calendar));
  });
  const auto limit = size_t(std::max(settings->LiveOpsCalendarAmountLimit, 0));
  if (calendars.size() > limit) calendars.resize(limit);
  return calendars;
}

bool LoginCalendarManager::HasRewardReady(const LoginCalendarEvent& calendar) {
  const CalendarProgress* const progress = Save().Find(calendar);
  return progress && calendar.Actual.IsActive() && !progress->UncollectedSegmentIndexes.empty();
}

bool LoginCalendarManager::HasRewardReady() {
  return std::ranges::any_of(VisibleCalendars(),
                             [](const auto& calendar) { return HasRewardReady(*calendar); });
}

bool LoginCalendarManager::HasFittingReward(const LoginCalendarEvent& calendar) {
  return HasRewardReady(calendar) &&
         std::ranges::any_of(Save().Find(calendar)->UncollectedSegmentIndexes, [&](int32_t segment) {
           const auto reward = GetSegmentReward(calendar, segment);
           return reward && !IsOverflow(MakeOverflowModel(*reward));
         });
}

// --- By themselves

// A day that is far ahead was kept while the clock was wrong.
bool LoginCalendarManager::IsAutomaticFlow() {
  return NetworkTimer::GetNextMidnight() != LocalDataManager::Instance().LoadLongEntry(KeyOfNextDay(), 0);
}

bool LoginCalendarManager::OpensByItself() {
  return Engine::World::Current().Get<Engine::Device>().IsPlayerThere() && HasRewardReady() &&
         IsAutomaticFlow();
}

void LoginCalendarManager::ConsumeAutomaticFlow() {
  if (IsAutomaticFlow())
    LocalDataManager::Instance().SaveSingleEntry(KeyOfNextDay(), NetworkTimer::GetNextMidnight());
}

void LoginCalendarManager::ResetAutomaticFlow() {
  LocalDataManager::Instance().DeleteStoredEntry(KeyOfNextDay());
  Instance()._seenOverflows.clear();
}

void LoginCalendarManager::TellOfOverflow(const std::map<std::string, std::vector<int64_t>>& segments) {
  if (!IsAutomaticFlow()) return;
  RewardOverflowModel::Models models;
  bool hasUnseen = false;
  for (const auto& calendar : LiveEvents<LoginCalendarEvent>::Running()) {
    const auto found = segments.find(calendar->TrackingId);
    if (found == segments.end()) continue;
    for (const int64_t segment : found->second) {
      const auto reward = GetSegmentReward(*calendar, segment);
      const auto model = reward ? MakeOverflowModel(*reward) : nullptr;
      if (!model) continue;
      models.push_back(model);
      hasUnseen |= !_seenOverflows.contains({calendar->TrackingId, segment});
    }
  }
  if (hasUnseen) PopupLoginCalendarRewardOverflowSummary::OpenPopup(models);
}

// --- Its life

void LoginCalendarManager::OnEnabled() {
  _listeners.Add(EventDelegate::LoginCalendarSaveUpdated, this, &LoginCalendarManager::Refresh);
  _listeners.Add(EventDelegate::UnlockedEvent, [this](Unlockable feature) {
    if (feature == Unlockable::LoginCalendar) OnUnlocked();
  });
  // In a new one, the player's first login counts at once.
  LiveEvents<LoginCalendarEvent>::Follow(_listeners, [this] { Renew(); });
}

void LoginCalendarManager::Refresh() {
  int64_t next = std::numeric_limits<int64_t>::max();
  for (const auto& calendar : VisibleCalendars()) {
    const CalendarProgress* const progress = Save().Find(*calendar);
    if (progress && !progress->IsAllOpen(*calendar)) next = std::min(next, progress->LastLoginTimestamp);
  }
  _untilNextLogin.reset();
  if (next != std::numeric_limits<int64_t>::max()) _untilNextLogin = NetworkTimer::CreateFromTimestamp(next);
  CallToActionHelper::ShowLoginCalendar(HasRewardReady());
  // Also of those that he has just completed.
  for (const auto& calendar : LiveEvents<LoginCalendarEvent>::Running())
    CallToActionHelper::ShowTabOfLoginCalendar(calendar->TrackingId, HasRewardReady(*calendar));
}

void LoginCalendarManager::OnFrame() {
  if (!_untilNextLogin || !_untilNextLogin->IsDone()) return;
  _untilNextLogin.reset();
  EventDelegate::FireNeedToUpdateLoginCalendarSave();
  Renew();
}

void LoginCalendarManager::Renew() {
  UpdateLoginCalendarSave_Request request;
  request.ModifyOnly = PopupManager::Instance().IsPopupOpen(PopupLoginCalendar::POPUP_ID);
  Ask(request).Forget();
}

void LoginCalendarManager::OnUnlocked() {
  Refresh();
  if (OpensByItself() && IsAt(GameState::MainMenu)) PopupLoginCalendar::Open();
}

}  // namespace Zal
