/*
 * Ties the commands for getting, acquiring and consuming social resources to their ids and names
 * their fields. A resource is known by its id, under the same key "srid" in all these messages.
 * Only the list from GetSocialResources_Response tells how many of each the player has.
 */
#include "commands/social/social_resource_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {
const SfcCommand<GetSocialResources_Request> GET(CommandIds::GET_SOCIAL_RESOURCES);
const SfcCommand<AcquireSocialResource_Request> ACQUIRE(CommandIds::ACQUIRE_SOCIAL_RESOURCE,
                                                        {.Critical = CriticalLevel::Low});
const SfcCommand<ConsumeSocialResource_Request> CONSUME(CommandIds::CONSUME_SOCIAL_RESOURCE,
                                                        {.Critical = CriticalLevel::Low});
}  // namespace

void SocialResource::Describe(Fields& fields) {
  fields("srid", ResourceId);
  fields("src", Count);
}

void GetSocialResources_Response::Describe(Fields& fields) {
  fields("sr", Resources, Optional{});
  Command_Response_Results::Describe(fields);
}

// Modified_Resources are amounts by type, apart from the right itself, which is only named by
// ResourceId. No new count comes with it.
void AcquireSocialResource_Response::Describe(Fields& fields) {
  fields("res", Modified_Resources, Optional{});
  fields("srid", ResourceId, Optional{});
  Command_Response_Results::Describe(fields);
}

void AcquireSocialResource_Request::Describe(Fields& fields) {
  fields("srid", ResourceId);
  // Isn't marked Optional, unlike the fields of the answers, so the request states it for paid
  // ones too.
  fields("isrf", IsFree);
  OperationRequest::Describe(fields);
}

// Names what was used up but not how many are left.
void ConsumeSocialResource_Response::Describe(Fields& fields) {
  fields("srid", ResourceId, Optional{});
  Command_Response_Results::Describe(fields);
}

void ConsumeSocialResource_Request::Describe(Fields& fields) {
  fields("srid", ResourceId);
  OperationRequest::Describe(fields);
}

}  // namespace Zal
