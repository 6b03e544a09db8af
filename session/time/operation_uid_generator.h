// Ids by which the server knows an operation that reaches it twice, such as a purchase that was sent again.
// Requests carry one under "o": a new one, unless the player asks again for what was never answered. Main thread only.
#pragma once
#include <cstdint>

namespace Zal {

class OperationUidGenerator {
 public:
  static int64_t GetOperationUID();
};

}  // namespace Zal
