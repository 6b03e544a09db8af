#include "sdk/logging/console_logger_writer.h"

#include <iostream>

#include "base/values/text.h"
#include "base/values/time.h"
#include "engine/core/error.h"

namespace Kestova {

std::string ConsoleLoggerWriter::Format(const LogInfo& line) {
  const std::string level = Orvex::ToUpper(NameOf(line.Level));
  std::string text = Orvex::DateTime::FromUnixMilliseconds(line.Timestamp).ToText("yyyy-MM-ddTHH:mm:ssZ") +
                     " " + std::string(6 - std::min<size_t>(level.size(), 6), ' ') + level + " " +
                     line.Category + "." + line.MethodName + ":" + std::to_string(line.LineNumber) + " " +
                     line.MessageText;
  if (!line.Context.empty()) text += " [" + line.Context + "]";
  if (line.Exception) text += "\n" + Engine::Describe(line.Exception);
  if (!line.StackTrace.empty()) text += "\n" + line.StackTrace;
  return text;
}

void ConsoleLoggerWriter::Write(const LogInfo& line) {
  (line.Level >= LogLevel::Warn ? std::cerr : std::cout) << Format(line) << std::endl;
}

}  // namespace Kestova
