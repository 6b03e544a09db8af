#include "sdk/logging/logger.h"

#include <string_view>

#include "base/values/time.h"
#include "sdk/logging/logger_manager.h"
#include "sdk/logging/stack_trace.h"

namespace Kestova {

namespace {

// "void Kestova::(anonymous namespace)::Cache::Put(int)" is "Put".
std::string FunctionOf(std::string_view signature) {
  constexpr std::string_view NAMELESS = "(anonymous namespace)";
  if (const size_t last = signature.rfind(NAMELESS); last != signature.npos) {
    signature.remove_prefix(last + NAMELESS.size());
  }
  signature = signature.substr(0, signature.find('('));
  return std::string(signature.substr(signature.find_last_of(" :") + 1));
}

std::string FileOf(std::string_view path) { return std::string(path.substr(path.rfind('/') + 1)); }

}  // namespace

void Logger::Log(LogLevel level, const std::string& message, const LogDetails& details,
                 const Place& place) const {
  const std::string function = FunctionOf(place.function_name());
  if (!LoggerManager::MayWrite(Category, level, function)) return;
  LoggerManager::Write({.Id = Orvex::Guid::NewGuid(),
                        .Timestamp = Orvex::DateTime::UtcNow().ToUnixMilliseconds(),
                        .Level = level,
                        .Category = Category,
                        .MessageText = message,
                        .Context = details.Context,
                        .Exception = details.Exception,
                        .StackTrace = details.HasStackTrace ? PresentStackTrace() : "",
                        .MethodName = function,
                        .Path = FileOf(place.file_name()),
                        .LineNumber = int32_t(place.line())});
}

bool Logger::IsEnabled(LogLevel level) const { return LoggerManager::IsLogEnabled(Category, level); }

}  // namespace Kestova
