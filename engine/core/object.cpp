#include "engine/core/object.h"

namespace Engine {

Object::~Object() = default;

}  // namespace Engine
