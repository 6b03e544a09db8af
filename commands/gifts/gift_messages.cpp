#include "commands/gifts/gift_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<CreateGift_Request> CREATE(CommandIds::CREATE_GIFT, {.Critical = CriticalLevel::High});
const SfcCommand<DonateGift_Request> DONATE(CommandIds::DONATE_GIFT, {.Critical = CriticalLevel::High});
const SfcCommand<CollectGift_Request> COLLECT(CommandIds::COLLECT_GIFT, {.Critical = CriticalLevel::High});
const SfcCommand<GetDonationInfo_Request> GET_INFO(CommandIds::GET_DONATION_INFO);
const SfcCommand<ResetWeeklyGiftSave_Request> RESET_WEEK(CommandIds::RESET_WEEKLY_GIFT_SAVE,
                                                         {.Critical = CriticalLevel::Low});
const SfcCommand<DebugEditGift_Request> EDIT(CommandIds::EDIT_GIFT, {.Critical = CriticalLevel::Low});
const SfcServerMessage<GiftCreated> CREATED(CommandIds::GIFT_CREATED);

}  // namespace

void ResetWeeklyGiftSave_Response::Describe(Fields& fields) {
  fields("don", DonationSave, Optional{});
  Command_Response_Results::Describe(fields);
}

void ResetWeeklyGiftSave_Request::Describe(Fields& fields) {
  fields("lto", LocalTimeOffset);
  CriticalRequest::Describe(fields);
}

void CreateGift_Response::Describe(Fields& fields) {
  fields("gid", GuildGiftId, Optional{});
  fields("et", ConclusionTimeMillis, Optional{});
  fields("rt", RequestedResourceType, Optional{});
  fields("ra", RequestedResourceAmount, Optional{});
  Command_Response_Results::Describe(fields);
}

void CreateGift_Request::Describe(Fields& fields) {
  fields("id", ResourceId);
  fields("gldid", GuildId);
  fields("lto", LocalTimeOffset, Optional{});
  fields("lon", Longitude, Optional{});
  CriticalRequest::Describe(fields);
}

void GiftCreated::Describe(Fields& fields) {
  fields("r", Result, Optional{});
  fields("gid", GuildGiftId, Optional{});
  fields("et", ConclusionTimeMillis, Optional{});
  fields("rt", RequestedResourceType, Optional{});
  fields("ra", RequestedResourceAmount, Optional{});
  SfcServerEvent::Describe(fields);
}

void DonateGift_Response::Describe(Fields& fields) {
  fields("gid", GiftId, Optional{});
  fields("a", DonatedAmount, Optional{});
  fields("rt", DonatedResourceId, Optional{});
  fields("ra", RewardAccumulatedData, Optional{});
  ExperienceGained::Describe(fields);
  Reward_Response::Describe(fields);
}

void DonateGift_Request::Describe(Fields& fields) {
  fields("gid", GiftId);
  fields("to", AccountIdToDonate);
  fields("gldid", GuildId);
  OperationRequest::Describe(fields);
}

void CollectGift_Response::Describe(Fields& fields) {
  fields("gid", GiftId, Optional{});
  Reward_Response::Describe(fields);
}

void CollectGift_Request::Describe(Fields& fields) {
  fields("gid", GiftId);
  fields("gldid", GuildId);
  OperationRequest::Describe(fields);
}

void GetDonationInfo_Response::Describe(Fields& fields) {
  fields("di", DonationSave, Optional{});
  Command_Response_Results::Describe(fields);
}

DebugEditGift_Request DebugEditGift_Request::ResetAll() {
  DebugEditGift_Request request;
  request.ResetCooldown = true;
  request.ResetDailyRequestLimit = request.ResetWeeklyRequestLimit = true;
  request.ResetDailyDonationRewardLimit = request.ResetWeeklyDonationRewardLimit = true;
  request.ResetGiftDonationLimit = request.ResetWeeklyRequestAdmissibleTime = true;
  return request;
}

void DebugEditGift_Request::Describe(Fields& fields) {
  fields("c", ResetCooldown, Optional{});
  fields("rdrl", ResetDailyRequestLimit, Optional{});
  fields("rddr", ResetDailyDonationRewardLimit, Optional{});
  fields("rgdl", ResetGiftDonationLimit, Optional{});
  fields("rwrl", ResetWeeklyRequestLimit, Optional{});
  fields("rwdr", ResetWeeklyDonationRewardLimit, Optional{});
  fields("rwrat", ResetWeeklyRequestAdmissibleTime, Optional{});
  CriticalRequest::Describe(fields);
}

}  // namespace Zal
