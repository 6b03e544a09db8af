// Where the engine, and everything built on it, reports. Messages go to the sinks in turn, on the reporting
// thread; without one they go to the standard error stream.
#pragma once
#include <functional>
#include <string>
#include <string_view>

namespace Engine {

enum class LogLevel { Trace, Debug, Info, Warning, Error, Critical };

struct LogMessage {
  LogLevel Level;
  std::string_view Channel;
  std::string_view Text;
};

void Log(LogLevel level, std::string_view channel, std::string_view text);

inline void LogInfo(std::string_view channel, std::string_view text) { Log(LogLevel::Info, channel, text); }
inline void LogWarning(std::string_view channel, std::string_view text) {
  Log(LogLevel::Warning, channel, text);
}
inline void LogError(std::string_view channel, std::string_view text) { Log(LogLevel::Error, channel, text); }

// A mistake in the code, which the player hardly notices: a command that nobody owns, a value that is read as
// another type, a look-up of something that should be there. It is logged as an error, and fails the test in
// which it happens (engine/testing/expected_mistake.h).
void LogMistake(std::string_view channel, std::string_view text);
// Who else hears of mistakes, on the reporting thread; none to end that.
void SetMistakeHandler(std::function<void(std::string_view text)> handler);

// In a catch block: reports what was caught, behind these words.
void LogCaught(std::string_view channel, std::string_view words);

// Receives every message while it lives. Sinks may be called from any thread.
class LogSink {
 public:
  explicit LogSink(std::function<void(const LogMessage&)> receive);
  ~LogSink();
  LogSink(const LogSink&) = delete;
  LogSink& operator=(const LogSink&) = delete;

 private:
  std::function<void(const LogMessage&)> _receive;
  friend void Log(LogLevel, std::string_view, std::string_view);
};

const char* NameOf(LogLevel level);

}  // namespace Engine
