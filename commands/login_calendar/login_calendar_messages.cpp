/*
 * Ties the messages about login calendars to their command ids and their fields to short keys.
 * Each Describe lists its own fields and then calls that of its base. The save sits in the common
 * base of the answers, so updating, claiming and the developers' command can all bring it back in
 * the same way.
 */
#include "commands/login_calendar/login_calendar_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

using Engine::Optional;

const SfcCommand<UpdateLoginCalendarSave_Request> UPDATE_LOGIN_CALENDARS(
    CommandIds::UPDATE_LOGIN_CALENDAR_SAVE);
// The only one of the three with a critical level; its request derives from CriticalRequest to go
// with that.
const SfcCommand<ClaimLoginCalendarReward_Request> CLAIM_LOGIN_CALENDAR(
    CommandIds::CLAIM_LOGIN_CALENDAR_REWARD, {.Critical = CriticalLevel::Low});
const SfcCommand<CheatModifyLoginCalendarSave_Request> MODIFY_LOGIN_CALENDAR(
    CommandIds::CHEAT_MODIFY_LOGIN_CALENDAR_SAVE);

void LoginCalendar_Response::Describe(Fields& fields) {
  fields("lcs", Save, Optional{});
  Command_Response_Results::Describe(fields);
}

void UpdateLoginCalendarSave_Request::Describe(Fields& fields) {
  fields("lcmo", ModifyOnly, Optional{});
  SfcRequestFor::Describe(fields);
}

// Its rewards have a name of their own.
void ClaimLoginCalendarReward_Response::Describe(Fields& fields) {
  fields("lcr", Rewards, Optional{});
  fields("lcoci", OverflowSegmentIndexes, Optional{});
  fields("mrid", MissedRewardId, Optional{});
  fields("cl", Creatures, Optional{});
  fields("res", ModifiedResources, Optional{});
  // Of the two bases only LoginCalendar_Response describes itself here, and it brings the save
  // along. Whatever else the answer is to carry has to be listed above.
  LoginCalendar_Response::Describe(fields);
}

void ClaimLoginCalendarReward_Request::Describe(Fields& fields) {
  fields("lcsi", SegmentIndex, Optional{});
  // Not Optional, unlike the others: a claim has to name its calendars, whether it is for one
  // segment or for all that is ready.
  fields("lceidl", EventIdList);
  fields("lccar", ClaimAllRewards, Optional{});
  fields("lccio", ClaimIfOverflow, Optional{});
  CriticalRequest::Describe(fields);
}

void CheatModifyLoginCalendarSave_Request::Describe(Fields& fields) {
  // The calendar to change, and therefore the one field here that isn't Optional.
  fields("lceid", EventId);
  fields("lclc", LoginCount, Optional{});
  fields("lcltf", LoginTimeFrame, Optional{});
  fields("lclcsi", HighestUnlockedSegmentIndex, Optional{});
  fields("lcusi", UncollectedSegmentIndexes, Optional{});
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
