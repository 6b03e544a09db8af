#include "net/services/guild_gifts.h"

#include "engine/fields/fields.h"
#include "net/runtime/cache_library.h"
#include "net/runtime/framework.h"

namespace OrvexNet {

using Engine::Optional;

void GuildGift::Describe(Engine::Fields& fields) {
  fields("guildGiftId", Id);
  fields("requesterAccountId", Requester);
  fields("creationTimeMillis", Created);
  fields("conclusionTimeMillis", Ends);
  fields("requestedResourceType", ResourceType);
  fields("requestedResourceAmount", Requested);
  fields("totalDonatedResourceAmount", Donated);
}

std::span<const Engine::EnumerationName> NamesOf(GuildGiftListResponse::FailureReason) {
  static constexpr Engine::EnumerationName NAMES[] = {{0, "n"}};
  return NAMES;
}

void GuildGiftListResponse::Describe(Engine::Fields& fields) {
  fields("failureReasonCode", Failure, Optional{});
  fields("collectionData", Gifts);
}

void GuildGiftDonator::Describe(Engine::Fields& fields) {
  fields("donatorAccountId", AccountId);
  fields("receivedResourceAmount", Amount);
  fields("receivedTimeMillis", Time);
}

void GuildGiftDonatorListBody::Describe(Engine::Fields& fields) {
  fields("guildGiftId", GiftId);
  fields("sinceTimeMillis", Since, Optional{});
}

std::span<const Engine::EnumerationName> NamesOf(GuildGiftDonatorListResponse::FailureReason) {
  static constexpr Engine::EnumerationName NAMES[] = {{0, "n"}, {1, "r"}};
  return NAMES;
}

void GuildGiftDonatorListResponse::Describe(Engine::Fields& fields) {
  fields("failureReasonCode", Failure, Optional{});
  fields("collectionData", Donators);
}

void TrackGuildGiftDonationBody::Describe(Engine::Fields& fields) {
  fields("guildGiftId", GiftId);
  fields("resourceAmount", Amount);
  fields("resourceType", ResourceType);
  fields("requesterAccountId", Requester);
}

std::span<const Engine::EnumerationName> NamesOf(TrackGuildGiftDonationResponse::FailureReason) {
  static constexpr Engine::EnumerationName NAMES[] = {{0, "n"}, {1, "g"}};
  return NAMES;
}

void TrackGuildGiftDonationResponse::Describe(Engine::Fields& fields) {
  fields("failureReasonCode", Failure, Optional{});
}

void DeleteGuildGiftBody::Describe(Engine::Fields& fields) { fields("guildGiftId", GiftId); }

std::span<const Engine::EnumerationName> NamesOf(DeleteGuildGiftResponse::FailureReason) {
  static constexpr Engine::EnumerationName NAMES[] = {{0, "g"}, {1, "n"}};
  return NAMES;
}

void DeleteGuildGiftResponse::Describe(Engine::Fields& fields) {
  fields("failureReasonCode", Failure, Optional{});
}

CacheModule GiftCaches() {
  return {{CacheableType::Of<GuildGiftListResponse>(
              {Persistence::Session, Scope::User, LoadCondition::OnSend, Orvex::TimeSpan::FromMinutes(1)})},
          {}};
}

void ForgetCachedGifts() {
  Provider::Resolve<CacheLibrary>()->ClearEntry(TypeCacheKey::Make<GuildGiftListResponse>());
}

}  // namespace OrvexNet
