// Tells the server that the player begins to play, at the start or after a break, and learns how often he
// did. A success raises EventDelegate::onNewSessionResponse.
#pragma once
#include "commands/framework/messages.h"

namespace Zal {

class NewSession_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  int64_t SessionCount = 0;
};

class NewSession_Request : public SfcRequestFor<NewSession_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t SessionTime = 0;  // milliseconds of server time
};

}  // namespace Zal
