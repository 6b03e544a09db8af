// How a creature looks to its player.
#pragma once
#include "commands/framework/messages.h"

namespace Zal {

// Ends with EventDelegate::SkinChange, or with a toaster when it was refused.
class ChangeCreatureSkin_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureId;
  std::string SkinId;
};

class ChangeCreatureSkin_Request : public SfcRequestFor<ChangeCreatureSkin_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureUID;
  std::string SkinUID;  // empty for the usual look
};

}  // namespace Zal
