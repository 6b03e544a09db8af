// Opens the player's browser for pages of the web that the game leads to.
#pragma once
#include "engine/scene/forward.h"

namespace Zal {

// From now on. Addresses of any other kind are ignored, and told in the log.
void OpenPagesInBrowser(Engine::World& world);

}  // namespace Zal
