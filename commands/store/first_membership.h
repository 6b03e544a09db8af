// What the first membership of a player brings him, by mail: the backend sends it, and the client announces it.
#pragma once

namespace Zal {

inline constexpr const char* FIRST_MEMBERSHIP_REWARD = "incubator_rare_chest";

}  // namespace Zal
