/*
 * Ties the request for a change of resources to its command id, and names the fields by which
 * request and answer travel, each adding its own before those of its base.
 */
#include "commands/creatures/resource_transformation.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {
const SfcCommand<ResourceTransformation_Request> TRANSFORM(CommandIds::RESOURCE_TRANSFORMATION);
}

void ResourceTransformation_Response::Describe(Fields& fields) {
  fields("cl", Creatures, Optional{});
  fields("res", Resources, Optional{});
  Command_Response_Results::Describe(fields);
}

void ResourceTransformation_Request::Describe(Fields& fields) {
  fields("t", TransformationType);
  fields("d", DecreasedResources);
  fields("i", IncreasedResources);
  OperationRequest::Describe(fields);
}

}  // namespace Zal
