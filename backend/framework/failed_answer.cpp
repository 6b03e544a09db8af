#include "backend/framework/failed_answer.h"

#include "base/support/guid.h"
#include "engine/core/log.h"

namespace Backend {

OrvexNet::GameServerMap AnswerToFailure(const std::string& command, const Engine::Error& error) {
  const std::string id = Orvex::Guid::NewGuid().ToText();
  Engine::LogWarning("Backend", command + " is refused (" + id + "): " + error.what());
  return {{"ok", false}, {"uu", id}, {"nt", int64_t(0)}};
}

}  // namespace Backend
