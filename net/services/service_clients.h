// The clients of the game server's own services, as the framework makes them.
#pragma once
#include "net/runtime/framework.h"

namespace OrvexNet {

FrameworkModule ServiceClients();

}  // namespace OrvexNet
