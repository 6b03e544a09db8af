// The experiments in which a player takes part, as the server keeps them among his records (net/services/stored_records.h): his
// group in each, by its name.
#pragma once

namespace Zal::Experiments {

inline constexpr const char* KEY = "glm_ab";
inline constexpr const char *GROUP = "s", *VERSION = "v";

}  // namespace Zal::Experiments
