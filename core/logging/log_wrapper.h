// The short way to log: to the general channel, or to the one of a log group. Formats know "{0}", "{1}" and
// so on only.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "base/values/text.h"
#include "core/logging/log_handler.h"

namespace Zal {

enum class LogGroup : uint32_t { All, Battle, AR, Data, Tutorial };

class LogWrapper {
 public:
  // The group's channel; the general one for a group that doesn't exist.
  static const LogLayer& GetLogger(LogGroup group);

  static void Log(const std::string& message) { Log(LogGroup::All, message); }
  static void Log(LogGroup group, const std::string& message) { GetLogger(group).LogInfo(message); }
  static void LogWarning(const std::string& message) { LogWarning(LogGroup::All, message); }
  static void LogWarning(LogGroup group, const std::string& message) { GetLogger(group).LogWarning(message); }
  static void LogError(const std::string& message) { LogError(LogGroup::All, message); }
  static void LogError(LogGroup group, const std::string& message) { GetLogger(group).LogError(message); }
  // Without an argument it reports the failure that is being caught.
  static void LogException(const std::exception_ptr& failure = std::current_exception()) {
    GetLogger(LogGroup::All).LogCritical(failure);
  }
  // Reports a condition that should hold and doesn't. It never ends the game.
  static void LogAssert(bool condition, const std::string& message) {
    if (!condition) LogAssertion(message);
  }
  static void LogAssertion(const std::string& message) { LogError(message); }

  // Arguments are texts, numbers and booleans. One that is nullptr, or an empty optional, leaves its place as
  // it is.
  template <class... Arguments>
  static void LogFormat(LogGroup group, const std::string& format, const Arguments&... arguments) {
    Log(group, InterpolateFormat(format, {TextOf(arguments)...}));
  }
  template <class... Arguments>
  static void LogWarningFormat(LogGroup group, const std::string& format, const Arguments&... arguments) {
    LogWarning(group, InterpolateFormat(format, {TextOf(arguments)...}));
  }
  template <class... Arguments>
  static void LogErrorFormat(LogGroup group, const std::string& format, const Arguments&... arguments) {
    LogError(group, InterpolateFormat(format, {TextOf(arguments)...}));
  }
  template <class... Arguments>
  static void LogErrorFormat(const std::string& format, const Arguments&... arguments) {
    LogErrorFormat(LogGroup::All, format, arguments...);
  }
  template <class... Arguments>
  static void LogAssertionFormat(const std::string& format, const Arguments&... arguments) {
    LogErrorFormat(LogGroup::All, format, arguments...);
  }

  // Puts the arguments in one after the other: a place of a later argument within an earlier one is filled,
  // too.
  static std::string InterpolateFormat(std::string format,
                                       const std::vector<std::optional<std::string>>& arguments);

 private:
  static std::optional<std::string> TextOf(std::nullptr_t) { return std::nullopt; }
  template <class T>
  static std::optional<std::string> TextOf(const std::optional<T>& value) {
    return value ? TextOf(*value) : std::nullopt;
  }
  static std::optional<std::string> TextOf(const Orvex::FormatArgument& value) { return value.Text(); }
};

}  // namespace Zal
