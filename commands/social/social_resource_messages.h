// What client and server say to one another about rights that players buy and use up later, such as that to another name.
// What they cost is in the SocialResourceData.
#pragma once
#include "commands/framework/messages.h"
#include "commands/player/type_amount.h"

namespace Zal {

struct SocialResource {
  static constexpr const char* RENAME = "GIDRename";  // another name for the player
  static constexpr const char* FOUND_ALLIANCE = "create_alliance";
  void Describe(Fields& fields);
  std::string ResourceId;
  int64_t Count = 0;
};

// Those that the player has.
class GetSocialResources_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<SocialResource> Resources;
};
class GetSocialResources_Request : public SfcRequestFor<GetSocialResources_Response> {};

class AcquireSocialResource_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<TypeAmount> Modified_Resources;
  std::string ResourceId;
};
class AcquireSocialResource_Request
    : public OperationRequest<AcquireSocialResource_Response,
                              CriticalRequest<AcquireSocialResource_Response>> {
 public:
  void Describe(Fields& fields) override;
  std::string ResourceId;
  bool IsFree = false;  // or not at all
};

class ConsumeSocialResource_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::string ResourceId;
};
class ConsumeSocialResource_Request
    : public OperationRequest<ConsumeSocialResource_Response,
                              CriticalRequest<ConsumeSocialResource_Response>> {
 public:
  void Describe(Fields& fields) override;
  std::string ResourceId;
};

}  // namespace Zal
