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
  int64_t RequestedResourceType = 0, RequestedResourceAmount = 0;
  int64_t AccountIdCreator = 0, GuildGiftId = 0;
};

class GuildGiftDonation : public Engine::Object {
 public:
  static constexpr const char* FEATURE = "guild";
  static constexpr const char* ACTION = "8";
  void Describe(Engine::Fields& fields) override;
  int64_t RequestedResourceAmount = 0;
  int64_t AccountIdDonator = 0, GuildGiftId = 0;
  int64_t Timestamp = 0;
};

}  // namespace Zal
