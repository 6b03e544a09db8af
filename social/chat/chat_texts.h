// How messages of the chat read, in the player's language.
#pragma once
#include <string>

#include "net/services/chat_client.h"

namespace Zal {

// At what time, with the day when that isn't today.
std::string GetTimeText(Orvex::DateTime posted);
// How long ago something was posted; the date of what lies ahead.
std::string GetElapsedTimeText(Orvex::DateTime posted);
// What has happened in the alliance. Empty for what is nothing to show.
std::string GetNoticeText(const OrvexNet::ChatMessage& notice);

}  // namespace Zal
