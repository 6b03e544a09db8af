// Reports how much the player has spent in the store.
#pragma once
#include "commands/framework/messages.h"

namespace Zal {

class SetTotalSpent_Response : public Command_Response_Results {};

class SetTotalSpent_Request : public CriticalRequest<SetTotalSpent_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t TotalSpent = 0;
};

}  // namespace Zal
