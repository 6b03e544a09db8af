// How far the player is with each calendar that runs. A calendar opens one segment after the other, each for so many logins;
// of several in the same time frame, such as a day, one counts.
//
//   PlayerSave::Instance().Get<LoginCalendarSave>()
#pragma once
#include <map>

#include "commands/rewards/overflow_model.h"
#include "data/records/events/feature_events.h"

namespace Zal {

struct CalendarProgress {
  enum class SegmentState { NotCollected, PendingReward, RewardReady, Collected };

  void Describe(Fields& fields);
  SegmentState StateOf(int32_t segment) const;
  bool IsAllOpen(const LoginCalendarEvent& calendar) const;
  // And collected.
  bool IsComplete(const LoginCalendarEvent& calendar) const;
  // When the next segment opens at the earliest, if there is one: he may have to come more than once.
  int64_t TimeOfNextSegment(const LoginCalendarEvent& calendar) const;
  // The next segment may open before the calendar is over.
  bool HasTimeForMore(const LoginCalendarEvent& calendar) const;

  int32_t LoginCount = 0;                    // since the last segment opened
  int32_t HighestUnlockedSegmentIndex = -1;  // none so far
  int64_t LastLoginTimestamp = 0;            // the end of the time frame in which he was last there
  std::vector<int32_t> UncollectedSegmentIndexes;
};

struct LoginCalendarSave {
  void Describe(Fields& fields);
  // None for a calendar that he hasn't seen yet.
  const CalendarProgress* Find(const LoginCalendarEvent& calendar) const;

  std::map<std::string, CalendarProgress> CalendarProgressDict;  // by tracking id
};

// In milliseconds.
int64_t GetTimeFrameLength(const LoginCalendarEvent& calendar);
size_t GetSegmentCount(const LoginCalendarEvent& calendar);
// What the player gets for a segment; none for one that the calendar doesn't have.
Ptr<ResourceOrReferenceRewardObject> GetSegmentReward(const LoginCalendarEvent& calendar, int64_t segment);
// What he may have no room for; or none.
Ptr<OverflowModel> MakeOverflowModel(const ResourceOrReferenceRewardObject& reward);

}  // namespace Zal
