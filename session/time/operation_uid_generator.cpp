#include "session/time/operation_uid_generator.h"

#include "session/time/network_timer.h"

namespace Zal {

int64_t OperationUidGenerator::GetOperationUID() {
  static uint8_t count = 0;
  count++;
  const auto serverTime = NetworkTimer::Current();
  return (serverTime ? serverTime->ToUnixMilliseconds() : 0) << 8 | count;
}

}  // namespace Zal
