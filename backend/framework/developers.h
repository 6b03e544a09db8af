// Commands by which developers change their players at will. A server grants them only when it was started for
// developers, and reports nothing of what they change:
//
//   RequireDeveloper(session);
#pragma once
#include "backend/framework/session.h"

namespace Backend {

void RequireDeveloper(const Session& session);
// A deed: the player has been granted such a command, and is about to be changed.
struct CheatGranted {};

// What a save can hold of a number that a developer sent; refuses others.
int32_t Checked(int64_t number);

}  // namespace Backend
