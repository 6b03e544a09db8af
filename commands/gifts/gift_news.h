// What members hear of gifts in their alliance, when somebody asks and when somebody gives (notification_provider.h).
#pragma once
#include "engine/core/object.h"
#include "engine/fields/fields.h"

namespace Zal {

class GuildGiftRequest : public Engine::Object {
 public:
  static constexpr const char* FEATURE = "guild";
  static constexpr const char* ACTION = "7";
  void Describe(Engine::Fields& fields) override;
  std::string RequestedResourceType, RequestedResourceAmount, AccountIdCreator, GuildGiftId;  // numbers
};

class GuildGiftDonation : public Engine::Object {
 public:
  static constexpr const char* FEATURE = "guild";
  static constexpr const char* ACTION = "8";
  void Describe(Engine::Fields& fields) override;
  std::string RequestedResourceAmount, AccountIdDonator, GuildGiftId;  // numbers
  std::string Timestamp;
};

}  // namespace Zal
