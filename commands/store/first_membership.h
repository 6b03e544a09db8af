// What the first membership of a player brings him, by mail: the backend sends it, and the client announces it.
#pragma once

namespace Zal {

inline constexpr const char* FIRST_MEMBERSHIP_REWARD = "incubator_rare_chest";
// A localisation key: tells a new member where he finds it.
inline constexpr const char* FIRST_MEMBERSHIP_WHERE = "IDS_VIP_WELCOME_IN_MAILBOX";

}  // namespace Zal
