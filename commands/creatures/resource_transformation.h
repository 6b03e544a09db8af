// Has the server change what the player has of some resources. Only developers' menus ask for it. Servers that aren't for
// developers only take resources.
#pragma once
#include "commands/creatures/creature.h"
#include "commands/framework/messages.h"
#include "commands/player/type_amount.h"

namespace Zal {

class ResourceTransformation_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<Creature>> Creatures;  // species that the player meets with their DNA
  std::vector<TypeAmount> Resources;     // new totals
};
class ResourceTransformation_Request : public OperationRequest<ResourceTransformation_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string TransformationType = "type";
  std::vector<TypeAmount> DecreasedResources, IncreasedResources;
};

}  // namespace Zal
