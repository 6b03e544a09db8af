// What a phone's system does for the game by dialogs of its own, put to the player as questions on the system's sheet:
// permissions, its settings, a rating, and sharing.
#pragma once
#include "engine/scene/forward.h"

namespace Zal {

// Asks the player whenever the game wants to use something. His answers are remembered over a restart.
void AskForPermissions(Engine::World& world);
// Carries out what the game asks of the system (Engine::SystemRequests): pages of the game's own server are shown in the
// game, others in the browser, and what the player shares is copied, so that he can paste it wherever he likes.
void CarryOutRequests(Engine::World& world);

}  // namespace Zal
