// The backends that the game talks to. The game server belongs to the first one, and so does its time.
#pragma once
#include <cstdint>

namespace OrvexNet {

enum class Backend : uint8_t { Sorvel1, Sorvel2, Verezi };

}  // namespace OrvexNet
