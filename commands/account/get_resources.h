// Fetches what the player holds of each resource. Ends with EventDelegate::ResourcesRetrieved, whatever the
// server says.
#pragma once
#include "commands/framework/messages.h"
#include "commands/player/type_amount.h"

namespace Zal {

class GetResources_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<TypeAmount> Resources;
};

class GetResources_Request : public SfcRequestFor<GetResources_Response> {};

}  // namespace Zal
