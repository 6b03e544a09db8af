#include "core/logging/log_handler.h"

#include <deque>
#include <mutex>

#include "engine/core/error.h"
#include "engine/core/log.h"
#include "engine/scene/world.h"

namespace Zal {

constinit LogHandler::MessageEvent LogHandler::OnLogError;
constinit LogHandler::MessageEvent LogHandler::OnLogWarning;
constinit LogHandler::MessageEvent LogHandler::OnLogInfo;
constinit LogHandler::MessageEvent LogHandler::OnLogTrace;
constinit LogHandler::MessageEvent LogHandler::OnLogDebug;
constinit Engine::Event<const std::string&, const std::exception_ptr&> LogHandler::OnLogCritical;

namespace {

void ForgetListeners() {
  for (LogHandler::MessageEvent* event :
       {&LogHandler::OnLogError, &LogHandler::OnLogWarning, &LogHandler::OnLogInfo, &LogHandler::OnLogTrace,
        &LogHandler::OnLogDebug}) {
    event->Clear();
  }
  LogHandler::OnLogCritical.Clear();
}

}  // namespace

const LogLayer& LogHandler::GetLogger(std::string_view name) {
  static std::mutex lock;
  static std::deque<LogLayer> layers;
  std::lock_guard guard(lock);
  if (layers.empty()) Engine::World::AtEnd(&ForgetListeners);
  for (const LogLayer& layer : layers) {
    if (layer.Name == name) return layer;
  }
  return layers.emplace_back(std::string(name));
}

void LogLayer::LogInfo(const std::string& message) const {
  Engine::Log(Engine::LogLevel::Info, Name, message);
  LogHandler::OnLogInfo.Raise(Name, message);
}

void LogLayer::LogWarning(const std::string& message) const {
  Engine::Log(Engine::LogLevel::Warning, Name, message);
  LogHandler::OnLogWarning.Raise(Name, message);
}

void LogLayer::LogError(const std::string& message) const {
  Engine::Log(Engine::LogLevel::Error, Name, message);
  LogHandler::OnLogError.Raise(Name, message);
}

void LogLayer::LogTrace(const std::string& message) const {
  Engine::Log(Engine::LogLevel::Trace, Name, message);
  LogHandler::OnLogTrace.Raise(Name, message);
}

void LogLayer::LogDebug(const std::string& message) const {
  Engine::Log(Engine::LogLevel::Debug, Name, message);
  LogHandler::OnLogDebug.Raise(Name, message);
}

void LogLayer::LogCritical(const std::exception_ptr& failure) const {
  Engine::Log(Engine::LogLevel::Critical, Name, Engine::Describe(failure));
  LogHandler::OnLogCritical.Raise(Name, failure);
}

}  // namespace Zal
