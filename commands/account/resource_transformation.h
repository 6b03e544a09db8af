// Has the server change what the player has of some resources. ResourceManager sends it. Servers that aren't for
// developers only take resources.
#pragma once
#include "commands/roster/creature_progress.h"

namespace Zal {

class ResourceTransformation_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<Creature>> Creatures;  // species that the player meets with their DNA
  std::vector<TypeAmount> Resources;     // new totals
};
class ResourceTransformation_Request : public SfcRequestFor<ResourceTransformation_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string TransformationType;
  std::vector<TypeAmount> DecreasedResources, IncreasedResources;
  int64_t OperationUID = 0;
};

// Ends with EventDelegate::ResourceTransformationDone when it was accepted.
class ResourceTransformation_Dispatcher : public NetworkCommand<ResourceTransformation_Request> {
 public:
  explicit ResourceTransformation_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::RESOURCE_TRANSFORMATION) {}

 protected:
  void Fill(ResourceTransformation_Request& request) override;
  void CommandCallBack(const Ptr<ResourceTransformation_Response>& response) override;
};

}  // namespace Zal
