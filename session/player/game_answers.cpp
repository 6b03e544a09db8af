#include "session/player/game_answers.h"

#include "core/logging/log_wrapper.h"

namespace Zal {

void LogUnanswered(std::string_view function) {
  constexpr std::string_view OWNER = "RunningGame::";
  const size_t start = function.find(OWNER) + OWNER.size();
  const std::string question(function.substr(start, function.find_first_of(",]", start) - start));
  LogWrapper::LogError("Nobody answers " + question + ": records take the player for a new one there.");
}

}  // namespace Zal
