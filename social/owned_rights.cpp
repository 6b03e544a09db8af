#include "social/owned_rights.h"

#include <algorithm>

#include "commands/framework/ask.h"
#include "commands/social/social_resource_messages.h"

namespace Zal {

Engine::Task<std::optional<bool>> OwnsRight(std::string resourceId) {
  const auto answer = co_await Ask(GetSocialResources_Request());
  if (!HasSucceeded(answer)) co_return std::nullopt;
  co_return std::ranges::any_of(answer->Resources, [&resourceId](const SocialResource& owned) {
    return owned.ResourceId == resourceId && owned.Count > 0;
  });
}

}  // namespace Zal
