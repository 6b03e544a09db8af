#pragma once
#include <cstdint>

namespace OrvexNet {

class ConflictArgs;
class GtssErrorArgs;
class GtssSuccessArgs;
class LoginService;
enum class CollisionResolution : int32_t;
enum class ConflictResolution : int32_t;

}  // namespace OrvexNet
