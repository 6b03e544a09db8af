#include "commands/gifts/gift_news.h"

namespace Zal {

void GuildGiftRequest::Describe(Engine::Fields& fields) {
  fields("requestedResourceType", RequestedResourceType);
  fields("requestedResourceAmount", RequestedResourceAmount);
  fields("accountIdCreator", AccountIdCreator);
  fields("guildGiftId", GuildGiftId);
}

void GuildGiftDonation::Describe(Engine::Fields& fields) {
  fields("requestedResourceAmount", RequestedResourceAmount);
  fields("accountIdDonator", AccountIdDonator);
  fields("guildGiftId", GuildGiftId);
  fields("timestamp", Timestamp);
}

}  // namespace Zal
