// The backend on this machine, against which the client plays.
#pragma once
#include "engine/core/ptr.h"
#include "engine/scene/forward.h"
#include "net/runtime/configuration.h"

namespace Zal {

// Starts it for as long as the world lives. Answers the settings with which a client finds and trusts it.
Engine::Ptr<OrvexNet::ConfigurationOverrides> StartLocalBackend(Engine::World& world);

}  // namespace Zal
