// By which the server knows an operation that reaches it twice, such as a payment that is sent again. No number comes again,
// neither after a restart nor while the line is down. Any thread.
#pragma once
#include <cstdint>

namespace OrvexNet {

class NetworkTime;

// The backend's time in milliseconds, and a number from 0 to 255. The device's time stands in before the backend has
// told its own.
int64_t MakeOperationUid(const NetworkTime& time);

}  // namespace OrvexNet
