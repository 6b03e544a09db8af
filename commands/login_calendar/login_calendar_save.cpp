/*
 * Works out from the stored progress and the event's data how far the player is with a login
 * calendar, when it can go on and what a segment brings. Progress is looked up by tracking id.
 * Segments count from 0, and HighestUnlockedSegmentIndex together with the list of uncollected
 * ones settles the state of each. Nothing here moves the progress forward.
 */
#include "commands/login_calendar/login_calendar_save.h"

#include <algorithm>

#include "base/values/units_of_time.h"
#include "data/framework/running_game.h"
#include "data/records/resources/resource_type_data.h"
#include "engine/core/contains.h"

namespace Zal {

void CalendarProgress::Describe(Fields& fields) {
  fields("lclc", LoginCount, Engine::Optional{});
  fields("lclcsi", HighestUnlockedSegmentIndex, Engine::Optional{});
  fields("lcllt", LastLoginTimestamp, Engine::Optional{});
  fields("lcusi", UncollectedSegmentIndexes, Engine::Optional{});
}

CalendarProgress::SegmentState CalendarProgress::StateOf(int32_t segment) const {
  // With 2 as the highest and only 1 uncollected, 3 is PendingReward, 4 NotCollected, 1
  // RewardReady, and 0 and 2 are Collected. The next segment must be tested first, as it is above
  // the highest too. The length of the calendar isn't known here, so the caller keeps segment
  // within it.
  if (segment == HighestUnlockedSegmentIndex + 1) return SegmentState::PendingReward;
  if (segment > HighestUnlockedSegmentIndex) return SegmentState::NotCollected;
  return Engine::Contains(UncollectedSegmentIndexes, segment) ? SegmentState::RewardReady
                                                              : SegmentState::Collected;
}

bool CalendarProgress::IsAllOpen(const LoginCalendarEvent& calendar) const {
  // The highest index plus one is the number of open segments. A calendar without segments counts
  // as all open from the start, since -1 + 1 >= 0.
  return HighestUnlockedSegmentIndex + 1 >= int32_t(GetSegmentCount(calendar));
}
bool CalendarProgress::IsComplete(const LoginCalendarEvent& calendar) const {
  return IsAllOpen(calendar) && UncollectedSegmentIndexes.empty();
}
int64_t CalendarProgress::TimeOfNextSegment(const LoginCalendarEvent& calendar) const {
  // Adds before the cast, so that -1 for none becomes 0, the first segment.
  const auto next = size_t(HighestUnlockedSegmentIndex + 1);
  const int32_t needed =
      next < GetSegmentCount(calendar) ? calendar.CalendarSegments->SegmentList[next]->LoginCount : 0;
  // LastLoginTimestamp is already the end of a time frame, so the next login can count right then
  // and only those after it cost a whole frame each. With 3 needed, none made and frames of a day,
  // that is two days later; with 2 made it is the timestamp itself. max keeps the result from
  // falling before it, also when no segment is left.
  return LastLoginTimestamp + std::max(needed - LoginCount - 1, 0) * GetTimeFrameLength(calendar);
}
bool CalendarProgress::HasTimeForMore(const LoginCalendarEvent& calendar) const {
  // A segment that could open only at the very end is too late. Whether there is a next one isn't
  // tested, so that is a question for IsAllOpen.
  return TimeOfNextSegment(calendar) < calendar.Actual.UtcEndAt.ToUnixMilliseconds();
}

void LoginCalendarSave::Describe(Fields& fields) { fields("lcp", CalendarProgressDict, Engine::Optional{}); }

const CalendarProgress* LoginCalendarSave::Find(const LoginCalendarEvent& calendar) const {
  // The result points into the map and mustn't be kept beyond the entry's life.
  const auto progress = CalendarProgressDict.find(calendar.TrackingId);
  return progress == CalendarProgressDict.end() ? nullptr : &progress->second;
}

int64_t GetTimeFrameLength(const LoginCalendarEvent& calendar) {
  const bool isInDays = calendar.TimeframeUnit == LoginCalendarEvent::TimeUnit::Days;
  // A length of 0 or less counts as 1, so that a frame is never empty: 0 in days gives 86,400,000
  // ms. Any unit other than Days is taken as hours.
  return std::max(calendar.TimeframeLength, 1) * (isInDays ? Orvex::MS_PER_DAY : Orvex::MS_PER_HOUR);
}

size_t GetSegmentCount(const LoginCalendarEvent& calendar) {
  return calendar.CalendarSegments ? calendar.CalendarSegments->SegmentList.size() : 0;
}

Ptr<ResourceOrReferenceRewardObject> GetSegmentReward(const LoginCalendarEvent& calendar, int64_t segment) {
  // The negative test can't be dropped: cmp_greater_equal compares by true value, so -1 would pass
  // it and become a huge index. Without CalendarSegments the count is 0 and every index ends here,
  // which lets the next line dereference it.
  if (segment < 0 || std::cmp_greater_equal(segment, GetSegmentCount(calendar))) return nullptr;
  const auto& data = calendar.CalendarSegments->SegmentList[size_t(segment)];
  // Asked anew on each call, so the same segment may give another reward once a subscription
  // starts or ends.
  const bool isVip = RunningGame::Current().HasActiveSubscription();
  return data && data->CalendarReward ? data->CalendarReward->GetRewardObject(isVip) : nullptr;
}

Ptr<OverflowModel> MakeOverflowModel(const ResourceOrReferenceRewardObject& reward) {
  if (reward.Type == ResourceOrReferenceRewardObject::RewardType::Reference)
    return MakeOverflowModel(reward.RewardData.Get(), reward.Amount);
  // Every type but Reference is treated as a resource. If its data isn't found there is no model,
  // just as when nothing can overflow.
  const auto resource = reward.ResourceTypeData.Get();
  return resource ? MakeOverflowModel(*resource, reward.Amount) : nullptr;
}

}  // namespace Zal
