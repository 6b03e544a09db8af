// How messages of the chat read, in the player's language.
#pragma once
#include <string>

#include "engine/interface/forward.h"
#include "net/services/chat_client.h"

namespace Zal {

// At what time, with the day when that isn't today.
std::string GetTimeText(Orvex::DateTime posted);
// How long ago something was posted; the date of what lies ahead.
std::string GetElapsedTimeText(Orvex::DateTime posted);
// What has happened in the alliance. Empty for what is nothing to show.
std::string GetNoticeText(const OrvexNet::ChatMessage& notice);

// A word that is wider than its label would make all of the message tiny.
std::string BreakWideWords(const std::string& message, Engine::Text& label, float width);

}  // namespace Zal
