// Shares one piece of a frame's work among the cores. Its threads stand ready, since frames do so several times.
#pragma once
#include <functional>

namespace Engine {

// Calls the function on several threads at once, this one among them, and comes back when all have ended. The function
// divides the work itself, and mustn't throw: the first to come may do all of it. Main thread only.
void DoTogether(const std::function<void()>& work) noexcept;

}  // namespace Engine
