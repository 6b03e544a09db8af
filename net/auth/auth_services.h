// The services that this folder adds to the framework.
#pragma once
#include "net/runtime/framework.h"

namespace OrvexNet {

FrameworkModule AuthServices();

}  // namespace OrvexNet
