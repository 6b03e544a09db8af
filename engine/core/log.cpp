#include "engine/core/log.h"

#include <algorithm>
#include <cstdio>
#include <mutex>
#include <vector>

#include "engine/core/error.h"

namespace Engine {

namespace {

struct Sinks {
  std::recursive_mutex Lock;
  std::vector<LogSink*> All;
  std::function<void(std::string_view)> OnMistake;
};
Sinks& TheSinks() {
  static Sinks sinks;
  return sinks;
}

}  // namespace

const char* NameOf(LogLevel level) {
  static constexpr const char* NAMES[] = {"trace", "debug", "info", "warning", "error", "critical"};
  return NAMES[static_cast<int>(level)];
}

void Log(LogLevel level, std::string_view channel, std::string_view text) {
  Sinks& sinks = TheSinks();
  std::lock_guard lock(sinks.Lock);
  if (sinks.All.empty()) {
    std::fprintf(stderr, "%s [%.*s] %.*s\n", NameOf(level), static_cast<int>(channel.size()), channel.data(),
                 static_cast<int>(text.size()), text.data());
    return;
  }
  for (LogSink* sink : std::vector(sinks.All)) sink->_receive({level, channel, text});
}

void LogMistake(std::string_view channel, std::string_view text) {
  LogError(channel, text);
  Sinks& sinks = TheSinks();
  std::lock_guard lock(sinks.Lock);
  if (sinks.OnMistake) sinks.OnMistake(text);
}

void SetMistakeHandler(std::function<void(std::string_view text)> handler) {
  std::lock_guard lock(TheSinks().Lock);
  TheSinks().OnMistake = std::move(handler);
}

void LogCaught(std::string_view channel, std::string_view words) {
  LogError(channel, std::string(words) + Describe(std::current_exception()));
}

LogSink::LogSink(std::function<void(const LogMessage&)> receive) : _receive(std::move(receive)) {
  std::lock_guard lock(TheSinks().Lock);
  TheSinks().All.push_back(this);
}

LogSink::~LogSink() {
  std::lock_guard lock(TheSinks().Lock);
  std::erase(TheSinks().All, this);
}

}  // namespace Engine
