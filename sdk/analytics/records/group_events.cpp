#include "sdk/analytics/records/group_events.h"

namespace Kestova::Analytics {

void PvpJoinGroup::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("pvpUserId", PvpUserId);
  fields("eventId", EventId);
  fields("groupId", GroupId);
  fields("bandId", BandId);
  fields("initialVal", InitialVal);
  fields("joinPosition", JoinPosition);
  fields("opponentIds", OpponentIds);
}

void PvpUpdateScore::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("pvpUserId", PvpUserId);
  fields("eventId", EventId);
  fields("groupId", GroupId);
  fields("bandId", BandId);
  fields("previousVal", PreviousVal);
  fields("newVal", NewVal);
  fields("score", Score);
}

void PvpFinalResult::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("pvpUserId", PvpUserId);
  fields("eventId", EventId);
  fields("groupId", GroupId);
  fields("bandId", BandId);
  fields("initialVal", InitialVal);
  fields("score", Score);
  fields("position", Position);
  fields("groupPosition", GroupPosition);
}

void PvpReward::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("pvpUserId", PvpUserId);
  fields("eventId", EventId);
  fields("groupId", GroupId);
  fields("bandId", BandId);
  fields("rewardType", RewardType);
  fields("rewardLocation", RewardLocation);
  fields("itemId", ItemId);
  fields("amount", Amount);
  fields("score", Score);
  fields("position", Position);
}

void PvpMigrate::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("eventId", EventId);
  fields("groupId", GroupId);
  fields("bandId", BandId);
  fields("oldUserId", OldUserId);
  fields("newUserId", NewUserId);
  fields("score", Score);
  fields("oldCurrentVal", OldCurrentVal);
  fields("newCurrentVal", NewCurrentVal);
}

}  // namespace Kestova::Analytics
