// Rights that players buy and use up later. The first change of a name costs nothing.
#include "backend/player/social_resources.h"

#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/framework/login.h"
#include "backend/framework/session.h"
#include "backend/rewards/payout.h"
#include "commands/social/social_resource_messages.h"
#include "data/manager/data_manager.h"
#include "data/records/social/social_resource_data.h"

namespace Backend {

using namespace Zal;

namespace {

void Tell(Session& session, const GetSocialResources_Request&, GetSocialResources_Response& answer) {
  for (const auto& [id, count] : session.Player->Get<SocialResources>().Owned)
    answer.Resources.push_back({id, count});
}

// Throws for an unknown id instead of returning null, so the caller may use the result unchecked.
// The match is on ResourceId, not on the table's key.
Engine::Ptr<SocialResourceData> Find(const std::string& id) {
  for (const auto& [_, resource] : GetTable<SocialResourceData>())
    if (resource->ResourceId == id) return resource;
  throw Refused(CommandResults::INVALID);
}

void Acquire(Session& session, const AcquireSocialResource_Request& request,
             AcquireSocialResource_Response& answer) {
  const auto resource = Find(request.ResourceId);
  // He couldn't use it.
  if (request.ResourceId == SocialResource::FOUND_ALLIANCE && IsChild(*session.Player))
    throw Refused(CommandResults::INVALID);
  auto& resources = session.Player->Get<SocialResources>();
  Payout payout(*session.Player);
  // Take uses up the free change, so it must stay behind the test for RENAME: the short circuit
  // keeps other purchases from reaching it.
  const bool isFree =
      request.ResourceId == SocialResource::RENAME && resources.FreeOnes.Take(request.ResourceId);
  if (!isFree) {
    // The client expected a gift that isn't due, and is refused rather than charged. The other way
    // round is fine: a first rename is free even if the request doesn't say so.
    if (request.IsFree) throw Refused(CommandResults::INVALID);
    payout.Take(resource->ResourceTypeId, resource->Cost);
  }
  // A resource that he has not owned before starts at 0 and becomes 1.
  ++resources.Owned[request.ResourceId];
  answer.ResourceId = request.ResourceId;
  answer.Modified_Resources = payout.Totals();
}

// The server has taken it when it gave what it is for.
void Consume(Session& session, const ConsumeSocialResource_Request& request,
             ConsumeSocialResource_Response& answer) {
  // The answer names the resource only if Settle agrees; a false becomes a refusal.
  if (!session.Player->Get<SocialResources>().Settle(request.ResourceId))
    throw Refused(CommandResults::NOT_ENOUGH_RESOURCES);
  answer.ResourceId = request.ResourceId;
}

}  // namespace

// The handlers are local to this unit, so a request reaches them through this table alone.
const Area SOCIAL_RESOURCES([](CommandTable& commands) {
  commands.Add<GetSocialResources_Request>(&Tell);
  commands.Add<AcquireSocialResource_Request>(&Acquire);
  commands.Add<ConsumeSocialResource_Request>(&Consume);
});

}  // namespace Backend
