// Login calendars: live events that open a reward after the other as players come back.
#include <algorithm>

#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/framework/developers.h"
#include "backend/framework/live_events.h"
#include "backend/framework/login.h"
#include "backend/framework/rules.h"
#include "backend/player/daily_logins.h"
#include "backend/player/mailbox.h"
#include "backend/rewards/payout.h"
#include "backend/tracking/tracking.h"
#include "base/values/units_of_time.h"
#include "commands/login_calendar/login_calendar_messages.h"
#include "data/records/resources/resource_type_data.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace Zal;

namespace {

struct LoginCalendars : LoginCalendarSave {
  static constexpr const char* KIND = "login-calendars";
  void Describe(Engine::Fields& fields) {
    LoginCalendarSave::Describe(fields);
    fields("former", Former, Engine::Optional{});
  }
  // Of those that are over: who has started once with a wrong clock goes on where he was.
  std::map<std::string, CalendarProgress> Former;
};
using RunningCalendars = std::vector<Ptr<LoginCalendarEvent>>;

OrvexNet::GameServerMap FactsOf(const LoginCalendarEvent& calendar, const CalendarProgress& progress) {
  const auto waiting = static_cast<int32_t>(progress.UncollectedSegmentIndexes.size());
  return {{"liveops_event_temporal", calendar.TemporalName},
          {"liveops_campaign_id", calendar.TrackingId.substr(0, calendar.TrackingId.find('/'))},
          {"calendar_id", calendar.TrackingId},
          {"calendar_name", calendar.Name},
          {"calendar_start_time", calendar.Actual.UtcBeginAt.ToText()},
          {"calendar_end_time", calendar.Actual.UtcEndAt.ToText()},
          {"nb_times_collected", progress.HighestUnlockedSegmentIndex + 1 - waiting},
          {"nb_rewards_available", waiting}};
}

// One login for each time frame, counted from the event's beginning.
void CountLogin(CalendarProgress& progress, const LoginCalendarEvent& calendar, int64_t now) {
  const int32_t next = progress.HighestUnlockedSegmentIndex + 1;
  const int64_t begin = calendar.Actual.UtcBeginAt.ToUnixMilliseconds(),
                length = GetTimeFrameLength(calendar), end = begin + ((now - begin) / length + 1) * length;
  // What a wrong clock counted for a later time frame counts for this one.
  progress.LastLoginTimestamp = std::min(progress.LastLoginTimestamp, end);
  if (now < progress.LastLoginTimestamp || std::cmp_greater_equal(next, GetSegmentCount(calendar))) return;
  progress.LastLoginTimestamp = end;
  if (++progress.LoginCount < calendar.CalendarSegments->SegmentList[size_t(next)]->LoginCount) return;
  progress.LoginCount = 0;
  progress.HighestUnlockedSegmentIndex = next;
  progress.UncollectedSegmentIndexes.push_back(next);
}

// Some calendars go on where the great gifts for many logins ended: what he has had of those is collected here, too.
void GoOnFromBigGifts(CalendarProgress& progress, const LoginCalendarEvent& calendar,
                      const DailyLogins& former) {
  int64_t logins = 0;
  for (int32_t i = 0; std::cmp_less(i, GetSegmentCount(calendar)); i++) {
    logins += calendar.CalendarSegments->SegmentList[size_t(i)]->LoginCount;
    if (logins > former.TotalDailyLoginCount) return;
    progress.HighestUnlockedSegmentIndex = i;
    if (logins > former.CollectedBigGiftsLoginCount) progress.UncollectedSegmentIndexes.push_back(i);
  }
}

// Those for everybody, and those that are only his.
RunningCalendars CalendarsDuring(Account& player, int64_t from, int64_t to) {
  RunningCalendars calendars = EventsDuring<LoginCalendarEvent>(player.World, from, to);
  std::vector<OrvexNet::ScheduledEvent> own;
  player.Did(LiveEventsAsked{from, to, own});
  for (const auto& event : own)
    if (const auto made = MakeEvent(player.World, event); made && made.As<LoginCalendarEvent>())
      calendars.push_back(made.As<LoginCalendarEvent>());
  return calendars;
}
RunningCalendars RunningFor(Account& player) {
  const int64_t now = player.World.Clock.Time();
  return CalendarsDuring(player, now, now + 1);
}

// What he has reached and not collected, such as for want of room, waits in his mailbox once the calendar is over.
void SendRest(Account& player, const std::string& trackingId, const CalendarProgress& progress) {
  if (progress.UncollectedSegmentIndexes.empty()) return;
  const int64_t lastSeen = progress.LastLoginTimestamp;  // at the latest
  const auto calendars = CalendarsDuring(player, lastSeen - Orvex::MS_PER_DAY, lastSeen);
  const auto calendar = std::ranges::find(calendars, trackingId, &LoginCalendarEvent::TrackingId);
  if (calendar == calendars.end()) return;
  for (const int32_t segment : progress.UncollectedSegmentIndexes) {
    const auto reward = GetSegmentReward(**calendar, segment);
    if (!reward) continue;
    OrvexNet::GameServerMap mail = {
        {"title", "IDS_CALENDAR_MAIL_TITLE"}, {"message", "IDS_CALENDAR_MAIL_TEXT"}, {"a", reward->Amount}};
    const auto resource = reward->ResourceTypeData.GetNoWarning();
    if (reward->Type == ResourceOrReferenceRewardObject::RewardType::Reference) {
      mail["type"] = 81;
      mail["id"] = reward->RewardData.Guid;
    } else if (resource) {
      mail["type"] = 80;
      mail["rt"] = std::to_string(resource->TypeId);
    } else
      continue;
    SendMail(player, std::move(mail));
  }
}

// What is left of one that is over waits in the mailbox.
void FollowEvents(Account& player, LoginCalendars& calendars, const RunningCalendars& running) {
  constexpr size_t MOST_FORMER = 20;
  auto& progress = calendars.CalendarProgressDict;
  for (auto one = progress.begin(); one != progress.end();) {
    const auto known = one++;
    if (Engine::Contains(running, known->first, &LoginCalendarEvent::TrackingId)) continue;
    SendRest(player, known->first, known->second);
    known->second.UncollectedSegmentIndexes.clear();
    calendars.Former.insert(progress.extract(known));
  }
  for (const auto& calendar : running) progress.insert(calendars.Former.extract(calendar->TrackingId));
  if (calendars.Former.size() > MOST_FORMER)
    calendars.Former.erase(std::ranges::min_element(
        calendars.Former, {}, [](const auto& one) { return one.second.LastLoginTimestamp; }));
}

// The answer takes along what analytics hear.
LoginCalendars& CalendarsOf(Account& player, const RunningCalendars& running,
                            ICommand_Response_Results& answer) {
  LoginCalendars& calendars = player.Get<LoginCalendars>();
  FollowEvents(player, calendars, running);
  for (const auto& calendar : running) {
    const bool isNew = !calendars.CalendarProgressDict.contains(calendar->TrackingId);
    CalendarProgress& progress = calendars.CalendarProgressDict[calendar->TrackingId];
    const size_t before = progress.UncollectedSegmentIndexes.size();
    if (isNew && calendar->LegacyBigRewardSave)
      GoOnFromBigGifts(progress, *calendar, player.Get<DailyLogins>());
    CountLogin(progress, *calendar, player.World.Clock.Time());
    if (isNew) Track(answer, &TrackingConfiguration::LoginCalendarStarted, FactsOf(*calendar, progress));
    if (progress.UncollectedSegmentIndexes.size() > before)
      Track(answer, &TrackingConfiguration::LoginCalendarNewRewardReady, FactsOf(*calendar, progress));
  }
  return calendars;
}

// False when he has no room for it.
bool Pay(Payout& payout, const ResourceOrReferenceRewardObject& reward, bool mayOverflow) {
  if (!mayOverflow && IsOverflow(MakeOverflowModel(reward))) return false;
  if (reward.Type == ResourceOrReferenceRewardObject::RewardType::Reference)
    payout.Give(reward.RewardData.Get(), reward.Amount);
  else if (const auto resource = reward.ResourceTypeData.Get())
    payout.Give(*resource, reward.Amount);
  return true;
}

void Claim(Session& session, const ClaimLoginCalendarReward_Request& request,
           ClaimLoginCalendarReward_Response& answer) {
  const RunningCalendars running = RunningFor(*session.Player);
  LoginCalendars& calendars = CalendarsOf(*session.Player, running, answer);
  Payout payout(*session.Player);
  bool isSomethingReady = false;
  for (const auto& calendar : running) {
    if (!Engine::Contains(request.EventIdList, calendar->TrackingId)) continue;
    CalendarProgress& progress = calendars.CalendarProgressDict[calendar->TrackingId];
    const size_t before = progress.UncollectedSegmentIndexes.size();
    std::erase_if(progress.UncollectedSegmentIndexes, [&](int32_t segment) {
      if (!request.ClaimAllRewards && segment != request.SegmentIndex) return false;
      isSomethingReady = true;
      const auto reward = GetSegmentReward(*calendar, segment);
      if (!reward || Pay(payout, *reward, request.ClaimIfOverflow)) return true;
      answer.OverflowSegmentIndexes[calendar->TrackingId].push_back(segment);
      return false;
    });
    if (progress.UncollectedSegmentIndexes.size() < before)
      Track(answer, &TrackingConfiguration::LoginCalendarGiftCollected, FactsOf(*calendar, progress));
  }
  if (!isSomethingReady) throw Refused(CommandResults::REWARD_ALREADY_COLLECTED);
  answer.Save = calendars;
  payout.Tell(answer);
}

void Modify(Session& session, const CheatModifyLoginCalendarSave_Request& request,
            CheatModifyLoginCalendarSave_Response& answer) {
  RequireDeveloper(session);
  const RunningCalendars running = RunningFor(*session.Player);
  const auto calendar = std::ranges::find(running, request.EventId, &LoginCalendarEvent::TrackingId);
  if (calendar == running.end()) throw Refused(CommandResults::INVALID);
  LoginCalendars& calendars = CalendarsOf(*session.Player, running, answer);
  CalendarProgress& progress = calendars.CalendarProgressDict[request.EventId];
  const auto last = static_cast<int32_t>(GetSegmentCount(**calendar)) - 1;
  progress.LoginCount = std::max(request.LoginCount, 0);
  progress.HighestUnlockedSegmentIndex = std::clamp(request.HighestUnlockedSegmentIndex, -1, last);
  progress.LastLoginTimestamp = (*calendar)->Actual.UtcBeginAt.ToUnixMilliseconds() +
                                std::max(request.LoginTimeFrame, 0) * GetTimeFrameLength(**calendar);
  progress.UncollectedSegmentIndexes.clear();
  for (int32_t segment = 0; segment <= progress.HighestUnlockedSegmentIndex; segment++)
    if (Engine::Contains(request.UncollectedSegmentIndexes, segment))
      progress.UncollectedSegmentIndexes.push_back(segment);
  answer.Save = calendars;
}

}  // namespace

const Area LOGIN_CALENDARS([](CommandTable& commands) {
  commands.Add<UpdateLoginCalendarSave_Request>(
      [](Session& session, const UpdateLoginCalendarSave_Request&, UpdateLoginCalendarSave_Response& answer) {
        answer.Save = CalendarsOf(*session.Player, RunningFor(*session.Player), answer);
      });
  commands.Add<ClaimLoginCalendarReward_Request>(&Claim);
  commands.Add<CheatModifyLoginCalendarSave_Request>(&Modify);
});
const Area LOGIN_CALENDAR_DEEDS([](Deeds& deeds) {
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<LoginCalendars>(); });
  // Before he is welcomed back: with that, his own calendar of the last time is known no more.
  deeds.On<PlayerCame>([](Account& player, const PlayerCame&) {
    const Rules rules(player);
    FollowEvents(player, player.Get<LoginCalendars>(), RunningFor(player));
  });
});

}  // namespace Backend
