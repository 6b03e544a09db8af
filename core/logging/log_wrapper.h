// The short way to log: to the general channel, or to the one of a log group. Formats know "{0}", "{1}" and
// so on only.
#pragma once
#include <cstdint>
#include <initializer_list>
#include <optional>
#include <string>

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

  // An argument of a format: a text, a number or a boolean. One that is nullptr, or an empty optional, leaves its
  // place as it is.
  class Argument;

  template <class... Arguments>
  static void LogFormat(LogGroup group, const std::string& format, const Arguments&... arguments) {
    Log(group, InterpolateFormat(format, {Argument(arguments)...}));
  }
  template <class... Arguments>
  static void LogWarningFormat(LogGroup group, const std::string& format, const Arguments&... arguments) {
    LogWarning(group, InterpolateFormat(format, {Argument(arguments)...}));
  }
  template <class... Arguments>
  static void LogErrorFormat(LogGroup group, const std::string& format, const Arguments&... arguments) {
    LogError(group, InterpolateFormat(format, {Argument(arguments)...}));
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
  static std::string InterpolateFormat(std::string format, std::initializer_list<Argument> arguments);
};

class LogWrapper::Argument {
 public:
  Argument(std::nullptr_t) {}
  Argument(const Orvex::FormatArgument& value);
  template <class T>
  Argument(const std::optional<T>& value) : Argument(value ? Argument(*value) : Argument(nullptr)) {}
  template <class T>
    requires std::is_convertible_v<const T&, Orvex::FormatArgument>
  Argument(const T& value) : Argument(Orvex::FormatArgument(value)) {}

  std::optional<std::string> Text;
};

}  // namespace Zal
