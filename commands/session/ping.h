// Asks the server whether it is there, and for which account it takes the player.
#pragma once
#include "commands/framework/messages.h"

namespace Zal {

class Ping_Response : public SfcResponse {
 public:
  void Describe(Fields& fields) override;
  int64_t AccountId = 0;
};

class Ping_Request : public SfcRequestFor<Ping_Response> {};

}  // namespace Zal
