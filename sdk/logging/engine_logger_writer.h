// Writes the kit's lines to the game's log, in channels named after their categories.
#pragma once
#include "sdk/logging/logger_manager.h"

namespace Kestova {

class EngineLoggerWriter : public ILogWriter {
 public:
  static constexpr const char* ID = "Engine";
  EngineLoggerWriter() : ILogWriter(ID) {}
  void Write(const LogInfo& line) override;
};

}  // namespace Kestova
