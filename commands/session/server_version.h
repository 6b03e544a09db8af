// Asks the game server for its version and for the protocol that it speaks.
#pragma once
#include "commands/framework/messages.h"

namespace Zal {

class GetServerVersion_Response : public SfcResponse {
 public:
  void Describe(Fields& fields) override;
  std::string ServerVersion;
  int64_t ServerProtocol = 0;
};

class GetServerVersion_Request : public SfcRequestFor<GetServerVersion_Response> {};

}  // namespace Zal
