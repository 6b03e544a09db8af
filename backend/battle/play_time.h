// How long clients take to show what happened. The next choice opens when they are done.
#pragma once
#include "backend/battle/turn.h"

namespace Backend {

// In milliseconds.
int64_t PlayTimeOf(const Turn::Actions& actions, const Battlefield& field);

}  // namespace Backend
