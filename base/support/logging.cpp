#include "base/support/logging.h"

namespace Orvex {

const Engine::Ptr<ILogger>& NullLogger::Instance() {
  static const Engine::Ptr<ILogger> INSTANCE = Engine::New<NullLogger>();
  return INSTANCE;
}

Engine::Ptr<ILogManager>& Logging::Manager() {
  static Engine::Ptr<ILogManager> manager;
  return manager;
}

Engine::Ptr<ILogger> Logging::GetLogger(const std::string& channel) {
  return Manager() ? Manager()->Get(channel) : nullptr;
}

Engine::Ptr<ILogger> Logging::GetLogger(const Engine::Ptr<ILogger>& parent, const std::string& name) {
  if (parent && parent == NullLogger::Instance()) return parent;
  return Manager() ? Manager()->Get(parent, name) : nullptr;
}

}  // namespace Orvex
