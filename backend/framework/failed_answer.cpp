#include "backend/framework/failed_answer.h"

#include <algorithm>
#include <cctype>

#include "base/support/guid.h"
#include "engine/core/log.h"

namespace Backend {

std::string InLog(std::string_view written) {
  constexpr size_t LONGEST = 200;
  std::string line(written.substr(0, LONGEST));
  std::ranges::replace_if(line, [](unsigned char letter) { return std::iscntrl(letter) != 0; }, '?');
  return written.size() > LONGEST ? line + "..." : line;
}

OrvexNet::GameServerMap AnswerToFailure(const std::string& command, const Engine::Error& error) {
  const std::string id = Orvex::Guid::NewGuid().ToText();
  Engine::LogWarning("Backend", InLog(command) + " is refused (" + id + "): " + InLog(error.what()));
  return {{"ok", false}, {"uu", id}, {"nt", int64_t(0)}};
}

}  // namespace Backend
