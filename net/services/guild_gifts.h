// What members of an alliance ask each other for, as the web services tell it. Times are in milliseconds since 1970.
#pragma once
#include "net/runtime/cache_handler.h"
#include "net/webservices/web_service_request.h"

namespace OrvexNet {

class GuildGift : public Engine::Object {
 public:
  void Describe(Engine::Fields& fields) override;
  int64_t Id = 0;
  int64_t Requester = 0;
  int64_t Created = 0, Ends = 0;
  int64_t ResourceType = 0;
  int64_t Requested = 0, Donated = 0;
};

class GuildGiftListResponse : public Engine::Object {
 public:
  enum class FailureReason : int32_t { AccountNotInGuild };
  void Describe(Engine::Fields& fields) override;
  std::optional<FailureReason> Failure;
  std::vector<Engine::Ptr<GuildGift>> Gifts;
};
std::span<const Engine::EnumerationName> NamesOf(GuildGiftListResponse::FailureReason);
class GetGuildGiftListRequest : public WebServiceCall<NoBody, GuildGiftListResponse> {
 public:
  GetGuildGiftListRequest() : WebServiceCall(Routes::OutsideServices, HttpMethod::Get, "guildGiftList") {}
};

// The list is kept for a minute.
CacheModule GiftCaches();
// The next one comes from the server, as after a gift.
void ForgetCachedGifts();

// Who has given how much.
struct GuildGiftDonator {
  void Describe(Engine::Fields& fields);
  int64_t AccountId = 0;
  int64_t Amount = 0;
  int64_t Time = 0;  // of the last gift
};
struct GuildGiftDonatorListBody : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  int64_t GiftId = 0;
  std::optional<int64_t> Since;
};
class GuildGiftDonatorListResponse : public Engine::Object {
 public:
  enum class FailureReason : int32_t { AccountNotInGuild, GuildGiftNotFound };
  void Describe(Engine::Fields& fields) override;
  std::optional<FailureReason> Failure;
  std::vector<GuildGiftDonator> Donators;
};
std::span<const Engine::EnumerationName> NamesOf(GuildGiftDonatorListResponse::FailureReason);
class GetGuildGiftDonatorListRequest
    : public WebServiceCall<GuildGiftDonatorListBody, GuildGiftDonatorListResponse> {
 public:
  GetGuildGiftDonatorListRequest()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Get, "guildGiftDonatorList") {}
};

// Tells the alliance's service what the player has given, and hears whether that has arrived.
struct TrackGuildGiftDonationBody : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  int64_t GiftId = 0;
  int64_t Amount = 0, ResourceType = 0;
  int64_t Requester = 0;
};
class TrackGuildGiftDonationResponse : public Engine::Object {
 public:
  enum class FailureReason : int32_t { AccountNotInGuild, GuildGiftNotFound };
  void Describe(Engine::Fields& fields) override;
  std::optional<FailureReason> Failure;
};
std::span<const Engine::EnumerationName> NamesOf(TrackGuildGiftDonationResponse::FailureReason);
class TrackGuildGiftDonationRequest
    : public WebServiceCall<TrackGuildGiftDonationBody, TrackGuildGiftDonationResponse> {
 public:
  TrackGuildGiftDonationRequest()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "trackGuildGiftDonation") {}
};

// Takes back what the player has asked for, as long as nobody has given anything.
struct DeleteGuildGiftBody : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  int64_t GiftId = 0;
};
class DeleteGuildGiftResponse : public Engine::Object {
 public:
  enum class FailureReason : int32_t { GuildGiftNotFound, AccountNotInGuild };
  void Describe(Engine::Fields& fields) override;
  std::optional<FailureReason> Failure;
};
std::span<const Engine::EnumerationName> NamesOf(DeleteGuildGiftResponse::FailureReason);
class DeleteGuildGiftRequest : public WebServiceCall<DeleteGuildGiftBody, DeleteGuildGiftResponse> {
 public:
  DeleteGuildGiftRequest() : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "deleteGuildGift") {}
};

}  // namespace OrvexNet
