// Whom the player doesn't want to read any more in the chat.
#pragma once
#include <cstdint>
#include <string>

namespace Zal {

// Asks first, and hears him again at once. EventDelegate::MutePlayer and UnMutePlayer say what has come of it.
void MuteOrUnmute(int64_t account, const std::string& name);

}  // namespace Zal
