// Login calendars: live events that open a reward after the other as players come back.
#include <algorithm>

#include "backend/area.h"
#include "backend/command_table.h"
#include "backend/live_events.h"
#include "backend/player/beginning.h"
#include "backend/rewards/payout.h"
#include "commands/framework/command_ids.h"
#include "commands/login_calendar/login_calendar_messages.h"
#include "data/records/resources/resource_type_data.h"

namespace Backend {

using namespace Zal;

namespace {

struct LoginCalendars : LoginCalendarSave {
  static constexpr const char* KIND = "login-calendars";
};
using RunningCalendars = std::vector<Ptr<LoginCalendarEvent>>;

// One login for each time frame, counted from the event's beginning.
void CountLogin(CalendarProgress& progress, const LoginCalendarEvent& calendar, int64_t now) {
  const int32_t next = progress.HighestUnlockedSegmentIndex + 1;
  if (now < progress.LastLoginTimestamp || std::cmp_greater_equal(next, GetSegmentCount(calendar))) return;
  const int64_t begin = calendar.Actual.UtcBeginAt.ToUnixMilliseconds(),
                length = GetTimeFrameLength(calendar);
  progress.LastLoginTimestamp = begin + ((now - begin) / length + 1) * length;
  if (++progress.LoginCount < calendar.CalendarSegments->SegmentList[size_t(next)]->LoginCount) return;
  progress.LoginCount = 0;
  progress.HighestUnlockedSegmentIndex = next;
  progress.UncollectedSegmentIndexes.push_back(next);
}

LoginCalendars& CalendarsOf(Account& player, const RunningCalendars& running) {
  LoginCalendars& calendars = player.Get<LoginCalendars>();
  std::erase_if(calendars.CalendarProgressDict, [&](const auto& progress) {
    return std::ranges::find(running, progress.first, &LoginCalendarEvent::TrackingId) == running.end();
  });
  for (const auto& calendar : running)
    CountLogin(calendars.CalendarProgressDict[calendar->TrackingId], *calendar, player.World.Clock.Time());
  return calendars;
}

RunningCalendars RunningNow(World& world) {
  const int64_t now = world.Clock.Time();
  return EventsDuring<LoginCalendarEvent>(world, now, now + 1);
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
  const RunningCalendars running = RunningNow(*session.World);
  LoginCalendars& calendars = CalendarsOf(*session.Player, running);
  Payout payout(*session.Player);
  bool isSomethingReady = false;
  for (const auto& calendar : running) {
    if (std::ranges::count(request.EventIdList, calendar->TrackingId) == 0) continue;
    std::erase_if(calendars.CalendarProgressDict[calendar->TrackingId].UncollectedSegmentIndexes,
                  [&](int32_t segment) {
                    if (!request.ClaimAllRewards && segment != request.SegmentIndex) return false;
                    isSomethingReady = true;
                    const auto reward = GetSegmentReward(*calendar, segment);
                    if (!reward || Pay(payout, *reward, request.ClaimIfOverflow)) return true;
                    answer.OverflowSegmentIndexes[calendar->TrackingId].push_back(segment);
                    return false;
                  });
  }
  if (!isSomethingReady) throw Refused(CommandResults::REWARD_ALREADY_COLLECTED);
  answer.Save = calendars;
  payout.Tell(answer);
}

}  // namespace

const Area LOGIN_CALENDARS([](CommandTable& commands) {
  commands.Add<UpdateLoginCalendarSave_Request>(
      [](Session& session, const UpdateLoginCalendarSave_Request&, UpdateLoginCalendarSave_Response& answer) {
        answer.Save = CalendarsOf(*session.Player, RunningNow(*session.World));
      });
  commands.Add<ClaimLoginCalendarReward_Request>(&Claim);
});
const Area LOGIN_CALENDAR_DEEDS([](Deeds& deeds) {
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<LoginCalendars>(); });
});

}  // namespace Backend
