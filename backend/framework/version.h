// Which server this is, as clients and analytics are told.
#pragma once
#include <cstdint>

namespace Backend {

inline constexpr const char* SERVER_VERSION = "1.0.0";
// Of the game's commands: clients that speak another one are turned away.
inline constexpr int64_t SERVER_PROTOCOL = 1;

}  // namespace Backend
