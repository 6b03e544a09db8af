// What the game server does for accounts in any game: it tells what they hold, passes on what they give, redeems codes, keeps
// appointments, sorts players into segments, and counts for all of them together.
#pragma once
#include <vector>

#include "net/protocol/game_server_map.h"
#include "net/protocol/sfc_request.h"
#include "net/runtime/network_time.h"
#include "net/runtime/operation_uid.h"
#include "net/webservices/reward_response.h"

namespace OrvexNet {

// --- Resources

struct AccountResources {
  void Describe(Engine::Fields& fields);
  int64_t Type = 0;  // as ResourceTypeData::TypeId
  int64_t Amount = 0;
};
class ResourceGetAccountResourcesResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  std::vector<AccountResources> Resources;
};
class ResourceGetAccountResourcesRequest : public SfcRequestFor<ResourceGetAccountResourcesResponse> {};

class RegisterResourceDonationResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  bool Success = false;
};
class RegisterResourceDonationRequest : public SfcRequestFor<RegisterResourceDonationResponse> {
 public:
  RegisterResourceDonationRequest() = default;  // for whoever receives one
  explicit RegisterResourceDonationRequest(const NetworkTime& time) : OperationUid(MakeOperationUid(time)) {}
  void Describe(Engine::Fields& fields) override;
  int64_t ReceiverAccountId = 0;
  int64_t Type = 0, Amount = 0;
  int64_t OperationUid = 0;
};

// --- Campaigns, whose codes bring rewards

enum class CampaignType : int32_t { ReferralLinkNoRewards, ReferralLinkWithRewards, RedeemableCode };

class RewardCampaignAnswer : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  std::vector<RewardRessource> Resources;
  std::vector<std::string> GameSpecificRewards;
  GameServerMap MetaData;
  std::optional<CampaignType> CodeType;
  RewardResponse Response = RewardResponse::Success;
};
template <class Answer>
class RewardCampaign : public SfcRequestFor<Answer> {
 public:
  void Describe(Engine::Fields& fields) override;
  std::string SecretCode;
};
class GameRewardCampaignResponse : public RewardCampaignAnswer {};
class GameRewardCampaignRequest : public RewardCampaign<GameRewardCampaignResponse> {};
// Only tells what the code would bring.
class GamePeekRewardCampaignResponse : public RewardCampaignAnswer {};
class GamePeekRewardCampaignRequest : public RewardCampaign<GamePeekRewardCampaignResponse> {};

// --- Appointments of the account. Times are milliseconds since 1970.

struct SchedulerEvent {
  void Describe(Engine::Fields& fields);
  std::string Key;
  int64_t Time = 0;
};
// Makes one, or moves the one that has this key.
class SchedulerScheduleEventResponse : public SfcResponse {};
class SchedulerScheduleEventRequest : public SfcRequestFor<SchedulerScheduleEventResponse> {
 public:
  void Describe(Engine::Fields& fields) override;
  SchedulerEvent Event;
};
class SchedulerGetEventsResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  int64_t NumEvents = 0;
  std::vector<SchedulerEvent> Events;
};
class SchedulerGetEventsRequest : public SfcRequestFor<SchedulerGetEventsResponse> {
 public:
  void Describe(Engine::Fields& fields) override;
  int64_t FromTime = 0, ToTime = 0;
};

// --- Segments

class SegmentGetPlayerSegmentIdsResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  std::vector<int64_t> SegmentIds;
};
class SegmentGetPlayerSegmentIdsRequest : public SfcRequestFor<SegmentGetPlayerSegmentIdsResponse> {};

// --- Counters that all players share

class SharedCounterIncrementResponse : public SfcResponse {};
class SharedCounterIncrementRequest : public SfcRequestFor<SharedCounterIncrementResponse> {
 public:
  void Describe(Engine::Fields& fields) override;
  int64_t CounterId = 0;
  int64_t Amount = 0;
};
class SharedCounterApproximateValueResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  int64_t Amount = 0;
};
class SharedCounterApproximateValueRequest : public SfcRequestFor<SharedCounterApproximateValueResponse> {
 public:
  void Describe(Engine::Fields& fields) override;
  int64_t CounterId = 0;
};

// --- What servers answer to tools that deal with cheaters. Clients have no requests for it.

class CheaterDirectiveResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  std::string Directive;
};
class CheaterSetProfileIdResponse : public SfcResponse {};

}  // namespace OrvexNet
