// The versions that the backends are told.
#pragma once

namespace OrvexNet {

// Of the networking framework, as servers know it. A new one makes caches of older ones invalid.
inline constexpr const char* FRAMEWORK_VERSION = "31.0.1";
// Of the engine below the game.
inline constexpr const char* ENGINE_VERSION = "1.0.0";

}  // namespace OrvexNet
