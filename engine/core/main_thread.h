// Tells the main thread, on which the game, its events and its scenes live, from all others.
#pragma once

namespace Engine {

// Before a world exists, every thread counts as the main one.
bool IsMainThread();

// The calling thread is the main one from now on. The world does this when it is made.
void AdoptMainThread();

}  // namespace Engine
