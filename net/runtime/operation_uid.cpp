#include "net/runtime/operation_uid.h"

#include <atomic>

#include "net/runtime/network_time.h"

namespace OrvexNet {

int64_t MakeOperationUid(const NetworkTime& time) {
  static std::atomic<uint64_t> count = 0;
  return time.GetCurrentOrDefault().ToUnixMilliseconds() << 8 | static_cast<int64_t>(++count & 0xff);
}

}  // namespace OrvexNet
