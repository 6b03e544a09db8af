/*
 * Ties the championship requests and server messages to their command ids, names the keys of their
 * fields and keeps the save's record of collected rewards. A Describe that overrides one from a
 * base lists its own fields and then calls the base's, since the override would otherwise leave
 * the base's fields out. What the player has collected is looked up by leaderboard id in
 * AllianceSave, through HasCollected and SetCollected.
 */
#include "commands/alliance/championship_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {
const SfcCommand<GetAllianceSave_Request> GET_SAVE(CommandIds::GET_ALLIANCE_SAVE);
const SfcCommand<RequestAllianceInfo_Request> REQUEST_INFO(CommandIds::REQUEST_ALLIANCE_INFO);
const SfcCommand<CollectAllianceReward_Request> COLLECT(CommandIds::COLLECT_ALLIANCE_REWARD,
                                                        {.Critical = CriticalLevel::Low});
const SfcCommand<AddAlliancePoints_Request> ADD(CommandIds::ADD_ALLIANCE_POINTS,
                                                {.Critical = CriticalLevel::Low});
const SfcServerMessage<AlliancePointsChanged> CHANGED(CommandIds::UPDATE_ALLIANCE_POINTS);
const SfcServerMessage<PostCollectAllianceReward_Response> POST(CommandIds::POST_COLLECT_ALLIANCE_REWARD);

}  // namespace

void AllianceProgression::Describe(Fields& fields) {
  fields("evi", EventId, Optional{});
  fields("rc", RewardCollected, Optional{});
  // The index starts at 0, which is a tier as well, so it says something only together with
  // RewardCollected. The answers below start at -1 instead.
  fields("ti", FinalTierIndex, Optional{});
}

void AllianceSave::Describe(Fields& fields) { fields("cpm", Progressions, Optional{}); }

// Uses find because operator[] would add an empty progression for each championship that is merely
// asked about. The key is the id in decimal: 42 is looked up as "42", and SetCollected has to
// write it the same way.
bool AllianceSave::HasCollected(int64_t scoreId) const {
  const auto known = Progressions.find(std::to_string(scoreId));
  return known != Progressions.end() && known->second.RewardCollected;
}

void AllianceSave::SetCollected(int64_t scoreId, const std::string& eventId, int64_t tier) {
  // Replaces whatever was known of this championship. The values follow the order in which
  // AllianceProgression declares its members, so reordering those would break this line.
  Progressions[std::to_string(scoreId)] = {eventId, true, tier};
}

void GetAllianceSave_Response::Describe(Fields& fields) {
  fields("alcha", Save, Optional{});
  Command_Response_Results::Describe(fields);
}

void RequestAllianceInfo_Request::Describe(Fields& fields) {
  fields("oid", ScoreId, Optional{});
  SfcRequestFor::Describe(fields);
}

void AllianceContributor::Describe(Fields& fields) {
  // The key "aid" is an account number here, but the event's tracking id in
  // CollectAllianceReward_Request.
  fields("aid", Account, Optional{});
  fields("asv", Points, Optional{});
}

void AllianceContributors::Describe(Fields& fields) { fields("en", All, Optional{}); }

void AlliancePointsChanged::Describe(Fields& fields) {
  fields("rs", Result, Optional{});
  fields("ss", SubmittedScore, Optional{});
  fields("ts", TotalScore, Optional{});
  fields("cl", Contributors, Optional{});
  fields("erg", ExpectedRewardGuid, Optional{});
  fields("etl", ExpectedTierLevel, Optional{});
  SfcServerEvent::Describe(fields);
}

namespace {

// The direct answer and the pushed one have these members in common but no base that holds them,
// hence a template. Both must keep the same member names, and a key changed here changes for both.
template <class Told>
void DescribeReward(Told& told, Fields& fields) {
  fields("rid", told.RewardId, Optional{});
  fields("id", told.EventTrackingId, Optional{});
  fields("sap", told.AlliancePoints, Optional{});
  fields("sapc", told.AlliancePointsContribution, Optional{});
  fields("pfr", told.FinalTier, Optional{});
}

}  // namespace

void CollectAllianceReward_Response::Describe(Fields& fields) {
  DescribeReward(*this, fields);
  Reward_Response::Describe(fields);
}

void PostCollectAllianceReward_Response::Describe(Fields& fields) {
  DescribeReward(*this, fields);
  // There are two bases to describe, and each has to be called by name.
  RewardAnswer::Describe(fields);
  CommandEventsResults::Describe(fields);
}

void CollectAllianceReward_Request::Describe(Fields& fields) {
  fields("aid", AllianceId, Optional{});
  fields("oid", ScoreId, Optional{});
  OperationRequest::Describe(fields);
}

void AllianceChanges::Describe(Fields& fields) { fields("rcs", RewardCollected, Optional{}); }

void AddAlliancePoints_Response::Describe(Fields& fields) {
  fields("rcm", RewardCollectedModified, Optional{});
  Command_Response_Results::Describe(fields);
}

void AddAlliancePoints_Request::Describe(Fields& fields) {
  fields("oid", ScoreId, Optional{});
  fields("as", Score, Optional{});
  fields("tid", TournamentId, Optional{});
  fields("ic", IsCheater, Optional{});
  // Being a std::optional, this keeps "change nothing" apart from a change that sets
  // RewardCollected to false.
  fields("mod", Modifications, Optional{});
  CriticalRequest::Describe(fields);
}

}  // namespace Zal
