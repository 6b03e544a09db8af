// The services that this folder adds to the framework.
#pragma once
#include "net/runtime/framework.h"

namespace OrvexNet {

FrameworkModule ServiceClients();

}  // namespace OrvexNet
