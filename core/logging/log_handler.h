// The game's named log channels. A class that logs gets its channel once and keeps it:
//
//   const LogLayer& Logger = LogHandler::GetLogger("ZAL.Store.Manager");
//
// Any thread may log. Every message goes to the engine's log; those of the main thread also go, at once, to
// who listens to their level.
#pragma once
#include <exception>
#include <string>
#include <string_view>

#include "engine/core/event.h"

namespace Engine {
enum class LogLevel;
}

namespace Zal {

// One channel. Lives as long as the process.
class LogLayer {
 public:
  explicit LogLayer(std::string name) : Name(std::move(name)) {}

  void LogInfo(const std::string& message) const;
  void LogWarning(const std::string& message) const;
  void LogError(const std::string& message) const;
  void LogTrace(const std::string& message) const;
  void LogDebug(const std::string& message) const;
  // Without an argument it reports the failure that is being caught.
  void LogCritical(const std::exception_ptr& failure = std::current_exception()) const;

  const std::string Name;

 private:
  void Report(Engine::LogLevel level, const std::string& message,
              const Engine::Event<const std::string&, const std::string&>& event) const;
};

class LogHandler {
 public:
  // The channel of this name: always the same one.
  static const LogLayer& GetLogger(std::string_view name);

  using MessageEvent = Engine::Event<const std::string& /*channel*/, const std::string& /*message*/>;
  static MessageEvent OnLogError;
  static MessageEvent OnLogWarning;
  static MessageEvent OnLogInfo;
  static MessageEvent OnLogTrace;
  static MessageEvent OnLogDebug;
  static Engine::Event<const std::string& /*channel*/, const std::exception_ptr&> OnLogCritical;
};

}  // namespace Zal
