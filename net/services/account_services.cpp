#include "net/services/account_services.h"

#include <array>

namespace OrvexNet {

namespace {

const SfcCommand<ResourceGetAccountResourcesRequest> GET_RESOURCES("c.rg");
const SfcCommand<RegisterResourceDonationRequest> DONATE("c.rd", {.Critical = CriticalLevel::High});
const SfcCommand<GameRewardCampaignRequest> REDEEM("c.gc", {.Critical = CriticalLevel::High});
const SfcCommand<GamePeekRewardCampaignRequest> PEEK("c.gp");
const SfcCommand<SchedulerScheduleEventRequest> SCHEDULE("c.se", {.Critical = CriticalLevel::Low});
const SfcCommand<SchedulerGetEventsRequest> GET_EVENTS("c.sg");
const SfcCommand<SegmentGetPlayerSegmentIdsRequest> GET_SEGMENTS("c.hs");
const SfcCommand<SharedCounterIncrementRequest> INCREMENT("c.ur");
const SfcCommand<SharedCounterApproximateValueRequest> GET_COUNTER("c.ug");
const SfcServerMessage<CheaterDirectiveResponse> CHEATER_DIRECTIVE("c.ng");
const SfcServerMessage<CheaterSetProfileIdResponse> CHEATER_PROFILE("c.ns");

constexpr std::array<Engine::EnumerationName, 3> CAMPAIGN_TYPES = {{{0, "N"}, {1, "R"}, {2, "C"}}};

}  // namespace

constexpr std::span<const Engine::EnumerationName> NamesOf(CampaignType) { return CAMPAIGN_TYPES; }

void AccountResources::Describe(Engine::Fields& fields) {
  fields("t", Type);
  fields("a", Amount);
}
void ResourceGetAccountResourcesResponse::Describe(Engine::Fields& fields) {
  fields("r", Resources);
  SfcResponse::Describe(fields);
}
void RegisterResourceDonationResponse::Describe(Engine::Fields& fields) {
  fields("sd", Success);
  SfcResponse::Describe(fields);
}
void RegisterResourceDonationRequest::Describe(Engine::Fields& fields) {
  fields("ai", ReceiverAccountId);
  fields("t", Type);
  fields("a", Amount);
  fields("o", OperationUid);
  SfcRequestFor::Describe(fields);
}

void RewardCampaignAnswer::Describe(Engine::Fields& fields) {
  fields("r", Resources);
  fields("g", GameSpecificRewards);
  fields("m", MetaData);
  fields("ct", CodeType, Engine::Optional{});
  fields("e", Response);
  SfcResponse::Describe(fields);
}
template <class Answer>
void RewardCampaign<Answer>::Describe(Engine::Fields& fields) {
  fields("k", SecretCode);
  SfcRequestFor<Answer>::Describe(fields);
}
template class RewardCampaign<GameRewardCampaignResponse>;
template class RewardCampaign<GamePeekRewardCampaignResponse>;

void SchedulerEvent::Describe(Engine::Fields& fields) {
  fields("k", Key);
  fields("t", Time);
}
void SchedulerScheduleEventRequest::Describe(Engine::Fields& fields) {
  Event.Describe(fields);
  SfcRequestFor::Describe(fields);
}
void SchedulerGetEventsResponse::Describe(Engine::Fields& fields) {
  fields("ne", NumEvents);
  fields("e", Events);
  SfcResponse::Describe(fields);
}
void SchedulerGetEventsRequest::Describe(Engine::Fields& fields) {
  fields("ft", FromTime);
  fields("tt", ToTime);
  SfcRequestFor::Describe(fields);
}

void SegmentGetPlayerSegmentIdsResponse::Describe(Engine::Fields& fields) {
  fields("sl", SegmentIds);
  SfcResponse::Describe(fields);
}

void SharedCounterIncrementRequest::Describe(Engine::Fields& fields) {
  fields("ci", CounterId);
  fields("a", Amount);
  SfcRequestFor::Describe(fields);
}
void SharedCounterApproximateValueResponse::Describe(Engine::Fields& fields) {
  fields("a", Amount);
  SfcResponse::Describe(fields);
}
void SharedCounterApproximateValueRequest::Describe(Engine::Fields& fields) {
  fields("ci", CounterId);
  SfcRequestFor::Describe(fields);
}

void CheaterDirectiveResponse::Describe(Engine::Fields& fields) {
  fields("pd", Directive);
  SfcResponse::Describe(fields);
}

}  // namespace OrvexNet
