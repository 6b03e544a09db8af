// The kit's logger. A class that logs gets one for its category and keeps it:
//
//   const Logger& Log = LoggerManager::GetLogger("Kestova.CommonSdk.Http.CachedHttpService");
//
// LoggerManager (sdk/logging/logger_manager.h) decides who receives a line. Main thread only.
#pragma once
#include <array>
#include <cstdint>
#include <exception>
#include <source_location>
#include <span>
#include <string>

#include "base/support/guid.h"

namespace Kestova {

// A line passes a threshold that isn't above its level; nothing passes None.
enum class LogLevel { Trace, Debug, Info, Warn, Error, None };
constexpr std::array<Engine::EnumerationName, 6> LOG_LEVEL_NAMES = {
    {{0, "Trace"}, {1, "Debug"}, {2, "Info"}, {3, "Warn"}, {4, "Error"}, {5, "None"}}};
constexpr std::span<const Engine::EnumerationName> NamesOf(LogLevel) { return LOG_LEVEL_NAMES; }
inline std::string NameOf(LogLevel level) { return std::string(LOG_LEVEL_NAMES[size_t(level)].Name); }

struct LogInfo {
  Orvex::Guid Id;
  int64_t Timestamp = 0;  // milliseconds since 1970 began
  LogLevel Level = LogLevel::Info;
  std::string Category;
  std::string MessageText;
  // On what the line was written, such as the purchase that failed; or nothing.
  std::string Context;
  std::exception_ptr Exception;  // or none
  // By which way the code came there, a function a line; errors have it.
  std::string StackTrace;
  // Where the line was written; empty for what others have logged.
  std::string MethodName;
  std::string Path;
  int32_t LineNumber = 0;
};

struct LogDetails {
  std::exception_ptr Exception = {};
  std::string Context = {};
  bool HasStackTrace = false;
};

class Logger {
 public:
  using Place = std::source_location;

  explicit Logger(std::string category) : Category(std::move(category)) {}

  void Trace(const std::string& message, const Place& place = Place::current()) const {
    Log(LogLevel::Trace, message, std::exception_ptr(), place);
  }
  void Debug(const std::string& message, const Place& place = Place::current()) const {
    Log(LogLevel::Debug, message, std::exception_ptr(), place);
  }
  void Info(const std::string& message, const Place& place = Place::current()) const {
    Log(LogLevel::Info, message, std::exception_ptr(), place);
  }
  void Warn(const std::string& message, std::exception_ptr exception = {},
            const Place& place = Place::current()) const {
    Log(LogLevel::Warn, message, exception, place);
  }
  void Error(const std::string& message, std::exception_ptr exception = {},
             const Place& place = Place::current()) const {
    Log(LogLevel::Error, message, exception, place);
  }
  void Log(LogLevel level, const std::string& message, std::exception_ptr exception = {},
           const Place& place = Place::current()) const {
    Log(level, message, {.Exception = exception, .HasStackTrace = level == LogLevel::Error}, place);
  }
  void Log(LogLevel level, const std::string& message, const LogDetails& details,
           const Place& place = Place::current()) const;

  // Whether anybody would receive a line of this level: for texts that take long to make.
  bool IsEnabled(LogLevel level) const;

  const std::string Category;
};

}  // namespace Kestova
