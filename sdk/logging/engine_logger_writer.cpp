#include "sdk/logging/engine_logger_writer.h"

#include "engine/core/contains.h"
#include "engine/core/error.h"
#include "engine/core/log.h"

namespace Kestova {

void EngineLoggerWriter::Write(const LogInfo& line) {
  std::string text = line.MessageText;
  const std::string failure = line.Exception ? Engine::Describe(line.Exception) : "";
  // Some messages tell it already.
  if (!Engine::Contains(text, failure)) text += ": " + failure;
  // The levels are the same, one by one.
  Engine::Log(static_cast<Engine::LogLevel>(line.Level), line.Category, text);
}

}  // namespace Kestova
