// What client and game server say to one another about DNA that members of an alliance give each other. The open requests
// come from the web services (net/services/guild_gifts.h).
#pragma once
#include "commands/gifts/donation_save.h"
#include "commands/player/experience_gained.h"
#include "commands/rewards/reward_answer.h"

namespace Zal {

// Asks the alliance for the DNA of a creature.
class CreateGift_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  int64_t GuildGiftId = 0;
  int64_t ConclusionTimeMillis = 0;
  int64_t RequestedResourceType = 0, RequestedResourceAmount = 0;
};
class CreateGift_Request : public CriticalRequest<CreateGift_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t ResourceId = 0;
  int64_t GuildId = 0;
  std::optional<int64_t> LocalTimeOffset;  // milliseconds
  std::optional<int64_t> Longitude;        // in ten-millionths of a degree
};

// Pushed when the server needed more time for that (WAITING_FOR_ASYNC_RESPONSE).
class GiftCreated : public SfcServerEvent {
 public:
  void Describe(Fields& fields) override;
  std::string Result;
  int64_t GuildGiftId = 0, ConclusionTimeMillis = 0;
  int64_t RequestedResourceType = 0, RequestedResourceAmount = 0;
};

// Gives somebody a part of what he has asked for. The giver gets something for it.
class DonateGift_Response : public Reward_Response, public ExperienceGained {
 public:
  void Describe(Fields& fields) override;
  int64_t GiftId = 0;
  int64_t DonatedAmount = 0, DonatedResourceId = 0;
  std::optional<TypeAmount> RewardAccumulatedData;  // what he got in the day or the week, with this
};
class DonateGift_Request
    : public OperationRequest<DonateGift_Response, CriticalRequest<DonateGift_Response>> {
 public:
  void Describe(Fields& fields) override;
  int64_t GiftId = 0;
  int64_t AccountIdToDonate = 0;
  int64_t GuildId = 0;
};

// Takes what others have given him.
class CollectGift_Response : public Reward_Response {
 public:
  void Describe(Fields& fields) override;
  int64_t GiftId = 0;
};
class CollectGift_Request
    : public OperationRequest<CollectGift_Response, CriticalRequest<CollectGift_Response>> {
 public:
  void Describe(Fields& fields) override;
  int64_t GiftId = 0;
  int64_t GuildId = 0;
};

class GetDonationInfo_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<Zal::DonationSave> DonationSave;
};
class GetDonationInfo_Request : public SfcRequestFor<GetDonationInfo_Response> {};

// A new week has begun.
class ResetWeeklyGiftSave_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<Zal::DonationSave> DonationSave;
};
class ResetWeeklyGiftSave_Request : public CriticalRequest<ResetWeeklyGiftSave_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t LocalTimeOffset = 0;  // of the player's clock, in milliseconds
};

// For developers: gives back to the player what he has used up of his limits.
class DebugEditGift_Response : public GetDonationInfo_Response {};
class DebugEditGift_Request : public CriticalRequest<DebugEditGift_Response> {
 public:
  // Of everything.
  static DebugEditGift_Request ResetAll();

  void Describe(Fields& fields) override;
  bool ResetCooldown = false;
  bool ResetDailyRequestLimit = false, ResetWeeklyRequestLimit = false;
  bool ResetDailyDonationRewardLimit = false, ResetWeeklyDonationRewardLimit = false;
  bool ResetGiftDonationLimit = false;            // how often he gives to the same request
  bool ResetWeeklyRequestAdmissibleTime = false;  // a new week begins for him
};

}  // namespace Zal
