// How players who can't go on reach those who help them. Reached as world.Get<SupportWays>(), and filled by the support desk
// (platform/support), which stands above the session and the map.
#pragma once
#include <functional>

namespace Zal {

struct SupportWays {
  // Operators may have switched the desk off. Then nothing leads there.
  std::function<bool()> AreOpen = [] { return true; };
  // What is often asked, and a conversation.
  std::function<void()> ShowQuestions = [] {}, ShowConversation = [] {};
};

}  // namespace Zal
