#pragma once
#include <cstdint>

namespace Zal {

class EventForwarder;
class LogLayer;
class MachineState;
class Parameters;
class StateMachine;
enum class EasingType : int32_t;
template <class... Arguments>
class Callback;

}  // namespace Zal
