#include "core/logging/log_handler.h"

#include <deque>
#include <mutex>

#include "engine/core/error.h"
#include "engine/core/log.h"
#include "engine/core/main_thread.h"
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

void LogLayer::Report(Engine::LogLevel level, const std::string& message,
                      const Engine::Event<const std::string&, const std::string&>& event) const {
  Engine::Log(level, Name, message);
  if (Engine::IsMainThread()) event.Raise(Name, message);
}

void LogLayer::LogInfo(const std::string& message) const {
  Report(Engine::LogLevel::Info, message, LogHandler::OnLogInfo);
}
void LogLayer::LogWarning(const std::string& message) const {
  Report(Engine::LogLevel::Warning, message, LogHandler::OnLogWarning);
}
void LogLayer::LogError(const std::string& message) const {
  Report(Engine::LogLevel::Error, message, LogHandler::OnLogError);
}
void LogLayer::LogTrace(const std::string& message) const {
  Report(Engine::LogLevel::Trace, message, LogHandler::OnLogTrace);
}
void LogLayer::LogDebug(const std::string& message) const {
  Report(Engine::LogLevel::Debug, message, LogHandler::OnLogDebug);
}

void LogLayer::LogCritical(const std::exception_ptr& failure) const {
  Engine::Log(Engine::LogLevel::Critical, Name, Engine::Describe(failure));
  if (Engine::IsMainThread()) LogHandler::OnLogCritical.Raise(Name, failure);
}

}  // namespace Zal
